#pragma once

#include <map>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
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

// Ports, the dock and voyages. `getSailData` has what is known of them; the rest is what can be done.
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
    std::vector<int> getFreeNpcs(uint32_t portId);  // who can sail from there, its present crew included
    bool isOnOtherShip(uint32_t portId);  // whether the player sails along from another port of this town

    // --- Requests. Nothing else can be pressed until their answers.

    void sendFetchDockShipReq(uint8_t reserved);
    void sendFetchDockShipPartReq(uint8_t reserved);
    void sendUpgradeReq(uint32_t ship, uint32_t eatenShip, const PelkoProtocol::Item& eatenParts);
    void sendUpstageShipReq(uint32_t ship, const std::vector<uint32_t>& eatenShips);
    void sendExpandShipMaxNumInDock();
    void sendChangeShipReq(uint32_t ship, uint32_t newShipId);

    void sendFetchPortReq(uint8_t reserved);
    void sendBuildPortReq(int portId);
    void sendSetShipToPortReq(uint32_t ship);
    void sendBackShipFromPortReq(uint32_t ship);
    void sendSelectNpcReq(uint32_t ship, const std::vector<int>& crew);

    void sendFetchPointReq(uint8_t reserved);
    void sendOpenMapReq(int pointId);
    void sendBeginSailReq(uint32_t ship, int pointId);
    void sendFetchSailRewardReq(uint32_t ship);  // what has happened so far
    void sendSailAwardReq(uint32_t ship);

    void SendSetSailPwdRequest(uint32_t ship, int password);
    void SendCancelSailPwdRequest(uint32_t ship);
    void SendApplySailRequest(uint32_t ship, uint64_t owner, int password);  // to sail along
    void sendSailRejectApplyJoinReq(uint32_t ship);                          // sends the friend on board away

    // --- All ports at once.

    void onekeySail();              // sends out all ships that lie idle
    bool checkOnekeySailOpenNew();  // whether the player could discover a new place before that
    void addNotify();               // sets a reminder of ships that come home

    // --- What the server tells. It changes the data, the map and the windows that are open.

    // All ports of the town on screen. The level is that of the visited player, 0 at home.
    void updateAllPorts(const PelkoProtocol::PortList& ports, int level);
    void onAcceleratePortRsp(const PelkoProtocol::AcceleratePortRspParam& port);
    void addShipPart(int id, int count);  // sets the count
    // The module of the berths calls these for ships that moor at a friend's, and for those that come back.
    void updateShipInfo(const PelkoProtocol::Ship& ship);
    void updateShipState(uint32_t ship, SAIL_SHIP_STATE state);

    // Answers about the player's own ports and ships, wherever he is by then.
    void dockCame(const PelkoProtocol::DockShip& dock);
    void partsCame(const PelkoProtocol::DockShipPart& parts);
    void dockGrew(uint32_t capacity);
    void upgraded(const PelkoProtocol::Ship& ship, const PelkoProtocol::UpgradeShipReq& eaten);
    void upstaged(const PelkoProtocol::UpStageShipRsp& answer);
    void remade(const PelkoProtocol::ShipRemakeRsp& answer);
    void portsCame(const PelkoProtocol::PortList& ports);
    void builtPort(const PelkoProtocol::Port& port);
    void portChanged(const PelkoProtocol::Port& port);
    void putIntoPort(const PelkoProtocol::PutShipRsp& answer);
    void backInDock(const PelkoProtocol::GetShipRsp& answer);
    void sailed(const PelkoProtocol::Port& port);
    void collected(const PelkoProtocol::Port& port);
    void openedPoint(int pointId);
    void pointsCame(const PelkoProtocol::FetchPointRsp& points);
    void voyageTold(const PelkoProtocol::FetchSailRewardRsp& voyage);
    // Called when the player has got a place on a friend's ship.
    void joined(const PelkoProtocol::Port& port, bool isHere);

    // New ships and parts, until the player has seen them.
    void _setNewIcon(bool isNew);  // the mark on the HUD's dock button
    bool getShipUpdate() const { return hasNewShip_; }
    void setShipUpdate(bool isNew) { hasNewShip_ = isNew; }
    bool getShipPartUpdate() const { return hasNewShipPart_; }
    void setShipPartUpdate(bool isNew) { hasNewShipPart_ = isNew; }

    // --- The material chosen for a ship's next level: parts, or another ship. The upgrade's answer ends the
    // choice.

    const DockUpgradeMaterial& getMaterial() const { return material_; }
    void setMaterial(const DockUpgradeMaterial& material) { material_ = material; }

    // --- Windows of the dock (DockWindows.cpp).

    void showDockDialog(bool show);
    void showDockPartDialog(bool show);
    // Remembers what its list shows, before another window opens, and unlocks it if a guide has locked it.
    void updateTableViewPosInDockDlg();
    void showDockUpgradeDialog(bool show);  // for the ship of SailData::getCurrentUpgradeIdx
    void updateUpgradeDialog();             // called when another material was chosen
    void showDockPartSelectDialog(bool show);
    void showDockAdvanceDialog(const PelkoProtocol::Ship& ship);
    void showShipUpgradeDialog(const PelkoProtocol::Ship& ship);  // celebrates its new level
    void showShipDrawingDialog();
    void showShipChangeDialog(const PelkoProtocol::Ship& ship);

    // These update the windows that are open.
    void showDockAnew();  // ships, their states or the dock's size have changed
    void showPartsAnew();
    void showUpgraded(const PelkoProtocol::Ship& ship);       // its level or experience has grown
    void showUpstaged(const PelkoProtocol::Ship& ship);       // it has a new stage
    void showRemade(uint32_t oldShipId, uint32_t newShipId);  // it has a new look

    // --- Windows of the ports and the sea (PortWindows.cpp).

    void showPortDialog(int portId);  // -1 for any
    void showNpcSelectDialog(const PelkoProtocol::Port& port);
    void showShipInfoDialog(const PelkoProtocol::Port& port);  // of a friend's port
    void showSetPasswordDialog(const PelkoProtocol::Port& port);
    void showJoinPasswordDialog(const PelkoProtocol::Port& port, uint64_t owner);
    void closePasswordDialog();
    void showMapDialog(const PelkoProtocol::Port& port);
    void closeMapDialog();
    void showSailMapPointDialog(const PelkoProtocol::Port& port, int pointId);
    void showMapPointInfoDailog(const PelkoProtocol::Port& port);  // the voyage's log and reward
    void showSailOpenSuccessDialog();

    // These update the windows that are open.
    void showPortsAnew();
    void showTimeAnew();
    void showPointsAnew();

    // A ship's figures beside the finger, until the next touch.
    void showShipInfoTipLayer(engine::Point place, const PelkoProtocol::Ship& ship);
    void closeShipInfoTipLayer();

    // For the guide. Null while they are hidden.
    DockDialog* getDockDialog();
    DockUpgradeDialog* getDockUpgradeDialogForGuide();
    DockPartSelectDialog* getDockPartSelectDialogForGuide();
    NumberSelectDialog* getNumSelectDialogForGuide();
    PortDialog* getPortDialogForGuide();
    SailMapDialog* getSailMapDialogForGuide();
    SailMapPointDialog* getSailMapPointDialogForGuide();

private:
    void keepPort(const PelkoProtocol::Port& port);  // keeps what is told of a port, and draws it
    void drawPortOf(uint32_t ship);
    void runClock();  // while a port's time runs
    void tick();

    SailData data_;
    bool hasNewShip_ = false, hasNewShipPart_ = false;
    DockUpgradeMaterial material_;
    Timer clock_;
    std::map<uint32_t, int> pendingSails_;  // ships that leave once their reward has been collected, and where to
};

inline SailMgr* sail() {
    return SailMgr::getInstance();
}
