/*
 * Keeps the walkers of the town on screen, moves them by a timer, and handles the one in hand and
 * their hearts. createNPC() puts a walker on the layer and starts the timer if needed; step() then
 * moves the walkers while the scene is active. Taking a walker off puts him down first if he is in
 * hand. Hearts come with the walker's data or from updateNPCHeartInfo(), and
 * updateHeartCollection() decides whether they can be collected.
 */
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/DropController.h"
#include "Classes/funcmodules/MapItemModule/image/BaseRoleItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;
using engine::Point;

namespace {

constexpr int walkerView = 3;
constexpr int stepsToSort = 15;

MapItemLayer* layer() {
    return townScene()->getMapItemLayer();
}

}  // namespace

PeopleMgr* PeopleMgr::getInstance() {
    return singleton<PeopleMgr>();
}

// --- Who is there.

PlayerItem* PeopleMgr::find(int npcId) const {
    const auto found = std::ranges::find(people_, npcId, [](const auto& walker) { return walker->getID(); });
    return found == people_.end() ? nullptr : found->get();
}

void PeopleMgr::createNPC(const NPCInfo& npc, bool atHome, Point tile, bool hasHeart) {
    const ROLE_STATE state = atHome ? ROLE_HEARTS_FOR_OWNER : ROLE_HEARTS_FOR_VISITOR;
    // The owner sees the number from the data, a visitor 1 or 0.
    const int hearts = atHome ? npc.wCltLoveTimes : hasHeart;
    // Nobody is added twice. At home, a repeated call brings the hearts up to date; in another's
    // town it changes nothing.
    if (PlayerItem* known = find(npc.iNPCID)) {
        if (atHome) known->setHearts(state, npc.ullLastCltLoveUid, hearts);
        return;
    }
    PlayerItem* walker = PlayerItem::create(walkerView);
    if (!walker) return;
    people_.push_back(walker);
    walker->setData(npc.iNPCID, state, tile, npc.ullLastCltLoveUid, hearts, isActive_);
    layer()->addItem(walker->getItemImage(), false);
    walker->standAt(walker->getItemImage()->position());
    layer()->refreshItemZOrder(walker->getItemImage(), true);
    walker->randomState();
    // A running timer is left alone, so that further walkers don't start its interval anew.
    if (!timer_.isRunning()) timer_.every(100, {this, &PeopleMgr::step});
}

void PeopleMgr::takeOff(PlayerItem* walker) {
    // Must come first, since dropping still uses the walker's image on the layer. The list is left
    // to the callers, one of which is looping over it.
    if (walker == lifted_) dropAllNpc();
    layer()->removeItem(walker->getItemImage(), false);
    walker->passivate();
}

void PeopleMgr::removeNPC(int npcId) {
    // Holds the walker until he is out of the list as well.
    const engine::Ref<PlayerItem> walker = find(npcId);
    if (!walker) return;
    takeOff(walker);
    std::erase(people_, walker);
}

void PeopleMgr::removePeople() {
    for (const auto& walker : people_) takeOff(walker);
    people_.clear();
    timer_.stop();
}

// --- Walking.

void PeopleMgr::step() {
    if (!townScene()->getActive()) return;
    // A change of scene may have ended the touch without an event: then the walker is put down here.
    if (lifted_ && townScene()->getCurTouchItem() != lifted_->getItemImage()) dropAllNpc();
    for (const auto& walker : people_) walker->process();
    // Sorting is left to the 15th tick: 14 return here, the next refreshes each walker's order and
    // then sorts the layer once.
    if (++steps_ < stepsToSort) return;
    steps_ = 0;
    for (const auto& walker : people_) layer()->refreshItemZOrder(walker->getItemImage(), false);
    layer()->sortAllItemZOrder();
}

// --- In hand.

void PeopleMgr::setCurrLifted(PlayerItem* walker) {
    lifted_ = walker;
    if (!walker) return;
    // Noted before the lift, as the tile that drop() gets later. A null walker just clears the
    // hand and drops nobody.
    liftTile_ = walker->getTilePos();
    walker->lift();
    townScene()->setSelectedItem(walker->getItemImage());
}

void PeopleMgr::dropAllNpc() {
    // The hand is empty before the rest runs, so a second call does nothing, while the reference
    // keeps the walker alive to the end.
    const engine::Ref<PlayerItem> walker = std::exchange(lifted_, nullptr);
    if (!walker) return;
    MapMgr::GetInstance()->HideItemBottom();
    // Something else may have been selected meanwhile, and that choice stays.
    if (townScene()->getSelectedItem() == walker->getItemImage()) townScene()->setSelectedItem(nullptr);
    walker->drop(liftTile_);
    layer()->refreshItemZOrder(walker->getItemImage(), true);
}

// --- Hearts.

void PeopleMgr::updateHeartCollection() {
    UserData* user = player();
    const uint64_t town = DataManager::getInstance()->getCurrentUid();
    const bool atHome = isAtHome();
    // At home, the player's own count of hearts decides. Elsewhere he needs both a collection left
    // and a friend who has hearts to give.
    const bool active = atHome ? user->getMyHeartInfoCount() > 0
                               : user->getOtherHeartLeftTimes() > 0 && friends()->hasLoveByUid(town);
    for (const auto& walker : people_) walker->setActivationHeart(active);
    // A super mayor on a visit collects from the walkers at once, without tapping them. This comes
    // after the activation above.
    if (atHome || !user->isSuperMayor()) return;
    for (const auto& walker : people_) walker->CollectHeart();
}

void PeopleMgr::updateNPCHeartInfo(int count) {
    for (const auto& walker : people_) {
        // Hearts go to the first walkers in the list: with a count of 2 and 5 walkers, two get one
        // and three become plain.
        const bool hasHeart = count-- > 0;
        walker->setHearts(hasHeart ? ROLE_HEARTS_FOR_VISITOR : ROLE_PLAIN, walker->getOwnerUid(), hasHeart);
    }
    updateHeartCollection();
}

void PeopleMgr::prossHeartOperation(int npcId, const ItemList& gains) {
    PlayerItem* walker = find(npcId);
    // The walker may have left before the answer came; then no status changes and nothing drops.
    if (!walker) return;
    walker->setStatus(isAtHome() ? ROLE_OWNER_TOOK : ROLE_VISITOR_TOOK);
    const std::span items(gains.astItem, gains.wNumber);
    DropController::getInstance()->dropItems(walker->getItemImage()->position(), {items.begin(), items.end()},
                                             true);
}

void PeopleMgr::heartsRefused(int npcId) {
    if (PlayerItem* walker = find(npcId)) walker->setClicked(false);
}

// --- Balloons.

void PeopleMgr::showTopTips(bool show) {
    for (const auto& walker : people_) walker->showTopTips(show);
}

void PeopleMgr::setTopTipScale(float scale) {
    for (const auto& walker : people_) walker->setTopTipScale(scale);
}
