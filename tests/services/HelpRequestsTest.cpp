/*
 * Tests HelpMgr and its windows from the game's side, while the test plays the server. Lists and
 * notices are built by hand and handed to the game through answer; then HelpMgr is questioned
 * directly, or the windows are searched for nodes, texts and buttons. What the game asks for in
 * return is read with sent and allSent. Windows and countdowns need run to get on, so a check
 * often depends on how much time has passed before it.
 */
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;

namespace {

constexpr uint64_t mia = 2001, tom = 2002, stranger = 9;

}  // namespace

struct HelpRequests : PlayerFixture {
    HelpRequests() {
        TimerManager::getInstance()->init(scene, true);
        ConfigMgr::GetInstance()->LoadConfig();
        // HelpMgr is one object for the whole program. Without this it would still hold the lists
        // of the test before.
        help->ResetModuleData();
    }
    // This body runs before layers and the base class are torn down, so the windows close while
    // what they stand on is still there.
    ~HelpRequests() override { DialogsManager::GetInstanse()->closeAllAtOnce(); }

    // A friend in a list or notice. isHelped becomes bState: 0 while help can still be given, 1
    // afterwards.
    struct Asking {
        uint64_t uid;
        uint8_t isHelped;
    };
    // Free help is what free exceeds given by: 1 of 2 leaves one, 6 of 5 leaves none. The award is
    // a separate matter and depends on the fixed maximum of 3.
    void tellList(int kind, int given, int free, std::initializer_list<Asking> friends, bool isAwarded = false) {
        Beg_Response response;
        response.bCommand = BEG_FETCH;
        response.stResponseParam.stBegGetListRsp.construct();
        BegGetListRsp& list = response.stResponseParam.stBegGetListRsp;
        list.bType = static_cast<uint8_t>(kind);
        list.iCurRspNum = given;
        list.iFreeRspNum = free;
        list.iMaxRspNum = 3;
        list.bIsAwarded = isAwarded;
        list.stAward.wNumber = 1;
        list.stAward.astItem[0] = {.iItemID = BASEINFO_TYPE_HEART, .iItemNumber = 10};
        for (const Asking& each : friends)
            list.astBegFriend[list.iNumber++] = {.ullUid = each.uid, .bState = each.isHelped};
        answer(response);
        run(0.2f);
    }
    // Changes a list that the game already has: it carries the new count and a single friend, not
    // the whole list.
    void notice(int kind, int given, Asking helped) {
        Beg_Notify notify;
        notify.bCommand = BEG_NOTIFY;
        notify.stNotifyParam.stBegFreeNtf = {.bType = static_cast<uint8_t>(kind),
                                             .iCurNum = given,
                                             .stBegFriend = {.ullUid = helped.uid, .bState = helped.isHelped}};
        answer(notify);
    }

    SharedLayers layers{scene};
    HelpMgr* help = HelpMgr::getInstance();
};

TEST_F(HelpRequests, TellWhereHelpIsFree) {
    const auto can = [this](int kind, uint64_t uid) { return help->canHelpByUid(kind, uid); };
    const auto isFree = [this](int kind, uint64_t uid) { return help->hasFreeHelpTimeByType(kind, uid); };
    // Uid 0 asks about no friend in particular. The answer is yes even before a list has come, and
    // for a kind that gets none.
    EXPECT_TRUE(can(ENROLL_PRODUCE, 0) && can(7, 0));
    EXPECT_FALSE(can(ENROLL_PRODUCE, mia) || isFree(ENROLL_PRODUCE, 0));

    // Both kinds get the same list, so where the answers differ below, the kind is the reason.
    for (int kind : {ENROLL_PRODUCE, ENROLL_PARKING}) tellList(kind, 1, 2, {{mia, 0}, {tom, 1}});
    EXPECT_TRUE(can(ENROLL_PRODUCE, mia) && isFree(ENROLL_PRODUCE, mia) && isFree(ENROLL_PRODUCE, 0));
    EXPECT_FALSE(can(ENROLL_PRODUCE, tom) || isFree(ENROLL_PRODUCE, tom) || can(ENROLL_PRODUCE, stranger));
    EXPECT_TRUE(can(ENROLL_PARKING, tom) && isFree(ENROLL_PARKING, tom));  // there may be more lots
    EXPECT_FALSE(can(7, mia) || isFree(7, 0) || help->needShowAlert(ENROLL_PRODUCE));

    // Now 2 of 2 free helps are given. That ends the free help and raises the alert for this kind,
    // while parking stays at 1 of 2.
    notice(ENROLL_PRODUCE, 2, {mia, 1});
    EXPECT_FALSE(can(ENROLL_PRODUCE, mia) || isFree(ENROLL_PRODUCE, 0));
    EXPECT_TRUE(help->needShowAlert(ENROLL_PRODUCE));
    EXPECT_FALSE(help->needShowAlert(ENROLL_PARKING));
}

TEST_F(HelpRequests, ShowFriendsInNeed) {
    help->showNewHelpDlg();
    EXPECT_EQ(sent<Beg_Request>().stRequestParam.stBegGetListReq.bType, ENROLL_PARKING);
    run(0.5f);
    // This list belongs to the page that isn't open. The press below must still ask for its own.
    tellList(ENROLL_PRODUCE, 0, 5, {});  // for the other page
    press("pressHelp");
    EXPECT_EQ(sent<Beg_Request>().stRequestParam.stBegGetListReq.bType, ENROLL_PRODUCE);
    run(0.5f);
    tellList(ENROLL_PRODUCE, 2, 5, {{mia, 0}, {tom, 1}});
    EXPECT_TRUE(engine::findNode("iconState_help"));
    // The two friends differ in bState, so the icon may show for one but not for both.
    EXPECT_FALSE(engine::findNode("iconState_help@2"));
    EXPECT_TRUE(engine::findText("2/3"));
    EXPECT_FALSE(engine::findSelector("pressGetRewards"));

    tellList(ENROLL_PRODUCE, 6, 5, {{mia, 0}});
    EXPECT_TRUE(engine::findText("0"));  // free ones left
    press("pressGetRewards");
    EXPECT_EQ(sent<Beg_Request>().bCommand, BEG_TAKE_AWARD);
    // BEG_TAKE_AWARD gets no answer of its own here, just a new list later, so the test has to end
    // the waiting itself.
    SharedLayers::endWaiting();
    tellList(ENROLL_PRODUCE, 6, 5, {{mia, 0}}, true);

    press("pressRefresh");
    SharedLayers::endWaiting();
    run(1);
    tellList(ENROLL_PRODUCE, 6, 5, {{mia, 0}}, true);
    // Comes little more than a second after the first refresh, so the game shows a text and sends
    // nothing. The single request counted below is the first one's.
    press("pressRefresh");
    EXPECT_TRUE(engine::findText(gameText(394)));
    EXPECT_EQ(allSent<Beg_Request>().size(), 1u);
    press("pressOk");
    run(0.5f);
    press("pressClose");
    run(0.5f);
    help->showNewHelpDlg();  // the page that was open last
    EXPECT_EQ(sent<Beg_Request>().stRequestParam.stBegGetListReq.bType, ENROLL_PRODUCE);
}

TEST_F(HelpRequests, AskAgainAfterAWhile) {
    help->showHelpFeedbackDialog(ENROLL_PARKING);
    run(0.5f);
    Beg_Response response;
    response.bCommand = BEG_FETCH_HELPERS;
    response.stResponseParam.stBegRspListRsp.construct();
    BegRspListRsp& helpers = response.stResponseParam.stBegRspListRsp;
    helpers.iNumber = 3;
    // The table in which iValue is found decides the sentence: 100001 gives text 374 with its
    // name, 530001 gives text 375 with the mill.
    helpers.astBegRsp[0] = {.ullUid = mia, .iValue = 100001};
    helpers.astBegRsp[1] = {.ullUid = tom, .iValue = 530001};
    helpers.astBegRsp[2] = {.ullUid = stranger, .iValue = 1};  // with neither
    answer(response);
    run(0.3f);
    EXPECT_TRUE(engine::findText(gameText(374, {"Ladybird"})));
    EXPECT_TRUE(engine::findText(gameText(375, {"mill"})));
    press("pressHelpNew");
    EXPECT_EQ(allSent<Beg_Request>().back().bCommand, BEG_ASK_FRIENDS);

    response.bCommand = BEG_ASK_FRIENDS;
    response.stResponseParam.stBegAskToRsp = {.bType = ENROLL_PARKING, .dwRemTime = 5};
    answer(response);
    EXPECT_TRUE(engine::findText("00:00:05"));
    EXPECT_TRUE(engine::findNode("tfNo_parking"));
    EXPECT_FALSE(engine::findSelector("pressHelpNew"));
    // 4.5 of the 5 seconds from dwRemTime are over, so the countdown still stands. The 0.8 below
    // make 5.3, and the button is back.
    run(4.5f);
    EXPECT_TRUE(allSent<Beg_Request>().empty()) << "the list would hide the text before it is read";
    run(0.8f);
    EXPECT_TRUE(engine::findSelector("pressHelpNew"));
}
