// What is full says so. It neither loses what comes nor chooses among it.
#include "Classes/funcmodules/LotteryModule/Lottery.records.h"
#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "Classes/funcmodules/StorageModule/Storage.records.h"
#include "Classes/funcmodules/TradeModule/Stall.records.h"
#include "server/Mail.h"
#include "server/Mail.records.h"
#include "server/People.h"
#include "server/Warehouse.h"
#include "tests/support/AskedServer.h"
#include "tests/support/Things.h"

using namespace PelkoProtocol;

// Fills a warehouse, a letter box or a stall to its limit and checks what the server answers, what
// it takes and what it keeps. The constructor gives a million of each kind of wealth, so that a
// refusal can't come from a lack of money. Most tests note what the player owns, send a request
// and compare afterwards. The warehouse tests also make room again and repeat the same requests,
// which must then succeed.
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
        // Now moves on a second with each press. If the server drew first and looked for room
        // afterwards, a prize that needs none could slip through in one of the hundred tries.
        for (int press = 0; press < 100; ++press, ++now) EXPECT_EQ(draw(machine), mayNotFit);
        EXPECT_EQ(own(server::gold), gold);
        EXPECT_EQ(own(server::hearts), hearts);
    }
    server::Warehouse(call).add(wheat, -10);
    for (const int machine : {market, kitchen}) EXPECT_EQ(draw(machine), 0) << "after a sale";
}

// Letters and stalls keep it until there is room, and nothing is paid.
TEST_F(Full, AWarehouseLosesNothingThatDoesntFit) {
    constexpr int warehouseIsFull = 4;
    const uint64_t mia = server::personWithOpenId("mia")->uid;
    server::Call call = calling();
    for (const int count : {2, 3}) server::sendMail(call, server::MailKind::townHall, 0, {{corn, count}});
    const Mailbox& box = player.state<Mailbox>();
    const auto takeLetters = [&](auto& body) {
        DelMutiMailReq& letters = body.stRequestParam.stDelMutiMailReq;
        letters.wNumber = 2;
        // The two letters sent last are the newest, so they are found by counting down: with a
        // last index of 7 these are 7 and 6. The box is held by reference, so the index is read
        // anew with each request.
        for (uint32_t i = 0; i < 2; ++i) letters.astMails[i].dwIndex = box.dwLastIndex - i;
    };
    const auto atStall = [this](int command, auto&& fill) {
        return tries<Exchange_Request, Exchange_Response>(command, [&](auto& body) { fill(body.stRequestParam); });
    };
    const auto offerWheat = [](auto& wish) { wish.stOnShelf = {.iID = wheat, .wNumber = 3, .dwPrice = 12}; };
    EXPECT_EQ(atStall(STALL_ON_SHELF, offerWheat), 0);
    EXPECT_EQ(atStall(STALL_FETCH, [=](auto& wish) { wish.stFetchStall.ullOwnerUid = mia; }), 0);
    // The same three requests run twice and only the expected result differs. The second round can
    // succeed only if the refused one left the letters and the goods where they were.
    const auto takeAll = [&](int result) {
        EXPECT_EQ((tries<Mail_Request, Mail_Response>(MAIL_DELETE_MANY, takeLetters)), result);
        EXPECT_EQ(atStall(STALL_OFF_SHELF, [](auto&) {}), result) << "from his own stall";
        EXPECT_EQ(atStall(STALL_BUY, [=](auto& wish) { wish.stBuy.ullOwnerUid = mia; }), result);
    };
    server::Warehouse warehouse(call);
    // Room is measured after the wheat has gone to the stall. Adding exactly that much and later
    // taking it away again brings back the earlier state.
    const int room = warehouse.room(), gold = own(server::gold), cobs = own(corn);
    warehouse.add(wheat, room);
    takeAll(warehouseIsFull);
    EXPECT_EQ(own(server::gold), gold);
    warehouse.add(wheat, -room);
    takeAll(0);
    // The letters alone bring 2 + 3 cobs. What is bought from mia isn't reckoned in, hence "at
    // least".
    EXPECT_GE(own(corn), cobs + 2 + 3);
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
    // This is what the box holds after sixty thanks, which may be fewer than sixty. The prize has
    // to add one to it.
    const int thanks = letters();
    EXPECT_GT(own(corn), corn0) << "what has no letter comes all the same";
    server::sendMail(call, server::MailKind::contestPrize, 0, {{server::gold, 5}});
    EXPECT_EQ(letters(), thanks + 1);
}

TEST_F(Full, AWarehouseGrowsForItsPriceAlone) {
    const int flours = own(flour), loaves = own(bread);
    EXPECT_EQ((tries<Storage_Request, Storage_Response>(STORAGE_UPGRADE, [](auto&) {})), 0);
    EXPECT_EQ(own(flour), flours - 6);
    EXPECT_EQ(own(bread), loaves - 4);
}

TEST_F(Full, AStallHasFiftyPlaces) {
    constexpr int thereAreNoMore = 3503;
    const auto addPlace = [this] {
        return tries<Exchange_Request, Exchange_Response>(STALL_ADD_SLOT, [](auto&) {});
    };
    // Counts from the fifth place to the fiftieth, which makes 46 purchases. It stops at the first
    // failure, since the refusal below means something only when the stall is complete.
    for (int place = 5; place <= 50; ++place) ASSERT_EQ(addPlace(), 0) << place;
    const int diamonds = own(server::diamonds);
    EXPECT_EQ(addPlace(), thereAreNoMore);
    EXPECT_EQ(own(server::diamonds), diamonds);
}
