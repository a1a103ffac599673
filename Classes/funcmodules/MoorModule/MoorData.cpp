/*
 * Holds the berth records of one town and derives from each record the state of its berth. A full
 * list replaces everything, while a single record overwrites the berth of the same number or is
 * appended. The lookups return pointers into the list, so these hold only until it is refilled or
 * grows.
 */
#include "Classes/funcmodules/MoorModule/MoorData.h"

#include <algorithm>

using PelkoProtocol::MoorPos;

namespace {
constexpr uint16_t noBerthYet = 99;
}  // namespace

MoorItemStatus MoorDataStruct::getStatus() const {
    // MOOR_CAN_OPEN needs both flags: createInactiveMoorData() sets only isPlaceholder, so its
    // berth counts as locked until isReal is set as well.
    if (!isReal) return MOOR_LOCKED;
    if (isPlaceholder) return MOOR_CAN_OPEN;
    if (moorInfo.dwBldLeftTime) return MOOR_BUILDING;
    if (!moorInfo.dwShipIdx) return MOOR_EMPTY;
    return moorInfo.dwLeftTime ? MOOR_EARNING : MOOR_FINISHED;
}

MoorDataStruct* MoorData::GetMoorDataByMoorID(int berthId) {
    const auto berth =
        std::ranges::find_if(berths_, [berthId](const auto& held) { return held.moorInfo.wPosID == berthId; });
    return berth == berths_.end() ? nullptr : &*berth;
}

MoorDataStruct* MoorData::GetMoorDataByShipIdx(int ship) {
    // Index 0 means that no ship lies there, so asking for 0 finds a berth without one.
    const auto berth = std::ranges::find_if(
        berths_, [ship](const auto& held) { return held.moorInfo.dwShipIdx == static_cast<uint32_t>(ship); });
    return berth == berths_.end() ? nullptr : &*berth;
}

MoorDataStruct MoorData::createInactiveMoorData() {
    MoorDataStruct berth{.isPlaceholder = true};
    berth.moorInfo.wPosID = noBerthYet;
    return berth;
}

void MoorData::SetAllMoorsData(const PelkoProtocol::MoorPosInfo& berths) {
    berths_.clear();
    for (uint32_t i = 0; i < berths.dwNumber; ++i)
        berths_.push_back({.moorInfo = berths.astMoorPos[i], .isReal = true});
}

void MoorData::updateMoorData(const MoorPos& berth) {
    if (MoorDataStruct* held = GetMoorDataByMoorID(berth.wPosID)) {
        // Only the record is replaced; the two flags stay as they were.
        held->moorInfo = berth;
    } else {
        berths_.push_back({.moorInfo = berth, .isReal = true});
    }
}

void MoorData::setMoorLeftTimeByID(int berthId, uint32_t seconds) {
    if (MoorDataStruct* held = GetMoorDataByMoorID(berthId)) held->moorInfo.dwLeftTime = seconds;
}

void MoorData::setMoorBuildLeftTimeByID(int berthId, uint32_t seconds) {
    if (MoorDataStruct* held = GetMoorDataByMoorID(berthId)) held->moorInfo.dwBldLeftTime = seconds;
}
