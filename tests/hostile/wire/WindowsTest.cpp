/*
 * Opens one window after another while the connection is cut and checks that, after reconnecting,
 * it holds as many filled labels as when opened on a working line. A table says how to open each
 * window and, for some, which step leads on to the tab in question. count() walks the nodes of a
 * dialog, shown() adds up the open dialogs, and the test compares two such sums. Each window has
 * to be closed before the next, or its labels would be counted too.
 */
#include <map>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "engine/device/Journey.h"
#include "engine/draw/Label.h"
#include "tests/support/ServedGame.h"

namespace {

using Texts = std::map<std::string, int>;  // how many there are under each name

// An invisible node ends the walk, so nothing below it counts. Labels are counted by node name and
// not by text: three rows with a filled label "name" give {"name", 3}, and 2 if one stays empty. A
// value that differs between two openings does no harm.
void count(const engine::Node& node, Texts& texts) {
    if (!node.visible()) return;
    const auto* const label = dynamic_cast<const engine::Label*>(&node);
    if (label && !label->text().empty()) ++texts[std::string(node.name())];
    for (const auto& child : node.children()) count(*child, texts);
}

struct Windows : ServedGame {
    static Texts shown() {
        Texts texts;
        for (const AbstractDialog* dialog : DialogsManager::GetInstanse()->getDialogs()) count(*dialog, texts);
        return texts;
    }
    void play(const std::string& steps) {
        EXPECT_TRUE(engine::Journey::play(steps)) << steps;
        run(1);
    }
    void close() {
        DialogsManager::GetInstanse()->closeAllAtOnce();
        run(1);
    }
};

}  // namespace

// The line was dead before, and the player notices it by a window that stays empty. Once the line is back, each
// window shows what it always shows.
TEST_F(Windows, AreFilledOnceTheLineIsBack) {
    const auto open = [](const char* words) {
        return [=] { engine::Journey::play("do open " + std::string(words)); };
    };
    const struct {
        const char* name;
        std::function<void()> open;
        // With a tab, the window itself opens on a working line and only the step to the tab meets
        // the fault. Null means that opening the window is what gets tested.
        const char* tab = nullptr;
    } windows[] = {
        {"profile", [] { PersonalMgr::getInstance()->ShowPersonalInfoDialog(true, PersonalMgr::infoTab); }},
        {"board", [] { PersonalMgr::getInstance()->ShowPersonalInfoDialog(true, PersonalMgr::messageBoardTab); }},
        {"medals", [] { PersonalMgr::getInstance()->ShowPersonalInfoDialog(true, PersonalMgr::medalTab); }},
        {"stranger", [] { PersonalMgr::getInstance()->ShowStrangerInfoDialog(true, 3001); }},
        {"neighbours", [] { FriendsMgr::GetInstance()->ShowFriendsDialogByMenuType(FRIEND_PAGE_NEARBY); }},
        {"community", open("community")},
        {"stars", open("community"), "press pressRank"},
        {"ranking", open("rank"), "tap menuWorld"},
        {"garage", open("garage")},
        {"looks", open("garage"), "press pressGarageSkin"},
        {"friends' wishes", open("wishes"), "tap menu2"},
        {"helpers", open("helpers 0")},
        {"who needs help", [] { HelpMgr::getInstance()->showNewHelpDlg(); }},
        {"push", open("push")},
        {"guild", open("guild")},
        {"guilds found", open("guild search")},
        {"guilds' ranking", open("guild rank")},
        {"mail", [] { MailMgr::GetInstance()->showMailDialog(true); }},
        {"exchange", [] { ExchangeMgr::GetInstance()->ShowExchangeDialog(true, 0); }},
        {"copies", [] { TownCopyMgr::GetInstance()->ShowTownCopyDialog(true); }},
        {"who is online", [] { ChatMgr::getInstance()->showChatFriendDialog(); }},
        {"bubbles", [] { ChatMgr::getInstance()->showChatSettingPrivateDialog(); }},
    };
    enterTown();
    play("do set level 30\ndo daily done\ndo set guild Sunhill");
    PersonalMgr::getInstance()->SendChangeCity(202);
    logInAgain();
    run(3);
    // Whatever is open after the login has to go, since shown() counts every open dialog.
    close();
    for (const auto& window : windows) {
        SCOPED_TRACE(window.name);
        const auto show = [&](server::Fault fault) {
            if (window.tab) {
                window.open();
                run(1);
            }
            town.provoke(fault);
            window.tab ? play(window.tab) : window.open();
            run(1);
        };
        // The pass with the fault comes first. After a good pass, data kept from it could fill the
        // window without the line.
        show(server::Fault::reset);
        until([] { return engine::findText("Connect again?"); });
        press("pressOk");
        // Leaves time for the new connection and for the answers that fill the window.
        run(5);
        const Texts filled = shown();
        close();
        show(server::Fault::none);
        EXPECT_EQ(filled, shown());
        close();
    }
}
