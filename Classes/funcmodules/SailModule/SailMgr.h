#pragma once

#include "Classes/framework/IModuleMgr.h"

class SailMgr : public IModuleMgr {
public:
    static SailMgr* getInstance();
    int GetModuleType() override { return SailModule; }
    bool ResetModuleData() override;

    // Point 0 is always open.
    bool isMapPointOpen(int pointId);

    void _setNewIcon(bool isNew);  // the mark on the HUD's dock button
    void setShipUpdate(bool isNew);
    void setShipPartUpdate(bool isNew);
    void addShipPart(int id, int count);  // sets the count

    bool isCrewOfPort(int npcId);  // in the player's own ports
    bool isCrewOfMooredShip(int npcId);

    // The material for a ship's next level.
    int getMaterialType() const;  // 1 for ship parts
    void setMaterialID(int itemId);
    void setMaterialCount(int count);
    void updateUpgradeDialog();
    void showDockPartSelectDialog(bool show);
};
