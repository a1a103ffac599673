#pragma once

#include "Classes/funcmodules/MapItemModule/tip/BaseItemTip.h"

// What a balloon says. Where it shows a player's head, he is the one who did it.
enum BalloonStyle {
    BALLOON_NONE = 0,
    BALLOON_SUPPLY = 1,
    BALLOON_OUTPUT = 2,
    BALLOON_OUTPUT_HELP_OFFERED = 3,
    BALLOON_OUTPUT_HELPED = 4,
    BALLOON_FRIEND = 5,  // a friend's head, with hearts to collect or the sign of a request
    BALLOON_PARKED_CAR = 6,
    BALLOON_STEAL_CAR = 7,
    BALLOON_STAGE = 8,
    BALLOON_DANCER = 9,  // his head alone
    BALLOON_WATER_MONEY_TREE = 10,
    BALLOON_RED_PACKET = 11,
    BALLOON_CLOSE_ACTION = 12,
    BALLOON_PORT = 14,
    BALLOON_SAILING = 15,
    BALLOON_SAIL_PROFIT = 16,
    BALLOON_SAIL_PROFIT_OF_FRIEND = 17,
    BALLOON_SHIP_SEAT = 18,
    BALLOON_PASSENGER = 19,
    BALLOON_CAN_HELP = 20,
    BALLOON_HELP_OFFERED = 21,
    BALLOON_HELPED = 22,
    BALLOON_HEARTS = 23,
    BALLOON_MOOD = 24,  // a resident's
    BALLOON_DANCE = 25,
    BALLOON_EMPTY_LOT = 26,
    BALLOON_EMPTY_BERTH = 27,
    BALLOON_MOORED_SHIP = 28,
    BALLOON_MOORING_PROFIT = 29,
    BALLOON_EMPTY_APRON = 30,
    BALLOON_PLANE_DONE = 31,  // its time is over
    BALLOON_PLANE = 32,
    BALLOON_PLANE_FULL = 33,
    BALLOON_PLANE_LOCKED = 34,
    BALLOON_TOUR_CAN_HELP = 35,
    BALLOON_TOUR_HELPED = 36,
    BALLOON_TOUR_REWARD = 37,
};

// The balloon that floats above a map item and tells at a glance what can be done there. An image keeps one, puts
// it above its picture and asks it for a style.
class TopTip : public engine::Node {
public:
    static TopTip* create() { return engine::make<TopTip>(); }

    // What value, count and flag say depends on the style; `uid` is the player whose head it shows. A style
    // without a balloon shows nothing.
    void Show(int style, engine::Node* owner, int value, uint64_t uid, int count, bool flag);
    void Reset();
    void Close();            // removes the balloon, and the tip from its owner
    engine::Size GetSize();  // nothing without a balloon
    // Whether a finger at this point of the item layer is on it.
    bool isUnder(engine::Point point);

private:
    engine::Ref<BaseItemTip> balloon_;
};
