// What the client knows of lots, hangars, tours, ports and stalls, before any window shows it.

#include <gmock/gmock.h>

#include "Classes/funcmodules/MapItemModule/parking/ParkingData.h"
#include "Classes/funcmodules/MoorModule/MoorData.h"
#include "Classes/funcmodules/PlaneModule/ApronData.h"
#include "Classes/funcmodules/PlaneModule/HangarData.h"
#include "Classes/funcmodules/PlaneModule/TourApronData.h"
#include "Classes/funcmodules/SailModule/SailData.h"
#include "Classes/funcmodules/TradeModule/TradeData.h"
#include "data/ConfigMgr.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "tests/player/PlayerFixture.h"

using namespace PelkoProtocol;
using testing::ElementsAre;
using testing::Field;

namespace {

// These tests use the game's own tables and compare with their rows. The configuration is shared
// by the whole process, so it is loaded only if no earlier test has done so.
struct TownVehicles : PlayerFixture {
    TownVehicles() {
        if (!ConfigMgr::GetInstance()->HasInit()) ConfigMgr::GetInstance()->LoadConfig();
    }
};

// A count and its entries, as they stand in many records.
template <class Count, class Entry, size_t room>
void fill(Count& count, Entry (&entries)[room], std::initializer_list<Entry> values) {
    // The count comes from where the copy ended, so it always matches the entries. Entries from an
    // earlier, longer fill stay behind the count, and the values must fit into `room`.
    count = static_cast<Count>(std::ranges::copy(values, entries).out - entries);
}

// With `ship` at 0 the port stays empty. Otherwise its ship is under way.
Port port(uint32_t id, uint32_t ship, uint32_t secondsLeft) {
    Port port{.dwLeftTime = secondsLeft, .dwPortID = id};
    if (ship) port.stShip = {.dwShipIdx = ship, .dwShipID = 130001, .bShipState = SHIP_SAILING};
    return port;
}

// Lots are found by an index from 0, but their rows are numbered from 1: the fourth lot has index
// 3 and row 4. Aprons are found by position, which starts at 1, or by index.
TEST_F(TownVehicles, ANewLotOrApronIsUnderConstructionForAsLongAsItsRowSays) {
    ParkingData lots;
    ParklotClotList skins{.iParklotCloID = 5};
    fill(skins.wNumber, skins.astParklotCloInfo, {{.iParklotCloID = 5}, {.iParklotCloID = 7}});
    lots.setParkingInfo({.dwNumber = 3, .stParklotClotList = skins});
    EXPECT_THAT(lots.getOwnedSkins(), ElementsAre(5, 7));
    // Adds a lot behind the three existing ones, with the build time of its own row still to run.
    lots.openParkingLot();
    ASSERT_EQ(lots.getParkingInfo().size(), 4u);
    const int seconds = config<ParkingConfigData>().getParkingLotByID(4)->dwBuildTime;
    EXPECT_EQ(lots.getParkingInfoByID(3)->dwBldLeftTime, static_cast<uint32_t>(seconds));
    lots.completeConstructParkingLot(3);
    EXPECT_EQ(lots.getParkingInfoByID(3)->dwBldLeftTime, 0u);
    // The nearest indices on both sides of the valid 0 to 3. The lookup gives null, and the two
    // changes below must simply do nothing.
    for (const int outside : {-1, 4}) {
        EXPECT_EQ(lots.getParkingInfoByID(outside), nullptr);
        lots.updateParkingInfo(outside, {});
        lots.lotOwnerFinishPark(outside);
    }

    ApronData aprons;
    ApronList list{};
    fill(list.wNumber, list.astApron, {Apron{.wPosID = 1}, Apron{.wPosID = 2}});
    aprons.setApronData(list);
    aprons.openApronLot();
    EXPECT_EQ(aprons.getApronData(3)->dwBldLeftTime,
              static_cast<uint32_t>(config<PlaneConfigData>().getAirportCfgByID(3)->dwBuildTime));
    // Three aprons have indices 0 to 2. Position 3 exists, index 3 does not.
    EXPECT_EQ(aprons.getApronDataByIndex(3), nullptr);
}

// Planes of the kind 120002 come before 120001, and among equals level 4 comes before level 1. The
// kind 999 goes last. The planes are sent in another order, so the sorting has to happen in
// `setData`.
TEST_F(TownVehicles, AHangarShowsItsBestPlanesFirstAndUsesUpItsParts) {
    FetchGaragePlaneRsp answer{.bParkTimes = 3, .bMaxTimes = 5};
    fill(answer.stGaragePlane.wNumber, answer.stGaragePlane.astPlane,
         {Plane{.dwIdx = 1, .dwID = 120001}, Plane{.dwIdx = 2, .dwID = 120002, .wLevel = 1},
          Plane{.dwIdx = 3, .dwID = 120002, .wLevel = 4, .bState = 1}, Plane{.dwIdx = 4, .dwID = 999}});
    fill(answer.stGaragePlanePart.wPartNum, answer.stGaragePlanePart.astPlanePart,
         {PlanePart{.dwPlanePartID = 8, .dwCount = 3}, PlanePart{.dwPlanePartID = 9, .dwCount = 5}});
    HangarData hangar;
    hangar.setData(answer);
    const auto order = [&hangar] {
        std::vector<uint32_t> planes;
        for (const PlaneData& entry : hangar.GetPlaneData()) planes.push_back(entry.plane.dwIdx);
        return planes;
    };
    EXPECT_THAT(order(), ElementsAre(3, 2, 1, 4));
    // Plane 3 has a state other than 0 and is busy, which leaves three of the four.
    EXPECT_EQ(hangar.GetFreePlaneData().size(), 3u);
    // There is no plane 7, so this must change nothing. The order is checked after the second
    // call, which shows that only plane 2 is gone and the rest is still sorted.
    hangar.DelPlane(7);
    hangar.DelPlane(2);
    EXPECT_THAT(order(), ElementsAre(3, 1, 4));

    // The number is what gets used up, not the new count. Part 8 goes from 3 to 0 and leaves the
    // list, and part 9 goes from 5 to 2.
    hangar.UpdatePlanePart(8, 3);
    hangar.UpdatePlanePart(9, 3);
    EXPECT_THAT(hangar.GetPlanePart(), ElementsAre(Field(&PlanePart::dwCount, 2)));

    // The answer carries the times used and the most allowed: 5 - 3 leaves 2.
    EXPECT_EQ(hangar.GetLeftParkingTimes(), 2);
    hangar.SetLeftParkingTimes(4);
    EXPECT_EQ(hangar.GetLeftParkingTimes(), 4);
    hangar.SetParkingTimes(6);  // more than allowed leaves none, not 255
    EXPECT_EQ(hangar.GetLeftParkingTimes(), 0);
}

// Goods can be given only if the flight exists, is in the air, has room and the town on screen
// allows it. The test breaks one of these conditions at a time and restores it before the next.
TEST_F(TownVehicles, ATourTakesGoodsWhileItFliesAndHasRoom) {
    TourApronData tours;
    EXPECT_EQ(tours.getToOpenAirFlightID(), 1u);
    AirFlightList list{};
    fill(list.wNumber, list.astAirFlightInfo,
         {AirFlightInfo{.dwPlaneIdx = 6, .dwLeftTime = 60, .dwPointID = 3, .dwAirFlightID = 1},
          AirFlightInfo{.dwPlaneIdx = 7, .dwPointID = 3, .dwAirFlightID = 5}});
    fill(list.bNormalPointNum, list.astPointInfo, {PointInfo{.dwPointID = 3, .bGoodsType = 1}});
    tours.setAirFlightList(list);
    // The next flight gets the number after 5. The gap from 2 to 4 is not filled.
    EXPECT_EQ(tours.getToOpenAirFlightID(), 6u);
    EXPECT_TRUE(tours.isHoldTour(3));
    EXPECT_TRUE(tours.canHelp(1));
    EXPECT_FALSE(tours.canHelp(5)) << "it has not left";
    EXPECT_FALSE(tours.canHelp(2));
    const int room = tours.getAirFlightDataMaxItemCount(1);
    // The room depends on the goods that the flight's point takes: flight 1 goes to point 3, whose
    // goods are of type 1.
    EXPECT_EQ(room, config<PlaneConfigData>().getLoadItemByID(1)->dwMaxItemNum);
    // One more than fits. What is left must be 0 and not -1, which would be huge as an unsigned
    // number.
    tours.getAirFlightData(1)->dwTotalLoad = static_cast<uint32_t>(room) + 1;
    EXPECT_EQ(tours.getAirFlightDataLeftItemCount(1), 0);
    EXPECT_FALSE(tours.canHelp(1));

    tours.getAirFlightData(1)->dwTotalLoad = 0;
    EXPECT_TRUE(tours.canHelp(1));
    data->setCurrentUid(ownUid + 1);
    EXPECT_FALSE(tours.canHelp(1)) << "of a stranger";
    data->setCurrentUid(ownUid);
    // Exactly the 60 seconds that flight 1 had left. With it the tour to point 3 ends too, since
    // flight 5 to the same point never took off.
    engine::Clock::advance(60'000);
    EXPECT_FALSE(tours.canHelp(1)) << "it has landed";
    EXPECT_FALSE(tours.isHoldTour(3));
}

TEST_F(TownVehicles, ATerminalAlwaysOwnsItsUsualSkin) {
    TourApronData tours;
    // Feeds the terminal its own skins twice. The usual one is added when it is missing, and the
    // second round shows that it is not added again.
    for (int i = 0; i < 2; ++i) tours.setAirFlightSkinInfo(tours.getAirFlighSkinInfo());
    EXPECT_EQ(tours.getStageID(), 580001u);
    EXPECT_EQ(tours.getAirFlighSkinInfo().wNumber, 1);
    tours.addNewSkinIDToData(570002);  // a building
    EXPECT_EQ(tours.getAirFlighSkinInfo().wNumber, 1);
}

// The own ports and the ports on screen are separate lists, chosen by the current uid. Both hold a
// ship with index 4, so an index alone does not tell whose ship is meant.
TEST_F(TownVehicles, AVisitLeavesTheOwnPortsAndShipsAlone) {
    SailData ships;
    DockShip dock{};
    fill(dock.wNumber, dock.astShip, {Ship{.dwShipIdx = 4, .dwShipID = 130001, .bShipState = SHIP_SAILING}});
    ships.setMyDockShip(dock);
    PortList list{};
    fill(list.wNumber, list.astPort, {port(1, 4, 10)});
    ships.setAllPortsData(list);

    data->setCurrentUid(ownUid + 1);
    fill(list.wNumber, list.astPort, {port(1, 4, 1), port(2, 0, 0)});  // a friend's ship with the same number
    ships.setAllPortsData(list);
    // With no time left the ship in the shown port is back. This is the friend's, so the player's
    // own ship 4 must go on sailing.
    ships.setPortLeftTimeByID(1, 0);
    EXPECT_EQ(ships.getAllPortsData()[0].portInfo.stShip.bShipState, SHIP_BACK);
    EXPECT_EQ(ships.getShipByIdx(4)->bShipState, SHIP_SAILING);
    // Changes the player's own ship during the visit. The friend's port keeps 130001, and the own
    // port shows 130002 after the return.
    ships.updateShip({.dwShipIdx = 4, .dwShipID = 130002});
    EXPECT_EQ(ships.getAllPortsData()[0].portInfo.stShip.dwShipID, 130001u);
    EXPECT_EQ(ships.getMyPortsData().size(), 1u);

    data->setCurrentUid(ownUid);
    EXPECT_EQ(ships.getPortDataByID(1)->portInfo.stShip.dwShipID, 130002u);
    // At home the same call reaches the dock as well: the port's ship and the ship in the dock are
    // one and the same.
    ships.setPortLeftTimeByID(1, 0);
    EXPECT_EQ(ships.getShipByIdx(4)->bShipState, SHIP_BACK);
}

// A ship without a kind is not taken in. The others are sorted by kind, highest first, then by
// level: ship 2 is of kind 130002, and of the two 130001 level 5 comes before level 2.
TEST_F(TownVehicles, ADockSortsItsShipsAndParts) {
    SailData ships;
    ships.updateShip({.dwShipIdx = 1, .dwShipID = 0});
    EXPECT_EQ(ships.getShipNum(), 0);
    ships.updateShip({.dwShipIdx = 1, .dwShipID = 130001, .wShipLevel = 2});
    ships.updateShip({.dwShipIdx = 2, .dwShipID = 130002});
    ships.updateShip({.dwShipIdx = 3, .dwShipID = 130001, .wShipLevel = 5});
    EXPECT_THAT(ships.getMyDockShip(),
                ElementsAre(Field(&Ship::dwShipIdx, 2), Field(&Ship::dwShipIdx, 3), Field(&Ship::dwShipIdx, 1)));

    for (const uint32_t id : {30u, 10u, 20u}) ships._addShipPart(id, id);
    // For a part that is already there the count is set, not added: 20 becomes 4, and taking 3
    // away leaves 1. Part 10 is used up and leaves the list, and the rest is in the order of its
    // ids.
    ships._addShipPart(20, 4);
    ships._deleteShipPartInfo(20, 3);
    ships._deleteShipPartInfo(10, 10);
    EXPECT_THAT(ships.getMyDockShipPart(),
                ElementsAre(testing::AllOf(Field(&ShipPart::dwShipPartID, 20), Field(&ShipPart::dwCount, 1)),
                            Field(&ShipPart::dwShipPartID, 30)));
}

// The status is not stored but follows from the other fields. A berth that is not real yet is
// locked, or can be opened once it is marked as the next one. After that it goes through building,
// empty, earning and finished, as the two times run out and a ship arrives.
TEST_F(TownVehicles, ABerthSaysWhatItIs) {
    MoorDataStruct next = MoorData::createInactiveMoorData();
    EXPECT_EQ(next.getStatus(), MOOR_LOCKED);
    next.isReal = true;
    EXPECT_EQ(next.getStatus(), MOOR_CAN_OPEN);

    MoorData berths;
    berths.updateMoorData({.dwBldLeftTime = 5, .wPosID = 1});
    EXPECT_EQ(berths.GetMoorDataByMoorID(1)->getStatus(), MOOR_BUILDING);
    berths.setMoorBuildLeftTimeByID(1, 0);
    EXPECT_EQ(berths.GetMoorDataByMoorID(1)->getStatus(), MOOR_EMPTY);
    // The same position again, so the berth is replaced and not doubled. A ship with time left
    // means that it earns.
    berths.updateMoorData({.dwShipIdx = 3, .dwLeftTime = 9, .wPosID = 1});
    EXPECT_EQ(berths.GetMoorDataByShipIdx(3)->getStatus(), MOOR_EARNING);
    berths.setMoorLeftTimeByID(1, 0);
    EXPECT_EQ(berths.GetMoorDataByMoorID(1)->getStatus(), MOOR_FINISHED);
}

// With `true` an item is added, with `false` the slot is emptied. Taking slot 1 removes 12 and
// moves 13 from slot 2 to slot 1. Slot 2 then lies behind the count, and emptying it must not take
// anything else.
TEST_F(TownVehicles, WhatLeavesAStallClosesTheGap) {
    TradeData stalls;
    for (const int item : {11, 12, 13}) stalls.updateTradeData({.iID = item}, true);
    stalls.updateTradeData({.wSlotIndex = 1}, false);
    stalls.updateTradeData({.wSlotIndex = 2}, false);  // nothing lies there any more
    const Stall& stall = stalls.getTradeData();
    EXPECT_THAT(std::span(stall.astStallSlot, stall.dwNumber),
                ElementsAre(Field(&StallSlot::iID, 11), Field(&StallSlot::iID, 13)));
}

}  // namespace
