#pragma once

#include <cstdint>
#include <vector>

struct Medal_Info {
    enum State { inProgress, completed, rewarded, completedByOther };

    uint32_t id = 0;
    std::vector<uint32_t> progress;  // of its conditions, in their order
    int state = inProgress;
    int order = 0;  // the table's; smaller ones come first
};

// A player's medals.
struct AllMedals {
    std::vector<Medal_Info> inProgress;
    std::vector<Medal_Info> completed;  // the reward waits
    std::vector<Medal_Info> rewarded;   // or another player's completed ones
};
