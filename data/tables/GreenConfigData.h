#pragma once

#include "data/Table.h"
#include "data/tables/Buildings.records.h"

// Green points that a production building costs more, the more there are.
class GreenConfigData {
public:
    int Load();
    // For a number without a row, the largest of all.
    int GetExtraGreen(int number) const;

private:
    tables::Table<tagGreen_Client> steps_;
    int largest_ = 0;
};
