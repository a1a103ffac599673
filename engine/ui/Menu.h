#pragma once

#include "engine/core/Layer.h"

namespace engine {

// An entry of a menu, with a picture for each state. An item that is selected and disabled at once, such as the
// current tab, shows its selected picture.
class MenuItem : public Node {
public:
    static MenuItem* create(Node* normal, Node* selected = nullptr, Node* disabled = nullptr);
    MenuItem();

    void setPictures(Node* normal, Node* selected, Node* disabled);
    void setHandler(Callback<Node*> handler) { handler_ = std::move(handler); }
    virtual void activate();
    int calls() const { return calls_; }  // how often its handler has been called
    // The handler's name in the layout, by which journeys and tests press it.
    const std::string& selector() const { return selector_; }
    void setSelector(std::string_view name) { selector_ = name; }

    bool enabled() const { return enabled_; }
    virtual void setEnabled(bool enabled);
    bool selected() const { return selected_; }
    virtual void setSelected(bool selected);
    void setContentSize(Size size) override;

private:
    friend class Menu;
    void setPressed(bool pressed);
    void showState();

    Ref<Node> normal_, selectedPicture_, disabledPicture_;
    Callback<Node*> handler_;
    std::string selector_;
    int calls_ = 0;
    bool enabled_ = true, selected_ = false, pressed_ = false;
};

// One receiver for all its items. Leaving the item before the release presses nothing.
class Menu : public Layer {
public:
    static Menu* create() { return make<Menu>(); }
    Menu();

    void setTouchPriority(int priority);
    int touchPriority() const { return priority_; }
    bool enabled() const { return enabled_; }
    void setEnabled(bool enabled) { enabled_ = enabled; }
    // The item that a finger there would press.
    MenuItem* itemAt(Point world) const;

    void registerWithTouchDispatcher() override;
    void onExit() override;
    bool touchBegan(Touch* touch) override;
    void touchMoved(Touch* touch) override;
    void touchEnded(Touch* touch) override;
    void touchCancelled(Touch* touch) override;

private:
    MenuItem* search(Point world) const;
    void letGo();

    Weak<Touch> finger_;
    Weak<MenuItem> pressed_;
    int priority_ = -1;
    bool enabled_ = true;
};

}  // namespace engine
