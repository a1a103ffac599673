#pragma once

#include "data/Table.h"
#include "data/tables/Texts.records.h"

// Tasks that reward the player for spending.
class DiscountConfigData {
public:
    int Load() { return tables::load(tasks_); }
    const tagDiscount_Client* getDiscountCfgByID(int id) const { return tasks_.find(id); }

private:
    tables::Table<tagDiscount_Client> tasks_;
};
