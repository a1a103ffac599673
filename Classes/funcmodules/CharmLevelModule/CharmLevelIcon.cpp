/*
 * Draws a badge from a row of the level table: a title picture, a number in the colour's font and,
 * for some levels, an endless animation. setCharmValue first clears what the badge showed and then
 * draws the new level, so one badge can serve many levels in turn.
 */
#include "Classes/funcmodules/CharmLevelModule/CharmLevelIcon.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/util/AnimationUtil.h"
#include "data/tables/Social.records.h"
#include "engine/core/Format.h"
#include "engine/core/Layer.h"

using engine::formatText;

const LayoutBinding CharmLevelIcon::layout{
    "charmTitleLayer",
    "UI/InnerGame/Charm/charmTitle.ccbi",
    {member<&CharmLevelIcon::effectHolder>("effectHolder"), member<&CharmLevelIcon::tfLevel>("tfLevel"),
     member<&CharmLevelIcon::imgTitle>("imgTitle")},
    {}};

// The skin is built at the first real level, so null before that does nothing; later, null leaves
// an empty badge.
void CharmLevelIcon::setCharmValue(const tagCharmLevel_Client* level) {
    if (!tfLevel) {
        if (!level) return;
        addChild(LayoutUiUtil::CreateLayoutSkin(layout, this));
    }
    // The old effect must go first, or a reused badge would show two.
    if (effect_) effect_->removeFromParent();
    tfLevel->setText("");
    imgTitle->setVisible(false);
    if (!level) return;

    // Five levels share a title, and the badge counts them from 1 to 5.
    const int step = level->iCharmLevel % 5;
    tfLevel->setFontFile(formatText("UI/Font/charmLevel/fontCharmLevel_c%d.fnt", {level->dwColor}));
    // Level 7 has remainder 2 and shows "Lv2"; level 10 has remainder 0 and shows "Lv5".
    tfLevel->setText(formatText("Lv%d", {step ? step : 5}));

    const std::string title = formatText("charmTitle_%s%d", {level->szPrefix, level->dwColor});
    auto& frames = engine::FrameCache::get();
    // The sheet is loaded only if the cache doesn't have the title's frame yet.
    if (!frames.frame(title)) frames.addSheet("UI/InnerGame/Charm/material.plist");
    imgTitle->setFrameName(title);
    imgTitle->setAnchor({0.5f, 0});
    imgTitle->setVisible(true);
    if (level->bHasAni) showEffect(level->dwAniRes);
}

void CharmLevelIcon::showEffect(int number) {
    const std::string name = formatText("charmLevel_L%d", {number});
    effect_ = engine::Sprite::create();
    effectHolder->addChild(effect_);
    if (engine::Action* shine = AnimationUtil::getAnimate(name + "_AniConfig.plist", name, engine::forEver))
        effect_->runAction(shine);
}
