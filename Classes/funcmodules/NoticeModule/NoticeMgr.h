#pragma once

#include "Classes/framework/IModuleMgr.h"

class NoticeMgr : public IModuleMgr {
public:
    static NoticeMgr* GetInstance();
    int GetModuleType() override { return NoticeModule; }
    bool ResetModuleData() override;

    void FetchNotice(engine::Object*);
};
