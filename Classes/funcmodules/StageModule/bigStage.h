#pragma once

#include <cstdint>

// What a stage's window shows of a dance.
struct bigStage {
    uint64_t ownerUid = 0;
    uint64_t partnerUid = 0;  // who dances there; for the player's own dance, on whose stage. 0: nobody
    int32_t incomeNow = 0, incomeFull = 0;
    int32_t remainTime = 0;  // seconds
    int32_t password = 0;    // 0 none, -1 one that the visitor has to know
};
