/*
 * Drives a person in the guild scene on top of BaseDancerItem, which holds the general state and
 * movement. This class supplies the guild's map and the step counts, and passes whatever concerns
 * looks on to its image. A special action starts by giving the image its data and ends by falling
 * back to a random state.
 */
#include "Classes/funcmodules/MapItemModule/GuildPeopleItem.h"

#include "Classes/funcmodules/MapItemModule/image/GuildPeopleItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"

GuildPeopleItem* GuildPeopleItem::create() {
    return prepare(engine::Ref<GuildPeopleItem>(new GuildPeopleItem), 0);
}

void GuildPeopleItem::passivate() {
    finalize();
}

void GuildPeopleItem::initController(int viewType) {
    makeImage(&GuildPeopleItemImage::create, viewType);
}

GuildPeopleItemImage* GuildPeopleItem::guildImage() const {
    return static_cast<GuildPeopleItemImage*>(getItemImage());
}

MapMgr* GuildPeopleItem::map() const {
    return GuildMapMgr::GetInstance();
}

// Standing lasts 10 steps, all other states 80.
int GuildPeopleItem::stepsOf(ROLE_ACT_STATE state) const {
    return state == ROLE_STANDS ? 10 : 80;
}

void GuildPeopleItem::reset() {
    BaseDancerItem::reset();
    userType_ = 0;
    shines_ = false;
}

// Callers give a tile, but the base class works with world coordinates, so the guild map converts
// it first.
void GuildPeopleItem::setData(int id, engine::Point tile, ROLE_STATE state, uint64_t userUid, int userType) {
    userType_ = userType;
    BaseDancerItem::setData(id, map()->getMapData()->ConvertTileToWorld(tile), state, userUid);
}

void GuildPeopleItem::FreshFashion(int avatarId, int gender) {
    guildImage()->setResID(avatarId, gender);
    guildImage()->setImage();
}

engine::Point GuildPeopleItem::getPosByHead() {
    return guildImage()->getPosByHead();
}

void GuildPeopleItem::updateTitle() {
    guildImage()->updatePeopleTitle();
}

void GuildPeopleItem::startSpecAction(const tagAvartarActionInfo& action) {
    guildImage()->setSpeActionImage(action);
    setActionState(ROLE_ACTS);
}

// A person who is doing something else keeps his state and his invite id.
void GuildPeopleItem::stopSpecAction() {
    if (getActionState() != ROLE_ACTS) return;
    setInviteID(0);
    randomState();
}

// The flag lets the effect start once until it is stopped; a second call is ignored, even with
// another kind.
void GuildPeopleItem::showStarEffect(int kind) {
    if (!std::exchange(shines_, true)) guildImage()->startStarEffect(getInviteID() != 0, kind);
}

void GuildPeopleItem::stopStarEffect() {
    if (std::exchange(shines_, false)) guildImage()->stopStarEffect();
}
