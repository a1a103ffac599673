#pragma once

#include <cstdint>

struct tagPlaneExplorePoint_Client;

// What a tour to that point brings in the given seconds, with a bonus for its load in per cent.
struct TourEarnings {
    int64_t gold = 0, experience = 0, hearts = 0, reputation = 0, reputationValue = 0;
};
TourEarnings tourEarnings(const tagPlaneExplorePoint_Client& point, int64_t seconds, int loadBonus);
