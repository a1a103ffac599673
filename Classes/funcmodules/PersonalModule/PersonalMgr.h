#pragma once

#include "Classes/framework/IModuleMgr.h"

class PersonalMgr : public IModuleMgr {
public:
    static PersonalMgr* getInstance();
    int GetModuleType() override { return PersonalModule; }
    bool ResetModuleData() override;

    void SendSetPersonFlag(int flag, uint8_t value);
    // Keeps a photo until the next login answer sends it.
    void UploadIconFromAndroid(const uint8_t* data, int size);
};
