#pragma once

#include "Classes/funcmodules/MapItemModule/TownNeighbour.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

class MapItemLayer;
struct tagBuilding_Client;

// What stands beside the land of the town on screen. Its feature calls `dataCame` whenever it knows more about it,
// even before the buildings stand. Everything is always made anew, by `build`.
class BesideTown : public engine::Object, public TownNeighbour {
public:
    bool init();

    void townLoaded(uint64_t) override;
    void removeAll() override;
    void placeAgain() override;
    void forget() { knownTown_ = 0; }  // its data, with the account

protected:
    virtual void build() = 0;
    virtual void clear();
    // Another level opens more of it. A friend's town doesn't change with the player's.
    virtual void playerRose() { placeAgain(); }
    // One second of all constructions and earnings. False when nothing runs.
    virtual bool countDown() = 0;

    void dataCame(int visitedLevel);  // 0: as before
    bool isLoaded() const { return isLoaded_; }
    void startClock();
    void buildAfterCountDown() { isOutdated_ = true; }

    static bool isAtHome();
    int ownersLevel() const;
    static int landWidth();
    static engine::Point rightCorner();  // of the land
    static MapItemLayer* itemLayer();
    static const tagBuilding_Client* buildingRow(int id);
    static bool passSecond(uint32_t& left);  // false when it was the last one

private:
    bool isKnown() const;
    void tick(engine::Object*);
    void levelChanged(engine::Object*);

    uint64_t knownTown_ = 0;  // whose data came last
    int visitedLevel_ = 0;
    int clock_ = -1;
    bool isLoaded_ = false, isOutdated_ = false;
};
