/*
 * Plays an animation above the dialogs and clears it away afterwards. Show builds the layout and
 * runs it; its end, the layout's own callback, a new Show or leaving the scene all lead to
 * finish(), which may therefore run several times for one animation.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/GuildScreenEffect.h"

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/SoundManager.h"

const LayoutBinding GuildScreenEffect::ending{
    "", "", {}, {callFunction<&GuildScreenEffect::finish>("quitAniEnd")}};

const LayoutBinding GuildFlowerAnimationDialog::layout{
    "panelGuild_flower_AnimationLayer", "UI/Guild/panelGuild_flower_Animation.ccbi", {}, {}, &ending};
const LayoutBinding GuildGoldAnimationEffect::layout{
    "panelGuild_gold_AnimationLayer", "UI/Guild/Tree/panelGuild_gold_Animation.ccbi", {}, {}, &ending};

void GuildScreenEffect::Show(bool show) {
    finish();
    if (!show) return;
    tree_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (!tree_) return;
    addChild(tree_);
    layers()->getDialogLayer()->addChild(this);
    tree_->run("in", {this, &GuildScreenEffect::finish});
    if (*sound_) SoundManager::GetInstance()->PlayEffect(sound_);
}

void GuildScreenEffect::finish() {
    // tree_ is emptied before anything is removed: removeFromParent leads to onExit, which calls
    // finish() again, and that call must find nothing to do. The local reference keeps the tree
    // alive until both removals are done.
    const engine::Ref<LayoutUI> tree = std::exchange(tree_, nullptr);
    if (!tree) return;
    tree->removeFromParent();
    removeFromParent();
}

void GuildScreenEffect::onExit() {
    engine::Layer::onExit();
    finish();
}
