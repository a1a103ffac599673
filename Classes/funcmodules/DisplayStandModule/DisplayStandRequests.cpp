// What the player asks for at his own and at others' stands.
#include "Classes/framework/Requests.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"

using namespace PelkoProtocol;

namespace {

// Hands the filler only stDisplayLibraryReqParam, so a caller sets just the part its command uses.
// The fillers below capture their arguments by reference, so they must run before this call
// returns.
template <class Fill>
void request(DISPLAY_CMD command, Fill&& fill) {
    askAndWait<DisplayLibrary_Request>(
        command, [&](DisplayLibrary_Request& request) { fill(request.stDisplayLibraryReqParam); });
}
// For commands that need no parameters: the empty filler leaves the parameter part untouched.
void request(DISPLAY_CMD command) {
    request(command, [](auto&) {});
}

}  // namespace

void DisplayStandMgr::FetchDisplayStandInfo() {
    // The background fetch sends the same DISPLAY_FETCH but leaves this flag alone. It is set
    // before the request goes out, so it already holds when an answer is handled.
    wantsIn_ = true;
    request(DISPLAY_FETCH);
}

// Fetches the player's own stand in the background, while he goes on playing.
void DisplayStandMgr::_OnFetchDisplayStandInfo(engine::Object*) {
    // Uses ask where the other requests use askAndWait, so that play isn't held up.
    ask<DisplayLibrary_Request>(DISPLAY_FETCH);
}

void DisplayStandMgr::OpenDisplayStandReq() {
    request(DISPLAY_OPEN);
}
void DisplayStandMgr::OpenOnePositionReq() {
    request(DISPLAY_OPEN_SLOT);
}

void DisplayStandMgr::AddMachine2DisplayStand(int slot, uint32_t itemId, uint32_t index) {
    request(DISPLAY_ADD, [&](auto& param) {
        // The slot must not be negative: the cast to unsigned would turn -1 into 4294967295.
        param.stAddShow = {.dwPosition = static_cast<uint32_t>(slot), .dwID = itemId, .dwIdx = index};
    });
}
void DisplayStandMgr::DecMachineFromDisplayStand(uint32_t itemId, uint32_t index, int slot) {
    request(DISPLAY_REMOVE, [&](auto& param) {
        // Designated initialisers must follow the order in which the struct declares its fields;
        // here the position comes last, while in stAddShow it comes first.
        param.stDecShow = {.dwID = itemId, .dwIdx = index, .dwPosition = static_cast<uint32_t>(slot)};
    });
}
void DisplayStandMgr::oneKeyRecycleAllMachine() {
    request(DISPLAY_HIDE_ALL);
}

// --- Others' stands.

void DisplayStandMgr::VisitFriendDisplayStand(uint64_t uid) {
    request(DISPLAY_VISIT, [&](auto& param) { param.ullFriendUid = uid; });
}
void DisplayStandMgr::VerifyFriendPassword(uint64_t uid, int password) {
    // The password travels in 16 signed bits, so only values up to 32767 arrive unchanged.
    request(DISPLAY_VISIT_WITH_PASSWORD,
            [&](auto& param) { param.stVerifyPwd = {.ullUid = uid, .nPwd = static_cast<int16_t>(password)}; });
}
void DisplayStandMgr::SetDisplayStandPassword(int password) {
    // Narrowed to the same 16 bits as in VerifyFriendPassword, so a password that is set and one
    // that is tried later are cut alike.
    request(DISPLAY_SET_PASSWORD, [&](auto& param) { param.nPassword = static_cast<int16_t>(password); });
}
void DisplayStandMgr::PressLike4Friend(uint64_t uid) {
    request(DISPLAY_PRAISE, [&](auto& param) { param.ullPraiseUid = uid; });
}

// --- Rewards.

void DisplayStandMgr::GoldHandRewardReq() {
    request(DISPLAY_TAKE_AWARD);
}
void DisplayStandMgr::LikeRewardReq() {
    request(DISPLAY_TAKE_PRAISE_AWARD);
}
void DisplayStandMgr::FetchLikeRecord() {
    request(DISPLAY_PRAISE_LOG);
}
void DisplayStandMgr::FetchGoldHandRewardRecord() {
    request(DISPLAY_AWARD_LOG);
}

// --- Backgrounds and effects.

void DisplayStandMgr::FetchBgAndEffectData() {
    request(DISPLAY_FETCH_DECORATION);
}
void DisplayStandMgr::setCurrUseOpca(int id) {
    request(DISPLAY_USE_OPACITY, [&](auto& param) { param.iAlphaID = id; });
}

// The id's item type picks the command and the field that carries the id. An id of another type
// sends nothing.
void DisplayStandMgr::setCurrUseBgOrEff(int id) {
    const auto kind = PelkoUtil::GetItemTypeByID(id);
    const auto number = static_cast<uint32_t>(id);
    if (kind == ITEM_STAND_BACKGROUND)
        request(DISPLAY_USE_BACKGROUND, [&](auto& param) { param.dwSelectedBgId = number; });
    if (kind == ITEM_STAND_EFFECT)
        request(DISPLAY_USE_EFFECT, [&](auto& param) { param.dwSelectedEffectId = number; });
}

// Chooses by item type as setCurrUseBgOrEff does, but fills the buying fields, which are separate
// from the dwSelected ones.
void DisplayStandMgr::buyDisplayBgOrEff(int id) {
    const auto kind = PelkoUtil::GetItemTypeByID(id);
    const auto number = static_cast<uint32_t>(id);
    if (kind == ITEM_STAND_BACKGROUND)
        request(DISPLAY_BUY_BACKGROUND, [&](auto& param) { param.dwBgId = number; });
    if (kind == ITEM_STAND_EFFECT) request(DISPLAY_BUY_EFFECT, [&](auto& param) { param.dwEffectId = number; });
}
