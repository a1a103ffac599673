#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Geometry.h"
#include "engine/core/Object.h"

namespace engine {

class Action;  // a node's users include engine/core/Action.h to run one

constexpr int noTag = -1;
constexpr int forEver = -1;

// An element of the scene's tree.
class Node : public Object {
public:
    static Node* create() { return make<Node>(); }
    Node();
    ~Node() override;
    bool init() { return true; }

    // --- The tree. Children are drawn in order of z, equal ones in the order of adding; those below 0 before the
    // node's own picture.
    virtual void addChild(Node* child, int z, int tag = noTag);
    void addChild(Node* child) { addChild(child, 0); }
    Node* childByTag(int tag) const;
    Node* firstChild() const;
    const std::vector<Ref<Node>>& children() const;  // in drawing order
    int childCount() const { return static_cast<int>(children_.size()); }
    // Clean-up stops all actions, timelines and schedules of the subtree; without it they only pause.
    virtual void removeChild(Node* child, bool cleanUp = true);
    void removeChildByTag(int tag, bool cleanUp = true);
    void removeAllChildren(bool cleanUp = true);
    void removeFromParent(bool cleanUp = true);
    Node* parent() const { return parent_; }
    virtual void setParent(Node* parent) { parent_ = parent; }
    bool isAncestorOf(const Node* node) const;
    int z() const { return z_; }
    void setZ(int z);
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    std::string_view name() const { return name_; }  // as its layout or a test calls it
    void setName(std::string_view name) { name_ = name; }

    // --- On stage: inside the tree of the running scene.
    bool onStage() const { return onStage_; }
    // `onStage` changes before `onEnter` or `onExit` is called. So each of them is called only once when a node
    // comes or goes, even if an override changes the tree.
    void setOnStage(bool onStage);
    virtual void onEnter();
    virtual void onExit();
    virtual void cleanUp();

    // --- Place and look.
    Point position() const { return position_; }
    virtual void setPosition(Point position);
    Point anchor() const { return anchor_; }  // 0 to 1 within the content size, or beyond
    void setAnchor(Point anchor);
    // A layer's position is its lower left corner whatever its anchor, until this is switched on.
    bool honoursAnchor() const { return honoursAnchor_; }
    void setHonoursAnchor(bool honours);
    Size contentSize() const { return contentSize_; }
    virtual void setContentSize(Size size);
    float scaleX() const { return scaleX_; }
    float scaleY() const { return scaleY_; }
    void setScale(float x, float y);
    void setScale(float scale) { setScale(scale, scale); }
    float rotation() const { return rotation_; }  // clockwise
    void setRotation(float degrees);
    void setSkew(float x, float y);
    bool visible() const { return visible_; }
    virtual void setVisible(bool visible) { visible_ = visible; }
    bool visibleWithAncestors() const;
    uint8_t opacity() const { return opacity_; }
    virtual void setOpacity(uint8_t opacity) { opacity_ = opacity; }
    Colour colour() const { return colour_; }
    virtual void setColour(Colour colour) { colour_ = colour; }
    // Whether the children inherit opacity and colour.
    bool cascades() const { return cascades_; }
    void setCascades(bool cascades) { cascades_ = cascades; }

    // --- Boxes and spaces.
    virtual Rect boundingBox() const;  // in the parent's space
    Rect childrenBox() const;          // the union of the children's boxes, in this node's space
    const Transform& toParent() const;
    Transform toWorld() const;
    Point toWorld(Point p) const { return toWorld().apply(p); }
    Point fromWorld(Point p) const { return toWorld().inverted().apply(p); }
    Point pointTo(const Node& other, Point p) const { return other.fromWorld(toWorld(p)); }
    Rect rectTo(const Node& other, const Rect& r) const;

    // --- Touch. Controls and scroll views honour this; it is neither "enabled" nor "takes touches".
    bool touchAllowed() const { return touchAllowed_; }
    void setTouchAllowed(bool allowed) { touchAllowed_ = allowed; }

    // --- Motion. All of it may be started off stage and waits until the node enters.
    void runAction(Action* action);
    void stopAction(Action* action);
    void stopActionByTag(int tag);
    Action* actionByTag(int tag) const;
    void stopAllActions();  // its layout's timeline included
    virtual void onFrame(float /*seconds*/) {}
    void scheduleUpdate();
    void unscheduleUpdate();
    // Interval 0 = every frame; `repeat` n = n + 1 calls. The same key again replaces the old schedule.
    void schedule(std::string_view key, Callback<float> callback, float interval = 0, int repeat = forEver,
                  float delay = 0);
    void unschedule(std::string_view key);
    void unscheduleAll();

    // --- Drawing.
    virtual void visit(const Transform& parentModelView);
    virtual void draw() {}
    const Transform& modelView() const { return modelView_; }  // of the last draw
    uint8_t shownOpacity() const { return shownOpacity_; }     // own times inherited, of the last draw
    Colour shownColour() const { return shownColour_; }

protected:
    void setUpForDrawing(const Transform& parentModelView);
    void sortChildren() const;

private:
    friend class ActionPass;
    friend class TouchDispatcher;
    struct Running {
        Ref<Action> action;
        unsigned sinceFrame;
        bool fresh = true;  // its first pass counts as time 0
        bool over = false;
    };

    mutable std::vector<Ref<Node>> children_;
    std::vector<Running> actions_;
    Node* parent_ = nullptr;
    std::string name_;
    Point position_, anchor_;
    Size contentSize_;
    float scaleX_ = 1, scaleY_ = 1, rotation_ = 0, skewX_ = 0, skewY_ = 0;
    mutable Transform toParent_;
    Transform modelView_;
    int z_ = 0, tag_ = noTag;
    unsigned arrival_ = 0;  // counts up with each child that the parent gets
    int touchOrder_ = 0;    // front to back, as the touch dispatch last saw it
    Colour colour_, shownColour_;
    uint8_t opacity_ = 255, shownOpacity_ = 255;
    bool visible_ = true, cascades_ = false, touchAllowed_ = true, honoursAnchor_ = true, onStage_ = false,
         scheduled_ = false;
    mutable bool transformDirty_ = true, orderDirty_ = false;
};

}  // namespace engine
