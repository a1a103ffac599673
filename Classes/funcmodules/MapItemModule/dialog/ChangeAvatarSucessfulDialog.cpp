/*
 * Takes an outfit, shows its picture for the player's gender and leaves sharing to ShareDialog.
 */
#include "Classes/funcmodules/MapItemModule/dialog/ChangeAvatarSucessfulDialog.h"

#include "data/player/DataManager.h"
#include "engine/core/Format.h"

const LayoutBinding ChangeAvatarSucessfulDialog::layout{
    "panelAvatarChangeLayer",
    "UI/Panel/panelLevelUp/panelAvatarChange.ccbi",
    {member<&ChangeAvatarSucessfulDialog::imgHolder>("imgHolder")},
    {},
    &ShareDialog::layout};

void ChangeAvatarSucessfulDialog::showDialog(const FashionData& outfit, bool shown) {
    // Stored before showing, because _beforeShow and canShare read it.
    outfit_ = outfit;
    show(shown);
}

void ChangeAvatarSucessfulDialog::_beforeShow() {
    ShareDialog::_beforeShow();
    showOutfit();
}

void ChangeAvatarSucessfulDialog::showOutfit() {
    // The sprite is made once and gets a new picture at each later showing.
    if (!picture_) {
        picture_ = engine::Sprite::create();
        imgHolder->addChild(picture_);
    }
    const int gender = player()->getGender();
    picture_->setPicture(engine::formatText("Npc/%d_%d_ui.png", {outfit_.avatar.dwID, gender}));
    const engine::Size room = imgHolder->contentSize(), size = picture_->contentSize();
    picture_->setAnchor({0.5f, 0});
    picture_->setPosition({room.width / 2, 0});
    // The check avoids dividing by a width of 0. The smaller ratio keeps the proportions and fits
    // both sides.
    if (size.width > 0) picture_->setScale(std::min(room.width / size.width, room.height / size.height));
}
