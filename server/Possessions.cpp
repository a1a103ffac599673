/*
 * Turns what a player owns into a map from a readable name to a number, once from the game's
 * managers (`possessionsShown`) and once from the server's records (`possessionsKept`). Both fill
 * a `PossessionsList`, whose methods build the longer names for either side and turn the different
 * sources into the same form. `differencesOf` then sets the two maps against each other and writes
 * a line for each mismatch. Names written out in both functions, such as "lots", must be spelled
 * alike, or one thing is reported as two differences. Details of malls that the game hasn't been
 * told yet are left out on both sides.
 */
#include "server/Possessions.h"

#include <algorithm>
#include <span>

#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/innergame/mall/BagModule/MallBagMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"
#include "data/player/DataManager.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Bag.h"
#include "server/Beside.h"
#include "server/Bottles.h"
#include "server/Days.h"
#include "server/Dock.h"
#include "server/Guild.h"
#include "server/Mall.h"
#include "server/Parking.h"
#include "server/Stand.h"
#include "server/Stand.records.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;

namespace server {

namespace {

// Cars are not here: the garage asks for them each time that it opens. The game and the server hold the same
// records, in lists of their own.
struct PossessionsList {
    // A name given twice keeps the later value, so each name has to be unique within one side.
    Possessions all;

    // Takes signed and unsigned counts alike, and stores them as `int64_t` so that the two sides
    // compare as one type.
    template <class Count>
    void add(const std::string& name, Count count) {
        // Zero is not stored. `differencesOf` reads a missing name as 0, so an empty entry on one
        // side and no entry on the other count as equal.
        if (count) all[name] = static_cast<int64_t>(count);
    }
    // The index makes the name and `dwID` is the value, so another plane at the same index shows
    // up as a changed number. Index 2 with `dwID` 7 and level 3 gives "plane 2" = 7 and "plane 2
    // level" = 3.
    void plane(const Plane& plane) {
        const std::string name = "plane " + std::to_string(plane.dwIdx);
        add(name, plane.dwID);
        add(name + " level", plane.wLevel);
        add(name + " experience", plane.dwExp);
    }
    void ship(const Ship& ship) {
        const std::string name = "ship " + std::to_string(ship.dwShipIdx);
        add(name, ship.dwShipID);
        add(name + " level", ship.wShipLevel);
        add(name + " experience", ship.dwShipExp);
    }
    // Sequence and building id are both in the name: the same sequence with another building id is
    // another entry, and is reported as one missing and one added. The two sources have different
    // types, so the fields are passed one by one.
    void inBag(int sequence, uint32_t building, int count, int level) {
        const std::string name = "bag " + std::to_string(sequence) + " (" + std::to_string(building) + ")";
        add(name, count);
        add(name + " level", level);
    }
    // Below zero counts as nothing left: a side that calculates -1 and a side that says 0 agree,
    // as neither stores an entry.
    void today(const std::string& what, int left) { add("today's " + what, std::max(left, 0)); }
    void onStand(const DisplayLibrary& stand) {
        add("places of the stand", stand.wCapacity);
        // Only the first `wNum` places of the array are filled; what lies behind them must not be
        // compared.
        for (const DisplayItem& item : std::span(stand.astDisplayItems, stand.wNum))
            add("on the stand at " + std::to_string(item.wItemIdx), item.dwID);
    }
    void inMall(const std::string& name, int id, const MallItemPosInfo& place) {
        add(name, id);
        // Packs column, row and direction into one number: x 3, y 7, direction 2 gives (300 + 7) *
        // 10 + 2 = 3072. Different places stay distinct while y is below 100 and the direction
        // below 10.
        add(name + " place", (place.bXPos * 100 + place.bYPos) * 10 + place.bDirect);
    }
    // Takes the game's `MallInfo`, into which `possessionsKept` converts the server's record
    // first, so that both sides run through the same lines.
    void mall(int id, const MallInfo& mall) {
        const std::string name = "mall " + std::to_string(id);
        add(name + " floor", mall.expandOrder);
        add(name + " prestige", mall.base.bPrestigeLevel);
        add(name + " prestige points", mall.base.iPrestigeExp);
        add(name + " luxury", mall.base.iCurrentLuxury);
        for (const MallShelf& shelf : mall.shelves) {
            const std::string its = name + " shelf " + std::to_string(shelf.wSeq);
            inMall(its, shelf.iID, shelf.stPosition);
            add(its + " level", shelf.bLevel);
            add(its + " look", shelf.iSkinID);
            add(its + " goods", shelf.wGoodsNumber);
            // What an empty shelf last sold doesn't matter, so its goods id is compared only while
            // some are left.
            if (shelf.wGoodsNumber) add(its + " sells", shelf.iGoodsID);
        }
        for (const MallSceneBaseItem& item : mall.decorations)
            inMall(name + " decoration " + std::to_string(item.wSeq), item.iID, item.stPosition);
    }
    void goods(int id, int count) { add("mall goods " + std::to_string(id), count); }
    void inMallBag(const MallKitBagData& entry) {
        add("mall bag " + std::to_string(entry.dwOrnamentID) + " for " + std::to_string(entry.bBindMallID),
            entry.dwOrnamentNum);
    }
};

// The game learns what the malls have in common only when the player enters one.
bool hasEnteredMall() {
    // Asks the game's data, even when `possessionsKept` calls it: both sides then include or leave
    // out the shared mall entries together. One mall whose inside is known is enough.
    MallData& malls = *MallDataMgr::getInstance()->getMallData();
    return std::ranges::any_of(malls.getVecMallBuildingInfo(),
                               [&](const SimpleMall& mall) { return malls.getMyMallInfoByID(mall.bMallID); });
}

}  // namespace

Possessions possessionsShown() {
    PossessionsList sum;
    auto* const user = DataManager::getInstance()->getUserData();
    // Both ends of the range are included, and `possessionsKept` runs through the same ids. An
    // attribute that is 0 leaves no entry.
    for (int id = everPaid; id <= shipPaint; ++id)
        sum.add("attribute " + std::to_string(id), user->GetAttributeValueByID(id));

    for (const bagInfo& entry : BagMgr::GetInstance()->GetAllBagData())
        sum.inBag(entry.sequence, static_cast<uint32_t>(entry.buildingId), entry.count, entry.level);

    sum.add("lots", ParkingMgr::getInstance()->getParkingData()->getParkingInfo().size());

    // These are the times left, not the times used. Each label must match the one in
    // `possessionsKept`.
    sum.today("help", user->getProduceLeftTimes());
    sum.today("parking", user->getLeftParkingTimes());
    sum.today("dances", user->getDanceTimes());
    sum.today("voyages of friends", user->getLeftSailTimes());
    sum.today("flights of friends", user->getLeftBoardingTimes());
    sum.today("thefts", user->getCarStealLeftTimes());
    sum.today("hearts at home", user->getMyHeartLeftTimes());
    sum.today("hearts elsewhere", user->getOtherHeartLeftTimes());
    sum.today("private messages", user->getPrivateMsgTimes());
    sum.today("moorings", berths()->GetMoorTimes().left);
    sum.today("landings", planes()->GetHangarData()->GetLeftParkingTimes());
    sum.today("loads", planes()->myTours().getHelpLeftTimes());
    // The game has the limit and the flights made, so what is left is worked out here: 5 allowed
    // and 3 made gives 2.
    sum.today("tours", planes()->myTours().times.maxFlights - planes()->myTours().times.flights);
    sum.today("bottles", bottles()->getCurrentTimes());
    sum.today("likes", stands()->getLikesToGive());
    sum.add("day of the calendar", activities()->GetCurrentDailySignDay());

    const HangarData& hangar = *PlaneMgr::getInstance()->GetHangarData();
    sum.add("places for planes", hangar.getCapacity());
    for (const PlaneData& plane : hangar.GetPlaneData()) sum.plane(plane.plane);
    for (const PlanePart& part : hangar.GetPlanePart())
        sum.add("plane parts " + std::to_string(part.dwPlanePartID), part.dwCount);

    SailData& sea = *SailMgr::getInstance()->getSailData();
    sum.add("places for ships", sea.getDockCapacity());
    for (const Ship& ship : sea.getMyDockShip()) sum.ship(ship);
    for (const ShipPart& part : sea.getMyDockShipPart())
        sum.add("ship parts " + std::to_string(part.dwShipPartID), part.dwCount);

    sum.add("guild", GuildMgr::GetInstance()->GetGuildData()->myGuildId());
    sum.onStand(DisplayStandMgr::GetInstance()->getDisplayLibrary());

    MallData& malls = *MallDataMgr::getInstance()->getMallData();
    sum.add("malls' level", malls.getMyMallLevel());
    sum.add("malls", malls.getVecMallBuildingInfo().size());
    for (const SimpleMall& mall : malls.getVecMallBuildingInfo()) {
        // Null for a mall whose inside the game hasn't received; that mall is still counted in
        // "malls" above.
        if (const MallInfo* inside = malls.getMyMallInfoByID(mall.bMallID)) sum.mall(mall.bMallID, *inside);
    }
    if (hasEnteredMall()) {
        sum.add("malls' experience", malls.getMyMallExp());
        sum.add("malls' builders", ShelfUpgradeMgr::GetInstance()->getOpenQueueNum());
        for (const MallStorageData& entry : MallStorageMgr::GetInstance()->GetStorageData())
            sum.goods(entry.goodsId, entry.count);
        // The bag is asked for by mall and type here, while the server's is one list. The name
        // comes from the entry's own `bBindMallID` and not from `mallId`, so an entry that is
        // returned for several malls still makes one name.
        for (const int mallId : {0, 1, 2, 3, 4, 5}) {
            for (const auto type : {MALL_BAG_DECORATIONS, MALL_BAG_SKINS}) {
                for (const auto& entry : MallBagMgr::GetInstance()->GetDataBySecMenuType(mallId, type))
                    sum.inMallBag(entry);
            }
        }
    }
    return sum.all;
}

// Mirrors `possessionsShown` from the server's side, in the same order and under the same names.
// Each array is read only up to the number stored beside it.
Possessions possessionsKept(Call& call) {
    PossessionsList sum;
    for (int id = everPaid; id <= shipPaint; ++id)
        sum.add("attribute " + std::to_string(id), attribute(call.player, id));

    const Bag bag(call);
    for (const KitBagData& entry : std::span(bag.contents().astKitBagDataList, bag.contents().wNumber))
        sum.inBag(entry.iThingSeq, entry.dwBuildingID, entry.wNum, entry.bBuildingLevel);

    sum.add("lots", besideTown(call).stLots.wNumber);

    // Adds what was bought today to the free limit before the times already used are taken into
    // account: 5 free and 2 bought make a limit of 7. A kind for which nothing can be bought
    // leaves out the last argument.
    const auto today = [&](const char* what, int limit, Daily done, Daily bought = {}) {
        const Today counts(call);
        sum.today(what, counts.left(done, tables().limits.getFreeTimesLimitByType(limit) + counts.times(bought)));
    };
    today("help", dailyLimits::help, Daily::help, Daily::boughtHelp);
    today("parking", dailyLimits::parking, Daily::parking, Daily::boughtParking);
    today("dances", dailyLimits::dancing, Daily::dances, Daily::boughtDances);
    today("voyages of friends", dailyLimits::voyagesOfFriends, Daily::sailing);
    today("flights of friends", dailyLimits::flightsOfFriends, Daily::boardings);
    today("thefts", dailyLimits::thefts, Daily::thefts);
    // Both kinds of hearts have the same limit but are counted separately, so using up one leaves
    // the other as it was.
    today("hearts at home", dailyLimits::hearts, Daily::hearts);
    today("hearts elsewhere", dailyLimits::hearts, Daily::heartsOfFriends);
    today("private messages", dailyLimits::privateMessages, Daily::privateMessages);
    today("moorings", dailyLimits::moorings, Daily::moorings, Daily::boughtMoorings);
    today("landings", dailyLimits::landings, Daily::landings, Daily::boughtLandings);
    today("loads", dailyLimits::loads, Daily::loads, Daily::boughtLoads);
    today("tours", dailyLimits::flights, Daily::flights, Daily::boughtFlights);
    sum.today("bottles", bottlesLeft(call));
    sum.today("likes", likesLeft(call));
    // The day is worked out while the daily rewards are told, so they are told into a message that
    // is made for this alone and dropped at the end; only `bDay` is read from it.
    const auto news = std::make_unique<BuildingAllInfo>();
    tellDailyRewards(call, *news);
    sum.add("day of the calendar", news->stSignInRewardInfo.bDay);

    const AirportState& planes = airport(call);
    sum.add("places for planes", planes.stPlanes.wPlaneCapacity);
    for (const Plane& plane : std::span(planes.stPlanes.astPlane, planes.stPlanes.wNumber)) sum.plane(plane);
    for (const PlanePart& part : std::span(planes.stParts.astPlanePart, planes.stParts.wPartNum))
        sum.add("plane parts " + std::to_string(part.dwPlanePartID), part.dwCount);

    Dock dock(call);
    sum.add("places for ships", dock.ships().wShipCapacity);
    for (const Ship& ship : std::span(dock.ships().astShip, dock.ships().wNumber)) sum.ship(ship);
    for (const ShipPart& part : std::span(dock.parts().astShipPart, dock.parts().wPartNum))
        sum.add("ship parts " + std::to_string(part.dwShipPartID), part.dwCount);

    sum.add("guild", guildsOf(call).ullOwn);
    // `state` creates the record when the player has none yet, so even this comparison can add an
    // empty stand to him.
    sum.onStand(call.player.state<StandState>().stStand);

    const MallState& malls = Malls(call).state();
    sum.add("malls' level", malls.stShared.bMallLevel);
    sum.add("malls", besideTown(call).stMalls.wNumber);
    for (const Mall& mall : std::span(malls.astMall, malls.bNumber)) {
        const int id = mall.stMallOneBaseInfo.bMallID;
        // The game knows what stands in a mall only once the player has entered it.
        if (MallDataMgr::getInstance()->getMallData()->getMyMallInfoByID(id)) sum.mall(id, MallInfo(mall));
    }
    // The same condition as in `possessionsShown`. Without it, each of these entries would be
    // reported as a difference until the player enters a mall.
    if (hasEnteredMall()) {
        sum.add("malls' experience", malls.stShared.iMallExp);
        sum.add("malls' builders", malls.bQueues);
        for (const Item& item : std::span(malls.stGoods.astItem, malls.stGoods.wNumber))
            sum.goods(item.iItemID, item.iItemNumber);
        for (const MallKitBagData& entry : std::span(malls.stBag.astMallKitBagData, malls.stBag.wNumber))
            sum.inMallBag(entry);
    }
    return sum.all;
}

// Empty when both sides agree. The lines come in the order of the names as text, so "ship 10"
// stands before "ship 2".
std::string differencesOf(const Possessions& shown, const Possessions& kept) {
    const auto valueIn = [](const Possessions& all, const std::string& name) {
        const auto found = all.find(name);
        return found == all.end() ? 0 : found->second;
    };
    // Collects the names of both sides, so that a thing that only one of them knows is found too.
    // `insert` keeps the value of a name that is already there, which does no harm, since the
    // values are looked up again below.
    Possessions names = shown;
    names.insert(kept.begin(), kept.end());
    std::string text;
    for (const auto& [name, any] : names) {
        // A level of 3 that only the game has gives "ship 2 level: the game shows 3, the server
        // holds 0".
        const int64_t here = valueIn(shown, name), there = valueIn(kept, name);
        if (here != there)
            text += name + ": the game shows " + std::to_string(here) + ", the server holds " +
                    std::to_string(there) + '\n';
    }
    return text;
}

}  // namespace server
