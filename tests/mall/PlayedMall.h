/*
 * Brings the player to a state where mall 1 is open, and carries him between town and mall. The
 * constructor enters the town, opens the mall on the server's side and goes home once more, as
 * that request fetches the change. goHome and enterMall each send a request and then wait for the
 * scene.
 */
#pragma once

#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MapItemModule/MallEntryItemMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "server/Beside.h"
#include "tests/support/ServedGame.h"

// The player's own mall, from the town's gate and back.
struct PlayedMall : ServedGame {
    PlayedMall() {
        enterTown();
        until([this] { return gates->getMallCountInMap(); });
        town.change([](server::Call& call) { server::besideTown(call).stMalls = {.wNumber = 1}; });
        goHome();
        until([this] { return malls->getMallData()->isOpen(1); });
    }
    static SCENE_TYPE scene() { return SceneMgr::GetInstance()->getCurrentType(); }
    void goHome() {
        LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false);
        // In the constructor the town is on screen already and the wait below ends at once, so
        // this run gives the reply time to come.
        run(0.5f);
        until([] { return scene() == SCENE_TOWN; });
    }
    void enterMall() {
        malls->fetchMyMallInfoRequest(1);
        until([] { return scene() == SCENE_MALL; });
        run(0.2f);
    }

    MallEntryItemMgr* const gates = MallEntryItemMgr::getInstance();
    MallDataMgr* const malls = MallDataMgr::getInstance();
    MallMapMgr* const map = MallMapMgr::GetInstance();
};
