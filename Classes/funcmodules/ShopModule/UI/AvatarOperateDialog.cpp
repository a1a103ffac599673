/*
 * Shows one outfit and offers what suits its state. showDialog() stores the outfit and opens the
 * window, _beforeShow() then draws it through updateView(), which also serves to draw a changed
 * outfit later. The buttons for buying and changing send a request through shop() and leave the
 * view as it is until updateView() is called again.
 */
#include "Classes/funcmodules/ShopModule/UI/AvatarOperateDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommUI/itempage/AvatarPairInfoPage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

const LayoutBinding AvatarOperateDialog::layout{
    "panelAvatarVierLayer",
    "UI/Panel/panelAvatar/panelAvatarView.ccbi",
    {member<&AvatarOperateDialog::avatarHolder>("avatarHolder"),
     member<&AvatarOperateDialog::buyGroup>("buyGroup"), member<&AvatarOperateDialog::btnChange>("btnChange"),
     member<&AvatarOperateDialog::btnPair>("btnPair"), member<&AvatarOperateDialog::iconOn>("iconOn"),
     member<&AvatarOperateDialog::iconGold>("iconGold"), member<&AvatarOperateDialog::iconHeart>("iconHeart"),
     member<&AvatarOperateDialog::iconDiamond>("iconDiamond"), member<&AvatarOperateDialog::tfMoney>("tfMoney"),
     member<&AvatarOperateDialog::tfCothesName>("tfCothesName")},
    {button<&AvatarOperateDialog::_onPressChange>("pressChange"),
     button<&AvatarOperateDialog::_onPressBuy>("pressBuy"),
     button<&AvatarOperateDialog::_onPressPair>("pressPair")},
    &ShareDialog::layout};

void AvatarOperateDialog::showDialog(const FashionData& outfit) {
    outfit_ = outfit;
    show(true);
}

void AvatarOperateDialog::_beforeShow() {
    updateView(outfit_);
}

void AvatarOperateDialog::updateView(const FashionData& outfit) {
    // Coming from _beforeShow(), `outfit` is `outfit_` itself, and this assigns it to itself.
    outfit_ = outfit;
    ShareDialog::_beforeShow();  // needs `outfit_`: only an outfit that is worn can be shared
    showPicture();
    // Decides which one of three parts is seen: the group for buying, the sign that the outfit is
    // worn, or the button to put it on. A goods id of 0 means that the shop doesn't sell it.
    const bool isForSale = outfit.shop.iGoodsID && !outfit.isOwned;
    buyGroup->setVisible(isForSale);
    iconOn->setVisible(!isForSale && outfit.isWorn);
    btnChange->setVisible(!isForSale && !outfit.isWorn);
    iconGold->setVisible(outfit.shop.bPayType == BASEINFO_TYPE_GOLD);
    iconHeart->setVisible(outfit.shop.bPayType == BASEINFO_TYPE_HEART);
    iconDiamond->setVisible(outfit.shop.bPayType == BASEINFO_TYPE_DIAMOND);
    Price{outfit.shop.bPayType, outfit.shop.iPrice}.show(tfMoney);
    tfCothesName->setText(PelkoUtil::getNameByItemID(avatarId()));
    btnPair->setVisible(outfit.avatar.bActionNum);
}

void AvatarOperateDialog::showPicture() {
    // Made once and then held by avatarHolder; later outfits only change its picture.
    if (!picture_) avatarHolder->addChild(picture_ = engine::Sprite::create());
    // Avatar 12 with gender 1 gives Npc/12_1_ui.png.
    picture_->setPicture(engine::formatText("Npc/%d_%d_ui.png", {avatarId(), player()->getGender()}));
    // Fitted after each change, as the pictures may differ in size. The anchor then puts the
    // figure's feet on the middle of the holder's lower edge.
    PelkoUtil::fitInto(picture_, avatarHolder->contentSize());
    picture_->setAnchor({0.5f, 0});
    picture_->setPosition({avatarHolder->contentSize().width / 2, 0});
}

void AvatarOperateDialog::_onPressBuy() {
    constexpr int tooLittleCharm = 188;
    const tagShop_Client& good = outfit_.shop;
    if (outfit_.isOwned) return;
    // The price is checked before the charm level, so a player who lacks both is told only of the
    // price.
    if (!Price{good.bPayType, good.iPrice}.isInReach()) return tell(texts::notYet);
    if (player()->getCharmLevel() < outfit_.avatar.dwNeedCharmLevel) return tell(tooLittleCharm);
    shop()->RequestBuyItems(good.iCommodityID, good.bPayType, 1, 0);
}

void AvatarOperateDialog::_onPressChange() {
    // Nothing is sent for an outfit already worn or for the id 0.
    if (!outfit_.isWorn && avatarId()) shop()->WearAvatar(avatarId());
}

void AvatarOperateDialog::_onPressPair() {
    AvatarPairInfoPage* const page = AvatarPairInfoPage::create();
    // Asks for the other gender: 0 becomes 1, and 1 becomes 0.
    page->setData(btnPair, avatarId(), !player()->getGender());
    page->setPosition(page->position() + engine::Point{6, 0});
    addChild(page);
}
