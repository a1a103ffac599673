/*
 * Confirms a share of a screen picture with the whole circle of friends and passes it to ShareMgr.
 * SetData has to come before the dialog is shown, because _beforeShow puts the stored picture into
 * the icon. Send and cancel both hide the dialog, and _beforeClose then lets go of the picture.
 */
#include "Classes/funcmodules/ShareModule/UI/ShareToFriendCircleDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/player/DataManager.h"

const LayoutBinding ShareToFriendCircleDialog::layout{
    "panelSharePhotoLayer",
    "UI/Panel/panelFeed/panelSharePhoto.ccbi",
    {member<&ShareToFriendCircleDialog::imgHolder>("imgHolder"), member<&ShareToFriendCircleDialog::icon>("icon"),
     member<&ShareToFriendCircleDialog::titleVandry>("titleVandry"),
     member<&ShareToFriendCircleDialog::titleCorvey>("titleCorvey")},
    {button<&ShareToFriendCircleDialog::pressSend>("pressSend"),
     button<&ShareToFriendCircleDialog::pressCancel>("pressCancel")},
    &AbstractDialog::layout};

// The text is not kept, since the request made by pressSend carries just the feed type and the
// picture.
void ShareToFriendCircleDialog::SetData(int feedType, engine::RenderTexture* picture, std::string_view) {
    feedType_ = feedType;
    picture_ = picture;
}

void ShareToFriendCircleDialog::_beforeShow() {
    const auto platform = DataManager::getInstance()->platform;
    // On a platform that is neither of these two, both titles stay hidden.
    titleVandry->setVisible(platform == PelkoProtocol::PLATFORM_LUMO);
    titleCorvey->setVisible(platform == PelkoProtocol::PLATFORM_SOREL);
    icon->setTexture(picture_ ? picture_->texture() : nullptr);
    PelkoUtil::fitInto(icon, imgHolder->contentSize());
}

void ShareToFriendCircleDialog::_beforeClose() {
    picture_ = nullptr;
}

void ShareToFriendCircleDialog::pressSend() {
    // Sent before hiding, because _beforeClose clears picture_.
    ShareMgr::GetInstance()->SendShareFriendCircle(feedType_, picture_);
    show(false);
}
