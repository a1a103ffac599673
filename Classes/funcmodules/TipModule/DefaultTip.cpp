/*
 * Shows a text in a balloon beside a node, on whichever side of it has room, and takes it away at
 * the next touch. `show` first sizes the balloon, since the check for room needs its height, then
 * places it, adds it to the tip layer and starts listening for touches. Each kind of tip is a
 * single shared object, so a new `show` replaces what that object displayed before. The kinds
 * differ in their layouts and in a few virtual methods that tell where the balloon sits.
 */
#include "Classes/funcmodules/TipModule/DefaultTip.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using engine::Node;
using engine::Point;

namespace {

constexpr float margin = 8;  // to the window's edge

}  // namespace

const LayoutBinding DefaultTip::layout{"CommonTip_upLayer",
                                       "UI/InnerGame/Tip/CommonTip_up.ccbi",
                                       {member<&DefaultTip::infoTf>("infoTf"), member<&DefaultTip::bg>("bg")},
                                       {callFunction<&DefaultTip::onAniClose>("quitAniEnd")}};
// The layouts of the other kinds have no members of their own and take `infoTf`, `bg` and the
// callback from the base's binding.
const LayoutBinding DefaultTipR::layout{
    "CommonTip_upRLayer", "UI/InnerGame/Tip/CommonTip_upR.ccbi", {}, {}, &DefaultTip::layout};
const LayoutBinding DefaultTipDown::layout{
    "CommonTip_downLayer", "UI/InnerGame/Tip/CommonTip_down.ccbi", {}, {}, &DefaultTip::layout};
const LayoutBinding DefaultTipDownR::layout{
    "CommonTip_downRLayer", "UI/InnerGame/Tip/CommonTip_downR.ccbi", {}, {}, &DefaultTip::layout};
const LayoutBinding DefaultTipLUp::layout{
    "CommonTip_downLNewLayer", "UI/InnerGame/Tip/CommonTip_downL.ccbi", {}, {}, &DefaultTip::layout};

DefaultTip* DefaultTip::getInstance() {
    return singleton<DefaultTip>(&DefaultTip::init);
}
DefaultTipR* DefaultTipR::getInstance() {
    return singleton<DefaultTipR>(&DefaultTip::init);
}
DefaultTipDown* DefaultTipDown::getInstance() {
    return singleton<DefaultTipDown>(&DefaultTip::init);
}
DefaultTipDownR* DefaultTipDownR::getInstance() {
    return singleton<DefaultTipDownR>(&DefaultTip::init);
}
DefaultTipLUp* DefaultTipLUp::getInstance() {
    return singleton<DefaultTipLUp>(&DefaultTip::init);
}

DefaultTip::DefaultTip() : holder_(layers()->getTipLayer()) {}

bool DefaultTip::init() {
    Layer::init();
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (layoutRoot_) addChild(layoutRoot_);
    // Remembered here because `fill()` and `hangFrom()` move the balloon away from its place in
    // the layout.
    balloon_ = bg->position();
    setTouchEnabled(true);
    return true;
}

void DefaultTip::show(std::string_view text, Node* anchor, float width, engine::Align align, float offset) {
    fill(text, width, align, offset);
    if (anchor && !hasRoomBeside(anchor)) {
        DefaultTip* other = otherSide();
        // Turns the offset into the other side's terms, keeping its distance from the middle: -20
        // below the anchor becomes -20 + 20 + 30 = 30 above it.
        other->fill(text, width, align, offset - middle() + other->middle());
        // If neither side has room, the tip stays on its own side and `hangFrom()` pushes it into
        // the window.
        if (other->hasRoomBeside(anchor)) return other->showAt(anchor);
    }
    showAt(anchor);
}

DefaultTip* DefaultTip::otherSide() const {
    return DefaultTipDown::getInstance();
}
DefaultTip* DefaultTipR::otherSide() const {
    return DefaultTipDownR::getInstance();
}

void DefaultTip::fill(std::string_view text, float width, engine::Align align, float offset) {
    constexpr float margins = 40;
    if (keepsWidth()) width = bg->contentSize().width;
    infoTf->setText(text);
    infoTf->setAlign(align);
    // With a height of 0 the label takes what its wrapped lines need, which is then read back and
    // fixed. For a width of 340 the text gets 300; if it is 59 high, the balloon becomes 340 by
    // 100.
    infoTf->setDimensions({width - margins, 0});
    const float height = infoTf->contentSize().height + 1;
    infoTf->setDimensions({width - margins, height});
    bg->setPreferredSize({width, height + margins});
    // Undoes the shift that an earlier `hangFrom()` may have left.
    bg->setPosition(balloon_);
    infoTf->setPosition(bg->position() + Point{0, offset});
    infoTf->setAnchor(balloonAnchor());
    bg->setAnchor(balloonAnchor());
}

void DefaultTip::showAt(Node* anchor) {
    // A tip shown again while it fades out must count as open, or the next `close()` would do
    // nothing.
    closing_ = false;
    if (anchor && anchor->parent() && holder_) hangFrom(placeBeside(anchor));
    // Leaving and joining the layer again puts the tip above the layer's other children, even if
    // it was already on show.
    removeFromParent();
    if (holder_ && layoutRoot_) {
        holder_->addChild(this, holder_->childCount() + 1);
        layoutRoot_->run("in");
    }
    _beforeShow();
}

void DefaultTip::hangFrom(Point place) {
    setPosition(place);
    if (!holder_) return;
    // Keeps a balloon that reaches `before` to one side of `value` and `after` to the other within
    // the margins. With a room of 960 and 150 on both sides, 40 becomes 158 and 940 becomes 802.
    // If the balloon is larger than the room, the inner `max` keeps the bounds in order, as
    // `std::clamp` demands, and the left or lower edge wins.
    const auto within = [](float value, float before, float after, float room) {
        const float least = before + margin;
        return std::clamp(value, least, std::max(least, room - after - margin));
    };
    const engine::Size size = bg->contentSize(), room = holder_->contentSize();
    // Layouts place the balloon by different anchors.
    const Point anchor = bg->anchor();
    const float left = size.width * anchor.x, below = size.height * anchor.y;
    const Point balloon{within(place.x + balloon_.x, left, size.width - left, room.width),
                        within(place.y + balloon_.y, below, size.height - below, room.height)};
    // Without a tail nothing has to stay at `place`, so the whole tip takes the shift.
    if (!hasTail()) return setPosition(balloon - balloon_);
    // Measured before the balloon moves, so that the text can follow it by the same distance.
    const Point text = infoTf->position() - bg->position();
    bg->setPosition(balloon - place);
    infoTf->setPosition(bg->position() + text);
}

// Gives the point in the tip layer's coordinates: the anchor's middle, moved by `distance()`. For
// an anchor 80 high, the plain tip goes 40 below the middle, to its lower edge.
Point DefaultTip::placeBeside(Node* anchor) const {
    const engine::Size size = anchor->contentSize();
    return anchor->pointTo(*holder_, {size.width / 2, size.height / 2}) + distance(size);
}

// Looks at the height only, as `hangFrom()` deals with the sides. An anchor outside the tree
// counts as having room, which keeps `show` from changing sides.
bool DefaultTip::hasRoomBeside(Node* anchor) const {
    if (!anchor->parent() || !holder_) return true;
    const float height = bg->contentSize().height;
    const float bottom = placeBeside(anchor).y + balloon_.y - height * bg->anchor().y;
    return bottom >= margin && bottom + height <= holder_->contentSize().height - margin;
}

void DefaultTip::_beforeShow() {
    // Removing first keeps a tip that is shown twice in a row from being registered twice.
    EventDispacher::getInstance()->removeEvent(this, "touchWindow");
    EventDispacher::getInstance()->addEvent(this, {this, &DefaultTip::close}, "touchWindow");
}

void DefaultTip::_afterClose() {
    EventDispacher::getInstance()->removeEvent(this, "touchWindow");
}

void DefaultTip::close() {
    // `closing_` keeps a second call from starting the animation over. The listener goes in either
    // case.
    if (layoutRoot_ && parent() && !closing_) {
        closing_ = true;
        layoutRoot_->run("out", {this, &DefaultTip::onAniClose});
    }
    _afterClose();
}

void DefaultTip::onAniClose() {
    removeFromParent();
    closing_ = false;
}

// "touchWindow" comes at -10, and closes it with this same touch.
void DefaultTip::registerWithTouchDispatcher() {
    constexpr int afterTouchWindow = -9;
    engine::TouchDispatcher::get().add(this, this, afterTouchWindow, true);
}

// Who taps the text away doesn't mean the button under it.
bool DefaultTip::touchBegan(engine::Touch* touch) {
    // The box is in the coordinates of the balloon's parent, so the touch is converted to those.
    // Touches beside the balloon aren't claimed.
    return bg->boundingBox().contains(touch->locationIn(*bg->parent()));
}

void DefaultTip::onEnter() {
    // If `closing_` were left set, the tip would stay on screen and `close()` would no longer
    // start its animation.
    Layer::onEnter();
    // The game has changed to another scene while the tip was closing, which stopped the closing animation.
    if (closing_) onAniClose();
}
