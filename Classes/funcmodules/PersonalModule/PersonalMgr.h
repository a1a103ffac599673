#pragma once

#include "Classes/framework/IModuleMgr.h"

class PersonalMgr : public IModuleMgr {
public:
    static PersonalMgr* getInstance();
    int GetModuleType() override { return PersonalModule; }
    bool ResetModuleData() override;

    void ShowStrangerInfoDialog(int tab, uint64_t uid);

    void ShowPersonalInfoDialog(bool show, int tab);
    void ShowFriendInfoDailog(bool show, int tab);
    void ShowSelectCityInfoDialog(bool show);
    void SetHasShowRankDialog(bool has);  // the ranking opens after the choice of a city

    void ShowSelectGenderDialog();
    void UploadLastIcon();  // the photo that was taken before the login

    void SendSetPersonFlag(int flag, uint8_t value);
    // Keeps a photo until the next login answer sends it.
    void UploadIconFromAndroid(const uint8_t* data, int size);
};
