#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"

namespace PelkoProtocol {
struct BuildingComposeResponse;
struct FetchKitbagRsp;
struct KitBagData;
}  // namespace PelkoProtocol

class BagDialog;
class BuildingLevelUpDialog;
class BuildingUpgradeComposeDialog;
class BuildingUpgradePreviewDialog;
class BuildingUpgradeSelectedDialog;

enum BAG_TYPE { BAG_PRODUCTION = 1, BAG_FRUIT_TREES = 2, BAG_DECORATION = 3, BAG_MIRACLES = 4 };

// Buildings of one kind that wait in the bag, or one on the map that can be upgraded.
struct bagInfo {
    BAG_TYPE type = BAG_PRODUCTION;
    int buildingId = 0;
    int count = 0;
    int sequence = 0;  // the number of the bag's entry, or of the building on the map
    int level = 0;
    int exp = 0;
    enum Source { NOWHERE = 0, IN_BAG = 2, ON_MAP = 3 } source = NOWHERE;

    bool operator==(const bagInfo&) const = default;
};

// Buildings that the player has and that don't stand in the town; and how one grows by others.
class BagMgr : public IModuleMgr {
public:
    static BagMgr* GetInstance();
    BagMgr();
    ~BagMgr() override;
    bool Init() override;
    int GetModuleType() override { return BagModule; }
    bool ResetModuleData() override;

    // --- The bag's entries, by building id, the highest first.
    const std::vector<bagInfo>& GetAllBagData() const { return entries_; }
    std::vector<bagInfo> GetBagDataByType(BAG_TYPE type) const;
    int GetBagNumByBuildingID(int buildingId) const;  // those of all levels
    bool GetBagInit() const { return isFetched_; }
    static BAG_TYPE convertType(int mainClass);

    // --- Parts of the bag with something new in them.
    bool isExistRemind(BAG_TYPE type) const;
    void addNewRemind(int buildingId);
    void removeRemindNew(BAG_TYPE type);

    // --- Changes, as the server tells them.
    void OnFetchBagDataResponse(const PelkoProtocol::FetchKitbagRsp& bag);
    void OnUpdateDataNotify(const PelkoProtocol::KitBagData& entry, bool isNew);
    void processBuildingComposeResponse(const PelkoProtocol::BuildingComposeResponse& grown);

    // --- Requests.
    void SendFetchBagDataRequest(engine::Object* = nullptr);
    void SendDelBagRequest(int buildingId);  // sells one
    void SendBuildingComposeRequest(bagInfo::Source source, int sequence, const std::vector<bagInfo>& materials);

    // --- Windows.
    void ShowBagDialogToggle();
    BagDialog* GetBagDialog() const;  // null while it is hidden
    void ShowBuildingUpgradeDialog();
    void UpdateBuildingUpgradeDialogView();
    void ShowBuildingPreviewDialog(const bagInfo& building);
    void ShowBuildingComposeDialog(const bagInfo& building);
    void ShowBuildingLevelUpEffectDialog(int buildingId, int level);
    // Asks how many buildings of an entry to feed to the one in the compose window.
    void ShowBuildingUpgradeNumSelectDialog(const bagInfo& entry, int count);
    void addNumMaterial(const bagInfo& entry, int count);  // into the open compose window
    int64_t getBuildingExpToMaxLV() const;  // what the building in the compose window still needs; 0 without one

    // For the guide. The windows are made at the first call.
    BuildingUpgradeSelectedDialog* GetBuildUpgradeSelectedDialog();
    BuildingUpgradePreviewDialog* GetBuildingUpgradePreviewDialog();

private:
    void _modifyData(const PelkoProtocol::KitBagData& entry);
    void changed(bool isNewBag);

    std::vector<bagInfo> entries_;
    bool isFetched_ = false;
    std::vector<BAG_TYPE> reminds_;
    uint64_t remindedPlayer_ = 0;

    engine::Ref<BagDialog> bagDialog_;
    engine::Ref<BuildingUpgradeSelectedDialog> selectedDialog_;
    engine::Ref<BuildingUpgradePreviewDialog> previewDialog_;
    engine::Ref<BuildingUpgradeComposeDialog> composeDialog_;
    engine::Ref<BuildingLevelUpDialog> levelUpDialog_;
};
