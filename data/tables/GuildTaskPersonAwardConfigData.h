#pragma once

#include "data/tables/GuildAwardStages.h"

// What a member gets for each stage of his own part in a task.
class GuildTaskPersonAwardConfigData : public GuildAwardStages<tagGuildTaskPersonAward_Client> {
public:
    const tagGuildTaskPersonAward_Client* getGuildTaskPersonAwardInfo(int taskId, int stage) const {
        return find(taskId, stage);
    }
    // Appends the progress that each stage takes.
    void getPersonAwardStageVec(int taskId, std::vector<int>& progress) const {
        for (int stage = 1; find(taskId, stage); ++stage) progress.push_back(find(taskId, stage)->iLow);
    }
};
