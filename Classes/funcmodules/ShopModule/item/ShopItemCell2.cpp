/*
 * Fills one cell of the shop list for a building, a piece of land, a background, an outfit or a
 * gift. setData wipes the cell, then goes by iKind to the method that writes what this kind needs
 * and hangs a page of details under infoHolder. setDisplayShopID does the same for a bare
 * background id. The methods rely on reset having run: what they don't touch stays blank or
 * hidden.
 */
#include "Classes/funcmodules/ShopModule/item/ShopItemCell2.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/item/page/BuildingPages.h"
#include "Classes/funcmodules/ShopModule/item/page/GoodsPages.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ExpandMapConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/ShopConfigData.h"

namespace {

int playerLevel() {
    return DataManager::getInstance()->getUserData()->getCurLevel();
}

}  // namespace

// The last entry passes on the layout of BuildingCard. thumbHolder, name and size, which the
// methods below use, are inherited and so missing from this list.
const LayoutBinding ShopItemCell2::layout{
    "panelShopItemLayer",
    "UI/Panel/panelShop/item/panelShopItem2.ccbi",
    {member<&ShopItemCell2::bgGreen>("bgGreen"), member<&ShopItemCell2::bgRed>("bgRed"),
     member<&ShopItemCell2::iconNew>("iconNew"), extraMember<&ShopItemCell2::sizeGroup>("sizeGroup"),
     member<&ShopItemCell2::timeLimit>("timeLimit"), member<&ShopItemCell2::limit_Left>("limit_Left"),
     member<&ShopItemCell2::limit_toOpen>("limit_toOpen"), member<&ShopItemCell2::limit_End>("limit_End"),
     member<&ShopItemCell2::tfTimeLimit>("tfTimeLimit"), member<&ShopItemCell2::iconLevel>("iconLevel"),
     member<&ShopItemCell2::level>("level"), member<&ShopItemCell2::pros>("pros"),
     member<&ShopItemCell2::tfOfficeLevel>("tfOfficeLevel"), member<&ShopItemCell2::limit>("limit"),
     member<&ShopItemCell2::infoHolder>("infoHolder"), unusedNode("info")},
    {},
    &BuildingCard::layout};

void ShopItemCell2::setData(const tagShop_Client& good) {
    reset();
    // Has to follow reset, which hides the icon. A new background keeps it hidden here.
    iconNew->setVisible(good.bNew && good.iKind != SHOP_KIND_BACKGROUND);
    switch (good.iKind) {
        case SHOP_KIND_BUILDING:
            return showBuildingGood(good);
        case SHOP_KIND_LAND:
            return showLand(good);
        case SHOP_KIND_BACKGROUND:
            return showPage(engine::make<ShopItemBackgroundPage>())->setData(good);
        case SHOP_KIND_OUTFIT:
            return showOutfit(good);
        case SHOP_KIND_GIFT:
            return showGift(good);
        default:
            return;
    }
}

void ShopItemCell2::setDisplayShopID(unsigned backgroundId) {
    reset();
    showPage(engine::make<ShopItemBackgroundPage>())->setDisplayData(static_cast<int>(backgroundId));
}

// Cells are used again for other goods: nothing of the former one may stay.
void ShopItemCell2::reset() {
    showPicture("", 1);
    thumbHolder->setOpacity(255);
    infoHolder->removeAllChildren();
    // Both frames are hidden too, so a good whose method doesn't call showAffordable, such as a
    // background, has neither.
    for (engine::Node* part :
         {iconNew.get(), sizeGroup.get(), iconLevel.get(), pros.get(), bgGreen.get(), bgRed.get()})
        part->setVisible(false);
    for (engine::Label* text : {name.get(), size.get(), limit.get()}) {
        if (text) text->setText("");
    }
    timeBadge().hide();
}

template <class Page>
Page* ShopItemCell2::showPage(Page* page) {
    // infoHolder takes the page as its child, and the next reset removes it. The page comes back
    // under its own type, so callers can go straight on to that type's setData.
    infoHolder->addChild(page);
    return page;
}

// --- Buildings.

void ShopItemCell2::showBuildingGood(const tagShop_Client& good) {
    const tagBuilding_Client* const building =
        config<BuildingConfigData>().getBuildingConfigByID(good.iCommodityID);
    // An id missing from the table leaves the cell as reset made it, but for iconNew.
    if (!building) return;
    showBuilding(building->dwID, 1);
    sizeGroup->setVisible(true);
    showAffordable(shop()->canBuild(building));
    showNumber(*building, good.bLimitNum);
    pros->setVisible(DataManager::getInstance()->getCityData()->getMansionLevel() < building->dwNeedMansionLevel);
    tfOfficeLevel->setText(std::to_string(building->dwNeedMansionLevel));
    // Null for a main class without a page; then the sale time is left out as well.
    if (BaseShopItemPage* const page = makeBuildingPage(building->bMainClass)) {
        showPage(page)->setBuilding(*building);
        showTime(good);
    }
}

void ShopItemCell2::showNumber(const tagBuilding_Client& building, int mostPurchases) {
    const ShopMgr::BuildLimit state = shop()->getBuildLimit(&building);
    const bool isOpen = state == ShopMgr::BUILD_WITHOUT_LIMIT || state == ShopMgr::BUILD_BELOW_LIMIT;
    // Any other state dims the picture to 153 of 255, or 60 per cent.
    thumbHolder->setOpacity(isOpen ? 255 : 153);
    if (state == ShopMgr::BUILD_LOCKED) return showNextLevel(building);
    if (state == ShopMgr::BUILD_WITHOUT_LIMIT) return;

    const auto id = static_cast<uint32_t>(building.dwID);
    const int most = config<BuildingConfigData>().getCurrentMaxNum(building.dwID, playerLevel());
    // Buildings in the bag count as owned, like those in town. The sum is then capped: 3 in town
    // and 2 in the bag, with most at 4, are written as 4/4 and not 5/4.
    const int owned = DataManager::getInstance()->getCityData()->getBuildingCountById(id) +
                      BagMgr::GetInstance()->GetBagNumByBuildingID(building.dwID);
    showCounts(std::min(owned, most), most, shop()->getLimitPurchaseById(id), mostPurchases);
}

void ShopItemCell2::showNextLevel(const tagBuilding_Client& building) {
    const int next = config<BuildingConfigData>().getNextLevelMaxNum(building.dwID, playerLevel()).bLevel;
    iconLevel->setVisible(true);
    // The higher of the two levels counts: a need of 8 and a next step at 12 give LV 12.
    // bNeedLevel is widened to int because std::max wants both arguments of one type.
    level->setText(engine::formatText("LV %d", {std::max(int{building.bNeedLevel}, next)}));
}

// --- Other goods.

void ShopItemCell2::showLand(const tagShop_Client& good) {
    // The auto parameter lets one lambda take the records of both tables below.
    const auto show = [this](const auto& land, int width, int height) {
        showPicture("icon/expand.png", PelkoUtil::anyScale);
        name->setText(land.szName);
        sizeGroup->setVisible(true);
        size->setText(engine::formatText("%dx%d", {width, height}));
        showAffordable(!shop()->isExpandLock(&land) && shop()->canExpandByBase(&land));
        showPage(engine::make<ShopItemExpandPage>())->setData(land);
    };
    const auto& land = config<ExpandMapConfigData>();
    // The id is looked up among the grid pieces first, whose size is fixed at 2x2; an area from
    // the second table brings its own width and height. If neither has it, no page is added and no
    // frame is shown.
    if (const auto* piece = land.getExpandGridConfigByID(good.iCommodityID)) {
        show(*piece, 2, 2);
    } else if (const auto* whole = land.getExpandConfigByID(good.iCommodityID)) {
        show(*whole, whole->wWidth, whole->wHeight);
    }
}

void ShopItemCell2::showOutfit(const tagShop_Client& good) {
    // Outfits are looked up by iGoodsID, where buildings, land and gifts use iCommodityID.
    const auto* outfit = config<AvatarConfigData>().GetAvatarConfigRefByID(good.iGoodsID);
    if (!outfit) return;
    name->setText(PelkoUtil::getNameByItemID(good.iGoodsID));
    showPicture(PelkoUtil::getAvatarIconPath(good.iGoodsID), PelkoUtil::anyScale);
    showAffordable(Price{good.bPayType, good.iPrice}.isInReach());
    showPage(engine::make<ShopItemFashionPage>())->setData(good, *outfit);
}

void ShopItemCell2::showGift(const tagShop_Client& good) {
    // The page is added before the lookup, so a good of SHOP_GIFTS has it even if its material is
    // unknown.
    if (good.iSubClass == SHOP_GIFTS) showPage(engine::make<ShopItemGiftPage>())->setData(good);
    const int id = good.iCommodityID;
    if (!config<MaterialConfigData>().getMaterialConfigByID(id)) return;
    name->setText(PelkoUtil::getNameByItemID(id));
    showPicture(PelkoUtil::GetIconPathByID(id), PelkoUtil::anyScale);
    showTime(good);
    if (good.bLimited) showCounts(shop()->getLimitNumById(id), good.bLimitCount, 0, 0);
    showAffordable(Price{good.bPayType, good.iPrice}.isInReach());
}

// --- Parts.

// Writes how many the player has, and how many he may have. For buildings with limited purchases, those numbers
// stand in front.
void ShopItemCell2::showCounts(int first, int most, int purchases, int mostPurchases) {
    if (!first && !most) return;
    // With 1 of 5 purchases made and 4 of 4 owned, the text starts with 1/5 and ends with 4/4.
    // With mostPurchases at 0 it is just 4/4.
    limit->setText(mostPurchases > 0
                       ? engine::formatText("%d/%d        %d/%d", {purchases, mostPurchases, first, most})
                       : engine::formatText("%d/%d", {first, most}));
}

void ShopItemCell2::showAffordable(bool isAffordable) {
    bgGreen->setVisible(isAffordable);
    bgRed->setVisible(!isAffordable);
}

SaleTimeBadge ShopItemCell2::timeBadge() const {
    return {timeLimit, limit_Left, limit_toOpen, limit_End, tfTimeLimit};
}

void ShopItemCell2::showTime(const tagShop_Client& good) {
    // Other goods need no step here, since reset has hidden the badge.
    if (good.iMainClass == SHOP_FOR_A_TIME) timeBadge().show(good);
}
