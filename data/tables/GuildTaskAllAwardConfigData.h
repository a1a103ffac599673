#pragma once

#include "data/tables/GuildAwardStages.h"

// What a guild and all its members get for each stage of a task.
class GuildTaskAllAwardConfigData : public GuildAwardStages<tagGuildTaskAllAward_Client> {
public:
    const tagGuildTaskAllAward_Client* getGuildTaskAllAwardInfo(int taskId, int stage) const {
        return find(taskId, stage);
    }
    bool isTaskExist(int taskId) const { return find(taskId, 1); }
    // Appends the stages, up to the first that is missing.
    void getTaskAwardIdx(int taskId, std::vector<int>& stages) const {
        for (int stage = 1; find(taskId, stage); ++stage) stages.push_back(stage);
    }
};
