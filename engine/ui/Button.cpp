/*
 * Shows a face and a title that depend on the control's state, and turns a finger's press into
 * control events. The setters store each state's looks in `looks_`, and `showState` picks from
 * them by the control's flags. A press runs from `touchBegan` to `finish`, and `finger_` is set
 * just that long. Meanwhile the button may be drawn a tenth larger.
 */
#include "engine/ui/Button.h"

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

namespace engine {
namespace {

// Face and title are drawn below all other children.
constexpr int faceZ = -3, titleZ = -2;
constexpr float growth = 1.1f;

}  // namespace

Button::Button() {
    setCascades(true);  // its face and title take on its opacity and colour
}

Button* Button::create(Label* title, NineSlice* face) {
    Button* button = create();
    button->setFace(State::normal, face);
    button->setTitleLabel(title);
    return button;
}

// --- Looks.

template <class T>
Button::State Button::strongest(T Look::*part) const {
    // Each part is chosen by itself: a selected button that has a selected face but no selected
    // title takes its title from the next state that has one. `normal` is the answer even when
    // nothing is set for it.
    if (selected() && look(State::selected).*part) return State::selected;
    if (highlighted() && look(State::highlighted).*part) return State::highlighted;
    if (!enabled() && look(State::disabled).*part) return State::disabled;
    return State::normal;
}

void Button::setFace(State state, Node* face) {
    // Keeps the face alive while it changes parents, also when the old face is set again.
    const Ref<Node> held = face;
    if (Node* old = look(state).face) old->removeFromParent();
    look(state).face = face;
    if (face) {
        face->removeFromParent(false);
        addChild(face, faceZ);
        if (contentSize() == Size{}) setContentSize(face->contentSize());
        fitPicture(face, contentSize());
    }
    showState();
}

void Button::setTitle(State state, std::string_view text) {
    look(state).title = text;
    // This must come before `showState`, which saves the label's text into the look it leaves and
    // would overwrite the new text with the old.
    if (title_ && state == shownTitle_) title_->setText(text);
    showState();
}

void Button::setTitleColour(State state, Colour colour) {
    look(state).titleColour = colour;
    if (title_ && state == shownColour_) title_->setColour(colour);
    showState();
}

void Button::setTitleLabel(Label* label) {
    const Ref<Label> held = label;
    if (title_) title_->removeFromParent();
    title_ = label;
    shownTitle_ = shownColour_ = State::normal;
    if (!label) return;
    label->removeFromParent(false);
    addChild(label, titleZ);
    fitPicture(label, contentSize());
    const Look& normal = look(State::normal);
    if (normal.title) label->setText(*normal.title);
    if (normal.titleColour) label->setColour(*normal.titleColour);
    showState();
}

void Button::setContentSize(Size size) {
    Control::setContentSize(size);
    for (auto& look : looks_) {
        if (look.face) fitPicture(look.face, size);
    }
    if (title_) fitPicture(title_, size);
}

void Button::showState() {
    Node* shown = look(strongest(&Look::face)).face;
    for (auto& look : looks_) {
        // Nodes are compared, not states, so a face that serves two states is visible in both.
        if (look.face) look.face->setVisible(look.face == shown);
    }
    if (!title_) return;
    // What somebody wrote into the label itself belongs to the state that showed then.
    if (const State next = strongest(&Look::title); next != shownTitle_) {
        // Saving first also means that `normal` has a text to return to: a label `Go` without a
        // normal title shows `Going` while highlighted, then `Go` again.
        look(shownTitle_).title = title_->text();
        title_->setText(*look(next).title);
        shownTitle_ = next;
    }
    if (const State next = strongest(&Look::titleColour); next != shownColour_) {
        look(shownColour_).titleColour = title_->colour();
        title_->setColour(*look(next).titleColour);
        shownColour_ = next;
    }
}

void Button::setEnabled(bool enabled) {
    Control::setEnabled(enabled);
    showState();
}

void Button::setSelected(bool selected) {
    Control::setSelected(selected);
    showState();
}

void Button::setHighlighted(bool highlighted) {
    Control::setHighlighted(highlighted);
    showState();
}

// --- Fingers.

void Button::grow(bool pressed) {
    pressed = pressed && grows_;
    // Without this, a second call would take the grown scale for the one at rest: 1 would become
    // 1.1, then 1.21.
    if (grown_ == pressed) return;
    grown_ = pressed;
    if (pressed) {
        restScaleX_ = scaleX();
        restScaleY_ = scaleY();
        setScale(restScaleX_ * growth, restScaleY_ * growth);
    } else if (scaleX() == restScaleX_ * growth && scaleY() == restScaleY_ * growth) {
        // If the scale is another one by now, a timeline has set it, and it stays.
        setScale(restScaleX_, restScaleY_);
    }
}

bool Button::touchBegan(Touch* touch) {
    if (!coversFinger(*this, touch->location())) return false;
    if (finger_) return true;  // one finger presses, a second one does nothing
    finger_ = touch;
    setHighlighted(true);
    // A handler may bring about `onExit`, which ends the press. `finger_` is null then, and the
    // button must not grow, as nothing would shrink it.
    send(touchDown);
    // After the handlers, since they read the place of their sender.
    if (finger_) grow(true);
    return true;
}

void Button::touchMoved(Touch* touch) {
    const bool inside = coversFinger(*this, touch->location());
    if (finger_ != touch || inside == highlighted()) return;
    setHighlighted(inside);
    grow(inside);
}

void Button::touchEnded(Touch* touch) {
    if (finger_ == touch) finish(coversFinger(*this, touch->location()) ? touchUpInside : touchUpOutside);
}

void Button::touchCancelled(Touch* touch) {
    // Counts as outside even when the finger is on the button, so it is no tap.
    if (finger_ == touch) finish(touchUpOutside);
}

void Button::finish(ControlEvent event) {
    // The press is over before the handlers run: they find the button at rest, and an `onExit`
    // they cause doesn't send a second end.
    finger_ = nullptr;
    setHighlighted(false);
    grow(false);
    send(event);
}

void Button::onExit() {
    Control::onExit();
    if (finger_) finish(touchUpOutside);
}

}  // namespace engine
