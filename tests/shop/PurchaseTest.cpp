/*
 * Checks how the shop sends purchases, takes their answers and limits what it offers, without a
 * server: the tests read the waiting messages and make up the answers themselves. Several wishes
 * may be given at once, but one purchase is under way at a time, and the next leaves after an
 * answer to it or a new login. Resetting the module drops all that still waits. The shop is one
 * shared object, so the fixture resets it and empties the message queue before each test.
 */
#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/Shop.records.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/Storage.records.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/Texts.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Events.h"
#include "engine/device/Settings.h"
#include "net/MessageManager.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;

namespace {

constexpr int box = 260002, experience = 260001, snow = 900004, baker = 610002;

// A result other than 0 is a refusal. The 3 is the number bought so far, which the shop must take
// over into its count for limited goods, whatever the count of this one purchase.
Market_Response boughtAnswer(int thing, uint16_t result = 0, int count = 1) {
    Market_Response response;
    response.wResult = result;
    response.bCommand = MARKET_BUY;
    auto& purchase = response.stMarketRespParam.stMarketBuyRespParam;
    purchase = {.iThingID = thing, .wThingNum = static_cast<uint16_t>(count), .bBuyedNum = 3};
    return response;
}

}  // namespace

struct Purchases : PlayerFixture {
    Purchases() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        shop->ResetModuleData();
        hear({"buySuccess"});
        // Purchases left over in the queue would otherwise be taken for the first ones of the
        // test.
        while (nextPurchase()) {
        }
    }
    // The thing of the next purchase that has left; 0 for none.
    static int nextPurchase() {
        static CSMSG message;
        // Messages of other kinds that wait before the purchase are taken out and dropped on the
        // way, so whoever wants to look at them must do so before calling this.
        while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) {
            const auto& request = message.body<Market_Request>();
            if (message.stHead.wMsgID == Market_Request::messageId && request.bCommand == MARKET_BUY)
                return request.stMarketReqParam.stMarketBuyReqParam.iThingID;
        }
        return 0;
    }
    void buy(std::initializer_list<int> things) {
        for (const int thing : things) shop->RequestBuyItems(thing, BASEINFO_TYPE_DIAMOND, 1, 0);
    }
    // Both must hold: the box is open, and the text can be found on the screen.
    static bool isTold(int text) {
        return MessageBoxMgr::GetInstance()->getMessageBoxYesDialog()->isShowing() &&
               engine::findText(gameText(text));
    }

    SharedLayers layers{scene};
    ShopMgr* const shop = ShopMgr::GetInstance();
};

TEST_F(Purchases, LeaveOneAfterTheOther) {
    buy({211001, 211002, 211003});
    EXPECT_EQ(nextPurchase(), 211001);
    EXPECT_EQ(nextPurchase(), 0);
    // This answer has the same message type as that to a purchase and differs in its command, so
    // the shop must look at the command before it lets the next one go.
    Market_Response counts;
    counts.bCommand = MARKET_LIMITED_GOODS;
    counts.stMarketRespParam.stGetLimitBuyedNumRspParam.construct();
    answer(counts);
    EXPECT_EQ(nextPurchase(), 0) << "that was no purchase";
    answer(boughtAnswer(211001, 1));
    EXPECT_EQ(nextPurchase(), 211002) << "a refusal holds up nobody";
    answer(boughtAnswer(211002));
    EXPECT_EQ(nextPurchase(), 211003);
    answer(boughtAnswer(211003));
    EXPECT_EQ(nextPurchase(), 0);
    // The refused 211001 is missing here, as a refusal must not be announced as a success.
    EXPECT_EQ(events, (std::vector<std::string>{"buySuccess 211002", "buySuccess 211003"}));
}

// The first purchase gets no answer before the login, so it is given up and 211002 follows. Later
// 211003 is under way and 211001 waits behind it; the reset forgets both, and the login after it
// finds nothing to send.
TEST_F(Purchases, GoOnAfterALostConnection) {
    buy({211001, 211002});
    EXPECT_EQ(nextPurchase(), 211001);
    fire("loginSuccess");
    EXPECT_EQ(nextPurchase(), 211002) << "what may have been bought isn't bought again";
    answer(boughtAnswer(211002));
    buy({211003});
    EXPECT_EQ(nextPurchase(), 211003);
    buy({211001});
    shop->ResetModuleData();
    fire("loginSuccess");
    EXPECT_EQ(nextPurchase(), 0) << "another account";
}

// Thing 913 brings the background snow. Its purchase is never answered here, so the list of owned
// backgrounds is what tells that it succeeded, and the wish to put it up must have outlived both
// logins.
TEST_F(Purchases, PutUpSceneryHoweverOftenTheConnectionBreaks) {
    buy({913});
    for (int logins = 0; logins < 2; ++logins) fire("loginSuccess");
    visit(5);  // there nothing is drawn
    const uint32_t owned[] = {snow};
    shop->ownsBackgrounds(owned);
    EXPECT_EQ(sent<BackgroundEffectOp_Request>().stBackgroundEffectOpReqInfo.stBackgroundEffectSelReq.dwID, snow);
}

TEST_F(Purchases, BringWhatWasBought) {
    answer(boughtAnswer(913));
    EXPECT_TRUE(user->isGotBg(snow));
    EXPECT_EQ(sent<BackgroundEffectOp_Request>().stBackgroundEffectOpReqInfo.stBackgroundEffectSelReq.dwID, snow);
    answer(boughtAnswer(921));
    EXPECT_TRUE(user->haveThisAvatar(baker));
    answer(boughtAnswer(box));
    EXPECT_EQ(shop->getLimitNumById(box), 3);

    // Experience opens at once, unless the player wants to keep it.
    answer(boughtAnswer(experience, 0, 2));
    EXPECT_EQ(sent<Storage_Request>().stRequestParam.stOpenGiftRequest.wGiftNum, 2);
    data->openId = "ann";
    // The key holds the player's openId and the thing's id, so the choice is kept for each player
    // and thing; 0 turns the opening off.
    engine::Settings::get().setInteger("EXPGIFT-Auto-ann-260001", 0);
    EXPECT_FALSE(shop->autoExpGift(experience, 1));
}

TEST_F(Purchases, OfferAsManyGiftsAsCanBeHad) {
    struct Case {
        int diamonds, price, limit, bought, offered;
    };
    // 1000 diamonds at 30 give 33; 5000 would give 166, but 99 is the most that chooseGifts is
    // asked for here. A limit of 5 with 3 bought leaves 2. A price of 0 must not be divided by and
    // offers 99. The last two offer nothing: one diamond is lacking, or the limit is used up.
    const Case cases[] = {{1000, 30, 0, 0, 33}, {5000, 30, 0, 0, 99}, {5000, 30, 5, 3, 2},
                          {5000, 0, 0, 0, 99},  {29, 30, 0, 0, 0},    {5000, 30, 5, 5, 0}};
    for (const Case& each : cases) {
        user->updateOneAttr(BASEINFO_TYPE_DIAMOND, each.diamonds);
        shop->setLimitBuyedData(box, static_cast<uint8_t>(each.bought));
        tagShop_Client gift;
        gift.iCommodityID = box;
        gift.bPayType = BASEINFO_TYPE_DIAMOND;
        gift.iPrice = each.price;
        gift.bLimited = each.limit > 0;
        gift.bLimitCount = static_cast<uint8_t>(each.limit);
        shop->chooseGifts(gift, 99, 23);
        run(0.5f);
        // Text 23 goes with too few diamonds, 466 with a limit that is used up. When something is
        // offered, neither box may show.
        EXPECT_EQ(isTold(each.diamonds < each.price ? 23 : 466), !each.offered) << each.diamonds;
        if (!each.offered) {
            MessageBoxMgr::GetInstance()->CloseAllMesBoxDialogs();
        } else {
            EXPECT_EQ(NumberSelectDialog::GetInstance()->isShowing(), true);
            // As many presses as gifts are offered reach the top whether the dialog starts at none
            // or at one, and a press too many must not go beyond it.
            for (int i = 0; i < each.offered; ++i) press("pressAdd");
            press("pressSell");
            EXPECT_EQ(sent<Market_Request>().stMarketReqParam.stMarketBuyReqParam.wThingNum, each.offered);
            // Without an answer this purchase would stay under way and hold back that of the next
            // case.
            answer(boughtAnswer(0));
        }
        run(0.5f);
    }
}

TEST_F(Purchases, KeepToTheTimeOfAnOffer) {
    TestTables tables;
    tables.change({{"Shop",
                    "iMainClass,iKind,iSubClass,iCommodityID,bOnSale,szStartTime,szEndTime\n"
                    "10,1,33,1001,1,2026-03-09 10:00:00,2026-03-10 10:00:00\n10,1,33,1002,1,,\n"}});
    config<ShopConfigData>().Load();
    const auto at = [&](const char* time) {
        // Zeroed, because strptime leaves alone what the format doesn't name, such as the seconds.
        std::tm moment{};
        strptime(time, "%Y-%m-%d %H:%M", &moment);
        data->setServerTime(static_cast<uint32_t>(timegm(&moment)));
        const bool can = shop->CanLimitTimeBuild(1001);
        // Gives the box of a refusal time to appear before isTold looks for it.
        run(0.5f);
        return can;
    };
    EXPECT_FALSE(at("2026-03-09 09:00"));
    EXPECT_TRUE(isTold(111));
    // A box left open could hide whether the next moment brings one of its own.
    MessageBoxMgr::GetInstance()->CloseAllMesBoxDialogs();
    EXPECT_TRUE(at("2026-03-09 11:00"));
    EXPECT_TRUE(shop->CanLimitTimeBuild(1002));
    EXPECT_FALSE(at("2026-03-10 11:00"));
    EXPECT_TRUE(isTold(109));
}
