/*
 * Builds a panel's layout when it is first needed and shows it by hanging the panel under its
 * holder. `show` sets the order of the steps, and derived classes replace single steps. Panels
 * enter a shared list as they come on the screen and leave it as they go, and `fetchAllAnew` works
 * from that list.
 */
#include "Classes/framework/UIComponent/AbstractPanel.h"

#include <vector>

#include "Classes/framework/SoundManager.h"

namespace {

// Plain pointers that keep nobody alive; `onExit` takes each one out.
std::vector<AbstractPanel*> onScreen;

}  // namespace

AbstractPanel::AbstractPanel() {
    Layer::init();
}

void AbstractPanel::show(bool show) {
    if (!show) {
        if (!isShowing()) return;
        _aniOut();
        _beforeClose();
        return;
    }
    if (!layoutRoot_) _initUI();
    // The root is tested again because the layout may have failed to load.
    if (!layoutRoot_ || isShowing()) return;
    _aniIn();
    _beforeShow();
}

bool AbstractPanel::isShowing() {
    return layoutRoot_ && layoutRoot_->parent() && parent();
}

void AbstractPanel::onEnter() {
    Layer::onEnter();
    onScreen.push_back(this);
}

void AbstractPanel::onExit() {
    std::erase(onScreen, this);
    Layer::onExit();
}

void AbstractPanel::fetchAllAnew() {
    // A copy that holds references, since a fetch may close panels and so change the list or drop
    // a panel.
    const std::vector<engine::Ref<AbstractPanel>> panels(onScreen.begin(), onScreen.end());
    for (const auto& panel : panels) {
        if (panel->isShowing()) panel->fetchAnew();
    }
}

void AbstractPanel::setHolder(engine::Node* holder) {
    if (holder) holder_ = holder;
}

LayoutUI* AbstractPanel::_createLayoutSkin(std::string_view rootClass, std::string_view file) {
    uiPath_ = _getUIPath(file);
    LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(rootClass, file, this);
    if (root) addChild(root);
    return root;
}

void AbstractPanel::_initUI() {
    setLayoutRoot(_createLayoutSkin(layoutBinding().rootClass, layoutBinding().file));
}

void AbstractPanel::playOpenSound() {
    playSelect();
}
void AbstractPanel::playCloseSound() {
    playSelect();
}

void AbstractPanel::_aniIn() {
    removeFromParent(false);
    if (holder_) holder_->addChild(this);
}

void AbstractPanel::_aniOut() {
    removeFromParent();
}

std::string AbstractPanel::_getUIPath(std::string_view file) {
    const size_t slash = file.rfind('/');
    // "ui/shop/Main.x" gives "ui/shop"; a name without a slash gives an empty folder.
    return std::string(file.substr(0, slash == file.npos ? 0 : slash));
}
