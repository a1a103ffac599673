/*
 * Shows balloons with a player's face and signs that tell what they are about. `UpdateView` in
 * each class first hands the uid to the shared `showPlayer`, which fills in the face and may keep
 * the balloon hidden for a moment. Then it turns `kind`, and for `PlayerIconTip` also `count`,
 * into visible signs. The layouts link to `PlayerItemTip::layout`, which binds the avatar, level
 * and title they have in common. Signs that don't apply are hidden on each update, so a balloon
 * can change its kind.
 */
#include "Classes/funcmodules/MapItemModule/tip/PlayerItemTips.h"

#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "Classes/middle/headMgr/PlayerFace.h"

using engine::Node;

// These balloons serve several styles of `TopTip`. Their `kind` tells which one is meant, and so which sign shows.

const LayoutBinding PlayerItemTip::layout{
    "",
    "",
    {member<&PlayerItemTip::avatarHolder>("avatarHolder"),
     member<&PlayerItemTip::vipShellHolder>("vipShellHolder"), member<&PlayerItemTip::tfLevel>("tfLevel"),
     member<&PlayerItemTip::communityTitleHolder>("communityTitleHolder")},
    {}};

// Faces come a moment after a login. Until then there is no balloon, since a grey one would look like nobody's.
void PlayerItemTip::showPlayer(uint64_t uid) {
    // Without a player the face and the balloon's visibility stay as they are, though the caller
    // still sets its signs.
    if (!uid) return;
    const auto isKnown = [uid] { return HeadMgr::getInstance()->getPlayerInfo(uid) != nullptr; };
    setVisible(isKnown());
    if (!visible()) {
        constexpr float oftenEnough = 0.1f;
        constexpr int longest = 15;
        // Looks ten times a second and shows the balloon as soon as the player is known. If he
        // stays unknown, 14 looks return and the 15th, after about 1.5 seconds, shows it anyway.
        const auto look = [this, isKnown, looks = 0](float) mutable {
            if (!isKnown() && ++looks < longest) return;
            setVisible(true);
            unschedule("appear");
        };
        schedule("appear", look, oftenEnough);
    }
    // Done at once even while the balloon is hidden, so the face doesn't have to wait for `look`.
    PlayerFace().show(uid, {.head = avatarHolder,
                            .vipFrame = vipShellHolder,
                            .level = tfLevel,
                            .communityTitle = communityTitleHolder});
}

const LayoutBinding PlayerIconTip::layout{
    "friendBalloonTip_heartLayer",
    "UI/InnerGame/Ballon/friendBalloonTip_heart.ccbi",
    {member<&PlayerIconTip::iconHeart>("iconHeart"), member<&PlayerIconTip::iconToApply>("iconToApply"),
     member<&PlayerIconTip::iconParking>("iconParking"), member<&PlayerIconTip::iconStage>("iconStage"),
     member<&PlayerIconTip::iconSailing>("iconSailing"), member<&PlayerIconTip::iconSailProfit>("iconSailProfit"),
     member<&PlayerIconTip::iconMooring>("iconMooring"), member<&PlayerIconTip::iconMoorProfit>("iconMoorProfit"),
     member<&PlayerIconTip::iconPlane>("iconPlane"), member<&PlayerIconTip::iconPlaneNormal>("iconPlaneNormal"),
     member<&PlayerIconTip::iconPlaneFull>("iconPlaneFull"),
     member<&PlayerIconTip::iconPlaneLock>("iconPlaneLock")},
    {},
    &PlayerItemTip::layout};

// The first node is the main sign, the second one goes with it, and null stands for no sign. A
// locked plane, for instance, gives `iconPlane` and `iconPlaneLock`.
std::pair<Node*, Node*> PlayerIconTip::signs(int count, int kind) {
    switch (kind) {
        case BALLOON_PARKED_CAR:
            return {iconParking, nullptr};
        case BALLOON_STAGE:
            return {iconStage, nullptr};
        case BALLOON_DANCER:
            // Both are null, so a dancer's balloon shows the face with no sign.
            return {};
        case BALLOON_SAIL_PROFIT_OF_FRIEND:
            return {iconSailProfit, nullptr};
        case BALLOON_MOORED_SHIP:
            return {iconMooring, nullptr};
        case BALLOON_MOORING_PROFIT:
            return {iconMoorProfit, nullptr};
        case BALLOON_PLANE_DONE:
            return {iconPlane, nullptr};
        case BALLOON_PLANE:
            return {iconPlane, iconPlaneNormal};
        case BALLOON_PLANE_FULL:
            return {iconPlane, iconPlaneFull};
        case BALLOON_PLANE_LOCKED:
            return {iconPlane, iconPlaneLock};
        default:
            // Kinds without a case of their own go by the count: 1 or more gives the heart, 0
            // gives `iconToApply`.
            return {count > 0 ? iconHeart : iconToApply, nullptr};
    }
}

void PlayerIconTip::UpdateView(int, uint64_t uid, int count, int kind) {
    showPlayer(uid);
    const auto [sign, second] = signs(count, kind);
    // Starts at three hearts. The check on the sign keeps other kinds with a high count from
    // playing it.
    if (sign == iconHeart && count > 2) playAccess();
    for (Node* icon : {iconHeart.get(), iconToApply.get(), iconParking.get(), iconStage.get(), iconSailing.get(),
                       iconSailProfit.get(), iconMooring.get(), iconMoorProfit.get(), iconPlane.get(),
                       iconPlaneNormal.get(), iconPlaneFull.get(), iconPlaneLock.get()}) {
        // Goes through the whole list, so signs of an earlier kind disappear. A null `second`
        // matches none of the icons.
        icon->setVisible(icon == sign || icon == second);
    }
}

// An animation that calls the player when there are many hearts.
void PlayerIconTip::playAccess() {
    auto* access = AnimationUtil::getAnimate("ani/opAccess_AniConfig.plist", "opAccess", engine::forEver);
    // Checked before the sprite is made, so a missing animation adds nothing to the balloon.
    if (!access) return;
    auto* sprite = engine::Sprite::create();
    sprite->setPosition({0, avatarHeight()});
    addChild(sprite, 5);
    sprite->runAction(access);
}

const LayoutBinding PlayerIconAndTextTip::layout{"friendBalloonTip_helpLayer",
                                                 "UI/InnerGame/Ballon/friendBalloonTip_help.ccbi",
                                                 {member<&PlayerIconAndTextTip::iconToHelp>("iconToHelp"),
                                                  member<&PlayerIconAndTextTip::iconToApply>("iconToApply")},
                                                 {},
                                                 &PlayerItemTip::layout};

void PlayerIconAndTextTip::UpdateView(int, uint64_t uid, int, int kind) {
    showPlayer(uid);
    // Here `kind` is compared with plain 0 and 1; another value hides both icons.
    iconToApply->setVisible(kind == 0);
    iconToHelp->setVisible(kind == 1);
}

const LayoutBinding SailPlayerIconAndTextTip::layout{
    "friendBalloonTip_sailLayer",
    "UI/InnerGame/Ballon/friendBalloonTip_sail.ccbi",
    {member<&SailPlayerIconAndTextTip::sailingGroup>("sailingGroup"),
     member<&SailPlayerIconAndTextTip::profitGroup>("profitGroup"),
     member<&SailPlayerIconAndTextTip::onShipGroup>("onShipGroup")},
    {},
    &PlayerItemTip::layout};

void SailPlayerIconAndTextTip::UpdateView(int, uint64_t uid, int, int kind) {
    showPlayer(uid);
    // Each group answers to one kind, and a kind that is none of these three leaves just the
    // player's face.
    sailingGroup->setVisible(kind == BALLOON_SAILING);
    profitGroup->setVisible(kind == BALLOON_SAIL_PROFIT_OF_FRIEND);
    onShipGroup->setVisible(kind == BALLOON_PASSENGER);
}
