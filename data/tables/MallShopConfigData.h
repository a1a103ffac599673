#pragma once

#include "data/tables/Malls.records.h"
#include "data/tables/ShopMenus.h"

// What the mall's owner can buy.
class MallShopConfigData {
public:
    using Page = std::vector<const tagMallShop_Client*>;

    int Load();

    const tagMallShop_Client* getMallShopCfgByCommodityID(int id) const { return rows_.find(id); }
    // The first commodity that is this item, or null.
    const tagMallShop_Client* getMallShopCfgByItemID(int itemId) const;
    // Null when the main class has no goods.
    const std::vector<int>* getMallShopSecMenuByMainClass(int mainClass) const {
        return menus_.subClasses(mainClass);
    }
    const Page& getMallShopData(int mainClass, int subClass) const { return menus_.page(mainClass, subClass); }

private:
    tables::Table<tagMallShop_Client> rows_;
    ShopMenus<tagMallShop_Client, &tagMallShop_Client::dwCommodityID> menus_;
};
