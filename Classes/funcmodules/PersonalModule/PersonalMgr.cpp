/*
 * Keeps the player's own profile, applies the server's answers to it and hands the result to the
 * windows that are open. A fetched profile is stored if it carries the player's uid, and otherwise
 * goes to the friend or stranger window that shows the same uid. Most answers to changes patch a
 * field of profile_ and then call ownProfileChanged(). Photo upload, the voice introduction,
 * reminders and the reaction to a new level are handled here as well; Init() must have subscribed
 * to the events before voice and level work.
 */
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/Photos.records.h"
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
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/CityConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

PersonalMgr* PersonalMgr::getInstance() {
    return singleton<PersonalMgr>();
}

// Constructor and destructor are defined here because the header only declares the window classes
// that its Ref members hold, while their full definitions are included above.
PersonalMgr::PersonalMgr() = default;
PersonalMgr::~PersonalMgr() = default;

bool PersonalMgr::Init() {
    isProfileKnown_ = false;
    // ResetModuleData() leaves these marks alone, so a reminder that was shown does not return
    // after a reset.
    std::ranges::fill(wasReminded_, false);
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &PersonalMgr::_onUpgrade, "userLevelChange");
    events->addEvent(this, &PersonalMgr::voiceUploaded, "uploadFileComplete");
    return IModuleMgr::Init();
}

bool PersonalMgr::ResetModuleData() {
    profile_ = {};
    if (mood_) mood_->textLeft();
    // From here on the mood, settings and rename windows refuse to open until the own profile has
    // been fetched again.
    isProfileKnown_ = false;
    photo_.clear();
    opensRanking_ = false;
    ResetProvincID();
    return true;
}

// --- The player's own profile.

void PersonalMgr::PersonFetch(const FetchPersonRsp& profile) {
    // The own profile is stored even when no window shows it, since other windows depend on
    // isProfileKnown_.
    if (profile.ullUid == UserData::g_UserId) {
        isProfileKnown_ = true;
        profile_ = profile;
        return ownProfileChanged();
    }
    // The uids are compared because an answer can arrive after the window has moved on to somebody
    // else.
    if (whileOpen(friend_) && friend_->getUid() == profile.ullUid) friend_->setData(profile);
    if (whileOpen(stranger_) && stranger_->getUid() == profile.ullUid) stranger_->setData(profile);
}

void PersonalMgr::ownProfileChanged() {
    if (isPersonalInfoDialogShowing()) own_->setData(profile_);
    if (auto* settings = whileOpen(settings_)) settings->SetData(profile_);
}

// Other windows show the player from a short copy of his profile. It is dropped here, so that they fetch a fresh
// one.
void PersonalMgr::forgetOwnSnapshot() {
    HeadMgr::getInstance()->deleteSnapInfoByUid(UserData::g_UserId);
}

void PersonalMgr::ChangeGender(const ChangePersonGenderRsp& answer) {
    profile_.bGender = answer.bGender;
    // The new gender is stored and the short copy dropped before the face and the stage are
    // refreshed, so that neither finds the old state.
    player()->setGender(answer.bGender);
    forgetOwnSnapshot();
    ownProfileChanged();
    MainUIMgr::showNewFace();
    stage()->UpdateStageItemView();
    if (auto* gender = whileOpen(gender_)) gender->show(false);
}

void PersonalMgr::ChangeName(const ChangePersonNameRsp& answer) {
    forgetOwnSnapshot();
    // The name comes from the answer, so the profile shows what the server has accepted and not
    // what was typed.
    put(profile_.szRoleName, answer.szRoleName);
    ownProfileChanged();
}

void PersonalMgr::SelectName(const ChangePersonSelectNameRsp& answer) {
    forgetOwnSnapshot();
    profile_.bIsUseRoleName = answer.bIsUseRoleName;
    ownProfileChanged();
}

void PersonalMgr::ChangeMood(const ChangePersonMoodRsp& answer) {
    put(profile_.szMood, answer.szMood);
    // Unlike the windows reached through whileOpen, this one is told even while it is closed,
    // provided it was ever made.
    if (mood_) mood_->textLeft();
    ownProfileChanged();
}

void PersonalMgr::ChangeCity(const ChangePersonAreaRsp& answer) {
    // profile_ stays as it is; whoever shows the area learns of the change through the event.
    player()->SetAreaID(static_cast<int>(answer.dwAreaID));
    fire("changecityareasucessful");
}

void PersonalMgr::ChangePersonalMediaRsp(const ChangeMediaRsp& answer) {
    put(profile_.szMediaFileID, answer.szMediaFileID);
    if (auto* recorder = whileOpen(recorder_)) recorder->hasChanged(answer.szMediaFileID);
    if (isPersonalInfoDialogShowing()) own_->updateVoiceInfo(answer.szMediaFileID);
}

void PersonalMgr::PersonFlagRsp(const SetPersonFlagRsp& answer) {
    DataManager::getInstance()->getPlayerPlatformData()->UpdateSnapInfoPersonFlagByUID(UserData::g_UserId,
                                                                                       answer.stPersonFlag);
}

// --- Photos and the voice.

void PersonalMgr::photosChanged() {
    forgetOwnSnapshot();
    SendFetchPerson(UserData::g_UserId);
}

void PersonalMgr::UploadIconFromAndroid(const uint8_t* data, int size) {
    // Replaces a photo that was not sent yet. A negative size counts as 0 and leaves no photo.
    photo_.assign(data, data + std::max(size, 0));
    engine::log("UploadIconFromAndroid done");
}

void PersonalMgr::UploadLastIcon() {
    // The exchange empties photo_ first, so a second call finds nothing and sends nothing.
    UploadIcon(std::exchange(photo_, {}));
}

void PersonalMgr::UploadIcon(const std::vector<uint8_t>& photo) {
    constexpr size_t tooLarge = 20280, pieceSize = sizeof ImgUpload_Request::szImgData;
    constexpr int tooLargeText = 83;
    // A photo of 20279 bytes still passes, one of 20280 is refused as a whole with a message.
    if (photo.size() >= tooLarge) {
        return tell(tooLargeText);
    }
    // If a piece held 8000 bytes, a photo of 20000 would go out as 8000, 8000 and 4000. The third
    // carries the end flag because 16000 + 8000 reaches 20000. A photo of exactly 16000 ends with
    // its second piece, and an empty one sends no request.
    for (size_t begin = 0; begin < photo.size(); begin += pieceSize) {
        const auto bytes = std::span(photo).subspan(begin, std::min(pieceSize, photo.size() - begin));
        askAndWait<Image_Request>(IMAGE_UPLOAD, [&](Image_Request& request) {
            auto& piece = request.stRequestParam.stImgUpload_Request;
            piece.bIndex = static_cast<uint8_t>(photoIndex_);
            piece.bEndFlag = begin + pieceSize >= photo.size();
            // This is an offset in bytes, not the number of the piece. The size limit above keeps
            // it within 16 bits.
            piece.wImgIndex = static_cast<uint16_t>(begin);
            piece.wImgPkgSize = static_cast<uint16_t>(bytes.size());
            std::ranges::copy(bytes, piece.szImgData);
        });
    }
}

// Publishes the uploaded introduction, even if the player has closed his profile meanwhile.
void PersonalMgr::voiceUploaded(engine::Object* payload) {
    const auto* file = dynamic_cast<EventTypes::EventUploadFileData*>(payload);
    // The cast gives null for a missing or different payload. The file ID is only checked for
    // being there; what gets published is the info.
    if (!file || file->fileType != VOICE_FILE_INTRODUCTION || file->fileId.empty()) return;
    SendSetPersonVoiceInfo(file->info);
}

// --- Long play, and a new level.

void PersonalMgr::showRemindDialog(int type) {
    constexpr int reminders = 323, firstText = 558;
    // The exchange must stay last: a reminder that is switched off is then not marked as shown,
    // and a type other than 1 or 2 never reaches the array.
    if (!gameParameter(reminders) || type < 1 || type > 2 || std::exchange(wasReminded_[type - 1], true)) return;
    // The server is told only after the player has pressed OK. The type is captured by value
    // because the box answers after this function has returned.
    const auto seen = [type](int result, engine::Object*) {
        if (result != MESSAGE_BOX_OK) return;
        ask<Image_Request>(IMAGE_REMIND, [type](Image_Request& request) {
            request.stRequestParam.stDerrowRemindMsg_Request.chType = static_cast<uint8_t>(type);
        });
    };
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(gameText(firstText + type - 1), seen);
}

// One deed can bring several levels; the event carries the one before them.
void PersonalMgr::_onUpgrade(engine::Object* payload) {
    const auto* const before = dynamic_cast<EventTypes::EventNormalData*>(payload);
    // Without a payload a single step is assumed, so level 7 counts as reached from 6.
    const int level = player()->getCurLevel(), levelBefore = before ? before->value : level - 1;
    showUpgradeDialog();
    townItems()->refreshOutMapItem();
    const DataManager* const data = DataManager::getInstance();
    const int lotteryLevel = gameParameter(parameters::lotteryLevel);
    // Tests whether the lottery level was crossed, not hit: with 10 as that level, a jump from 8
    // to 11 still marks the button as new.
    if (levelBefore < lotteryLevel && lotteryLevel <= level) {
        MainUIMgr::getInstance()->setNewVisible(MAINUI_BUTTON_LOTTERY, true);
    }
    if (data->isGuestMode()) popups()->showMessageNoticeDialog();
}

// --- On the profile.

std::string PersonalMgr::GetFollowerNumberToString(uint32_t number) {
    constexpr uint32_t most = 100000, thousand = 1000;
    constexpr int tenThousand = 128;
    if (number <= most) return std::to_string(number);
    // The integer division cuts off before the decimal is made, so 129999 becomes 129 and then
    // 12.9, not 13.0. Exactly 100000 is still written out in full.
    return engine::formatText("%.1f", {number / thousand / 10.0}) + gameText(tenThousand);
}

int PersonalMgr::GetCurAreaID() {
    return config<CityConfigData>().GetAreaIDByProvinceSortID(province_, city_);
}

void PersonalMgr::ResetProvincID() {
    province_ = 1;
    city_ = 0;
}
