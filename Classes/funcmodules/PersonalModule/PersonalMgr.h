#pragma once

#include "Classes/framework/IModuleMgr.h"

class PersonalMgr : public IModuleMgr {
public:
    static PersonalMgr* getInstance();
    int GetModuleType() override { return PersonalModule; }
    bool ResetModuleData() override;

    void ShowSelectGenderDialog();
    void UploadLastIcon();  // the photo that was taken before the login
};
