#include "Classes/funcmodules/MainUIModule/setting/SystemSettingDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/device/Settings.h"
#include "platform/AppSettings.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"

using namespace PelkoProtocol;

const LayoutBinding SystemSettingDialog::layout{
    "panelOptionLayer",
    "UI/Panel/panelOption/panelOption.ccbi",
    {member<&SystemSettingDialog::btnMusicOn>("btnMusicOn"), member<&SystemSettingDialog::btnMusicOff>("btnMusicOff"),
     member<&SystemSettingDialog::btnSfxOn>("btnSfxOn"), member<&SystemSettingDialog::btnSfxOff>("btnSfxOff"),
     member<&SystemSettingDialog::iconLumo>("iconLumo"), member<&SystemSettingDialog::iconSorel>("iconSorel"),
     member<&SystemSettingDialog::tfVersion>("tfVersion"), optionalMember<&SystemSettingDialog::tfPhone>("tfPhone"),
     member<&SystemSettingDialog::btnLogout>("btnLogout"),
     member<&SystemSettingDialog::btnGuestLogout>("btnGuestLogout"),
     optionalMember<&SystemSettingDialog::btnService>("btnService"), optionalMember<&SystemSettingDialog::spService>("spService"),
     member<&SystemSettingDialog::btnBBS>("btnBBS"), member<&SystemSettingDialog::btnHelp>("btnHelp"),
     member<&SystemSettingDialog::addLumoGroup>("addLumoGroup"),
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

namespace {

constexpr const char *musicKey = "playBackgoundMusic", *effectsKey = "playSoundEffect";
enum Stored { neverSet = 0, on = 1, off = 2 };
constexpr int addFriendFlag = 0;

void show(engine::Node* node, bool visible) {
    if (node) node->setVisible(visible);
}

void openTextPage(int addressText) {
    Ovo_OpenUrl(gameText(addressText), false);
}

}  // namespace

void SystemSettingDialog::_initUI() {
    AbstractDialog::_initUI();
    const bool hasMusic = engine::Settings::get().getInteger(musicKey) < off;
    const bool hasEffects = engine::Settings::get().getInteger(effectsKey) < off;
    show(btnMusicOn, !hasMusic);
    show(btnMusicOff, hasMusic);
    show(btnSfxOn, !hasEffects);
    show(btnSfxOff, hasEffects);
}

void SystemSettingDialog::_beforeShow() {
    AbstractDialog::_beforeShow();
    const DataManager* data = DataManager::getInstance();
    const bool isGuest = data->platform == PLATFORM_GUEST;
    show(iconLumo, data->platform == PLATFORM_LUMO);
    show(iconSorel, data->platform == PLATFORM_SOREL);
    show(btnLogout, !isGuest);
    show(btnGuestLogout, isGuest);
    if (tfVersion) tfVersion->setText(GetBundleVersion() + " [" + std::to_string(data->gameServerId) + "]");
    const bool hasPages = !data->isGuestMode() && gameParameter(230) > 0;
    show(btnBBS, hasPages);
    show(btnHelp, hasPages);
    show(btnService, false);
    show(spService, false);
    showAddLumo();
}

void SystemSettingDialog::showAddLumo() {
    const bool isLumo = DataManager::getInstance()->platform == PLATFORM_LUMO;
    show(addLumoGroup, isLumo);
    show(btnAddLumoOn, false);
    show(btnAddLumoOff, false);
    if (!isLumo) return;
    const uint64_t uid = UserData::g_UserId;
    const PlayerSnapInfo* own = DataManager::getInstance()->getPlayerPlatformData()->getClientPlayerInfo(uid);
    if (!own) return FriendsMgr::GetInstance()->SendSnapRequest(uid);
    const bool open = DataManager::IsOpenAddGameFriendForLumo(own->stPersonFlag, addFriendFlag);
    show(btnAddLumoOn, open);
    show(btnAddLumoOff, !open);
}

void SystemSettingDialog::setMusic(bool isOn) {
    SoundManager::GetInstance()->SetBackgroudMusic(isOn);
    show(btnMusicOn, !isOn);
    show(btnMusicOff, isOn);
    engine::Settings::get().setInteger(musicKey, isOn ? on : off);
}

void SystemSettingDialog::setEffects(bool isOn) {
    show(btnSfxOn, !isOn);
    show(btnSfxOff, isOn);
    engine::Settings::get().setInteger(effectsKey, isOn ? on : off);
}

void SystemSettingDialog::setAddLumo(bool isOn) {
    show(btnAddLumoOn, isOn);
    show(btnAddLumoOff, !isOn);
    PersonalMgr::getInstance()->SendSetPersonFlag(addFriendFlag, isOn);
}

void SystemSettingDialog::_onLogout() {
    logoutRequested_ = true;
    show(false);
}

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
