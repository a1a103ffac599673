/*
 * Loads the shop's rows and indexes them by page, commodity and background, with pointers that
 * stay tied to the loaded table.
 */
#include "data/tables/ShopConfigData.h"

namespace {

// The goods of class 13 are shown on the pages of class 10.
int shownClass(int mainClass) {
    return mainClass == 13 ? 10 : mainClass;
}

}  // namespace

int ShopConfigData::Load(const SysParaConfigData& parameters) {
    constexpr int layouts = 32, layoutSwitch = 221;
    const bool hasLayouts = parameters.getParaConfigByID(layoutSwitch);
    // Ready-made layouts are dropped while loading when their parameter is 0, so no index ever
    // sees them.
    if (rows_.load([=](const tagShop_Client& row) { return hasLayouts || row.iSubClass != layouts; })) return -1;
    menus_ = {};
    commodities_.clear();
    backgroundClasses_.clear();
    newClasses_.clear();
    for (const auto& row : rows_.inFileOrder()) {
        const int mainClass = shownClass(row.iMainClass);
        menus_.add(mainClass, row.iSubClass, row.bInSubMenu, row);
        // For a repeated commodity the last row wins here, whereas emplace below keeps the first
        // sub class of a background.
        commodities_[row.iCommodityID] = &row;
        if (row.iGoodsID) backgroundClasses_.emplace(row.iGoodsID, row.iSubClass);
        if (row.bNew) newClasses_.insert(mainClass);
    }
    // False sorts before true, so a new good with iSort 9 precedes an old one with 1. Equal goods
    // keep the file's order.
    menus_.sort([](const tagShop_Client* row) { return std::pair(!row->bNew, row->iSort); });
    return 0;
}

const tagShop_Client* ShopConfigData::getShopConfigByCommodityID(int id) const {
    const auto found = commodities_.find(id);
    return found == commodities_.end() ? nullptr : found->second;
}

int ShopConfigData::getBgSubClassByID(int backgroundId) const {
    const auto found = backgroundClasses_.find(backgroundId);
    return found == backgroundClasses_.end() ? 0 : found->second;
}
