/*
 * Builds the first screen and decides whether a press on a platform button becomes a login. On
 * entering, the layer shows either the timeline of the running resource check or the one with the
 * login buttons, and callers switch between them later. The Sorel, Lumo and guest logins all pass
 * through mayLogIn(), which shares one press time among them and notes the platform for the other
 * modules. The platform of an accepted press is also kept in the settings, from where
 * tellLastTown() names it the next time the buttons appear.
 */
#include "Classes/funcmodules/LoginModule/view/LoginLayer.h"

#include "Classes/framework/ResourceManager/ResourceVersionManager.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Director.h"
#include "engine/device/Clock.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "platform/AppSettings.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"

using namespace PelkoProtocol;

const LayoutBinding LoginLayer::layout{
    "MainMenuLayer",
    "UI/MainScene.ccbi",
    {member<&LoginLayer::tfInfo>("tfInfo"), member<&LoginLayer::tfServerInfo>("tfServerInfo"),
     member<&LoginLayer::tfPercent>("tfPercent"), member<&LoginLayer::tfProgress>("tfProgress"),
     member<&LoginLayer::loadingBar_1>("loadingBar_1"), member<&LoginLayer::loadingBar_2>("loadingBar_2"),
     member<&LoginLayer::spLogo>("spLogo"), member<&LoginLayer::bgsprite>("bgsprite"),
     member<&LoginLayer::btnSorel>("btnSorel"), member<&LoginLayer::btnLumo>("btnLumo"),
     member<&LoginLayer::btnGuest>("btnGuest"), member<&LoginLayer::btnGuest2>("btnGuest2"),
     extraMember<&LoginLayer::tfTowns>("tfTowns")},
    {menuItem<&LoginLayer::onPressSorel>("onPressSorel"), menuItem<&LoginLayer::onPressLumo>("onPressLumo"),
     menuItem<&LoginLayer::onPressGuset>("onPressGuset"), button<&LoginLayer::pressService>("pressService"),
     button<&LoginLayer::pressPravicy>("pressPravicy")}};

using UIUtil::SetVisible;

namespace {

// In milliseconds, like the steady clock it is compared with.
constexpr int64_t betweenPresses = 2000;
constexpr int noticeNpc = 600002;
constexpr auto lastPlatformKey = "lastPlatform";

// What the player reads when his platform's server is down.
struct Stop {
    bool stopped;
    // References into the LoginMgr's own data, not copies. Use a Stop at once and don't keep it,
    // since new stopping info may replace the texts.
    const std::string &text, &link;
};
// A platform that is neither Sorel nor Lumo counts as guest.
Stop stopOf(PLATFORM_ID platform) {
    const StoppingServerInfo& info = LoginMgr::GetInstance()->getStoppingServerInfo();
    if (platform == PLATFORM_SOREL) return {info.sorelStopped, info.sorelText, info.sorelLink};
    if (platform == PLATFORM_LUMO) return {info.lumoStopped, info.lumoText, info.lumoLink};
    return {info.guestStopped, info.guestText, info.guestLink};
}

}  // namespace

bool LoginLayer::init() {
    // If the layout can't be created, the layer still exists but stays empty, and onEnter() and
    // the timelines check root_ for that.
    root_ = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (root_) addChild(root_);
    return Layer::init();
}

bool LoginLayer::onAssignCustomProperty(Object* target, std::string_view name, std::string_view value,
                                        engine::Node*) {
    // Takes just the one property that the layout sets on this layer itself. Its value becomes the
    // text that setVersion() puts before the steps.
    if (target != this || name != "defaultInfoStr") return false;
    defaultInfo_ = value;
    return true;
}

void LoginLayer::onEnter() {
    Layer::onEnter();
    if (!root_) return;
    // The layer may be entered more than once, but the bar is made only once.
    if (!bar_) makeProgressBar();
    if (ResourceVersionManager::GetInstance()->isUpdating()) {
        RunUpdateTimeLine();
    } else {
        RunLoginTimeLine();
    }
    showServers();
    tfInfo->setText("Version: " + GetBundleVersion());
    // Needed for the update timeline; RunLoginTimeLine() hides this button itself.
    SetVisible(btnGuest2, false);
    spLogo->setScale(0.5f);
    fitBackground();
}

void LoginLayer::makeProgressBar() {
    bar_ = engine::ProgressBar::replace(loadingBar_1, loadingBar_2);
    if (!bar_) return;
    // Starts full if the resource check already knows a newest version, otherwise empty.
    bar_->setPercentage(ResourceVersionManager::GetInstance()->GetNewestVersion().empty() ? 0 : 100);
}

void LoginLayer::showServers() {
    // The setting 1 shows the addresses and 2 the names. With any other value the text stays empty
    // and the label is hidden.
    const ServerConfig& servers = *ConfigMgr::GetInstance()->GetServerConfig();
    std::string text;
    if (servers.showServerName == 1) {
        text = "SorelServer:" + servers.sorelAddress + " LumoServer:" + servers.lumoAddress;
    } else if (servers.showServerName == 2) {
        text = "SorelServer:" + servers.sorelName + " LumoServer:" + servers.lumoName;
    }
    tfServerInfo->setText(text);
    tfServerInfo->setVisible(!text.empty());
}

void LoginLayer::fitBackground() {
    constexpr float pictureRatio = 1.7777778f;  // 16:9
    const engine::Size window = engine::Director::get().winSize();
    const float ratio = window.width / window.height;
    // Enlarges the picture only for windows wider than 16:9. At 2400 x 1080 the ratio is 2.22, so
    // the scale becomes 1.25. The scale is set, not multiplied, so entering again doesn't let the
    // picture grow.
    if (ratio > pictureRatio) bgsprite->setScale(ratio / pictureRatio);
}

void LoginLayer::setPercent(int percent) {
    tfPercent->setText(std::to_string(percent) + "%");
    // The bar is made in onEnter(), so a percentage that comes earlier reaches only the label.
    if (bar_) bar_->setPercentage(static_cast<float>(percent));
}

void LoginLayer::setVersion(std::string_view steps) {
    tfProgress->setText(defaultInfo_ + " " + std::string(steps));
}

void LoginLayer::setButtonStatus(bool enabled) {
    for (engine::MenuItem* button : {btnSorel.get(), btnLumo.get(), btnGuest.get(), btnGuest2.get()}) {
        if (button) button->setEnabled(enabled);
    }
}

void LoginLayer::RunUpdateTimeLine() {
    if (root_) root_->run("Default Timeline");
}

void LoginLayer::RunLoginTimeLine() {
    if (!root_) return;
    root_->run("Login Timeline");
    constexpr int withSorel = 41, withLumo = 42;
    // Visibility has to be settled before placeButtons(), which leaves room only for visible
    // buttons.
    SetVisible(btnSorel, gameParameter(withSorel) == 1);
    SetVisible(btnLumo, gameParameter(withLumo) == 1);
    SetVisible(btnGuest, false);
    SetVisible(btnGuest2, false);
    placeButtons();
    tellLastTown();
}

// Side by side about the middle of their parent.
void LoginLayer::placeButtons() {
    std::vector<engine::MenuItem*> shown;
    for (engine::MenuItem* button : {btnSorel.get(), btnLumo.get(), btnGuest.get()}) {
        if (button && button->visible()) shown.push_back(button);
    }
    // With both platforms switched off, the two hidden buttons still get their places. This list
    // is not filtered, so the loop below checks for null again.
    if (shown.empty()) shown = {btnSorel.get(), btnLumo.get()};
    const float step = shown.size() == 3 ? 320 : 360;
    // Centres the row on 0: two buttons stand at -180 and 180, three at -320, 0 and 320, and a
    // single one at 0.
    float x = -step * static_cast<float>(shown.size() - 1) / 2;
    for (engine::MenuItem* button : shown) {
        if (button) button->setPosition({x, 0});
        x += step;
    }
}

// Every few days he has to log in anew, and behind the other button his town would seem to be lost.
void LoginLayer::tellLastTown() {
    constexpr int lastWithSorel = 1402, lastWithLumo = 1403;
    engine::Settings& settings = engine::Settings::get();
    // A platform that the SDK reports replaces the saved one. With 0 the saved one stays, and if
    // that is 0 too, the label is left alone.
    if (const int platform = Ovo_GetLoginPlat()) settings.setInteger(lastPlatformKey, platform);
    const int last = settings.getInteger(lastPlatformKey);
    if (tfTowns && last) tfTowns->setText(gameText(last == PLATFORM_SOREL ? lastWithSorel : lastWithLumo));
}

// The checks run in order, and the first that fails ends the press. Time and platform are noted
// before the later checks, so a press that one of those refuses also starts the two-second pause.
bool LoginLayer::mayLogIn(PLATFORM_ID platform) {
    const int64_t now = engine::Clock::steady();
    // After a press at 10000, one at 11500 is refused and one at 12000 goes through. A refused
    // press doesn't move the time, so steady tapping can't lock the player out.
    if (lastPressTime && now - *lastPressTime < betweenPresses) {
        if (platform == PLATFORM_SOREL) engine::log("Pressed twice: one login is enough");
        return false;
    }
    lastPressTime = now;
    DataManager::getInstance()->platform = platform;

    LoginMgr* logins = LoginMgr::GetInstance();
    if (logins->isOldVersion()) {
        logins->ShowUpdateVesionDialog();
        return false;
    }
    if (!HasNetWork()) {
        constexpr int noNetwork = 119;
        engine::showMessageBox(gameText(noNetwork));
        return false;
    }
    // If the check for new resources found no network, it is repeated first, and logs the player in when it is
    // done.
    ResourceVersionManager* resources = ResourceVersionManager::GetInstance();
    if (resources->IsNetWorkError()) {
        RunUpdateTimeLine();
        resources->CheckVersion(true, true);
        return false;
    }
    if (const Stop stop = stopOf(platform); stop.stopped) {
        popups()->showNpcNoticeDialogInLoginView(NPC_NOTICE_SERVER_STOPPED, stop.text, noticeNpc, stop.link);
        return false;
    }
    // Saved only after all checks, so a press that led to no login doesn't change which platform
    // the player is reminded of.
    engine::Settings::get().setInteger(lastPlatformKey, platform);
    return true;
}

void LoginLayer::onPressSorel() {
    if (mayLogIn(PLATFORM_SOREL)) Ovo_SorelLogin();
}
void LoginLayer::onPressLumo() {
    if (mayLogIn(PLATFORM_LUMO)) Ovo_LumoLogin();
}

void LoginLayer::onPressGuset() {
    // Below 1 the guest login starts at once; otherwise the player gets a notice first, and no
    // login begins here.
    if (config<SysParaConfigData>().getGuestSwitch() < 1) {
        onEnterGuest();
    } else {
        popups()->showMessageNoticeDialogInLoginView();
    }
}
// Also reached from outside through LoginUI::onEnterGuest(), and subject to the same checks as a
// press.
void LoginLayer::onEnterGuest() {
    if (mayLogIn(PLATFORM_GUEST)) Ovo_GuestLogin();
}

void LoginLayer::pressService() {
    Ovo_OpenUrl(AppSettings::contractPage, false);
}
void LoginLayer::pressPravicy() {
    Ovo_OpenUrl(AppSettings::privacyPage, false);
}
