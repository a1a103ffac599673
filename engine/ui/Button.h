#pragma once

#include <array>
#include <string_view>

#include "engine/core/Touch.h"

namespace engine {

class Label;
class NineSlice;

enum ControlEvent : unsigned {
    touchDown = 1,
    touchUpInside = 32,
    touchUpOutside = 64,  // also a press that was cancelled: list dragged, app left, button taken off the stage
    valueChanged = 256,
};

using ControlHandler = Callback<Node*, unsigned>;  // sender, event

// What buttons and sliders share: a receiver with handlers. It takes a finger only while it is on stage, visible
// with all its ancestors, enabled, touch-allowed and not clipped away; else the finger goes on to what lies
// behind.
class Control : public Node, public TouchReceiver {
public:
    Control();
    ~Control() override;

    bool enabled() const { return enabled_; }
    virtual void setEnabled(bool enabled);
    bool selected() const { return selected_; }
    virtual void setSelected(bool selected);
    bool highlighted() const { return highlighted_; }
    virtual void setHighlighted(bool highlighted);

    void setTouchPriority(int priority);
    int touchPriority() const { return priority_; }
    // One handler for one or several events; the first stays first.
    void addHandler(ControlHandler handler, unsigned events = touchUpInside);
    void removeHandlers();
    // The handler's name in the layout, by which journeys and tests press it.
    const std::string& selector() const { return selector_; }
    void setSelector(std::string_view name) { selector_ = name; }
    void send(ControlEvent event);
    // Whether a finger at that place of the window would be taken.
    virtual bool takesTouchAt(Point world) const;

    void onEnter() override;
    void onExit() override;

private:
    struct Handler {
        ControlHandler call;
        unsigned events;
    };
    std::vector<Handler> handlers_;
    std::string selector_;
    int priority_ = 1;
    bool enabled_ = true, selected_ = false, highlighted_ = false;
};

// A face with a title, each of its own for every state.
class Button : public Control {
public:
    enum class State { normal, highlighted, disabled, selected };

    static Button* create() { return make<Button>(); }  // an invisible area; give it a size
    static Button* create(Label* title, NineSlice* face);
    Button();

    // The states without a face or title of their own show the normal one.
    void setFace(State state, Node* face);
    Node* face(State state) const;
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
        std::string title;
        Colour titleColour;
        bool hasTitle = false, hasColour = false;
    };
    State state() const;
    void showState();
    void grow(bool pressed);
    void finish(ControlEvent event);

    std::array<Look, 4> looks_;
    Ref<Label> title_;
    Weak<Touch> finger_;
    bool grows_ = true;
    float restScaleX_ = 1, restScaleY_ = 1;
};

}  // namespace engine
