/*
 * Holds the planes and plane parts of the hangar, along with its capacity and landing counts.
 * `setData()` replaces everything and sorts the planes, and the update methods then change single
 * entries, found by the plane's `dwIdx` or the part's id. An entry that isn't found is left alone.
 */
#include "Classes/funcmodules/PlaneModule/HangarData.h"

#include <algorithm>
#include <tuple>

#include "data/ConfigMgr.h"
#include "data/tables/PlaneConfigData.h"

using PelkoProtocol::Plane;
using PelkoProtocol::PlanePart;

void PlaneData::setData(const Plane& data) {
    // `kind` says which of the two records counts. The other one keeps whatever it held.
    kind = PLANE_SELECT_PLANE;
    plane = data;
}

void PlaneData::setData(const PlanePart& data) {
    kind = PLANE_SELECT_PART;
    part = data;
}

const tagPlaneQuality_Client* PlaneData::getQualityConfig() const {
    return config<PlaneConfigData>().getQualityCfgByID(static_cast<int>(plane.dwID));
}

// A plane without a quality row gives null here and in `getLevelConfig()`, so callers have to
// check.
const tagPlaneResource_Client* PlaneData::getResConfig() const {
    const auto* quality = getQualityConfig();
    return quality ? config<PlaneConfigData>().getPlaneResCfgByID(quality->dwResID) : nullptr;
}

const tagPlaneLevel_Client* PlaneData::getLevelConfig() const {
    const auto* quality = getQualityConfig();
    return quality ? config<PlaneConfigData>().getLevelCfgByID(quality->dwGrade, plane.wLevel) : nullptr;
}

// Puts parts first, by rising id, and then planes, by falling grade and level. Grade 3 at level 2
// gives (1, -3, -2) and so comes before grade 3 at level 1, which gives (1, -3, -1). A plane
// without a quality row counts as grade 0. Both returns must have the same tuple type, and the
// grade is widened before it is negated so that an unsigned value can't wrap.
bool SelectionPlaneCompare::operator()(const PlaneData& a, const PlaneData& b) const {
    const auto place = [](const PlaneData& data) {
        if (data.kind == PLANE_SELECT_PART) return std::tuple(0, int64_t{data.part.dwPlanePartID}, 0);
        const auto* quality = data.getQualityConfig();
        return std::tuple(1, -int64_t{quality ? quality->dwGrade : 0}, -data.plane.wLevel);
    };
    return place(a) < place(b);
}

void HangarData::setData(const PelkoProtocol::FetchGaragePlaneRsp& hangar) {
    maxTimes_ = hangar.bMaxTimes;
    usedTimes_ = hangar.bParkTimes;
    capacity_ = hangar.stGaragePlane.wPlaneCapacity;
    planes_.resize(hangar.stGaragePlane.wNumber);
    for (size_t i = 0; i < planes_.size(); ++i) planes_[i].setData(hangar.stGaragePlane.astPlane[i]);
    // Stable, so planes of equal grade and level stay in the order of the answer.
    std::stable_sort(planes_.begin(), planes_.end(), SelectionPlaneCompare());
    const auto& parts = hangar.stGaragePlanePart;
    parts_.assign(parts.astPlanePart, parts.astPlanePart + parts.wPartNum);
}

PlaneData* HangarData::find(uint32_t index) {
    const auto plane = std::ranges::find(planes_, index, [](const PlaneData& data) { return data.plane.dwIdx; });
    return plane == planes_.end() ? nullptr : &*plane;
}

const PlaneData* HangarData::getPlaneByIndex(int index) const {
    // The cast only shares the search: `find()` changes nothing, and the result is handed out as
    // const.
    return const_cast<HangarData*>(this)->find(static_cast<uint32_t>(index));
}

std::vector<PlaneData> HangarData::GetFreePlaneData() const {
    std::vector<PlaneData> free;
    std::ranges::copy_if(planes_, std::back_inserter(free),
                         [](const PlaneData& data) { return !data.plane.bState; });
    return free;
}

void HangarData::UpdatePlane(const Plane& plane) {
    // The plane keeps its place in the list even if its level has changed, as sorting is done only
    // in `setData()`.
    if (PlaneData* held = find(plane.dwIdx)) held->plane = plane;
}

void HangarData::UpdatePlaneState(uint32_t index, uint8_t state) {
    if (PlaneData* held = find(index)) held->plane.bState = state;
}

void HangarData::DelPlane(int index) {
    // The distance from the start of the vector turns the pointer into an iterator. Pointers to
    // this plane and those after it are invalid afterwards.
    if (PlaneData* held = find(static_cast<uint32_t>(index)))
        planes_.erase(planes_.begin() + (held - planes_.data()));
}

void HangarData::UpdatePlanePart(int id, int used) {
    const auto part = std::ranges::find(parts_, static_cast<uint32_t>(id), &PlanePart::dwPlanePartID);
    if (part == parts_.end()) return;
    // Using up all or more removes the entry, which keeps the unsigned count from wrapping: of 5
    // parts, using 2 leaves 3, and using 5 or 6 leaves no entry.
    if (int64_t{part->dwCount} <= used) {
        parts_.erase(part);
    } else {
        part->dwCount -= used;
    }
}
