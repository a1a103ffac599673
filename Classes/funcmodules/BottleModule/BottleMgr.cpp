/*
 * Keeps the players fished last and decides which window shows them. An answer is stored by
 * `ProcessBottleRsp`; when the animation ends, `CallBackBottleAnimation` sets the state and opens
 * the card for one player or the list for many. The state outlives the windows, so `showDialog`
 * can bring back the fitting one. Making a friend from the single card, or throwing back the last
 * of a list, returns the state to `none`.
 */
#include "Classes/funcmodules/BottleModule/BottleMgr.h"

#include <algorithm>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/BottleModule/Bottle.records.h"
#include "Classes/funcmodules/BottleModule/ui/BottleAnimationDialog.h"
#include "Classes/funcmodules/BottleModule/ui/BottleDialog.h"
#include "Classes/funcmodules/BottleModule/ui/BottleInfoDialog.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/FriendBuyCountConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

const WindowWords words{{"bottle", [](auto&) { bottles()->showDialog(true); }}};

}  // namespace

BottleMgr* BottleMgr::GetInstance() {
    return singleton<BottleMgr>();
}

BottleMgr::BottleMgr() = default;
BottleMgr::~BottleMgr() = default;

bool BottleMgr::Init() {
    timesADay_ = gameParameter(parameters::bottlesADay);
    // A new day restores the full allowance, and `setCurrentTimes` tells open windows about it.
    EventDispacher::getInstance()->addEvent(
        this, [this](engine::Object*) { setCurrentTimes(static_cast<uint32_t>(timesADay_)); }, "newDay");
    return IModuleMgr::Init();
}

bool BottleMgr::ResetModuleData() {
    fished_.clear();
    // Set directly, so `lastState_` isn't touched as it would be by `setCurrentState`.
    state_ = BottleState::none;
    if (dialog_) dialog_->ResetData();
    return true;
}

void BottleMgr::setCurrentTimes(uint32_t count) {
    timesLeft_ = count;
    fire("changeBottleTimes");
}

void BottleMgr::setCurrentState(BottleState state) {
    // Going from `none` to `many` and back leaves `many` as the last state. Setting the same state
    // twice makes both equal.
    lastState_ = std::exchange(state_, state);
}

const std::vector<bottleData>* BottleMgr::GetBottleData() {
    return fished_.empty() ? nullptr : &fished_;
}

// --- Windows.

void BottleMgr::showDialog(bool show) {
    if (state_ == BottleState::one) {
        showBottleInfoDialog(show, 0);
    } else {
        showBottleDialog(show);
    }
}

void BottleMgr::showBottleDialog(bool show) {
    madeOnce(dialog_)->show(show);
}

void BottleMgr::showBottleInfoDialog(bool show, uint64_t uid) {
    // `card_` is null until `madeOnce` has run, so the player can only be set afterwards.
    madeOnce(card_)->show(show);
    if (show && uid) card_->setPlayer(uid);
}

void BottleMgr::ShowBottleAnimation(bool show) {
    madeOnce(animation_)->show(show);
}

// --- Fishing.

void BottleMgr::ProcessBottleRsp(int count, const PelkoProtocol::GetBottleRsp& answer) {
    fished_.clear();
    for (int i = 0; i < count; ++i)
        fished_.push_back({.uid = answer.astBottleFriend[i].ullUid, .areaId = answer.astBottleFriend[i].iAreaId});
    // Kept for later, because the choice between card and list is made only when the animation has
    // ended.
    isList_ = answer.bType;
}

void BottleMgr::CallBackBottleAnimation() {
    if (fished_.empty()) return;
    // The state comes before the window, since `BottleDialog::show` reads it to choose the parts
    // it shows. The list data comes after, when `dialog_` is sure to exist.
    setCurrentState(isList_ ? BottleState::many : BottleState::one);
    if (isList_) {
        showBottleDialog(true);
        dialog_->SetListData(fished_, false);
    } else {
        showBottleInfoDialog(true, fished_.front().uid);
        fire("EVENT_BOTTLE_GET_ONE", DialogType::BottleDialog);
    }
}

bool BottleMgr::isInSameCity(uint64_t uid) {
    const auto player = std::ranges::find(fished_, uid, &bottleData::uid);
    // Somebody who isn't among the fished players counts as being in area 0.
    return (player == fished_.end() ? 0 : player->areaId) == dataManager()->getUserData()->GetAreaID();
}

// --- What becomes of the fished players.

void BottleMgr::addFriend(uint64_t uid) {
    if (!friends()->CanAddGameFriend()) return makeRoomForFriends();
    friends()->SendAddGameFriendRequest(uid);
    if (!whileOpen(card_)) return;
    card_->show(false);
    // With a whole list fished, only the card closes and the state stays, so the remaining players
    // can still be dealt with. After a single player the fishing window returns.
    if (state_ != BottleState::one) return;
    setCurrentState(BottleState::none);
    showBottleDialog(true);
}

void BottleMgr::makeRoomForFriends() {
    const auto* step = friends()->roomToBuy();
    if (!step) return tell(texts::friendsFull);
    const Price price{BASEINFO_TYPE_DIAMOND, step->dwPrice};
    // A price of zero or less is refused in the same way as one the player can't afford.
    if (price.amount <= 0 || !price.isInReach()) return tell(texts::tooFewDiamonds);
    askThenPay(gameText(texts::askForMoreFriends, {price.amount}), price,
               [] { friends()->SendGameFriendLimitRequest(); });
}

void BottleMgr::GiveUpBottle(uint64_t uid) {
    const auto player = std::ranges::find(fished_, uid, &bottleData::uid);
    // The player is marked and not erased, so his row stays in the list with its icon.
    if (player != fished_.end()) player->thrown = true;
    if (!whileOpen(dialog_)) return;
    // Of three players, the first two thrown back only redraw the list; the third resets the state
    // and closes the window.
    if (std::ranges::all_of(fished_, &bottleData::thrown)) {
        setCurrentState(BottleState::none);
        dialog_->show(false);
    } else {
        dialog_->SetListData(fished_, true);
    }
}
