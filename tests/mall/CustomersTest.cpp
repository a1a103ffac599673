// The windows in which customers are won, invited and judged.
#include "Classes/framework/TimerManager.h"
#include "Classes/innergame/mall/CustomerModule/MallCustomerMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/MapItemModule/dialogs/ServiceCompleteDialog.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

// Sets up a player with 100 hearts and 100 diamonds and the managers that the windows need. The
// mall data is a singleton that outlives a test, so it is reset both before and after. The members
// at the end are initialised before the constructor's body runs, which is why the body can already
// use malls.
struct MallCustomers : PlayerFixture {
    MallCustomers() {
        ConfigMgr::GetInstance()->LoadConfig();
        TimerManager::getInstance()->init(scene, true);
        malls->ResetModuleData();
        // The result is dropped; what counts is that the manager exists before the first answer
        // comes in.
        MallCustomerMgr::GetInstance();
        data->updateOneUserData(BASEINFO_TYPE_HEART, 100);
        data->updateOneUserData(BASEINFO_TYPE_DIAMOND, 100);
    }
    ~MallCustomers() override { malls->ResetModuleData(); }

    // Plays the server: fill writes the part of the response that belongs to the command, and the
    // half second afterwards gives the windows time to open or change.
    template <class Fill>
    void tell(int command, Fill fill) {
        Mall_Response response;
        response.bCommand = static_cast<uint8_t>(command);
        fill(response.stParam);
        answer(response);
        run(0.5f);
    }
    // Without the names of its buttons.
    static bool reads(int text) {
        // The text is cut at the first " [". Where there is none, find returns npos and substr
        // keeps the whole text.
        const std::string_view whole = gameText(text);
        return engine::findText(whole.substr(0, whole.find(" [")));
    }
    void agree() {
        press("pressOk");
        run(0.5f);
    }

    SharedLayers layers{scene};
    MallDataMgr* const malls = MallDataMgr::getInstance();
};

TEST_F(MallCustomers, ComeForLoveLetters) {
    constexpr int textNoneLeft = 405, textAllTheSame = 409;
    tell(MALL_FETCH_LOVE_OFFERS, [](auto& param) {
        param.stFetchLoveImpelInfoRsp = {
            .wRemainTimes = 1, .iLoveBuyConsumerRemTimes = 1, .dwRemainRefreshSeconds = 60, .bNumber = 2};
        param.stFetchLoveImpelInfoRsp.astLoveImpelBaseInfo[0] = {.iLoveImpelID = 1, .bIsBuyed = 1};
        param.stFetchLoveImpelInfoRsp.astLoveImpelBaseInfo[1] = {.iLoveImpelID = 8};
    });
    // The letter at place 0 is already bought, so the request has to carry 1, the place of the
    // other one. Once that is answered as bought too, the same button brings up a text instead.
    press("exchange");
    EXPECT_EQ(sent<Mall_Request>().stParam.stLoveBuyCustomerReq.iLoveImpelIndex, 1) << "the first one is written";
    tell(MALL_BUY_CUSTOMER_FOR_LOVE, [](auto& param) { param.stLoveBuyCustomerRsp = {.iLoveImpelIndex = 7}; });
    press("exchange");
    run(0.5f);
    EXPECT_TRUE(reads(textNoneLeft));
    agree();

    // New letters would be of no use today, so the window asks first. Agreeing still sends the
    // request for a free refresh.
    press("FreeExchange");
    run(0.5f);
    EXPECT_TRUE(reads(textAllTheSame)) << "no letter can be written today";
    agree();
    EXPECT_EQ(sent<Mall_Request>().stParam.stRefreshLoveImpelReq.bRefreshType, MALL_LOVE_FREE);
    tell(MALL_REFRESH_LOVE_OFFERS, [](auto& param) {
        param.stRefreshLoveImpelRsp = {.wBuyTimes = 3, .dwRemainRefreshSeconds = 2, .bNumber = 1};
        param.stRefreshLoveImpelRsp.astLoveImpelBaseInfo[0] = {.iLoveImpelID = 3};
    });
    EXPECT_TRUE(engine::findText("No more today"));
    // Outlasts the 2 seconds that the answer gave until the next refresh, after which a question
    // about the new letters is open.
    run(3);
    agree();  // there are new ones
    EXPECT_EQ(MallCustomerMgr::GetInstance()->getLeftExchangeTime(), 0);
    EXPECT_FALSE(engine::findText("Invitations left today"));
}

TEST_F(MallCustomers, ComeForStamps) {
    constexpr int textNoStamps = 406;
    // The price is one stamp. With none the button shows a text and with one it sends the request,
    // and the label reads what he has before what it costs.
    data->updateOneUserData(BASEINFO_TYPE_LOVEEXCHANGE, 0);
    tell(MALL_FETCH_LOVE_OFFERS, [](auto& param) {
        param.stFetchLoveImpelInfoRsp = {
            .wRemainTimes = 1, .iLoveBuyConsumerRemTimes = 1, .dwRemainRefreshSeconds = 60, .bNumber = 1};
        param.stFetchLoveImpelInfoRsp.astLoveImpelBaseInfo[0] = {.iLoveImpelID = 1};
    });
    EXPECT_EQ(text("tfPropNum"), "0/1");
    press("PropExchange");
    run(0.5f);
    EXPECT_TRUE(reads(textNoStamps));
    agree();
    data->updateOneUserData(BASEINFO_TYPE_LOVEEXCHANGE, 1);
    press("PropExchange");
    EXPECT_EQ(sent<Mall_Request>().stParam.stRefreshLoveImpelReq.bRefreshType, MALL_LOVE_BY_PROP);
}

// Their counts begin anew while the windows are open.
TEST_F(MallCustomers, CanBeInvitedAgainAfterMidnight) {
    tell(MALL_FETCH_LOVE_OFFERS, [](auto& param) { param.stFetchLoveImpelInfoRsp.bNumber = 1; });
    // Takes out what has been sent so far, so that the request found below can only come from
    // fetchAllAnew.
    allSent<Mall_Request>();
    AbstractPanel::fetchAllAnew();
    EXPECT_EQ(sent<Mall_Request>().bCommand, MALL_FETCH_LOVE_OFFERS);
    tell(MALL_FETCH_LOVE_OFFERS,
         [](auto& param) { param.stFetchLoveImpelInfoRsp = {.iLoveBuyConsumerRemTimes = 5, .bNumber = 1}; });
    EXPECT_EQ(MallCustomerMgr::GetInstance()->getLeftExchangeTime(), 5);
}

TEST_F(MallCustomers, ComeForDiamonds) {
    // Lets the server offer ten customers at a price, with a number of purchases left, and agrees
    // to whatever window that opens.
    const auto offer = [this](uint32_t left, int price) {
        tell(MALL_FETCH_CUSTOMER_OFFER, [=](auto& param) {
            param.stBuyCustomerInfoRsp = {
                .dwLeastBuyCustomerNum = left,
                .stBuyCustomerItem = {.iID = 4, .iCustomerCount = 10, .iDiamond = price}};
        });
        SharedLayers::endWaiting();
        agree();
    };
    // He owns 100 diamonds, so 5 is within his means and 500 is not. Both requests have to go out,
    // as the game doesn't hold the second one back.
    for (const int price : {5, 500}) {  // the server tells him what he lacks
        offer(2, price);
        EXPECT_EQ(sent<Mall_Request>().stParam.stBuyCustomerReq.iID, 4) << price;
    }
    // With no purchase left, agreeing must not send anything.
    offer(0, 5);
    EXPECT_TRUE(allSent<Mall_Request>().empty());
}

TEST_F(MallCustomers, AreJudgedAfterTheService) {
    struct Case {
        int unsatisfied, kind;
        const char* title;
        int text;
    };
    // One dialog serves all the cases, so a bonus from the first round must be gone in the second.
    const engine::Ref result = new ServiceCompleteDialog;
    // A text of 0 stands for the guild boss's own, number 489 with the 17 from
    // SetExtraDataForGuildBoss filled in. That kind shows titleWin even with an unsatisfied
    // customer, where the usual service and the boss show that they are lost.
    for (const Case& expected : {Case{0, MALL_SERVICE_USUAL, "titleWin", 407},
                                 {2, MALL_SERVICE_USUAL, "titleLost", 408},
                                 {0, MALL_SERVICE_BOSS, "titleBossWin", 407},
                                 {1, MALL_SERVICE_BOSS, "titleBossLost", 408},
                                 {1, MALL_SERVICE_GUILD_BOSS, "titleWin", 0}}) {
        ItemList items{.wNumber = 1};
        items.astItem[0] = {.iItemID = BASEINFO_TYPE_GOLD, .iItemNumber = 321};
        result->SetBaseData(expected.unsatisfied, expected.kind);
        result->SetData(items, 0, 0, true);
        // The same list is changed for the second call, so SetData has to take over the numbers
        // while it runs. The 321 goes in as the bonus and the 123 as the ordinary reward.
        items.astItem[0].iItemNumber = 123;
        result->SetData(items, 4, 0, false);
        result->SetExtraDataForGuildBoss(17);
        result->show(true);
        run(0.5f);
        EXPECT_TRUE(engine::findNode(expected.title)) << expected.title;
        EXPECT_TRUE(engine::findText(expected.text ? gameText(expected.text) : gameText(489, {17})));
        EXPECT_TRUE(engine::findText("123"));
        EXPECT_EQ(engine::findText("321") != nullptr, !expected.unsatisfied)
            << "a bonus only when all are content";
        result->show(false);
        run(0.5f);
    }
}
