#pragma once

#include "data/Table.h"
#include "data/tables/Buildings.records.h"

// The diamonds that finish a running timer at once, by the seconds left. 0 for what the table lacks.
class AcceCostConfigData {
public:
    int Load() { return tables::load(costs_); }

    int GetBuildingCostByTime(int seconds) const { return costOf(1, seconds); }
    int GetProductingCostByTime(int seconds) const { return costOf(2, seconds); }
    int GetParkingLotCostByTime(int seconds) const { return costOf(4, seconds); }
    int GetPortCostByTime(int seconds) const { return costOf(5, seconds); }
    int GetApronCostByTime(int seconds) const { return costOf(9, seconds); }
    int GetAirFlightCostByTime(int seconds) const { return costOf(10, seconds); }

private:
    int costOf(int kind, int seconds) const;

    tables::Table<tagAcceCost_Client> costs_;
};
