#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "data/tables/TownCopyConfigData.h"
#include "engine/core/Geometry.h"

namespace PelkoProtocol {
struct TownCopy;
struct TownCopyFetchResponse;
struct TownCopyPlaceResponse;
}  // namespace PelkoProtocol

class BaseItem;
class CopyPlaceItem;
class CopySaveItem;
class MapItem;
class TownCopyDialog;
class TownCopyLackBuildingDialog;
class TownCopyPreviewDialog;

// A building that is missing for a layout.
struct TownLackData {
    int buildingId = 0;
    bool lacking = true;  // until it is bought
};

// The player's saved layouts: parts of the town that can be placed again.
class TownCopyMgr : public IModuleMgr {
public:
    static TownCopyMgr* GetInstance();
    TownCopyMgr();
    ~TownCopyMgr() override;
    int GetModuleType() override { return TownCopyModule; }

    const std::vector<TownCopyData>& GetTownCopyList() const { return slots_; }
    const std::vector<TownLackData>& GetLackBuildList() const { return lacks_; }

    // --- In the edit mode: a frame around what is to be saved, or a layout on its way to its place.
    void createSaveItem(int slot, int a, int b);  // the frame covers b x a tiles
    // Takes in hand the layout saved in a slot, or one of the shop's if `shopIndex` isn't 0.
    void createPlaceItem(int slot, uint32_t shopIndex);
    void removeSaveItem();  // takes away the frame, or the layout in hand
    void SaveMap();
    void PlaceMap();                      // first offers the buildings that are missing
    void SendPlaceMap();                  // places the layout without the missing buildings
    void UpdateBuildNum(int buildingId);  // called when one of the missing buildings was bought

    // --- Requests, and what the server says.
    void SendFetchCopyList();
    void SendCopySaveRequest(uint8_t slot, uint16_t x, uint16_t y, uint8_t width, uint8_t length);
    void SendPlaceRequest(uint16_t x, uint16_t y, uint8_t slot, uint32_t shopIndex);
    void onFetchCopyListRsp(const PelkoProtocol::TownCopyFetchResponse& answer);
    void onSaveRsp(const PelkoProtocol::TownCopy& copy);
    void onTownCopyPlaceRsp(const PelkoProtocol::TownCopyPlaceResponse& answer);

    // --- Windows.
    void ShowTownCopyDialog(bool show);
    void ShowTownCopyLackBuildingDialog(bool show);
    void ShowTownCopyPreviewDialog(bool show, int shopIndex);

private:
    void forgetOtherPlayers();
    void makeSlots();
    void unlockSlots();
    TownCopyData* slot(int index);  // null for none
    void store(const PelkoProtocol::TownCopy& copy, TownCopyData& slot);
    const TownCopyData* layoutInHand();
    void _generateLackBuildingList();
    static void putInMiddle(MapItem* item);
    static void takeAway(MapItem* item);

    std::vector<TownCopyData> slots_;
    uint64_t owner_ = 0;  // of the slots
    std::vector<TownLackData> lacks_;
    engine::Ref<CopySaveItem> frame_;
    engine::Ref<CopyPlaceItem> placing_;

    engine::Ref<TownCopyDialog> dialog_;
    engine::Ref<TownCopyLackBuildingDialog> lackDialog_;
    engine::Ref<TownCopyPreviewDialog> previewDialog_;
};

inline TownCopyMgr* copies() {
    return TownCopyMgr::GetInstance();
}
