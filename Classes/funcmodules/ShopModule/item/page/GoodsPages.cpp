/*
 * Fills the shop pages for land, backgrounds, outfits and gifts. Each static layout ties the nodes
 * of a UI file to a page's members, and a later setData or setDisplayData call writes one item
 * into them. Land, outfits and gifts take their texts and prices straight from the given records.
 * A background takes a longer path: its name, picture and gains are drawn first, then the icons
 * for its state, and the price last, because drawing the state hides any price.
 */
#include "Classes/funcmodules/ShopModule/item/page/GoodsPages.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/EditorModule/ChangeBackgrUI.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BackgroundConfigData.h"
#include "data/tables/DisplayStandConfigData.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/Shop.records.h"

// --- Land.

const LayoutBinding ShopItemExpandPage::layout{
    "panelShopItem_expandLayer",
    "UI/Panel/panelShop/item/panelShopItem_expand2.ccbi",
    {member<&ShopItemExpandPage::heartIcon>("expandHeartIcon"),
     member<&ShopItemExpandPage::diamondIcon>("expandDiamondIcon"),
     member<&ShopItemExpandPage::cost>("expandCost"), member<&ShopItemExpandPage::expandInfo>("expandInfo")},
    {}};

namespace {

// Serves both kinds of land record, since it reads only iDiamond and iHeart from them.
template <class Land>
Price priceOf(const Land& land) {
    // Diamonds win when both prices are set: iDiamond 20 with iHeart 500 costs 20 diamonds. Only
    // with iDiamond at 0 or below is the price in hearts, even if iHeart is 0 too.
    if (land.iDiamond > 0) return {BASEINFO_TYPE_DIAMOND, land.iDiamond};
    return {BASEINFO_TYPE_HEART, land.iHeart};
}

}  // namespace

// A whole size of the map. Besides the price it tells the town size that is needed, width before
// height.
void ShopItemExpandPage::setData(const tagExpandMap_Client& size) {
    showPrice(priceOf(size));
    constexpr int forTownOf = 29;
    expandInfo->setText(gameText(forTownOf, {size.wNeedWidth, size.wNeedHeight}));
}

void ShopItemExpandPage::setData(const tagExpandGrid_Client& piece) {
    showPrice(priceOf(piece));
    // A single piece has no size to tell, so the label is emptied rather than left with the text
    // it had.
    expandInfo->setText("");
}

// --- Backgrounds.

const LayoutBinding ShopItemBackgroundPage::layout{
    "panelShopBgItemLayer",
    "UI/Panel/panelShop/item/panelShopBgItem.ccbi",
    {member<&ShopItemBackgroundPage::diamondIcon>("iconDiamond"),
     member<&ShopItemBackgroundPage::heartIcon>("iconHeart"),
     member<&ShopItemBackgroundPage::goldIcon>("goldIcon"), member<&ShopItemBackgroundPage::cost>("tfCost"),
     member<&ShopItemBackgroundPage::iconGreen>("iconGreen"),
     member<&ShopItemBackgroundPage::iconPros>("iconPros"), member<&ShopItemBackgroundPage::iconSet>("iconSet"),
     member<&ShopItemBackgroundPage::iconUsing>("iconUsing"),
     member<&ShopItemBackgroundPage::tfGreenAdd>("tfGreenAdd"), member<&ShopItemBackgroundPage::tfPros>("tfPros"),
     member<&ShopItemBackgroundPage::tfName>("tfName"),
     member<&ShopItemBackgroundPage::thumbHolder>("thumbHolder"),
     extraMember<&ShopItemBackgroundPage::pricePlate>("pricePlate")},
    {}};

// A good without a row among the town's backgrounds leaves the page as it was. The state comes
// from the player, and a price appears only while the background isn't owned.
void ShopItemBackgroundPage::setData(const tagShop_Client& good) {
    if (!config<BackgroundConfigData>().GetBackgroundById(good.iGoodsID)) return;
    showBackground(good.iGoodsID);
    const int state = player()->getBgStatus(good.iGoodsID);
    showState(state);
    // This has to follow showState, which would hide the price again.
    if (state == BACKGROUND_NOT_OWNED) showPrice({good.bPayType, good.iPrice});
}

// Takes the id of a display stand background or of an opacity. For an opacity the lookup below
// gives null, which hides the price plate and skips the price. The state comes from the stands
// here, not from the player.
void ShopItemBackgroundPage::setDisplayData(int id) {
    showBackground(id);
    const auto* background = config<BackgroundConfigData>().getDisplayBGByID(id);
    const int state = stands()->getStatusByBgID(id);
    pricePlate->setVisible(background);  // plinths cost nothing
    showState(state);
    // The price is in diamonds and comes from the background's own row, as no shop good is passed
    // in.
    if (background && state == BACKGROUND_NOT_OWNED) showPrice({BASEINFO_TYPE_DIAMOND, background->dwDiamond});
}

// Shows at most one of the two icons: an owned background gets iconSet, the one in use gets
// iconUsing, and one not owned gets neither.
void ShopItemBackgroundPage::showState(int state) {
    hidePrice();
    iconSet->setVisible(state == BACKGROUND_OWNED);
    iconUsing->setVisible(state == BACKGROUND_IN_USE);
}

// Looks for the id among all backgrounds first and among the opacities second, so an id known to
// both is drawn as a background. If neither knows it, the name and picture stay as they were and
// both gains are hidden.
void ShopItemBackgroundPage::showBackground(int id) {
    // These stay 0 for an opacity, which hides its gain icons below.
    int green = 0, prosperity = 0;
    if (const auto* background = config<BackgroundConfigData>().getBackgroundByIDInAll(id)) {
        tfName->setText(background->szName);
        showPicture(PelkoUtil::getBackgroundIconPath(id));
        green = background->iGreen;
        prosperity = background->dwProsperity;
    } else if (const auto* opacity = config<DisplayStandConfigData>().getOpcaDataByIndex(id)) {
        tfName->setText(opacity->szName);
        showPicture(engine::formatText("icon/%s.png", {opacity->szPic}));
    }
    iconGreen->setVisible(green != 0);
    // A gain of 0 becomes an empty text, so no lone "0" stands beside the hidden icon.
    tfGreenAdd->setText(green ? std::to_string(green) : "");
    iconPros->setVisible(prosperity != 0);
    tfPros->setText(prosperity ? std::to_string(prosperity) : "");
}

void ShopItemBackgroundPage::showPicture(std::string_view path) {
    picture_.show(thumbHolder, path);
}

// --- Outfits.

const LayoutBinding ShopItemFashionPage::layout{"panelShopItem_landscapeLayer",
                                                "UI/Panel/panelShop/item/panelShopItem_landscape2.ccbi",
                                                {member<&ShopItemFashionPage::goldIcon>("landscapeGoldIcon"),
                                                 member<&ShopItemFashionPage::heartIcon>("landscapeHeartIcon"),
                                                 member<&ShopItemFashionPage::diamondIcon>("landscapeDiamondIcon"),
                                                 member<&ShopItemFashionPage::cost>("landscapeGoldMinus"),
                                                 member<&ShopItemFashionPage::landscapetPros>("landscapetPros"),
                                                 extraMember<&ShopItemFashionPage::greenFacts>("greenFacts"),
                                                 member<&ShopItemFashionPage::btnCheck>("btnCheck")},
                                                {}};

// Uses the landscape layout, so the parts that don't suit an outfit are hidden first. What remains
// is the prosperity the outfit gives and its price.
void ShopItemFashionPage::setData(const tagShop_Client& good, const tagAvatarAttr_Client& outfit) {
    greenFacts->setVisible(false);
    btnCheck->setVisible(false);
    landscapetPros->setText(std::to_string(outfitGain(outfit, OUTFIT_PROSPERITY)));
    showPrice({good.bPayType, good.iPrice}, true);
}

// --- Gifts.

const LayoutBinding ShopItemGiftPage::layout{
    "panelShopItem_giftLayer",
    "UI/Panel/panelShop/item/panelShopItem_gift.ccbi",
    {member<&ShopItemGiftPage::cost>("tfGiftPrice"), member<&ShopItemGiftPage::tfGiftCostIcon>("tfGiftCostIcon")},
    {button<&ShopItemGiftPage::pressDetail>("pressDetail")}};

// Keeps the commodity's id, not iGoodsID, because pressDetail needs it when the player taps later.
void ShopItemGiftPage::setData(const tagShop_Client& good) {
    giftId_ = good.iCommodityID;
    // This layout binds a single label for the currency instead of an icon for each, so the price
    // is drawn by Price itself and not through showPrice.
    Price{good.bPayType, good.iPrice}.show(cost, tfGiftCostIcon);
}

void ShopItemGiftPage::pressDetail() {
    shop()->showGiftDropDialog(giftId_);
}
