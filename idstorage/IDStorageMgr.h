#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "protocol/IDStorage.records.h"

// How many of each item id the server has counted for the player. What the counts mean is up to those who ask.
class IDStorageMgr : public IModuleMgr {
public:
    static IDStorageMgr* GetInstance();
    bool Init() override;
    int GetModuleType() override { return IDStorageModule; }
    bool ResetModuleData() override;

    int getItemNumByID(int id) const;  // 0 for an unknown id

    void onFetchResponse(const PelkoProtocol::FetchIDStorageRsp& answer);
    void onNotify(const PelkoProtocol::IDStorage_Notify& notice);

private:
    void _sendFetchIDStorageRequest(engine::Object*);

    std::vector<PelkoProtocol::Item> items_;  // an id occurs once
};
