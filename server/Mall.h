#pragma once

#include <span>

#include "Classes/innergame/mall/MallMessages.records.h"
#include "Classes/innergame/mall/MapModule/MallMapData.h"
#include "rules/MallRules.h"
#include "server/Mall.records.h"
#include "server/People.h"
#include "server/Town.h"

namespace server {

constexpr int noWay = 13802;  // a refusal: nobody gets from the entrance to the till

int mallsOf(Call& call, const Person& person);  // how many somebody else has
int mallLevelOf(Call& call, const Person& person);
PelkoProtocol::Mall mallOf(Call& call, const Person& person, int mallId);

// What the guild's guest in this mall would buy from the player now.
struct GuildGuestWish {
    int refusal = 0;  // the reason why he buys nothing; 0 when he does
    int customer = 0, goodsType = 0, number = 0;
};
GuildGuestWish guildGuestWish(Call& call, int mallId);
int& customersWaiting(Call& call, int mallId);
uint32_t nextCustomerAt(Call& call, int mallId);
void guildGuestBought(Call& call, int mallId, int number);

// The player's malls: everything that several of their requests need.
class Malls {
public:
    explicit Malls(Call& call);

    PelkoProtocol::MallState& state() { return state_; }
    PelkoProtocol::Mall* find(int mallId);  // null while it isn't built
    static std::span<PelkoProtocol::MallShelf> shelves(PelkoProtocol::Mall& mall) {
        return {mall.astMallShelf, mall.wNumber};
    }
    static std::span<PelkoProtocol::MallSceneBaseItem> decorations(PelkoProtocol::Mall& mall) {
        return {mall.astMallSceneBaseItem, mall.wOrnamentNum};
    }
    static PelkoProtocol::MallShelf* shelf(PelkoProtocol::Mall& mall, int seq);  // null for none
    uint16_t nextSeq() { return ++state_.wLastSeq; }

    // --- Goods in store, and on the shelves.
    int goodsInStore(int goodsId) const;
    void addGoods(int goodsId, int count);
    void tellGoods();                             // tells the new counts of the goods that have changed
    void restock(PelkoProtocol::Mall& mall);      // from the store
    void tellShelves(PelkoProtocol::Mall& mall);  // all of them
    static mall::ShelfLimits limits(const PelkoProtocol::MallShelf& shelf);

    // --- The bag. An entry is bound to a mall, or to 0 for any.
    int inBag(int itemId, int mallId) const;
    void addToBag(int itemId, int mallId, int count);  // and tells the player

    // --- Levels and values.
    void addExperience(int amount);
    void addPrestige(PelkoProtocol::Mall& mall, int amount);
    void valueLuxury(PelkoProtocol::Mall& mall);  // after a change of what stands in the mall
    void collectEarnings();

private:
    PelkoProtocol::MallKitBagData* findInBag(int itemId, int mallId) const;
    void tellLevel();

    Call& call_;
    PelkoProtocol::MallState& state_;
    std::set<int> changedGoods_;
};

// The floor with what stands there, except for those that are being moved.
MallMapData mallMap(const PelkoProtocol::Mall& mall, std::span<const PelkoProtocol::MallMoveItemInfo> moved = {});
bool fitsInMall(const MallMapData& map, int itemId, const PelkoProtocol::MallItemPosInfo& position);
void standInMall(MallMapData& map, int itemId, const PelkoProtocol::MallItemPosInfo& position);

// Sends an answer that the game hasn't asked for, or that has to come before another one.
template <class Fill>
void tellMall(Call& call, int command, Fill fill) {
    PelkoProtocol::Mall_Response notice{.bCommand = static_cast<uint8_t>(command)};
    fill(notice.stParam);
    call.tell(notice);
}

// Whether one of the player's malls has shelves, and none of them has room.
bool hasFullMall(Call& call);

}  // namespace server
