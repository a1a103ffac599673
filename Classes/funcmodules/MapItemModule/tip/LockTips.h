#pragma once

#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"

struct tagMall_Client;

// Tips that tell what it takes until something beside the land can be built.

// What a mall needs, a line each, and what of it the player still lacks: empty when it is nothing.
std::string neededForMall(const tagMall_Client& mall);
std::string missingForMall(const tagMall_Client& mall);
std::string neededForShowroom();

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
