/*
 * Lets the player switch music, sound effects and friend requests from Lumo, log out, and open the
 * forum, help and legal pages. The sound choices live in the device's settings and are read once,
 * when the dialog is built; what depends on the account is worked out at each show. A logout is
 * only noted when pressed and carried out after the dialog has closed.
 */
#include "Classes/funcmodules/MainUIModule/setting/SystemSettingDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/device/Settings.h"
#include "platform/AppSettings.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"

using namespace PelkoProtocol;

// Members bound as optional may be absent from the layout file, so code that uses them must cope
// with a null pointer.
const LayoutBinding SystemSettingDialog::layout{
    "panelOptionLayer",
    "UI/Panel/panelOption/panelOption.ccbi",
    {member<&SystemSettingDialog::btnMusicOn>("btnMusicOn"),
     member<&SystemSettingDialog::btnMusicOff>("btnMusicOff"), member<&SystemSettingDialog::btnSfxOn>("btnSfxOn"),
     member<&SystemSettingDialog::btnSfxOff>("btnSfxOff"), member<&SystemSettingDialog::iconLumo>("iconLumo"),
     member<&SystemSettingDialog::iconSorel>("iconSorel"), member<&SystemSettingDialog::tfVersion>("tfVersion"),
     optionalMember<&SystemSettingDialog::tfPhone>("tfPhone"),
     member<&SystemSettingDialog::btnLogout>("btnLogout"),
     member<&SystemSettingDialog::btnGuestLogout>("btnGuestLogout"),
     optionalMember<&SystemSettingDialog::btnService>("btnService"),
     optionalMember<&SystemSettingDialog::spService>("spService"), member<&SystemSettingDialog::btnBBS>("btnBBS"),
     member<&SystemSettingDialog::btnHelp>("btnHelp"), member<&SystemSettingDialog::addLumoGroup>("addLumoGroup"),
     member<&SystemSettingDialog::btnAddLumoOn>("btnAddLumoOn"),
     member<&SystemSettingDialog::btnAddLumoOff>("btnAddLumoOff")},
    {button<&SystemSettingDialog::_onOpenBtn1>("pressMusicOn"),
     button<&SystemSettingDialog::_onCloseBtn1>("pressMusicOff"),
     button<&SystemSettingDialog::_onOpenBtn2>("pressSfxOn"),
     button<&SystemSettingDialog::_onCloseBtn2>("pressSfxOff"),
     button<&SystemSettingDialog::_onLogout>("pressLogout"),
     button<&SystemSettingDialog::_onGuestLogout>("pressGuestLogout"),
     button<&SystemSettingDialog::_onProtocol>("pressAgreement"), button<&SystemSettingDialog::_onBBS>("pressBBS"),
     button<&SystemSettingDialog::_onHelp>("pressHelp"),
     button<&SystemSettingDialog::_onAddLumoOn>("pressAddLumoOn"),
     button<&SystemSettingDialog::_onAddLumoOff>("pressAddLumoOff"),
     button<&SystemSettingDialog::_onPressService>("pressService"),
     button<&SystemSettingDialog::_onPressProvision>("pressProvision")},
    &AbstractDialog::layout};

using UIUtil::SetVisible;

namespace {

// Players' devices hold their choices under these exact names. A change, even of the spelling,
// would lose them.
constexpr const char *musicKey = "playBackgoundMusic", *effectsKey = "playSoundEffect";
// Nothing stored reads as 0 and counts as on, which is why _initUI compares with `off` and doesn't
// test for `on`.
enum Stored { neverSet = 0, on = 1, off = 2 };
// The same number serves to read the flag in showAddLumo and to send it in setAddLumo; the two
// must agree.
constexpr int addFriendFlag = 0;

// The page's address is itself an entry of the game's texts, so `addressText` is a text number.
void openTextPage(int addressText) {
    Ovo_OpenUrl(gameText(addressText), false);
}

}  // namespace

void SystemSettingDialog::_initUI() {
    AbstractDialog::_initUI();
    // 0 and 1 are below 2, so a new player starts with sound; only a stored 2 turns it off.
    const bool hasMusic = engine::Settings::get().getInteger(musicKey) < off;
    const bool hasEffects = engine::Settings::get().getInteger(effectsKey) < off;
    SetVisible(btnMusicOn, !hasMusic);
    SetVisible(btnMusicOff, hasMusic);
    SetVisible(btnSfxOn, !hasEffects);
    SetVisible(btnSfxOff, hasEffects);
}

// Runs at each show and not just once, because the platform, the server and the guest state belong
// to the current login.
void SystemSettingDialog::_beforeShow() {
    const DataManager* data = DataManager::getInstance();
    const bool isGuest = data->platform == PLATFORM_GUEST;
    SetVisible(iconLumo, data->platform == PLATFORM_LUMO);
    SetVisible(iconSorel, data->platform == PLATFORM_SOREL);
    SetVisible(btnLogout, !isGuest);
    SetVisible(btnGuestLogout, isGuest);
    // The version is followed by the game server's number, as in "[3]" for server 3.
    tfVersion->setText(GetBundleVersion() + " [" + std::to_string(data->gameServerId) + "]");
    constexpr int forumAndHelp = 230;
    // Both conditions must hold: a guest doesn't get these pages, and a parameter of 0 or less
    // turns them off for everyone.
    const bool hasPages = !data->isGuestMode() && gameParameter(forumAndHelp) > 0;
    SetVisible(btnBBS, hasPages);
    SetVisible(btnHelp, hasPages);
    SetVisible(btnService, false);
    SetVisible(spService, false);
    showAddLumo();
}

// Both buttons are hidden first, so that none shows a state that isn't known. On other platforms
// the whole group stays hidden.
void SystemSettingDialog::showAddLumo() {
    const bool isLumo = DataManager::getInstance()->platform == PLATFORM_LUMO;
    SetVisible(addLumoGroup, isLumo);
    SetVisible(btnAddLumoOn, false);
    SetVisible(btnAddLumoOff, false);
    if (!isLumo) return;
    const uint64_t uid = UserData::g_UserId;
    const PlayerSnapInfo* own = DataManager::getInstance()->getPlayerPlatformData()->getClientPlayerInfo(uid);
    // Without the player's own snapshot the flag is unknown: it is requested, and the buttons stay
    // hidden until this method runs again with the data there, for instance at the next show.
    if (!own) return FriendsMgr::GetInstance()->SendSnapRequest(uid);
    const bool open = DataManager::IsOpenAddGameFriendForLumo(own->stPersonFlag, addFriendFlag);
    SetVisible(btnAddLumoOn, open);
    SetVisible(btnAddLumoOff, !open);
}

// Takes effect at once and is also stored for the next start.
void SystemSettingDialog::setMusic(bool isOn) {
    SoundManager::GetInstance()->SetBackgroudMusic(isOn);
    SetVisible(btnMusicOn, !isOn);
    SetVisible(btnMusicOff, isOn);
    engine::Settings::get().setInteger(musicKey, isOn ? on : off);
}

// Unlike setMusic, this doesn't call the SoundManager: the change lies in the stored value alone,
// so whatever plays effects has to look there.
void SystemSettingDialog::setEffects(bool isOn) {
    SetVisible(btnSfxOn, !isOn);
    SetVisible(btnSfxOff, isOn);
    engine::Settings::get().setInteger(effectsKey, isOn ? on : off);
}

// The buttons change without waiting for the server's answer. The snapshot that showAddLumo reads
// isn't touched here, so the next show goes by what it holds then.
void SystemSettingDialog::setAddLumo(bool isOn) {
    SetVisible(btnAddLumoOn, isOn);
    SetVisible(btnAddLumoOff, !isOn);
    profiles()->SendSetPersonFlag(addFriendFlag, isOn);
}

// Closing comes first; _afterClose sees the flag and does the rest.
void SystemSettingDialog::_onLogout() {
    logoutRequested_ = true;
    show(false);
}

// The flag is cleared in the same step that reads it, so closing this dialog again later doesn't
// log out a second time.
void SystemSettingDialog::_afterClose() {
    AbstractDialog::_afterClose();
    if (std::exchange(logoutRequested_, false)) Ovo_Logout(true);
}

void SystemSettingDialog::_onProtocol() {
    openTextPage(636);
}
void SystemSettingDialog::_onBBS() {
    openTextPage(637);
}
void SystemSettingDialog::_onHelp() {
    openTextPage(638);
}
void SystemSettingDialog::_onPressService() {
    Ovo_OpenUrl(AppSettings::contractPageEnglish, false);
}
void SystemSettingDialog::_onPressProvision() {
    Ovo_OpenUrl(AppSettings::privacyPage, false);
}
