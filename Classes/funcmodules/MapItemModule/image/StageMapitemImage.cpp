/*
 * Shows a dance stage with its dancers, countdown and balloon, and the floor of the tour terminal.
 * Picture, offset and animation follow the item's image number, direction and level, and
 * setMainImage brings them up to date together. The floor is placed through the picture's
 * transform at the moment of setBottomImage, so the picture has to be set first, and the floor set
 * again if the picture moves. setStatus decides on the balloon; m_hasClickedPlayerUid, which all
 * stages share, keeps a remembered dancer from being announced again at home.
 */
#include "Classes/funcmodules/MapItemModule/image/StageMapitemImage.h"

#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"
#include "Classes/funcmodules/MapItemModule/dialog/DanceTimes.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/PlaneConfigData.h"

using engine::Point;
using engine::Sprite;

namespace {

// The floor lies under the picture, its animations share the picture's layer, and dancers and
// balloon stand above both.
enum Layer { floorZ = 1, pictureZ = 2, floorAniZ = 2, stageAniZ = 3, dancerZ = 4, tipZ = 5 };
constexpr float tipHeight = 110;
constexpr Point defaultFloor{199, 78};  // on the stage's picture
enum { whenToursOpen = 594 };           // the number of a text

// One number names both the file and the animation in it: 31 plays "31" from
// building/ani/31_AniConfig.plist without end.
engine::Action* animation(int id, engine::Blend blend = engine::Blend::none()) {
    const std::string file = engine::formatText("building/ani/%d_AniConfig.plist", {id});
    return AnimationUtil::getAnimate(file, std::to_string(id), engine::forEver, blend);
}

bool mayStillDanceToday() {
    return player()->getDanceTimes() > 0 || DanceTimes::isForSale();
}

}  // namespace

uint64_t StageMapitemImage::m_hasClickedPlayerUid = 0;

// --- The stage's picture, and what moves on it.

void StageMapitemImage::setImage() {
    if (!item() || !item()->getImgID()) return;
    setMainImage(engine::formatText("building/%d_%d.png", {item()->getImgID(), item()->getCurDir()}));
}

const tagBuildingResource_Client* StageMapitemImage::place() {
    if (!item()) return nullptr;
    return config<BuildingConfigData>().getBuildingResourceByKey(item()->getImgID(), item()->getCurDir(),
                                                                 item()->getCurLevel());
}

float StageMapitemImage::pictureScale() {
    const tagBuilding_Client* row = item() ? item()->getConfig() : nullptr;
    return row ? scaleToShow(row->iScale) : 1;
}

void StageMapitemImage::setMainImage(const std::string& path) {
    if (!item()) return;
    if (!mainImage_) {
        mainImage_ = Sprite::create();
        mainImage_->setAnchor({0, 0});
        addChild(mainImage_, pictureZ);
    }
    mainImage_->setPicture(path);
    mainImage_->setAnchor({0, 0});
    // Up to level 1 the scale comes from the building's own row, above that from the row of the
    // upgrade.
    if (item()->getCurLevel() <= 1) {
        mainImage_->setScale(pictureScale());
    } else {
        const auto* upgrade =
            config<BuildingConfigData>().getBuildingUpgradeByKey(item()->getID(), item()->getCurLevel());
        if (!upgrade) return;
        mainImage_->setScale(scaleToShow(upgrade->iScale));
    }
    setOffsetByDir(item()->getCurDir());
    setMainAni(isAniPlay());
}

void StageMapitemImage::setOffsetByDir(int) {
    const auto* row = place();
    // Offsets are taken off, not added: a row with (60, -10) puts the picture at (-60, 10).
    if (row && mainImage_) mainImage_->setPosition(-engine::pointOf(row->iOffsetX, row->iOffsetY));
}

void StageMapitemImage::setMainAni(bool play) {
    const auto* row = place();
    if (!row) return;
    engine::Action* moves = nullptr;
    // An animation number of 0 means that the image's own number is used.
    if (row->bHasAni) moves = animation(row->dwAniRes ? row->dwAniRes : item()->getImgID());
    if (!firstAni_) {
        // No sprite is made for a stage that has never had an animation; one made earlier is
        // hidden further down.
        if (!moves) return;
        firstAni_ = Sprite::create();
        firstAni_->setAnchor({0, 0});
        addChild(firstAni_, stageAniZ);
    }
    firstAni_->setScale(pictureScale());
    firstAni_->stopAllActions();
    firstAni_->setVisible(moves && play);
    if (moves && play) firstAni_->runAction(moves);
    firstAni_->setPosition(-engine::pointOf(row->iAniX, row->iAniY));
}

void StageMapitemImage::setFlat(bool flat) {
    flat_ = flat;
    setVisible(!flat);
}

void StageMapitemImage::addDancer(engine::Node* dancer) {
    if (!dancer) return;
    // A dancer may still hang under another node and has to leave it before being added here.
    dancer->removeFromParent(false);
    addChild(dancer, dancerZ);
}

void StageMapitemImage::removeDancer(engine::Node* dancer) {
    // A dancer who has moved to another parent stays there.
    if (dancer && dancer->parent() == this) dancer->removeFromParent();
}

// --- The balloon above it.

void StageMapitemImage::setStatus(StageItemStatus status, bool ownTown, uint64_t dancerUid, bool hasPassword) {
    if (!topTip_) topTip_ = TopTip::create();
    topTip_->setPosition({0, tipHeight});
    if (ownTown && status != STAGE_DANCING) m_hasClickedPlayerUid = 0;  // who comes again is news again
    int style = BALLOON_NONE;
    if (status == STAGE_EMPTY && !ownTown && mayStillDanceToday()) style = BALLOON_DANCE;
    // The remembered ID counts at home only: in another town a dancer gets the balloon even when
    // the ID matches.
    if (status == STAGE_DANCING && !(ownTown && dancerUid == m_hasClickedPlayerUid)) style = BALLOON_DANCER;
    if (status == STAGE_DONE) style = BALLOON_STAGE;
    if (style == BALLOON_NONE) return topTip_->Close();
    // An invitation to dance has no dancer yet, so it carries 0 for the ID.
    topTip_->Show(style, this, 0, style == BALLOON_DANCE ? 0 : dancerUid, 0, hasPassword);
    topTip_->setZ(tipZ);
    // Has to follow Show, since the scale is set only on a balloon that has a parent.
    setTopTipScale(steadyScale());
}

// This can only hide the balloon. The next `setStatus` shows it again.
void StageMapitemImage::showTopTips(bool show) {
    if (!show && topTip_) topTip_->Close();
}

bool StageMapitemImage::isTopTipShowing() {
    return topTip_ && topTip_->parent();
}

void StageMapitemImage::setTopTipScale(float scale) {
    if (isTopTipShowing()) topTip_->setScale(scale);
}

// --- The countdown of a dance.

void StageMapitemImage::startTimer() {
    timer_.every(1000, {this, &StageMapitemImage::tick});
}

void StageMapitemImage::stopTimer() {
    timer_.stop();
}

void StageMapitemImage::tick() {
    if (item()) item()->updateLeftTime();
}

// --- The floor of the tour terminal.

Point StageMapitemImage::onPicture(Point point) const {
    // With the picture at (-60, 10) and a scale of 0.5, the point (199, 78) becomes (39.5, 49).
    // The caller has to make sure that mainImage_ exists.
    return mainImage_->toParent().apply(point);
}

void StageMapitemImage::removeFloor() {
    drop(floor_);
    for (auto& part : std::exchange(floorAnis_, {})) part->removeFromParent();
}

void StageMapitemImage::setBottomImage(int floor) {
    if (!mainImage_) return;
    removeFloor();
    floorKind_ = floor;
    floor_ = Sprite::create();
    addChild(floor_, floorZ);
    if (floor == STAGE_FLOOR_DEFAULT) {
        floor_->setPicture("planes/bottom1.png");
        floor_->setPosition(onPicture(defaultFloor));
    } else if (floor == STAGE_FLOOR_SKIN) {
        showSkinFloor();
    }
}

void StageMapitemImage::showSkinFloor() {
    const auto skin = static_cast<int>(tours()->getAirFlighSkinInfo().dwCurrentUsedID);
    const auto& planes = config<PlaneConfigData>();
    const auto* row = planes.getAirFlightSkinByID(skin);
    const auto* places = planes.getApronResourceByID(skin);
    // Without a skin or its rows floor_ stays in place as a sprite with no picture.
    if (!skin || !row || !places) return;
    floor_->setPicture(engine::formatText("planes/%s.png", {row->szFloorPic}));
    floor_->setPosition(onPicture(engine::pointOf(places->iFloorX, places->iFloorY)));
    playOnFloor(places->stGroundAni);
    playOnFloor(places->stSkyAni);
}

void StageMapitemImage::playOnFloor(const tagPictureAni& part) {
    if (!part.bShow) return;
    // An iBlend of 0 stands for no blending, not for a second factor of 0.
    const auto blend = part.iBlend ? engine::Blend{1, static_cast<unsigned>(part.iBlend)} : engine::Blend::none();
    engine::Action* moves = animation(part.dwAniRes, blend);
    if (!moves) return;
    Sprite* sprite = Sprite::create();
    sprite->setPosition(onPicture(engine::pointOf(part.iX, part.iY)));
    sprite->runAction(moves);
    addChild(sprite, floorAniZ);
    // Kept in the list so that removeFloor can find the sprite again when the floor changes.
    floorAnis_.push_back(sprite);
}

void StageMapitemImage::showOpenTourTip() {
    if (!floor_ || !parent()) return;
    ParkingItemTxtTip* tip = ParkingItemTxtTip::getInstance();
    tip->show(gameText(texts::tourTerminalName),
              gameText(whenToursOpen, {gameParameter(parameters::tourLevel), gameParameter(parameters::tourPlanes),
                                       gameParameter(parameters::tourShips)}));
    // The floor's position is in the stage's coordinates and is turned into those of the parent
    // for the tip.
    tip->putAt(toParent().apply(floor_->position()), steadyScale());
}

// --- Fingers.

bool StageMapitemImage::isInImage(Point point) {
    // Cleared first, so that floorTouched_ tells about the latest point alone, even after an early
    // return.
    floorTouched_ = false;
    if (!visible()) return false;
    // Stage and balloon win over the floor: a point on both doesn't count as a touch of the floor.
    if (BaseItemImage::isInImage(point) || (topTip_ && topTip_->isUnder(point))) return true;
    // The default floor alone can be touched; a skin's floor lets the point through.
    floorTouched_ = floorKind_ == STAGE_FLOOR_DEFAULT && isOn(floor_, "bottom1", point);
    return floorTouched_;
}

void StageMapitemImage::reset() {
    stopTimer();
    if (topTip_) topTip_->Close();
    topTip_ = nullptr;
    removeFloor();
    floorTouched_ = false;
    BaseItemImage::reset();
}
