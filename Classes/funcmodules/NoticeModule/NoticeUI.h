#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"
#include "engine/draw/Label.h"
#include "engine/ui/ScrollView.h"

// The strip through which a notice runs from right to left, as often as the notice says.
class NoticeUI : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static NoticeUI* create() { return engine::make<NoticeUI>(); }
    bool init();

    // A notice that is not normal is red and may run more often.
    void ShowNotice(bool show, bool normal, std::string_view text);
    void onEnter() override;

private:
    void startAnew();
    void scroll(float dt);
    void onAniClose();

    engine::Weak<engine::Node> maskHolder;
    engine::Weak<engine::TextLabel> tfInfo;
    engine::Ref<LayoutUI> layoutRoot_;
    engine::Ref<engine::ScrollView> window_;
    int passes_ = 0;  // how many times the notice still runs
};
