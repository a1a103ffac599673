#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Touch.h"

namespace engine {

enum ControlEvent : unsigned {
    touchDown = 1,
    touchUpInside = 32,
    // Also a press that was cancelled: its list was dragged, the app was left, or the button was hidden, disabled,
    // covered or taken off the stage.
    touchUpOutside = 64,
    valueChanged = 256,
};

using ControlHandler = Callback<Node*, unsigned>;  // sender, event

// Whether fingers reach a control, menu or scroll view: it is touch-allowed, visible with all its ancestors, and
// no scroll view around it moves or has its touches switched off.
bool reachable(const Node& node);
// Whether that place of the window lies on the node's rectangle.
bool coversPoint(const Node& node, Point world);
// Whether a finger there hits the node. For fingers each node is at least 44 points large, so a small button can
// also be pressed a little beside it.
bool coversFinger(const Node& node, Point world);
// Puts a picture into the middle of its owner; a nine-slice takes the owner's size as well.
void fitPicture(Node* picture, Size owner);

// What buttons and sliders share: a receiver with handlers. It takes a finger only while it is on stage, visible
// with all its ancestors, enabled, touch-allowed and not clipped away; else the finger goes on to what lies
// behind.
class Control : public Node, public TouchReceiver {
public:
    Control();
    ~Control() override;

    bool enabled() const { return enabled_; }
    virtual void setEnabled(bool enabled) { enabled_ = enabled; }
    bool selected() const { return selected_; }
    virtual void setSelected(bool selected) { selected_ = selected; }
    bool highlighted() const { return highlighted_; }
    virtual void setHighlighted(bool highlighted) { highlighted_ = highlighted; }

    void setTouchPriority(int priority);
    int touchPriority() const { return priority_; }
    // One handler for one or several events; the first stays first.
    void addHandler(ControlHandler handler, unsigned events = touchUpInside);
    // The handler's name in the layout, by which journeys and tests press it.
    const std::string& selector() const { return selector_; }
    void setSelector(std::string_view name) { selector_ = name; }
    void send(ControlEvent event);
    int calls() const { return calls_; }  // how often a handler has been called
    // Whether a finger at that place of the window would be taken, as far as nothing lies in front.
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
    int priority_ = 1, calls_ = 0;
    bool enabled_ = true, selected_ = false, highlighted_ = false;
};

}  // namespace engine
