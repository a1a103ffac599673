#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "protocol/town/Help.records.h"
#include "tests/support/ServedGame.h"

using namespace PelkoProtocol;

struct PlayedHelp : ServedGame {};

// Tom has asked for help: it costs the player none of his daily times, counts for his reward, and brings a letter.
TEST_F(PlayedHelp, IsThankedFor) {
    constexpr uint64_t tom = 2002;
    HelpMgr* help = HelpMgr::getInstance();
    MailMgr* mails = MailMgr::GetInstance();
    enterTown();
    until([&] { return help->canHelpByUid(ENROLL_PRODUCE, tom) && mails->GetMailNum() == 7; });
    FriendsMgr::GetInstance()->VisitFriends(tom);
    until([] { return DataManager::getInstance()->getCurrentUid() == tom; });
    run(1);
    ask<Help_Request>(HELP_GIVE, [](Help_Request& request) {
        request.stRequestParam.stGiveHelp = {.ullUid = tom, .iBuildingSeq = 3};
    });
    until([&] { return !help->canHelpByUid(ENROLL_PRODUCE, tom); });
    EXPECT_TRUE(help->hasFreeHelpTimeByType(ENROLL_PRODUCE, 0));
    until([&] { return mails->GetMailNum() == 8; }, 30);

    // The next day he asks again, and the player learns of it when he is back.
    engine::Clock::advance(86'400'000);
    town.provoke(server::Fault::reset);
    LoginMgr::GetInstance()->SendDiamondRequest();
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    until([&] { return help->canHelpByUid(ENROLL_PRODUCE, tom); });
}
