/*
 * Shows one player in the widgets that a layout offers. The head and the two badges are created
 * when they are first needed and kept in weak pointers, while name and level labels come from the
 * caller. HeadMgr fills all of them, at once or when the answer comes. Before the face shows
 * nobody, clear ends the waits that an earlier show may have left.
 */
#include "Classes/middle/headMgr/PlayerFace.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelIcon.h"
#include "Classes/funcmodules/CommunityModule/CommunityRankIcon.h"
#include "Classes/middle/headMgr/HeadMgr.h"

namespace {

// Creates the badge at the first call with a holder and returns the same one as long as it lives.
// When the layout's tree is gone, the weak pointer is null and a new badge is made. Without a
// holder the result is null unless a badge exists already.
template <class Badge>
Badge* badgeIn(engine::Weak<Badge>& badge, engine::Node* holder) {
    if (!badge && holder) {
        badge = Badge::create();
        holder->addChild(badge);
    }
    return badge;
}

// A head's mask ends in steps. A thin ring over them makes it round.
void addRing(engine::Node* holder) {
    auto* const ring = engine::Sprite::create("Npc/avatarRing.png");
    if (!ring) return;
    PelkoUtil::fitInto(ring, holder->contentSize());
    holder->addChild(ring);
}

}  // namespace

HeadIcon* PlayerFace::headIn(engine::Node* holder) {
    if (!head_ && holder) {
        head_ = HeadIcon::create();
        head_->setHolder(holder);
        addRing(holder);
    }
    return head_;
}

void PlayerFace::show(uint64_t uid, const FacePlaces& places, bool skipFetch) {
    HeadMgr* const heads = HeadMgr::getInstance();
    // Past this line the player is either known or may be asked for, so the calls below needn't
    // pass skipFetch on.
    if (!uid || (skipFetch && !heads->getPlayerInfo(uid))) return clear(places);
    HeadIcon* const head = headIn(places.head);
    if (head) head->setIcon(uid);
    if (places.vipFrame) heads->setPlayerVipLevel(uid, head, places.vipFrame, places.frameStyle);
    heads->setPlayerName(uid, places.name, false, places.shortensName, places.nameWidth);
    heads->setPlayerLevel(uid, places.level);
    heads->setCommunityRank(uid, badgeIn(communityTitle_, places.communityTitle));
    heads->setPlayerCharmLevel(uid, badgeIn(charmLevel_, places.charmLevel));
}

// Clearing comes first, as it ends the waits for a former player and makes the head if there is a
// place for it.
void PlayerFace::showPicture(std::string_view file, const FacePlaces& places) {
    clear(places);
    if (head_) head_->setIcon(file);
}

void PlayerFace::clear(const FacePlaces& places) {
    HeadMgr* const heads = HeadMgr::getInstance();
    for (engine::Node* widget : std::initializer_list<engine::Node*>{places.name, places.level,
                                                                     communityTitle_.get(), charmLevel_.get()}) {
        // An answer that comes later would otherwise write the former player's name or level into
        // the emptied widgets.
        heads->stopWaiting(widget);
    }
    if (HeadIcon* const head = headIn(places.head)) head->setDefaultIcon();
    if (head_ && places.vipFrame) head_->removeVipBox();
    if (places.name) places.name->setText("");
    if (places.level) places.level->setText("");
    if (communityTitle_) communityTitle_->setCommunityValue(0, 0);
    if (charmLevel_) charmLevel_->setCharmValue(nullptr);
}
