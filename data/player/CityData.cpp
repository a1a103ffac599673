/*
 * Keeps copies of the town's buildings, their extra properties and the help list, and answers
 * questions about them. Buildings and extras are separate lists tied together by the sequence
 * number, so adding and deleting handle both. The mansion is held a second time on its own: only
 * setBuildingInfo takes it from the list, and later changes to the list don't reach it.
 */
#include "data/player/CityData.h"

#include <algorithm>

#include "data/ConfigMgr.h"
#include "data/tables/BuildingConfigData.h"

using PelkoProtocol::BuildingExtraProp;
using PelkoProtocol::Help;
using PelkoProtocol::OneBuildingInfo;
using PelkoProtocol::StageInfo;

namespace {

template <class T, class Matches>
void eraseFirst(std::vector<T>& list, Matches matches) {
    const auto found = std::ranges::find_if(list, matches);
    if (found != list.end()) list.erase(found);
}

}  // namespace

void CityData::setBuildingInfo(const OneBuildingInfo* buildings, int count, const BuildingExtraProp* extras,
                               int extraCount) {
    // Leaves before the extras too, so the two lists are replaced together or not at all.
    if (!buildings) return;
    buildings_.assign(buildings, buildings + count);
    for (const OneBuildingInfo& building : buildings_) {
        // When the list has no mansion, the one known before stays.
        if (building.dwID == mansionId) mansion_ = building;
    }
    // Without extras both ends of the range are null, which empties the list.
    extras_.assign(extras, extras ? extras + extraCount : nullptr);
}

void CityData::setHelpInfo(const Help* helps, int count) {
    if (helps) helps_.assign(helps, helps + count);
}

// The pointer goes straight into the vector and holds only until buildings are added or removed.
OneBuildingInfo* CityData::find(uint32_t seq) {
    const auto found = std::ranges::find(buildings_, seq, &OneBuildingInfo::dwSeq);
    return found == buildings_.end() ? nullptr : &*found;
}

void CityData::addBuildingInfo(const OneBuildingInfo& building, const BuildingExtraProp* extra) {
    if (OneBuildingInfo* known = find(building.dwSeq)) {
        // Saved first, because the assignment overwrites the whole record, level included.
        const uint16_t level = known->wLevel;
        *known = building;
        known->wLevel = level;
    } else {
        buildings_.push_back(building);
    }
    // Extras are taken only with a number that isn't zero and matches the building's own.
    if (!extra || !extra->iSeq || static_cast<uint32_t>(extra->iSeq) != building.dwSeq) return;
    const auto known = std::ranges::find(extras_, extra->iSeq, &BuildingExtraProp::iSeq);
    // Both branches have to be void, as push_back is, hence the cast.
    known == extras_.end() ? extras_.push_back(*extra) : void(*known = *extra);
}

bool CityData::updateBuildingState(uint32_t seq, int state, uint32_t attachId, uint32_t leftTime) {
    OneBuildingInfo* building = find(seq);
    if (!building) return false;
    building->bState = static_cast<uint8_t>(state);
    building->dwAttachID = attachId;
    building->dwLeftTime = leftTime;
    return true;
}

void CityData::deleteBuildingInfo(uint32_t seq) {
    eraseFirst(buildings_, [seq](const OneBuildingInfo& each) { return each.dwSeq == seq; });
    // The extras go as well, or a later building with this number would inherit them.
    eraseFirst(extras_, [seq](const BuildingExtraProp& each) { return static_cast<uint32_t>(each.iSeq) == seq; });
}

// A building for which both numbers match still counts once.
int CityData::getBuildingCountById(uint32_t id) const {
    return static_cast<int>(std::ranges::count_if(
        buildings_, [id](const OneBuildingInfo& each) { return each.dwID == id || each.dwAttachID == id; }));
}

int CityData::getBuildingCountByMainClass(int mainClass) const {
    const auto& table = config<BuildingConfigData>();
    return static_cast<int>(std::ranges::count_if(buildings_, [&](const OneBuildingInfo& each) {
        const tagBuilding_Client* building = table.getBuildingConfigByID(static_cast<int>(each.dwID));
        // A building that the table doesn't know belongs to no class and is left out.
        return building && building->bMainClass == mainClass;
    }));
}

void CityData::updateStageInfo(const StageInfo* stage, bool visited) {
    if (stage) (visited ? visitedStage_ : ownStage_) = *stage;
}
