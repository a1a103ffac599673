#pragma once

#include "Classes/framework/IModuleMgr.h"

class MapItemMgr : public IModuleMgr {
public:
    static MapItemMgr* getInstance();
    int GetModuleType() override { return MapItemModule; }
    bool ResetModuleData() override;

    // The tips above buildings, cars, walkers and whatever else has one.
    void showMapItemsTop(bool show, bool force);
};
