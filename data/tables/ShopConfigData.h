#pragma once

#include <set>

#include "data/ConfigMgr.h"
#include "data/tables/Shop.records.h"
#include "data/tables/ShopMenus.h"
#include "data/tables/SysParaConfigData.h"

// The goods of the town's shop.
class ShopConfigData {
public:
    using Page = std::vector<const tagShop_Client*>;

    // The parameters tell whether ready-made layouts are on offer.
    int Load(const SysParaConfigData& parameters = config<SysParaConfigData>());

    // New goods come first.
    const Page& getShopConfigs(int mainClass, int subClass) const { return menus_.page(mainClass, subClass); }
    const tagShop_Client* getShopConfigByCommodityID(int id) const;
    bool getFirstMenuNewStatusByMainClass(int mainClass) const { return newClasses_.contains(mainClass); }
    // Null when the main class has no goods.
    const std::vector<int>* getSubMenuList(int mainClass) const { return menus_.subClasses(mainClass); }
    // Where a background is sold; 0 when it isn't.
    int getBgSubClassByID(int backgroundId) const;

private:
    tables::Table<tagShop_Client> rows_;
    ShopMenus<tagShop_Client, &tagShop_Client::iCommodityID> menus_;
    std::map<int, const tagShop_Client*> commodities_;
    std::map<int, int> backgroundClasses_;
    std::set<int> newClasses_;
};
