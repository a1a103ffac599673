#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"

class MapItemMgr : public IModuleMgr {
public:
    static MapItemMgr* getInstance();
    int GetModuleType() override { return MapItemModule; }
    bool ResetModuleData() override;

    // The tips above buildings, cars, walkers and whatever else has one.
    void showMapItemsTop(bool show, bool force);
    void SendMoveMainItem(engine::Point tile);  // asks the server to move the mansion there

    bool GetIsFlat() const { return isFlat_; }
    void switchFlat();  // buildings as flat as their ground, or upright again
    void showBatchOpDialog();
    void showMansionNpcDialog();
    void showMansionDialog();

private:
    bool isFlat_ = false;
};
