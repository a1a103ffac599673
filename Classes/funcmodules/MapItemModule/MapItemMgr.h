#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "engine/core/Geometry.h"
#include "protocol/Town.records.h"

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

    // Shows a town: the own one when no visited player is given.
    void InitMapData(const std::vector<PelkoProtocol::OneBuildingInfo>& buildings,
                     const std::vector<PelkoProtocol::BuildingExtraProp>& extras,
                     const std::vector<PelkoProtocol::Help>& helps, uint64_t visitedUid, int peopleCount);
    bool HasBeenInitMapItem();
    bool isVisitorScene();
    void InitMapItemEvent();
    void RemoveAllMapItemEvent();
    void showMapEffect();

    // Asks for the diamonds once more when no answer comes.
    void processReSendDiamondRequest();
    void removeReSendDiamondRequest();
    void setShowGuestNoticeDialogFlag(bool show);
    void addNotify();  // reminders of what gets ready

private:
    bool isFlat_ = false;
};
