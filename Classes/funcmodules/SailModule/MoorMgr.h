#pragma once

#include <cstdint>

#include "Classes/framework/IModuleMgr.h"

// How often the player may still moor at friends' towns today.
struct moorTimesStruct {
    uint8_t used = 0, maximum = 0, left = 0;
};

class MoorMgr : public IModuleMgr {
public:
    static MoorMgr* GetInstance();
    int GetModuleType() override { return MoorModule; }
    bool ResetModuleData() override;

    void OnMoorAccelerateRsp(int berthId);

    const moorTimesStruct& GetMoorTimes() const { return times_; }
    void SetMoorTimes(const moorTimesStruct& times) { times_ = times; }

    void SendFetchMoorPosReq(uint64_t uid);

private:
    moorTimesStruct times_;
};
