#include "Classes/funcmodules/GiftDropModule/GiftOpenAnimationDialog.h"

#include "Classes/funcmodules/StorageModule/StorageMgr.h"

const LayoutBinding GiftOpenAnimationDialog::layout{
    "panelCapsule_AnimationLayer",
    "UI/Panel/panelLevelUp/panelBoxGift_Animation.ccbi",
    {},
    {callFunction<&GiftOpenAnimationDialog::boxIsOpen>("boxIsOpen")},
    &AbstractDialog::layout};

void GiftOpenAnimationDialog::_onQuitAniEnd(engine::Node* sender) {
    AbstractDialog::_onQuitAniEnd(sender);
    StorageMgr::GetInstance()->sendOpenGiftReq(gift_.iItemNumber, gift_.iItemID);
}
