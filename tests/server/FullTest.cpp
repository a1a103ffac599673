// What is full says so. It neither loses what comes nor chooses among it.
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"
#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "Classes/funcmodules/TradeModule/Stall.records.h"
#include "server/Mail.h"
#include "server/Warehouse.h"
#include "tests/support/AskedServer.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

struct Full : AskedServer {
    Full() {
        for (const int wealth : {server::gold, server::diamonds, server::hearts})
            attribute(player, wealth) = 1'000'000;
    }
    int draw(int machine) {
        return tries<Lottery_Request, Lottery_Response>(LOTTERY_DRAW, [machine](Lottery_Request& body) {
            body.stLotteryReq.stLotteryNewDrawReq = {.iID = machine, .iTimes = 1};
        });
    }
};

TEST_F(Full, AWarehouseDoesntChooseAmongCapsules) {
    constexpr int market = 4, kitchen = 2, mayNotFit = 5501;
    server::Call call = calling();
    server::Warehouse warehouse(call);
    warehouse.add(wheat, warehouse.room());
    for (const int machine : {market, kitchen}) {
        const int gold = own(server::gold), hearts = own(server::hearts);
        for (int press = 0; press < 100; ++press, ++now) EXPECT_EQ(draw(machine), mayNotFit);
        EXPECT_EQ(own(server::gold), gold);
        EXPECT_EQ(own(server::hearts), hearts);
    }
    server::Warehouse(call).add(wheat, -10);
    for (const int machine : {market, kitchen}) EXPECT_EQ(draw(machine), 0) << "after a sale";
}

// Thanks from friends mustn't keep out a letter that says what the town gives.
TEST_F(Full, ALetterBoxStillTakesRewardsOfTheTown) {
    server::Call call = calling();
    const auto letters = [this] {
        return ask<Mail_Request, Mail_Response>(MAIL_COUNT, [](auto&) {})
            .stResponseParam.stFetchMailNewRsp.wTotalNumber;
    };
    const int corn0 = own(corn);
    for (int i = 0; i < 60; ++i) server::sendMail(call, server::MailKind::thanksForHelp, 2002, {{corn, 1}});
    const int thanks = letters();
    EXPECT_GT(own(corn), corn0) << "what has no letter comes all the same";
    server::sendMail(call, server::MailKind::contestPrize, 0, {{server::gold, 5}});
    EXPECT_EQ(letters(), thanks + 1);
}

TEST_F(Full, AStallHasFiftyPlaces) {
    constexpr int thereAreNoMore = 3503;
    const auto addPlace = [this] {
        return tries<Exchange_Request, Exchange_Response>(STALL_ADD_SLOT, [](auto&) {});
    };
    for (int place = 5; place <= 50; ++place) ASSERT_EQ(addPlace(), 0) << place;
    const int diamonds = own(server::diamonds);
    EXPECT_EQ(addPlace(), thereAreNoMore);
    EXPECT_EQ(own(server::diamonds), diamonds);
}
