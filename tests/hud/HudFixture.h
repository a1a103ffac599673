#pragma once

#include <map>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/app/AssistTouchLayer.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "data/ConfigMgr.h"
#include "net/MessageManager.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

// A player of level 30 at home, with the shared layers on stage and the HUD in.
class HudFixture : public PlayerFixture {
protected:
    HudFixture() {
        load();
        SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);
        engine::Director::get().replaceScene(scene);
        LayerManager::getInstance()->setOperationStatus(OPERATION_NORMAL);
        TimerManager::getInstance()->init(scene, true);
        set({{BASEINFO_TYPE_LEVEL, 30}, {BASEINFO_TYPE_GOLD, 1000}});
        hud->enter();
        run(0.5f);
        startAfresh();  // nobody celebrates the new level
    }
    ~HudFixture() override {
        hud->leave();
        run(1);
    }

    void load() { ASSERT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0); }
    void change(const std::string& parameters) {
        tables.change({{"Parameter", "iID,iValue\n" + parameters}});
        load();
        ui->updateMainUI();
    }
    void set(std::initializer_list<std::pair<int, int>> attributes) {
        for (auto& [id, value] : attributes) data->updateUserData(id, value);
    }
    static bool hasSent() { return takeUnread(); }
    // Nothing open, waiting to be sent or logged: what is there then comes from the next press.
    void startAfresh() {
        DialogsManager::GetInstanse()->CloseAllDialog();
        ChatMgr::getInstance()->hideChatDialog();
        ProgressManager::GetInstance()->HideProgress();
        run(0.5f);
        unread().clear();
        forgetLogs();
    }
    static DialogType frontWindow() {
        const auto& windows = DialogsManager::GetInstanse()->getDialogs();
        return windows.empty() ? DialogType{} : windows.back()->GetDialogType();
    }

    // What a button leads to: a window, and its page where two buttons share one. Where none opens, something else
    // tells that it was this button.
    struct Goal {
        DialogType window = {};
        std::function<bool()> sign = [] { return true; };
    };
    static void expectReached(const Goal& goal) {
        const auto& windows = DialogsManager::GetInstanse()->getDialogs();
        EXPECT_EQ(frontWindow(), goal.window)
            << "in front: " << (windows.empty() ? "no window" : windows.back()->layoutBinding().file);
        EXPECT_TRUE(goal.sign()) << "another page, or not what belongs to this button";
    }
    void pressEach(const std::map<std::string, Goal>& buttons) {
        for (const auto& [selector, goal] : buttons) {
            SCOPED_TRACE(selector);
            startAfresh();
            press(selector);
            expectReached(goal);
        }
    }
    // Signs: a part of the front window, the chat, or a request.
    static std::function<bool()> page(const char* node) {
        return [node] {
            const auto& windows = DialogsManager::GetInstanse()->getDialogs();
            return !windows.empty() && engine::findNode(node, windows.back());
        };
    }
    static bool isChatOpen() { return ChatMgr::getInstance()->isShowingChatDialog(); }
    template <class Request>
    static std::function<bool()> asks(int command) {
        return [command] {
            const std::vector<Request> requests = allSent<Request>();
            return std::ranges::count(requests, command, &Request::bCommand) == 1;
        };
    }

    TestTables tables{{"Mall", "bID,szName,bNeedLevel,dwNeedMapSize\n1,Corner mall,16,30\n"},
                      {"RoleLevel", "iLevel,iExp\n5,2000000000\n6,1\n"}};
    SharedLayers layers{scene};
    MainUIMgr* hud = MainUIMgr::getInstance();
    MainUI* ui = MainUIMgr::getUI();
};
