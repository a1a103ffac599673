#pragma once

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Window.h"
#include "net/MessageManager.h"
#include "tests/support/Things.h"
#include "tests/town/TownFixture.h"

// The player's own town with its HUD and its windows, for a player of level 30 who has some of everything.
class TownWindows : public TownGame {
protected:
    TownWindows() {
        SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);
        engine::Director::get().replaceScene(scene);
        set({{BASEINFO_TYPE_LEVEL, 30}, {BASEINFO_TYPE_GOLD, 1000}, {BASEINFO_TYPE_DIAMOND, 50}});
        const PelkoProtocol::Item goods[] = {gain(wheat, 12), gain(corn, 0), gain(flour, 0)};
        StorageMgr::GetInstance()->UpDataStorageExpand(1);
        StorageMgr::GetInstance()->updateStorage(3, goods);
        MainUIMgr::getInstance()->enter();
        run(0.5f);
        static PelkoProtocol::CSMSG atThisLevel;  // he asks for his orders
        while (GamePlay::MessageManager::GetInstance()->TakeWaiting(atThisLevel)) {
        }
    }
    ~TownWindows() override {
        MainUIMgr::getInstance()->leave();
        StorageMgr::GetInstance()->ResetModuleData();
        run(1);
    }

    static void set(std::initializer_list<std::pair<int, int>> attributes) {
        for (auto& [id, value] : attributes) DataManager::getInstance()->updateUserData(id, value);
    }
    // A request that is still missing says in the log that it was called; another one leaves.
    bool asks(const std::string& operation) const {
        static PelkoProtocol::CSMSG message;
        if (logged(operation)) return true;
        while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) {
            // Whose faces are on the screen is asked for in passing.
            if (message.stHead.wMsgID != PelkoProtocol::AppFriendInfo_Request::messageId) return true;
        }
        return false;
    }
    static PelkoProtocol::Item gain(int id, int count) { return {.iItemID = id, .iItemNumber = count}; }

    // For the eye: TOWN_PICTURES names a folder.
    static void look(const std::string& name) {
        const char* wanted = std::getenv("TOWN_PICTURES");
        if (!wanted) return;
        EXPECT_TRUE(engine::shot(std::string(wanted) + "/" + name + ".png"));
    }

    static constexpr int bakery = 530002, gearWorks = 530005;
};
