/*
 * Changes a town's building list in place: mills and fields go back to their waiting states, and a
 * bakery is appended when the list has none.
 */
#include "server/Lesson.h"

#include <algorithm>
#include <span>

#include "protocol/ProduceState.h"

using namespace PelkoProtocol;

void server::prepareLesson(BuildingInfo& town) {
    constexpr uint32_t mill = 530001, bakery = 530002, field = 560001;
    const std::span buildings(town.astOneBuildingInfo, town.wNumber);
    for (OneBuildingInfo& building : buildings) {
        if (building.dwID != mill && building.dwID != field) continue;
        building.bState = static_cast<uint8_t>(building.dwID == mill ? STATE_WANTS_SUPPLY : STATE_FIELD_EMPTY);
        // Otherwise what was attached, and its remaining time, would outlast the new state.
        building.dwAttachID = building.dwLeftTime = 0;
    }
    if (std::ranges::count(buildings, bakery, &OneBuildingInfo::dwID)) return;
    OneBuildingInfo& added = town.astOneBuildingInfo[town.wNumber++];
    added = {};
    // The count has grown by now: after five buildings, the new one has index 5 and number 6.
    added.dwSeq = town.wNumber;
    added.dwID = bakery;
    added.bState = static_cast<uint8_t>(STATE_WANTS_SUPPLY);
    added.wLevel = 1;
    // On the lawn in front of the first town's houses.
    added.stPos.wXPos = 68;
    added.stPos.wYPos = 76;
}
