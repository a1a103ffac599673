#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"

struct AllMedals;
struct PhotoData;

namespace PelkoProtocol {
struct MessageBoard;
}

class FriendInfoDialog;
class MoodChangeDialog;
class PersonalUpgradeDialog;
class PersonInfoDialog;
class PhotoPreviewDialog;
class PhotoUploadDialog;
class PlayerInfoSettingDialog;
class PlayerRenameDialog;
class ProfileDialog;
class RecordDialog;
class SelectCityDialog;
class SelectCityInfoDialog;
class SelectGenderDialog;
class SelectProvince;
class StrangerInfoDialog;

// Profiles: the player's own, that of the friend whose town is shown, and a card for everybody else. The functions
// that open its windows are in PersonalWindows.cpp.
class PersonalMgr : public IModuleMgr {
public:
    // The pages of both profiles.
    enum Tab { lastTab = -1, infoTab = 0, messageBoardTab = 1, medalTab = 2 };

    static PersonalMgr* getInstance();
    PersonalMgr();
    ~PersonalMgr() override;
    bool Init() override;
    int GetModuleType() override { return PersonalModule; }
    bool ResetModuleData() override;

    // --- Windows.

    void ShowPersonalInfoDialog(bool show, int tab);
    bool isPersonalInfoDialogShowing();
    bool isOwnBoardShowing();  // its tab is open
    void ShowFriendInfoDailog(bool show, int tab);
    void ShowStrangerInfoDialog(bool show, uint64_t uid);  // not for the player, nor for the town's owner
    // These three need the player's own profile, which comes when its window opens.
    void ShowMoodChangeDialog(bool show);
    void ShowSettingDialog(bool show);
    void ShowPlayerRenameDialog(bool show);
    void ShowPhotoUploadDialog(bool show);
    void ShowPhotoPreviewDialog(bool show, const PhotoData& photo);
    void ShowRecordDialog(const std::string& info);  // with the introduction that is published
    void ShowSelectGenderDialog();
    void showUpgradeDialog();

    // For the guide; null before the first opening.
    PersonInfoDialog* getPersonalInfoDialog() { return own_; }
    FriendInfoDialog* getFriendInfoDialog() { return friend_; }
    MoodChangeDialog* getMoodChangeDialog() { return mood_; }

    // What an open profile shows of other features.
    void updateFriendInfoDialog();         // called when he has become a friend, or is none any more
    void UpdateBlackStrangerInfoDialog();  // called when somebody was put on the black list or taken off it
    void setMsbData(const std::vector<PelkoProtocol::MessageBoard>& messages);
    void updateMsgBoardVoiceMsgNewFlag(int index, bool isNew);
    void setMedalData(uint64_t uid, const AllMedals& medals);
    void refreshMedalValue();
    void keepMedalsPlace();  // before new medals come: the list then scrolls back to where it is now

    // --- Where the player lives.

    void ShowSelectCityInfoDialog(bool show);
    void SetHasShowRankDialog(bool has) { opensRanking_ = has; }  // the ranking opens after the choice of a city
    bool GetHasShowRankDialog() const { return opensRanking_; }

    // The player picks a province, then a city. After that "notifycityareasucessful" is fired.
    void ShowSelectProvinceDialog(bool show);
    void ShowSelectCityDialog(bool show);
    void cityPicked();
    int GetCurProvinceSortID() const { return province_; }
    int GetCurCitySortID() const { return city_; }
    int GetCurAreaID();
    void SetCurProvinceSortID(int province) { province_ = province; }
    void SetCurCitySortID(int city) { city_ = city; }
    void ResetProvincID();

    // --- Requests.

    void SendFetchPerson(uint64_t uid);
    void SendChangeGender(uint8_t gender);  // PERSON_GENDER
    void SendChangeName(std::string_view name);
    void SendChangeMood(std::string_view mood);
    void SendSelectName(bool useRoleName);  // false: his name on the platform is shown
    void SendChangeCity(int areaId);
    void SendSetPersonVoiceInfo(std::string_view info);  // empty: removes the voice
    void SendSetPersonFlag(int flag, uint8_t value);     // PERSON_FLAG
    void SendDeleteIcon(int index);
    void SendSelectIcon(int index);  // makes it the head picture

    // Keeps a photo until the next login answer sends it.
    void UploadIconFromAndroid(const uint8_t* data, int size);
    void UploadLastIcon();
    int getPhotoIndex() const { return photoIndex_; }  // the place of the next photo
    void setPhotoIndex(int index) { photoIndex_ = index; }

    // A number of followers as the profile shows it: 950, or 12.3 and the word for ten thousand.
    static std::string GetFollowerNumberToString(uint32_t number);

    // --- Answers.

    void PersonFetch(const PelkoProtocol::FetchPersonRsp& profile);
    void ChangeGender(const PelkoProtocol::ChangePersonGenderRsp& answer);
    void ChangeName(const PelkoProtocol::ChangePersonNameRsp& answer);
    void ChangeMood(const PelkoProtocol::ChangePersonMoodRsp& answer);
    void SelectName(const PelkoProtocol::ChangePersonSelectNameRsp& answer);
    void ChangeCity(const PelkoProtocol::ChangePersonAreaRsp& answer);
    void ChangePersonalMediaRsp(const PelkoProtocol::ChangeMediaRsp& answer);
    void PersonFlagRsp(const PelkoProtocol::SetPersonFlagRsp& answer);
    void photosChanged();
    void showRemindDialog(int type);

private:
    ProfileDialog* openProfile();  // null when neither is open
    void ownProfileChanged();
    void forgetOwnSnapshot();
    void UploadIcon(const std::vector<uint8_t>& photo);
    void _onUpgrade(engine::Object*);
    void voiceUploaded(engine::Object* payload);

    engine::Ref<PersonInfoDialog> own_;
    engine::Ref<FriendInfoDialog> friend_;
    engine::Ref<StrangerInfoDialog> stranger_;
    engine::Ref<PersonalUpgradeDialog> upgrade_;
    engine::Ref<MoodChangeDialog> mood_;
    engine::Ref<PlayerInfoSettingDialog> settings_;
    engine::Ref<PlayerRenameDialog> rename_;
    engine::Ref<RecordDialog> recorder_;
    engine::Ref<PhotoUploadDialog> photoUpload_;
    engine::Ref<PhotoPreviewDialog> photoPreview_;
    engine::Ref<SelectCityInfoDialog> cityInfo_;
    engine::Ref<SelectCityDialog> cityPicker_;
    engine::Ref<SelectProvince> provincePicker_;
    engine::Ref<SelectGenderDialog> gender_;

    PelkoProtocol::FetchPersonRsp profile_;  // the player's own
    bool isProfileKnown_ = false;
    std::vector<uint8_t> photo_;  // the one that the device has given
    int photoIndex_ = 0;
    bool opensRanking_ = false;
    int province_ = 1, city_ = 0;  // as picked
    bool wasReminded_[2] = {};     // by type, from 1 on
};

inline PersonalMgr* profiles() {
    return PersonalMgr::getInstance();
}
