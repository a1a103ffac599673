#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

enum VIP_BOX_STYLE {
    VIP_BOX_SMALL = 1,
    VIP_BOX_MIDDLE = 2,
    VIP_BOX_LARGE = 3,
    VIP_BOX_PROFILE = 4,
};

// The frame around the head picture of a VIP. Its size stays as it was first shown.
class VipBox : public engine::Sprite, public LayoutOwner {
public:
    static const LayoutBinding layout100, layout122, layout195;
    const LayoutBinding& layoutBinding() const override { return *layout_; }

    static VipBox* create() { return engine::make<VipBox>(); }

    void setVipBox(VIP_BOX_STYLE style, int level);
    void removeVipBox();  // hides it

private:
    void build(VIP_BOX_STYLE style);
    void showLevel();
    void hideShells();
    void playEffect(VIP_BOX_STYLE style, int level);
    void stopEffect();

    const LayoutBinding* layout_ = nullptr;
    engine::Weak<engine::Sprite> vipShell_silver, vipShell_gold, vipShell_blueDiamond;
    engine::Weak<engine::Label> tfVipLevel, tfVipLevelBlue;
    engine::Weak<engine::Sprite> effect_;
    int style_ = 0, level_ = 0;  // as shown
};
