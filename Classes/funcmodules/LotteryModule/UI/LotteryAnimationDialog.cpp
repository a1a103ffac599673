/*
 * Plays the capsule animation in a window of its own and, when its closing animation ends, hands
 * control to the lottery window through PlayAnimationCallBack().
 */
#include "Classes/funcmodules/LotteryModule/UI/LotteryAnimationDialog.h"

#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "Classes/funcmodules/LotteryModule/UI/LotteryDialog.h"

const LayoutBinding LotteryAnimationDialog::layout{"panelCapsule_AnimationLayer",
                                                   "UI/Panel/panelCapsule/panelCapsule_Animation.ccbi",
                                                   {},
                                                   {},
                                                   &AbstractDialog::layout};

void LotteryAnimationDialog::_onQuitAniEnd(engine::Node* sender) {
    AbstractDialog::_onQuitAniEnd(sender);
    // The cast holds because GetLotteryDialog() returns LotteryMgr's dialog_, which is a
    // LotteryDialog.
    static_cast<LotteryDialog*>(lottery()->GetLotteryDialog())->PlayAnimationCallBack();
}
