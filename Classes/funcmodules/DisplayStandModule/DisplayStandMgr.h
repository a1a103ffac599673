#pragma once

#include "Classes/framework/IModuleMgr.h"

class DisplayStandMgr : public IModuleMgr {
public:
    static DisplayStandMgr* GetInstance();
    int GetModuleType() override { return DisplayStandModule; }
    bool ResetModuleData() override;

    void setMainUIVisble(bool visible);  // the own stand's HUD

    void _OnFetchDisplayStandInfo(engine::Object*);  // asks for the own stand, without going there
    // The scene's items.
    void updataMapItemShow();
    void removeLayerItem();
    void removeAllSceneEvent();
};
