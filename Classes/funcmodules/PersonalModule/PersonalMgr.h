#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"

struct AllMedals;

namespace PelkoProtocol {
struct MessageBoard;
}

// Profiles: the player's own, that of the friend whose town is shown, and a card for everybody else.
class PersonalMgr : public IModuleMgr {
public:
    // The pages of both profiles.
    enum Tab { lastTab = -1, infoTab = 0, messageBoardTab = 1, medalTab = 2 };

    static PersonalMgr* getInstance();
    int GetModuleType() override { return PersonalModule; }
    bool ResetModuleData() override;

    void ShowPersonalInfoDialog(bool show, int tab);
    bool isPersonalInfoDialogShowing();
    void ShowFriendInfoDailog(bool show, int tab);
    void ShowStrangerInfoDialog(bool show, uint64_t uid);  // nothing for the player and the town's owner

    // What an open profile shows of other features.
    void updateFriendInfoDialog();         // friend or not
    void UpdateBlackStrangerInfoDialog();  // on the black list or not
    void setMsbData(const std::vector<PelkoProtocol::MessageBoard>& messages);
    void updateMsgBoardVoiceMsgNewFlag(int index, bool isNew);
    void setMedalData(uint64_t uid, const AllMedals& medals);
    void refreshMedalValue();

    // Whose board a voice goes to that is being uploaded.
    void setVoiceTmpData(uint64_t boardUid, int kind);

    void ShowSelectGenderDialog();
    void ShowSelectCityInfoDialog(bool show);
    void SetHasShowRankDialog(bool has);  // the ranking opens after the choice of a city

    // Pick a province, then a city. "notifycityareasucessful" follows.
    void ShowSelectProvinceDialog(bool show);
    void ShowSelectCityDialog(bool show);
    int GetCurProvinceSortID();
    int GetCurCitySortID();
    int GetCurAreaID();

    void SendSetPersonFlag(int flag, uint8_t value);  // PERSON_FLAG
    // Keeps a photo until the next login answer sends it.
    void UploadIconFromAndroid(const uint8_t* data, int size);
    void UploadLastIcon();
};
