/*
 * Shows the face and name of the town's owner with a fixed "+1", and offers to share the news with
 * that owner. The owner's id is read once in _beforeShow, and the later press works with that
 * copy.
 */
#include "Classes/funcmodules/CommUI/popup/HeartDialog.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

namespace {

constexpr int feedHeart = 1;

}  // namespace

const LayoutBinding HeartDialog::layout{
    "panelHelpRewardLayer",
    "UI/Panel/panelLevelUp/panelHelpReward.ccbi",
    {member<&HeartDialog::name>("name"), member<&HeartDialog::avatarHolder>("avatarHolder"),
     member<&HeartDialog::tfNumber>("tfNumber"), member<&HeartDialog::share>("share")},
    {button<&HeartDialog::pressShare>("pressShare")},
    &AbstractDialog::layout};

void HeartDialog::_beforeShow() {
    owner_ = DataManager::getInstance()->getCurrentUid();
    PlayerFace().show(owner_, {.head = avatarHolder, .name = name});
    tfNumber->setText("+1");
    // Sharing has to be switched on by the parameter and the owner has to be an app friend;
    // otherwise the button is hidden.
    const bool canShare = gameParameter(parameters::sharing) == 1 && friends()->IsAppFriend(owner_);
    share->setVisible(canShare);
}

void HeartDialog::pressShare() {
    show(false);
    // owner_ is read after the dialog was told to close, so closing must not reset it.
    ShareMgr::GetInstance()->ShareToOneFriend(feedHeart, owner_, nullptr, {});
}
