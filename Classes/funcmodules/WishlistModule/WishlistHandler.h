#pragma once

#include <cstdint>
#include <vector>

#include "Classes/funcmodules/WishlistModule/Wishlist.records.h"
#include "net/MsgHander.h"

// The wish pool's requests out, its answers in.
class WishlistHandler : public GamePlay::MsgHander {
public:
    WishlistHandler();
    void HanderMessage(const PelkoProtocol::CSMSG* msg) override;

    void getWishInfo(uint64_t uid);
    void getFriendWishInfo(int friendType);
    void addWish(const std::vector<PelkoProtocol::CSWishInfo>& wishes);
    void delWish(int index);
    void awardWish(int index);
    void achieveWish(const PelkoProtocol::CSWishInfo& wish);
    void fetchWishSend(uint64_t uid, int offset);
    void getAchieveCount();
};
