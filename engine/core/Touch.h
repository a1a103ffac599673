#pragma once

#include <vector>

#include "engine/core/Node.h"

namespace engine {

// One finger, the same object from its landing to its end. In points of the design area.
class Touch : public Object {
public:
    bool init() { return true; }
    int finger() const { return finger_; }
    Point location() const { return location_; }
    Point previous() const { return previous_; }
    Point start() const { return start_; }
    Point delta() const { return location_ - previous_; }
    Point locationIn(const Node& node) const { return node.fromWorld(location_); }
    Point deltaIn(const Node& node) const { return locationIn(node) - node.fromWorld(previous_); }

private:
    friend class TouchDispatcher;
    int finger_ = 0;
    int number_ = 0;  // counted together with the registrations
    Point location_, previous_, start_;
};

using Touches = std::vector<Ref<Touch>>;

// Asked finger by finger; gets the rest of a finger only when it claimed its beginning.
class TouchReceiver {
public:
    virtual ~TouchReceiver() = default;
    virtual bool touchBegan(Touch*) { return false; }
    // Called instead of `touchBegan` when a node inside this one has claimed the finger and swallows it. Only what
    // moves with a finger, such as a list, claims it here: so it can capture the finger later.
    virtual bool touchBeganInside(Touch*) { return false; }
    virtual void touchMoved(Touch*) {}
    virtual void touchEnded(Touch*) {}
    virtual void touchCancelled(Touch*) {}
};

// Gets all fingers of an event together, except those that were down before it registered. When some move, the set
// holds every finger that is down.
class TouchSetReceiver {
public:
    virtual ~TouchSetReceiver() = default;
    virtual void touchesBegan(const Touches&) {}
    virtual void touchesMoved(const Touches&) {}
    virtual void touchesEnded(const Touches&) {}
    virtual void touchesCancelled(const Touches&) {}
};

// Who is asked first: the lowest priority; of equals the one drawn in front, and a child before its parent.
class TouchDispatcher {
public:
    static TouchDispatcher& get();

    // `node` gives the place in the tree. Registering again changes priority and swallowing.
    void add(Node* node, TouchReceiver* receiver, int priority, bool swallows);
    void remove(TouchReceiver* receiver);
    void addSets(Node* node, TouchSetReceiver* receiver);
    void removeSets(TouchSetReceiver* receiver);
    void setPriority(TouchReceiver* receiver, int priority);
    // A finger that this receiver claims is hidden from the sets, even if the receiver doesn't swallow it: so the
    // map doesn't pan under a list.
    void keepFromSets(TouchReceiver* receiver);
    // Controls and scroll views drawn behind a cover are not asked, whatever their priority.
    void addCover(Node* node);
    void removeCover(Node* node);
    bool isCovered(const Node& node) const;
    // A control's `eligible` is read once an event, before its first handler runs. One that is not eligible any
    // more when the finger is lifted hears "cancelled".
    using Eligible = bool (*)(Node* node, Point location);
    void setEligible(TouchReceiver* receiver, Eligible eligible);
    // Nothing inside `view` takes a finger outside its rectangle.
    void addClip(Node* view);
    void removeClip(Node* view);

    // Gives the finger to `receiver`. Others that have claimed it get "cancelled" if they come later in the order
    // or lie inside the receiver's node. The sets see no more of the finger.
    void capture(Touch* touch, TouchReceiver* receiver);
    bool hasClaimed(const TouchReceiver* receiver, const Touch* touch) const;

    // Whether a control or list that covers this place would be asked there.
    bool isEligible(const TouchReceiver& receiver, Point location) const;

    // Whether a layer there keeps every finger from the sets, such as a window or the clouds.
    bool isKeptFromSets(Point location);

    // From the device, once a frame, in points. A finger that the mouse wheel imagines is only for the sets: it
    // presses, drags and taps nothing.
    void fingerDown(int finger, Point location, bool isWheels = false);
    void fingerMoved(int finger, Point location);
    void fingerUp(int finger, Point location);
    void cancelAll();
    // Movements of one frame are merged; this hands them on.
    void flushMoves();

private:
    struct State;
    TouchDispatcher();
    State& state_;
};

}  // namespace engine
