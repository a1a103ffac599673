#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "Classes/framework/IModuleMgr.h"

class MallStorageDialog;
class MallStorageSaleDialog;

namespace PelkoProtocol {
struct Item;
}

// How many goods of one kind are in store.
struct MallStorageData {
    int goodsId = 0;
    int count = 0;
    bool isFirstOfGroup = false;  // goods of one group stand together, the best first
};

// Goods in store, until the shelves need them. The server tells every change.
class MallStorageMgr : public IModuleMgr {
public:
    static MallStorageMgr* GetInstance();
    MallStorageMgr();
    ~MallStorageMgr() override;
    bool Init() override;
    int GetModuleType() override { return MallStorageModule; }
    bool ResetModuleData() override;

    const std::vector<MallStorageData>& GetStorageData();  // asks for it when nobody has yet
    int getItemNumByID(int goodsId) const;
    int getItemByShelfType(int goodsClass) const;  // how many of that class
    bool hasItemByType(int goodsClass) const { return getItemByShelfType(goodsClass) > 0; }
    int getShopCommodityIDByShelfType(int goodsClass) const;  // the best that the player may buy; 0 for none
    bool canSupply() const;  // whether the shelves lack goods, and the store has them all

    void SendStorageSaleRequest(int goodsId, int count);
    void ShowMallStorageDialog(bool show);
    void ShowMallStorageSaleDialog(bool show, const MallStorageData* entry);

    // Both fire "eventMallStorageNotify" at the end.
    void onFetchResponse(std::span<const PelkoProtocol::Item> goods);
    void onNotify(std::span<const PelkoProtocol::Item> changes);

private:
    void fetchOnce(engine::Object* = nullptr);
    void sort();

    engine::Ref<MallStorageDialog> dialog_;
    engine::Ref<MallStorageSaleDialog> saleDialog_;
    std::vector<MallStorageData> goods_;
    bool isFetched_ = false;
};
