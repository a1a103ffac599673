/*
 * Plays the opening of a gift box and asks for its contents afterwards. When the layout's timeline
 * completes, boxIsOpen closes the dialog, and the end of the closing animation sends the request
 * for the gift that setData has stored.
 */
#include "Classes/funcmodules/GiftDropModule/GiftOpenAnimationDialog.h"

#include "Classes/funcmodules/StorageModule/StorageMgr.h"

const LayoutBinding GiftOpenAnimationDialog::layout{"panelCapsule_AnimationLayer",
                                                    "UI/Panel/panelLevelUp/panelBoxGift_Animation.ccbi",
                                                    {},
                                                    {},
                                                    &AbstractDialog::layout};

void GiftOpenAnimationDialog::_beforeShow() {
    getLayoutRoot()->timelines()->setCompleted({this, &GiftOpenAnimationDialog::boxIsOpen});
}

void GiftOpenAnimationDialog::_onQuitAniEnd(engine::Node* sender) {
    AbstractDialog::_onQuitAniEnd(sender);
    // The count goes before the id.
    storage()->sendOpenGiftReq(gift_.iItemNumber, gift_.iItemID);
}
