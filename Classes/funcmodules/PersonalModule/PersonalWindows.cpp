/*
 * Opens, closes and refreshes the windows of PersonalMgr. madeOnce() makes a window when it is
 * first needed and its Ref keeps it after closing, so updates from other features pass through
 * isOpen() and are dropped when nobody would see them. Mood, settings and rename windows work on
 * the player's own profile and open only after PersonFetch() has stored it.
 */
#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MedalModule/Medals.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/FriendInfoDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/MoodChangeDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/PersonInfoDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/PersonalUpgradeDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/PhotoDialogs.h"
#include "Classes/funcmodules/PersonalModule/UI/PlayerInfoSettingDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/PlayerRenameDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/RecordDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/SelectCityDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/SelectCityInfoDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/SelectGenderDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/StrangerInfoDialog.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

// A null Ref means that the window was never made, so both tests are needed to tell an open window
// from a closed one that is kept.
template <class Dialog>
bool isOpen(const engine::Ref<Dialog>& dialog) {
    return dialog && dialog->isShowing();
}

}  // namespace

// --- Profiles.

void PersonalMgr::ShowPersonalInfoDialog(bool show, int tab) {
    // Closing a window that was never opened does not make one just to hide it.
    if (show || own_) madeOnce(own_)->showDialog(show, tab);
}

bool PersonalMgr::isPersonalInfoDialogShowing() {
    return isOpen(own_);
}

bool PersonalMgr::isOwnBoardShowing() {
    return isOpen(own_) && own_->showsBoard();
}

void PersonalMgr::ShowFriendInfoDailog(bool show, int tab) {
    if (show || friend_) madeOnce(friend_)->showDialog(show, tab);
}

void PersonalMgr::ShowStrangerInfoDialog(bool show, uint64_t uid) {
    if (!show) {
        if (isOpen(stranger_)) stranger_->show(false);
        return;
    }
    // A uid of 0 is refused as well. A card that is already open stays as it is.
    if (!uid || uid == UserData::g_UserId || uid == DataManager::getInstance()->getCurrentUid()) return;
    // The person is set before the card appears, because a reused window still holds the previous
    // one.
    madeOnce(stranger_)->setUid(uid);
    stranger_->show(true);
}

void PersonalMgr::showUpgradeDialog() {
    madeOnce(upgrade_)->showAnew();
}

// --- What the open profiles show of other features.

ProfileDialog* PersonalMgr::openProfile() {
    // The player's own profile wins if both are open.
    if (isOpen(own_)) return own_;
    return isOpen(friend_) ? friend_.get() : nullptr;
}

void PersonalMgr::updateFriendInfoDialog() {
    if (isOpen(friend_)) friend_->showFriendship();
}

void PersonalMgr::UpdateBlackStrangerInfoDialog() {
    if (isOpen(stranger_)) stranger_->UpdateBlack();
    // The card and a profile can be open together, so both are refreshed.
    if (ProfileDialog* profile = openProfile()) profile->refreshBoard();
}

void PersonalMgr::setMsbData(const std::vector<PelkoProtocol::MessageBoard>& messages) {
    if (ProfileDialog* profile = openProfile()) profile->setMsbData(messages);
}

void PersonalMgr::updateMsgBoardVoiceMsgNewFlag(int index, bool isNew) {
    if (isOpen(own_)) own_->updateVoiceMsgNewFlag(index, isNew);
}

void PersonalMgr::setMedalData(uint64_t uid, const AllMedals& medals) {
    ProfileDialog* const profile = openProfile();
    // Medals that arrive after the player has switched to another profile would otherwise appear
    // under the wrong person. While the own profile is open, a friend's medals are dropped.
    if (profile && profile->getUid() == uid) profile->setMedalData(medals);
}

void PersonalMgr::refreshMedalValue() {
    if (isOpen(own_)) own_->refreshMedalValue();
}

void PersonalMgr::keepMedalsPlace() {
    if (isOpen(own_)) own_->refreshTableViewOffsetY();
}

// --- Changes of the player's own profile.

void PersonalMgr::ShowMoodChangeDialog(bool show) {
    if (!show) {
        if (isOpen(mood_)) mood_->show(false);
        return;
    }
    // Nothing is fetched here; the call has no effect until the profile is known. Closing, above,
    // works without it.
    if (!isProfileKnown_) return;
    madeOnce(mood_)->show(true);
    // Fired after the window is made, so that a listener can already get it from
    // getMoodChangeDialog().
    fire("EVENT_CHANGE_MODE", DialogType::MoodChangeDialog);
}

void PersonalMgr::ShowSettingDialog(bool show) {
    if (!show) {
        if (isOpen(settings_)) settings_->show(false);
        return;
    }
    if (!isProfileKnown_) return;
    madeOnce(settings_)->show(true);
    // ownProfileChanged() passes over a closed window, so the profile is handed over at each
    // opening.
    settings_->SetData(profile_);
}

void PersonalMgr::ShowPlayerRenameDialog(bool show) {
    if (!show) {
        if (isOpen(rename_)) rename_->show(false);
        return;
    }
    if (!isProfileKnown_) return;
    madeOnce(rename_)->show(true);
    // No answer updates this window, so it shows the profile as it was at this moment.
    rename_->setData(profile_);
}

void PersonalMgr::ShowPhotoUploadDialog(bool show) {
    // Unlike the profiles, this window is made even when the call only hides it.
    madeOnce(photoUpload_)->show(show);
}

void PersonalMgr::ShowPhotoPreviewDialog(bool show, const PhotoData& photo) {
    // The photo is set on hiding too, so the caller has to pass one in either case.
    madeOnce(photoPreview_)->setData(photo);
    photoPreview_->show(show);
}

void PersonalMgr::ShowRecordDialog(const std::string& info) {
    madeOnce(recorder_)->showRecordDialog(info);
}

void PersonalMgr::ShowSelectGenderDialog() {
    // Closed again by ChangeGender(), once the server has answered.
    madeOnce(gender_)->show(true);
}

// --- Cities.

void PersonalMgr::ShowSelectCityInfoDialog(bool show) {
    madeOnce(cityInfo_)->show(show);
}
void PersonalMgr::ShowSelectProvinceDialog(bool show) {
    madeOnce(provincePicker_)->show(show);
}
void PersonalMgr::ShowSelectCityDialog(bool show) {
    madeOnce(cityPicker_)->show(show);
}

// None of these calls carries the area, so the chosen province and city must be stored before.
void PersonalMgr::cityPicked() {
    if (isOpen(cityInfo_)) cityInfo_->UpdateDialog();
    fire("notifycityareasucessful");
    guilds()->UpdateCreateCity();
}
