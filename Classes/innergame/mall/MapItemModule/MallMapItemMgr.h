#pragma once

#include "Classes/framework/IModuleMgr.h"

class MallMapItemMgr : public IModuleMgr {
public:
    static MallMapItemMgr* getInstance();
    int GetModuleType() override { return MallMapItemModule; }
    bool ResetModuleData() override;

    void initAllEvents();
    void removeAllEvents();
    void removeAllMapItems();
};
