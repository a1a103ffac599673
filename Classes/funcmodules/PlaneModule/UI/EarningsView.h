#pragma once

#include <array>

#include "engine/draw/Label.h"
#include "rules/PlaneEarnings.h"

// Where a window shows what planes earn: an icon and a number each for gold, experience, silver and hearts. What
// isn't earned isn't shown.
using EarningsPlaces = std::array<std::pair<engine::Node*, engine::Label*>, 4>;

inline void showEarnings(const PlaneEarnings& earned, const EarningsPlaces& places) {
    const int counts[] = {earned.gold, earned.experience, earned.silver, earned.hearts};
    for (size_t i = 0; i < places.size(); ++i) {
        places[i].second->setText(std::to_string(counts[i]));
        places[i].second->setVisible(counts[i] > 0);
        places[i].first->setVisible(counts[i] > 0);
    }
}
