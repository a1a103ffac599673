/*
 * Keeps one town's flights and points in maps by their id, and its skins in the record that the
 * server sends. A full list replaces both maps, while single updates add or overwrite one entry.
 * The questions about helping, goods and destinations are worked out from these maps at each call:
 * a flight leads to its point, and the point to the row of goods in the config. Lookups that find
 * nothing give null, 0 or false, so callers can pass ids that aren't there.
 */
#include "Classes/funcmodules/PlaneModule/TourApronData.h"

#include <algorithm>
#include <span>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/PlaneConfigData.h"

namespace {
// Stands in wherever the current skin is 0, and is put among the owned ones with each set of
// skins.
constexpr uint32_t usualSkin = 580001;
constexpr int mostHelpers = 2;

// Only the first bHelperNumer places of the array count. The span looks into the flight itself, so
// it mustn't outlive it.
std::span<const uint64_t> helpers(const TourApronData::Flight& flight) {
    return {flight.friendUid, flight.bHelperNumer};
}
std::span<const uint32_t> crew(const TourApronData::Flight& flight) {
    return {flight.nPCMember, flight.bNPCNumer};
}
}  // namespace

void TourApronData::setAirFlightList(const PelkoProtocol::AirFlightList& list) {
    // Cleared first, or flights that the new list no longer has would stay.
    flights_.clear();
    for (int i = 0; i < list.wNumber; ++i) updateOneAirFlightInfo(list.astAirFlightInfo[i]);
    points_.clear();
    for (int i = 0; i < list.bNormalPointNum; ++i) updateOnePointInfo(list.astPointInfo[i]);
    refreshedTimes_ = list.nRefreshedTimes;
}

const TourApronData::Flight* TourApronData::getAirFlightData(uint32_t flight) const {
    const auto found = flights_.find(flight);
    return found == flights_.end() ? nullptr : &found->second;
}

TourApronData::Flight* TourApronData::getAirFlightData(uint32_t flight) {
    return const_cast<Flight*>(std::as_const(*this).getAirFlightData(flight));
}

TourApronData::Flight* TourApronData::getAirFlightDataByPlaneIdx(uint32_t plane) {
    // A flight without a plane holds 0, so a search for 0 would find an empty flight.
    if (!plane) return nullptr;
    const auto found =
        std::ranges::find_if(flights_, [&](const auto& at) { return at.second.dwPlaneIdx == plane; });
    return found == flights_.end() ? nullptr : &found->second;
}

uint32_t TourApronData::getPlaneIdxByAirFlight(uint32_t flight) const {
    const Flight* data = getAirFlightData(flight);
    return data ? data->dwPlaneIdx : 0;
}

uint32_t TourApronData::getToOpenAirFlightID() const {
    // The map is sorted, so its last key is the highest id. Flights 1, 2 and 3 give 4; a gap isn't
    // filled, so 1 and 3 give 4 as well.
    return flights_.empty() ? 1 : flights_.rbegin()->first + 1;
}

void TourApronData::updateOneAirFlightInfo(const PelkoProtocol::AirFlightInfo& flight) {
    // The whole entry is replaced, countdown included, so the countdown has to be started again
    // from the time just received.
    Flight& kept = flights_[flight.dwAirFlightID] = {flight};
    kept.left.start(static_cast<int>(flight.dwLeftTime));
}

void TourApronData::updateOneAirFlightInfoPassword(uint32_t flight, uint16_t password) {
    if (Flight* data = getAirFlightData(flight)) data->wPassward = password;
}

const tagLoadItem_Client* TourApronData::goods(const Flight* flight) const {
    // The way is flight, point, goods type, row; a gap at any step gives null.
    const Point* point = flight ? getPointInfo(flight->dwPointID) : nullptr;
    return point ? config<PlaneConfigData>().getLoadItemByID(point->bGoodsType) : nullptr;
}

bool TourApronData::canHelp(uint32_t id) const {
    const Flight* flight = getAirFlightData(id);
    if (!flight || !flight->dwPlaneIdx || !flight->left.left() || !goods(flight)) return false;
    DataManager* data = DataManager::getInstance();
    // At home these limits don't apply. A visitor who already helps flight 2 may go on there even
    // with two helpers, but is refused at flight 3; a new one is refused where two help already.
    if (!data->isAtHome()) {
        if (!friends()->IsMyFriend(data->getCurrentUid())) return false;
        // In each town a visitor may help with one flight only.
        if (hasMeInHelpAll() ? !hasMeInHelp(id) : flight->bHelperNumer >= mostHelpers) return false;
    }
    return getAirFlightDataLeftItemCount(id) > 0;
}

bool TourApronData::hasMeInHelp(uint32_t id) const {
    const Flight* flight = getAirFlightData(id);
    return flight && std::ranges::count(helpers(*flight), UserData::g_UserId);
}

bool TourApronData::hasMeInHelpAll() const {
    return std::ranges::any_of(flights_, [this](const auto& flight) { return hasMeInHelp(flight.first); });
}

int TourApronData::getAirFlightDataMaxItemCount(uint32_t flight) const {
    const tagLoadItem_Client* row = goods(getAirFlightData(flight));
    return row ? row->dwMaxItemNum : 0;
}

int TourApronData::getAirFlightDataLeftItemCount(uint32_t flight) const {
    // Counted in 64 bits because the load is unsigned: with room for 10 and a load of 12, a 32-bit
    // difference would wrap to a huge number instead of giving 0.
    const int64_t room = getAirFlightDataMaxItemCount(flight);
    return room ? static_cast<int>(std::max<int64_t>(0, room - getAirFlightData(flight)->dwTotalLoad)) : 0;
}

bool TourApronData::isCrew(int npcId) const {
    return std::ranges::any_of(flights_, [&](const auto& flight) {
        return std::ranges::count(crew(flight.second), uint32_t(npcId)) > 0;
    });
}

const TourApronData::Point* TourApronData::getPointInfo(uint32_t point) const {
    const auto found = points_.find(point);
    return found == points_.end() ? nullptr : &found->second;
}

bool TourApronData::isHoldTour(uint32_t point) const {
    // Point 0 means no destination, so it is never held.
    return point && std::ranges::any_of(flights_, [point](const auto& at) {
               return at.second.dwPointID == point && at.second.dwPlaneIdx && at.second.left.left();
           });
}

void TourApronData::updateOnePointInfo(const Point& point) {
    points_[point.dwPointID] = point;
}

uint8_t TourApronData::getHelpLeftTimes() const {
    // Compared first, since 3 minus 5 would come back as 254 in eight bits.
    return times.maxHelps > times.helps ? times.maxHelps - times.helps : 0;
}

uint32_t TourApronData::getStageID() const {
    return skins_.dwCurrentUsedID ? skins_.dwCurrentUsedID : usualSkin;
}

void TourApronData::initAirFlightSkinInfo() {
    skins_ = {};
}

void TourApronData::setAirFlightSkinInfo(const PelkoProtocol::AirPlaneSkinInfo& skins) {
    // The copy comes first, as the two calls after it correct it: a current skin of 0 becomes the
    // usual one, and the usual one joins the owned.
    skins_ = skins;
    setCurrAirFlightSkinID(skins.dwCurrentUsedID);
    addNewSkinIDToData(usualSkin);
}

void TourApronData::setCurrAirFlightSkinID(uint32_t skin) {
    skins_.dwCurrentUsedID = skin ? skin : usualSkin;
}

void TourApronData::addNewSkinIDToData(uint32_t skin) {
    const bool isSkin = PelkoUtil::GetItemTypeByID(static_cast<int>(skin)) == PelkoProtocol::ITEM_AIR_FLIGHT_SKIN;
    const std::span owned(skins_.airPlaneSkinIDs, skins_.wNumber);
    // The usual skin is taken whatever its item type. Duplicates are dropped here, and a new skin
    // is dropped below when the array is full.
    if ((!isSkin && skin != usualSkin) || std::ranges::count(owned, skin)) return;
    if (skins_.wNumber < std::size(skins_.airPlaneSkinIDs)) skins_.airPlaneSkinIDs[skins_.wNumber++] = skin;
}
