/*
 * Asks for the snapshots of a list's players in one request instead of one per row. Each override
 * lets ListLayer do its part first, because askForUnknown reads the visible rows afterwards and
 * sends the uids for which HeadMgr has no snapshot. While the list is on stage, the event
 * "hasfetchsnapinfo" leads to fillKnown, which fills the rows again.
 */
#include "Classes/middle/headMgr/PeopleList.h"

#include <algorithm>

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "engine/core/Events.h"

void PeopleList::reload() {
    ListLayer::reload();
    askForUnknown();
}

void PeopleList::refresh(int rowsBefore) {
    ListLayer::refresh(rowsBefore);
    askForUnknown();
}

void PeopleList::returnTo(float scrolledBy) {
    ListLayer::returnTo(scrolledBy);
    if (scrolledBy != 0) askForUnknown();  // it has asked for those at the beginning
}

void PeopleList::onEnter() {
    ListLayer::onEnter();
    EventDispacher::getInstance()->addEvent(this, &PeopleList::fillKnown, "hasfetchsnapinfo");
}

void PeopleList::onExit() {
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    ListLayer::onExit();
}

void PeopleList::askForUnknown() {
    std::vector<uint64_t> unknown;
    // With asksBefore_ at 3 and row 2 the first in view, 2 - 3 gives -1, which is raised to row 0.
    const int first = std::max(getTableView()->firstVisibleRow() - asksBefore_, 0);
    for (int row = first; row <= getTableView()->lastVisibleRow(); ++row) {
        const uint64_t player = playerAt(row);
        if (player && !HeadMgr::getInstance()->getPlayerInfo(player)) unknown.push_back(player);
    }
    if (!unknown.empty()) friends()->SendSnapRequest(unknown);
}
