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
    // Empty when the target has it, or whoever takes fingers for a mere picture.
    std::string whyUnheard() const;

    bool touchBegan(engine::Touch* touch) override;
    void touchesBegan(const engine::Touches&) override { isFree_ = true; }

private:
    bool hasClaimed(const engine::Node& node) const;
    const engine::Node* taker() const;  // those in front of it only look on

    const engine::Ref<engine::Node> target_;
    engine::Ref<engine::Touch> touch_;
    bool wasCovered_ = false;
    bool isFree_ = false;  // nobody keeps it from those behind
};

// Front to back.
std::vector<engine::Ref<engine::ScrollView>> listsOnScreen();

// What is not on the screen is looked for in each list, as a player would, and moved into view.
engine::Node* lookFor(const std::function<engine::Node*()>& find);
