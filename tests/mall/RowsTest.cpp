// The malls that the game ships with can be played.
#include <gtest/gtest.h>

#include <map>
#include <string>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/innergame/mall/MapModule/MallPathFindingMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/PlayerAttributes.h"
#include "data/tables/DropConfig.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/MallCustomerConfigData.h"
#include "data/tables/MallExpandConfigData.h"
#include "data/tables/MallMapConfigData.h"
#include "data/tables/MallShopConfigData.h"
#include "data/tables/PropConfigData.h"
#include "engine/device/Files.h"
#include "rules/MallRules.h"

// Works on the config tables alone, with no server or scene. They are loaded once for the suite,
// and a result other than 0 fails it before the tests read any row.
struct MallRows : testing::Test {
    static void SetUpTestSuite() { ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0); }
    static void expectPicture(int itemId) {
        EXPECT_TRUE(engine::Files::get().exists(PelkoUtil::GetIconPathByID(itemId))) << itemId;
    }
    const MallConfigData& rows = config<MallConfigData>();
};

// Builds the floor of each mall at each order of expansion and looks for a way from the entrance
// to the waiting place. Orders count up from 1 until the table has no row, so they have to follow
// each other without a gap to be checked.
TEST_F(MallRows, FloorsHaveAWayThroughThem) {
    for (const tagMall_Client& mall : rows.GetMallBranchAllCfg()) {
        SCOPED_TRACE(mall.szName);
        const auto& plan = config<MallMapConfigData>().getMallMapDataById(mall.bID);
        for (int order = 1; config<MallExpandConfigData>().GetCfgByIdAndOrder(mall.bID, order); ++order) {
            // A new map for each order, so that a way is found on that order's floor and not on
            // leftovers of the one before.
            MallMapData map;
            map.initMapData(plan, order);
            EXPECT_TRUE(MallPathFindingMgr().FindPath(map, map.entrance(), map.wait())) << order;
            EXPECT_NE(map.checkout(), engine::Point());
            EXPECT_GT(MallMapData::getOrderArea(plan, order), 0);
            // From the till customers leave in a straight line.
            EXPECT_TRUE(map.exit().x == map.wait().x || map.exit().y == map.wait().y);
        }
    }
}

TEST_F(MallRows, EverythingOnSaleCanBeUsed) {
    // The values are the main classes the shop table is asked for, 1 to 4, so the order of the
    // names matters.
    enum MainClass { shelves = 1, goods, decorations, skins };
    const auto& shop = config<MallShopConfigData>();
    for (const int mainClass : {shelves, goods, decorations, skins}) {
        // A main class without a second menu has its offers on page 0. With a menu of 1 and 2,
        // those two pages replace the 0.
        std::vector<int> pages{0};
        if (const auto* subClasses = shop.getMallShopSecMenuByMainClass(mainClass);
            subClasses && !subClasses->empty())
            pages = *subClasses;
        for (const int page : pages) {
            EXPECT_FALSE(shop.getMallShopData(mainClass, page).empty()) << mainClass << ", " << page;
            for (const auto* offer : shop.getMallShopData(mainClass, page)) {
                SCOPED_TRACE(offer->dwItemID);
                const auto* item = rows.GetItemConfigByID(offer->dwItemID);
                // Goods have a table of their own and are looked up there; for the other classes
                // the item row has to exist.
                EXPECT_TRUE(mainClass == goods ? rows.GetGoodsConfigByID(offer->dwItemID) != nullptr
                                               : item != nullptr);
                if (mainClass == shelves) {
                    EXPECT_TRUE(rows.GetItemLevelConfigByKey(offer->dwItemID, 1));
                    EXPECT_TRUE(rows.GetItemResConfigByKey(offer->dwItemID, 2, 1));
                } else {
                    expectPicture(offer->dwItemID);
                }
            }
        }
    }
}

// Walks through the levels of each mall and compares what the chapter's shelves sell with what its
// customers want. If the shelves have subtypes 1 and 3, a customer who wants 2 or 3 passes, and
// one who wants only 2 fails.
TEST_F(MallRows, ChaptersNameShelvesAndCustomersWhoBuyFromThem) {
    for (const tagMall_Client& mall : rows.GetMallBranchAllCfg()) {
        for (int level = 1; rows.GetMallPrestigeCfg(mall.bID, level); ++level) {
            SCOPED_TRACE(std::string(mall.szName) + ", " + std::to_string(level));
            const auto* chapter = rows.GetMallChapterCfg(mall.bID, level);
            ASSERT_TRUE(chapter);
            std::set<int> sold;
            // Only the first bShelfNum entries are read, and the customers and their goods are
            // bounded by their own counts likewise.
            for (const int id : std::span(chapter->aiShelfID, chapter->bShelfNum))
                sold.insert(rows.GetItemConfigByID(id)->bSubType);
            for (const auto& guest : std::span(chapter->astCustomer, chapter->bCustomerNum)) {
                const auto* row = config<MallCustomerConfigData>().GetCustomerCfgByID(guest.dwCustomerID);
                ASSERT_TRUE(row) << guest.dwCustomerID;
                const std::span wanted(row->aiGoodsType, row->bGoodsTypeNum);
                EXPECT_TRUE(std::ranges::any_of(wanted, [&](int type) { return sold.contains(type); }))
                    << row->szName;
            }
        }
    }
}

TEST_F(MallRows, ImportantGuestsBringEachThingOnce) {
    for (const tagMall_Client& mall : rows.GetMallBranchAllCfg()) {
        std::vector<tagMallBoss_Client> guests;
        rows.getBossListByMallID(mall.bID, guests);
        for (const tagMallBoss_Client& guest : guests) {
            // The loop ends at the first star without a row, so stars have to count up from 1
            // without a gap.
            for (int star = 1; const auto* level = rows.GetMallBossLevelCfg(guest.dwID, star); ++star) {
                SCOPED_TRACE(std::string(guest.szName) + ", " + std::to_string(star));
                const tagProp_Client first = config<PropConfigData>().GetPropById(level->dwFirstPropID);
                const auto* later = config<DropConfig>().getDropCfgBySchemeID(level->dwDropID);
                ASSERT_TRUE(later);
                for (const std::span things :
                     {std::span(first.astItem, first.bNum), std::span(later->astItem, later->dwItemNum)}) {
                    // Gold and exp are in the set from the start, so a list that names either
                    // fails just like one that repeats a thing. The set is new for each list: the
                    // same thing may be in both the first and the later one.
                    std::set<int> brought{BASEINFO_TYPE_GOLD, BASEINFO_TYPE_EXP};  // each level has its own
                    for (const auto& thing : things)
                        EXPECT_TRUE(brought.insert(thing.dwItemID).second) << thing.dwItemID;
                }
            }
        }
    }
}

// In all tables, a person of the mall has one name and one face, and no two share them.
TEST_F(MallRows, PeopleAreKnownByTheirFaces) {
    std::map<std::string, int> faces;
    std::map<int, std::string> names;
    // emplace keeps the entry that is there already and returns it, so each person is compared
    // with the first one met. If a name came with face 5 and comes again with 6, the first check
    // fails; the second does so when one face comes with two names.
    const auto meet = [&](const auto* person) {
        if (!person) return;
        const std::string name = person->szName;
        const int face = person->dwPicID;
        EXPECT_EQ(faces.emplace(name, face).first->second, face) << name;
        EXPECT_EQ(names.emplace(face, name).first->second, name);
        const std::string pictures = "mall/role/" + std::to_string(face);
        EXPECT_TRUE(engine::Files::get().exists(pictures + "_avatar.png")) << name;
        EXPECT_TRUE(engine::Files::get().exists(pictures + "_AniConfig.plist")) << name;
    };
    // Tries every id in the range in both tables; meet passes over those that have no row.
    for (int id = mall::clerkId; id < 677000; ++id) {
        meet(config<MallCustomerConfigData>().GetCustomerCfgByID(id));
        meet(rows.GetMallBossCfg(id));
    }
    // Without this, a range that matches no row at all would let the test pass with nothing
    // checked.
    EXPECT_FALSE(faces.empty());
}
