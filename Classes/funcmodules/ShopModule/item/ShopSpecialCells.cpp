/*
 * Fills and serves four kinds of shop cells: experience gifts, outfits, other goods and town
 * layouts. setData writes labels, icons and picture from the record it gets. The cells with
 * buttons also keep the good, or just its id, since a press comes after that call has ended; so
 * setData has to run before the first press. Purchases, previews and the choice to open gifts at
 * once are passed on to the managers.
 */
#include "Classes/funcmodules/ShopModule/item/ShopSpecialCells.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/CharmLevelConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "engine/core/Events.h"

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
    // Copied first: showCheck at the end reads good_, and so do the three buttons.
    good_ = good;
    tfName->setText(PelkoUtil::getNameByItemID(good.iCommodityID));
    const auto* box = config<MaterialConfigData>().getMaterialConfigByID(good.iCommodityID);
    tfInfo->setText(box ? box->szGiftDesc : "");
    Price{good.bPayType, good.iPrice}.show(tfDiamond);
    picture_.show(thumbHolder, good.iCommodityID);
    showCheck();
}

void ShopItemExpGiftCell::showCheck() {
    // The shop holds the choice by commodity id, and the cell asks for it anew. Just one of the
    // two buttons shows, so together they act as one tick box.
    const bool opens = shop()->opensAtOnce(good_.iCommodityID);
    check01->setVisible(opens);
    check02->setVisible(!opens);
}

void ShopItemExpGiftCell::pressCheck01() {
    // check01 shows while the gift opens at once, so pressing it turns that off; pressCheck02 is
    // the way back.
    shop()->setOpensAtOnce(good_.iCommodityID, false);
    showCheck();
}
void ShopItemExpGiftCell::pressCheck02() {
    shop()->setOpensAtOnce(good_.iCommodityID, true);
    showCheck();
}

void ShopItemExpGiftCell::pressBuy() {
    constexpr int mostAtOnce = 10;
    shop()->chooseGifts(good_, mostAtOnce, texts::tooFewDiamonds);
}

// --- Outfits.

const LayoutBinding ShopItemFashionCell::layout{
    "panelShopAvatarItemLayer",
    "UI/Panel/panelShop/panelShopAvatarItem.ccbi",
    {member<&ShopItemFashionCell::imgHolder>("imgHolder"),
     member<&ShopItemFashionCell::readyGroup>("readyGroup"),
     member<&ShopItemFashionCell::offGroup>("offGroup"),
     member<&ShopItemFashionCell::onGroup>("onGroup"),
     member<&ShopItemFashionCell::iconNew>("iconNew"),
     member<&ShopItemFashionCell::name>("name"),
     member<&ShopItemFashionCell::info>("info"),
     member<&ShopItemFashionCell::tfPros>("tfPros"),
     member<&ShopItemFashionCell::tfCharm>("tfCharm"),
     member<&ShopItemFashionCell::tfCost>("tfCost"),
     member<&ShopItemFashionCell::goldIcon>("goldIcon"),
     member<&ShopItemFashionCell::heartIcon>("heartIcon"),
     member<&ShopItemFashionCell::diamondIcon>("diamondIcon"),
     member<&ShopItemFashionCell::avatarIconLock>("avatarIconLock"),
     member<&ShopItemFashionCell::iconNeed>("iconNeed"),
     member<&ShopItemFashionCell::tfNeeds>("tfNeeds"),
     member<&ShopItemFashionCell::avatarTimeLimit>("avatarTimeLimit"),
     member<&ShopItemFashionCell::avatarLimit_Left>("avatarLimit_Left"),
     member<&ShopItemFashionCell::avatarLimit_toOpen>("avatarLimit_toOpen"),
     member<&ShopItemFashionCell::avatarLimit_End>("avatarLimit_End"),
     member<&ShopItemFashionCell::tfAvatarTimeLimit>("tfAvatarTimeLimit")},
    {}};

void ShopItemFashionCell::setData(const FashionData& outfit) {
    const tagAvatarAttr_Client& avatar = outfit.avatar;
    // An iGoodsID of 0 means there is no shop entry. Of the three groups exactly one shows:
    // offGroup while the outfit is for sale, else onGroup if it is worn, else readyGroup. One that
    // is owned but not worn therefore gets readyGroup.
    const bool isForSale = outfit.shop.iGoodsID && !outfit.isOwned;
    offGroup->setVisible(isForSale);
    onGroup->setVisible(!isForSale && outfit.isWorn);
    readyGroup->setVisible(!isForSale && !outfit.isWorn);
    iconNew->setVisible(outfit.shop.bNew);
    name->setText(PelkoUtil::getNameByItemID(avatar.dwID));
    info->setText(avatar.szDesc);
    tfPros->setText(std::to_string(outfitGain(avatar, OUTFIT_PROSPERITY)));
    tfCharm->setText(std::to_string(outfitGain(avatar, OUTFIT_CHARM)));
    picture_.show(imgHolder, avatar.dwID);
    showSale(outfit);
}

void ShopItemFashionCell::showSale(const FashionData& outfit) {
    const Price price{outfit.shop.bPayType, outfit.shop.iPrice};
    const int neededCharm = outfit.avatar.dwNeedCharmLevel;
    const bool isForSale = outfit.shop.iGoodsID && !outfit.isOwned;
    // Reaching the level is enough: with 5 needed, charm level 4 lacks and 5 does not.
    const bool lacksCharm = player()->getCharmLevel() < neededCharm;
    price.show(tfCost);
    goldIcon->setVisible(price.payType == BASEINFO_TYPE_GOLD);
    heartIcon->setVisible(price.payType == BASEINFO_TYPE_HEART);
    diamondIcon->setVisible(price.payType == BASEINFO_TYPE_DIAMOND);
    // Whenever iconNeed shows, the lock does too, but the lock can show alone if just the price is
    // out of reach. Both stay hidden for outfits that aren't for sale.
    avatarIconLock->setVisible(isForSale && (lacksCharm || !price.isInReach()));
    iconNeed->setVisible(isForSale && lacksCharm);
    // The lookup can give null, so an empty text stands in for a missing title.
    const char* const title = config<CharmLevelConfigData>().getCharmStringByLevel(neededCharm);
    tfNeeds->setText(title ? title : "");

    const SaleTimeBadge badge{avatarTimeLimit, avatarLimit_Left, avatarLimit_toOpen, avatarLimit_End,
                              tfAvatarTimeLimit};
    const SaleTime time(outfit.shop);
    // Hidden first, so that an outfit without a sale period loses the badge of the former one. A
    // period needs both ends: a start with an end of 0 shows nothing.
    badge.hide();
    if (outfit.shop.iGoodsID && time.start && time.end) badge.show(outfit.shop);
}

// --- Other goods.

const LayoutBinding ShopItemOtherCell::layout{
    "panelShopItem_otherLayer",
    "UI/Panel/panelShop/item/panelShopItem_other.ccbi",
    {member<&ShopItemOtherCell::thumbHolder>("thumbHolder"), member<&ShopItemOtherCell::tfName>("tfName"),
     member<&ShopItemOtherCell::tfInfo>("tfInfo"), member<&ShopItemOtherCell::tfCost>("tfCost"),
     extraMember<&ShopItemOtherCell::tfCostIcon>("tfCostIcon"), member<&ShopItemOtherCell::btnBuy>("btnBuy")},
    {button<&ShopItemOtherCell::pressBuy>("pressBuy")}};

std::string ShopItemOtherCell::SFuncGetDisplayNameByItemID(int id) {
    const int type = PelkoUtil::GetItemTypeByID(id);
    const std::string itemName = PelkoUtil::getNameByItemID(id, 1);
    // Attributes get the amount 1 in front of their name, apart from ids 19 and 21, which keep the
    // bare name like other types. Residents leave with an empty text on the next line.
    const bool isCounted = type == PelkoProtocol::ITEM_ATTRIBUTE && id != 19 && id != 21;
    if (type == PelkoProtocol::ITEM_NPC) return "";
    return isCounted ? countedName(1, itemName) : itemName;
}

void ShopItemOtherCell::setData(const tagShop_Client& good) {
    good_ = good;
    tfName->setText(SFuncGetDisplayNameByItemID(good.iCommodityID));
    const int bought = shop()->getLimitPurchaseById(static_cast<unsigned>(good.iCommodityID));
    constexpr int leftForYou = 577;
    // A limit of 5 with 2 bought leaves 3. With 6 bought the difference would be -1, so it stops
    // at 0. Goods without a limit get an empty text, which clears that of an earlier good.
    tfInfo->setText(good.bLimited ? gameText(leftForYou, {std::max(good.bLimitNum - bought, 0)}) : "");
    Price{good.bPayType, good.iPrice}.show(tfCost, tfCostIcon);
    // The page is made once and hung in thumbHolder; for later goods it just gets new data, which
    // is why SetData stands outside this block.
    if (!page_) {
        page_ = NewItemPage::create();
        thumbHolder->addChild(page_);
    }
    page_->SetData(good.iCommodityID, 1);
}

void ShopItemOtherCell::pressBuy() {
    constexpr int firstBubble = 681001, forGold = 538, forDiamonds = 540, livesHere = 580;
    const int id = good_.iCommodityID;
    // A resident the player already has ends the press here, before the question and the event.
    if (PelkoUtil::GetItemTypeByID(id) == PelkoProtocol::ITEM_NPC && player()->haveThisNPC(id)) {
        tell(livesHere);
        return;
    }
    const Price price{good_.bPayType, good_.iPrice};
    const int question = price.payType == BASEINFO_TYPE_GOLD ? forGold : forDiamonds;
    // The lambda captures id and price by value and not the cell, so the answer buys the good that
    // was asked about even if the cell has since been filled with another. Whether the player can
    // pay is tested at the answer, as his funds may have changed since the question.
    askThen(gameText(question, {price.amount, 1, PelkoUtil::getNameInSentence(id, 1)}), [id, price] {
        if (price.canBePaid()) shop()->RequestBuyItems(id, price.payType, 1, 0);
    });
    // Outside the lambda, so the event tells of the press and not of a purchase.
    if (id == firstBubble) {
        fire("EVENT_CHAT_SHOP_BUBBLE_681001_BTN_CLICK");
    }
}

// --- Layouts.

const LayoutBinding ShopMapSavingItemCell::layout{
    "panelShopMapItem_layerLayer",
    "UI/Panel/panelShop/panelShopMapItem.ccbi",
    {member<&ShopMapSavingItemCell::imgHolder>("imgHolder"), member<&ShopMapSavingItemCell::iconNew>("iconNew"),
     member<&ShopMapSavingItemCell::name>("name"), member<&ShopMapSavingItemCell::size>("size"),
     member<&ShopMapSavingItemCell::btnPreview>("btnPreview"),
     member<&ShopMapSavingItemCell::avatarTimeLimit>("avatarTimeLimit"),
     member<&ShopMapSavingItemCell::avatarLimit_Left>("avatarLimit_Left"),
     member<&ShopMapSavingItemCell::avatarLimit_toOpen>("avatarLimit_toOpen"),
     member<&ShopMapSavingItemCell::avatarLimit_End>("avatarLimit_End"),
     member<&ShopMapSavingItemCell::tfAvatarTimeLimit>("tfAvatarTimeLimit")},
    {button<&ShopMapSavingItemCell::pressPreview>("pressPreview")}};

void ShopMapSavingItemCell::setData(const tagShop_Client& good) {
    // Set before the lookup that may end this method, so pressPreview has the id in either case.
    layoutId_ = good.iCommodityID;
    iconNew->setVisible(good.bNew);
    btnPreview->setTouchPriority(-1);
    SaleTimeBadge{avatarTimeLimit, avatarLimit_Left, avatarLimit_toOpen, avatarLimit_End, tfAvatarTimeLimit}.show(
        good);
    const auto* layout = config<TownCopyConfigData>().GetTownCopyCfgByID(layoutId_);
    if (!layout) return;
    name->setText(layout->szName);
    size->setText(engine::formatText("%dx%d", {layout->bSizeX, layout->bSizeY}));
    // An icon named park with the extension png gives icon/park.png.
    picture_.show(imgHolder, engine::formatText("icon/%s.%s", {layout->szIcon, layout->szIconExt}));
}

void ShopMapSavingItemCell::pressPreview() {
    copies()->ShowTownCopyPreviewDialog(true, layoutId_);
}
