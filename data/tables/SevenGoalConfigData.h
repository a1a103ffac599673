#pragma once

#include "data/Table.h"
#include "data/tables/Quests.records.h"

// The goals of the first seven days, and what each day brings.
class SevenGoalConfigData {
public:
    int Load() { return tables::load(days_, goals_); }

    void getAwardInfoByDay(int day, std::vector<tagGeneralThing>& awards) const {
        awards.clear();
        if (const tagSevenGoal_Client* row = days_.find(day)) {
            awards.assign(row->astAward, row->astAward + row->iAwardNum);
        }
    }
    // The goals of a day count from 0.
    const tagSubGoal_Client* getSubGoalInfo(int day, int index) const {
        return goals_.find(day * 100 + index + 1);
    }
    static void getSubTaskIndexBySubID(int id, int& day, int& index) {
        day = id / 100;
        index = id % 100 - 1;
    }

private:
    tables::Table<tagSevenGoal_Client> days_;
    tables::Table<tagSubGoal_Client> goals_;
};
