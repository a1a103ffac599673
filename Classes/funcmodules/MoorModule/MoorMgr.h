#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/MoorModule/MoorData.h"
#include "engine/core/Geometry.h"

class MoorDialog;
class MoorNoteDialog;
class MoorNpcSelectDialog;
class ShipSelectDialog;

namespace PelkoProtocol {
struct ShipBackhomeRsp;
struct ShipMoorRsp;
}  // namespace PelkoProtocol

// How often the player may still moor at friends' towns today.
struct moorTimesStruct {
    uint8_t used = 0, maximum = 0, left = 0;

    static moorTimesStruct of(uint8_t used, uint8_t maximum) {
        return {used, maximum, static_cast<uint8_t>(used < maximum ? maximum - used : 0)};
    }
};

// A ship that is to lie at a friend's berth.
struct Mooring {
    uint32_t ship = 0;
    uint64_t owner = 0;  // of the berth
    uint16_t berth = 0;
    std::vector<int> crew;
};

// The berths, where friends' ships lie and gather goods for the town's owner.
class MoorMgr : public IModuleMgr {
public:
    static MoorMgr* GetInstance();
    MoorMgr();
    ~MoorMgr() override;
    bool Init() override;
    int GetModuleType() override { return MoorModule; }
    bool ResetModuleData() override;

    MoorData* GetMoorData() { return &data_; }
    const moorTimesStruct& GetMoorTimes() const { return times_; }
    int priceOfNextTime() const;  // in diamonds

    // --- Requests.

    void SendMoorReq(const Mooring& mooring);
    void SendBackHomeReq(uint32_t ship);
    void SendExpelReq(uint16_t berth);
    void SendFetchProfitReq(uint16_t berth, const std::vector<MoorRewardData>& choice);
    void SendExpandReq(uint8_t berthId);  // opens one more berth
    void SendFetchMoorPosReq(uint64_t uid);
    void SendAddMoorTimesReq();  // buys one more mooring for today

    // --- What the server tells. `isHere`: its berth belongs to the town on screen.

    void UpdateAllMoorPosData(const PelkoProtocol::MoorPosInfo& berths);  // of the town on screen
    void SetMoorTimes(const moorTimesStruct& times);
    void updateMoor(const PelkoProtocol::MoorPos& berth);
    void OnMoorRsp(const PelkoProtocol::ShipMoorRsp& answer, bool isHere);
    void OnMoorBackHome(const PelkoProtocol::ShipBackhomeRsp& answer);
    void OnMoorExpandRsp();
    void OnMoorAccelerateRsp(int berthId);  // this berth is finished

    // --- Windows.

    void ShowMoorDialog(const PelkoProtocol::MoorPos& berth);
    void ShowShipSelect(uint16_t berthId);  // lets the player choose a ship to moor there
    void ShowMoorNpcSelectDialog(const PelkoProtocol::MoorPos& berth, const std::vector<int>& crew);
    void crewChosen(const std::vector<int>& crew);
    void ShowMoorNoteDialog(bool show, engine::Point place);

private:
    void runClock();  // while a berth's time runs
    void tick();
    void drawBerth(int berthId);

    MoorData data_;
    moorTimesStruct times_;
    Timer clock_;
    engine::Ref<MoorDialog> dialog_;
    engine::Ref<ShipSelectDialog> shipSelect_;
    engine::Ref<MoorNpcSelectDialog> crewSelect_;
    engine::Ref<MoorNoteDialog> note_;
};

inline MoorMgr* berths() {
    return MoorMgr::GetInstance();
}
