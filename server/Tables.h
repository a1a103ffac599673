#pragma once

#include "data/tables/AcceCostConfigData.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ChatConfigData.h"
#include "data/tables/DropConfig.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/FriendBuyCountConfigData.h"
#include "data/tables/FriendRewardDiamondConfigData.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MarketGridConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/RefreshMarketConfigData.h"
#include "data/tables/RoleLevelConfigData.h"
#include "data/tables/SailConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "data/tables/StorageConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "data/tables/TimesLimitConfigData.h"
#include "data/tables/TownCopyConfigData.h"
#include "data/tables/VIPConfigData.h"
#include "data/tables/WishConfigData.h"

namespace server {

// The server's own copy of the game's tables: it may run on a thread of its own.
struct Tables {
    BuildingConfigData buildings;
    AcceCostConfigData haste;
    AvatarConfigData outfits;
    BackgroundConfigData backgrounds;
    ChatConfigData chat;
    DropConfig drops;
    ExpandMapConfigData land;
    FriendBuyCountConfigData friendPlaces;
    FriendRewardDiamondConfigData friendRewards;
    MallConfigData malls;
    MaterialConfigData materials;
    MarketGridConfigData marketGrids;
    ParkingConfigData parking;
    PlaneConfigData planes;
    RefreshMarketConfigData marketRefreshes;
    RoleLevelConfigData levels;
    SailConfigData sailing;
    ShopConfigData shop;
    StorageConfigData storage;
    SysParaConfigData parameters;
    TimesLimitConfigData limits;
    TownCopyConfigData layouts;
    VIPConfigData vip;
    WishConfigData wishes;

    Tables() {
        buildings.Load();
        haste.Load();
        outfits.Load();
        backgrounds.Load();
        chat.Load();
        drops.Load();
        land.Load();
        friendPlaces.Load();
        friendRewards.Load();
        malls.Load();
        materials.Load();
        levels.Load();
        marketGrids.Load();
        marketRefreshes.Load();
        parking.Load();
        planes.Load();
        sailing.Load();
        shop.Load();
        storage.Load();
        parameters.Load();
        limits.Load();
        layouts.Load();
        vip.Load();
        wishes.Load();
    }
};
const Tables& tables();  // loaded at the first call, which comes before the game starts

}  // namespace server
