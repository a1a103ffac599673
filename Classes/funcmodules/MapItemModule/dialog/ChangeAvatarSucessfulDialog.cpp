#include "Classes/funcmodules/MapItemModule/dialog/ChangeAvatarSucessfulDialog.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Format.h"

using namespace PelkoProtocol;

const LayoutBinding ChangeAvatarSucessfulDialog::layout{
    "panelAvatarChangeLayer",
    "UI/Panel/panelLevelUp/panelAvatarChange.ccbi",
    {member<&ChangeAvatarSucessfulDialog::imgHolder>("imgHolder"),
     member<&ChangeAvatarSucessfulDialog::btnShareVandry>("btnShareVandry"),
     member<&ChangeAvatarSucessfulDialog::btnShareCorvey>("btnShareCorvey")},
    {button<&ChangeAvatarSucessfulDialog::_onPressShare>("pressShare")},
    &AbstractDialog::layout};

void ChangeAvatarSucessfulDialog::showDialog(const FashionData& outfit, bool shown) {
    outfit_ = outfit;
    show(shown);
}

void ChangeAvatarSucessfulDialog::_beforeShow() {
    AbstractDialog::_beforeShow();
    showOutfit();
    const PLATFORM_ID platform = DataManager::getInstance()->platform;
    UIUtil::SetVisible(btnShareVandry, outfit_.isWorn && platform == PLATFORM_LUMO);
    UIUtil::SetVisible(btnShareCorvey, outfit_.isWorn && platform == PLATFORM_SOREL);
}

void ChangeAvatarSucessfulDialog::showOutfit() {
    if (!imgHolder) return;
    if (!picture_) {
        picture_ = engine::Sprite::create();
        imgHolder->addChild(picture_);
    }
    const int gender = DataManager::getInstance()->getUserData()->getGender();
    picture_->setPicture(engine::formatText("Npc/%d_%d_ui.png", {outfit_.avatar.dwID, gender}));
    const engine::Size room = imgHolder->contentSize(), size = picture_->contentSize();
    picture_->setAnchor({0.5f, 0});
    picture_->setPosition({room.width / 2, 0});
    if (size.width > 0) picture_->setScale(std::min(room.width / size.width, room.height / size.height));
}

void ChangeAvatarSucessfulDialog::_onPressShare() {
    constexpr int feedOfOutfits = 10;
    ShareMgr* const share = ShareMgr::GetInstance();
    share->ShareToFriendCircle(feedOfOutfits, share->DrawScreen(), "");
    show(false);
}
