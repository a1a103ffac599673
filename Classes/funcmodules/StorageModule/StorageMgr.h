#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "protocol/Items.records.h"

class StorageMgr : public IModuleMgr {
public:
    static StorageMgr* GetInstance();
    int GetModuleType() override { return StorageModule; }
    bool ResetModuleData() override;

    // Sets the count of each item in the warehouse; 0 removes it.
    void updateStorage(int number, const PelkoProtocol::Item* items);

    int getMetarialNumByID(int itemId) const;
    void showGiftDropDialog(int giftId);                          // what may be in it
    void showGiftOpenAnimation(const PelkoProtocol::Item& gift);  // and ask the server to open so many
};
