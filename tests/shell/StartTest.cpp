#include <gmock/gmock.h>

#include "Classes/framework/AssistTouchLayer.h"
#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/Game.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Native.h"
#include "engine/device/Sound.h"
#include "net/MessageManager.h"
#include "tests/support/ServedGame.h"

using testing::ElementsAre;
using testing::IsSupersetOf;

namespace {

struct Start : ServedGame {

};

TEST_F(Start, LeadsFromLogosThroughALoginToTheTown) {
    enterTown();
    run(3);
    engine::shot("/tmp/w/shell_town.png");
}

}  // namespace
