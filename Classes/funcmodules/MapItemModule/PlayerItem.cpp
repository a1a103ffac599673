/*
 * Runs a resident's hearts: how many there are, whether they are seen, and the taps that collect
 * them. Status and count are set through setData, setHearts and setStatus, and showHearts passes
 * them to the image if no switch hides them. A tap that may take hearts ends in askForHearts,
 * which marks the resident as clicked and sends the request. The next setStatus clears that mark.
 */
#include "Classes/funcmodules/MapItemModule/PlayerItem.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"
#include "Classes/funcmodules/MapItemModule/image/BaseRoleItemImage.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/NPCConfigData.h"

ObjectPool<PlayerItem>& PlayerItem::m_gItemPool = *new ObjectPool<PlayerItem>(6);

PlayerItem* PlayerItem::create(int viewType) {
    return prepare(m_gItemPool.take(), viewType);
}

void PlayerItem::passivate() {
    m_gItemPool.passivateObject(this);
}

void PlayerItem::initController(int viewType) {
    makeImage(&BaseRoleItemImage::create, viewType);
}

void PlayerItem::reset() {
    BaseRoleItem::reset();
    heartCount_ = 0;
    active_ = heartsActive_ = tipsShown_ = true;
}

void PlayerItem::setData(int npcId, ROLE_STATE state, engine::Point tile, uint64_t uid, int heartCount,
                         bool active) {
    active_ = active;
    heartCount_ = heartCount;
    // An npcId without a row leaves the action type and the name as they were.
    if (const auto* npc = config<NPCConfigData>().getNpcConfigById(npcId)) {
        image()->setActionType(npc->dwActionType);
        name_ = npc->szName;
    }
    image()->setResID(npcId);
    BaseRoleItem::setData(npcId, tile, state, uid);
}

// --- Hearts.

void PlayerItem::setHearts(ROLE_STATE state, uint64_t uid, int heartCount) {
    // Count and uid must be in place before setStatus, which draws with them. For a state in which
    // the hearts are taken, setStatus then puts the count to 0, whatever was given here.
    heartCount_ = heartCount;
    ownerUid_ = uid;
    setStatus(state);
}

void PlayerItem::setStatus(ROLE_STATE state) {
    // The old status is needed because the animation belongs to the change from offered to taken.
    // Setting the same taken state again plays nothing.
    const ROLE_STATE before = getStatus();
    BaseRoleItem::setStatus(state);
    if (before == ROLE_HEARTS_FOR_VISITOR && state == ROLE_VISITOR_TOOK) image()->playOperateAni(HEART_OF_FRIEND);
    if (before == ROLE_HEARTS_FOR_OWNER && state == ROLE_OWNER_TOOK) image()->playOperateAni(HEARTS_AT_HOME);
    if (state == ROLE_VISITOR_TOOK || state == ROLE_OWNER_TOOK) heartCount_ = 0;
    // This comes last because it also redraws, through showHearts, and must find the new status
    // and count.
    setClicked(false);
}

void PlayerItem::setActivationHeart(bool active) {
    heartsActive_ = active;
    showHearts();
}

void PlayerItem::showTopTips(bool show) {
    tipsShown_ = show;
    showHearts();
}

// The hearts are hidden while the request for them is on its way, and come back if it is refused.
void PlayerItem::setClicked(bool clicked) {
    BaseRoleItem::setClicked(clicked);
    showHearts();
}

// Hiding only tells the image ROLE_PLAIN. The status and the count stay in the item, so the hearts
// can return as soon as all three conditions hold again.
void PlayerItem::showHearts() {
    const bool shown = heartsActive_ && tipsShown_ && !isClicked();
    image()->setStatus(shown ? getStatus() : ROLE_PLAIN, ownerUid_, heartCount_, active_);
}

void PlayerItem::askForHearts(const char* sound) {
    // While a request is on its way, another tap sends nothing.
    if (isClicked()) return;
    SoundManager::GetInstance()->PlayEffect(sound);
    setClicked(true);
    townItems()->sendHeartOperationRequest(static_cast<int>(uid_));
}

void PlayerItem::CollectHeart() {
    // Tells the reasons apart that forbid collecting: the visitor may not act here, the residents
    // are inactive, or no more hearts may be taken.
    if (!townItems()->canOperateInVisitor() || !active_ || !heartsActive_) return;
    if (getStatus() == ROLE_HEARTS_FOR_VISITOR && getHeartCount() > 0) askForHearts("sound/ClickFriendslove.mp3");
}

void PlayerItem::onClick() {
    PeopleMgr::getInstance()->dropAllNpc();
    const bool hasHearts = getStatus() == ROLE_HEARTS_FOR_OWNER && getHeartCount() > 0;
    if (hasHearts && heartsActive_) askForHearts("sound/ClickSelflove.mp3");
}

void PlayerItem::onVisitorClick() {
    constexpr int askForCompany = 5;
    MapItemMgr* items = townItems();
    // CollectHeart checks for itself whether the visitor may act. The check below is for the
    // inactive resident, whose tap leads to sharing with the owner of the town.
    if (active_) return CollectHeart();
    if (!items->canOperateInVisitor()) return;
    ShareMgr::GetInstance()->ShareToOneFriend(askForCompany, items->getVisitorId(), nullptr, "");
}
