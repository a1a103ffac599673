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

// The server's own copy of the game's tables, because the server may run on a thread of its own.
struct Tables {
    BuildingConfigData buildings;
    CharmLevelConfigData charm;
    CommunityPriceConfigData bids;
    CommunityRewardsData contestPrizes;
    AcceCostConfigData haste;
    AvatarConfigData outfits;
    BackgroundConfigData backgrounds;
    ChipConfigData chips;
    CityConfigData cities;
    ChatConfigData chat;
    ContinLoginConfigData comingAgain;  // rewards for coming day after day
    DailySignConfigData calendar;
    DiscountConfigData discounts;
    DropConfig drops;
    ExchangeConfigData exchange;
    ExpandMapConfigData land;
    FeedConfigData feeds;  // what shared messages say
    FriendBuyCountConfigData friendPlaces;
    FriendRewardDiamondConfigData friendRewards;
    SevenGoalConfigData goals;
    GreenConfigData greenPoints;
    GuildActConfigData guildActivity;
    GuildConfigData guilds;
    GuildTaskConfigData guildTasks;
    GuildTaskAllAwardConfigData guildTaskStages;
    GuildTaskPersonAwardConfigData guildTaskAwards;
    GuildTreeExpConfigData treeLevels;
    GuildTreeWaterConfigData waterings;
    GuildWaterGoldConfigData waterGold;
    MallConfigData malls;
    MallCustomerConfigData mallCustomers;
    MallExpandConfigData mallExpansions;
    MallMapConfigData mallPlans;
    MallShopConfigData mallShop;
    MaterialConfigData materials;
    MedalConfigData medals;
    MarketGridConfigData marketGrids;
    ParkingConfigData parking;
    PlaneConfigData planes;
    GemPriceConfigData notes;  // what research is paid with
    PropConfigData props;
    QuestConfigData quests;
    RefreshMarketConfigData marketRefreshes;
    NPCConfigData residents;
    RoleLevelConfigData levels;
    SailConfigData sailing;
    ShopConfigData shop;
    DisplayStandConfigData stands;
    StorageConfigData storage;
    SysParaConfigData parameters;
    SciTechConfigData technologies;
    TimesLimitConfigData limits;
    TownCopyConfigData layouts;
    VIPConfigData vip;
    WishConfigData wishes;

    Tables() {
        buildings.Load();
        charm.Load();
        bids.Load();
        contestPrizes.Load();
        haste.Load();
        outfits.Load();
        backgrounds.Load();
        chips.Load();
        cities.Load();
        chat.Load();
        comingAgain.Load();
        calendar.Load();
        discounts.Load();
        drops.Load();
        exchange.Load();
        land.Load();
        feeds.Load();
        friendPlaces.Load();
        friendRewards.Load();
        goals.Load();
        greenPoints.Load();
        guildActivity.Load();
        guilds.Load();
        guildTasks.Load();
        guildTaskStages.Load();
        guildTaskAwards.Load();
        treeLevels.Load();
        waterings.Load();
        waterGold.Load();
        malls.Load();
        mallCustomers.Load();
        mallExpansions.Load();
        mallPlans.Load();
        mallShop.Load();
        materials.Load();
        residents.Load();
        levels.Load();
        medals.Load();
        marketGrids.Load();
        marketRefreshes.Load();
        notes.Load();
        props.Load();
        quests.Load();
        parking.Load();
        planes.Load();
        sailing.Load();
        parameters.Load();
        shop.Load(parameters);
        stands.Load();
        storage.Load();
        technologies.Load();
        limits.Load();
        layouts.Load();
        vip.Load();
        wishes.Load();
    }
};
const Tables& tables();  // loaded at the first call, which comes before the game starts

}  // namespace server
