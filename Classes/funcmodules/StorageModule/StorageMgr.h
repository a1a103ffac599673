#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "data/tables/Common.records.h"
#include "protocol/Items.records.h"

class StorageMgr : public IModuleMgr {
public:
    static StorageMgr* GetInstance();
    int GetModuleType() override { return StorageModule; }
    bool ResetModuleData() override;

    bool outPutMetarial(int number, const tagGeneralThing* things) const;    // whether all of it fits
    bool consumeMetarial(const std::vector<tagGeneralThing>& things) const;  // whether all of it is there

    // Sets the count of each item in the warehouse; 0 removes it.
    void updateStorage(int number, const PelkoProtocol::Item* items);
};
