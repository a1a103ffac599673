#include "Classes/funcmodules/ShopModule/item/ShopSpecialCells.h"

#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

// --- Gifts of experience.

const LayoutBinding ShopItemExpGiftCell::layout{
    "panelShopItem_expgiftLayer",
    "UI/Panel/panelShop/item/panelShopItem_expgift.ccbi",
    {member<&ShopItemExpGiftCell::thumbHolder>("thumbHolder"), member<&ShopItemExpGiftCell::check01>("check01"),
     member<&ShopItemExpGiftCell::check02>("check02"), member<&ShopItemExpGiftCell::tfName>("tfName"),
     member<&ShopItemExpGiftCell::tfInfo>("tfInfo"), member<&ShopItemExpGiftCell::tfDiamond>("tfDiamond")},
    {button<&ShopItemExpGiftCell::pressBuy>("pressBuy"),
     button<&ShopItemExpGiftCell::pressCheck01>("pressCheck01"),
     button<&ShopItemExpGiftCell::pressCheck02>("pressCheck02")}};

void ShopItemExpGiftCell::setData(const tagShop_Client& good) {
    good_ = good;
    tfName->setText(PelkoUtil::getNameByItemID(good.iCommodityID));
    tfInfo->setText(PelkoUtil::getDescByItemID(good.iCommodityID));
    Price{good.bPayType, good.iPrice}.show(tfDiamond);
    picture_.show(thumbHolder, good.iCommodityID);
    showCheck();
}

void ShopItemExpGiftCell::showCheck() {
    const bool opens = ShopMgr::GetInstance()->opensAtOnce(good_.iCommodityID);
    check01->setVisible(opens);
    check02->setVisible(!opens);
}

void ShopItemExpGiftCell::pressCheck01() {
    ShopMgr::GetInstance()->setOpensAtOnce(good_.iCommodityID, false);
    showCheck();
}
void ShopItemExpGiftCell::pressCheck02() {
    ShopMgr::GetInstance()->setOpensAtOnce(good_.iCommodityID, true);
    showCheck();
}

void ShopItemExpGiftCell::pressBuy() {
    constexpr int mostAtOnce = 10, tooDear = 30;
    ShopMgr::GetInstance()->chooseGifts(good_, mostAtOnce, tooDear);
}

// --- Outfits.

const LayoutBinding ShopItemFashionCell::layout{
    "panelShopAvatarItemLayer",
    "UI/Panel/panelShop/panelShopAvatarItem.ccbi",
    {member<&ShopItemFashionCell::imgHolder>("imgHolder"), member<&ShopItemFashionCell::readyGroup>("readyGroup"),
     member<&ShopItemFashionCell::offGroup>("offGroup"), member<&ShopItemFashionCell::onGroup>("onGroup"),
     member<&ShopItemFashionCell::iconNew>("iconNew"), member<&ShopItemFashionCell::name>("name"),
     member<&ShopItemFashionCell::info>("info"), member<&ShopItemFashionCell::tfPros>("tfPros"),
     member<&ShopItemFashionCell::tfCost>("tfCost"), member<&ShopItemFashionCell::tfCostIcon>("tfCostIcon"),
     member<&ShopItemFashionCell::avatarIconLock>("avatarIconLock")},
    {}};

void ShopItemFashionCell::setData(const FashionData& outfit) {
    constexpr int prosperity = 13;
    const tagAvatarAttr_Client& avatar = outfit.avatar;
    const bool isForSale = outfit.shop.iGoodsID && !outfit.isOwned;
    const Price price{outfit.shop.bPayType, outfit.shop.iPrice};
    const int charm = DataManager::getInstance()->getUserData()->getCharmLevel();
    offGroup->setVisible(isForSale);
    onGroup->setVisible(!isForSale && outfit.isWorn);
    readyGroup->setVisible(!isForSale && !outfit.isWorn);
    iconNew->setVisible(outfit.shop.bNew);
    avatarIconLock->setVisible(isForSale && (charm < avatar.dwNeedCharmLevel || !price.isInReach()));
    price.show(tfCost, tfCostIcon);
    name->setText(PelkoUtil::getNameByItemID(avatar.dwID));
    info->setText(avatar.szDesc);
    const std::span gains(avatar.astAttr, static_cast<size_t>(avatar.iAttrNum));
    const auto gain = std::ranges::find(gains, prosperity, [](const auto& each) { return int(each.dwAttrID); });
    tfPros->setText(std::to_string(gain == gains.end() ? 0 : gain->iValue));
    picture_.show(imgHolder, avatar.dwID);
}

// --- Other goods.

const LayoutBinding ShopItemOtherCell::layout{
    "panelShopItem_otherLayer",
    "UI/Panel/panelShop/item/panelShopItem_other.ccbi",
    {member<&ShopItemOtherCell::thumbHolder>("thumbHolder"), member<&ShopItemOtherCell::tfName>("tfName"),
     member<&ShopItemOtherCell::tfInfo>("tfInfo"), member<&ShopItemOtherCell::tfCost>("tfCost"),
     member<&ShopItemOtherCell::tfCostIcon>("tfCostIcon"), member<&ShopItemOtherCell::btnBuy>("btnBuy")},
    {button<&ShopItemOtherCell::pressBuy>("pressBuy")}};

void ShopItemOtherCell::setData(const tagShop_Client& good) {
    good_ = good;
    tfName->setText(PelkoUtil::getNameByItemID(good.iCommodityID));
    const int bought = ShopMgr::GetInstance()->getLimitPurchaseById(static_cast<unsigned>(good.iCommodityID));
    tfInfo->setText(good.bLimited ? gameText(577, {std::max(good.bLimitNum - bought, 0)}) : "");
    Price{good.bPayType, good.iPrice}.show(tfCost, tfCostIcon);
    picture_.show(thumbHolder, good.iCommodityID);
}

void ShopItemOtherCell::pressBuy() {
    constexpr int firstBubble = 681001;
    const int id = good_.iCommodityID;
    if (PelkoUtil::GetItemTypeByID(id) == PelkoProtocol::ITEM_NPC &&
        DataManager::getInstance()->getUserData()->haveThisNPC(id)) {
        MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(gameText(580));
        return;
    }
    const Price price{good_.bPayType, good_.iPrice};
    askThenPay(gameText(540, {price.amount, 1, PelkoUtil::getNameByItemID(id)}), price,
               [id, price] { ShopMgr::GetInstance()->RequestBuyItems(id, price.payType, 1, 0); });
    if (id == firstBubble) {
        EventDispacher::getInstance()->dispatchEvent("EVENT_CHAT_SHOP_BUBBLE_681001_BTN_CLICK");
    }
}

// --- Layouts.

const LayoutBinding ShopMapSavingItemCell::layout{
    "panelShopMapItem_layerLayer",
    "UI/Panel/panelShop/panelShopMapItem.ccbi",
    {member<&ShopMapSavingItemCell::imgHolder>("imgHolder"), member<&ShopMapSavingItemCell::iconNew>("iconNew"),
     member<&ShopMapSavingItemCell::name>("name"), member<&ShopMapSavingItemCell::size>("size"),
     member<&ShopMapSavingItemCell::btnPreview>("btnPreview")},
    {button<&ShopMapSavingItemCell::pressPreview>("pressPreview")}};

void ShopMapSavingItemCell::setData(const tagShop_Client& good) {
    layoutId_ = good.iCommodityID;
    iconNew->setVisible(good.bNew);
    btnPreview->setTouchPriority(-1);
    const auto* layout = config<TownCopyConfigData>().GetTownCopyCfgByID(layoutId_);
    if (!layout) return;
    name->setText(layout->szName);
    size->setText(engine::formatText("%dx%d", {layout->bSizeX, layout->bSizeY}));
    if (!picture_) imgHolder->addChild(picture_ = engine::Sprite::create());
    picture_->setPicture(engine::formatText("icon/%s.%s", {layout->szIcon, layout->szIconExt}));
    PelkoUtil::fitInto(picture_, imgHolder->contentSize());
}

void ShopMapSavingItemCell::pressPreview() {
    TownCopyMgr::GetInstance()->ShowTownCopyPreviewDialog(true, layoutId_);
}
