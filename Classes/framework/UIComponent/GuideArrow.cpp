#include "Classes/framework/UIComponent/GuideArrow.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"

void settleWindows() {
    const auto windows = layers()->getDialogLayer()->children();
    for (const auto& window : windows) {
        auto* const dialog = dynamic_cast<AbstractDialog*>(window.get());
        const LayoutUI* const root = dialog ? dialog->getLayoutRoot() : nullptr;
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
    constexpr struct {
        int direction;
        const char* timeline;
    } ways[] = {{0, "down"}, {90, "right"}, {180, "up"}, {270, "left"}};
    for (const auto& way : ways) {
        if (way.direction == direction) arrow->run(way.timeline);
    }
}
