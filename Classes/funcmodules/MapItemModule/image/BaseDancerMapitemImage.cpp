/*
 * Dresses a figure as a given player. If his data is at hand, the outfit is taken at once;
 * otherwise the figure gets outfit 0, listens for "hasfetchsnapinfo" and requests the data. Stage
 * dancers add a scheduled walk.
 */
#include "Classes/funcmodules/MapItemModule/image/BaseDancerMapitemImage.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/image/StageDancerMapitemImage.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/AvatarConfigData.h"
#include "engine/core/Events.h"

const tagAvatarAttr_Client* BaseDancerMapitemImage::outfit() const {
    return config<AvatarConfigData>().GetAvatarConfigRefByID(resourceId());
}

std::string BaseDancerMapitemImage::_getResName() {
    const auto* row = outfit();
    // Picture 12 with gender 1 gives "12_1".
    return row ? std::to_string(row->dwPicID) + "_" + std::to_string(gender_) : "defaultAvatar";
}

engine::Blend BaseDancerMapitemImage::blend() {
    return outfit() && outfit()->bBlend ? engine::Blend::additive() : engine::Blend::none();
}

void BaseDancerMapitemImage::setResID(int avatarId, int gender) {
    // Comes first, because outfit looks up the row by the resource id set here.
    setResID(avatarId);
    gender_ = gender;
    if (outfit()) role()->setSpeed(outfit()->fSpeed + extraSpeed());
}

void BaseDancerMapitemImage::setResIDByUid(uint64_t uid) {
    // A figure may be given a new player while it still waits for the last one.
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    uid_ = uid;
    if (takeOutfit()) return;
    setResID(0, 0);
    // Listens before asking, so that the answer can't be missed.
    EventDispacher::getInstance()->addEvent(this, &BaseDancerMapitemImage::playersCame, "hasfetchsnapinfo");
    friends()->SendSnapRequest(uid);
}

bool BaseDancerMapitemImage::takeOutfit() {
    const auto* player = HeadMgr::getInstance()->getPlayerInfo(uid_);
    if (!player) return false;
    setResID(player->iAvartarID, player->bGender);
    if (getSelected()) outfitKnown();
    return true;
}

void BaseDancerMapitemImage::playersCame(engine::Object*) {
    // The event may concern other players, so the figure goes on listening until its own is known.
    if (!takeOutfit()) return;
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    setImage();
}

void BaseDancerMapitemImage::reset() {
    // Otherwise a late answer could still call this figure after its reset.
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    gender_ = 0;
    uid_ = 0;
    BaseRoleItemImage::reset();
}

// --- Dancers on a stage.

void StageDancerMapitemImage::startWalk() {
    walks_ = true;
    schedule("walk", {this, &StageDancerMapitemImage::step}, 0.1f);
}

void StageDancerMapitemImage::stopWalk() {
    walks_ = false;
    unschedule("walk");
}

void StageDancerMapitemImage::onEnter() {
    BaseDancerMapitemImage::onEnter();
    // The flag outlasts leaving the scene, so the walk is scheduled again on return.
    if (walks_) startWalk();
}

void StageDancerMapitemImage::step(float) {
    role()->process();
}

void StageDancerMapitemImage::reset() {
    // Also clears walks_, so that a reused figure doesn't start walking by itself.
    stopWalk();
    BaseDancerMapitemImage::reset();
}
