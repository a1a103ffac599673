/*
 * Asks the config classes for the rows of their tables and checks that each answer carries the key
 * of the row asked for. The test names a lookup as a template argument, a partial specialization
 * of Lookup reads the config class, the row type and the id type off that method's type, and
 * findsItsRows walks the rows. The expected rows come from a tables::Table loaded on the spot, the
 * answers from the object that config<Config>() returns. LoadConfig has to succeed first, so the
 * test stops there if it doesn't.
 */
#include <gtest/gtest.h>

#include "data/ConfigMgr.h"
#include "data/tables/ActivitiesConfigData.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ChatConfigData.h"
#include "data/tables/ChipConfigData.h"
#include "data/tables/CityConfigData.h"
#include "data/tables/ContinLoginConfigData.h"
#include "data/tables/DailySignConfigData.h"
#include "data/tables/DiscountConfigData.h"
#include "data/tables/ErrnoConfigData.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/FeedConfigData.h"
#include "data/tables/FriendBuyCountConfigData.h"
#include "data/tables/FriendRewardDiamondConfigData.h"
#include "data/tables/GemPriceConfigData.h"
#include "data/tables/MailConfigData.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallCustomerConfigData.h"
#include "data/tables/MarketGridConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/MedalConfigData.h"
#include "data/tables/NPCConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/PushConfigData.h"
#include "data/tables/QuestConfigData.h"
#include "data/tables/RefreshMarketConfigData.h"
#include "data/tables/RoleLevelConfigData.h"
#include "data/tables/SailConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "data/tables/TownCopyConfigData.h"
#include "data/tables/WishConfigData.h"

// Each lookup finds every row of the table that it is meant for.
template <auto lookup>
struct Lookup;
// Matches only const methods that take one argument and return a pointer to a const row. The
// primary template has no body, so a lookup of another shape, or an overloaded name, fails to
// compile instead of being passed over.
template <class Config, class Row, class Id, const Row* (Config::*lookup)(Id) const>
struct Lookup<lookup> {
    static void findsItsRows() {
        tables::Table<Row> table;
        EXPECT_EQ(table.load(), 0) << Row::file;
        // Without this an empty table would pass, as the loop below would run zero times.
        EXPECT_FALSE(table.inFileOrder().empty()) << Row::file;
        for (const Row& row : table.inFileOrder()) {
            const auto key = row.key();
            // Only the first part of the key is handed over. Rows with keys such as (5, 1) and (5,
            // 2) would both ask for 5, and one answer can't equal both, so tables whose rows share
            // a first part don't belong in this list.
            const Row* found = (config<Config>().*lookup)(static_cast<Id>(key[0]));
            // Keys are compared, not addresses, because the two rows live in separate tables. The
            // null check comes first so that a missed row is a reported failure and not a crash.
            EXPECT_TRUE(found && found->key() == key) << Row::file << ", row " << key[0];
        }
    }
};

TEST(Lookups, FindTheirRows) {
    ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
    Lookup<&ActivitiesConfigData::getActCfgById>::findsItsRows();
    // Despite its name this one returns a pointer, which the specialization requires.
    // GetAvatarConfigByID gives a row even for an unknown id and wouldn't match.
    Lookup<&AvatarConfigData::GetAvatarConfigRefByID>::findsItsRows();
    Lookup<&BackgroundConfigData::getBackgroundByIDInAll>::findsItsRows();
    // The row type comes from the return type of the method, so several lookups of one class are
    // each checked against the file of their own row.
    Lookup<&BuildingConfigData::getBuildingConfigByID>::findsItsRows();
    Lookup<&BuildingConfigData::getMainBuildingClothes>::findsItsRows();
    Lookup<&BuildingConfigData::getReputatoinLevelByID>::findsItsRows();
    Lookup<&BuildingConfigData::getReputationItemWithBuyID>::findsItsRows();
    Lookup<&ChatConfigData::getBubbleCfgByID>::findsItsRows();
    Lookup<&ChatConfigData::getFriendBubbleCfgByID>::findsItsRows();
    Lookup<&ChatConfigData::getBubblePropCfgByID>::findsItsRows();
    Lookup<&ChipConfigData::GetConfigById>::findsItsRows();
    Lookup<&CityConfigData::GetCityConfigDataByAreaID>::findsItsRows();
    Lookup<&ContinLoginConfigData::getContinLoginCfgById>::findsItsRows();
    Lookup<&DailySignConfigData::getDailySignConfigByID>::findsItsRows();
    Lookup<&DiscountConfigData::getDiscountCfgByID>::findsItsRows();
    Lookup<&ErrnoConfigData::getErrnoConfigByID>::findsItsRows();
    Lookup<&ExpandMapConfigData::getExpandConfigByID>::findsItsRows();
    Lookup<&ExpandMapConfigData::getExpandGridConfigByID>::findsItsRows();
    Lookup<&FeedConfigData::getCfgByType>::findsItsRows();
    // The name of a lookup plays no part: those by type, count, level or rank are given key[0] of
    // the row too.
    Lookup<&FriendBuyCountConfigData::getFriendBuycountCfgByCount>::findsItsRows();
    Lookup<&FriendRewardDiamondConfigData::getFriendRewardCfgByID>::findsItsRows();
    Lookup<&GemPriceConfigData::getGemPriceCfgByID>::findsItsRows();
    Lookup<&MailConfigData::getMailCfgByType>::findsItsRows();
    Lookup<&MallConfigData::GetItemConfigByID>::findsItsRows();
    Lookup<&MallConfigData::GetGoodsConfigByID>::findsItsRows();
    Lookup<&MallCustomerConfigData::GetCustomerCfgByID>::findsItsRows();
    Lookup<&MarketGridConfigData::getMarketGridCfgByID>::findsItsRows();
    Lookup<&MaterialConfigData::getMaterialConfigByID>::findsItsRows();
    Lookup<&MedalConfigData::getMedalCfgByID>::findsItsRows();
    Lookup<&NPCConfigData::getNpcConfigById>::findsItsRows();
    Lookup<&ParkingConfigData::getCarConfigByID>::findsItsRows();
    Lookup<&ParkingConfigData::getParkingLotByID>::findsItsRows();
    Lookup<&ParkingConfigData::getStealConfigByRank>::findsItsRows();
    Lookup<&ParkingConfigData::getPartsConfigByID>::findsItsRows();
    Lookup<&ParkingConfigData::getGarageSkin>::findsItsRows();
    Lookup<&ParkingConfigData::getCarInfoByCarID>::findsItsRows();
    Lookup<&PlaneConfigData::getAirportCfgByID>::findsItsRows();
    Lookup<&PlaneConfigData::getApronResourceByID>::findsItsRows();
    Lookup<&PlaneConfigData::getHangarCapacityCfgByID>::findsItsRows();
    Lookup<&PlaneConfigData::getPlaneResCfgByID>::findsItsRows();
    Lookup<&PlaneConfigData::getQualityCfgByID>::findsItsRows();
    Lookup<&PlaneConfigData::getPartCfgByID>::findsItsRows();
    Lookup<&PlaneConfigData::getAirFlightByID>::findsItsRows();
    Lookup<&PlaneConfigData::getAirFlightSkinByID>::findsItsRows();
    Lookup<&PlaneConfigData::getPlaneExplorePointByID>::findsItsRows();
    Lookup<&PlaneConfigData::getLoadItemByID>::findsItsRows();
    Lookup<&PushConfigData::GetConfigById>::findsItsRows();
    Lookup<&PushConfigData::GetConfigByType>::findsItsRows();
    Lookup<&QuestConfigData::GetQuestCfgByID>::findsItsRows();
    Lookup<&RefreshMarketConfigData::getRefreshMarketCfgByID>::findsItsRows();
    Lookup<&RoleLevelConfigData::getConfigByLevel>::findsItsRows();
    Lookup<&SailConfigData::getSailPartInfoByID>::findsItsRows();
    Lookup<&SailConfigData::getSailUpStageInfoByID>::findsItsRows();
    Lookup<&SailConfigData::getPortConfigByID>::findsItsRows();
    Lookup<&SailConfigData::getSailSeaPortConfigByID>::findsItsRows();
    Lookup<&SailConfigData::getWorldMapConfigByID>::findsItsRows();
    Lookup<&SailConfigData::getExplorePointConfigByID>::findsItsRows();
    Lookup<&SailConfigData::getEventDescConfigByID>::findsItsRows();
    Lookup<&SailConfigData::getLuckDescConfigByID>::findsItsRows();
    Lookup<&SysParaConfigData::getTextTypeConfigByID>::findsItsRows();
    // GetTownCopyMapCfgByID can't stand here: it returns a TownCopyData, and null for a drawing
    // without buildings.
    Lookup<&TownCopyConfigData::GetTownCopyCfgByID>::findsItsRows();
    Lookup<&WishConfigData::getById>::findsItsRows();
}
