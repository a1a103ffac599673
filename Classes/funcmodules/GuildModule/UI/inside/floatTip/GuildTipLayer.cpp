/*
 * Places a small menu near a point, keeps it within the window and closes it at a touch elsewhere.
 * init builds the skin first, since position and touch priority need the bound menuGroup; touches
 * are taken only after that.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/floatTip/GuildTipLayer.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "engine/core/Director.h"

const LayoutBinding GuildTipLayer::members{"", "", {member<&GuildTipLayer::menuGroup>("menuGroup")}, {}};

bool GuildTipLayer::init(engine::Point place) {
    if (!engine::Layer::init()) return false;
    _initUI();
    constexpr int beforeTheMenu = -4;
    UIUtil::setPriority(*menuGroup, beforeTheMenu);
    const engine::Size window = engine::Director::get().winSize(), menu = menuGroup->contentSize();
    // The menu's middle is put at the height of the place, then held on screen: with a menu 200
    // high and place.y 50, 50 - 100 = -50 becomes 0. The inner max keeps clamp's upper bound from
    // falling below 0 when the menu is larger than the window.
    layoutRoot_->setPosition(
        {std::clamp(place.x, 0.0f, std::max(0.0f, window.width - menu.width)),
         std::clamp(place.y - menu.height / 2, 0.0f, std::max(0.0f, window.height - menu.height))});
    setTouchEnabled(true);
    return true;
}

void GuildTipLayer::_initUI() {
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    addChild(layoutRoot_);
}

bool GuildTipLayer::isShow() const {
    return layoutRoot_ && layoutRoot_->parent() && parent();
}

// The menu hears touches before all windows do, and its buttons hear them before the menu.
void GuildTipLayer::registerWithTouchDispatcher() {
    constexpr int beforeWindows = -3;
    engine::TouchDispatcher::get().add(this, this, beforeWindows, true);
}

bool GuildTipLayer::touchBegan(engine::Touch* touch) {
    if (!isShow()) return false;
    if (_inTips(touch->locationIn(*this))) return true;
    removeFromParent();
    // False leaves the touch unclaimed, so that it goes on to what lies below.
    return false;
}

bool GuildTipLayer::_inTips(engine::Point place) const {
    // The bounding box is measured in the parent of menuGroup, so the point goes from the layer to
    // the world and from there into that parent.
    return menuGroup->boundingBox().contains(menuGroup->parent()->fromWorld(toWorld(place)));
}
