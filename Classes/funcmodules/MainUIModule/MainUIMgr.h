#pragma once

#include "Classes/framework/IModuleMgr.h"

class FloatTipDown;
class FloatTipUp;

class MainUIMgr : public IModuleMgr {
public:
    static MainUIMgr* getInstance();
    int GetModuleType() override { return MainUIModule; }
    bool ResetModuleData() override;

    void enter();  // brings the HUD, in the player's own town
    void leave();

    // The balloons that tell what was gained; the HUD can take them all away.
    void addFloatDown(FloatTipDown* balloon);
    void addFloatUp(FloatTipUp* balloon);
    void removeFloatDown(FloatTipDown* balloon);
    void removeFloatUp(FloatTipUp* balloon);
};
