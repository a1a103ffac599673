#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/funcmodules/MapItemModule/TownNeighbour.h"
#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

class MapItemLayer;
struct tagBuilding_Client;

// The base for things of one kind beside the town's land, such as ports or parking lots. The feature that they
// belong to calls `dataCame` when it has got new data, which may be before the town's buildings are there. Every
// change makes all of them anew, by `build`.
class BesideTown : public engine::Object, public TownNeighbour {
public:
    bool init();

    void townLoaded(uint64_t) override;
    void removeAll() override;
    void placeAgain() override;
    void forget() { knownTown_ = 0; }  // for a logout: the data belongs to the account

protected:
    virtual void build() = 0;
    virtual void renew() = 0;  // builds anew; what every change calls
    virtual void clear();
    // The player has reached another level at home, which may open more of these things.
    virtual void playerRose() { placeAgain(); }
    // Counts one second of all constructions and earnings. Returns false if none is going on.
    virtual bool countDown() = 0;

    void dataCame(int visitedLevel);  // `visitedLevel` is 0 if it hasn't changed
    bool isLoaded() const { return isLoaded_; }
    void startClock();
    void buildAfterCountDown() { isOutdated_ = true; }

    int ownersLevel() const;
    static int landWidth();
    static engine::Point rightCorner();  // of the land
    static MapItemLayer* itemLayer();
    static const tagBuilding_Client* buildingRow(int id);
    static bool passSecond(uint32_t& left);  // counts one second down; false when it was the last one

private:
    bool isKnown() const;  // the data of the town on the screen has come
    void tick();
    void levelChanged(engine::Object*);

    uint64_t knownTown_ = 0;  // the player whose data came last
    int visitedLevel_ = 0;
    Timer clock_;
    bool isLoaded_ = false, isOutdated_ = false;
};
