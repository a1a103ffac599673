/*
 * Adapts the town's view to each change of the layout operation: grid, marks, tips, neighbours and
 * walkers. The constructor subscribes statusChanged to "changeLayoutOperation", and that sorts the
 * new status with two nested tests, isPlacing and the wider isEditing.
 */
#include "Classes/funcmodules/MapItemModule/MapItemStatusController.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "engine/core/Events.h"

namespace {

bool isPlacing(int status) {
    return status == OPERATION_EDIT_ITEM || status == OPERATION_PLACE_FROM_SHOP ||
           status == OPERATION_PLACE_FROM_BAG || status == OPERATION_LAYOUT_SAVE ||
           status == OPERATION_LAYOUT_PLACE;
}

}  // namespace

bool MapItemStatusController::isEditing(int status) {
    return isPlacing(status) || status == OPERATION_EDIT_MANY;
}

MapItemStatusController::MapItemStatusController() {
    EventDispacher::getInstance()->addEvent(this, &MapItemStatusController::statusChanged,
                                            "changeLayoutOperation");
}

void MapItemStatusController::statusChanged(engine::Object* payload) {
    const auto* data = dynamic_cast<EventTypes::EventLayoutOperationData*>(payload);
    if (!data) return;
    constexpr int questMovesBuildings = 35;  // done by taking one in hand, not by placing a new one
    const int status = data->status;
    // OPERATION_EDIT_MANY is editing without placing: walkers and neighbours disappear, but there
    // is no grid, and the marks under a building are hidden.
    const bool placing = isPlacing(status), editing = isEditing(status);
    MapMgr* map = MapMgr::GetInstance();
    MapItemMgr* items = townItems();
    map->ShowMapGrid(placing);
    if (!placing) map->HideItemBottom();
    // By force, since a balloon may have come, or gone, by itself meanwhile.
    items->showMapItemsTop(!editing, editing || status == OPERATION_NORMAL);
    items->setNeighboursShown(!editing);
    if (editing) {
        items->removePeople();
    } else {
        // Hearts are given out only in a visited town, hence 0.
        items->createPeople(0);
        // Outside editing nothing may stay in hand, or a tap on that building would be ignored.
        townScene()->setSelectedItem(nullptr);
    }
    if (status == OPERATION_EDIT_ITEM) quests()->SendFinishCondRequest(questMovesBuildings);
}
