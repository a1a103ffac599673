#include "data/tables/ExpandMapConfigData.h"

int ExpandMapConfigData::Load() {
    if (sizes_.load()) return -1;
    pieces_.load();  // the game does without them
    return 0;
}

const tagExpandGrid_Client* ExpandMapConfigData::getExpandGridConfigByGridIndex(int index) const {
    for (const auto& piece : pieces_.byKey()) {
        if (piece.dwGridIndex == index) return &piece;
    }
    return nullptr;
}
