#pragma once

#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"

struct tagMall_Client;

// Tips that tell what it takes until something beside the land can be built.

bool isLevelTooLow(int neededLevel);
// Tells why such a place is locked: the player's level is too low, or the place before it isn't built yet. In
// other towns he needn't know more than that it is.
std::string whyLocked(int neededLevel);
// What the player still lacks for a mall, and for the showroom: a line each, empty when it is nothing.
std::string missingForMall(const tagMall_Client& mall);
std::string missingForShowroom();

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
