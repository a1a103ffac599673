#pragma once

#include <cstdint>

#include "Classes/framework/IModuleMgr.h"

namespace PelkoProtocol {
struct AcceleratePortRspParam;
}

class SailMgr : public IModuleMgr {
public:
    static SailMgr* getInstance();
    int GetModuleType() override { return SailModule; }
    bool ResetModuleData() override;

    void onAcceleratePortRsp(const PelkoProtocol::AcceleratePortRspParam& port);

    // Point 0 is always open.
    bool isMapPointOpen(int pointId);

    void _setNewIcon(bool isNew);  // the mark on the HUD's dock button
    bool getShipUpdate() const { return hasNewShip_; }
    void setShipUpdate(bool isNew) { hasNewShip_ = isNew; }
    bool getShipPartUpdate() const { return hasNewShipPart_; }
    void setShipPartUpdate(bool isNew) { hasNewShipPart_ = isNew; }
    void addShipPart(int id, int count);  // sets the count

    bool isCrewOfPort(int npcId);  // in the player's own ports
    bool isCrewOfMooredShip(int npcId);

    // The material for a ship's next level.
    int getMaterialType() const;  // 1 for ship parts
    void setMaterialID(int itemId);
    void setMaterialCount(int count);
    void updateUpgradeDialog();
    void showDockPartSelectDialog(bool show);
    void showPortDialog(int portId);  // -1 for any
    void showDockDialog(bool show);
    void showDockPartDialog(bool show);

    void onekeySail();              // all ships that lie idle
    bool checkOnekeySailOpenNew();  // the player could discover a new place before
    void setOpenMapPoints(int count, const int32_t* ids);
    void sendFetchPortReq(uint8_t reserved);
    void sendFetchDockShipReq(uint8_t reserved);
    void sendFetchDockShipPartReq(uint8_t reserved);
    void addNotify();  // a reminder of ships that come home

private:
    bool hasNewShip_ = false, hasNewShipPart_ = false;
};
