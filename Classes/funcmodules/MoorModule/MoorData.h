#pragma once

#include <vector>

#include "protocol/Ships.records.h"

enum MoorItemStatus {
    MOOR_LOCKED = 1,
    MOOR_CAN_OPEN = 2,
    MOOR_BUILDING = 3,
    MOOR_EMPTY = 4,
    MOOR_EARNING = 5,  // a ship lies here
    MOOR_FINISHED = 6  // its ship has earned all it can
};

// A berth as the map shows it.
struct MoorDataStruct {
    PelkoProtocol::MoorPos moorInfo{};
    bool isPlaceholder = false;  // not built yet
    bool isReal = false;         // built, or the next one to build

    MoorItemStatus getStatus() const;
};

// One of the goods that a moored ship has gathered.
struct MoorRewardData {
    int itemId = 0;
    int held = 0;
    int chosen = 0;  // to be collected

    bool operator==(const MoorRewardData&) const = default;
};

// The berths of the town on screen. Where one is asked for, null means that there is none.
class MoorData {
public:
    std::vector<MoorDataStruct>& GetAllMoorData() { return berths_; }
    MoorDataStruct* GetMoorDataByMoorID(int berthId);
    MoorDataStruct* GetMoorDataByShipIdx(int ship);
    static MoorDataStruct createInactiveMoorData();  // for a berth not built yet

    void SetAllMoorsData(const PelkoProtocol::MoorPosInfo& berths);
    void updateMoorData(const PelkoProtocol::MoorPos& berth);  // a new one, if need be
    void setMoorLeftTimeByID(int berthId, uint32_t seconds);
    void setMoorBuildLeftTimeByID(int berthId, uint32_t seconds);

private:
    std::vector<MoorDataStruct> berths_;
};
