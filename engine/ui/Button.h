#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

#include "engine/ui/Control.h"

namespace engine {

class Label;
class NineSlice;

// A picture, called its face, with a title on it. Each state can have a face and a title of its own.
class Button : public Control {
public:
    enum class State { normal, highlighted, disabled, selected };

    static Button* create() { return make<Button>(); }  // an invisible area; give it a size
    static Button* create(Label* title, NineSlice* face);
    Button();

    // The states without a face or title of their own show the normal one. A button that is in several states at
    // once shows selected before highlighted before disabled, as far as these have something to show.
    void setFace(State state, Node* face);
    Node* face(State state) const { return look(state).face; }
    void setTitle(State state, std::string_view text);
    void setTitleColour(State state, Colour colour);
    Label* titleLabel() const { return title_; }
    void setTitleLabel(Label* label);
    void setPreferredSize(Size size) { setContentSize(size); }
    void setGrowsWhenPressed(bool grows) { grows_ = grows; }

    void setContentSize(Size size) override;
    void setEnabled(bool enabled) override;
    void setSelected(bool selected) override;
    void setHighlighted(bool highlighted) override;
    void onExit() override;

    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;

private:
    struct Look {
        Ref<Node> face;
        std::optional<std::string> title;
        std::optional<Colour> titleColour;
    };
    Look& look(State state) { return looks_[static_cast<size_t>(state)]; }
    const Look& look(State state) const { return looks_[static_cast<size_t>(state)]; }
    template <class T>
    State strongest(T Look::*part) const;
    void showState();
    void grow(bool pressed);
    void finish(ControlEvent event);

    std::array<Look, 4> looks_;
    Ref<Label> title_;
    State shownTitle_ = State::normal, shownColour_ = State::normal;
    Weak<Touch> finger_;
    bool grows_ = true, grown_ = false;
    float restScaleX_ = 1, restScaleY_ = 1;
};

}  // namespace engine
