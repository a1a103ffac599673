/*
 * Reacts to the three events of the app's life. The launch sets up the screen, the drawing and the
 * keys, and then runs the first scene. Going to the background stops the animation and the music,
 * adds notifications and disconnects; coming back starts them again, logs in anew and checks the
 * resources.
 */
#include "Classes/framework/app/AppShell.h"

#include <cmath>

#include "Classes/framework/BatchNodeMgr.h"
#include "Classes/framework/Escape.h"
#include "Classes/framework/ResourceManager/ResourceVersionManager.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/scene/LogoScenes.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LoginModule/view/LoginUI.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/Texts.h"
#include "engine/core/Director.h"
#include "engine/device/Input.h"
#include "engine/device/Sound.h"
#include "engine/device/View.h"
#include "engine/draw/Pages.h"
#include "net/MessageManager.h"
#include "platform/JavaBridge.h"

using namespace engine;

namespace {

enum { reminders = 45, checksOnReturn = 60 };  // numbers of parameters

// The shapes for which the layouts were drawn are shown whole. On any other screen the height fits, and the
// layouts get more or less room at the sides.
void chooseDesignSize() {
    struct Shape {
        double ratio;
        Size size;
    };
    constexpr Shape shapes[] = {{1.775, {1136, 640}}, {4 / 3., {1024, 768}}, {1.5, {960, 640}}};
    // Leaves room for screens that miss a shape slightly: 1920 x 1080 has the ratio 1.778, which
    // is within 0.004 of 1.775. At 2340 x 1080 the ratio is 2.167, no shape matches, and the
    // height of 640 gives a width of about 1387.
    constexpr double tolerance = 0.004;

    View& view = View::get();
    const double ratio = static_cast<double>(view.frameSize().width) / view.frameSize().height;
    for (const Shape& shape : shapes) {
        if (std::abs(ratio - shape.ratio) < tolerance) return view.setDesignSize(shape.size, Fit::showAll);
    }
    view.setDesignSize(shapes[0].size, Fit::fixedHeight);
}

}  // namespace

bool AppShell::applicationDidFinishLaunching() {
    // Comes before the first scene is made, so that its layout already finds the design size.
    chooseDesignSize();
    oskel::BatchNodeMgr::TakeOverSprites();
    PagePlace::keepTogether({"building", "Npc/ani", "planes", "cars", "ship"});  // all that stands on the land
    Director::get().setAnimationInterval(1.f / 30);
    clearLocalNotifies();  // the phone may have ended the game in the background
    setEscape(leaveWhatIsInFront);
    setEnter(confirmWhatIsInFront);
    // Runs last, when the sprites, the pages and the keys are set up.
    Director::get().runScene(CompanyLogoScene::scene());
    return true;
}

void AppShell::applicationDidEnterBackground() {
    Director::get().stopAnimation();
    Sound::get().pauseMusic();
    _addNotifies();
    GamePlay::MessageManager::GetInstance()->DisConnect(false);
    quests()->SetBackOrForgroundTime(true);
    ads()->SetForground();
}

void AppShell::_addNotifies() {
    // Only the value 1 turns the notifications on; with any other, none of the modules is asked.
    if (gameParameter(reminders) != 1) return;
    townItems()->addNotify();
    parking()->addNotify();
    sail()->addNotify();
    stage()->addNotify();
    LoginMgr::GetInstance()->addNotify();
}

void AppShell::applicationWillEnterForeground() {
    // Undoes the first steps of applicationDidEnterBackground: what is stopped or paused there has
    // to be started here.
    Director::get().startAnimation();
    Sound::get().resumeMusic();
    townItems()->setShowGuestNoticeDialogFlag(true);
    Game::getInstance()->reloginKondel();
    quests()->SetBackOrForgroundTime(false);
    checkResources();
    // The player is back, so the notifications added on leaving are no longer needed.
    clearLocalNotifies();
    LoginMgr::GetInstance()->UpdateAndroidVersionUpdateDialog();
}

void AppShell::checkResources() {
    auto* const resources = ResourceVersionManager::GetInstance();
    // The parameter 0 turns the check off, and an update that is already running isn't started a
    // second time.
    if (!gameParameter(checksOnReturn) || resources->isUpdating()) return;
    LoginUI* login = LoginMgr::GetInstance()->GetLoginUI();
    // The login window may exist while another scene is in front, so both are checked before its
    // timeline runs.
    if (login && SceneMgr::GetInstance()->getCurrentType() == SCENE_LOGIN) login->RunUpdatingTimeLine();
    resources->CheckVersion(false, true);
}
