#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/SailModule/SailData.h"
#include "engine/core/Geometry.h"

class DockDialog;
class DockPartSelectDialog;
class DockUpgradeDialog;
class NumberSelectDialog;
class PortDialog;
class SailMapDialog;
class SailMapPointDialog;

namespace PelkoProtocol {
struct AcceleratePortRspParam;
}

// Ports, the dock and voyages.
class SailMgr : public IModuleMgr {
public:
    static SailMgr* getInstance();
    int GetModuleType() override { return SailModule; }
    bool ResetModuleData() override;

    SailData* getSailData() { return &data_; }
    void setOpenMapPoints(int count, const int32_t* ids) { data_.setOpenMapPoints(count, ids); }
    bool isMapPointOpen(int pointId);                                   // point 0 always is
    bool isCrewOfPort(int npcId) { return data_.isCrewOfPort(npcId); }  // in the player's own ports
    bool isCrewOfMooredShip(int npcId) { return data_.isCrewOfMooredShip(npcId); }

    // All ports of the town on screen. The level is that of the visited player, 0 at home.
    void updateAllPorts(const PelkoProtocol::PortList& ports, int level);
    void onAcceleratePortRsp(const PelkoProtocol::AcceleratePortRspParam& port);

    // New ships and parts, until the player has seen them.
    void _setNewIcon(bool isNew);  // the mark on the HUD's dock button
    bool getShipUpdate() const { return hasNewShip_; }
    void setShipUpdate(bool isNew) { hasNewShip_ = isNew; }
    bool getShipPartUpdate() const { return hasNewShipPart_; }
    void setShipPartUpdate(bool isNew) { hasNewShipPart_ = isNew; }
    void addShipPart(int id, int count);  // sets the count

    // The material for a ship's next level.
    int getMaterialType() const;  // 1 for ship parts
    void setMaterialID(int itemId);
    void setMaterialCount(int count);
    int getMaterialCount() const;
    void updateUpgradeDialog();

    void showPortDialog(int portId);  // -1 for any
    void showDockDialog(bool show);
    void showDockPartDialog(bool show);
    void showDockPartSelectDialog(bool show);
    void showShipInfoDialog(const PelkoProtocol::Port& port);  // of a friend's port
    void showShipInfoTipLayer(engine::Point place, const PelkoProtocol::Ship& ship);

    // For the guide. Null while they are hidden.
    DockDialog* getDockDialog();
    PortDialog* getPortDialogForGuide();
    DockUpgradeDialog* getDockUpgradeDialogForGuide();
    DockPartSelectDialog* getDockPartSelectDialogForGuide();
    NumberSelectDialog* getNumSelectDialogForGuide();
    SailMapDialog* getSailMapDialogForGuide();
    SailMapPointDialog* getSailMapPointDialogForGuide();

    void onekeySail();              // all ships that lie idle
    bool checkOnekeySailOpenNew();  // the player could discover a new place before
    void sendBuildPortReq(int portId);
    void sendFetchPortReq(uint8_t reserved);
    void sendFetchDockShipReq(uint8_t reserved);
    void sendFetchDockShipPartReq(uint8_t reserved);
    void addNotify();  // a reminder of ships that come home

private:
    SailData data_;
    bool hasNewShip_ = false, hasNewShipPart_ = false;
};
