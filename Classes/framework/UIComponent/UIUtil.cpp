/*
 * Helpers that dialogs call on nodes of their layouts. Most of them accept missing nodes, since
 * layouts differ in what they contain. They keep no state; texts, parameters and the player's data
 * are looked up at each call.
 */
#include "Classes/framework/UIComponent/UIUtil.h"

#include <algorithm>
#include <set>

#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/ui/Control.h"
#include "engine/ui/Menu.h"

namespace {

constexpr float tipWidth = 304;

}  // namespace

bool UIUtil::haveOwnParents(std::span<engine::Node* const> nodes) {
    std::set<const engine::Node*> parents;
    // Inserting a parent a second time fails and ends the check with false. Null nodes are
    // skipped, so an empty list gives true.
    return std::ranges::all_of(
        nodes, [&](const engine::Node* node) { return !node || parents.insert(node->parent()).second; });
}

void UIUtil::nameDeed(engine::Button* button, int deed) {
    if (!button || !button->titleLabel() || button->titleLabel()->text().empty()) return;
    using State = engine::Button::State;
    // Each state has its own title, so one left out would bring the old word back, for example
    // while the button is pressed.
    for (const State state : {State::normal, State::highlighted, State::disabled, State::selected})
        button->setTitle(state, gameText(deed));
}

void UIUtil::setPriority(engine::Node& group, int priority) {
    if (auto* const control = dynamic_cast<engine::Control*>(&group)) control->setTouchPriority(priority);
    if (auto* const menu = dynamic_cast<engine::Menu*>(&group)) menu->setTouchPriority(priority);
    // Goes down the whole tree, so buttons nested in plain nodes get the priority, too. Children
    // added later don't.
    for (const auto& child : group.children()) setPriority(*child, priority);
}

void UIUtil::PressHelp(engine::Node*, unsigned, int text, engine::Node* button, engine::Align align,
                       float offset) {
    DefaultTipR::getInstance()->show(gameText(text), button, tipWidth, align, offset);
}

void UIUtil::PressRightUpTips(engine::Node*, unsigned, int text, engine::Node* button, engine::Align align,
                              float offset) {
    DefaultTipLUp::getInstance()->show(gameText(text), button, tipWidth, align, offset);
}

void UIUtil::MansionSkinReputationShow(engine::Node* skinButton, engine::Node* tourButton, engine::Node* behind) {
    constexpr float places[] = {120, 302}, placesBehind[] = {0, 183, 364};
    // All three nodes are needed; if one is missing, the others stay as the layout has them.
    if (!skinButton || !tourButton || !behind) return;
    const CityData* town = DataManager::getInstance()->getCityData();
    skinButton->setVisible(town->getMansionLevel() >= gameParameter(parameters::mansionSkinLevel));
    tourButton->setVisible(planes()->IsOpenTour());
    int shown = 0;
    for (engine::Node* button : {skinButton, tourButton}) {
        // Only a visible button uses up a place. With both, they stand at 120 and 302 and `behind`
        // at 364; with the tour button alone, it moves up to 120 and `behind` to 183.
        if (button->visible()) button->setPosition({places[shown++], -6});
    }
    behind->setPosition({placesBehind[shown], 0});
}
