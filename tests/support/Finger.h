#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/core/Touch.h"
#include "engine/ui/ScrollView.h"

// Watches where the next finger goes: it is asked before everybody else, and lets it pass.
class Finger : public engine::TouchReceiver, public engine::TouchSetReceiver {
public:
    explicit Finger(engine::Node& target);
    ~Finger() override;
    // Why the target didn't hear the finger; empty when it did. For a mere picture, which never hears one, it is
    // enough that no other layer has taken the finger.
    std::string whyUnheard() const;

    bool touchBegan(engine::Touch* touch) override;
    void touchesBegan(const engine::Touches&) override { isFree_ = true; }

private:
    bool hasClaimed(const engine::Node& node) const;
    const engine::Node* taker() const;  // who has the finger: receivers in front of it have let it pass

    const engine::Ref<engine::Node> target_;
    engine::Ref<engine::Touch> touch_;
    bool wasCovered_ = false;
    bool isFree_ = false;  // nobody has kept the finger to himself
};

// All lists on the screen, from front to back.
std::vector<engine::Ref<engine::ScrollView>> listsOnScreen();

// Finds a node. When it isn't on the screen, each list is scrolled in search of it, as a player would do.
engine::Node* lookFor(const std::function<engine::Node*()>& find);
