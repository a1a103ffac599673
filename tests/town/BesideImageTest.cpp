/*
 * Checks pictures, balloons and tips of parking lots, aprons, ports, berths, the mall and the
 * display stand. The first tests place an item, give it a status or a record from its manager, and
 * look at the texture, the touch area or the balloon over its vehicle. The later ones open the
 * button tips, press through their questions and count the requests that the game would send.
 * Tests of balloons also switch between the player's own town and a friend's, because the same
 * record can speak in one and be silent in the other.
 */
#include "Classes/funcmodules/MapItemModule/DisplayStandEntryItem.h"
#include "Classes/funcmodules/MapItemModule/DisplayStandItem.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItem.h"
#include "Classes/funcmodules/MapItemModule/MoorItem.h"
#include "Classes/funcmodules/MapItemModule/ParkingItem.h"
#include "Classes/funcmodules/MapItemModule/PlaneItem.h"
#include "Classes/funcmodules/MapItemModule/PortItem.h"
#include "Classes/funcmodules/MapItemModule/SailItemMgr.h"
#include "Classes/funcmodules/MapItemModule/TourItem.h"
#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"
#include "Classes/funcmodules/MapItemModule/image/DisplayStandItemImage.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MapItemModule/tip/LockTips.h"
#include "Classes/funcmodules/MapItemModule/tip/OptionTips.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/ParkingConfigData.h"
#include "engine/device/Find.h"
#include "protocol/town/Accelerate.records.h"
#include "tests/support/Wire.h"
#include "tests/town/TownFixture.h"

using namespace PelkoProtocol;
using engine::Sprite;

struct BesideImage : TownGame {
    // The managers are singletons, so records left in them would be found by the items of the next
    // test.
    ~BesideImage() override {
        ParkingMgr::getInstance()->clearData();
        PlaneMgr::getInstance()->GetApronData()->setApronData({});
        SailMgr::getInstance()->getSailData()->setAllPortsData({});
        MoorMgr::GetInstance()->GetMoorData()->SetAllMoorsData({});
    }
    // The item's picture is that file, and the file is there.
    static void expectPicture(const MapItem& item, const std::string& path) {
        // The textures are compared by pointer, which relies on two sprites of one file sharing
        // their texture. Checking the expected one first keeps a missing file from passing as
        // equal to a missing picture.
        const engine::Ref<Sprite> expected = Sprite::create(path);
        ASSERT_TRUE(expected && expected->texture()) << path;
        const Sprite* picture = item.getItemImage()->getMainImage();
        ASSERT_TRUE(picture) << path;
        EXPECT_EQ(picture->texture(), expected->texture()) << path;
    }
    static bool speaks(const MapItem& item) { return item.getItemImage()->isTopTipShowing(); }
    // Further away, its balloon would seem to be a neighbour's.
    static bool speaksOverItsVehicle(const MapItem& item) {
        const engine::Node *balloon = nullptr, *vehicle = nullptr;
        for (const auto& child : item.getItemImage()->children()) {
            if (dynamic_cast<const TopTip*>(child.get())) balloon = child;
            if (dynamic_cast<const VehicleImage*>(child.get())) vehicle = child;
        }
        if (!balloon || !vehicle) return false;
        const engine::Rect box = vehicle->boundingBox();
        // Measured from the middle of the vehicle's upper edge: a balloon off by 30 and 20 is
        // about 36 away and passes, one off by 30 and 30 is about 42 away and doesn't.
        return (balloon->position() - engine::Point{box.middle().x, box.top()}).length() < 40;
    }

    // Replaces the whole list of ports with this one record and places a new item on each call.
    // The item is set from what the manager finds under dwPortID, so the id in the record has to
    // be filled in.
    PortItem* port(Port record) {
        SailMgr::getInstance()->getSailData()->setAllPortsData({.wNumber = 1, .astPort = {record}});
        auto* item = place<PortItem>(570003, tile(20, 20));
        item->setData(*SailMgr::getInstance()->getSailData()->getPortDataByID(record.dwPortID), true);
        return item;
    }
    // Works like port, but the record is found by its wPosID.
    MoorItem* berth(MoorPos record) {
        MoorMgr::GetInstance()->GetMoorData()->SetAllMoorsData({.dwNumber = 1, .astMoorPos = {record}});
        auto* item = place<MoorItem>(570100, tile(20, 20));
        item->setData(*MoorMgr::GetInstance()->GetMoorData()->GetMoorDataByMoorID(record.wPosID), true);
        return item;
    }
};

TEST_F(BesideImage, EachStatusHasItsPicture) {
    auto* lot = place<ParkingItem>(570002, tile(10, 10));
    const char* lots[]{"building/570002_invalid_0.png", "building/570002_toopen_0.png",
                       "building/steps/parking_0.png", "building/570002_0.png"};
    // The status is the index into the pictures, so their order must follow the enum. From 3 on
    // the statuses share the last one: min(4, 3) gives building/570002_0.png.
    for (int status = PARKING_LOCKED; status <= PARKING_OPEN_TO_THIEVES; ++status) {
        lot->setParkingStatus(static_cast<ParkingStatus>(status));
        expectPicture(*lot, lots[std::min(status, 3)]);
    }
    auto* apron = place<PlaneItem>(570200, tile(30, 10));
    const char* aprons[]{"planes/570200_invalid_0.png", "planes/570200_toopen_0.png", "planes/570200_steps_0.png",
                         "planes/570200_0.png"};
    for (int status = PLANE_LOCKED; status <= PLANE_FINISHED; ++status) {
        apron->setPlaneStatus(static_cast<PlaneStatus>(status));
        // For the lot the setter alone has to change the picture; the apron is told to redraw
        // before it is compared.
        apron->RefreshImage();
        expectPicture(*apron, aprons[std::min(status, 3)]);
    }
    auto* tour = place<TourItem>(570301, tile(30, 20));
    tour->setTourSlot(2);
    for (int status = TOUR_LOCKED; status <= TOUR_OPEN; ++status) {
        tour->setTourStatus(static_cast<TourStatus>(status));
        tour->RefreshImage();
        expectPicture(*tour, status == TOUR_BUILDING ? "planes/2_building_0.png" : "planes/570301_0.png");
        // Before the building starts, the tour has the same picture as when it is open. Its
        // opacity tells them apart: 128 of 255, about half.
        EXPECT_EQ(tour->getItemImage()->getMainImage()->opacity(), status < TOUR_BUILDING ? 128 : 255);
    }
    auto* port = place<PortItem>(570003, tile(20, 30));
    const char* ports[]{"",
                        "building/570003_invlid_0.png",
                        "building/570003_toopen_0.png",
                        "building/570003_building_0.png",
                        "building/570003_0.png",
                        "building/570003_0.png"};
    // Counts down, so the port must also find its earlier pictures again on the way back from
    // sailing. The empty entry at 0 just shifts the pictures to their statuses.
    for (int status = PORT_SAILING; status >= PORT_LOCKED; --status) {
        port->setPortStatus(static_cast<PortItemStatus>(status));
        expectPicture(*port, ports[status]);
    }
    auto* mall = place<MallEntryItem>(570005, tile(10, 30));
    const char* malls[]{"", "building/570005_invalid_0.png", "building/570005_toopen_0.png",
                        "building/570005_building_0.png", "building/570005_0.png"};
    for (int status = MALL_LOCKED; status <= MALL_IS_OPEN; ++status) {
        mall->setMallItemStatus(static_cast<MallItemStatus>(status));
        mall->setMallEntryItemImage();
        expectPicture(*mall, malls[status]);
    }
    auto* kiosk = place<DisplayStandEntryItem>(570012, tile(40, 30));
    const char* gates[]{"building/570012_invalid_0.png", "building/570012_toopen_0.png",
                        "building/570012_building_0.png", "building/570012_0.png"};
    // These pictures have no empty entry in front, unlike those of the port and the mall, so the
    // first status takes entry 0.
    for (int status = STAND_LOCKED; status <= STAND_OPEN; ++status) {
        kiosk->setItemStatus(static_cast<DisplayStandEntryStatus>(status));
        kiosk->setEntryItemImage();
        expectPicture(*kiosk, gates[status]);
    }
}

TEST_F(BesideImage, WhatStandsApartAnswersToo) {
    auto* lot = place<ParkingItem>(570002, tile(10, 10));
    auto* apron = place<PlaneItem>(570200, tile(30, 10));
    const auto answers = [](MapItem* item, engine::Point from) {
        return item->getItemImage()->isInImage(item->getItemImage()->position() + from);
    };
    // Offsets from the position of the item's image, far enough out that the bare lot and apron
    // don't answer there.
    const engine::Point coin{-30, 154}, gate{-320, 181};
    EXPECT_FALSE(answers(lot, coin));
    EXPECT_FALSE(answers(apron, gate));
    // Now each item shows its extra part, and the same points must count as touches on it.
    lot->setParkingStatus(PARKING_PROTECTED);
    apron->setPlaneStatus(PLANE_EMPTY);
    apron->RefreshImage();
    EXPECT_TRUE(answers(lot, coin));
    EXPECT_TRUE(answers(apron, gate));
    // The point moves from (-320, 181) to (-285, 216). It must miss, so a single large box around
    // the apron and its gate would fail here.
    EXPECT_FALSE(answers(apron, gate + engine::Point{35, 35})) << "beside its roof";
}

TEST_F(BesideImage, AParkedCarCallsUntilItIsSeen) {
    ParkinglotInfo lots{.dwNumber = 2};
    lots.astParkinglot[1] = {.dwCarID = 100001, .ullOwnerID = 2003, .dwLeftTime = 60};
    ParkingMgr::getInstance()->getParkingData()->setParkingInfo(lots);
    auto* lot = place<ParkingItem>(570002, tile(10, 10));  // the second lot, by its uid
    lot->setParkingStatus(PARKING_EARNING);
    EXPECT_TRUE(speaksOverItsVehicle(*lot));
    // The mark belongs to a lot and an owner: index 1 is the entry filled above, and 2003 is its
    // ullOwnerID.
    ParkingMgr::getInstance()->setCheckedLotData(1, 2003, true);
    lot->showTopTips(true);
    EXPECT_FALSE(speaks(*lot));
    visit(2003);
    lot->showTopTips(true);
    EXPECT_TRUE(speaks(*lot)) << "only at home it is old news";
    lot->showTopTips(false);
    EXPECT_FALSE(speaks(*lot));
    // Takes the mark back, since the manager is shared with the tests that follow.
    ParkingMgr::getInstance()->setCheckedLotData(1, 2003, false);
}

TEST_F(BesideImage, APlaneTellsWhetherASeatIsFree) {
    PlayerSnapInfo owner{.ullUid = 2003};
    HeadMgr::getInstance()->onPlayerSnapInfoResponse(1, &owner);  // nobody's balloon waits for its face
    ApronList aprons{.wNumber = 1};
    Apron& record = aprons.astApron[0];
    record = {.wPosID = 1, .dwPlaneID = 120001, .wPlaneLevel = 1, .ullOwnerID = 2003, .dwLeftTime = 60};
    auto* apron = place<PlaneItem>(570200, tile(30, 10));
    apron->setPlaneStatus(PLANE_PARKED);
    // Hands over the whole list anew each time. As record refers into aprons, a change to it
    // between two calls reaches the game with the next one.
    const auto shown = [&](const char* sign) {
        PlaneMgr::getInstance()->GetApronData()->setApronData(aprons);
        apron->RefreshImage();
        step();
        return speaks(*apron) && shows(sign);
    };
    EXPECT_FALSE(shown("iconPlaneFull"));
    record.wPassward = 1234;
    EXPECT_TRUE(shown("iconPlaneLock"));
    EXPECT_TRUE(speaksOverItsVehicle(*apron));
    // The password is still set, so this also checks the precedence: once the plane is full, that
    // sign replaces the lock.
    record.wNumber = 4;
    EXPECT_TRUE(shown("iconPlaneFull"));
    EXPECT_FALSE(shows("iconPlaneLock"));
}

TEST_F(BesideImage, AShipCallsForItsReward) {
    // A row is a ship's record and whether its balloon is expected at home and at a friend's. A
    // ship that sails with 60 seconds left and no visitor is silent at home but calls to a
    // visitor; with visitor 2003 it speaks in both towns.
    struct Case {
        uint32_t ship;
        uint8_t state;
        uint32_t left;
        uint64_t visitor;
        bool atHome, visiting;
    };
    const Case cases[]{
        {0, 0, 0, 0, false, false},
        {110001, SHIP_SAILING, 60, 0, false, true},
        {110001, SHIP_SAILING, 60, 2003, true, true},
        {110001, SHIP_BACK, 0, 0, true, true},
        {110001, SHIP_BACK, 0, 2003, true, true},
        {110001, SHIP_IN_PORT, 0, 0, true, true},
        {110001, SHIP_IN_DOCK, 0, 0, false, false},
    };
    for (const Case& c : cases) {
        // The round before ended at the friend's town.
        visit(ownUid);
        Port record{.dwLeftTime = c.left, .ullUidVisitor = c.visitor, .dwPortID = 2};
        record.stShip.dwShipID = c.ship;
        record.stShip.bShipState = c.state;
        PortItem* item = port(record);
        EXPECT_EQ(speaks(*item), c.atHome) << &c - cases;
        // Notes that the player has looked at port 2 while 2003 was its visitor. That silences the
        // row with both 60 seconds left and a visitor; a ship that is back has 0 left and goes on
        // calling for its reward. The note is reset to 0 below, before the friend's town is
        // checked.
        SailItemMgr::getInstance()->saveClickedPort(2, 2003);
        item->showTopTips(true);
        EXPECT_EQ(speaks(*item), c.atHome && !(c.left && c.visitor)) << "looked at, " << &c - cases;
        SailItemMgr::getInstance()->saveClickedPort(2, 0);
        visit(2003);
        // The same record again, so that the two expectations differ by the town alone.
        SailMgr::getInstance()->getSailData()->setAllPortsData({.wNumber = 1, .astPort = {record}});
        item->showTopTips(true);
        EXPECT_EQ(speaks(*item), c.visiting) << "of a friend, " << &c - cases;
    }
}

TEST_F(BesideImage, AShipThatHasEarnedAllIsACoin) {
    MoorItem* item = berth(
        {.dwShipIdx = 1, .dwShipID = 110001, .wShipLevel = 1, .ullOwnerID = 2003, .dwLeftTime = 60, .wPosID = 1});
    ASSERT_EQ(item->getMoorStatus(), MOOR_EARNING);
    // Count and rect are kept from the berth with the ship, to be compared with the second berth,
    // which has the coin.
    const size_t withShip = item->getItemImage()->children().size();
    const engine::Rect ship = item->getItemImage()->getRect();
    EXPECT_TRUE(speaksOverItsVehicle(*item));
    // The same record without dwLeftTime, which is then 0 and makes the berth finished instead of
    // earning.
    item = berth({.dwShipIdx = 1, .dwShipID = 110001, .wShipLevel = 1, .ullOwnerID = 2003, .wPosID = 1});
    ASSERT_EQ(item->getMoorStatus(), MOOR_FINISHED);
    EXPECT_EQ(item->getItemImage()->children().size(), withShip) << "the coin is there instead";
    // A coin far from the berth would stretch the rect, so it may not reach twice the ship's
    // width.
    EXPECT_TRUE(item->getItemImage()->getRect().width < 2 * ship.width) << "the coin lies at its berth";
    item->getItemImage()->reset();
    EXPECT_FALSE(speaks(*item));

    MoorItem* tower = MoorItem::create(15);
    tower->setData(MoorDataStruct{.isPlaceholder = true}, true);
    // A placeholder must not take touches, not even at the origin of its image.
    EXPECT_FALSE(tower->getItemImage()->isInImage({}));
    MoorItem* lastTower = MoorItem::create(15);
    // The last tower is told from the others by its wPosID, which shifts its picture.
    lastTower->setData({.moorInfo = {.wPosID = MoorItem::lastTower}, .isPlaceholder = true}, true);
    EXPECT_NE(lastTower->getItemImage()->getMainImage()->position(),
              tower->getItemImage()->getMainImage()->position())
        << "one stands at each end";
}

// --- Tips.

struct BesideTips : BesideImage {
    static void setMoney(int gold, int diamonds) {
        DataManager::getInstance()->updateOneUserData(BASEINFO_TYPE_GOLD, gold);
        DataManager::getInstance()->updateOneUserData(BASEINFO_TYPE_DIAMOND, diamonds);
    }
};

TEST_F(BesideTips, OpensForGoldOrFinishesForDiamonds) {
    PortItemBtnTip* tip = PortItemBtnTip::getInstance();
    const auto text = [&](const char* name) {
        return dynamic_cast<engine::Label&>(*engine::findNode(name)).text();
    };
    // Without port data the tip offers to open the port; with data, further down, it counts the
    // building time.
    tip->show(1, nullptr);
    step();
    EXPECT_EQ(text("tfMoney"), "300");
    // One gold short of the price of 300: the press brings up a notice instead of the question.
    // Exactly 300 is enough below.
    setMoney(299, 0);
    press("pressUnlock");
    EXPECT_TRUE(tip->parent()) << "it costs more";
    press("pressOk");
    run(0.5f);
    setMoney(300, 0);
    press("pressUnlock");
    EXPECT_TRUE(shows("btnNo")) << "asks first";
    press("pressClose");
    run(0.5f);
    EXPECT_FALSE(tip->parent());

    PortData port;
    port.portInfo.dwLeftTime = 3;
    tip->show(1, &port);
    // With 3 seconds in all, 0.2 gone still reads 3, 2.2 gone reads 1, and after 3.7 the time is
    // over and the tip closes by itself.
    run(0.2f);
    EXPECT_EQ(text("tfLeftTime"), "00:00:03");
    EXPECT_FALSE(shows("btnUnlock"));
    run(2);
    EXPECT_EQ(text("tfLeftTime"), "00:00:01");
    run(1.5f);
    EXPECT_FALSE(tip->parent()) << "there is nothing left to finish";
}

TEST_F(BesideTips, OfAParkingLotStayUntilItIsPaid) {
    ParkingItemBtnTip* const tip = ParkingItemBtnTip::getInstance();
    setMoney(100000, 0);
    tip->show(4, nullptr);
    run(1);
    press("pressUnlock");
    run(1);
    // Closing the question without an answer must leave this tip open, while the port's tip above
    // goes away with it.
    press("pressClose");
    run(1);
    EXPECT_TRUE(tip->parent());
    press("pressUnlock");
    run(1);
    press("pressOk");
    run(1);
    EXPECT_FALSE(tip->parent()) << "the next lot has another price";
}

TEST_F(BesideTips, AskBeforeDiamondsFinishALot) {
    setMoney(0, 50);
    const Parkinglot lot{.dwBldLeftTime = 60};
    ParkingItemBtnTip::getInstance()->show(4, &lot);
    run(0.5f);
    // Called for its side effect: it empties the queue, so the checks below see just what the
    // presses send.
    allSent<Accelerate_Request>();
    press("pressAcc");
    run(0.5f);
    EXPECT_TRUE(allSent<Accelerate_Request>().empty());
    press("pressOk");
    run(0.5f);
    EXPECT_EQ(allSent<Accelerate_Request>().size(), 1u);
}

TEST_F(BesideTips, FinishAMallOnce) {
    setMoney(0, 50);
    MallEntryItemBtnTip::getInstance()->show({.bMallID = 1, .dwLeftBuildTime = 60});
    run(0.5f);
    allSent<Accelerate_Request>();
    // No question comes up for the mall. The first press sends the request at once, and the second
    // must not add another.
    press("pressAcc");
    tapInVain("pressAcc");
    EXPECT_EQ(allSent<Accelerate_Request>().size(), 1u);
}

TEST_F(BesideTips, OneAtATimeAndGoneWithItsThing) {
    auto* lot = place<ParkingItem>(570002, tile(10, 10));
    auto* mall = place<MallEntryItem>(570005, tile(20, 40));
    lot->setParkingStatus(PARKING_CAN_OPEN);
    mall->setMallItemStatus(MALL_CAN_OPEN);
    mall->setMallItemInfo({.bMallID = 1, .bPrestigeLevel = 1});
    mall->setMallEntryItemImage();
    lot->onClick();
    run(3);
    EXPECT_TRUE(ParkingItemBtnTip::getInstance()->parent()) << "time to think";
    MapItemImage* const gate = mall->getItemImage();
    const engine::Point finger = gate->parent()->toWorld(gate->getRectImage().middle());
    // The finger lands on the gate while the lot's tip is open. The log is cleared afterwards, so
    // that the check for "Touch item" further down covers the later taps alone.
    tap(finger);
    forgetLogs();
    // Both are clicked without a frame in between, and the tip of the later click has to win.
    lot->onClick();
    mall->onClick();
    run(0.1f);
    // Comes 0.1 seconds after the mall's tip was opened and must not close it again.
    tap(finger);  // the second half of a double tap
    run(0.5f);
    EXPECT_FALSE(ParkingItemBtnTip::getInstance()->parent());
    EXPECT_TRUE(MallEntryItemBtnTip::getInstance()->parent());
    MapItemImage* const image = lot->getItemImage();
    // This touch on the lot closes the open tip and is used up by it: the lot itself must not get
    // it.
    tap(image->parent()->toWorld(image->getRectImage().middle()));
    run(0.5f);
    EXPECT_FALSE(MallEntryItemBtnTip::getInstance()->parent());
    EXPECT_FALSE(logged("Touch item")) << "the touch was for the gate's tip";
    lot->onClick();
    // Resetting the image takes away the tip that belongs to it, without a touch.
    image->reset();
    run(0.5f);
    EXPECT_FALSE(ParkingItemBtnTip::getInstance()->parent());
}

TEST_F(BesideTips, SlotsShowVehiclesOrTheirPlates) {
    auto* slot = DisplayStandItem::create(0);
    layer()->addItem(slot->getItemImage(), false);
    auto* image = static_cast<DisplayStandItemImage*>(slot->getItemImage());
    slot->setCurrItemSvrIndex(11);
    // Status and vehicle are set before setImage, which draws from both. Without a second argument
    // the slot has no vehicle, as its id is 0.
    const auto show = [&](int status, int vehicle = 0) {
        slot->setCurrItemStatus(status);
        slot->setCurrItemID(vehicle);
        image->setImage();
    };
    show(0);
    EXPECT_FALSE(image->visible());
    show(1);
    expectPicture(*slot, "building/570014_0_gray.png");
    slot->onClick();
    EXPECT_TRUE(ParkingItemTxtTip::getInstance()->parent());
    // The ids are the ones used above for a parked car, a plane and a ship, so each kind of
    // vehicle gets its plate.
    for (int vehicle : {100001, 120001, 110001}) {
        show(4, vehicle);
        expectPicture(*slot, "building/570014_0.png");
        const size_t parts = image->children().size();
        // Show status 1 adds exactly one child to the image, and 0 has to remove it again, or
        // plates would pile up.
        slot->setCurrShowStatus(1);
        EXPECT_EQ(image->children().size(), parts + 1) << "the plate in the colour of " << vehicle;
        slot->setCurrShowStatus(0);
        EXPECT_EQ(image->children().size(), parts);
    }
    // The slot was created directly and not through place, so the test itself takes its image off
    // the layer and passivates it.
    layer()->removeItem(image, true);
    slot->passivate();
}
