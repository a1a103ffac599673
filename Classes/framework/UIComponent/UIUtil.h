#pragma once

#include <span>

#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

// Small things that several dialogs share.
namespace UIUtil {

// Does nothing without a node.
inline void SetVisible(engine::Node* node, bool visible) {
    if (node) node->setVisible(visible);
}

// Whether each of them has a parent of its own, which may be hidden or moved with it. A layout may also have them
// side by side in one node.
bool haveOwnParents(std::span<engine::Node* const> nodes);

// Brown when it is all right, red when something is short. Does nothing without a label.
inline void SetTextColor(engine::Label* label, bool ok) {
    if (label) label->setColour(ok ? engine::Colour{89, 46, 30} : engine::Colour{255, 0, 0});
}

// Writes the text with the number `deed` on a button. A layout may have drawn the word there instead: then there
// is no title to change.
void nameDeed(engine::Button* button, int deed);

// `group` itself, if it is a button or a menu, and all of these inside it hear touches at that place in the order.
void setPriority(engine::Node& group, int priority);

// For what stands in a tip or a menu that "touchWindow" closes: the layer that fires it hears touches at -10.
constexpr int beforeTouchWindow = -11;

// Shows the text with the number `text` beside a button, in the shared tip.
void PressHelp(engine::Node* sender, unsigned event, int text, engine::Node* button, engine::Align align,
               float offset);
// Like `PressHelp`, but the tip is above the button.
void PressRightUpTips(engine::Node* sender, unsigned event, int text, engine::Node* button, engine::Align align,
                      float offset);

// Shows the buttons that the player's mansion may have by now, side by side, and moves what stands behind them.
void MansionSkinReputationShow(engine::Node* skinButton, engine::Node* tourButton, engine::Node* behind);

}  // namespace UIUtil
