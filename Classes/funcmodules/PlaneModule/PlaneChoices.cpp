/*
 * Fills in the quantity window for two cases: parts to be used up for a plane's experience, and
 * goods to be loaded onto a flight. Each function copies what the window is to show and adds a
 * callback for the number picked. Picked parts are only noted in PlaneMgr, whereas goods go out at
 * once as a request.
 */
#include "Classes/funcmodules/PlaneModule/PlaneChoices.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/ConfigMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/PlaneConfigData.h"

namespace {

void takeParts(int itemId, int number) {
    planes()->chooseMaterial({.kind = PLANE_SELECT_PART, .itemId = itemId, .count = number});
}

void load(int flight, int itemId, int number) {
    DataManager* data = DataManager::getInstance();
    // Looked up when the player confirms, not when the window opens, so a window that stays open
    // follows the flight's present plane.
    const uint32_t plane = planes()->getTourApronData()->getPlaneIdxByAirFlight(static_cast<uint32_t>(flight));
    if (data->isAtHome()) {
        planes()->sendPlaneLoadGoodsReq(plane, itemId, number);
    } else {
        // In a friend's town the request also names that town's owner, with 0 as the password.
        planes()->sendHelpLoadReq(data->getCurrentUid(), plane, itemId, number, 0);
    }
}

}  // namespace

QuantityChoice planePartsChoice(const PelkoProtocol::AcceInfo& parts) {
    const int id = static_cast<int>(parts.dwAcceID);
    QuantityChoice choice{.itemId = id,
                          .count = static_cast<int>(parts.dwCount),
                          .stockTitle = gameText(texts::atMost),
                          .deed = texts::choose};
    if (const auto* row = config<PlaneConfigData>().getPartCfgByID(id)) {
        choice.name = row->szName;
        choice.value = row->dwExp;
    }
    // Captures the id by value, since `parts` may be gone by the time the window calls this.
    choice.take = [id](int number) { takeParts(id, number); };
    return choice;
}

QuantityChoice tourGoodsChoice(const PelkoProtocol::AcceInfo& goods, int flight, int step) {
    constexpr int textLoad = 1314, textFitting = 1302;
    const int id = static_cast<int>(goods.dwAcceID), count = static_cast<int>(goods.dwCount);
    return {.itemId = id,
            .count = count,
            .step = step,
            .name = PelkoUtil::getNameByItemID(id),
            .stockTitle = gameText(textFitting),
            .valueTitle = "",
            .totalTitle = "",
            .deed = textLoad,
            .take = [flight, id](int number) { load(flight, id, number); },
            .staysOpen = true};
}
