#include "Classes/funcmodules/ShopModule/item/ShopItemCell2.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/EditorModule/ChangeBackgrUI.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopGoods.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/ExpandMapConfigData.h"

namespace {

ShopMgr* shop() {
    return ShopMgr::GetInstance();
}

const UserData* player() {
    return DataManager::getInstance()->getUserData();
}

Price priceOf(const tagBuilding_Client& building) {
    if (building.iGold > 0) return {BASEINFO_TYPE_GOLD, building.iGold};
    if (building.iDiamond > 0) return {BASEINFO_TYPE_DIAMOND, building.iDiamond};
    return {BASEINFO_TYPE_HEART, std::max(building.iHeart, 0)};
}

template <class Land>
Price priceOfLand(const Land& land) {
    if (land.iDiamond > 0) return {BASEINFO_TYPE_DIAMOND, land.iDiamond};
    return {BASEINFO_TYPE_HEART, land.iHeart};
}

}  // namespace

const LayoutBinding ShopItemCell2::layout{
    "panelShopItemLayer",
    "UI/Panel/panelShop/item/panelShopItem2.ccbi",
    {member<&ShopItemCell2::goodsHolder>("goodsHolder"), member<&ShopItemCell2::bgGreen>("bgGreen"),
     member<&ShopItemCell2::bgRed>("bgRed"), member<&ShopItemCell2::facts>("facts"),
     member<&ShopItemCell2::priceHolder>("priceHolder"), member<&ShopItemCell2::iconNew>("iconNew"),
     member<&ShopItemCell2::iconOwned>("iconOwned"), member<&ShopItemCell2::info>("info"),
     member<&ShopItemCell2::limit>("limit"), member<&ShopItemCell2::tfCost>("tfCost"),
     member<&ShopItemCell2::tfCostIcon>("tfCostIcon")},
    {},
    &BuildingCard::layout};

void ShopItemCell2::setData(const tagShop_Client& good) {
    const tagBuilding_Client* const building =
        good.iKind == SHOP_KIND_BUILDING ? config<BuildingConfigData>().getBuildingConfigByID(good.iCommodityID)
                                         : nullptr;
    thumbHolder->setVisible(building);
    facts->setVisible(building);
    goodsHolder->setVisible(!building);
    iconNew->setVisible(good.bNew);
    iconOwned->setVisible(false);
    priceHolder->setVisible(true);
    limit->setText("");
    tell("");
    if (building) return showBuildingGood(*building);
    if (good.iKind == SHOP_KIND_LAND) return showLand(good.iCommodityID);
    if (good.iKind == SHOP_KIND_BACKGROUND) return showBackground(good);
    showGift(good);
}

void ShopItemCell2::setDisplayShopID(unsigned backgroundId) {
    tagShop_Client background;
    background.iKind = SHOP_KIND_BACKGROUND;
    background.iGoodsID = static_cast<int>(backgroundId);
    setData(background);
}

// --- Buildings.

void ShopItemCell2::showBuildingGood(const tagBuilding_Client& building) {
    showBuilding(building.dwID, 1);
    const int seconds = building.dwProduceTime;
    if (seconds > 0) tell(PelkoUtil::toHHMMSSInChinese(seconds, 2));
    showNumber(building);
    showPrice(priceOf(building), shop()->canBuild(&building));
}

// How many the player has of those that he may have, or when he may have the next one.
void ShopItemCell2::showNumber(const tagBuilding_Client& building) {
    const auto& buildings = config<BuildingConfigData>();
    const int level = player()->getCurLevel();
    const ShopMgr::BuildLimit state = shop()->getBuildLimit(&building);
    const bool isOpen = state == ShopMgr::BUILD_WITHOUT_LIMIT || state == ShopMgr::BUILD_BELOW_LIMIT;
    thumbHolder->setOpacity(isOpen ? 255 : 153);
    if (state == ShopMgr::BUILD_LOCKED) {
        const int next = buildings.getNextLevelMaxNum(building.dwID, level).bLevel;
        tell(gameText(21, {std::max(int{building.bNeedLevel}, next)}), false);
    } else if (state != ShopMgr::BUILD_WITHOUT_LIMIT) {
        const int most = buildings.getCurrentMaxNum(building.dwID, level);
        const int owned =
            DataManager::getInstance()->getCityData()->getBuildingCountById(static_cast<uint32_t>(building.dwID)) +
            BagMgr::GetInstance()->GetBagNumByBuildingID(building.dwID);
        limit->setText(engine::formatText("%d/%d", {std::min(owned, most), most}));
    }
}

// --- Other goods.

void ShopItemCell2::showLand(int id) {
    showPicture("icon/expand.png");
    const auto show = [this](const auto& land) {
        const bool isLocked = shop()->isExpandLock(&land);
        name->setText(land.szName);
        showPrice(priceOfLand(land), !isLocked && shop()->canExpandByBase(&land));
        return isLocked;
    };
    if (const auto* size = config<ExpandMapConfigData>().getExpandConfigByID(id)) {
        if (show(*size)) tell(gameText(29, {size->wNeedWidth, size->wNeedHeight}), false);
    } else if (const auto* piece = config<ExpandMapConfigData>().getExpandGridConfigByID(id)) {
        show(*piece);
    }
}

void ShopItemCell2::showBackground(const tagShop_Client& good) {
    showPicture(PelkoUtil::getBackgroundIconPath(good.iGoodsID));
    name->setText(PelkoUtil::getNameByItemID(good.iGoodsID));
    const bool isOwned = player()->getBgStatus(good.iGoodsID) != BACKGROUND_NOT_OWNED;
    const Price price{good.bPayType, good.iPrice};
    showPrice(price, isOwned || price.isInReach());
    priceHolder->setVisible(!isOwned);
    iconOwned->setVisible(isOwned);
}

void ShopItemCell2::showGift(const tagShop_Client& good) {
    showPicture(PelkoUtil::GetIconPathByID(good.iCommodityID));
    name->setText(PelkoUtil::getNameByItemID(good.iCommodityID));
    const int bought = shop()->getLimitNumById(good.iCommodityID);
    if (good.bLimited) limit->setText(engine::formatText("%d/%d", {bought, good.bLimitCount}));
    const Price price{good.bPayType, good.iPrice};
    showPrice(price, price.isInReach() && (!good.bLimited || bought < good.bLimitCount));
}

// --- Parts.

void ShopItemCell2::showPicture(std::string_view path) {
    if (!goods_) goodsHolder->addChild(goods_ = engine::Sprite::create());
    if (!goods_->setPicture(path)) goods_->setTexture(nullptr);
    PelkoUtil::fitInto(goods_, goodsHolder->contentSize());
}

void ShopItemCell2::showPrice(const Price& price, bool canBeHad) {
    price.show(tfCost, tfCostIcon);
    bgGreen->setVisible(canBeHad);
    bgRed->setVisible(!canBeHad);
}

void ShopItemCell2::tell(std::string_view text, bool isGood) {
    info->setText(text);
    info->setColour(isGood ? engine::Colour{130, 123, 118} : engine::Colour{216, 67, 47});
}
