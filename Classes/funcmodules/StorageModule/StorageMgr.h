#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/StorageModule/StorageGoods.h"

namespace engine {
class Node;
}
class GiftDropDialog;
class GiftOpenAnimationDialog;
class ItemOpenDialog;
class StorageDialog;
class StorageExpandDialog;
class StorageInfo;
class StorageItemSaleDialog;
class StorageUpGradeDialog;

// The warehouse: everybody asks here how many of an item the player has, and whether more will fit.
class StorageMgr : public IModuleMgr {
public:
    static StorageMgr* GetInstance();
    StorageMgr();
    ~StorageMgr() override;
    bool Init() override;
    int GetModuleType() override { return StorageModule; }
    bool ResetModuleData() override;

    // --- Data.
    int getMetarialMaxNum() const { return goods_.capacity(); }
    std::vector<StorageData> getStorageDataVec() const { return goods_.all(); }
    int getStorageLevel() const { return goods_.level(); }
    std::vector<tagGeneralThing> getStorageExpandVec() const { return goods_.upgradeNeeds(); }
    int getMetarialNumByID(int itemId) const { return goods_.countOf(itemId); }
    int getAllMetarialNum() const { return goods_.usedRoom(); }
    int getLeftMetarialNum() const { return goods_.capacity() - goods_.usedRoom(); }
    bool GetHaveStorageDataFlag() const { return hasData_; }
    void SetHaveStorageDataFlag(bool hasData) { hasData_ = hasData; }

    // --- Facts about an item.
    bool _isStorageMetarial(int itemId) const;
    bool IsEmpty(int itemId) const;  // a material that takes no room
    bool IsSell(int itemId) const;
    int GetDiamondPrice(int itemId, int count) const;

    // --- What can be stored, sold and used.
    bool CanAddToStorage(int count, int itemId) const;
    bool outPutMetarial(int number, const tagGeneralThing* things) const;    // whether all of it fits
    bool consumeMetarial(const std::vector<tagGeneralThing>& things) const;  // whether all of it is there
    bool isEnoughByProductID(int buildingId) const;                          // for a building's production
    bool CanExpandStorage() const;
    bool CanOneKeySell() const;

    // --- Changes, as the server tells them.
    void updateStorage(int number, const PelkoProtocol::Item* items);  // absolute counts
    void UpDataStorageExpand(int level) { goods_.setLevel(level); }
    void fetched(const PelkoProtocol::StorageList& storage);
    void upgraded(int level);
    void fetchOpenGiftRsp(const PelkoProtocol::ItemList& items, int giftsOpened);

    // --- Requests.
    void sendStorageReq(engine::Object* = nullptr);
    void sendStorageUpGrade();
    void sendSaleGoodsRequest(const std::vector<PelkoProtocol::Item>& items);
    void SendOneKeySell();
    void sendOpenGiftReq(int count, int giftId);

    // --- Windows. `ShowStorageInfo` and `ShowStorageExpandDialog` close theirs when it is open.
    void ShowDialogToggle(bool show);
    void ShowStorageInfo(int itemId);
    void ShowStorageExpandDialog();
    void ShowStorageUpGradeDialog();
    void ShowStorageItemSaleDialog(const StorageData& entry, bool asPage);
    void showItemOpenDialog(int itemId, int count);
    void showGiftDropDialog(int giftId);
    void showGiftOpenAnimation(const PelkoProtocol::Item& gift);
    void addArrowByGuide(engine::Node* arrow, int mode);  // mode 0: at the close button
    engine::Node* getSellDialogUI();

private:
    StorageGoods goods_;
    bool hasData_ = false;

    engine::Ref<StorageDialog> dialog_;
    engine::Ref<StorageInfo> info_;
    engine::Ref<StorageExpandDialog> expandDialog_;
    engine::Ref<StorageUpGradeDialog> upgradeDialog_;
    engine::Ref<StorageItemSaleDialog> saleDialog_;
    engine::Ref<ItemOpenDialog> itemOpenDialog_;
    engine::Ref<GiftDropDialog> giftDropDialog_;
    engine::Ref<GiftOpenAnimationDialog> giftOpenDialog_;
};

inline StorageMgr* storage() {
    return StorageMgr::GetInstance();
}
