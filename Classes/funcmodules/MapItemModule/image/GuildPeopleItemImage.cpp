/*
 * Draws a member in the guild's scene with shadow, name sign and star, and opens the menu on a
 * tap. `setImage` builds the figure, lets it act if it has a partner, and adds the sign and shadow
 * once. `updateTip` then decides whether a balloon offers a common action. A tap arrives in
 * `setSelected`, which either opens the menu at once or first calls `setResIDByUid`, with
 * `outfitKnown` opening the menu afterwards.
 */
#include "Classes/funcmodules/MapItemModule/image/GuildPeopleItemImage.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/MapItemModule/GuildPeopleItem.h"
#include "Classes/funcmodules/MapItemModule/PeopleMenu.h"
#include "Classes/funcmodules/MapItemModule/image/HeadItem.h"
#include "Classes/funcmodules/MapItemModule/tip/TopTip.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"

// Defined here because the header only declares `HeadItem`, while the counted reference to it
// needs the whole type.
GuildPeopleItemImage::GuildPeopleItemImage() = default;
GuildPeopleItemImage::~GuildPeopleItemImage() = default;

GuildPeopleItem* GuildPeopleItemImage::member() {
    return static_cast<GuildPeopleItem*>(getBaseItem());
}

bool GuildPeopleItemImage::isOwn() const {
    return uid() == UserData::g_UserId;
}

std::string GuildPeopleItemImage::_getResName() {
    return BaseDancerMapitemImage::_getResName() + "_G";
}

std::string GuildPeopleItemImage::_getAniRes(const std::string& name) {
    return "Npc/aniFive/body" + name + "_AniConfig.plist";
}

void GuildPeopleItemImage::reset() {
    // `setImage` makes the sign and the shadow only when they are missing, so they must go before
    // the image serves another member.
    drop(shadow_);
    drop(star_);
    if (head_) head_->removeFromParent();
    head_ = nullptr;
    action_ = {};
    shines_ = false;
    BaseDancerMapitemImage::reset();
}

// --- The figure.

void GuildPeopleItemImage::setImage() {
    if (!member()) return;
    BaseDancerMapitemImage::setImage();
    if (const auto* player = HeadMgr::getInstance()->getPlayerInfo(uid()))
        getMainImage()->setName(player->szRoleName);
    // Comes after the base class has set the standing figure, because the action replaces that
    // picture.
    if (member()->getInviteID()) showAction();
    if (!head_) {
        head_ = HeadItem::create();
        head_->setPosition({0, 130});
        addChild(head_, 100);
    }
    // While the figure shines the sign is left alone: `SetData` with a changed partner would hide
    // the mark of the best man or woman.
    if (!shines_) head_->SetData(uid(), member()->getInviteID());
    // If no sprite comes back, `shadow_` stays null and the next `setImage` tries again.
    if (!shadow_ && (shadow_ = engine::Sprite::create("Npc/shadowGuild.png"))) {
        shadow_->setScale(_getImgScale());
        shadow_->setPosition({0, 7});
        addChild(shadow_, -1);
    }
    updateTip();
}

void GuildPeopleItemImage::setSpeActionImage(const tagAvartarActionInfo& action) {
    action_ = action;
}

// Two who dance are one picture, named by an outfit. The other's may show a head of his own, the player's doesn't.
void GuildPeopleItemImage::showAction() {
    if (!outfit() || !action_.dwID) return;
    const auto* other = isOwn() ? HeadMgr::getInstance()->getPlayerInfo(member()->getInviteID()) : nullptr;
    // Suppose the player wears 11 and the partner 12, and the table counts both as the same
    // clothes: the player's figure then uses "12_G", and so does the partner's.
    const bool isOthers = other && config<AvatarConfigData>().areSameClothes(other->iAvartarID, resourceId());
    const std::string name = std::to_string(isOthers ? other->iAvartarID : resourceId()) + "_G";
    // Any gender but 0 takes the male action.
    const int action = gender() ? action_.dwMaleAction : action_.dwFemaleAction;
    showTopTips(false);
    // The animation that is running has to end before the action starts on the same sprite.
    getMainImage()->stopAllActions();
    play(_getAniRes(name), name + "_action" + std::to_string(action));
}

void GuildPeopleItemImage::updatePeopleTitle() {
    if (head_) head_->UpdateTitle();
}

// --- Two who wear the same can play an action together.

bool GuildPeopleItemImage::canPairUp() const {
    const auto* own = HeadMgr::getInstance()->getPlayerInfo(UserData::g_UserId);
    // The player needs a figure of the other gender in the same clothes, and an outfit that has
    // actions at all. As long as the player's own information is missing, the answer is no.
    return !isOwn() && own && outfit() && outfit()->bActionNum &&
           config<AvatarConfigData>().areSameClothes(own->iAvartarID, outfit()->dwID) && own->bGender != gender();
}

void GuildPeopleItemImage::updateTip() {
    constexpr float overBadge = 200;  // he has one on his name: a star, or else his charm
    // With a partner the balloon is left to `showAction`, which closes it.
    if (member()->getInviteID()) return;
    showTopTips(canPairUp());
    if (isTopTipShowing()) tip()->setPosition({0, overBadge});
}

void GuildPeopleItemImage::showTopTips(bool show) {
    if (!show) {
        // Both branches look at the present state first, so repeated calls neither close the
        // balloon twice nor open a second one.
        if (isTopTipShowing()) tip()->Close();
    } else if (!isTopTipShowing()) {
        showTip(BALLOON_CLOSE_ACTION, 0, 0, 0);
    }
}

// --- Its menu.

void GuildPeopleItemImage::setSelected(bool selected) {
    if (selected == getSelected()) return;
    if (!selected) return BaseDancerMapitemImage::setSelected(false);
    const bool isActing = member()->getActionState() == ROLE_ACTS;
    const bool actsWithPlayer = isOwn() || member()->getInviteID() == UserData::g_UserId;
    // If the player is already in an action, or this figure acts with the player, the menu opens
    // without offering a new one.
    if (guildScene()->checkIsInSpeAction(UserData::g_UserId) || (isActing && actsWithPlayer)) {
        BaseDancerMapitemImage::setSelected(true);
        showMenu(false);
    } else if (isOwn()) {
        // A tap on the player's own idle figure has no menu, so the scene's layer is told to drop
        // the selection.
        layers()->getGuildSceneLayer()->setSelectedItem(nullptr);
    } else if (!isActing) {
        BaseDancerMapitemImage::setSelected(true);
        setResIDByUid(uid());
    }
}

void GuildPeopleItemImage::outfitKnown() {
    const auto* player = HeadMgr::getInstance()->getPlayerInfo(UserData::g_UserId);
    // Compares what the player wears now with the outfit of the tapped figure; the same clothes
    // and different genders make the menu offer an action.
    const bool wearTheSame = config<AvatarConfigData>().areSameClothes(::player()->GetCurAvartar(), resourceId());
    if (!isOwn()) showMenu(wearTheSame && player && player->bGender != gender());
}

void GuildPeopleItemImage::showMenu(bool canAct) {
    PeopleMenu* menu = PeopleMenu::getInstance();
    // An open menu is left as it is, even if it belongs to another figure.
    if (menu->IsShowing()) return;
    playSelect();
    const bool isActing = member()->getActionState() == ROLE_ACTS;
    // The outfit is passed only if an action can be offered; otherwise it is 0.
    menu->Show(this, uid(), canAct, canAct ? resourceId() : 0, isActing);
    if (isActing) menu->setInvitorID(member()->getInviteID());
    menu->hangAt(getMainImage()->boundingBox());
}

// --- The best man and woman shine.

void GuildPeopleItemImage::startStarEffect(bool isActing, int kind) {
    const std::string name = "904001_" + std::to_string(kind);
    // The old star goes first, so that a second start doesn't leave two on the figure.
    drop(star_);
    star_ = engine::Sprite::create();
    star_->setPosition({0, 90});
    star_->setScale(isActing ? 1.5f : 1);
    addChild(star_);
    if (auto* shine = AnimationUtil::getAnimate(name + "_AniConfig.plist", name, engine::forEver,
                                                engine::Blend::additive())) {
        star_->runAction(shine);
    }
    if (isActing) {
        // An acting figure gets just the star, at 1.5 times the size; its sign goes on showing
        // both names, and `shines_` isn't set.
        if (head_) head_->SetData(uid(), member()->getInviteID());
        return;
    }
    // From now on `setImage` leaves the sign alone, until `stopStarEffect` or `reset` clears this.
    shines_ = true;
    if (head_) head_->SetDataForStarEffect(uid(), kind);
    updateTip();
}

void GuildPeopleItemImage::stopStarEffect() {
    drop(star_);
    shines_ = false;
    if (head_) head_->HideBoyGirlPic();
    updateTip();
}
