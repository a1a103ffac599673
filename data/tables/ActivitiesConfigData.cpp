/*
 * Loads the activities and copies out those of one type that run on the player's current server.
 */
#include "data/tables/ActivitiesConfigData.h"

#include "data/player/DataManager.h"
#include "engine/core/Log.h"

int ActivitiesConfigData::Load() {
    const int code = activities_.load();
    if (code) engine::log("%d", code);
    return code ? -1 : 0;
}

std::vector<tagActivities_Client> ActivitiesConfigData::getActCfgByType(int type) const {
    const int server = DataManager::getInstance()->getCurServerId();
    std::vector<tagActivities_Client> found;
    for (const auto& activity : activities_.byKey()) {
        // A bServerID of 0 means every server: on server 3, rows with 0 or 3 pass and one with 4
        // does not.
        const bool isHere = !activity.bServerID || activity.bServerID == server;
        if (activity.dwType == type && isHere) found.push_back(activity);
    }
    return found;
}
