/*
 * Loads the rows, files each under its main and sub class, then sorts the menus by dwSort.
 */
#include "data/tables/MallShopConfigData.h"

int MallShopConfigData::Load() {
    if (rows_.load()) return -1;
    // Without this, a reload would add to the earlier entries.
    menus_ = {};
    for (const auto& row : rows_.inFileOrder()) menus_.add(row.dwMainClass, row.dwSubClass, row.bShowMenu, row);
    menus_.sort(std::mem_fn(&tagMallShop_Client::dwSort));
    return 0;
}

const tagMallShop_Client* MallShopConfigData::getMallShopCfgByItemID(int itemId) const {
    for (const auto& row : rows_.byKey()) {
        if (row.dwItemID == itemId) return &row;
    }
    return nullptr;
}
