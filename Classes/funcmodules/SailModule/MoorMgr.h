#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/SailModule/MoorData.h"
#include "engine/core/Geometry.h"

// How often the player may still moor at friends' towns today.
struct moorTimesStruct {
    uint8_t used = 0, maximum = 0, left = 0;
};

// The berths, where friends' ships lie.
class MoorMgr : public IModuleMgr {
public:
    static MoorMgr* GetInstance();
    int GetModuleType() override { return MoorModule; }
    bool ResetModuleData() override;

    MoorData* GetMoorData() { return &data_; }
    void UpdateAllMoorPosData(const PelkoProtocol::MoorPosInfo& berths);  // of the town on screen
    void OnMoorAccelerateRsp(int berthId);                                // is built

    const moorTimesStruct& GetMoorTimes() const { return times_; }
    void SetMoorTimes(const moorTimesStruct& times) { times_ = times; }

    void ShowMoorDialog(const PelkoProtocol::MoorPos& berth);
    void ShowShipSelect(uint16_t berthId);  // a ship of the player's to moor there
    void ShowMoorNoteDialog(bool show, engine::Point place);

    void SendExpandReq(uint8_t berthId);  // opens one more
    void SendFetchMoorPosReq(uint64_t uid);

private:
    MoorData data_;
    moorTimesStruct times_;
};
