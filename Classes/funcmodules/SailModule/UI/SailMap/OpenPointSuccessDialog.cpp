#include "Classes/funcmodules/SailModule/UI/SailMap/OpenPointSuccessDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"

const LayoutBinding OpenPointSuccessDialog::layout{
    "panelSailFindNewLayer", "UI/Panel/panelLevelUp/panelSailFindNew.ccbi", {}, {}, &ShareDialog::layout};

void OpenPointSuccessDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/OpenPointSuccess.mp3");
}

void OpenPointSuccessDialog::pressShare() {
    constexpr int feedOfPlaces = 21;
    ShareMgr* const share = ShareMgr::GetInstance();
    share->ShareToFriendCircle(feedOfPlaces, share->DrawScreen(), "");
    show(false);
}
