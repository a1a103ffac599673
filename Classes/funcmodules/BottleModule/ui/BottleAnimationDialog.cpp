/*
 * Hands control back to `BottleMgr` when the closing animation is over: the base class finishes
 * first, then the card or the list opens. The sound follows even if nobody was fished and no
 * window comes.
 */
#include "Classes/funcmodules/BottleModule/ui/BottleAnimationDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"

const LayoutBinding BottleAnimationDialog::layout{"panelCapsule_AnimationLayer",
                                                  "UI/Panel/panelBottle/panelBottle_Animation.ccbi",
                                                  {},
                                                  {},
                                                  &AbstractDialog::layout};

void BottleAnimationDialog::_onQuitAniEnd(engine::Node* sender) {
    AbstractDialog::_onQuitAniEnd(sender);
    bottles()->CallBackBottleAnimation();
    SoundManager::GetInstance()->PlayEffect("sound/GetBottle.mp3");
}
