/*
 * Plays parking against the server's own rules, first by bare requests and then through the whole
 * client. Robberies moves the server's clock and reads the answers directly; ParkingPlayed enters
 * the town, sends requests or presses buttons, and waits until the lots on screen or the purse
 * show the result. Cars come, earn and leave as time runs, so waits for such changes have longer
 * limits than waits for an answer. Several tests write a lot straight into the server's state,
 * which the client sees once it loads that town again.
 */
#include "Classes/framework/app/Game.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/Visits.records.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/Car.records.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "platform/PlatformBridge.h"
#include "server/Attributes.h"
#include "server/Parking.h"
#include "server/Parking.records.h"
#include "tests/support/AskedServer.h"
#include "tests/support/ServedGame.h"

using namespace PelkoProtocol;

// Another time, or in another lot, it is still the same car.
struct Robberies : AskedServer {
    static constexpr uint64_t ana = 2003;

    ParkinglotInfo visitAna() {
        return ask<Visitor_Request, Visitor_Response>(GETOPD_TOWN,
                                                      [](Visitor_Request& body) { body.ullUid = ana; })
            .stResponseVisitor.stVisitOtherData.stParkinglotInfo;
    }
    // True when the server has accepted the robbery, which is a result of 0.
    bool rob(uint16_t lot) {
        return !ask<Car_Request, Car_Response>(CAR_STEAL_FEE, [lot](Car_Request& body) {
                    body.stRequestParam.stCarStealFeeReq = {.ullLotUid = ana, .wLotID = lot};
                }).wResult;
    }
};

TEST_F(Robberies, ACarIsRobbedOnceADay) {
    constexpr uint16_t lot = 2;
    constexpr uint32_t newGuestsCome = 1300, day = 86400;
    // Goes back to the start of the day, so that the 1300 seconds added below stay within it. From
    // 1000000, for example, it becomes 11 * 86400 = 950400.
    now = now / day * day;
    visitAna();
    EXPECT_TRUE(rob(lot));
    EXPECT_FALSE(rob(lot));
    now += newGuestsCome;
    EXPECT_EQ(visitAna().astParkinglot[lot].wStealNum, 1) << "the game offers no second time";
    EXPECT_FALSE(rob(lot));
    // Now it is 1300 seconds into the next day, so the theft must no longer count, neither in the
    // lot nor for the thief.
    now += day;
    EXPECT_EQ(visitAna().astParkinglot[lot].wStealNum, 0);
    EXPECT_TRUE(rob(lot));
}

// Cars of the player and his neighbours, played against the server.
struct ParkingPlayed : ServedGame {
    static constexpr uint64_t ana = 2003;

    ParkingPlayed() {
        enterTown();
        // The lots are needed by index from here on, and status() doesn't check whether an index
        // exists.
        until([this] { return lots->items().size() > 4; });
    }
    void visit(uint64_t uid) {
        FriendsMgr::GetInstance()->VisitFriends(uid);
        // The uid has to be awaited first: until it changes, the items of the town being left
        // would already satisfy the wait for lots.
        until([uid] { return DataManager::getInstance()->getCurrentUid() == uid; });
        until([this] { return !lots->items().empty(); });
        run(2);
    }
    ParkingStatus status(size_t i) { return lots->items()[i]->getParkingStatus(); }
    static int gold() { return DataManager::getInstance()->getUserData()->getGoldCoin(); }

    ParkingItemMgr* const lots = ParkingItemMgr::getInstance();
    ParkingHandler* const handler = ParkingMgr::getInstance()->getHandler();
};

TEST_F(ParkingPlayed, GuestsComeEarnAndGo) {
    EXPECT_EQ(status(0), PARKING_EARNING);
    EXPECT_EQ(status(1), PARKING_OPEN_TO_THIEVES);
    int before = gold();
    handler->SendCarFetchProfitRequest(1);
    // Collecting ends the stay, so the lot becomes empty and the gold arrives with it.
    until([this] { return status(1) == PARKING_EMPTY; });
    EXPECT_GT(gold(), before);
    handler->SendCarExpelRequest(0);
    until([this] { return status(0) == PARKING_EMPTY; });
    until([this] { return status(0) == PARKING_EARNING; }, 40);  // the next one comes by itself
    until([this] { return status(0) == PARKING_OPEN_TO_THIEVES; }, 120);
    // Read again just before collecting, so that the earlier income doesn't count as the result of
    // the batch.
    before = gold();
    handler->SendBatchCarFetchProfitRequest();
    until([this] { return status(0) == PARKING_EMPTY; });
    EXPECT_GT(gold(), before);
}

// What the day allows comes with the login and the player's own town, and he is at home for neither.
TEST_F(ParkingPlayed, MidnightGivesTheDaysTimesAnew) {
    // Gathers the player's daily counts from the modules that keep them, always in the same order,
    // so that two lists can be compared as a whole.
    const auto left = [] {
        const UserData& user = *DataManager::getInstance()->getUserData();
        return std::vector<int>{user.getCarStealLeftTimes(),
                                user.getLeftParkingTimes(),
                                user.getLeftSailTimes(),
                                user.getLeftBoardingTimes(),
                                user.getProduceLeftTimes(),
                                user.getDanceTimes(),
                                user.getMyHeartLeftTimes(),
                                user.getOtherHeartLeftTimes(),
                                user.getPrivateMsgTimes(),
                                MoorMgr::GetInstance()->GetMoorTimes().left,
                                PlaneMgr::getInstance()->GetHangarData()->GetLeftParkingTimes(),
                                PlaneMgr::getInstance()->myTours().getHelpLeftTimes(),
                                BottleMgr::GetInstance()->getCurrentTimes(),
                                DisplayStandMgr::GetInstance()->getLikesToGive()};
    };
    visit(ana);
    const std::vector<int> atFirst = left();
    // Uses up at least one of the counts. Without that the lists would be equal at the end even if
    // midnight gave nothing back.
    handler->SendStealParkGoldRequest(ana, 2);
    until([&] { return left() != atFirst; });
    // 86400000 milliseconds are one day, so midnight passes exactly once, while the player is
    // still at his friend's.
    engine::Clock::advance(86'400'000);
    run(3);
    EXPECT_EQ(left(), atFirst);
    EXPECT_FALSE(DataManager::getInstance()->isAtHome());
}

// A guest's taxi after its stay, and the player's own halfway, bring him as much as their windows show. The higher
// level is one that taxis only have from another look.
TEST_F(ParkingPlayed, TheWindowShowsWhatTheCarBrings) {
    constexpr uint32_t taxi = 100006;
    constexpr int lot = 0, half = 450, isOver = -5, isOpenToThieves = -40;
    // Puts a taxi into the host's lot on the server. The host's town must already be among the
    // server's towns, because the entry found is used at once.
    const auto park = [&](uint64_t host, uint64_t owner, uint16_t level, int secondsLeft) {
        town.change([&](server::Call& call) {
            ParkedCars& cars = call.player.state<ParkedCars>();
            TownLots& there = *std::ranges::find(cars.astTown, host, &TownLots::ullOwner);
            // The server keeps the moment when the stay ends, not the seconds left. The sum is
            // made with signed numbers, since secondsLeft may lie in the past.
            const auto end = static_cast<uint32_t>(static_cast<int>(call.now) + secondsLeft);
            there.astLot[lot] = {.dwCarIdx = 2,
                                 .dwCarID = taxi,
                                 .wCarLv = level,
                                 .ullOwnerID = owner,
                                 .dwLeftTime = end,
                                 .dwProtectTime = end + 30};
            if (secondsLeft != isOpenToThieves) return;
            there.astLot[lot].wStealNum = 1;
            // Somebody else has taken 25 percent already, which the window has to show as stolen
            // and the purse has to lack.
            there.astLot[lot].astStealInfo[0] = {.ullUid = 2004, .dwPercent = 2500};
        });
    };
    // Reads the purse and the window's figures first, since leaving closes the window, then
    // carries out leave and compares. If a car promises 100 gold and 10 more from the lot, of
    // which 25 are stolen, the purse must gain 85.
    const auto expectWhatItShows = [&](const std::function<void()>& leave) {
        const auto purse = [] {
            const UserData& user = *DataManager::getInstance()->getUserData();
            return std::pair(user.getGoldCoin(), user.getHeartValue());
        };
        ParkingMgr::getInstance()->showParkingInfoDialog(lot);
        run(1);
        ASSERT_TRUE(shows("tfMoneyGain"));
        const auto number = [](const char* label) { return std::atoi(text(label).c_str()); };
        const auto [gold, hearts] = purse();
        const std::pair promised(gold + number("tfMoneyGain") + number("tfMoneyGainAdd") - number("tfMoneyStolen"),
                                 hearts + number("tfHeartGain"));
        leave();
        // The gold shows that the answer has come; the second after it lets the hearts follow
        // before both are compared.
        until([&] { return purse().first != gold; }, 60);
        run(1);
        EXPECT_EQ(purse(), promised);
    };
    // Else what the cars bring takes him to his next level, whose window would be in the way.
    town.change([](server::Call& call) {
        constexpr int brickGarage = 590001;
        attribute(call.player, server::level) = 40;
        server::lotSkins(call).iParklotCloID = brickGarage;  // brings a little more gold
    });
    const uint64_t self = UserData::g_UserId;
    // The guest's car is placed while the player is away, so that coming home loads the lots with
    // the car already in them.
    const auto receive = [&](uint16_t level, int left) {
        visit(ana);
        park(self, ana, level, left);
        press("pressHome");
        until([] { return DataManager::getInstance()->isAtHome(); });
        until([this] { return !lots->items().empty(); });
        run(2);
    };
    for (const uint16_t level : {4, 12}) {
        SCOPED_TRACE(testing::Message() << "level " << level);
        receive(level, isOver);
        expectWhatItShows([this] { press("pressGet"); });
        // For his own car it is the other way round: it is placed at the friend's while he is at
        // home, and the visit then loads it.
        park(ana, self, level, half);
        visit(ana);
        expectWhatItShows([this] { press("pressGetBack"); });
    }
    receive(4, isOpenToThieves);
    expectWhatItShows([this] { press("pressGet"); });

    // A guest who is sent away halfway pays for the time he has stayed. Here it is enough that
    // some gold comes.
    receive(4, half);
    const int before = gold();
    ParkingMgr::getInstance()->showParkingInfoDialog(lot);
    run(1);
    press("pressKickOff");
    until([&] { return gold() > before; });
}

TEST_F(ParkingPlayed, ACarEarnsAtAFriends) {
    visit(ana);
    const int theftsLeft = DataManager::getInstance()->getUserData()->getCarStealLeftTimes();
    int before = gold();
    handler->SendStealParkGoldRequest(ana, 2);
    // Waits for exactly one theft less; the gold is then compared with what he had before it.
    until([&] { return DataManager::getInstance()->getUserData()->getCarStealLeftTimes() == theftsLeft - 1; });
    EXPECT_GT(gold(), before);

    // Car 2 goes to lot 3 of the friend's town; after 30 seconds he calls it home, which empties
    // the lot again.
    handler->SendCarParkRequest(ana, 2, 3);
    until([this] { return status(3) == PARKING_EARNING; });
    run(30);
    handler->SendCarBackhomeRequest(2);
    until([this] { return status(3) == PARKING_EMPTY; });

    // One that has stayed its time goes home by itself, and whoever looks at its lot sees it go.
    handler->SendCarParkRequest(ana, 2, 3);
    until([this] { return status(3) == PARKING_EARNING; });
    until([this] { return status(3) == PARKING_EMPTY; }, 120);

    // The next time it stays there while the player is away. It comes home by itself, and a letter brings all that
    // it has earned.
    handler->SendCarParkRequest(ana, 2, 3);
    until([this] { return status(3) == PARKING_EARNING; });
    // Gold and letters are counted before the logout, so that what comes in while he is away can
    // be told apart.
    before = gold();
    const int letters = mails()->GetMailNum();
    Game::getInstance()->logoutKondel();
    EXPECT_TRUE(ParkingMgr::getInstance()->getParkingData()->getParkingInfo().empty())
        << "and no reminder of them";
    // The town's time runs on without the player. It is as long as the limit above, within which
    // the car had left by itself.
    run(120);
    Ovo_LumoLogin();
    until([] { return LoginMgr::GetInstance()->isTownShown(); });
    until([&] { return mails()->GetMailNum() > letters; });
    // The login alone must not bring the gold, or it would be paid twice, once here and once with
    // the letter.
    EXPECT_EQ(gold(), before);
    // Letters are numbered from 1 here, so after 3 old ones the new one is 4. Deleting it hands
    // over what it holds.
    mails()->SendDelMailReq({.dwIndex = static_cast<uint32_t>(letters + 1)});
    until([&] { return gold() >= before + 40; });
}
