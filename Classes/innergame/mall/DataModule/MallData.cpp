/*
 * Keeps the player's malls up to date from the server's answers. malls_ is the short list of all
 * malls, with untilOpen_ counting down their build times, and contents_ holds the full picture of
 * malls already entered. Prosperity and prestige level stand in both and are written together.
 * Changes to shelves and decorations find their thing by its sequence number, and whatever isn't
 * found is skipped.
 */
#include "Classes/innergame/mall/DataModule/MallData.h"

#include <span>

#include "Classes/framework/SoundManager.h"
#include "data/ConfigMgr.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Events.h"
#include "rules/MallRules.h"

using namespace PelkoProtocol;

namespace {

// The pointer leads into the vector itself, so use it at once: adding or erasing things can make
// it invalid.
template <class Thing>
Thing* findBySeq(std::vector<Thing>& things, int seq) {
    const auto found = std::ranges::find(things, seq, &Thing::wSeq);
    return found == things.end() ? nullptr : &*found;
}

template <class Thing>
void eraseBySeq(std::vector<Thing>& things, int seq) {
    const auto found = std::ranges::find(things, seq, &Thing::wSeq);
    if (found != things.end()) things.erase(found);
}

}  // namespace

// Stores the new values before firing, so listeners read them. From level 0 to 5 only the common
// event fires; from 5 to 6 the level event and the sound follow.
void MallData::updateMallCommValue(const MallBaseInfo& values) {
    const int old = shared_.bMallLevel;
    shared_ = values;
    fire("EVENT_MALL_COMMON_VALUE_CHANGE");
    if (!old || old == values.bMallLevel) return;  // the first level that comes is no news
    fire("EventMallLevelUpChange");
    SoundManager::GetInstance()->PlayEffect("sound/OfficeUpgrade.mp3");
}

// --- All malls.

void MallData::setVecMallBuildingInfo(const MallList& malls) {
    malls_.assign(malls.astSimpleMall, malls.astSimpleMall + malls.bNumber);
    // Countdowns start afresh with the list, so none is left from a mall that is no longer in it.
    untilOpen_.clear();
    for (const SimpleMall& mall : malls_) untilOpen_[mall.bMallID].start(static_cast<int>(mall.dwLeftBuildTime));
    // A mall already chosen stays. Otherwise the last open one in the list wins: with malls 1 and
    // 2 open and 3 still being built, it is 2.
    if (lastMall_) return;
    for (const SimpleMall& mall : malls_) {
        if (!mall.dwLeftBuildTime) lastMall_ = mall.bMallID;
    }
}

void MallData::updateOneMallAfterOpen(const SimpleMall& mall) {
    // A mall that is already listed keeps its entry and its countdown.
    if (getBranchMallDataByMallID(mall.bMallID)) return;
    malls_.push_back(mall);
    untilOpen_[mall.bMallID].start(static_cast<int>(mall.dwLeftBuildTime));
}

void MallData::updateOneMallAfterQuickBuild(int mallId) {
    const auto found = std::ranges::find(malls_, mallId, &SimpleMall::bMallID);
    if (found != malls_.end()) found->dwLeftBuildTime = 0;
    // Without this, countDown() would write the remaining time back over the 0 just set.
    untilOpen_.erase(mallId);
    if (!lastMall_) lastMall_ = mallId;
}

// Copies the time left from the countdowns into the list, which is why getters call it before they
// read. A mall without a countdown keeps its value. If no mall has been chosen yet, the first one
// found open becomes lastMall_.
void MallData::countDown() {
    for (SimpleMall& mall : malls_) {
        const auto until = untilOpen_.find(mall.bMallID);
        if (until != untilOpen_.end()) mall.dwLeftBuildTime = static_cast<uint32_t>(until->second.left());
        if (!lastMall_ && !mall.dwLeftBuildTime) lastMall_ = mall.bMallID;
    }
}

// --- What stands in them.

void MallData::updateMyMallBaseValue(const MallOneBaseInfo& values) {
    if (MallInfo* mall = getMyMallInfoByID(values.bMallID)) {
        // The old level must be read before base is replaced. When updateMyMallInfo calls this,
        // base already holds the new values, so no prestige event fires.
        const int old = mall->base.bPrestigeLevel;
        mall->base = values;
        if (old != values.bPrestigeLevel) fire("EVENT_MALL_PRESTIGE_LEVEL_CHANGE");
    }
    for (SimpleMall& mall : malls_) {
        if (mall.bMallID != values.bMallID) continue;
        mall.iProsperity = values.iProsperity;
        mall.bPrestigeLevel = values.bPrestigeLevel;
    }
    fire("EVENT_ONE_MALL_BASE_VALUE_CHANGE");
}

// Writes just the three luxury fields and leaves the rest of base as it was. The event fires even
// if the mall hasn't been entered.
void MallData::updateMyMallLuxuryValue(const MallLuxury_Notify& values) {
    if (MallInfo* mall = getMyMallInfoByID(values.bMallID)) {
        mall->base.iHistoryMaxLuxury = values.iHistoryMaxLuxury;
        mall->base.iHistoryMaxLuxuryLevel = values.iHistoryMaxLuxuryLevel;
        mall->base.iCurrentLuxury = values.iCurrentLuxury;
    }
    fire("EVENT_ONE_MALL_BASE_VALUE_CHANGE");
}

void MallData::updateMallExpandOrder(int mallId, uint8_t order) {
    if (MallInfo* mall = getMyMallInfoByID(mallId)) mall->expandOrder = order;
}

// The item's config type decides between shelf and decoration; other types are ignored. A sequence
// number already in that list is not added twice, so a repeated answer does no harm. A new shelf
// starts at level 1.
void MallData::addMallMapItem(int mallId, uint16_t seq, int itemId, MallItemPosInfo position) {
    MallInfo* mall = getMyMallInfoByID(mallId);
    const auto* item = config<MallConfigData>().GetItemConfigByID(itemId);
    if (!mall || !item) return;
    if (item->bType == mall::SHELF && !findBySeq(mall->shelves, seq)) {
        mall->shelves.push_back({.wSeq = seq, .iID = itemId, .bLevel = 1, .stPosition = position});
    } else if (item->bType == mall::DECORATION && !findBySeq(mall->decorations, seq)) {
        mall->decorations.push_back({.wSeq = seq, .iID = itemId, .stPosition = position});
    }
}

void MallData::deleteMallMapItemBySeq(int mallId, int seq) {
    MallInfo* mall = getMyMallInfoByID(mallId);
    if (!mall) return;
    // The number alone doesn't tell the kind of thing, so both lists are searched.
    eraseBySeq(mall->shelves, seq);
    eraseBySeq(mall->decorations, seq);
}

void MallData::updateMallItemMoveInfo(int mallId, const MallMoveRsp& moves) {
    MallInfo* mall = getMyMallInfoByID(mallId);
    if (!mall) return;
    for (const auto& move : std::span(moves.astMallMoveItemInfo, moves.bNumber)) {
        if (auto* shelf = findBySeq(mall->shelves, move.wSeq)) shelf->stPosition = move.stMallItemPosInfo;
        if (auto* thing = findBySeq(mall->decorations, move.wSeq)) thing->stPosition = move.stMallItemPosInfo;
    }
}

// Null both for a mall not entered and for an unknown shelf, so callers need just one check.
MallShelf* MallData::findShelf(int mallId, int seq) {
    MallInfo* mall = getMyMallInfoByID(mallId);
    return mall ? findBySeq(mall->shelves, seq) : nullptr;
}

// Takes over the goods as well as their number, since a restocked shelf may hold something else
// than before.
void MallData::setShelfGoodsNum(const AutoGoodsRsp& restocked) {
    const ChangeShelfInfo& changes = restocked.stChangeShelfInfo;
    for (const auto& change : std::span(changes.astMallSimpleShelf, changes.wNumber)) {
        MallShelf* shelf = findShelf(restocked.bMallID, change.wSeq);
        if (!shelf) continue;
        shelf->iGoodsID = change.iGoodsID;
        shelf->wGoodsNumber = change.wGoodsNumber;
    }
}

void MallData::setItemLevel(const UpgradeItemRsp& upgraded) {
    MallShelf* shelf = findShelf(upgraded.bMallID, upgraded.wItemSeq);
    if (!shelf) return;
    // The answer carries the goods along with the level, and all three change together.
    shelf->bLevel = upgraded.bItemLevel;
    shelf->iGoodsID = upgraded.iGoodsID;
    shelf->wGoodsNumber = upgraded.wGoodsNumber;
}

void MallData::setShelfSkin(int mallId, int seq, int skinId) {
    if (MallShelf* shelf = findShelf(mallId, seq)) shelf->iSkinID = skinId;
}
