/*
 * Draws the VIP frame in one of three layouts, with a shell and a number for the level and a glint
 * that runs round it. setVipBox builds the layout once, renews the glint and then changes the
 * shells only if style or level differ from what is shown. removeVipBox hides everything but keeps
 * the layout for the next call.
 */
#include "Classes/middle/headMgr/VipBox.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/SysParaConfigData.h"

namespace {

// The number of a parameter: whether the frame looks different from `highLevel` on.
constexpr int highVipSwitch = 284;
// Levels 1 to 3 are silver, 4 and up gold. The glint starts at 7, and from 13 on the frame is blue
// if the parameter allows it.
constexpr int goldLevel = 4, glowLevel = 7, highLevel = 13;

bool hasHighLook() {
    return config<SysParaConfigData>().getParaConfigByID(highVipSwitch);
}

}  // namespace

const LayoutBinding VipBox::layout100{
    "vipShell_100Layer",
    "UI/InnerGame/Vip/vipShell_100.ccbi",
    {member<&VipBox::vipShell_silver>("vipShell_silver"), member<&VipBox::vipShell_gold>("vipShell_gold"),
     member<&VipBox::vipShell_blueDiamond>("vipShell_blueDiamond"), member<&VipBox::tfVipLevel>("tfVipLevel"),
     member<&VipBox::tfVipLevelBlue>("tfVipLevelBlue"), unusedNode("vipShell_diamond")},
    {}};
// Both this table and the next end in layout100, which binds the same node names for all sizes.
const LayoutBinding VipBox::layout122{
    "vipShell_122Layer", "UI/InnerGame/Vip/vipShell_122.ccbi", {}, {}, &VipBox::layout100};
const LayoutBinding VipBox::layout195{
    "vipShell_195Layer", "UI/InnerGame/Vip/vipShell_195.ccbi", {}, {}, &VipBox::layout100};

void VipBox::setVipBox(VIP_BOX_STYLE style, int level) {
    if (level < 1) return removeVipBox();
    if (!layout_) build(style);
    // Called even when nothing has changed: it leaves a glint of the right name running and starts
    // one that is gone.
    playEffect(style, level);
    if (style == style_ && level == level_) return;
    style_ = style;
    level_ = level;
    showLevel();
}

// Small and middle share layout100, the small one scaled to 0.82. Since layoutBinding()
// dereferences layout_, it has to be set before the skin is created.
void VipBox::build(VIP_BOX_STYLE style) {
    layout_ = &layout100;
    if (style == VIP_BOX_LARGE) layout_ = &layout122;
    if (style == VIP_BOX_PROFILE) layout_ = &layout195;
    if (style == VIP_BOX_SMALL) setScale(0.82f);
    if (LayoutUI* shells = LayoutUiUtil::CreateLayoutSkin(*layout_, this)) addChild(shells);
}

void VipBox::showLevel() {
    hideShells();
    // At level 13 the blue shell is chosen only with the parameter on. With it off, 13 falls
    // through to gold.
    const bool isBlue = level_ >= highLevel && hasHighLook();
    engine::Sprite* shell = isBlue ? vipShell_blueDiamond : level_ < goldLevel ? vipShell_silver : vipShell_gold;
    shell->setVisible(true);
    for (engine::Label* label : {tfVipLevel.get(), tfVipLevelBlue.get()}) {
        label->setText(std::to_string(level_));
    }
    tfVipLevel->setVisible(!isBlue);
}

void VipBox::hideShells() {
    const std::initializer_list<engine::Node*> parts = {vipShell_silver, vipShell_gold, vipShell_blueDiamond,
                                                        tfVipLevel};
    for (engine::Node* part : parts) {
        // The parts are null as long as no layout has been built, for example when a player
        // without VIP comes first.
        if (part) part->setVisible(false);
    }
}

// A glint that runs round the frame.
void VipBox::playEffect(VIP_BOX_STYLE style, int level) {
    if (level < glowLevel || style == VIP_BOX_PROFILE) return stopEffect();
    const std::string size = style == VIP_BOX_LARGE ? "122" : "100";
    // With the parameter on, levels 7 to 12 get the older glint and 13 and up the new one. With it
    // off, all levels from 7 on get the new one. A large frame at level 8 with the parameter on
    // plays "AniflashStoke_122" from "ani/vipFlashStroke_122_AniConfig.plist".
    const bool isNew = level >= highLevel || !hasHighLook();
    const std::string file = std::string("ani/") + (isNew ? "new" : "") + "vipFlashStroke_" + size;
    const std::string name = (isNew ? "newAniflashStoke_" : "AniflashStoke_") + size;
    // The sprite's name tells which glint is running, so the same one isn't started over.
    if (effect_ && effect_->name() == name) return;
    stopEffect();
    engine::Action* action = AnimationUtil::getAnimate(file + "_AniConfig.plist", name, engine::forEver);
    if (!action) return;
    effect_ = engine::Sprite::create();
    effect_->setName(name);
    effect_->runAction(action);
    addChild(effect_, 5);
}

void VipBox::stopEffect() {
    if (effect_) effect_->removeFromParent();
    effect_ = nullptr;
}

void VipBox::removeVipBox() {
    hideShells();
    stopEffect();
    // No level that is shown equals 0, so the next setVipBox passes its comparison and shows the
    // shells again.
    style_ = level_ = 0;
}
