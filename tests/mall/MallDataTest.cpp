/*
 * Checks what the game knows about the player's malls and that its own walk through a service
 * agrees with the shared rules. The first tests feed answers of the server into MallDataMgr, let
 * time run and read the state, the requests sent and the events heard. The last one sets up
 * shelves and customers twice, once as items that walk tick by tick and once as plain records for
 * mall::serve, and compares what is left in both.
 */
#include "Classes/framework/TimerManager.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/MapItemModule/item/MallRoleItem.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "data/ConfigMgr.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

// Answers with one mall for each time, numbered from 1. The index uses bNumber before it is raised
// and bMallID reads it afterwards, so the first entry gets the number 1. A time of 0 means that
// the mall is built.
Mall_Response list(std::initializer_list<uint32_t> buildTimes) {
    Mall_Response response;
    response.bCommand = MALL_FETCH_LIST;
    MallList& malls = response.stParam.stMallOpenInfoRsp.stMallList;
    malls.bMallLevel = 3;
    for (const uint32_t time : buildTimes) {
        SimpleMall& mall = malls.astSimpleMall[malls.bNumber++];
        mall = {.bMallID = malls.bNumber, .bPrestigeLevel = 1, .dwLeftBuildTime = time};
    }
    return response;
}

}  // namespace

struct MallManager : PlayerFixture {
    MallManager() {
        ConfigMgr::GetInstance()->LoadConfig();
        TimerManager::getInstance()->init(scene, true);
        malls->ResetModuleData();
    }
    ~MallManager() override { malls->ResetModuleData(); }

    SharedLayers layers{scene};
    MallDataMgr* const malls = MallDataMgr::getInstance();
    // Has to stay below malls, since members are initialised in the order of their declaration and
    // this one reads the other.
    MallData* const own = malls->getMallData();
};

TEST_F(MallManager, KnowsWhichMallsAreOpen) {
    answer(list({0, 30, 0}));
    // The last open mall is number 3, although only two are open, because number 2 is still being
    // built.
    EXPECT_EQ(own->getLastMyMallID(), 3);
    EXPECT_EQ(own->getOpenedMallNum(), 2);
    EXPECT_FALSE(own->isOpen(2));
    malls->fetchMyMallInfoRequest(2);
    EXPECT_TRUE(engine::findText("This mall isn't open yet."));
    EXPECT_TRUE(allSent<Mall_Request>().empty());
    own->updateOneMallAfterQuickBuild(2);
    malls->fetchMyMallInfoRequest(2);
    EXPECT_EQ(sent<Mall_Request>().stParam.stMallFetchReq.bMallID, 2);

    // The new list puts mall 2 back to 30 seconds after the quick build. It is still closed after
    // 29 and open after 30.5, with no further answer from the server.
    answer(list({0, 30, 0}));
    run(29);
    EXPECT_FALSE(own->isOpen(2));
    run(1.5f);
    EXPECT_TRUE(own->isOpen(2)) << "also for who isn't in his town";

    malls->ResetModuleData();
    answer(list({5}));
    // The only mall is under construction, so there is no last one yet, and 0 says so.
    EXPECT_EQ(own->getLastMyMallID(), 0);
    run(5.5f);
    EXPECT_EQ(own->getLastMyMallID(), 1) << "the way back from a friend's mall leads there";
}

TEST_F(MallManager, ListsWhatItHasLearntInAMall) {
    answer(list({0}));
    Mall mall;
    mall.stMallOneBaseInfo = {.bMallID = 1, .bPrestigeLevel = 2, .iProsperity = 120};
    own->updateMyMallInfo(mall);
    // The list said level 1 and nothing of prosperity. Both values now have to come from the
    // visit.
    EXPECT_EQ(own->getBranchMallDataByMallID(1)->iProsperity, 120);
    EXPECT_EQ(own->getBranchMallDataByMallID(1)->bPrestigeLevel, 2);
}

TEST_F(MallManager, TellsOfNewLevels) {
    hear({"EVENT_MALL_COMMON_VALUE_CHANGE", "EventMallLevelUpChange"});
    Mall_Response notice;
    notice.bCommand = MALL_NOTIFY_LEVEL;
    // With 0 the level counts as unknown. Of the three notices 3, 3 and 4, each raises the common
    // event, but only the step from 3 to 4 is a new level.
    own->setMallLevelMySelf(0);
    for (const uint8_t level : {3, 3, 4}) {
        notice.stParam.stNotifyMallBaseInfoRsp.bMallLevel = level;
        answer(notice);
    }
    EXPECT_EQ(events, (std::vector<std::string>{"EVENT_MALL_COMMON_VALUE_CHANGE", "EVENT_MALL_COMMON_VALUE_CHANGE",
                                                "EVENT_MALL_COMMON_VALUE_CHANGE", "EventMallLevelUpChange"}))
        << "the first level that comes is no news";
}

TEST_F(MallManager, AsksAgainWhenCustomersHaveCome) {
    malls->updateCurCustomerInfo({.iNowCustomerCount = 12, .dwLeastUpdateTime = 3});
    run(2.5f);
    // Two whole seconds have passed, 3 - 2 = 1. The count is unsigned, so it has to stop at 0 in
    // the next run instead of going below.
    EXPECT_EQ(malls->getCustomerInfo().dwLeastUpdateTime, 1u);
    run(5);
    EXPECT_EQ(malls->getCustomerInfo().dwLeastUpdateTime, 0u);
}

// The game walks its customers by itself. They have to buy what the server has counted, at the same shelves.
TEST_F(MallManager, PlaysServicesAsTheServerDecides) {
    MallMapMgr* const map = MallMapMgr::GetInstance();
    map->initMapData(1, 1);
    ASSERT_TRUE(map->FindPath());
    EXPECT_EQ(map->GetPath().size(), 11u);
    EXPECT_EQ(map->GetPathConner().size(), 3u);

    constexpr int fruit = 640001, bread = 640002;
    struct Stand {
        int id;
        Point tile;
        int direction, goods;
    };
    std::vector<engine::Ref<MallShelfItem>> shelves;
    std::vector<mall::Shelf> counted;
    for (const Stand& stand : {Stand{fruit, {20, 19}, 0, 7}, {bread, {23, 19}, 2, 5}, {fruit, {23, 17}, 2, 4}}) {
        auto* const shelf = static_cast<MallShelfItem*>(MallMapItem::create(stand.id));
        shelf->setData(true, 11, stand.id, stand.tile, stand.direction, 1);
        shelf->setGoodsInfo(1, stand.goods, true);
        shelves.push_back(shelf);
        // The record takes its place, type and supply from the item itself, so both sides start
        // alike and a difference at the end comes from the service.
        counted.push_back({.place = shelf->placeAt(stand.tile),
                           .type = shelf->getShelfType(),
                           .goods = stand.goods,
                           .supply = shelf->getSupplyGoodsValue()});
    }
    std::vector<engine::Ref<MallCustomerItem>> queue, inside;
    std::vector<mall::Customer> customers;
    for (int i = 0; i < 8; ++i) {
        const int id = 671002 + i % 3, demand = 1 + i % 4;
        // The item gets an id but not this list, so the list has to match what the game holds for
        // that id. Customer 4, for example, has the id 671003, a demand of 1 and wants type 2 or
        // 1.
        const std::vector<int32_t> wanted = i % 3 == 0   ? std::vector{1}
                                            : i % 3 == 1 ? std::vector{2, 1}
                                                         : std::vector{3, 2};
        customers.push_back({wanted, demand});
        MallCustomerItem* const customer = MallCustomerItem::create();
        customer->setData(10000 + i, id, map->getMallStart(), 1, demand);
        customer->getImage()->move(map->ConvertTileToWorld(map->getMallStart()));
        customer->setSpeed(mall::walkingSpeed);
        customer->setBuyDuration(mall::ticksToBuy);
        customer->start();
        queue.push_back(customer);
    }
    // Works on the records in place: afterwards customers hold the demand left over and counted
    // the goods left over.
    mall::serve(map->GetPath(), map->getMallEnd(), counted, customers);

    std::vector<Point> way{map->getMallStart()};
    way.insert(way.end(), map->GetPath().begin(), map->GetPath().end());
    way.push_back(map->getMallEnd());
    // Decides what happens on the tile just reached. The waiting tile and the end come before the
    // shelves, and where several shelves sell to one tile the customer is given all of them at
    // once.
    const auto arrive = [&](MallCustomerItem* customer, Point tile) {
        if (tile == map->getMallWait()) return customer->checkout();
        if (tile == map->getMallEnd()) return customer->showAngry();
        std::vector<MallShelfItem*> sellers;
        for (auto& shelf : shelves) {
            if (shelf->isInSellArea(tile)) sellers.push_back(shelf);
        }
        if (!sellers.empty()) customer->buyGoodsOnShelf(sellers);
    };
    // One customer enters at tick 0 and another after each interval until the queue is used up.
    // They move in the order they came, so the one in front buys first, as in mall::serve. The
    // limit only ends the loop; whoever is still active by then fails below.
    for (size_t tick = 0; tick < 2000; ++tick) {
        if (tick % mall::ticksBetweenCustomers == 0 && inside.size() < queue.size())
            inside.push_back(queue[inside.size()]);
        for (auto& customer : inside) {
            const auto at = static_cast<size_t>(customer->getPathIndex());
            if (!customer->isActive()) continue;
            // A pause takes up the whole tick, so nobody buys and walks in the same one. The test
            // for the last tile has to come before the walk, which reads way[at + 1].
            if (customer->isPausing()) {
                customer->updatePause();
            } else if (at + 1 == way.size()) {
                customer->stop();
            } else if (customer->walk(way[at], way[at + 1])) {
                // The index moves on before arrive, so the customer already counts as standing on
                // the new tile when he buys or pays.
                customer->setPathIndex(static_cast<int>(at) + 1);
                arrive(customer, way[at + 1]);
            }
        }
    }
    for (size_t i = 0; i < queue.size(); ++i) {
        EXPECT_FALSE(queue[i]->isActive());
        EXPECT_EQ(queue[i]->getDemandLeft(), customers[i].demand) << i;
    }
    for (size_t i = 0; i < shelves.size(); ++i) EXPECT_EQ(shelves[i]->getCurGoodNum(), counted[i].goods) << i;
}
