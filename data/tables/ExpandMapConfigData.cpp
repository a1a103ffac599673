#include "data/tables/ExpandMapConfigData.h"

#include "engine/device/Files.h"

int ExpandMapConfigData::Load() {
    if (sizes_.load()) return -1;
    // The game does without the single pieces.
    arePiecesDamaged_ = pieces_.load() && engine::Files::get().exists("Table/ExpandGrid.bin");
    return 0;
}

const tagExpandGrid_Client* ExpandMapConfigData::getExpandGridConfigByGridIndex(int index) const {
    for (const auto& piece : pieces_.byKey()) {
        if (piece.dwGridIndex == index) return &piece;
    }
    return nullptr;
}
