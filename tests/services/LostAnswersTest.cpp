#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MarketModule/MarketMgr.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/player/DataManager.h"
#include "engine/draw/Label.h"
#include "server/Attributes.h"
#include "tests/support/ServedGame.h"
#include "tests/support/SharedLayers.h"

struct LostAnswers : ServedGame {};

// The line was dead before, and the player notices it by a window that stays empty.
TEST_F(LostAnswers, ComeOnceTheLineIsBack) {
    const std::pair<std::function<void()>, const char*> windows[] = {
        {[] { MailMgr::GetInstance()->showMailDialog(true); }, "tfMsgContent"},
        {[] { HelpMgr::getInstance()->showHelpFeedbackDialog(PelkoProtocol::ENROLL_PRODUCE); }, "tfCostValue"},
        {[] { PushMgr::GetInstance()->ShowPushDialog(true); }, "tfLeftNumber"},
        {[] { CommunityMgr::GetInstance()->ShowCommunityRankDialog(true); }, "value"},
        {[] { ChatMgr::getInstance()->showChatFriendDialog(); }, "name1"},
        {[] { ChatMgr::getInstance()->showChatDialog(ChatData::worldChat); }, "tfPaoPaoNum"},
        {[] { ContractMgr::getInstance()->toggleDialog(true); }, "orderName"},
        {[] { MarketMgr::getInstance()->toggleDialog(true); }, "BagNum"},
        {[] { GuildMgr::GetInstance()->showGuildDialog(true, true); }, "btnCreate"},
        {[] { GuildMgr::GetInstance()->showGuildSearchDialog(true, true); }, "tfLocation"},
        {[] { GuildMgr::GetInstance()->showGuildRankDialog(true); }, "tfName"}};
    enterTown();
    run(1);
    for (const auto& [open, shown] : windows) {
        SCOPED_TRACE(shown);
        town.provoke(server::Fault::reset);
        open();
        until([] { return engine::findText("Connect again?"); });
        press("pressOk");
        until([name = shown] {
            const engine::Node* const node = engine::findNode(name);
            const auto* label = dynamic_cast<const engine::Label*>(node);
            return node && (!label || (!label->text().empty() && label->text()[0] != '0'));
        });
        until([] { return !SharedLayers::isWaiting(); });
        press("pressClose");
        run(1);
    }
}

// The player joins the contest, and the answer is lost. After the next login he has to see that he takes part, or
// he would join, and pay, again.
TEST_F(LostAnswers, OfTheContestComeOnceTheLineIsBack) {
    enterTown();
    run(1);
    town.provoke(server::Fault::reset);
    CommunityMgr::GetInstance()->ShowCommunityDialog(true);
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    until([] { return CommunityMgr::GetInstance()->IsCommunityInfoData(); });
    run(1);
    CommunityMgr::GetInstance()->ShowCommunityMyInfoDialog(true);
    run(1);
    town.provoke(server::Fault::reset);
    press("pressJoin");
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    until([] { return engine::findSelector("pressIncrease"); });
}

// The answer to a draw is lost. After the next login what was drawn is in the warehouse, and the window has
// counted the draw.
TEST_F(LostAnswers, OfADrawAreMadeUpFor) {
    const auto luck = [] {
        const auto* label = dynamic_cast<engine::Label*>(engine::findNode("tf_luckyValue"));
        return label ? label->text() : "";
    };
    enterTown();
    run(1);
    LotteryMgr::GetInstance()->openLottery(0);
    until([&] { return luck() == "0/20"; });
    town.provoke(server::Fault::reset);
    press("pressGet1");
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    until([&] { return luck() == "1/20"; });
}

// Scenery is bought, and then put up. Its second step was lost with the answer to the first.
TEST_F(LostAnswers, OfSceneryAreMadeUpFor) {
    constexpr int rainbow = 901002, good = 917, inUse = 3;
    enterTown();
    run(1);
    town.change([](server::Call& call) { server::addToAttribute(call, server::hearts, 100); });
    shop()->previewBgEffect(rainbow);
    town.provoke(server::Fault::reset);
    shop()->RequestBuyItems(good, BASEINFO_TYPE_HEART, 1, 0);
    until([] { return engine::findText("Connect again?"); });
    press("pressOk");
    until([] { return DataManager::getInstance()->getUserData()->getBgStatus(rainbow) == inUse; });
}
