#pragma once

#include <set>

#include "data/ConfigMgr.h"
#include "data/tables/Shop.records.h"
#include "data/tables/ShopMenus.h"
#include "data/tables/SysParaConfigData.h"

enum ShopMainClass {
    SHOP_FARM = 1,
    SHOP_WORKSHOPS = 2,
    SHOP_GARDENS = 3,
    SHOP_LAND = 8,
    SHOP_HOUSES = 9,
    SHOP_FOR_A_TIME = 10,
    SHOP_BACKGROUNDS = 11,
    SHOP_OUTFITS = 12,
    SHOP_EXPERIENCE = 14,
};

// Parts of the main classes that have a list of their own.
enum ShopSubClass {
    SHOP_THEMES = 7,
    SHOP_OUTFITS_FOR_A_TIME = 21,
    SHOP_LAYOUTS = 32,
    SHOP_GIFTS = 34,
    SHOP_OTHER_GOODS = 41,
    SHOP_BUBBLES = 42,
};

// What a good is: `iKind` of its row.
enum ShopKind {
    SHOP_KIND_BUILDING = 1,
    SHOP_KIND_LAND = 2,
    SHOP_KIND_BACKGROUND = 4,
    SHOP_KIND_OUTFIT = 5,
    SHOP_KIND_GIFT = 6,
    SHOP_KIND_OTHER = 7,
};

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
