// Malls: who has which, what stands there, and how their floors grow. Goods are in MallGoods.cpp, customers in
// MallService.cpp.
#include "server/Mall.h"

#include <algorithm>
#include <cstdlib>
#include <optional>
#include <random>

#include "Classes/innergame/mall/MapModule/MallPathFindingMgr.h"
#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Quests.h"
#include "server/Tables.h"

using namespace PelkoProtocol;
using server::Call;
using server::Malls;

namespace server::malls {

constexpr int lamp = 642001;

const tagMallItem_Client* itemRow(int itemId) {
    return server::tables().malls.GetItemConfigByID(itemId);
}

engine::Point tileOf(const MallItemPosInfo& position) {
    return {static_cast<float>(position.bXPos), static_cast<float>(position.bYPos)};
}

// --- What a mall begins with.

constexpr int fruit = 640001, bread = 640002, clothes = 640003;  // shelves
// One row for furnish: a shelf that belongs in the mall with this id. Position and direction end
// up in 8-bit fields, so they must stay within 0 to 255.
struct Start {
    int mallId, shelf, x, y, direction;
};
// The shelves that a new player finds beside the way. Only the first two can sell: the third looks away from the
// way, and the last stands too far from it. So he learns how to place them.
constexpr Start forBeginners[] = {
    {1, fruit, 20, 19, 0}, {1, bread, 23, 19, 2}, {1, fruit, 21, 17, 0}, {1, bread, 25, 24, 0}};
// The shelves of later malls, and those of other people's malls, stand where they sell.
constexpr Start wellPlaced[] = {{1, fruit, 20, 19, 0},  {1, bread, 23, 19, 2}, {1, fruit, 21, 17, 1},
                                {1, bread, 20, 21, 3},  {2, fruit, 21, 21, 0}, {2, bread, 25, 20, 2},
                                {2, fruit, 23, 18, 1},  {2, bread, 21, 23, 3}, {2, clothes, 18, 23, 3},
                                {2, clothes, 25, 23, 2}};

MallItemPosInfo at(int x, int y, int direction = 0) {
    return {.bXPos = static_cast<uint8_t>(x),
            .bYPos = static_cast<uint8_t>(y),
            .bDirect = static_cast<uint8_t>(direction)};
}

// Needs bMallID to be set already, since rows of other malls are skipped by it. `lastSeq` is the
// caller's counter and goes on from here: starting from 10, the four rows of mall 1 get the
// numbers 11 to 14, and what is placed next gets 15.
void furnish(Mall& mall, uint16_t& lastSeq, std::span<const Start> places) {
    for (const Start& start : places) {
        if (start.mallId != mall.stMallOneBaseInfo.bMallID) continue;
        mall.astMallShelf[mall.wNumber++] = {.wSeq = ++lastSeq,
                                             .iID = start.shelf,
                                             .bLevel = 1,
                                             .stPosition = at(start.x, start.y, start.direction)};
    }
}

void begin(MallState& state) {
    state.stShared.bMallLevel = 1;
    state.wLastSeq = 10;
    state.bQueues = 1;
    // The lamp is bound to mall 1, so placeFromBag lets it stand only there.
    state.stBag.astMallKitBagData[state.stBag.wNumber++] = {
        .dwOrnamentID = lamp, .bBindMallID = 1, .dwOrnamentNum = 1};
}

}  // namespace server::malls

// Whole division: levels 1 to 3 give mall level 1, levels 4 to 7 give 2, and so on.
int server::mallLevelOf(Call& call, const Person& person) {
    return 1 + levelOf(call, person) / 4;
}

int server::mallsOf(Call& call, const Person& person) {
    const int level = levelOf(call, person);
    int count = 0;
    // Counts the rows from id 1 upwards and stops at the first that is missing or needs a higher
    // level. Ids must therefore follow each other without a gap, with needs that don't fall.
    while (const auto* row = server::tables().malls.GetMallCfgByID(count + 1)) {
        if (row->bNeedLevel > level) break;
        ++count;
    }
    return count;
}

namespace server::malls {

// The kind of goods on a shelf of a neighbour's mall: one that a mall of that level may sell. `turn` is a number
// of the shelf's own, so that the shelves differ.
int goodsOf(const MallShelf& shelf, int mallLevel, uint64_t turn) {
    constexpr int firstGoods = 650001, nextClass = 100;
    // Each subtype of shelf has a block of a hundred ids: subtype 1 starts at 650001, subtype 2 at
    // 650101.
    const int first = firstGoods + nextClass * (itemRow(shelf.iID)->bSubType - 1);
    int kinds = 1;
    // The first kind counts without a look at its level, so `kinds` is at least 1 and the
    // remainder below never divides by zero. With three kinds and a turn of 11, the shelf gets
    // first + 2.
    while (const auto* row = server::tables().malls.GetGoodsConfigByID(first + kinds)) {
        if (row->bNeedMallLevel > mallLevel) break;
        ++kinds;
    }
    return first + static_cast<int>(turn % static_cast<uint64_t>(kinds));
}

// Puts things into a neighbour's mall, such as somebody of his level can have bought, and one more every few
// levels. Each neighbour has a taste of his own: it tells what he buys next, where that stands, and which shelves
// get skins.
void decorate(Mall& mall, uint16_t& lastSeq, const Person& owner, int level, int mallLevel) {
    constexpr int sofa = 642002, palm = 642003, fountain = 642004, painting = 643001, wallClock = 643002;
    constexpr int things[] = {lamp, sofa, palm, fountain, painting, wallClock};
    constexpr int side = 48, levelsForOne = 3, firstSkin = 644001, levelForSkins = 10;
    // The seed depends only on the owner and the mall, and the standard fixes the numbers that
    // mt19937 yields. So a neighbour's mall looks the same at every visit although it isn't
    // stored. Another number of draws, or another order, would change the malls of all neighbours.
    std::mt19937 taste(static_cast<unsigned>(owner.uid * 10 + mall.stMallOneBaseInfo.bMallID));
    for (MallShelf& shelf : Malls::shelves(mall)) {
        // Drawn for every shelf, whether it gets a skin or not, so that the draws for the
        // decorations below don't depend on the level. Patience is 0 to 39, so a shelf gets its
        // skin at some level from 10 to 49.
        const auto patience = static_cast<int>(taste() % 40);
        // Skins follow the order of the shelves: clothes, 640003, get 644003.
        if (level >= levelForSkins + patience) shelf.iSkinID = firstSkin + shelf.iID - fruit;
    }
    // Taken after furnish has run, so that the shelves are already on it and no decoration lands
    // on them.
    MallMapData map = server::mallMap(mall);
    // The first thing comes at level 0 and one more with every third level: at level 7, there are
    // three tries.
    for (int bought = 0; bought <= level / levelsForOne; ++bought) {
        const int thing = things[taste() % std::size(things)];
        const auto favourite = static_cast<int>(taste() % (side * side));
        // Stands after both draws, so a thing that is still too good for this mall uses up as many
        // numbers as one that gets placed, and the later choices stay the same.
        if (itemRow(thing)->bNeedMallLevel > mallLevel) continue;
        for (int step = 0; step < side * side; ++step) {
            constexpr int faraway = 1103;  // a step that leads to each tile, and to no neighbouring ones
            // 1103 and 48 * 48 = 2304 have no common factor, so 2304 steps reach every tile
            // exactly once. From favourite 0 the tries go to tiles 0, 1103 and 2206, which are (0,
            // 0), (22, 47) and (45, 46). Whoever changes the side or the step must keep them
            // without a common factor, or some tiles are never tried.
            const int tile = (favourite + step * faraway) % (side * side);
            const MallItemPosInfo place = at(tile / side, tile % side);
            if (!server::fitsInMall(map, thing, place)) continue;
            // Marks the place on the map too, so that the next thing doesn't stand in the same
            // spot. If no tile fits, the loop runs out and this thing is left out.
            server::standInMall(map, thing, place);
            mall.astMallSceneBaseItem[mall.wOrnamentNum++] = {
                .wSeq = ++lastSeq, .iID = thing, .stPosition = place};
            break;
        }
    }
}

// Works out the mall's luxury and prosperity from what stands in it.
void value(Mall& mall) {
    constexpr int eachLevel = 50, highestLevel = 10;
    int luxury = 0, prosperity = 0;
    for (const MallShelf& shelf : Malls::shelves(mall)) {
        const auto* level = server::tables().malls.GetItemLevelConfigByKey(shelf.iID, shelf.bLevel);
        // A skin of 0 means a bare shelf. Skins and levels without a row add nothing, but the
        // shelf itself must have one.
        const auto* skin = itemRow(shelf.iSkinID);
        prosperity += (level ? level->dwProsperity : 0) + (skin ? skin->dwProsperity : 0);
        luxury += itemRow(shelf.iID)->dwLuxury + (skin ? skin->dwLuxury : 0);
    }
    for (const MallSceneBaseItem& thing : Malls::decorations(mall)) {
        if (const auto* row = itemRow(thing.iID)) {
            luxury += row->dwLuxury;
            prosperity += row->dwProsperity;
        }
    }
    MallOneBaseInfo& values = mall.stMallOneBaseInfo;
    values.iCurrentLuxury = luxury;
    // The highest luxury stays when things are sold, and the level follows it rather than the
    // current luxury. A mall that once had 130 and now has 60 keeps level 2; from 500 on, the
    // level stays at 10.
    values.iHistoryMaxLuxury = std::max(values.iHistoryMaxLuxury, luxury);
    values.iHistoryMaxLuxuryLevel = std::min(values.iHistoryMaxLuxury / eachLevel, highestLevel);
    values.iProsperity = prosperity;
}

}  // namespace server::malls

// Makes the mall anew from the person's level and uid and stores nothing. The order matters: the
// id and the expansion come first because furnish and decorate read them, and value comes last
// because it counts skins and decorations.
Mall server::mallOf(Call& call, const Person& person, int mallId) {
    const int level = levelOf(call, person);
    Mall mall;
    mall.stMallOneBaseInfo.bMallID = static_cast<uint8_t>(mallId);
    // At level 17 this gives prestige level 4 with 16 points, and expansion 3. Prestige stops at
    // 12 from level 55 on, expansion at 5 from level 24 on.
    mall.stMallOneBaseInfo.bPrestigeLevel = static_cast<uint8_t>(std::min(1 + level / 5, 12));
    mall.stMallOneBaseInfo.iPrestigeExp = 10 + level % 5 * 3;
    mall.bExpandOrder = static_cast<uint8_t>(std::min(1 + level / 6, 5));
    uint16_t seq = 10;
    malls::furnish(mall, seq, malls::wellPlaced);
    malls::decorate(mall, seq, person, level, mallLevelOf(call, person));
    for (MallShelf& shelf : Malls::shelves(mall)) {
        // The uid and the number of the shelf together make the turn, so neighbouring shelves of
        // the same kind start from different numbers, and the same shelf has the same goods until
        // the level allows more kinds.
        shelf.iGoodsID = malls::goodsOf(shelf, mallLevelOf(call, person), person.uid + shelf.wSeq);
        shelf.wGoodsNumber = static_cast<uint16_t>(Malls::limits(shelf).capacity);
    }
    malls::value(mall);
    return mall;
}

// --- The player's malls.

Malls::Malls(Call& call) : call_(call), state_(call.player.state<MallState>(malls::begin)) {}

// Returns null for a mall that isn't built yet. A mall gets its entry in the state only when
// somebody first asks for it after its building time is over, so this can change the state. The
// pointer leads into that state, and what is changed through it is kept.
Mall* Malls::find(int mallId) {
    const std::span malls(state_.astMall, state_.bNumber);
    const auto found =
        std::ranges::find(malls, mallId, [](const Mall& mall) { return mall.stMallOneBaseInfo.bMallID; });
    if (found != malls.end()) return &*found;
    const Sites& built = besideTown(call_).stMalls;
    // The order of the tests matters: the id must be within 1 and wNumber before it serves as an
    // index.
    const bool isBuilt = mallId >= 1 && mallId <= built.wNumber && built.ready[mallId - 1] <= call_.now;
    if (!isBuilt || state_.bNumber == std::size(state_.astMall)) return nullptr;
    Mall& mall = state_.astMall[state_.bNumber++];
    mall = {};
    mall.stMallOneBaseInfo.bMallID = static_cast<uint8_t>(mallId);
    mall.bExpandOrder = 1;
    using Places = std::span<const malls::Start>;
    // The id was set above because furnish picks the rows by it. Only mall 1 begins with the badly
    // placed shelves.
    malls::furnish(mall, state_.wLastSeq, mallId == 1 ? Places(malls::forBeginners) : Places(malls::wellPlaced));
    malls::value(mall);
    return &mall;
}

MallShelf* Malls::shelf(Mall& mall, int seq) {
    const auto found = std::ranges::find(shelves(mall), seq, &MallShelf::wSeq);
    return found == shelves(mall).end() ? nullptr : &*found;
}

// --- The bag.

MallKitBagData* Malls::findInBag(int itemId, int mallId) const {
    const std::span bag(state_.stBag.astMallKitBagData, state_.stBag.wNumber);
    // An entry is known by the item and the mall together. The same item can therefore have
    // several entries, and one with mall 0 is apart from those bound to a mall.
    const auto found = std::ranges::find_if(bag, [=](const MallKitBagData& entry) {
        return static_cast<int>(entry.dwOrnamentID) == itemId && entry.bBindMallID == mallId;
    });
    return found == bag.end() ? nullptr : &*found;
}

int Malls::inBag(int itemId, int mallId) const {
    const MallKitBagData* entry = findInBag(itemId, mallId);
    return entry ? static_cast<int>(entry->dwOrnamentNum) : 0;
}

// A negative count takes things out. The caller must make sure that so many are there, as
// sellFromBag and placeFromBag do through inBag.
void Malls::addToBag(int itemId, int mallId, int count) {
    MallKitBagDataList& bag = state_.stBag;
    MallKitBagData* entry = findInBag(itemId, mallId);
    if (!entry) {
        if (bag.wNumber == std::size(bag.astMallKitBagData)) return;
        entry = &(bag.astMallKitBagData[bag.wNumber++] = {.dwOrnamentID = static_cast<uint32_t>(itemId),
                                                          .bBindMallID = static_cast<uint8_t>(mallId)});
    }
    // The sum is unsigned, so a negative count works by wrapping around: 3 and -1 give 2. Taking
    // more than there is would leave a huge number instead.
    entry->dwOrnamentNum += static_cast<uint32_t>(count);

    MallKitbag_Notify told;
    // Sent before an empty entry is removed, so that the game hears of the number 0 too.
    told.astMallKitBagData[told.wNumber++] = *entry;
    call_.tell(told);
    if (entry->dwOrnamentNum) return;
    // Closes the gap, so that the used entries stay together at the front. From here on, `entry`
    // no longer points to what was changed.
    std::copy(entry + 1, bag.astMallKitBagData + bag.wNumber, entry);
    --bag.wNumber;
}

// --- Levels and values.

void Malls::tellLevel() {
    tellMall(call_, MALL_NOTIFY_LEVEL, [this](auto& param) { param.stNotifyMallBaseInfoRsp = state_.stShared; });
}

void Malls::addExperience(int amount) {
    MallBaseInfo& shared = state_.stShared;
    shared.iMallExp += amount;
    // This is the row of the present level, and its dwNeedExp is the price of leaving it. It is
    // read anew at each call because the loop raises the level.
    const auto next = [&] { return server::tables().malls.GetMallLevelCfgByLevel(shared.bMallLevel); };
    // One amount can bring several levels: if level 1 needs 100 and level 2 needs 200, 350 points
    // lead to level 3 with 50 left. On the last level the points go on growing.
    while (next() && shared.iMallExp >= next()->dwNeedExp &&
           server::tables().malls.GetMallLevelCfgByLevel(shared.bMallLevel + 1)) {
        shared.iMallExp -= next()->dwNeedExp;
        ++shared.bMallLevel;
    }
    tellLevel();
}

void Malls::addPrestige(Mall& mall, int amount) {
    MallOneBaseInfo& values = mall.stMallOneBaseInfo;
    values.iPrestigeExp += amount;
    const auto row = [&](int level) { return server::tables().malls.GetMallPrestigeCfg(values.bMallID, level); };
    // A row for the next level must exist before the player can rise. Each step pays the need of
    // the level that he leaves, and the rest counts towards the next.
    while (row(values.bPrestigeLevel + 1) && values.iPrestigeExp >= row(values.bPrestigeLevel)->dwNeedPrestige) {
        values.iPrestigeExp -= row(values.bPrestigeLevel)->dwNeedPrestige;
        ++values.bPrestigeLevel;
    }
    // On the last level nothing uses up the points, so they are held at its need: with a need of
    // 500, 620 points become 500.
    if (const auto* const last = row(values.bPrestigeLevel); last && !row(values.bPrestigeLevel + 1))
        values.iPrestigeExp = std::min(values.iPrestigeExp, last->dwNeedPrestige);  // the game shows "n/need"
    tellMall(call_, MALL_NOTIFY_ONE, [&](auto& param) { param.stNotifyMallOneInfoRsp = values; });
}

// To be called after each change of shelves, skins or decorations, since the stored values don't
// follow by themselves. It works them out again and sends them in two messages, of which the
// second has the luxury alone.
void Malls::valueLuxury(Mall& mall) {
    malls::value(mall);
    const MallOneBaseInfo& values = mall.stMallOneBaseInfo;
    tellMall(call_, MALL_NOTIFY_ONE, [&](auto& param) { param.stNotifyMallOneInfoRsp = values; });

    call_.tell(MallLuxury_Notify{.bMallID = values.bMallID,
                                 .iHistoryMaxLuxury = values.iHistoryMaxLuxury,
                                 .iHistoryMaxLuxuryLevel = values.iHistoryMaxLuxuryLevel,
                                 .iCurrentLuxury = values.iCurrentLuxury});
}

// --- What stands where.

void server::standInMall(MallMapData& map, int itemId, const MallItemPosInfo& position) {
    const auto* item = malls::itemRow(itemId);
    // An unknown item leaves the map as it is.
    if (!item) return;
    // Works out the ground that the item covers when turned this way. Shelves, things on walls and
    // other decorations leave different marks, and fitsInMall asks for them by the same three
    // cases, so a change to one function needs the same change in the other.
    const auto place = mall::placed(*item, malls::tileOf(position), position.bDirect);
    if (item->bType == mall::SHELF) {
        map.SetGridFlag(MALL_TILE_TAKEN, place.tile, place.width, place.depth);
    } else if (item->bSubType == mall::ON_WALL) {
        map.setGridWallTaken(place.tile, place.width, place.depth, position.bDirect != mall::TO_Y);
    } else {
        map.SetGridFlag(MALL_TILE_DECORATION_TAKEN, place.tile, place.width, place.depth);
    }
}

// Positions come from the player's requests as well, so an unknown item or direction is turned
// down before anything is worked out. Apart from shelves and decorations nothing can stand in a
// mall; a skin never fits.
bool server::fitsInMall(const MallMapData& map, int itemId, const MallItemPosInfo& position) {
    const auto* item = malls::itemRow(itemId);
    if (!item || position.bDirect > mall::FROM_Y) return false;
    const auto place = mall::placed(*item, malls::tileOf(position), position.bDirect);
    if (item->bType == mall::SHELF) return map.IsGridEmpty(place.tile, place.width, place.depth);
    if (item->bType != mall::DECORATION) return false;
    if (item->bSubType == mall::ON_WALL)
        return map.IsGridWall(place.tile, place.width, place.depth, position.bDirect != mall::TO_Y);
    return map.IsGridFlag(MALL_TILE_DECORATION, place.tile, place.width, place.depth);
}

// The map of a mall with all that stands in it, except the things whose numbers are in `moved`.
// Only wSeq of those entries is read, not their new positions. Shelves and decorations are
// numbered by the same counter, so one list serves for both.
MallMapData server::mallMap(const Mall& mall, std::span<const MallMoveItemInfo> moved) {
    MallMapData map;
    map.initMapData(server::tables().mallPlans.getMallMapDataById(mall.stMallOneBaseInfo.bMallID),
                    mall.bExpandOrder);
    const auto stands = [&](const auto& thing) {
        if (!std::ranges::count(moved, thing.wSeq, &MallMoveItemInfo::wSeq))
            standInMall(map, thing.iID, thing.stPosition);
    };
    std::for_each_n(mall.astMallShelf, mall.wNumber, stands);
    std::for_each_n(mall.astMallSceneBaseItem, mall.wOrnamentNum, stands);
    return map;
}

namespace server::malls {

// Customers need a way from the entrance to the place where they wait. Whoever changes the floor
// tries it on a map first and asks here before touching the mall.
bool hasWay(const MallMapData& map) {
    return MallPathFindingMgr().FindPath(map, map.entrance(), map.wait());
}

// Closes the gap and keeps the order: when the second of four goes, the third and fourth move up
// and the count becomes 3. `gone` must point into the array, and afterwards it points to whatever
// moved up, so read all that is needed beforehand.
template <class Thing, class Number>
void removeAt(Thing* things, Number& count, const Thing* gone) {
    // std::copy wants both ends of its source to be of one type; `gone` is a pointer to const, so
    // the end is made one too.
    std::copy(gone + 1, static_cast<const Thing*>(things) + count, things + (gone - things));
    --count;
}

// Pays by the shelf's level, or nothing when that level has no row, and puts the goods left on it
// back into stock. The shelf is removed last because everything before reads it. The caller then
// has to call valueLuxury.
void sellShelf(Call& call, Malls& malls, Mall& mall, const MallShelf* shelf) {
    const auto* level = server::tables().malls.GetItemLevelConfigByKey(shelf->iID, shelf->bLevel);
    give(call, server::gold, level ? level->dwSellPrice : 0);
    malls.addGoods(shelf->iGoodsID, shelf->wGoodsNumber);
    malls.tellGoods();
    removeAt(mall.astMallShelf, mall.wNumber, shelf);
}

// --- Older towns: shelves on ground where none can stand any more. The game doesn't show them, so the player
// can't move them.

// The nearest place where the shelf fits and leaves the customers a way.
std::optional<MallItemPosInfo> placeFor(const MallShelf& shelf, const Mall& mall) {
    // The shelf is taken off the map, or it would be in its own way at every place that overlaps
    // the old one.
    const MallMoveItemInfo itself{.wSeq = shelf.wSeq};
    const MallMapData map = server::mallMap(mall, {&itself, 1});
    std::vector<MallItemPosInfo> places;
    for (int x = MallMapData::firstTile; x <= MallMapData::lastTile; ++x) {
        for (int y = MallMapData::firstTile; y <= MallMapData::lastTile; ++y) {
            for (int direction = mall::TO_Y; direction <= mall::FROM_Y; ++direction)
                places.push_back(at(x, y, direction));
        }
    }
    // Distance is counted in steps along x and y, and a turn costs as much as one step. So the
    // next tile with the old direction is as near as the old tile with another one. The sort is
    // stable, which settles such ties by the order of the loops: smaller x first, then smaller y,
    // then direction.
    std::ranges::stable_sort(places, {}, [old = shelf.stPosition](const MallItemPosInfo& place) {
        const int isTurned = place.bDirect != old.bDirect;
        return std::abs(place.bXPos - old.bXPos) + std::abs(place.bYPos - old.bYPos) + isTurned;
    });
    const auto found = std::ranges::find_if(places, [&](const MallItemPosInfo& place) {
        if (!server::fitsInMall(map, shelf.iID, place)) return false;
        // Each try gets its own copy of the map, so that places that were turned down leave no
        // marks. The search for a way runs only where the shelf fits.
        MallMapData then = map;
        server::standInMall(then, shelf.iID, place);
        return hasWay(then);
    });
    return found == places.end() ? std::nullopt : std::optional(*found);
}

void findLostShelves(Call& call, Malls& malls, Mall& mall) {
    // The bare floor without things, so that a shelf counts as lost only because of the ground and
    // not because of what stands beside it.
    const MallMapData floor =
        server::mallMap({.stMallOneBaseInfo = mall.stMallOneBaseInfo, .bExpandOrder = mall.bExpandOrder});
    // Goes backwards because sellShelf moves the later shelves up by one. Those have been looked
    // at already, so none is skipped.
    for (uint16_t i = mall.wNumber; i-- > 0;) {
        MallShelf& shelf = mall.astMallShelf[i];
        if (server::fitsInMall(floor, shelf.iID, shelf.stPosition)) continue;
        if (const auto place = placeFor(shelf, mall)) {
            shelf.stPosition = *place;
            continue;
        }
        // sellShelf doesn't deal with the skin, so it goes into the bag while the shelf can still
        // be read.
        if (shelf.iSkinID) malls.addToBag(shelf.iSkinID, mall.stMallOneBaseInfo.bMallID, 1);
        sellShelf(call, malls, mall, &shelf);
        malls.valueLuxury(mall);
    }
}

// --- Entering.

void malls(Call& call, const Mall_Request&, Mall_Response& response) {
    Malls malls(call);
    malls.collectEarnings();  // from a service that the player didn't watch to its end
    const Sites& built = server::besideTown(call).stMalls;
    MallList& told = response.stParam.stMallOpenInfoRsp.stMallList;
    told.bMallLevel = malls.state().stShared.bMallLevel;
    // Goes over all sites, also those still being built: for them find returns null, and the row
    // has only the id and the time left. The smaller of the two numbers keeps the rows within the
    // answer.
    for (int id = 1; id <= std::min<int>(built.wNumber, std::size(told.astSimpleMall)); ++id) {
        Mall* mall = malls.find(id);
        SimpleMall& row = told.astSimpleMall[told.bNumber++];
        row = {.bMallID = static_cast<uint8_t>(id),
               .dwLeftBuildTime = server::secondsUntil(built.ready[id - 1], call.now)};
        if (!mall) continue;
        value(*mall);  // in old files, a mall's first shelves may not be counted yet
        row.bPrestigeLevel = mall->stMallOneBaseInfo.bPrestigeLevel;
        row.iProsperity = mall->stMallOneBaseInfo.iProsperity;
    }
}

void enter(Call& call, const Mall_Request& request, Mall_Response& response) {
    Malls malls(call);
    Mall* mall = malls.find(request.stParam.stMallFetchReq.bMallID);
    if (!mall) {
        response.iResult = refused;
        return;
    }
    // Comes before the answer is filled, since it can move or sell shelves and the answer holds a
    // copy of the mall.
    findLostShelves(call, malls, *mall);
    call.player.state<EnteredMall>().bMallID = mall->stMallOneBaseInfo.bMallID;
    response.stParam.stMallFetchRsp.stMallBaseInfo = malls.state().stShared;
    response.stParam.stMallFetchRsp.stMall = *mall;
}

void visit(Call& call, const Mall_Request& request, Mall_Response& response) {
    const MallVisitReq& wish = request.stParam.stMallVisitReq;
    const Person* owner = server::personWithUid(wish.ullUid);
    // An unknown owner has 0 malls, so the test below refuses every id for him, and `owner` can be
    // used after it.
    const int count = owner ? server::mallsOf(call, *owner) : 0;
    if (!wish.bMallID || wish.bMallID > count) {
        response.iResult = refused;
        return;
    }
    MallVisitRsp& told = response.stParam.stMallVisitRsp;
    told.ullUid = wish.ullUid;
    told.stMallList.bMallLevel = static_cast<uint8_t>(server::mallLevelOf(call, *owner));
    for (int id = 1; id <= count; ++id) {
        // The prosperity of each mall comes from working out the whole mall, so all of them are
        // made, but only the one asked for is sent complete.
        const Mall mall = server::mallOf(call, *owner, id);
        told.stMallList.astSimpleMall[told.stMallList.bNumber++] = {
            .bMallID = static_cast<uint8_t>(id), .iProsperity = mall.stMallOneBaseInfo.iProsperity};
        if (id == wish.bMallID) told.stMall = mall;
    }
}

void expand(Call& call, const Mall_Request& request, Mall_Response& response) {
    Malls malls(call);
    Mall* mall = malls.find(request.stParam.stExpandMallReq.bMallID);
    // The row of the next expansion tells its price and the prestige it needs. Without a mall or a
    // further row it is null, and the request is refused.
    const auto* row = mall ? server::tables().mallExpansions.GetCfgByIdAndOrder(mall->stMallOneBaseInfo.bMallID,
                                                                                mall->bExpandOrder + 1)
                           : nullptr;
    const bool mayGrow = row && mall->stMallOneBaseInfo.bPrestigeLevel >= row->dwNeedPrestige;
    response.iResult = mayGrow ? pay(call, server::gold, row->dwPrice) : refused;
    // Any result but 0 means that nothing was paid, so the floor grows only after this line.
    if (response.iResult) return;
    response.stParam.stExpandMallRsp = {.bMallID = mall->stMallOneBaseInfo.bMallID,
                                        .bExpandOrder = ++mall->bExpandOrder};
}

// --- Things.

void move(Call& call, const Mall_Request& request, Mall_Response& response) {
    const MallMoveReq& wish = request.stParam.stMove;
    const std::span moves(wish.astMallMoveItemInfo, wish.bNumber);
    Malls malls(call);
    Mall* mall = malls.find(wish.bMallID);
    // Set in advance, so that each early return below refuses the request without further words.
    response.iResult = refused;
    if (!mall) return;
    // All changes go into a copy, and the mall itself is replaced only when every thing fits and
    // the customers have a way. One bad move in the list therefore undoes them all.
    Mall moved = *mall;
    // None of the things to be moved is on this map, so two of them can change places: each finds
    // the other's old spot free.
    MallMapData map = server::mallMap(moved, moves);
    // Returns true for things that this move doesn't mean, so that all_of goes on to the next;
    // false only when the meant one doesn't fit. A thing that fits is marked at once, so a later
    // one in the list can't take the same spot.
    const auto place = [&](auto& thing, const MallMoveItemInfo& move) {
        if (thing.wSeq != move.wSeq) return true;
        thing.stPosition = move.stMallItemPosInfo;
        if (!server::fitsInMall(map, thing.iID, thing.stPosition)) return false;
        server::standInMall(map, thing.iID, thing.stPosition);
        return true;
    };
    for (const MallMoveItemInfo& move : moves) {
        const auto fits = [&](auto& thing) { return place(thing, move); };
        if (!std::ranges::all_of(Malls::shelves(moved), fits) ||
            !std::ranges::all_of(Malls::decorations(moved), fits))
            return;
    }
    // Asked once, after all things stand, because a way may be blocked halfway through the list
    // and free again at its end.
    if (!hasWay(map)) {
        response.iResult = noWay;
        return;
    }
    *mall = moved;
    response.iResult = 0;
    MallMoveRsp& told = response.stParam.stMove;
    told.bNumber = wish.bNumber;
    std::ranges::copy(moves, told.astMallMoveItemInfo);
}

// Places a thing and returns its number. When it can't stand there, returns 0; `result` then becomes the reason,
// if there is a better one than `refused`.
uint16_t put(Malls& malls, Mall& mall, int itemId, const MallItemPosInfo& position, int32_t& result) {
    constexpr int noMoreFit = 13806;
    // The item must have a row here; buy and placeFromBag look it up before they call.
    const bool isShelf = itemRow(itemId)->bType == mall::SHELF;
    const bool hasRoom = isShelf ? mall.wNumber < std::size(mall.astMallShelf)
                                 : mall.wOrnamentNum < std::size(mall.astMallSceneBaseItem);
    MallMapData map = server::mallMap(mall);
    if (!hasRoom) result = noMoreFit;
    // `result` keeps its value when the thing doesn't fit, so callers set it to `refused`
    // beforehand.
    if (!hasRoom || !server::fitsInMall(map, itemId, position)) return 0;
    server::standInMall(map, itemId, position);
    if (!hasWay(map)) {
        result = noWay;
        return 0;
    }
    // The number is drawn only after all checks, so a failed try uses none up. Callers take 0 for
    // failure.
    const uint16_t seq = malls.nextSeq();
    if (isShelf) {
        mall.astMallShelf[mall.wNumber++] = {.wSeq = seq, .iID = itemId, .bLevel = 1, .stPosition = position};
    } else {
        mall.astMallSceneBaseItem[mall.wOrnamentNum++] = {.wSeq = seq, .iID = itemId, .stPosition = position};
    }
    return seq;
}

// The thing that a row of the shop sells, or null when this player can't buy it.
const tagMallItem_Client* offered(Malls& malls, const tagMallShop_Client* offer) {
    const auto* item = offer ? itemRow(offer->dwItemID) : nullptr;
    return item && item->bNeedMallLevel <= malls.state().stShared.bMallLevel ? item : nullptr;
}

void buy(Call& call, const Mall_Request& request, Mall_Response& response) {
    const CreateItemReq& wish = request.stParam.stCreateItemReq;
    Malls malls(call);
    Mall* mall = malls.find(wish.bMallID);
    const auto* offer = server::tables().mallShop.getMallShopCfgByCommodityID(wish.iID);
    // `item` is null whenever `offer` is, so the one test of `item` below covers both.
    const auto* item = offered(malls, offer);
    response.iResult = refused;
    if (!mall || !item) return;
    // The money is checked before put, because put already changes the mall, and paid only after
    // it, so that a thing that can't stand costs nothing.
    if (attribute(call.player, offer->bMoneyType) < offer->dwPrice) {
        response.iResult = server::tooLittle(offer->bMoneyType);
        return;
    }
    // When this fails, iResult has the reason already: put changes it, or leaves `refused`.
    const uint16_t seq = put(malls, *mall, item->dwID, wish.stMallItemPosInfo, response.iResult);
    if (!seq) return;
    pay(call, offer->bMoneyType, offer->dwPrice);
    malls.valueLuxury(*mall);
    response.iResult = 0;
    response.stParam.stCreateItemRsp = {
        .bMallID = wish.bMallID, .wSeq = seq, .iID = item->dwID, .stMallItemPosInfo = wish.stMallItemPosInfo};
    if (item->bType == mall::SHELF) didWork(call, QuestWork::buyShelf, item->dwID);
}

MallSceneBaseItem* findDecoration(Mall& mall, int seq) {
    const auto all = Malls::decorations(mall);
    const auto found = std::ranges::find(all, seq, &MallSceneBaseItem::wSeq);
    return found == all.end() ? nullptr : &*found;
}

void sell(Call& call, const Mall_Request& request, Mall_Response& response) {
    const DeleteItemReq& wish = request.stParam.stDeleteItemReq;
    Malls malls(call);
    Mall* mall = malls.find(wish.bMallID);
    // A number belongs either to a shelf or to a decoration, as both are numbered from one
    // counter, so at most one of these two is found.
    MallShelf* shelf = mall ? Malls::shelf(*mall, wish.wSeq) : nullptr;
    MallSceneBaseItem* thing = mall ? findDecoration(*mall, wish.wSeq) : nullptr;
    if (shelf) {
        sellShelf(call, malls, *mall, shelf);
    } else if (thing) {
        // The price is read before the removal, after which `thing` points to its successor.
        give(call, server::gold, itemRow(thing->iID)->dwSellPrice);
        removeAt(mall->astMallSceneBaseItem, mall->wOrnamentNum, thing);
    } else {
        response.iResult = refused;
        return;
    }
    malls.valueLuxury(*mall);
    response.stParam.stDeleteItemRsp = {.bMallID = wish.bMallID, .wSeq = wish.wSeq};
}

void gather(Call& call, const Mall_Request& request, Mall_Response& response) {
    const GatherItemReq& wish = request.stParam.stGatherItemReq;
    Malls malls(call);
    Mall* mall = malls.find(wish.bMallID);
    MallSceneBaseItem* thing = mall ? findDecoration(*mall, wish.wSeq) : nullptr;
    if (!thing) {
        response.iResult = refused;
        return;
    }
    // Bound to the mall where it stood, so placeFromBag will put it only there, even if it was
    // once bound to none. This too must come before the removal.
    malls.addToBag(thing->iID, wish.bMallID, 1);
    removeAt(mall->astMallSceneBaseItem, mall->wOrnamentNum, thing);
    malls.valueLuxury(*mall);
    response.stParam.stGatherItemRsp = {.bMallID = wish.bMallID, .wSeq = wish.wSeq};
}

// --- Skins of shelves. When a shelf gets another skin, the old one goes into the bag.

// Returns why the shelf can't wear that skin, or 0 when it does now.
int wear(Malls& malls, Mall& mall, MallShelf* shelf, int skinId) {
    constexpr int looksSoAlready = 13808;
    const auto* skin = itemRow(skinId);
    // Skin 0 takes the skin off and fits every shelf. Any other must be a skin made for the
    // shelf's own subtype. The shelf is tested before its row is read.
    const bool fits =
        !skinId || (skin && skin->bType == mall::SKIN && shelf && skin->bSubType == itemRow(shelf->iID)->bSubType);
    if (!shelf || !fits) return refused;
    // Also the answer when a bare shelf is to lose its skin, as both numbers are 0 then.
    if (shelf->iSkinID == skinId) return looksSoAlready;
    if (shelf->iSkinID) malls.addToBag(shelf->iSkinID, mall.stMallOneBaseInfo.bMallID, 1);
    shelf->iSkinID = skinId;
    malls.valueLuxury(mall);
    return 0;
}

void takeSkinOff(Call& call, const Mall_Request& request, Mall_Response& response) {
    const UnloadShelfSkinReq& wish = request.stParam.stUnloadShelfSkinReq;
    Malls malls(call);
    Mall* mall = malls.find(wish.bMallID);
    response.iResult = mall ? wear(malls, *mall, Malls::shelf(*mall, wish.wSeq), 0) : refused;
    response.stParam.stUnloadShelfSkinRsp = {.bMallID = wish.bMallID, .wSeq = wish.wSeq};
}

void buySkin(Call& call, const Mall_Request& request, Mall_Response& response) {
    const BuyLoadShelfSkinReq& wish = request.stParam.stBuyLoadShelfSkinReq;
    Malls malls(call);
    Mall* mall = malls.find(wish.bMallID);
    const auto* offer = server::tables().mallShop.getMallShopCfgByCommodityID(wish.iCommodityID);
    const auto* skin = offered(malls, offer);
    response.iResult = refused;
    if (!mall || !skin) return;
    if (attribute(call.player, offer->bMoneyType) < offer->dwPrice) {
        response.iResult = server::tooLittle(offer->bMoneyType);
        return;
    }
    // Wears the skin first and pays after, so a skin that doesn't suit the shelf costs nothing.
    // The money was checked above, since wearing can't be taken back here.
    response.iResult = wear(malls, *mall, Malls::shelf(*mall, wish.wSeq), skin->dwID);
    if (response.iResult) return;
    pay(call, offer->bMoneyType, offer->dwPrice);
    response.stParam.stBuyLoadShelfSkinRsp = {
        .bMallID = wish.bMallID, .wSeq = wish.wSeq, .iCommodityID = wish.iCommodityID};
}

// --- The bag.

void bag(Call& call, const Mall_Request&, Mall_Response& response) {
    response.stParam.stFetchMallKitbagRsp.stMallKitBagDataList = Malls(call).state().stBag;
}

void sellFromBag(Call& call, const Mall_Request& request, Mall_Response& response) {
    const MallKitBagDataList& wish = request.stParam.stKitbagSaleToShopReq.stMallKitBagDataList;
    Malls malls(call);
    int gold = 0;
    for (const MallKitBagData& entry : std::span(wish.astMallKitBagData, wish.wNumber)) {
        const int id = static_cast<int>(entry.dwOrnamentID);
        const auto* item = itemRow(id);
        // Read anew for each entry, since the one before may have taken from the same pile. With 3
        // in the bag and two entries of 2 each, the first sells 2 and the second 1. Comparing
        // unsigned numbers also cuts very large wishes down to what is there.
        const auto inBag = static_cast<uint32_t>(malls.inBag(id, entry.bBindMallID));
        const int count = static_cast<int>(std::min(entry.dwOrnamentNum, inBag));
        if (!item || !count) continue;
        malls.addToBag(id, entry.bBindMallID, -count);
        gold += count * item->dwSellPrice;
    }
    // Paid in one sum after the loop. The answer repeats the list as it was asked for, while the
    // gold counts only what was really sold.
    give(call, server::gold, gold);
    response.stParam.stKitbagSaleToShopRsp = {.dwSaleTotalGold = static_cast<uint32_t>(gold),
                                              .stMallKitBagDataList = wish};
}

void placeFromBag(Call& call, const Mall_Request& request, Mall_Response& response) {
    const PlaceSceneItemFromKbReq& wish = request.stParam.stPlaceSceneItemFromKbReq;
    Malls malls(call);
    Mall* mall = malls.find(wish.bMallID);
    const auto* item = itemRow(wish.iItemID);
    // Things bound to mall 0 may stand in any mall, the others only in their own.
    const bool mayStandHere = !wish.bBindMallID || wish.bBindMallID == wish.bMallID;
    response.iResult = refused;
    if (!mall || !item || !mayStandHere || !malls.inBag(wish.iItemID, wish.bBindMallID)) return;
    PlaceSceneItemFromKbRsp told{.bMallID = wish.bMallID,
                                 .iItemID = wish.iItemID,
                                 .bBindMallID = wish.bBindMallID,
                                 .wSeq = wish.wSeq,
                                 .stMallItemPosInfo = wish.stMallItemPosInfo};
    // For a skin, wSeq names the shelf that shall wear it. For all else, put draws a new number,
    // and the answer tells it to the game.
    if (item->bType == mall::SKIN) {
        response.iResult = wear(malls, *mall, Malls::shelf(*mall, wish.wSeq), wish.iItemID);
        if (response.iResult) return;
    } else {
        told.wSeq = put(malls, *mall, wish.iItemID, wish.stMallItemPosInfo, response.iResult);
        if (!told.wSeq) return;
        // Needed only in this branch, because wear has already worked out the values.
        malls.valueLuxury(*mall);
    }
    // Taken out last, so that a thing that found no place stays in the bag. One is certainly
    // there, as inBag was asked above.
    malls.addToBag(wish.iItemID, wish.bBindMallID, -1);
    response.iResult = 0;
    response.stParam.stPlaceSceneItemFromKbRsp = told;
}

const Answer answers[] = {{MALL_FETCH_LIST, malls},
                          {MALL_ENTER, enter},
                          {MALL_VISIT, visit},
                          {MALL_EXPAND, expand},
                          {MALL_MOVE_ITEMS, move},
                          {MALL_BUY_ITEM, buy},
                          {MALL_SELL_ITEM, sell},
                          {MALL_GATHER_ITEM, gather},
                          {MALL_REMOVE_SKIN, takeSkinOff},
                          {MALL_BUY_SKIN, buySkin},
                          {MALL_FETCH_BAG, bag},
                          {MALL_SELL_FROM_BAG, sellFromBag},
                          {MALL_PLACE_FROM_BAG, placeFromBag}};

}  // namespace server::malls
