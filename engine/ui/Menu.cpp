/*
 * Turns a finger's press and release into a call of a menu item's handler, and shows the picture
 * that fits the item's state. The menu takes the touches for all its items: `touchBegan` searches
 * the tree below it for one, `touchMoved` lights it up or dims it, and `touchEnded` activates it
 * if the finger is still there. The finger and the pressed item are held weakly from the press
 * until `letGo` clears both. An item's changes of state end in `showState`, which picks the
 * picture.
 */
#include "engine/ui/Menu.h"

#include "engine/ui/Control.h"

namespace engine {

MenuItem::MenuItem() {
    setAnchor({0.5f, 0.5f});
    setCascades(true);  // its pictures take on its opacity and colour
}

MenuItem* MenuItem::create(Node* normal, Node* selected, Node* disabled) {
    auto* item = make<MenuItem>();
    item->setPictures(normal, selected, disabled);
    return item;
}

void MenuItem::setPictures(Node* normal, Node* selected, Node* disabled) {
    // `held` keeps the new picture alive while it is taken from the old place, which may be this
    // very item.
    const auto replace = [this](Ref<Node>& old, Node* picture) {
        const Ref<Node> held = picture;
        if (old) old->removeFromParent();
        old = picture;
        if (!picture) return;
        picture->removeFromParent(false);
        addChild(picture, -1);
    };
    replace(normal_, normal);
    replace(selectedPicture_, selected);
    replace(disabledPicture_, disabled);
    // Without a normal picture the size stays, but setting it again still fits the other pictures
    // to it.
    setContentSize(normal ? normal->contentSize() : contentSize());
    showState();
}

void MenuItem::setContentSize(Size size) {
    Node::setContentSize(size);
    for (Node* picture : {normal_.get(), selectedPicture_.get(), disabledPicture_.get()}) {
        if (picture) fitPicture(picture, size);
    }
}

void MenuItem::activate() {
    if (!enabled_) return;
    // Counted before the call, so a handler that reads `calls()` finds itself included.
    if (handler_) ++calls_;
    handler_(this);
}

void MenuItem::setEnabled(bool enabled) {
    enabled_ = enabled;
    showState();
}

void MenuItem::setSelected(bool selected) {
    selected_ = selected;
    showState();
}

// Kept apart from `selected_`, so that lifting the finger doesn't end a lasting selection.
void MenuItem::setPressed(bool pressed) {
    pressed_ = pressed;
    showState();
}

void MenuItem::showState() {
    Node* shown = normal_;
    if (!enabled_ && disabledPicture_) shown = disabledPicture_;
    // An item that is disabled and selected but has no selected picture keeps the disabled one
    // chosen above.
    if ((selected_ || pressed_) && selectedPicture_) shown = selectedPicture_;
    for (Node* picture : {normal_.get(), selectedPicture_.get(), disabledPicture_.get()}) {
        if (picture) picture->setVisible(picture == shown);
    }
}

Menu::Menu() {
    setTouchEnabled(true);
}

void Menu::setTouchPriority(int priority) {
    priority_ = priority;
    TouchDispatcher::get().setPriority(this, priority);
}

void Menu::registerWithTouchDispatcher() {
    auto& touches = TouchDispatcher::get();
    touches.add(this, this, priority_, true);
    touches.setEligible(this, [](Node* node, Point) {
        const auto* menu = static_cast<const Menu*>(node);
        return menu->enabled() && reachable(*menu);
    });
}

MenuItem* Menu::itemAt(Point world) const {
    // `search` doesn't look at the menu's own state; for touches the filter given to the
    // dispatcher does that.
    return onStage() && enabled_ && reachable(*this) ? search(world) : nullptr;
}

MenuItem* Menu::search(Point world) const {
    const auto frontmost = [world](auto& self, const Node& node, auto covers) -> MenuItem* {
        const auto& children = node.children();
        // From the last child to the first, so that what lies in front wins. A hidden child hides
        // its whole branch, and a disabled item lets one behind it be found.
        for (auto child = children.rbegin(); child != children.rend(); ++child) {
            if (!(*child)->visible() || !(*child)->touchAllowed()) continue;
            auto* item = dynamic_cast<MenuItem*>(child->get());
            if (item && item->enabled() && covers(*item, world)) return item;
            if (MenuItem* inner = item ? nullptr : self(self, **child, covers)) return inner;
        }
        return nullptr;
    };
    MenuItem* const exact = frontmost(frontmost, *this, coversPoint);
    // The finger's area counts after the exact pass has found nothing, so a neighbour can't take a
    // press from the item right under the point.
    return exact ? exact : frontmost(frontmost, *this, coversFinger);
}

bool Menu::touchBegan(Touch* touch) {
    MenuItem* item = search(touch->location());
    if (!item) return false;
    // A second finger on an item is claimed but changes nothing.
    if (finger_) return true;
    finger_ = touch;
    pressed_ = item;
    item->setPressed(true);
    return true;
}

void Menu::touchMoved(Touch* touch) {
    if (finger_ == touch && pressed_) pressed_->setPressed(coversFinger(*pressed_, touch->location()));
}

void Menu::touchEnded(Touch* touch) {
    if (finger_ != touch) return;
    const Ref<MenuItem> item = pressed_.get();
    // Clears the press before the handler runs, as that may remove the menu. `item` keeps the
    // entry alive meanwhile.
    letGo();
    if (item && item->onStage() && item->visible() && coversFinger(*item, touch->location())) item->activate();
}

void Menu::touchCancelled(Touch* touch) {
    if (finger_ == touch) letGo();
}

void Menu::onExit() {
    Layer::onExit();
    // Otherwise an item would still look pressed when the menu comes back.
    letGo();
}

void Menu::letGo() {
    if (pressed_) pressed_->setPressed(false);
    pressed_ = nullptr;
    finger_ = nullptr;
}

}  // namespace engine
