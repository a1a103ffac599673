#include "data/tables/ExpandMapConfigData.h"

#include "engine/device/Files.h"

int ExpandMapConfigData::Load() {
    if (sizes_.load()) return -1;
    // The game can do without the table of single pieces, so this succeeds even when that one is damaged.
    arePiecesDamaged_ = pieces_.load() && engine::Files::get().exists("Table/ExpandGrid.bin");
    return 0;
}

const tagExpandGrid_Client* ExpandMapConfigData::getExpandGridConfigByGridIndex(int index) const {
    for (const auto& piece : pieces_.byKey()) {
        if (piece.dwGridIndex == index) return &piece;
    }
    return nullptr;
}
