#pragma once

#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"

// What it takes until something beside the land can be built. These stay until the player taps elsewhere.

bool isLevelTooLow(int neededLevel);
// Why such a place stays locked: the player's level, or the one before it, which isn't built yet.
std::string whyLocked(int neededLevel);

class PortItemTxtTip : public ParkingItemTxtTip {
public:
    static PortItemTxtTip* getInstance();
    void show(uint32_t port);
    using ParkingItemTxtTip::show;
};

class MoorItemTxtTip : public ParkingItemTxtTip {
public:
    static MoorItemTxtTip* getInstance();
    void show(uint32_t berth);
    using ParkingItemTxtTip::show;
};
