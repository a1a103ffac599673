/*
 * A set of static calls without any state of its own: what a request needs, such as a player's id,
 * a slot index or an offset, comes in as arguments.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "Classes/funcmodules/WishlistModule/Wishlist.records.h"

// Sends the wish pool's requests, and receives the answers.
struct WishlistHandler {
    static void getWishInfo(uint64_t uid);
    static void getFriendWishInfo(int friendType);
    static void addWish(const std::vector<PelkoProtocol::CSWishInfo>& wishes);
    static void delWish(int index);
    static void awardWish(int index);
    static void achieveWish(const PelkoProtocol::CSWishInfo& wish);
    static void fetchWishSend(uint64_t uid, int offset);
    static void getAchieveCount();
};
