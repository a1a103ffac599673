#include "data/tables/ShopConfigData.h"

#include "data/ConfigMgr.h"
#include "data/tables/SysParaConfigData.h"

namespace {

// Some goods are on sale only while the feature that uses them is on.
bool isOnSale(const tagShop_Client& row) {
    constexpr int switchedClass = 32, switchParameter = 221;
    return row.iSubClass != switchedClass || config<SysParaConfigData>().getParaConfigByID(switchParameter);
}

// The goods of class 13 are shown on the pages of class 10.
int shownClass(int mainClass) {
    return mainClass == 13 ? 10 : mainClass;
}

}  // namespace

int ShopConfigData::Load() {
    if (rows_.load(isOnSale)) return -1;
    menus_ = {};
    commodities_.clear();
    backgroundClasses_.clear();
    newClasses_.clear();
    for (const auto& row : rows_.inFileOrder()) {
        const int mainClass = shownClass(row.iMainClass);
        menus_.add(mainClass, row.iSubClass, row.bInSubMenu, row);
        commodities_[row.iCommodityID] = &row;
        if (row.iGoodsID) backgroundClasses_.emplace(row.iGoodsID, row.iSubClass);
        if (row.bNew) newClasses_.insert(mainClass);
    }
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
