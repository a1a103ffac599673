/*
 * Feeds hand-made server records to the managers of lots, aprons, ports, berths, malls and the
 * kiosk, and checks the states, places, balloons and windows that come of them. A test usually
 * loads the town, stores records in a data object and calls the manager's update, which makes the
 * items; `run` then lets their countdowns pass. The managers are shared by all tests, so the
 * fixture empties them at its end and loads the shipped tables again. Tables, level and land are
 * chosen so that some rows are just met and others just missed.
 */
#include <set>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/layer/MapItemLayer.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandEntryItemMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/MoorItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"
#include "Classes/funcmodules/MapItemModule/PlaneItemMgr.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"
#include "data/tables/SysParaConfigData.h"
#include "engine/core/Events.h"
#include "tests/support/TestTables.h"
#include "tests/town/TownFixture.h"

using namespace PelkoProtocol;
using engine::Point;
using std::vector;

namespace {

constexpr uint64_t own = 77, friendUid = 2003;

// Calls the getter `status`, a pointer to a member function, on each item in order. The states
// become plain ints, so one comparison covers both their number and their order.
template <class Manager>
vector<int> statuses(Manager* manager, auto status) {
    vector<int> found;
    for (auto& item : manager->items()) found.push_back(((*item).*status)());
    return found;
}

}  // namespace

// The player's own town with 50 x 50 tiles, and records as the server sends them.
struct Beside : TownGame {
    Beside() {
        // With level 12 and 50 tiles of land, port 2 is just allowed (level 12), lot 5 is not
        // (level 20), and lot 6 and apron 5 lack land (60). Changing a number here moves the
        // expectations in the tests below.
        tables.change(
            {{"Parameter", "iID,iValue\n30,5\n157,1\n158,8\n159,6\n258,1\n300,1\n302,10\n353,40\n354,14\n"},
             {"ParkingLot", "dwID,wNeedLevel,wNeedMapSize\n1,1,25\n2,1,25\n3,1,25\n4,1,25\n5,20,25\n6,20,60\n"},
             {"Airport", "dwID,dwNeedLevel,dwNeedMapSize\n1,1,25\n2,1,25\n3,20,25\n4,1,25\n5,1,60\n"},
             {"SailPort", "dwID,wNeedLevel,iMapPointID,iNeedBlock\n1,1,0,25\n2,12,0,25\n3,1,7,25\n4,1,0,50\n"},
             {"SailSeaPort", "iMoorNum,wNeedLevel,iNeedBlock\n1,6,25\n2,6,25\n3,6,25\n4,6,25\n5,6,25\n6,20,25\n"},
             {"Mall",
              "bID,szName,bNeedLevel,bNeedMallLevel,dwNeedMapSize\n1,A,1,1,25\n2,B,1,1,25\n3,C,1,1,25\n"}});
        // After the change, so that the configs read the test's rows, and before the level is set,
        // since its listeners judge by these tables.
        load();
        setLevel(12);
    }
    // The managers outlive the test, so items and records left here would turn up in the next one.
    // Showing each kind again also covers a test that ended while the lots were hidden.
    ~Beside() override {
        for (TownNeighbour* kind : kinds) {
            kind->removeAll();
            kind->setShown(true);
        }
        ParkingMgr::getInstance()->clearData();
        PlaneMgr::getInstance()->GetApronData()->setApronData({});
        SailMgr::getInstance()->getSailData()->setAllPortsData({});
        MoorMgr::GetInstance()->GetMoorData()->SetAllMoorsData({});
        MallDataMgr::getInstance()->getMallData()->clearData();
    }
    // Static, so that `Restored`, which knows no fixture, can call it too.
    static void load() {
        config<SysParaConfigData>().Load();
        config<ParkingConfigData>().Load();
        config<PlaneConfigData>().Load();
        config<SailConfigData>().Load();
        config<MallConfigData>().Load();
    }
    static void setLevel(int level) {
        // The level is stored before the event is fired, so that whoever listens already finds the
        // new one.
        DataManager::getInstance()->updateOneUserData(BASEINFO_TYPE_LEVEL, level);
        fire("userLevelChange");
    }
    void townLoaded() {
        // Until this call the managers hold records without making items of them, as the test of
        // the aprons shows.
        for (TownNeighbour* kind : kinds) kind->townLoaded(0);
    }
    // Measures from a corner of the land, so the expected numbers don't depend on where that
    // corner lies. The cast is there because `getTilePos` isn't const.
    static Point stepFrom(Point corner, const MapItem& item) {
        return const_cast<MapItem&>(item).getTilePos() - corner;
    }

    // Members are destroyed in reverse order, so this has to stay above `tables`. Below it, it
    // would load the test's own rows once more and leave them to the next test.
    struct Restored {
        ~Restored() { load(); }
    } restored;  // loads the shipped tables again, once the test's own below are gone
    TestTables tables;
    ParkingItemMgr* const lots = ParkingItemMgr::getInstance();
    PlaneItemMgr* const aprons = PlaneItemMgr::getInstance();
    SailItemMgr* const ports = SailItemMgr::getInstance();
    MoorItemMgr* const berths = MoorItemMgr::getInstance();
    MallEntryItemMgr* const gates = MallEntryItemMgr::getInstance();
    DisplayStandEntryItemMgr* const kiosk = DisplayStandEntryItemMgr::getInstance();
    // Has to stay below the six pointers it is made from, because members are initialised in the
    // order they are declared.
    const vector<TownNeighbour*> kinds{gates, lots, kiosk, aprons, ports, berths};
    MapMgr* const map = MapMgr::GetInstance();
};

TEST_F(Beside, LotsPassFromConstructionToThieves) {
    ParkinglotInfo records{.dwNumber = 4};
    records.astParkinglot[0].dwBldLeftTime = 2;
    // Both times count from now: the car earns until 1 s and is protected until 2 s. So it is
    // protected at 1.1 s and open to thieves at 2.1 s. If protection began only after the earning,
    // it would last until 3 s.
    records.astParkinglot[1] = {.dwCarID = 100001, .ullOwnerID = friendUid, .dwLeftTime = 1, .dwProtectTime = 2};
    records.astParkinglot[2] = {.dwCarID = 100001, .ullOwnerID = friendUid};
    townLoaded();
    // The update takes its lots from the parking data, so the records have to be stored first.
    ParkingMgr::getInstance()->getParkingData()->setParkingInfo(records);
    ParkingMgr::getInstance()->updateParkingItems(true, 0);
    const auto now = [&] { return statuses(lots, &ParkingItem::getParkingStatus); };
    // The fifth needs a higher level, the sixth more land. Behind them stands a column that stays closed.
    EXPECT_EQ(now(), (vector<int>{PARKING_BUILDING, PARKING_EARNING, PARKING_OPEN_TO_THIEVES, PARKING_EMPTY, 0, 0,
                                  0, 0, 0, 0}));
    run(1.1f);
    EXPECT_EQ(now()[0], PARKING_BUILDING);
    EXPECT_EQ(now()[1], PARKING_PROTECTED);
    run(1);
    EXPECT_EQ(now()[0], PARKING_EMPTY);
    EXPECT_EQ(now()[1], PARKING_OPEN_TO_THIEVES);
    EXPECT_EQ(lots->items()[1]->getCarOwnerID(), friendUid);
    // Level 20 is what the fifth lot asks for.
    setLevel(20);
    EXPECT_EQ(now()[4], PARKING_CAN_OPEN);
    // Below a certain level the whole kind is missing, even lots that already have a record.
    setLevel(4);
    EXPECT_TRUE(lots->items().empty());
}

TEST_F(Beside, ApronsStandInTheirColumn) {
    ApronList records{.wNumber = 2};
    records.astApron[0] = {.dwBldLeftTime = 1, .wPosID = 1};
    records.astApron[1] = {.wPosID = 2, .dwPlaneID = 120001, .ullOwnerID = friendUid, .dwLeftTime = 1};
    PlaneMgr::getInstance()->GetApronData()->setApronData(records);
    PlaneMgr::getInstance()->updatePlaneItems(true, 0);
    EXPECT_TRUE(aprons->items().empty()) << "the town isn't there yet";
    // No second update is needed: the records stored before are turned into items now.
    townLoaded();
    const auto now = [&] { return statuses(aprons, &PlaneItem::getPlaneStatus); };
    EXPECT_EQ(now(), (vector<int>{PLANE_BUILDING, PLANE_PARKED, PLANE_LOCKED, PLANE_LOCKED}));
    const auto* row = aprons->items()[0]->building();
    for (int i = 0; i < 4; ++i) {
        const Point step = stepFrom(map->getScaleRightTile(), *aprons->items()[static_cast<size_t>(i)]);
        // All four share one x, and the first stands farthest from the corner. With a `bHeight` of
        // 5, for example, their y would be 17, 12, 7 and 2.
        EXPECT_EQ(step,
                  Point(static_cast<float>(row->bWidth + 15), static_cast<float>(row->bHeight * (4 - i) - 3)));
    }
    EXPECT_TRUE(aprons->items()[1]->getNeedShowApronPlus());
    EXPECT_NE(aprons->getPlaneItemPos(2), Point());
    // Apron 3 is still locked, and for such a one the answer is a default `Point`.
    EXPECT_EQ(aprons->getPlaneItemPos(3), Point());
    // Building and visit both began with 1 second left. At 1.1 s the visit is over but the
    // building isn't; it ends by 2.1 s.
    run(1.1f);
    EXPECT_EQ(now()[0], PLANE_BUILDING) << "the last second lasts to its end";
    EXPECT_EQ(now()[1], PLANE_FINISHED);
    run(1);
    EXPECT_EQ(now()[0], PLANE_EMPTY);
    // Aprons stand at level 12 and are gone at 9.
    setLevel(9);
    EXPECT_TRUE(aprons->items().empty());
}

TEST_F(Beside, PortsFollowTheLandAndTheLevel) {
    townLoaded();
    PortList records{.wNumber = 1};
    records.astPort[0] = {.dwPortID = 1};
    SailMgr::getInstance()->updateAllPorts(records, 0);
    const auto now = [&] { return statuses(ports, &PortItem::getPortStatus); };
    EXPECT_EQ(now(), (vector<int>{PORT_READY, PORT_CAN_OPEN, PORT_LOCKED, PORT_LOCKED, PORT_LOCKED, PORT_LOCKED}));
    const Point dock = stepFrom(map->getScaleLeftTile(), *ports->getDockItem());
    const auto* dockRow = ports->getDockItem()->building();
    EXPECT_EQ(dock, Point(static_cast<float>(dockRow->bWidth + 1), dockRow->bHeight));
    EXPECT_GT(ports->items()[0]->getTilePos().x, ports->items()[1]->getTilePos().x) << "the first one farthest";

    // One level short of what port 2 asks for. An unbuilt port is judged anew at each change of
    // level, so it closes again.
    setLevel(11);
    EXPECT_EQ(now()[1], PORT_LOCKED);
    setLevel(12);
    // One is being built; the next one waits for an island that nobody has discovered.
    const Port second{.dwLeftTime = 20, .dwPortID = 2};
    SailData* data = SailMgr::getInstance()->getSailData();
    data->updatePortData(second);
    // Storing the record and showing it are two steps: the item is given what the data now holds.
    ports->updatePort(*data->getPortDataByID(2));
    EXPECT_EQ(now(), (vector<int>{PORT_READY, PORT_BUILDING, PORT_LOCKED, PORT_LOCKED, PORT_LOCKED, PORT_LOCKED}));
    const int32_t island = 7;
    data->setOpenMapPoints(1, &island);
    // Judges the unbuilt ports again now that the island is known. The third opens although the
    // second is still being built.
    ports->updateUnBuildPorts();
    EXPECT_EQ(now()[2], PORT_CAN_OPEN);

    EXPECT_FALSE(ports->hasClickedPort(1, 0));
    // A click is remembered together with the visitor, so port 1 counts as not clicked for anybody
    // else, such as 3.
    ports->saveClickedPort(1, friendUid);
    EXPECT_TRUE(ports->hasClickedPort(1, friendUid));
    EXPECT_FALSE(ports->hasClickedPort(1, 3));
    // Takes the island back out of the shared data, so that it isn't already discovered in the
    // next test.
    data->setOpenMapPoints(0, nullptr);
}

TEST_F(Beside, BerthsNeedPortsAndStandBetweenTowers) {
    townLoaded();
    const auto now = [&] { return statuses(berths, &MoorItem::getMoorStatus); };
    MoorPosInfo records{.dwNumber = 1};
    records.astMoorPos[0] = {.wPosID = 1};
    MoorMgr::GetInstance()->UpdateAllMoorPosData(records);
    // The first entry is a tower, which reports `MOOR_LOCKED` as well. So berth 1 is at index 1,
    // and the five berths for level 6 follow it.
    EXPECT_EQ(now(), (vector<int>{MOOR_LOCKED, MOOR_EMPTY, MOOR_LOCKED, MOOR_LOCKED, MOOR_LOCKED, MOOR_LOCKED}));
    PortList twoPorts{.wNumber = 2};
    twoPorts.astPort[0].dwPortID = 1;
    twoPorts.astPort[1].dwPortID = 2;
    SailMgr::getInstance()->updateAllPorts(twoPorts, 0);
    berths->updateUnBuildMoors();
    // Two ports allow a second berth, but not a third.
    EXPECT_EQ(now()[2], MOOR_CAN_OPEN);
    EXPECT_EQ(now()[3], MOOR_LOCKED);
    EXPECT_TRUE(berths->items().front()->isTower());
    EXPECT_FALSE(berths->items().back()->isTower());
    setLevel(20);
    // A tower, six berths and the closing tower. At level 12 the sixth berth and the closing tower
    // were missing, which left six items.
    EXPECT_EQ(berths->items().size(), 8u);
    EXPECT_TRUE(berths->items().back()->isTower());
    // The last tower carries the same number as the first berth, and must not change with it.
    berths->updateMoor({.moorInfo = {.dwShipIdx = 1, .dwLeftTime = 9, .wPosID = 1}, .isReal = true});
    EXPECT_EQ(now()[1], MOOR_EARNING);
    EXPECT_EQ(now()[7], MOOR_LOCKED);
}

// In a friend's town many balloons hang over the sea, and hide one another.
TEST_F(Beside, ABalloonIsPressedWhereItIsSeen) {
    const PlayerSnapInfo captain{.ullUid = own};
    HeadMgr::getInstance()->onPlayerSnapInfoResponse(1, &captain);  // no balloon waits for its face
    visit(friendUid);
    LayerManager::getInstance()->getTownSceneLayer()->setScale(0.5f);
    for (TownNeighbour* kind : kinds) kind->townLoaded(25);
    MoorPosInfo records{.dwNumber = 3};
    for (uint16_t i = 0; i < 3; ++i) records.astMoorPos[i].wPosID = i + 1;
    // The player's own ship lies at the first berth, and the other two are empty, so different
    // balloons hang side by side.
    records.astMoorPos[0] = {
        .dwShipIdx = 1, .dwShipID = 110001, .wShipLevel = 1, .ullOwnerID = own, .dwLeftTime = 60, .wPosID = 1};
    MoorMgr::GetInstance()->UpdateAllMoorPosData(records);
    run(0.5f);
    engine::Node* const holder = berths->foremostImage();
    ASSERT_TRUE(holder);
    // Searches from the last child backwards and passes over whatever isn't a balloon. Null means
    // that none is left, which ends the loop below.
    const auto foremost = [holder]() -> TopTip* {
        for (size_t i = holder->children().size(); i-- > 0;) {
            if (auto* balloon = dynamic_cast<TopTip*>(holder->children()[i].get())) return balloon;
        }
        return nullptr;
    };
    int pressed = 0;
    // Looks for the foremost balloon anew in each round. The `Ref` keeps it alive after it has
    // been taken from its parent, so that it can still be asked for that parent.
    for (; const engine::Ref<TopTip> balloon = foremost(); ++pressed) {
        // Three points up the middle of the balloon, at 20, 45 and 70 percent of its height, must
        // hit the same item. A point that hits nothing adds a null, so a partial miss makes the
        // set larger than one, and a complete miss fails at `berth`.
        std::set<LayerItem*> under;
        for (const float height : {0.2f, 0.45f, 0.7f})
            under.insert(layer()->itemAt(balloon->pointTo(*layer(), {0, height * balloon->GetSize().height})));
        ASSERT_EQ(under.size(), 1u) << pressed;
        auto* const berth = dynamic_cast<BaseItemImage*>(*under.begin());
        ASSERT_TRUE(berth);
        // Hiding the tips of the berth that was hit tells whose balloon it was: if the foremost
        // one still has a parent, the tap went to another berth.
        berth->showTopTips(false);
        ASSERT_FALSE(balloon->parent()) << "another one's is pressed, after " << pressed;
    }
    EXPECT_EQ(pressed, 3);
    visit(own);
}

TEST_F(Beside, MallsOpenOneAfterTheOther) {
    townLoaded();
    MallList malls{.bNumber = 1};
    malls.astSimpleMall[0] = {.bMallID = 1, .dwLeftBuildTime = 2};
    MallDataMgr::getInstance()->getMallData()->setVecMallBuildingInfo(malls);
    MallDataMgr::getInstance()->getMallData()->updateMallCommValue({.bMallLevel = 1});
    gates->setMyMallItemsData();
    const auto now = [&] { return statuses(gates, &MallEntryItem::getMallItemState); };
    // The second mall doesn't open while the first is being built, although its level would do.
    EXPECT_EQ(now(), (vector<int>{MALL_BUILDING, MALL_LOCKED, MALL_LOCKED}));
    run(1.1f);
    gates->setMyMallItemsData();  // as at a level-up, which must not begin the building time anew
    // Now 2.1 s have passed, and the mall is open at 3.1 s. Had the call above begun the 2 seconds
    // anew, only 2 s of them would be over by then, and it would still be building.
    run(1);
    EXPECT_EQ(now()[0], MALL_BUILDING);
    run(1);
    EXPECT_EQ(now(), (vector<int>{MALL_IS_OPEN, MALL_CAN_OPEN, MALL_LOCKED}));

    const auto* row = MallEntryItemMgr::getMallEntryItemCfg();
    const Point third = stepFrom(map->getScaleRightTile(), *gates->items()[2]);
    EXPECT_EQ(third, Point(static_cast<float>(2 * row->bWidth + 3), static_cast<float>(row->bHeight + 3)));
}

// Which window a tap on a parking lot or a port opens depends on its state.
TEST_F(Beside, TapsGoByStatus) {
    townLoaded();
    ParkinglotInfo cars{.dwNumber = 2};
    cars.astParkinglot[0] = {.dwCarID = 100001, .ullOwnerID = friendUid, .dwLeftTime = 50};
    ParkingMgr::getInstance()->getParkingData()->setParkingInfo(cars);
    ParkingMgr::getInstance()->updateParkingItems(true, 0);
    PortList voyages{.wNumber = 2};
    voyages.astPort[0] = {.stShip = {.dwShipIdx = 1, .dwShipID = 110001},
                          .dwLeftTime = 50,
                          .ullUidVisitor = friendUid,
                          .dwPortID = 1};
    voyages.astPort[1].dwPortID = 2;
    SailMgr::getInstance()->updateAllPorts(voyages, 0);
    // Taps the item and returns the type of the topmost window, or the default type if none
    // opened. The type is read before the windows are closed, and closing them keeps one tap's
    // window from being taken for the next one's.
    const auto opened = [&](MapItem& item) {
        item.onClick();
        const auto& dialogs = DialogsManager::GetInstanse()->getDialogs();
        const DialogType type = dialogs.empty() ? DialogType{} : dialogs.back()->GetDialogType();
        DialogsManager::GetInstanse()->closeAllAtOnce();
        return type;
    };
    constexpr DialogType nothing{};
    EXPECT_EQ(opened(*lots->items()[0]), DialogType::ParkingInfoDialog);
    EXPECT_EQ(opened(*lots->items()[1]), nothing);
    EXPECT_EQ(opened(*ports->items()[0]), DialogType::PortDialog);
    // The tap on a port with a visitor has also been remembered, without a call to
    // `saveClickedPort` here.
    EXPECT_TRUE(ports->hasClickedPort(1, friendUid));
    EXPECT_EQ(opened(*ports->items()[1]), DialogType::DockDialog);
    LayerManager::getInstance()->setOperationStatus(OPERATION_EDIT_ITEM);
    EXPECT_EQ(opened(*lots->items()[0]), nothing);
    // The mode belongs to the shared `LayerManager`, so it is set back before the next tap.
    LayerManager::getInstance()->setOperationStatus(OPERATION_NORMAL);
    setLevel(7);
    EXPECT_EQ(opened(*ports->items()[0]), DialogType::MessageBoxYesDialog) << "his level is too low";
}

// Neighbours come and go while the player reads. Each time all lots, or all aprons, are made anew.
TEST_F(Beside, ATipStaysWhileNothingChangesThere) {
    townLoaded();
    ParkinglotInfo cars{.dwNumber = 4};
    // Cars add up, because `cars` lives outside the lambda: after lots 0 and 1, both are in the
    // records when all lots are made again.
    const auto neighbourParks = [&](size_t lot) {
        cars.astParkinglot[lot] = {.dwCarID = 100001, .ullOwnerID = friendUid, .dwLeftTime = 50};
        ParkingMgr::getInstance()->getParkingData()->setParkingInfo(cars);
        ParkingMgr::getInstance()->updateParkingItems(true, 0);
        run(0.5f);
    };
    const auto isReading = [](const MapItem& item) {
        return static_cast<const BesideItemImage&>(*item.getItemImage()).hasTip();
    };
    // Looks the lot up each time. A reference kept from before would point to an item that has
    // since been replaced.
    const auto fifth = [this]() -> ParkingItem& { return *lots->items()[4]; };
    neighbourParks(0);
    // At level 12 the fifth lot is still closed, so the tap brings up a tip with the reason
    // instead of a window.
    fifth().onClick();
    neighbourParks(1);
    EXPECT_TRUE(isReading(fifth()));
    setLevel(20);
    run(0.5f);
    EXPECT_FALSE(ParkingItemTxtTip::getInstance()->parent()) << "the lot can be opened now";

    // Empty records are enough here: the second item of each kind is then not built yet, and a tap
    // on it shows a tip.
    PlaneMgr::getInstance()->updatePlaneItems(true, 0);
    SailMgr::getInstance()->updateAllPorts({}, 0);
    MoorMgr::GetInstance()->UpdateAllMoorPosData({});
    // Works for any of the managers. Index 1 suits the berths too, where index 0 is a tower.
    const auto staysOpen = [&](auto* kind) {
        kind->items()[1]->onClick();
        kind->placeAgain();
        run(0.5f);
        return isReading(*kind->items()[1]);
    };
    EXPECT_TRUE(staysOpen(aprons));
    EXPECT_TRUE(staysOpen(ports));
    EXPECT_TRUE(staysOpen(berths));
}

// Somebody visits a friend, and comes home again.
TEST_F(Beside, EachTownShowsItsOwn) {
    townLoaded();
    ParkinglotInfo records{.dwNumber = 3};
    ParkingMgr* parking = ParkingMgr::getInstance();
    parking->getParkingData()->setParkingInfo(records);
    parking->updateParkingItems(true, 0);
    // The six lots of the table and the four of the closed column behind them.
    EXPECT_EQ(lots->items().size(), 10u);

    for (TownNeighbour* kind : kinds) kind->removeAll();
    EXPECT_TRUE(lots->items().empty());
    visit(friendUid);
    townLoaded();
    EXPECT_TRUE(lots->items().empty()) << "the friend's lots haven't come yet";
    // The second argument is the level of the town's owner, here the friend's.
    parking->updateParkingItems(false, 4);
    EXPECT_TRUE(lots->items().empty()) << "the friend's level is too low";
    parking->updateParkingItems(false, 25);
    // Three lots are recorded, so the fourth is the next he could open.
    EXPECT_EQ(lots->items()[3]->getParkingStatus(), PARKING_CAN_OPEN);
    // In his own town, level 4 would take all lots away. Here the friend's 25 counts.
    setLevel(4);  // of the visitor
    EXPECT_EQ(lots->items().size(), 10u);

    // What comes while the player arranges the town stays hidden until he has finished.
    lots->setShown(false);
    // A 0 leaves the level given before in force: 4 emptied the list above, while after this call
    // the lots still stand.
    parking->updateParkingItems(false, 0);
    EXPECT_FALSE(lots->items()[0]->getItemImage()->visible());
    lots->setShown(true);
    EXPECT_TRUE(lots->items()[0]->getItemImage()->visible());

    for (TownNeighbour* kind : kinds) kind->removeAll();
    visit(own);
    setLevel(12);
    townLoaded();
    EXPECT_TRUE(lots->items().empty()) << "these are still the friend's";
}

TEST_F(Beside, AStrangersEmptyLotsCallWhenHeAskedForCars) {
    MapItemMgr* const town = MapItemMgr::getInstance();
    // Enters the friend's town and makes his one empty lot anew, so that whether it calls is
    // decided again from what is known about requests by then.
    const auto calls = [&] {
        visit(friendUid);
        town->InitMapData({}, {}, {}, friendUid, 0);
        ParkingMgr::getInstance()->getParkingData()->setParkingInfo({.dwNumber = 1});
        ParkingMgr::getInstance()->updateParkingItems(false, 25);
        run(0.5f);
        return lots->items()[0]->getItemImage()->isTopTipShowing();
    };
    EXPECT_FALSE(calls());
    BegGetListRsp asking;
    asking.construct();
    asking.bType = ENROLL_PARKING;
    // One entry of `astBegFriend` is filled, and both counts have to say so.
    asking.iFreeRspNum = asking.iNumber = 1;
    asking.astBegFriend[0].ullUid = friendUid;
    HelpMgr::getInstance()->processFetchNeedHelpInfoRsp(asking);
    EXPECT_TRUE(calls());
    // No time is played after this, so the new items have to show the balloon at once.
    ParkingMgr::getInstance()->updateParkingItems(false, 0);
    EXPECT_TRUE(lots->items()[0]->getItemImage()->isTopTipShowing()) << "a car has come to another lot";
    // The fixture's destructor touches neither the requests nor the map's owner, so both are reset
    // here.
    HelpMgr::getInstance()->ResetModuleData();
    town->InitMapData({}, {}, {}, 0, 0);
    run(0.5f);
}

TEST_F(Beside, TheLandGrowsAndAllMovesOutwards) {
    townLoaded();
    // Begins with 40 tiles of the 60 opened, less than the 50 that the other tests use.
    map->initMapData({60, 60}, 40, 40, 0);
    ParkingMgr::getInstance()->updateParkingItems(true, 0);
    SailMgr::getInstance()->updateAllPorts({}, 0);
    kiosk->updataDisplayStandEntryItem(true, 0, 0);
    // The places are copied before the land grows, because the items may be moved or replaced
    // afterwards.
    const Point lot = lots->items()[0]->getTilePos(), dock = ports->getDockItem()->getTilePos();
    const Point stand = kiosk->items()[0]->getTilePos();
    map->initMapData({60, 60}, 50, 50, 0);
    for (TownNeighbour* kind : kinds) kind->placeAgain();
    // From 40 to 50 tiles the edge moves by 10. Lots and kiosk stand on the right and move along
    // x; the dock stands on the left and moves along y.
    EXPECT_EQ(lots->items()[0]->getTilePos() - lot, Point(10, 0));
    EXPECT_EQ(kiosk->items()[0]->getTilePos() - stand, Point(10, 0));
    EXPECT_EQ(ports->getDockItem()->getTilePos() - dock, Point(0, 10));
}
