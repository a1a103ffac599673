#include "Classes/framework/UIComponent/GuideArrow.h"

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
