/*
 * Creates the arrow from its layout, turns it by a table of timelines and leans, and sets windows
 * that are still opening to full scale.
 */
#include "Classes/framework/UIComponent/GuideArrow.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"

void settleWindows() {
    const auto windows = layers()->getDialogLayer()->children();
    for (const auto& window : windows) {
        auto* const dialog = dynamic_cast<AbstractDialog*>(window.get());
        const LayoutUI* const root = dialog ? dialog->getLayoutRoot() : nullptr;
        // Only windows whose "in" timeline is running are changed, and of their root only the
        // direct children named "window".
        if (!root || !root->timelines() || root->timelines()->running() != "in") continue;
        for (const auto& part : root->children()) {
            if (part->name() == "window") part->setScale(1);
        }
    }
}

LayoutUI* makeGuideArrow(engine::Object* owner) {
    return LayoutUiUtil::CreateLayoutSkin("iconNewArrowLayer", "UI/Panel/panelNew/iconNewArrow.ccbi", owner);
}

void turnGuideArrow(LayoutUI* arrow, int direction) {
    // Its layout has four ways. Between them the whole arrow leans over.
    constexpr struct {
        int direction;
        const char* timeline;
        float lean;
    } ways[] = {{0, "down", 0},   {45, "down", -45}, {90, "right", 0}, {180, "up", 0},
                {225, "up", -45}, {270, "left", 0},  {315, "down", 45}};
    // A direction has to match exactly, so 360 does nothing. For 225 the arrow runs "up" while
    // turned by -45, which gives the corner between up and left.
    for (const auto& way : ways) {
        if (way.direction != direction) continue;
        arrow->setRotation(way.lean);
        arrow->run(way.timeline);
    }
}
