#pragma once

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/TimerManager.h"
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
    // Nothing open, waiting to be sent or logged: what `hasReached` tells comes from the next press.
    void startAfresh() {
        DialogsManager::GetInstanse()->CloseAllDialog();
        ChatMgr::getInstance()->hideChatDialog();
        ProgressManager::GetInstance()->HideProgress();
        run(0.5f);
        unread().clear();
        forgetLogs();
    }
    // A feature that is still missing says in the log that it was called. One that is there opens a window or asks
    // the server.
    bool hasReached(const std::string& operation) {
        return logged(operation) || !DialogsManager::GetInstanse()->getDialogs().empty() || hasSent();
    }

    TestTables tables{{"Mall", "bID,szName,bNeedLevel,dwNeedMapSize\n1,Corner mall,16,30\n"},
                      {"RoleLevel", "iLevel,iExp\n5,2000000000\n6,1\n"}};
    SharedLayers layers{scene};
    MainUIMgr* hud = MainUIMgr::getInstance();
    MainUI* ui = MainUIMgr::getUI();
};
