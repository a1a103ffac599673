#pragma once

#include <string_view>

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "data/Texts.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Control.h"

// What the HUDs of all scenes share: a layer with one layout, which is built once and kept.
class HudLayer : public engine::Layer, public LayoutOwner {
public:
    bool init();

protected:
    LayoutUI* root() const { return root_; }

private:
    engine::Ref<LayoutUI> root_;
};

// Small steps that HUDs repeat for many of their nodes. A node that the layout lacks is passed over.
namespace hud {

void showNode(engine::Node* node, bool visible);
bool isShown(const engine::Node* node);
template <class Label>
void write(Label* label, std::string_view text) {
    if (label) label->setText(text);
}
template <class Label>
void writeNumber(Label* label, long long number) {
    write(label, std::to_string(number));
}
// Where a node stands in the world; (0, 0) without one.
engine::Point placeOf(const engine::Node* node);

bool levelAllows(int parameterId);  // else tells the player which level it takes
void sharePhoto();                  // shares a picture of the screen with friends

// Shows a tooltip at a node of the screen, moved by `shift`.
void showTip(engine::Node* node, std::string_view text, float width, engine::Point shift);

}  // namespace hud

// How far the player is on the way to the next level.
class ExperienceBar {
public:
    void setUp(engine::NineSlice* fill, engine::Node* end);
    void update();
    void showTip(engine::Node* sender) const;

private:
    engine::Weak<engine::NineSlice> fill_;
    engine::Weak<engine::Node> end_;
    float fullWidth_ = 0;
};
