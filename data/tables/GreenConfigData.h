#pragma once

#include "data/Table.h"
#include "data/tables/Buildings.records.h"

// The green points that a production building costs besides its own. They rise with the number of such buildings.
class GreenConfigData {
public:
    int Load();
    // For a number without a row, the largest of all.
    int GetExtraGreen(int number) const;

private:
    tables::Table<tagGreen_Client> steps_;
    int largest_ = 0;
};
