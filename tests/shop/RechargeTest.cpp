#include "Classes/funcmodules/RechargeModule/RechargeMgr.h"

#include <gtest/gtest.h>

#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/RechargeModule/Recharge.records.h"
#include "Classes/funcmodules/VipModule/VipMgr.h"
#include "data/ConfigMgr.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"
#include "platform/NativeEntries.h"
#include "platform/PlatformBridge.h"
#include "platform/host/Host.h"
#include "protocol/login/Login.records.h"
#include "server/Payments.h"
#include "server/Today.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/AskedServer.h"
#include "tests/support/ServedGame.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;

struct DiamondOffers : PlayerFixture {
    DiamondOffers() {
        tables.change({{"Description", "dwID,szText\n86,$%d\n"}});
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        user->SetMonthCardEndTime(0);
    }

    TestTables tables;
    SharedLayers layers{scene};
};

// The window has room for six offers. The server sends seven, of which the third is the month card.
TEST_F(DiamondOffers, HaveTheirPlaces) {
    RechargeCfgInfo offers[7];
    for (int i = 0; i < 7; i++)
        offers[i] = {.iCost = i + 1, .iDiamond = 1000 + i, .iRate = 15, .iPresentDiamond = 5};
    offers[2].bProductType = RECHARGE_MONTH_CARD;
    auto* const shop = RechargeMgr::GetInstance();
    shop->processFetchRechargeInfoResponse(false, offers);
    run(0.5f);
    for (const int shown : {1000, 1001, 1003, 1004, 1005}) EXPECT_TRUE(engine::findText(std::to_string(shown)));
    EXPECT_FALSE(engine::findText("1002") || engine::findText("1006"));
    EXPECT_TRUE(engine::findText("$3")) << "of the card";
    EXPECT_TRUE(engine::findText("+15%") && engine::findText("+ 5"));
    shop->processFetchRechargeInfoResponse(true, offers);
    run(0.1f);
    EXPECT_FALSE(engine::findText("+15%") || engine::findText("+ 5"));

    EXPECT_FALSE(engine::findNode("leftDayGroup"));
    user->SetMonthCardEndTime(30);
    fire("UPDATEMONTHCARDLEFTDAYS");
    EXPECT_TRUE(engine::findNode("leftDayGroup"));
    EXPECT_FALSE(engine::findNode("tfMCMoney"));
}

struct PaidDiamonds : ServedGame {
    PaidDiamonds() {
        enterTown();
        run(2);
        // Their windows would stand before the shop.
        EventDispacher::getInstance()->removeEvent(VipMgr::GetInstance(), "upgradeVipLevel");
    }
    void openShop() {
        fire("showRechargeDialog");
        until([] { return engine::findNode("btnMCBuy"); });
        run(0.5f);
    }
    // New VIP levels bring diamonds as well, so it counts what was paid for.
    static int paid() { return DataManager::getInstance()->getUserData()->getRechargeTotalValue(); }
};

// A tap on a small offer costs nobody the rest of the day's diamonds.
TEST(DiamondsADay, AreAsManyWhicheverOfferIsTakenFirst) {
    AskingPlayer player;
    for (const int first : {5, 14, 20}) {
        const int before = player.own(server::everPaid);
        server::Call call = player.calling();
        for (const int offer : {first, 20, 20}) server::sellDiamonds(call, offer);
        EXPECT_EQ(player.own(server::everPaid) - before, 20) << first;
        player.wait(server::secondsADay);
    }
}

// He takes it in the evening, and comes in the morning from then on.
TEST(MonthCard, PaysOnThirtyDays) {
    constexpr uint32_t evening = 20 * 3600, morning = 8 * 3600;
    AskingPlayer player;
    const uint32_t midnight = player.now / server::secondsADay * server::secondsADay;
    player.now = midnight + evening;
    server::Call purchase = player.calling();
    server::sellDiamonds(purchase, 30);
    const int before = player.own(server::diamonds);
    for (uint32_t day = 0; day < 40; ++day) {
        if (day) player.now = midnight + day * server::secondsADay + morning;
        server::Call call = player.calling();
        EXPECT_EQ(server::monthCardDays(call), std::max(30 - static_cast<int>(day), 0));
    }
    EXPECT_EQ(player.own(server::diamonds) - before, 30 * 10);
}

// VIP and charm levels once took more than they do now.
TEST(LowerSteps, BringAnOlderTownWhatItHasReached) {
    constexpr int box = 260002;
    AskingPlayer mayor;
    attribute(mayor.player, server::everPaid) = 250;  // the second level, which took 300
    attribute(mayor.player, server::charm) = 1400;
    attribute(mayor.player, server::charmLevel) = 11;
    const int boxes = mayor.own(box);
    for (int logins = 0; logins < 2; ++logins) {
        mayor.ask<Loginout_Request, Loginout_Response>(LOGINOUT_LOGIN, [](auto&) {});
        mayor.wait(5);
        EXPECT_EQ(mayor.own(box), boxes + 1) << "of the second level's package, once";
        EXPECT_EQ(mayor.own(server::charmLevel), 12);
    }
}

TEST_F(PaidDiamonds, ComeWithAWordWhenTheyAreFewerThanOffered) {
    const int before = paid();
    town.change([](server::Call& call) { server::sellDiamonds(call, 14); });
    openShop();
    press("pressItem");  // that of 20
    until([] { return reads("Those were the last diamonds for today. There are 20 more tomorrow."); });
    press("pressOk");
    until([&] { return paid() == before + 20; });
}

TEST_F(PaidDiamonds, ArriveOnceADayWhateverFails) {
    const int before = DataManager::getInstance()->getUserData()->getDiamond();
    int expected = paid() + 20;
    openShop();
    EXPECT_TRUE(reads("Diamonds are free here: take 20 a day!"));
    EXPECT_TRUE(reads("Free"));
    press("pressItem");
    press("pressItem");  // an impatient second tap
    until([&] { return paid() == expected; });
    run(1);
    EXPECT_EQ(DataManager::getInstance()->getUserData()->getDiamond(), before + 20);
    // The service tells it twice.
    NativeEntries::onPayGameServiceCallback(0);
    run(1);
    press("pressMCBuy");
    until([] { return reads("That was all for today. Come back tomorrow."); });
    EXPECT_EQ(paid(), expected) << "the card counts, too";
    EXPECT_FALSE(engine::findNode("waiting")) << "nothing more will come";
    press("pressOk");

    // The line breaks while the player pays, and nobody hears of it before the next login.
    const auto tomorrow = [this] { setTime(engine::Clock::seconds() + 86400); };
    tomorrow();
    run(6);
    const sLoginRet account = host::readAccount();
    town.provoke(server::Fault::close);
    press("pressItem@2");
    expected += 17;
    run(1);
    Ovo_Logout(false);
    run(1);
    host::writeAccount(account);
    Ovo_LumoLogin();
    until([&] { return LoginMgr::GetInstance()->isTownShown() && paid() == expected; });
    tap({568, 20});  // on the system's box about the lost line, which keeps every finger until it is closed
    run(1);

    tomorrow();
    openShop();
    press("pressMCBuy");
    until([] { return DataManager::getInstance()->GetMonthCartLeftDays() == 30; });
    run(1);
    EXPECT_EQ(paid(), expected + 30);
}
