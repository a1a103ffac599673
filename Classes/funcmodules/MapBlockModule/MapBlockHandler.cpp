/*
 * Sends the request to enlarge the town's land and applies the server's answer: new map size
 * first, then the dialog, the items outside the land and an event for other listeners.
 */
#include "Classes/funcmodules/MapBlockModule/MapBlockHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;

namespace {

constexpr uint8_t expand = 1;  // the only command of these messages

// The map gets its new size before the outside items are moved, since their places depend on it.
void onExpand(const ExpandMap_Response& answer) {
    const auto& land = answer.stResponseParam.stExpandResponseParam;
    MapBlockMgr::GetInstance()->resetData(land.iNewLength, land.iNewWidth, land.iExpandMapMaxIndex);
    MapBlockMgr::GetInstance()->showExpandDialog();
    townItems()->updateOutSideItemsPosByMapBlockChanged();
    fire("EVENT_EXPANDMAP");
}

const Answers<ExpandMap_Response> answers{{{expand, onExpand}}};

}  // namespace

// The land changes only when the answer arrives, in onExpand.
void MapBlockHandler::SendExpandRequest(int marketId) {
    askAndWait<ExpandMap_Request>(expand, [marketId](ExpandMap_Request& request) {
        request.stRequestParam.stExpandMapExpandParam.iMarketID = marketId;
    });
}
