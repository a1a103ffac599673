#pragma once

#include <cstdint>
#include <vector>

#include "Classes/funcmodules/FriendsModule/Friends.records.h"

// A player in any list of friends or neighbours.
struct friendInfo {
    uint64_t uid = 0;
    uint16_t level = 0;
    bool isPlatformFriend = false;
    bool isBothWay = false;  // a game friend who has added the player, too
    bool goMark = false;
    bool helped = false;  // the player has helped, sailed, flown there today
    bool sailed = false;
    bool planeTaken = false;
    bool canCollectLove = false;
    bool editing = false;  // the row shows its delete button
    int32_t distance = 0;  // of neighbours
    int32_t prosperity = 0;
    uint16_t vipLevel = 0;
    uint32_t lastLoginTs = 0;
    uint8_t biggestMallId = 0;  // 0 without a mall
    bool hasDisplay = false;

    static friendInfo of(const PelkoProtocol::AppFriendGameInfo& row);
    // A row for a player of whom only these two are known. Bit n of the state is for FRIENDSTATE_TYPE n.
    static friendInfo of(uint64_t uid, uint8_t state);
    // Returns false if the mark was set so already, or if it is one that can't be set.
    bool setMark(int mark, bool set);  // FRIENDSTATE_TYPE
};

// What stands first in a list of friends.
enum SORT_TYPE {
    SORT_PROSPERITY = 0,
    SORT_LEVEL = 1,
    SORT_PLATFORM_FRIENDS = 2,
    SORT_BOTH_WAYS = 3,
    SORT_HAS_LOVE = 4,
    SORT_HELPED = 5,
    SORT_LAST_LOGIN = 6,
};

// The pages of the friends dialog.
enum MENU_TYPE_FRIEND_DIALOG {
    FRIEND_PAGE_PLATFORM = 1,
    FRIEND_PAGE_GAME = 2,
    FRIEND_PAGE_NEARBY = 3,
    FRIEND_PAGE_BLACK_LIST = 4,
};

// An unknown `order` leaves the list as it is.
void sortFriendList(std::vector<friendInfo>& friends, int order);

const friendInfo* findFriend(const std::vector<friendInfo>& friends, uint64_t uid);  // null without one
