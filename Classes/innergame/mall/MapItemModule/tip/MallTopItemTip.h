#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/framework/UIComponent/LayoutUI.h"

// The bubble above a thing: what it lacks.
class MallTopItemTip : public engine::Node, public LayoutOwner {
public:
    static MallTopItemTip* create() { return engine::make<MallTopItemTip>(); }
    const LayoutBinding& layoutBinding() const override;

    void show(int kind);  // one of MALL_TOP_TIP; MALL_TIP_NONE shows no bubble
    void close();
    bool isShowing() const { return isShowing_ && visible(); }

private:
    static const LayoutBinding bubbles[];
    void _onQuitAniEnd();

    engine::Weak<LayoutUI> bubble_;
    int kind_ = -1;
    bool isShowing_ = false;
};
