/*
 * Builds the image of a thing beside the land from a main picture, numbered parts, a vehicle and a
 * balloon, and manages the one tip that such images share. Parts live in `parts_` under their
 * number, and showing a number again reuses its sprite. Still parts also keep an outline name, by
 * which `isInImage` tests touches. The open tip and its opener are common to all these images, so
 * an image checks that it is the opener before it closes or scales the tip.
 */
#include "Classes/funcmodules/MapItemModule/image/BesideItemImage.h"

#include <filesystem>

#include "Classes/framework/util/AnimationUtil.h"
#include "Classes/funcmodules/MapItemModule/ItemTip.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "engine/core/Format.h"

using engine::Point;
using engine::Sprite;

namespace {

constexpr int work = -1;  // the number of the part with the builders
constexpr Point middle{0.5f, 0.5f};

// "building/570002_toopen_0.png" gives "570002_toopen_0", the name under which the outline is
// looked up.
std::string stemOf(const std::string& path) {
    return std::filesystem::path(path).stem().string();
}

// Only one of these tips is open at a time, over the image that opened it last.
engine::Weak<ItemTip> openedTip;
engine::Weak<BesideItemImage> opener;

}  // namespace

std::string BesideItemImage::picturePath(std::string_view folder, std::string_view state) {
    // An empty state leaves out its underscore too: "building/570002_0.png".
    const std::string words = state.empty() ? "" : "_" + std::string(state);
    return engine::formatText("%s/%d%s_%d.png",
                              {std::string(folder), mapItem()->getImgID(), words, pictureDirection()});
}

void BesideItemImage::setMainImage(const std::string& path) {
    MapItemImage::setMainImage(path);
    outline_ = stemOf(path);
}

// --- Parts.

Sprite* BesideItemImage::part(int number, int z, Point place, Point anchor) {
    // The lookup makes an entry if there is none, and it is filled at once, so later code can rely
    // on each part having a sprite. `z` counts only when the sprite is made; a reused one keeps
    // its old depth.
    auto& sprite = parts_[number].sprite;
    if (!sprite) {
        sprite = Sprite::create();
        addChild(sprite, z);
    }
    // A reused sprite may still be running the animation of its former use.
    sprite->stopAllActions();
    sprite->setAnchor(anchor);
    sprite->setPosition(place);
    sprite->setVisible(true);
    return sprite;
}

void BesideItemImage::showPart(int number, int z, const std::string& picture, Point place, Point anchor,
                               float scale) {
    Sprite* sprite = part(number, z, place, anchor);
    sprite->setScale(scale);
    parts_[number].outline = stemOf(picture);
    // If the picture can't be loaded, the entry goes as a whole, so neither an empty sprite nor
    // its outline stays behind.
    if (!sprite->setPicture(picture)) removePart(number);
}

void BesideItemImage::playPart(int number, int z, const std::string& file, const std::string& animation,
                               Point place, engine::Blend blend, Point anchor) {
    engine::Action* moves = AnimationUtil::getAnimate(file, animation, engine::forEver, blend);
    // Asked for before the sprite is made, so a missing animation leaves no motionless part. A
    // part that was there under this number goes as well.
    if (!moves) return removePart(number);
    part(number, z, place, anchor)->runAction(moves);
}

void BesideItemImage::removePart(int number) {
    const auto found = parts_.find(number);
    if (found == parts_.end()) return;
    // Pointers got from `part` for this number must not be used after this.
    found->second.sprite->removeFromParent();
    parts_.erase(found);
}

void BesideItemImage::showWork(bool show, Point place) {
    if (!show) return removePart(work);
    playPart(work, 1, "ani/opBuilding_AniConfig.plist", "opBuilding", place, engine::Blend::none(), middle);
}

VehicleImage* BesideItemImage::park(int vehicle, int level, Point place, int z) {
    if (!vehicle_) {
        vehicle_ = VehicleImage::create();
        addChild(vehicle_, z);
    }
    vehicle_->park(vehicle, level);
    // `place` is added to the position that `VehicleImage::park` leaves, so this has to follow
    // that call.
    vehicle_->setPosition(vehicle_->position() + place);
    return vehicle_;
}

void BesideItemImage::removeVehicle() {
    if (vehicle_) vehicle_->removeFromParent();
    vehicle_ = nullptr;
}

// --- Balloon and tip.

void BesideItemImage::callOut(int style, uint64_t uid, Point place, bool flag) {
    if (!topTip_) topTip_ = TopTip::create();
    topTip_->Show(style, balloonHolder(), 0, uid, 0, flag);
    topTip_->setZ(5);
    topTip_->setPosition(place);
    topTip_->setScale(steadyScale());
}

void BesideItemImage::beSilent() {
    if (topTip_) topTip_->Close();
}

void BesideItemImage::openTip(ItemTip* tip, Point place) {
    // Opening the same tip again only moves it; a different one that is still on show is closed
    // first.
    if (openedTip && openedTip != tip && openedTip->parent()) openedTip->close();
    openedTip = tip;
    opener = this;
    // `place` counts from this image, while the tip is put in the coordinates of the image's
    // parent.
    tip->putAt(position() + place, steadyScale());
}

bool BesideItemImage::hasTip() const {
    return opener == this && openedTip && openedTip->parent();
}

void BesideItemImage::closeItemTip() {
    if (opener == this) closeTip();
}

void BesideItemImage::handTipTo(BesideItemImage* image) {
    // The tip itself stays open, but a `reset` of the former opener no longer closes it.
    opener = image;
}

void BesideItemImage::closeTip() {
    // Cleared first, so that `hasTip` is false for every image while the tip closes.
    opener = nullptr;
    if (openedTip && openedTip->parent()) openedTip->close();
}

void BesideItemImage::setTopTipScale(float scale) {
    if (isTopTipShowing()) topTip_->setScale(scale);
    if (hasTip()) openedTip->setScale(scale);
}

void BesideItemImage::reset() {
    // Leaves a tip alone that another image has opened.
    closeItemTip();
    beSilent();
    topTip_ = nullptr;
    removeVehicle();
    // The map is emptied before the sprites are removed, so nothing can find a half-removed part
    // in it.
    for (auto& [number, part] : std::exchange(parts_, {})) part.sprite->removeFromParent();
    MapItemImage::reset();
}

// --- Fingers.

const TopTip* BesideItemImage::balloonAt(Point point) {
    const auto& hanging = balloonHolder()->children();
    // Searched from the back, since the children drawn last lie in front. Children that aren't
    // balloons are passed over.
    const auto found = std::find_if(hanging.rbegin(), hanging.rend(), [point](const auto& child) {
        auto* const balloon = dynamic_cast<TopTip*>(child.get());
        return balloon && balloon->isUnder(point);
    });
    return found == hanging.rend() ? nullptr : static_cast<const TopTip*>(found->get());
}

bool BesideItemImage::isInImage(Point point) {
    if (!visible() || !getBaseItem() || !parent()) return false;
    // A balloon hides what is behind it: if the foremost one belongs to another thing, the touch
    // isn't on this one, even if its picture lies there.
    if (const TopTip* const balloon = balloonAt(point)) return balloon == topTip_;
    if (isOn(mainImage_, hitRangeName(), point)) return true;
    for (auto& [number, part] : parts_) {
        if (!part.outline.empty() && isOn(part.sprite, part.outline, point)) return true;
    }
    return isOn(vehicle_, "", point);
}
