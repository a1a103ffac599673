/*
 * Plays the server's part in the sailing game: the tests hand the module answers, let time run or
 * press buttons, and compare what was sent, shown and stored. The fixture writes small tables and
 * then loads them, so that prices, strengths and places are known numbers. Port lists go in
 * through portsCame, while requests and seenOf turn what comes out into one string to compare. The
 * ports held belong to the current uid, which two tests switch to a friend's.
 */
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "protocol/IDStorage.records.h"
#include "protocol/login/Login.records.h"
#include "tests/dock/DockFixture.h"

using namespace PelkoProtocol;

// Places 1 to 3 need a strength of 10, 20 and 30, and cost 80, 50 and 20 gold; each but the first is discovered
// with 2 watches. A ship's strength is ten times its level, and two residents fit aboard.
struct Ports : DockFixture {
    static constexpr int watch = 112001;
    static constexpr uint64_t ana = 5;

    Ports() {
        tables.write(
            {{"SailExplorePoint",
              "dwID,szName,iMapX,iMapY,iPrePointID,iNeedItemID,iNeedItemNum,iNeedPower,iSailGold,iSailTime,"
              "iRewardGold,iRewardExp,iRewardHeart,aiRewardItem.0\n"
              "1,Near,420,330,0,0,0,10,80,20,95,10,2,112001\n"
              "2,Middle,660,430,1,112001,2,20,50,60,200,20,3,\n"
              "3,Far,880,270,2,112001,2,30,20,180,300,30,4,\n"},
             {"SailWorldMap",
              "dwID,iOrder,iMapPointID,iMapPicID,aiPointID.0,aiPointID.1,aiPointID.2\n1,1,0,1,1,2,3\n"},
             {"SailEventDesc", "dwID,szText\n1,A crate!\n"}});
        tables.change({{"Parameter", "iID,iValue,iGuestValue\n149,10,10\n158,5,5\n161,2,2\n"},
                       {"Description", "dwID,szText\n280, Found: \n297,Strength %d\n318,Still at sea\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
        open({1});
        TimerManager::getInstance()->init(scene, true);
    }
    ~Ports() override {
        // AFriendComesAboardOnceAndWithTheCode ends with ana as the current uid, so the own one is
        // put back before the module is emptied.
        data->setCurrentUid(ownUid);
        sail->ResetModuleData();
    }

    void open(const std::vector<int>& places) {
        sail->setOpenMapPoints(static_cast<int>(places.size()), places.data());
    }
    // Just a ship that is at sea or back gets a map ID: port(1, a sailing ship, 2) has dwMapID 1,
    // port(2, {}, 2) is given none.
    static Port port(uint32_t id, const Ship& ship, uint32_t left = 0) {
        Port port{.stShip = ship, .dwLeftTime = left, .dwPortID = id};
        if (ship.bShipState == SHIP_SAILING || ship.bShipState == SHIP_BACK) port.dwMapID = 1;
        return port;
    }
    static Sail_Response portsAnswer(const std::vector<Port>& ports) {
        auto came = response(SAIL_FETCH_PORT);
        PortList& list = came.stResponseParam.stFetchPortRsp.stPortList;
        list.construct();
        for (const Port& port : ports) list.astPort[list.wNumber++] = port;
        return came;
    }
    void portsCame(const std::vector<Port>& ports) { answer(portsAnswer(ports)); }
    // Reading also empties the store, and the tests rely on it: a second call without new requests
    // gives an empty string. Commands other than these two are passed over. Each entry ends in a
    // blank, so expected strings end in one too.
    static std::string requests() {
        std::string all;
        for (const auto& request : allSent<Sail_Request>()) {
            const SailRequestParam& wish = request.stRequestParam;
            if (request.bCommand == SAIL_AWARD)
                all += "award " + std::to_string(wish.stSailAwardReq.dwShipIdx) + " ";
            if (request.bCommand == SAIL_BEGIN_SAIL)
                all += std::to_string(wish.stBeginSailReq.dwShipIdx) + " to " +
                       std::to_string(wish.stBeginSailReq.iShippingLineID) + " ";
        }
        return all;
    }
    // The names come back in the order of the list, not of the screen, so an expected string must
    // keep that order.
    static std::string seenOf(std::initializer_list<const char*> nodes) {
        std::string found;
        for (const char* node : nodes) {
            if (shows(node)) found += (found.empty() ? "" : " ") + std::string(node);
        }
        return found;
    }
    // The port must be in the list, since the result of the lookup is dereferenced at once. Under
    // another current uid the same ID gives that town's port.
    const Port& held(uint32_t id) { return sail->getSailData()->getPortDataByID(id)->portInfo; }
};

TEST_F(Ports, CountDownAndTellWhatIsReady) {
    hear({"sailComplete", "buildPortComplete"});
    // The dock and the port list each hold a copy of ship 1, and the end of the voyage has to
    // reach both.
    dockCame({ship(1, sparrow, 1, 0, SHIP_SAILING)});
    portsCame({port(1, ship(1, sparrow, 1, 0, SHIP_SAILING), 2), port(2, {}, 2), port(3, {}, 4)});
    // This is past the two times of 2 but not the 4. A port with a sailing ship reports a voyage,
    // one without a ship a finished building.
    run(2.5f);
    EXPECT_EQ(events, (std::vector<std::string>{"sailComplete 1", "buildPortComplete 2"}));
    EXPECT_EQ(held(1).stShip.bShipState, SHIP_BACK);
    EXPECT_EQ(sail->getSailData()->getShipByIdx(1)->bShipState, SHIP_BACK);
    // After 7.5 in all, port 3 has added the third event, the first two are not told again, and
    // the unsigned time stops at 0 instead of wrapping round.
    run(5);
    EXPECT_EQ(events.size(), 3u);
    EXPECT_EQ(held(3).dwLeftTime, 0u);
}

TEST_F(Ports, OwnAnswersLeaveAVisitedTownAlone) {
    dockCame({ship(1, sparrow, 1, 0, SHIP_IN_PORT)});
    portsCame({port(1, ship(1, sparrow, 1, 0, SHIP_IN_PORT))});
    data->setCurrentUid(ana);
    sail->getSailData()->setAllPortsData({.wNumber = 1, .astPort = {port(1, ship(1, eagle, 3, 0, SHIP_IN_PORT))}});
    // The answer to the own departure arrives during the visit. Both towns have a port 1, so the
    // uid alone decides where it goes, and the 20 shows once the uid is switched back.
    auto left = response(SAIL_BEGIN_SAIL);
    left.stResponseParam.stBeginSailRsp.stPort = port(1, ship(1, sparrow, 1, 0, SHIP_SAILING), 20);
    answer(left);
    EXPECT_EQ(held(1).stShip.dwShipID, eagle);
    EXPECT_EQ(held(1).dwLeftTime, 0u);
    data->setCurrentUid(ownUid);
    EXPECT_EQ(held(1).dwLeftTime, 20u);
    EXPECT_EQ(sail->getSailData()->getShipByIdx(1)->bShipState, SHIP_SAILING);
}

TEST_F(Ports, SendAllShipsWhereTheyCanAndGoldLasts) {
    const auto at = [](uint32_t id, int level, SAIL_SHIP_STATE state = SHIP_IN_PORT) {
        return port(id, ship(id, sparrow, level, 0, state));
    };
    // With all places open, a ship goes to the hardest one its strength allows: 10, 20 and 90 give
    // places 1, 2 and 3, for 150 gold. With 100 gold the first voyage leaves 20, too little for
    // the 50 of place 2 but just enough for place 3. Nothing can leave with 10 gold, or with one
    // port empty and the other ship at sea, and a message says so. The ship that is back must stay
    // the last case, as the lines after the loop go on from it.
    const struct {
        std::vector<Port> ports;
        int gold;
        const char* sent;
        bool isTold;
    } cases[] = {
        {{at(1, 1), at(2, 2), at(3, 9)}, 1000, "1 to 1 2 to 2 3 to 3 ", false},
        {{at(1, 1), at(2, 2), at(3, 9)}, 100, "1 to 1 3 to 3 ", false},  // the second is too dear by then
        {{at(1, 1)}, 10, "", true},
        {{port(1, {}), port(2, ship(2, sparrow, 5, 0, SHIP_SAILING), 9)}, 1000, "", true},
        {{at(1, 2, SHIP_BACK)}, 1000, "award 1 ", false},
    };
    open({1, 2, 3});
    for (const auto& one : cases) {
        user->updateOneAttr(BASEINFO_TYPE_GOLD, one.gold);
        portsCame(one.ports);
        allSent<Sail_Request>();
        sail->onekeySail();
        run(0.3f);
        EXPECT_EQ(requests(), one.sent);
        SharedLayers::endWaiting();
        EXPECT_EQ(shows("btnYes"), one.isTold);
        if (one.isTold) press("pressOk");
        run(0.5f);
    }
    // The one that was back leaves again once its reward has come.
    auto paid = response(SAIL_AWARD);
    paid.stResponseParam.stSailAwardRsp.stPort = at(1, 2);
    answer(paid);
    EXPECT_EQ(requests(), "1 to 2 ");
    // The first answer has used up the wish to leave again, so the same one must send nothing.
    answer(paid);
    EXPECT_EQ(requests(), "") << "only once";
}

TEST_F(Ports, TheWindowShowsWhatTheShipDoes) {
    const struct {
        SAIL_SHIP_STATE state;
        std::string seen;
    } cases[] = {{SHIP_IN_PORT, "iconFree btnSailStart btnSailCancel"},
                 {SHIP_SAILING, "iconSailing btnSailDetail tfLeftTime"},
                 {SHIP_BACK, "iconComplete btnGetRewards"}};
    sail->showPortDialog(-1);
    run(0.5f);
    EXPECT_TRUE(shows("iconDefault"));
    for (const auto& one : cases) {
        portsCame({port(4, ship(1, sparrow, 3, 0, one.state), one.state == SHIP_SAILING ? 9 : 0)});
        sail->showPortDialog(-1);
        // Asks for the nodes of all three states, so that one left over from the round before
        // would spoil the string.
        EXPECT_EQ(seenOf({"iconFree", "btnSailStart", "btnSailCancel", "iconSailing", "btnSailDetail",
                          "tfLeftTime", "iconComplete", "btnGetRewards"}),
                  one.seen);
    }
    EXPECT_EQ(text("tfShipStrength"), "30");
}

TEST_F(Ports, WindowsFollowAListThatComesLater) {
    portsCame({port(1, ship(1, sparrow, 1, 0, SHIP_SAILING), 20)});
    sail->showMapPointInfoDailog(held(1));
    run(0.5f);
    EXPECT_FALSE(shows("btnGetRewards"));
    portsCame({port(1, ship(1, sparrow, 1, 0, SHIP_BACK))});  // it came home while the game slept
    EXPECT_TRUE(shows("btnGetRewards"));
    allSent<Sail_Request>();
    AbstractPanel::fetchAllAnew();
    EXPECT_EQ(sent<Sail_Request>().bCommand, SAIL_FETCH_SAIL_REWARD) << "what has happened was lost with the line";

    sail->ResetModuleData();
    sail->showPortDialog(-1);
    run(0.5f);
    EXPECT_TRUE(shows("iconDefault"));
    portsCame({port(1, ship(1, sparrow, 1, 0, SHIP_SAILING), 20)});
    EXPECT_TRUE(shows("btnSailDetail"));
}

TEST_F(Ports, TheWindowFollowsItsVoyageToTheEnd) {
    portsCame({port(4, ship(1, sparrow, 3, 0, SHIP_SAILING), 3)});
    sail->showPortDialog(4);
    run(0.5f);
    press("pressSailDetail");
    run(0.3f);
    auto log = response(SAIL_FETCH_SAIL_REWARD);
    FetchSailRewardRsp& voyage = log.stResponseParam.stFetchSailRewardRsp;
    voyage.construct();
    voyage.dwShipIdx = 1;
    voyage.stSailEventList.wNumber = 3;
    // Fills every slot of the array, but wNumber lets just three events count: three times 2
    // watches make the +6, and three times 5 gold join the 95 of place 1.
    for (SailEvent& event : voyage.stSailEventList.astSailEvent) {
        event.iEventDescID = 1;
        event.stEventAwardItemList.wNumber = 2;
        event.stEventAwardItemList.astItem[0] = {.iItemID = watch, .iItemNumber = 2};
        event.stEventAwardItemList.astItem[1] = {.iItemID = BASEINFO_TYPE_GOLD, .iItemNumber = 5};
    }
    answer(log);
    run(0.2f);
    EXPECT_EQ(text("tfMoney"), "110") << "95 and three times 5";
    EXPECT_TRUE(engine::findText("+6")) << "the same find, three times";
    EXPECT_TRUE(engine::findText("Still at sea"));
    EXPECT_FALSE(shows("btnGetRewards"));
    // With the 1 that has run since the window opened this makes 4, past the 3 of the voyage, so
    // the window asks again by itself.
    run(3);
    EXPECT_FALSE(engine::findText("Still at sea"));
    EXPECT_EQ(allSent<Sail_Request>().back().bCommand, SAIL_FETCH_SAIL_REWARD) << "for the last finds";
    answer(log);
    tap("btnGetRewards");
    EXPECT_EQ(requests(), "award 1 ");
}

TEST_F(Ports, PlacesTellWhetherAShipCanGetThere) {
    // One open place leaves place 2 to be discovered for 2 watches, and place 3 disabled, as place
    // 2 comes before it. With two open, a strength of 10 is short of the 20 for place 2, hence
    // btnLock, and place 3 is the next to discover. A strength of 30 reaches all three.
    const struct {
        std::vector<int> open;
        int level, watches;
        std::string seen;
    } cases[] = {{{1}, 1, 0, "btnNormal btnUnlock btnDisabled"},
                 {{1}, 1, 2, "btnNormal btnToLock btnDisabled"},
                 {{1, 2}, 1, 0, "btnNormal btnLock btnUnlock"},
                 {{1, 2, 3}, 3, 0, "btnNormal"}};
    for (const auto& one : cases) {
        open(one.open);
        answer(
            IDStorage_Notify{.wNumber = 1, .astIDStorageItem = {{.iItemID = watch, .iItemNumber = one.watches}}});
        sail->showMapDialog(port(1, ship(1, sparrow, one.level, 0, SHIP_IN_PORT)));
        run(0.5f);
        EXPECT_EQ(seenOf({"btnNormal", "btnLock", "btnToLock", "btnUnlock", "btnDisabled"}), one.seen);
        sail->closeMapDialog();
        run(0.5f);
    }
}

TEST_F(Ports, AShipLeavesForWhatTheVoyageCosts) {
    // 79 is one short of the price and 80 just covers it; the reward must not be counted in
    // beforehand.
    for (const int gold : {79, 80}) {  // it will bring 95
        user->updateOneAttr(BASEINFO_TYPE_GOLD, gold);
        sail->showSailMapPointDialog(port(1, ship(1, sparrow, 1, 0, SHIP_IN_PORT)), 1);
        run(0.5f);
        press("pressSail");
        run(0.5f);
        EXPECT_EQ(requests(), gold < 80 ? "" : "1 to 1 ");
        if (gold < 80) press("pressOk");
        run(0.5f);
    }
}

TEST_F(Ports, AFriendComesAboardOnceAndWithTheCode) {
    data->setCurrentUid(ana);
    user->updateOneAttr(BASEINFO_TYPE_LEVEL, 9);
    user->updateOneAttr(BASEINFO_TYPE_CHARMLEVEL, 2);
    Port ship1 = port(1, ship(8, sparrow, 3, 0, SHIP_IN_PORT));
    ship1.wPassword = 1;
    const auto visited = [&] {
        sail->getSailData()->setAllPortsData({.wNumber = 1, .astPort = {ship1}});
        sail->showShipInfoDialog(ship1);
        run(0.5f);
        return seenOf({"stateCompleteGroup", "stateNeedLevelGroup", "stateOutTodayGroup", "stateFreeGroup"});
    };
    EXPECT_EQ(visited(), "stateOutTodayGroup");
    static GetBuildingInfoResponse today;
    today.stLoveAndBuildingAllInfo.stCollectLoveRemainTimes.wSailLeftTimes = 1;
    user->initBuildingInfo(today);
    EXPECT_EQ(visited(), "stateFreeGroup");
    tap("btnRide");
    run(0.5f);
    // The code typed is 4 while the port holds 1, so the request must carry the typed one.
    press("press4");
    allSent<Sail_Request>();
    press("pressOk");
    const SailApplyJoinReq wish = sent<Sail_Request>().stRequestParam.stSailApplyJoinReq;
    EXPECT_EQ(wish.ullShipOwnerUid, ana);
    EXPECT_EQ(wish.dwShipIdx, 8u);
    EXPECT_EQ(wish.wPassword, 4);

    auto joined = response(SAIL_APPLY_JOIN);
    // This result is not zero, yet it is no refusal: it is logged, and the port with its new
    // visitor is stored and the day's one trip used up all the same.
    joined.wResult = 27011;
    joined.stResponseParam.stSailApplyJoinRsp.stPort = ship1;
    joined.stResponseParam.stSailApplyJoinRsp.stPort.ullUidVisitor = ownUid;
    answer(joined);
    run(0.5f);
    EXPECT_TRUE(logged("27011")) << "the remark";
    EXPECT_EQ(held(1).ullUidVisitor, ownUid);
    EXPECT_EQ(user->getLeftSailTimes(), 0);
}
