#pragma once

#include "data/Table.h"
#include "data/tables/Guilds.records.h"

// The awards of the guild tasks, in stages 1, 2, 3, ... of the progress.
template <class Stage>
class GuildAwardStages {
public:
    int Load() { return tables::load(stages_); }

    // The last stage that the progress has reached, or 0.
    int getCurrentAwardID(int taskId, int progress) const {
        int reached = 0;
        for (const Stage* stage = find(taskId, 1); stage && stage->iLow <= progress;
             stage = find(taskId, reached + 1)) {
            ++reached;
            if (progress <= stage->iHigh) break;
        }
        return reached;
    }

protected:
    const Stage* find(int taskId, int stage) const { return stages_.find(taskId, stage); }

private:
    tables::Table<Stage> stages_;
};
