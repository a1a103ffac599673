// The requests about ships, ports and voyages.
#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

// Arm is deduced from the member pointer alone. The type_identity_t keeps wish out of the
// deduction, which lets callers pass a plain braced list. The command and the member must belong
// together, as the compiler can't check that they match.
template <class Arm>
void send(SAIL_CMD command, Arm SailRequestParam::*arm, const std::type_identity_t<Arm>& wish) {
    askAndWait<Sail_Request>(command, [&](Sail_Request& request) { request.stRequestParam.*arm = wish; });
}

// Returns the full count even if the list is too long. The request can't be packed then, and isn't sent.
template <size_t room, class Ids>
int copy(const Ids& ids, int32_t (&to)[room]) {
    // The copy stops at the end of the array: with room for 5 and 7 ids, 5 are copied and 7 is
    // returned.
    std::copy_n(ids.begin(), std::min(ids.size(), room), to);
    return static_cast<int>(ids.size());
}

}  // namespace

// --- The dock.

void SailMgr::sendFetchDockShipReq(uint8_t reserved) {
    send(SAIL_FETCH_DOCK_SHIP, &SailRequestParam::stFetchDockShipReq, {.bReserve = reserved});
}

void SailMgr::sendFetchDockShipPartReq(uint8_t reserved) {
    send(SAIL_FETCH_DOCK_SHIP_PART, &SailRequestParam::stFetchDockShipPartReq, {.bReserve = reserved});
}

// Either a ship or parts are fed. When the answer comes, SailMgr::upgraded looks at the item id of
// this same request first, so it must be 0 when a ship is fed; otherwise parts would be taken off
// and the eaten ship would stay in the dock.
void SailMgr::sendUpgradeReq(uint32_t ship, uint32_t eatenShip, const Item& eatenParts) {
    send(SAIL_UPGRADE_SHIP, &SailRequestParam::stUpgradeShipReq,
         {.iShipIndex = static_cast<int>(ship),
          .iEatShipIndex = static_cast<int>(eatenShip),
          .stItem = eatenParts});
}

void SailMgr::sendUpstageShipReq(uint32_t ship, const std::vector<uint32_t>& eatenShips) {
    UpStageShipReq wish{.iShipIndex = static_cast<int>(ship)};
    // The list and its count come from the same call, so they can't disagree. Which ships are
    // removed later is decided by the list in the answer, not by this one.
    wish.bShipNum = static_cast<uint8_t>(copy(eatenShips, wish.eatShip));
    send(SAIL_UP_STAGE_SHIP, &SailRequestParam::stUpStageShipReq, wish);
}

void SailMgr::sendExpandShipMaxNumInDock() {
    // This command has no parameters to fill in. The new capacity comes with the answer.
    askAndWait<Sail_Request>(SAIL_EXPAND_DOCK);
}

// The first argument is the index of one ship, the second the kind of ship whose look it takes.
void SailMgr::sendChangeShipReq(uint32_t ship, uint32_t newShipId) {
    send(SAIL_SHIP_REMAKE, &SailRequestParam::stShipRemakeReq,
         {.iShipIndex = static_cast<int>(ship), .iTargetShipID = static_cast<int>(newShipId)});
}

// --- Ports.

void SailMgr::sendFetchPortReq(uint8_t reserved) {
    send(SAIL_FETCH_PORT, &SailRequestParam::stFetchPortReq, {.bReserve = reserved});
}

void SailMgr::sendBuildPortReq(int portId) {
    send(SAIL_CONTRUCT_PORT, &SailRequestParam::stContructPortReq, {.iPortID = portId});
}

void SailMgr::sendSetShipToPortReq(uint32_t ship) {
    send(SAIL_PUT_SHIP, &SailRequestParam::stPutShipReq, {.iShipIndex = static_cast<int>(ship)});
}

void SailMgr::sendBackShipFromPortReq(uint32_t ship) {
    send(SAIL_GET_SHIP, &SailRequestParam::stGetShipReq, {.iShipIndex = static_cast<int>(ship)});
}

void SailMgr::sendSelectNpcReq(uint32_t ship, const std::vector<int>& crew) {
    SetSailorReq wish{.dwShipIdx = ship};
    // An empty crew is sent as a count of 0.
    wish.iNumber = copy(crew, wish.sailorIDList);
    send(SAIL_SET_SAILOR, &SailRequestParam::stSetSailorReq, wish);
}

// --- Voyages.

void SailMgr::sendFetchPointReq(uint8_t reserved) {
    send(SAIL_FETCH_POINT, &SailRequestParam::stFetchPointReq, {.bReserve = reserved});
}

void SailMgr::sendOpenMapReq(int pointId) {
    send(SAIL_OPEN_POINT, &SailRequestParam::stOpenPointReq, {.iPointID = pointId});
}

// Also called by SailMgr::collected, for a ship that was noted to leave again after its reward.
void SailMgr::sendBeginSailReq(uint32_t ship, int pointId) {
    send(SAIL_BEGIN_SAIL, &SailRequestParam::stBeginSailReq, {.dwShipIdx = ship, .iShippingLineID = pointId});
}

void SailMgr::sendFetchSailRewardReq(uint32_t ship) {
    send(SAIL_FETCH_SAIL_REWARD, &SailRequestParam::stFetchSailRewardReq, {.dwShipIdx = ship});
}

void SailMgr::sendSailAwardReq(uint32_t ship) {
    // A destination left from earlier would make the ship sail as soon as this reward is
    // collected. Whoever wants that must therefore enter it after this call; entered before, it is
    // erased here and the ship stays.
    pendingSails_.erase(ship);  // when all ships are sent out at once, `onekeySail` enters it again
    send(SAIL_AWARD, &SailRequestParam::stSailAwardReq, {.dwShipIdx = ship});
}

// --- Friends who sail along.

void SailMgr::SendSetSailPwdRequest(uint32_t ship, int password) {
    // The password is sent in 16 bits, so it has to lie between 0 and 65535.
    send(SAIL_SET_SAIL_PASSWORD, &SailRequestParam::stSetSailPasswordReq,
         {.dwShipIdx = ship, .wPassword = static_cast<uint16_t>(password)});
}

void SailMgr::SendCancelSailPwdRequest(uint32_t ship) {
    send(SAIL_CANCEL_SAIL_PASSWORD, &SailRequestParam::stCancelSailPasswordReq, {.dwShipIdx = ship});
}

// The ship belongs to someone else, so its owner is sent along with its index. The player's count
// of trips is lowered only when the answer is accepted, in SailMgr::joined.
void SailMgr::SendApplySailRequest(uint32_t ship, uint64_t owner, int password) {
    send(SAIL_APPLY_JOIN, &SailRequestParam::stSailApplyJoinReq,
         {.ullShipOwnerUid = owner, .dwShipIdx = ship, .wPassword = static_cast<uint16_t>(password)});
}

// The ship is the player's own here, so no owner is sent, and the answer updates his port through
// portChanged.
void SailMgr::sendSailRejectApplyJoinReq(uint32_t ship) {
    send(SAIL_REJECT_APPLY_JOIN, &SailRequestParam::stSailRejectApplyJoinReq, {.dwShipIdx = ship});
}
