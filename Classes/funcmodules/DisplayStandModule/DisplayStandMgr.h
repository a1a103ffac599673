#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStand.records.h"
#include "engine/core/Geometry.h"

class AbstractDialog;
class DisPlayStandMainUI;
class DisplayStandPasswordSettingDlg;

namespace PelkoProtocol {
struct GarageInfo;
}

// The stands on which players show their cars, ships and planes.
class DisplayStandMgr : public IModuleMgr {
public:
    static DisplayStandMgr* GetInstance();
    int GetModuleType() override { return DisplayStandModule; }
    bool ResetModuleData() override;

    DisPlayStandMainUI* getMainUI();     // the own stand's HUD; null before it was shown
    void setMainUIVisble(bool visible);  // the same

    // Of the stand on screen: what its vehicles add to the prosperity, in all and by kind.
    uint32_t getCurrMachineProsperity(uint32_t& cars, uint32_t& ships, uint32_t& planes);
    uint32_t getHighestMachineProsperity() const;  // of the own stand
    // How many vehicles of an item class it shows, by their grade.
    void getMachineNumByType(int kind, int& low, int& middle, int& high);
    // The player's own stand.
    const PelkoProtocol::DisplayLibrary& getDisplayLibrary() const { return stand_; }
    void setDisplayLibrary(const PelkoProtocol::DisplayLibrary& stand) { stand_ = stand; }
    // Whether the player's stand shows it: an item id, and which one in the garage, hangar or dock. Such a machine
    // can't be fed to another one, changed or sold.
    bool judgeMachineIsInDisplayLib(uint32_t itemId, uint32_t index) const;
    // Likes of this day that the player can give, and that the own stand can receive.
    int getLikesToGive() const { return likesToGive_; }
    int getLikesToReceive() const { return likesToReceive_; }
    void onReceiveCarInfo(const PelkoProtocol::GarageInfo& garage);  // every time that it is fetched

    int getCurrShowStatus() const { return view_; }  // 0 normal, 1 flat
    void setCurrShowStatus(int view);

    void FetchDisplayStandInfo();  // the answer opens the stand
    void VisitFriendDisplayStand(uint64_t uid);
    void GoldHandRewardReq();
    void oneKeyRecycleAllMachine();
    void updataDisplayStandScene();  // goes there

    // Made at the first call; open them with `show(true)`.
    AbstractDialog* getDisplayStandBottleDlg();
    AbstractDialog* getDisplayStandBottleFriendDlg();  // of the stand that is visited
    AbstractDialog* getDisplayStandFriendDlg();
    AbstractDialog* getDisplayStandRewardRecordDlg();
    AbstractDialog* getDisplayStanddShopDlg();
    DisplayStandPasswordSettingDlg* getDisplayStandPasswordSettingDlg();

    void showDisplayStandLikeTip(engine::Point place);

    // The stand's backgrounds and effects.
    void backFromPreview(int backgroundId);
    void buyDisplayBgOrEff(int backgroundId);
    void setCurrUseBgOrEff(int backgroundId);
    int getStatusByBgID(int backgroundId);  // 3 in use, 2 owned, 1 not owned

    void _OnFetchDisplayStandInfo(engine::Object*);  // asks for the own stand, without going there
    // The scene's items.
    void updataMapItemShow();
    void removeLayerItem();
    void removeAllSceneEvent();

private:
    PelkoProtocol::DisplayLibrary stand_;
    int view_ = 0;
    int likesToGive_ = 0, likesToReceive_ = 0;
};
