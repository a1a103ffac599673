/*
 * Fills the table objects that config() hands out by walking one fixed list of load functions.
 * loadTablesAhead can do the first part of the walk early, in portions, and `loaded` remembers
 * where it stopped; LoadConfig then reads the server settings and walks the rest. LoadConfig also
 * sets the counter back to 0, so the next walk, by either function, starts at the first table
 * again. A negative result from a table ends the walk in both. LoadErrorConfig loads three of the
 * tables by itself and leaves the counter alone.
 */
#include "data/ConfigMgr.h"

#include "data/TablesAhead.h"

#include "data/tables/AcceCostConfigData.h"
#include "data/tables/ActivitiesConfigData.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/CharmLevelConfigData.h"
#include "data/tables/ChatConfigData.h"
#include "data/tables/ChipConfigData.h"
#include "data/tables/CityConfigData.h"
#include "data/tables/CommunityPriceConfigData.h"
#include "data/tables/CommunityQuestConfigData.h"
#include "data/tables/CommunityRewardsData.h"
#include "data/tables/ContinLoginConfigData.h"
#include "data/tables/DailySignConfigData.h"
#include "data/tables/DescriptionConfigData.h"
#include "data/tables/DiscountConfigData.h"
#include "data/tables/DisplayStandConfigData.h"
#include "data/tables/DropConfig.h"
#include "data/tables/ErrnoConfigData.h"
#include "data/tables/ExchangeConfigData.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/FeedConfigData.h"
#include "data/tables/FriendBuyCountConfigData.h"
#include "data/tables/FriendRewardDiamondConfigData.h"
#include "data/tables/GemPriceConfigData.h"
#include "data/tables/GreenConfigData.h"
#include "data/tables/GuideConfigData.h"
#include "data/tables/GuildActConfigData.h"
#include "data/tables/GuildConfigData.h"
#include "data/tables/GuildTaskAllAwardConfigData.h"
#include "data/tables/GuildTaskConfigData.h"
#include "data/tables/GuildTaskPersonAwardConfigData.h"
#include "data/tables/GuildTreeExpConfigData.h"
#include "data/tables/GuildTreeWaterConfigData.h"
#include "data/tables/GuildWaterGoldConfigData.h"
#include "data/tables/ItemTypeConfigData.h"
#include "data/tables/LoadingImageConfigData.h"
#include "data/tables/LotteryConfig.h"
#include "data/tables/MailConfigData.h"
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
#include "data/tables/PushConfigData.h"
#include "data/tables/QuestConfigData.h"
#include "data/tables/QuestConversationConfigData.h"
#include "data/tables/RechargeConfigData.h"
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
#include "data/tables/VersionIntoConfigData.h"
#include "data/tables/WishConfigData.h"
#include "engine/core/Singleton.h"

namespace {

// Gives each table class a plain function of the same type, so that tables of unrelated classes
// fit into one array of function pointers.
template <class Table>
int load() {
    // The table object is created here if nothing has asked for it yet. A negative result means
    // failure to the callers.
    return config<Table>().Load();
}

// Loaded in this order, because some tables look at the ones before them.
constexpr int (*loads[])() = {
    load<SysParaConfigData>,
    load<QuestConfigData>,
    load<MaterialConfigData>,
    load<RoleLevelConfigData>,
    load<ShopConfigData>,
    load<WishConfigData>,
    load<LoadingImageConfigData>,
    load<CharmLevelConfigData>,
    load<BuildingConfigData>,
    load<DescriptionConfigData>,
    load<DiscountConfigData>,
    load<SciTechConfigData>,
    load<GemPriceConfigData>,
    load<RefreshMarketConfigData>,
    load<MarketGridConfigData>,
    load<ErrnoConfigData>,
    load<StorageConfigData>,
    load<ExpandMapConfigData>,
    load<NPCConfigData>,
    load<QuestConversationConfigData>,
    load<GuideConfigData>,
    load<MailConfigData>,
    load<LotteryConfig>,
    load<DropConfig>,
    load<FeedConfigData>,
    load<FriendRewardDiamondConfigData>,
    load<FriendBuyCountConfigData>,
    load<ParkingConfigData>,
    load<GreenConfigData>,
    load<RechargeConfigData>,
    load<AcceCostConfigData>,
    load<ContinLoginConfigData>,
    load<DailySignConfigData>,
    load<ActivitiesConfigData>,
    load<VIPConfigData>,
    load<PropConfigData>,
    load<TimesLimitConfigData>,
    load<CityConfigData>,
    load<VersionIntoConfigData>,
    load<AvatarConfigData>,
    load<GuildConfigData>,
    load<BackgroundConfigData>,
    load<ItemTypeConfigData>,
    load<SailConfigData>,
    load<GuildTreeWaterConfigData>,
    load<GuildTreeExpConfigData>,
    load<ChipConfigData>,
    load<ExchangeConfigData>,
    load<GuildActConfigData>,
    load<GuildWaterGoldConfigData>,
    load<GuildTaskConfigData>,
    load<GuildTaskPersonAwardConfigData>,
    load<GuildTaskAllAwardConfigData>,
    load<TownCopyConfigData>,
    load<SevenGoalConfigData>,
    load<CommunityPriceConfigData>,
    load<CommunityQuestConfigData>,
    load<CommunityRewardsData>,
    load<MedalConfigData>,
    load<PushConfigData>,
    load<MallConfigData>,
    load<MallExpandConfigData>,
    load<MallMapConfigData>,
    load<MallShopConfigData>,
    load<MallCustomerConfigData>,
    load<PlaneConfigData>,
    load<ChatConfigData>,
    load<DisplayStandConfigData>,
};
// Also the index in `loads` of the next table to load, so it stays between 0 and the list's size.
// It has no lock: whatever calls loadTablesAhead must share a thread with LoadConfig.
size_t loaded = 0;  // how many tables `loadTablesAhead` has loaded

}  // namespace

ConfigMgr* ConfigMgr::GetInstance() {
    return singleton<ConfigMgr>();
}

// Leaves `loaded` as it is, so the walk through the list loads these three again at their places.
// The result is that of the discount table alone.
int ConfigMgr::LoadErrorConfig() {
    config<ErrnoConfigData>().Load();
    config<DescriptionConfigData>().Load();
    return config<DiscountConfigData>().Load();
}

// Loads up to `count` further tables. With `loaded` at 0, a count of 3 loads the system
// parameters, quests and materials and leaves `loaded` at 3; the next call goes on with
// RoleLevelConfigData.
void loadTablesAhead(size_t count) {
    // The bound is tested before the index is used. A table that fails is not counted, so the next
    // call or LoadConfig tries that same one again.
    for (; count > 0 && loaded < std::size(loads) && loads[loaded]() >= 0; --count) ++loaded;
}

int ConfigMgr::LoadConfig() {
    // Comes before the tables, so the server settings are fresh even when a table fails below.
    GenerateServerConfig();
    // Takes over where loadTablesAhead stopped and resets the counter in the same step. The reset
    // must happen before any load can fail, so that a retry begins at the first table and not in
    // the middle.
    for (size_t next = std::exchange(loaded, 0); next < std::size(loads); ++next) {
        if (loads[next]() < 0) return -1;
    }
    // Reached only when no load in this walk failed. Nothing sets it back, so it stays true if a
    // later reload fails.
    hasInit_ = true;
    return 0;
}

void ConfigMgr::InitGuestModeConfigs() {
    // Works on the same QuestConfigData object that the list loads, since config() has one object
    // for each class.
    config<QuestConfigData>().initGuestModeQuest();
}
