#pragma once

#include <cstdint>

// What stands or walks in the town beside its buildings: walkers, the stage, ports, moorings, planes, parking
// lots, entrances. Each kind's manager registers itself with `MapItemMgr::addNeighbour`.
class TownNeighbour {
public:
    virtual ~TownNeighbour() = default;
    virtual void townLoaded(uint64_t /*visitedUid*/) {}  // called when its buildings stand; 0: the player's own
    virtual void showTopTips(bool) {}
    virtual void setTopTipScale(float) {}
    virtual void setShown(bool) {}  // hidden in the flat view and while the player edits
    virtual void placeAgain() {}    // called when the owned area has grown
    virtual void removeAll() {}     // called when another town comes
};
