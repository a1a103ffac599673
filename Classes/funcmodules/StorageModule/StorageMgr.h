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

    void ShowDialogToggle(bool show);
};
