/*
 * Gathers the game's config tables in one object, which server code reads by short member names,
 * as in `tables().limits`. Each table but the shop loads itself while that object is being
 * constructed, and the shop follows once the parameters that it depends on are there. Callers get
 * the object from `tables()` as const, so they can look things up but not change them. A further
 * table needs its header here and a member in `Tables`; wrapped in `Loaded`, it needs no other
 * call.
 */
#pragma once

#include "data/tables/AcceCostConfigData.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/CharmLevelConfigData.h"
#include "data/tables/ChatConfigData.h"
#include "data/tables/ChipConfigData.h"
#include "data/tables/CityConfigData.h"
#include "data/tables/CommunityPriceConfigData.h"
#include "data/tables/CommunityRewardsData.h"
#include "data/tables/ContinLoginConfigData.h"
#include "data/tables/DailySignConfigData.h"
#include "data/tables/DiscountConfigData.h"
#include "data/tables/DisplayStandConfigData.h"
#include "data/tables/DropConfig.h"
#include "data/tables/ExchangeConfigData.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/FeedConfigData.h"
#include "data/tables/FriendBuyCountConfigData.h"
#include "data/tables/FriendRewardDiamondConfigData.h"
#include "data/tables/GemPriceConfigData.h"
#include "data/tables/GreenConfigData.h"
#include "data/tables/GuildActConfigData.h"
#include "data/tables/GuildConfigData.h"
#include "data/tables/GuildTaskAllAwardConfigData.h"
#include "data/tables/GuildTaskConfigData.h"
#include "data/tables/GuildTaskPersonAwardConfigData.h"
#include "data/tables/GuildTreeExpConfigData.h"
#include "data/tables/GuildTreeWaterConfigData.h"
#include "data/tables/GuildWaterGoldConfigData.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallCustomerConfigData.h"
#include "data/tables/MallExpandConfigData.h"
#include "data/tables/MallMapConfigData.h"
#include "data/tables/MallShopConfigData.h"
#include "data/tables/MarketGridConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/MedalConfigData.h"
#include "data/tables/NPCConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/PropConfigData.h"
#include "data/tables/QuestConfigData.h"
#include "data/tables/RefreshMarketConfigData.h"
#include "data/tables/RoleLevelConfigData.h"
#include "data/tables/SailConfigData.h"
#include "data/tables/SciTechConfigData.h"
#include "data/tables/SevenGoalConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "data/tables/StorageConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "data/tables/TimesLimitConfigData.h"
#include "data/tables/TownCopyConfigData.h"
#include "data/tables/VIPConfigData.h"
#include "data/tables/WishConfigData.h"

namespace server {

// Makes a table that is ready as soon as it exists: the base is constructed first, then its own
// `Load` fills it. It fits only tables whose `Load` can be called without arguments.
template <class Table>
struct Loaded : Table {
    // `this->` is needed because the base depends on the template's parameter; without it the
    // compiler wouldn't look for `Load` there.
    Loaded() { this->Load(); }
};

// The server's own copy of the game's tables, because the server may run on a thread of its own.
struct Tables {
    // Members are constructed in the order in which they are declared, and each `Loaded` one reads
    // its data when its turn comes. A table that needs another one for loading must wait for the
    // constructor's body, as the shop does.
    Loaded<BuildingConfigData> buildings;
    Loaded<CharmLevelConfigData> charm;
    Loaded<CommunityPriceConfigData> bids;
    Loaded<CommunityRewardsData> contestPrizes;
    Loaded<AcceCostConfigData> haste;
    Loaded<AvatarConfigData> outfits;
    Loaded<BackgroundConfigData> backgrounds;
    Loaded<ChipConfigData> chips;
    Loaded<CityConfigData> cities;
    Loaded<ChatConfigData> chat;
    Loaded<ContinLoginConfigData> comingAgain;  // rewards for coming day after day
    Loaded<DailySignConfigData> calendar;
    Loaded<DiscountConfigData> discounts;
    Loaded<DropConfig> drops;
    Loaded<ExchangeConfigData> exchange;
    Loaded<ExpandMapConfigData> land;
    Loaded<FeedConfigData> feeds;  // what shared messages say
    Loaded<FriendBuyCountConfigData> friendPlaces;
    Loaded<FriendRewardDiamondConfigData> friendRewards;
    Loaded<SevenGoalConfigData> goals;
    Loaded<GreenConfigData> greenPoints;
    Loaded<GuildActConfigData> guildActivity;
    Loaded<GuildConfigData> guilds;
    Loaded<GuildTaskConfigData> guildTasks;
    Loaded<GuildTaskAllAwardConfigData> guildTaskStages;
    Loaded<GuildTaskPersonAwardConfigData> guildTaskAwards;
    Loaded<GuildTreeExpConfigData> treeLevels;
    Loaded<GuildTreeWaterConfigData> waterings;
    Loaded<GuildWaterGoldConfigData> waterGold;
    Loaded<MallConfigData> malls;
    Loaded<MallCustomerConfigData> mallCustomers;
    Loaded<MallExpandConfigData> mallExpansions;
    Loaded<MallMapConfigData> mallPlans;
    Loaded<MallShopConfigData> mallShop;
    Loaded<MaterialConfigData> materials;
    Loaded<MedalConfigData> medals;
    Loaded<MarketGridConfigData> marketGrids;
    Loaded<ParkingConfigData> parking;
    Loaded<PlaneConfigData> planes;
    Loaded<GemPriceConfigData> notes;  // what research is paid with
    Loaded<PropConfigData> props;
    Loaded<QuestConfigData> quests;
    Loaded<RefreshMarketConfigData> marketRefreshes;
    Loaded<NPCConfigData> residents;
    Loaded<RoleLevelConfigData> levels;
    Loaded<SailConfigData> sailing;
    // Not wrapped in `Loaded`, because its `Load` takes the parameters. It is declared before
    // them, so until the constructor's body runs it is constructed but not filled.
    ShopConfigData shop;
    Loaded<DisplayStandConfigData> stands;
    Loaded<StorageConfigData> storage;
    Loaded<SysParaConfigData> parameters;
    Loaded<SciTechConfigData> technologies;
    Loaded<TimesLimitConfigData> limits;
    Loaded<TownCopyConfigData> layouts;
    Loaded<VIPConfigData> vip;
    Loaded<WishConfigData> wishes;

    // The body runs after all members are constructed, so `parameters` is loaded by now, although
    // it is declared after `shop`. Loading the shop from a member initializer instead would read
    // parameters that don't exist yet.
    Tables() { shop.Load(parameters); }  // it offers what these allow
};
// Returns the same object at each call, so code can call it wherever it needs a row. If several
// threads come first together, C++ lets one construct it while the others wait.
const Tables& tables();  // loaded at the first call, which comes before the game starts

}  // namespace server
