#pragma once

#include <string_view>
#include <vector>

#include "Classes/innergame/mall/Mall.records.h"
#include "Classes/innergame/mall/MapModule/MallMapData.h"

// A floor plan from text, a line for each y, from 1 on: . floor, D door, W where customers pay, T till, d
// decorations,
// + and * the floor of the second and the third expansion, a blank nothing.
inline std::vector<tagMallMap_Client> mallPlan(std::initializer_list<std::string_view> lines) {
    std::vector<tagMallMap_Client> plan;
    uint8_t y = 0;
    for (const std::string_view line : lines) {
        ++y;
        for (size_t x = 0; x < line.size(); ++x) {
            constexpr std::string_view letters = " .DTd WD";
            const char letter = line[x];
            const bool isLater = letter == '+' || letter == '*';
            plan.push_back({.bMallID = 1,
                            .bX = static_cast<uint8_t>(x + 1),
                            .bY = y,
                            .bOrder = static_cast<uint8_t>(letter == '+'   ? 2
                                                           : letter == '*' ? 3
                                                                           : 1),
                            .bKind = static_cast<uint8_t>(isLater ? 2 : letters.find(letter) + 1)});
        }
    }
    return plan;
}

inline PelkoProtocol::MallItemPosInfo at(int x, int y, int direction = 0) {
    return {.bXPos = static_cast<uint8_t>(x),
            .bYPos = static_cast<uint8_t>(y),
            .bDirect = static_cast<uint8_t>(direction)};
}
