#include "Classes/funcmodules/PersonalModule/UI/PlayerInfoSettingDialog.h"

#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/SelectCityInfoDialog.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;

const LayoutBinding PlayerInfoSettingDialog::layout{
    "panelPlayerInfoSettingsLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfoSettings.ccbi",
    {member<&PlayerInfoSettingDialog::btnGame>("btnGame"),
     member<&PlayerInfoSettingDialog::btnPlatform>("btnPlatform"),
     extraMember<&PlayerInfoSettingDialog::btnMale>("btnMale"),
     extraMember<&PlayerInfoSettingDialog::btnFemale>("btnFemale"),
     member<&PlayerInfoSettingDialog::sorelName>("sorelName"),
     member<&PlayerInfoSettingDialog::gameName>("gameName"),
     member<&PlayerInfoSettingDialog::cityName>("cityName"),
     member<&PlayerInfoSettingDialog::tfNickNameLumo>("tfNickNameLumo"),
     member<&PlayerInfoSettingDialog::tfNickNameSorel>("tfNickNameSorel"),
     member<&PlayerInfoSettingDialog::selectCityContent>("selectCityContent"),
     member<&PlayerInfoSettingDialog::btnRevise>("btnRevise"),
     member<&PlayerInfoSettingDialog::btnSettingCity>("btnSettingCity")},
    {button<&PlayerInfoSettingDialog::_pressBoy>("pressMale"),
     button<&PlayerInfoSettingDialog::_pressGirl>("pressFemale"),
     button<&PlayerInfoSettingDialog::_pressRename>("pressRenamed"),
     button<&PlayerInfoSettingDialog::_pressChangeToPlatformName>("pressChangeToPlatformName"),
     button<&PlayerInfoSettingDialog::_pressChangeToGameName>("pressChangeToGameName"),
     button<&PlayerInfoSettingDialog::_pressSetCity>("pressRevise"),
     button<&PlayerInfoSettingDialog::_pressSetCity>("pressSettingCity")},
    &AbstractDialog::layout};

void PlayerInfoSettingDialog::_beforeShow() {
    constexpr int settingsOpened = 36;
    quests()->SendFinishCondRequest(settingsOpened);
    EventDispacher::getInstance()->addEvent(this, &PlayerInfoSettingDialog::_updateCityArea,
                                            "changecityareasucessful");
}

void PlayerInfoSettingDialog::_afterClose() {
    EventDispacher::getInstance()->removeEvent(this, "changecityareasucessful");
    AbstractDialog::_afterClose();
}

void PlayerInfoSettingDialog::SetData(const FetchPersonRsp& profile) {
    const DataManager* const data = DataManager::getInstance();
    tfNickNameLumo->setVisible(data->platform == PLATFORM_LUMO);
    tfNickNameSorel->setVisible(data->platform == PLATFORM_SOREL);
    showNameInUse(profile.bIsUseRoleName);
    btnMale->setEnabled(profile.bGender != PERSON_GENDER_MALE);
    btnFemale->setEnabled(profile.bGender != PERSON_GENDER_FEMALE);
    gameName->setText(profile.szRoleName);
    HeadMgr::getInstance()->setPlayerName(std::string_view(data->openId), sorelName, false, false);
    _updateCityArea();
}

// The button of the name in use can't be pressed.
void PlayerInfoSettingDialog::showNameInUse(bool isRoleName) {
    btnGame->setEnabled(!isRoleName);
    btnPlatform->setEnabled(isRoleName);
}

void PlayerInfoSettingDialog::_updateCityArea(engine::Object*) {
    const int area = player()->GetAreaID();
    const std::string city = nameOfCity(area);
    selectCityContent->setVisible(city.empty());
    btnSettingCity->setVisible(!area);
    btnRevise->setVisible(!city.empty());
    cityName->setText(city);
}

// --- Buttons.

void PlayerInfoSettingDialog::_pressBoy() {
    profiles()->SendChangeGender(PERSON_GENDER_MALE);
}
void PlayerInfoSettingDialog::_pressGirl() {
    profiles()->SendChangeGender(PERSON_GENDER_FEMALE);
}
void PlayerInfoSettingDialog::_pressRename() {
    profiles()->ShowPlayerRenameDialog(true);
}
void PlayerInfoSettingDialog::_pressSetCity() {
    profiles()->ShowSelectCityInfoDialog(true);
}

void PlayerInfoSettingDialog::_pressChangeToPlatformName() {
    profiles()->SendSelectName(false);
}
void PlayerInfoSettingDialog::_pressChangeToGameName() {
    if (!gameName->text().empty()) profiles()->SendSelectName(true);
}
