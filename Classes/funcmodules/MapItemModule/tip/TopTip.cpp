/*
 * Turns a style number into a balloon and hangs it, inside the tip, on a map item. Show drops the
 * last balloon, moves the tip to the new owner, picks the balloon's class by style and passes the
 * data on in the form meant for that style. The balloon is the only state kept here: it is null
 * before the first Show, after Reset or Close, and for a style without a balloon, and GetSize and
 * isUnder rely on that.
 */
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"

#include "Classes/framework/layer/LayerItem.h"
#include "Classes/funcmodules/MapItemModule/tip/ItemTips.h"
#include "Classes/funcmodules/MapItemModule/tip/PlayerItemTips.h"

namespace {

// A balloon with nothing to fill in.
struct PlainBalloon {
    PlainBalloon(int style, engine::Size size, const char* rootClass, const char* file)
        : style(style), size(size), layout(rootClass, file, {}, {}) {}
    int style;
    engine::Size size;
    LayoutBinding layout;
};
const PlainBalloon plainBalloons[] = {
    {BALLOON_STEAL_CAR, {97, 118}, "parkingStealTipsLayer", "UI/InnerGame/Ballon/parkingStealTips.ccbi"},
    {BALLOON_WATER_MONEY_TREE, {115, 115}, "guild_tree_waterLayer", "UI/InnerGame/Ballon/guild_tree_water.ccbi"},
    {BALLOON_RED_PACKET, {115, 115}, "guild_tree_getRPLayer", "UI/InnerGame/Ballon/guild_tree_getRP.ccbi"},
    {BALLOON_CLOSE_ACTION,
     {97, 118},
     "guildBallonTip_closeActionLayer",
     "UI/InnerGame/Ballon/guildBallonTip_closeAction.ccbi"},
    {BALLOON_CAN_HELP,
     {95, 95},
     "buildingBalloonTip_helpLayer",
     "UI/InnerGame/Ballon/buildingBalloonTip_help.ccbi"},
    {BALLOON_HEARTS, {95, 95}, "friendBalloonTip_heartLayer", "UI/InnerGame/Ballon/buildingBalloonTip_heart.ccbi"},
    {BALLOON_EMPTY_LOT, {97, 105}, "parkingTipsLayer", "UI/InnerGame/Ballon/parkingTips.ccbi"},
    {BALLOON_EMPTY_BERTH, {97, 105}, "moorTipsLayer", "UI/InnerGame/Ballon/moorTips.ccbi"},
    {BALLOON_EMPTY_APRON, {97, 105}, "planeTipsLayer", "UI/InnerGame/Ballon/planeTips.ccbi"},
};

// The table is searched first, so a style listed there never reaches the switch. A style found in
// neither gives null, which Show handles.
BaseItemTip* _getItemTipByType(int style) {
    for (const auto& plain : plainBalloons) {
        if (plain.style == style) return BaseItemTip::create(plain.layout, plain.size);
    }
    switch (style) {
        case BALLOON_SUPPLY:
        case BALLOON_OUTPUT:
            return ProduceItemTip::create();
        case BALLOON_OUTPUT_HELP_OFFERED:
        case BALLOON_HELP_OFFERED:
        case BALLOON_HELPED:
            return PlayerIconAndTextTip::create();
        case BALLOON_OUTPUT_HELPED:
        case BALLOON_FRIEND:
        case BALLOON_PARKED_CAR:
        case BALLOON_STAGE:
        case BALLOON_DANCER:
        case BALLOON_SAIL_PROFIT_OF_FRIEND:
        case BALLOON_MOORED_SHIP:
        case BALLOON_MOORING_PROFIT:
        case BALLOON_PLANE_DONE:
        case BALLOON_PLANE:
        case BALLOON_PLANE_FULL:
        case BALLOON_PLANE_LOCKED:
            return PlayerIconTip::create();
        case BALLOON_PORT:
        case BALLOON_SAIL_PROFIT:
        case BALLOON_SHIP_SEAT:
            return LockItemTip::createPortItemTip(style);
        case BALLOON_SAILING:
        case BALLOON_PASSENGER:
            return SailPlayerIconAndTextTip::create();
        case BALLOON_MOOD:
            return NPCItemTip::create();
        case BALLOON_DANCE:
            return LockItemTip::createDancerItemTip();
        case BALLOON_TOUR_CAN_HELP:
        case BALLOON_TOUR_HELPED:
        case BALLOON_TOUR_REWARD:
            return TourItemTip::create(style);
        default:
            return nullptr;
    }
}

// What a balloon is told about its style, where one kind of balloon serves several styles.
int kindOf(int style) {
    // Kind 1 stands for both helped styles. It can't clash with a style that is passed through as
    // it is, since the lowest of those is 6. PlayerIconTip, for one, gets 1 for
    // BALLOON_OUTPUT_HELPED, 8 for BALLOON_STAGE and 0 for BALLOON_FRIEND.
    switch (style) {
        case BALLOON_OUTPUT_HELPED:
        case BALLOON_HELPED:
            return 1;
        case BALLOON_PARKED_CAR:
        case BALLOON_STAGE:
        case BALLOON_DANCER:
        case BALLOON_SAILING:
        case BALLOON_SAIL_PROFIT_OF_FRIEND:
        case BALLOON_PASSENGER:
        case BALLOON_MOORED_SHIP:
        case BALLOON_MOORING_PROFIT:
        case BALLOON_PLANE_DONE:
        case BALLOON_PLANE:
        case BALLOON_PLANE_FULL:
        case BALLOON_PLANE_LOCKED:
            return style;
        default:
            return 0;
    }
}

}  // namespace

void TopTip::Show(int style, engine::Node* owner, int value, uint64_t uid, int count, bool flag) {
    // The old balloon goes before the new one is made, so the tip doesn't hold two at once.
    Reset();
    removeFromParent();
    owner->addChild(this);
    balloon_ = _getItemTipByType(style);
    // The tip then stays on its owner as an empty node, and GetSize gives nothing.
    if (!balloon_) return;
    addChild(balloon_);
    const int kind = kindOf(style);
    // These two are told the flag alone; value, uid and count are dropped. BALLOON_PORT and
    // BALLOON_SAIL_PROFIT take the longer call, although LockItemTip serves them too.
    if (style == BALLOON_SHIP_SEAT || style == BALLOON_DANCE) {
        balloon_->UpdateView(flag);
    } else {
        // A balloon gets either a count or a kind: BALLOON_FRIEND has kind 0 and keeps its count,
        // while BALLOON_PARKED_CAR sends kind 6 and a count of 0.
        balloon_->UpdateView(value, uid, kind ? 0 : count, kind);
    }
    balloon_->PlayAniIn();
}

void TopTip::Reset() {
    if (balloon_) balloon_->removeFromParent();
    balloon_ = nullptr;
}

void TopTip::Close() {
    Reset();
    removeFromParent();
}

engine::Size TopTip::GetSize() {
    return balloon_ ? balloon_->GetSize() : engine::Size{};
}

bool TopTip::isUnder(engine::Point point) {
    // The point is in the coordinates of the layer that holds the owner. The inverse of the
    // owner's transform brings it into the owner's own coordinates, in which the tip is placed.
    // After Close there is no parent to convert by, hence the check.
    return balloon_ && parent() && isOnPicture(*this, parent()->toParent().inverted().apply(point));
}
