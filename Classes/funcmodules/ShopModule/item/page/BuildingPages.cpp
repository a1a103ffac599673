/*
 * Shows what a building costs and yields on the page below its shop card. makeBuildingPage picks
 * the page by main class, and setBuilding fills it from the building's record; the more special
 * pages call the setBuilding of the general one first and then add their own lines. Crops stand
 * apart and fill their page alone. The helpers at the top settle for both branches what a building
 * costs and whether the player can pay it.
 */
#include "Classes/funcmodules/ShopModule/item/page/BuildingPages.h"

#include <span>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/BuildingCard.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MaterialConfigData.h"

namespace {

int owned(int materialId) {
    return StorageMgr::GetInstance()->getMetarialNumByID(materialId);
}

std::span<const tagGeneralThing> outputsOf(const tagBuilding_Client& building) {
    // A view of the first bOutputNum entries in the record's own array. It copies nothing, so it
    // must not outlive the building.
    return {building.astOutput, building.bOutputNum};
}

// A building costs gold, diamonds or hearts, or else a material, of which the player must have more than it costs.
Price priceOf(const tagBuilding_Client& building) {
    // The order decides if a record has more than one cost: 100 gold and 5 diamonds make a price
    // of 100 gold.
    if (building.iGold > 0) return {BASEINFO_TYPE_GOLD, building.iGold};
    if (building.iDiamond > 0) return {BASEINFO_TYPE_DIAMOND, building.iDiamond};
    if (building.iHeart > 0) return {BASEINFO_TYPE_HEART, building.iHeart};
    // Pay type 0 stands for the material, and canBePaid relies on that. A negative number counts
    // as 0.
    return {0, std::max(building.iMaterialNum, 0)};
}
bool canBePaid(const tagBuilding_Client& building) {
    const Price price = priceOf(building);
    if (price.payType) return price.isInReach();
    return price.amount > 0 && owned(building.dwMaterialID) > price.amount;
}

}  // namespace

// The caller has to add the page to a node and be ready for null, which stands for classes without
// a page.
BaseShopItemPage* makeBuildingPage(int mainClass) {
    switch (mainClass) {
        case BUILDING_PRODUCTION:
            return engine::make<ShopItemProductPage>();
        case BUILDING_CROP:
            return engine::make<ShopItemCropPage>();
        case BUILDING_LANDSCAPE:
            return engine::make<ShopItemLandscapePage>();
        case BUILDING_FARMLAND:
            return engine::make<ShopItemFarmlandPage>();
        case BUILDING_FRUIT_TREE:
            return engine::make<ShopItemFruitPage>();
        case BUILDING_MIRACLE:
            return engine::make<ShopItemMiraclePage>();
        default:
            return nullptr;
    }
}

// --- Crops.

const LayoutBinding ShopItemCropPage::layout{
    "panelShopItem_cropLayer",
    "UI/Panel/panelShop/item/panelShopItem_crop2.ccbi",
    {member<&ShopItemCropPage::goldIcon>("cropGoldIcon"), member<&ShopItemCropPage::heartIcon>("cropHeartIcon"),
     member<&ShopItemCropPage::diamondIcon>("cropDiamondIcon"), member<&ShopItemCropPage::cost>("cropGoldMinus"),
     member<&ShopItemCropPage::cropObjectHolder>("cropObjectHolder"),
     member<&ShopItemCropPage::iconHold>("iconHold"),
     member<&ShopItemCropPage::crop_iconMoneyAdd>("crop_iconMoneyAdd"),
     member<&ShopItemCropPage::cropIconExp>("cropIconExp"),
     member<&ShopItemCropPage::crop_haveGroup>("crop_haveGroup"), member<&ShopItemCropPage::cropTime>("cropTime"),
     member<&ShopItemCropPage::crop_money>("crop_money"), member<&ShopItemCropPage::crop_Exp>("crop_Exp"),
     member<&ShopItemCropPage::crop_num>("crop_num")},
    {}};

void ShopItemCropPage::setBuilding(const tagBuilding_Client& building) {
    showPrice(priceOf(building), canBePaid(building));
    iconHold->setVisible(building.iMaterialNum >= 1);
    if (building.iMaterialNum >= 1) material_.show(iconHold, building.dwMaterialID);
    cropTime->setText(PelkoUtil::toHHMMSSInChinese(building.dwProduceTime, 2));

    const auto outputs = outputsOf(building);
    // Just the first output is counted, and its group is hidden if the player has none.
    const int have = outputs.empty() ? 0 : owned(outputs.front().dwItemID);
    crop_haveGroup->setVisible(have >= 1);
    constexpr int youHave = 260;
    // The number stops at two digits: 99 stays 99, while 100 or 150 become 99 with a plus sign.
    crop_num->setText(gameText(youHave, {std::min(have, 99), have < 100 ? "" : "+"}));
    showHarvest(building);
}

void ShopItemCropPage::showHarvest(const tagBuilding_Client& building) {
    int experience = 0, gold = 0;
    // Cleared first, so that no former picture stays if this crop has no output to show.
    harvest_.clear();
    for (const tagGeneralThing& output : outputsOf(building)) {
        const auto* good = config<MaterialConfigData>().getMaterialConfigByID(output.dwItemID);
        // Experience is told by its id before the table entry is tried, so it isn't taken for the
        // pictured good.
        if (output.dwItemID == BASEINFO_TYPE_EXP) {
            experience = output.dwItemNum;
        } else if (good) {
            harvest_.show(cropObjectHolder, output.dwItemID);
            // The selling price of one piece, whatever the amount; if several goods come out, the
            // last one sets it. Outputs of 12 experience and one good sold at 5 give the texts 12
            // and 5.
            gold = good->dwSellPrice;
        }
    }
    cropIconExp->setVisible(experience > 0);
    crop_Exp->setText(experience > 0 ? std::to_string(experience) : "");
    crop_iconMoneyAdd->setVisible(gold > 0);
    crop_money->setText(gold > 0 ? std::to_string(gold) : "");
}

// --- Buildings other than crops.

void BuildingPage::setBuilding(const tagBuilding_Client& building) {
    const BuildingFacts facts = buildingFacts(building.dwID, 1);
    showPrice(priceOf(building), canBePaid(building));
    // The sign is dropped: green -5 with extraGreen 2 gives -7, written as 7. The colour comes
    // from the shop's own check of green and not from this number.
    write(green, std::abs(facts.green - facts.extraGreen), shop()->canBuildByGreen(&building));
    prosperity->setText(std::to_string(facts.prosperity));
}

// heartIcon and diamondIcon aren't bound here and stay empty; showPrice and hidePrice pass over
// them.
const LayoutBinding ShopItemFarmlandPage::layout{
    "panelShopItem_farmLandLayer",
    "UI/Panel/panelShop/item/panelShopItem_farmLand2.ccbi",
    {member<&ShopItemFarmlandPage::goldIcon>("farmGoldIcon"), member<&ShopItemFarmlandPage::cost>("farmGoldMinus"),
     member<&ShopItemFarmlandPage::green>("farmlandGoldMinus"),
     member<&ShopItemFarmlandPage::prosperity>("farmlandPros"), unusedNode("framlandInfo")},
    {}};

// The quoted names have to match those in the layout file letter for letter, odd ones such as
// landscapetPros included.
const LayoutBinding ShopItemLandscapePage::layout{
    "panelShopItem_landscapeLayer",
    "UI/Panel/panelShop/item/panelShopItem_landscape2.ccbi",
    {member<&ShopItemLandscapePage::goldIcon>("landscapeGoldIcon"),
     member<&ShopItemLandscapePage::heartIcon>("landscapeHeartIcon"),
     member<&ShopItemLandscapePage::diamondIcon>("landscapeDiamondIcon"),
     member<&ShopItemLandscapePage::cost>("landscapeGoldMinus"),
     member<&ShopItemLandscapePage::green>("landscapeGreenAdd"),
     member<&ShopItemLandscapePage::prosperity>("landscapetPros"),
     member<&ShopItemLandscapePage::landscapeGreenAddOne>("landscapeGreenAddOne"),
     member<&ShopItemLandscapePage::landscapeProsAddOne>("landscapeProsAddOne"),
     member<&ShopItemLandscapePage::btnCheck>("btnCheck")},
    {button<&ShopItemLandscapePage::pressCheck>("pressCheck")}};

void ShopItemLandscapePage::setBuilding(const tagBuilding_Client& building) {
    BuildingPage::setBuilding(building);
    buildingId_ = building.dwID;
    const int tiles = building.bWidth * building.bHeight;
    // Integer division cuts the average: 20 green on 2 by 3 tiles give 3. A building with no tiles
    // gives 0 instead of a division by zero.
    const auto perTile = [tiles](int value) { return std::to_string(tiles ? std::abs(value / tiles) : 0); };
    landscapeGreenAddOne->setText(perTile(building.iGreen));
    landscapeProsAddOne->setText(perTile(building.dwProsperity));
    _setUI();
}

void ShopItemLandscapePage::_setUI() {
    // Plain landscapes hide the button, while the miracle page's _setUI shows it.
    btnCheck->setVisible(false);
}

void ShopItemMiraclePage::_setUI() {
    btnCheck->setVisible(true);
}

void ShopItemLandscapePage::pressCheck() {
    const engine::Size size = btnCheck->contentSize();
    // The tip gets the middle of the button's width at its full height: for 80 by 40 that is the
    // point 40, 40, turned into world coordinates. buildingId_ is the one the last setBuilding
    // left.
    shop()->ShowUpgradeBuildingTip(true, btnCheck->toWorld(engine::Point{size.width / 2, size.height}),
                                   buildingId_);
}

// --- Buildings that make goods.

engine::Weak<engine::Node> ProducerPage::pLastTip;

void ProducerPage::setBuilding(const tagBuilding_Client& building) {
    BuildingPage::setBuilding(building);
    const auto outputs = outputsOf(building);
    // The first output is the one pictured. Name and price in the tip come from the loop below,
    // where a later good overwrites an earlier one.
    if (!outputs.empty()) product_.show(objectHolder, outputs.front().dwItemID);
    detailTip->setVisible(false);
    detailTime->setText(PelkoUtil::toHHMMSSInChinese(building.dwProduceTime, 2));
    for (const tagGeneralThing& output : outputs) {
        const auto* good = config<MaterialConfigData>().getMaterialConfigByID(output.dwItemID);
        if (output.dwItemID == BASEINFO_TYPE_EXP) {
            detailExp->setText(std::to_string(output.dwItemNum));
        } else if (good) {
            detailName->setText(good->szName);
            detailGold->setText(std::to_string(good->dwSellPrice));
        }
    }
}

void ProducerPage::pressDetail() {
    // pLastTip is shared by the producer pages, so opening one tip closes that of another. The
    // page's own tip is left out here: if hidden first, the toggle below would open it again, and
    // its button could not close it. Pressing A, then B, then B opens A, swaps it for B, and
    // closes B.
    if (pLastTip && pLastTip != detailTip) pLastTip->setVisible(false);
    detailTip->setVisible(!detailTip->visible());
    // Remembered even if it has just been closed, since hiding it again changes nothing. The
    // pointer is weak, so it keeps no page alive.
    pLastTip = detailTip;
}

const LayoutBinding ShopItemProductPage::layout{
    "panelShopItem_productLayer",
    "UI/Panel/panelShop/item/panelShopItem_product2.ccbi",
    {member<&ShopItemProductPage::goldIcon>("productGoldIcon"),
     member<&ShopItemProductPage::heartIcon>("productHeartIcon"),
     member<&ShopItemProductPage::diamondIcon>("productDiamondIcon"),
     member<&ShopItemProductPage::cost>("productGoldMinus"), member<&ShopItemProductPage::green>("productCost"),
     member<&ShopItemProductPage::prosperity>("productPros"),
     member<&ShopItemProductPage::productTime>("productTime"),
     member<&ShopItemProductPage::objectHolder>("productObjectHolder"),
     member<&ShopItemProductPage::detailTip>("DetailTip"),
     member<&ShopItemProductPage::detailName>("productDetailName"),
     member<&ShopItemProductPage::detailGold>("productDetailGold"),
     member<&ShopItemProductPage::detailExp>("productDetailExp"),
     member<&ShopItemProductPage::detailTime>("productDetailTime"),
     member<&ShopItemProductPage::material1Holder>("material1Holder"),
     member<&ShopItemProductPage::material2Holder>("material2Holder"),
     member<&ShopItemProductPage::material3Holder>("material3Holder"),
     member<&ShopItemProductPage::numer1>("numer1"), member<&ShopItemProductPage::numer2>("numer2"),
     member<&ShopItemProductPage::numer3>("numer3")},
    {menuItem<&ShopItemProductPage::pressDetail>("pressProductDetail")}};

void ShopItemProductPage::setBuilding(const tagBuilding_Client& building) {
    ProducerPage::setBuilding(building);
    productTime->setText(PelkoUtil::toHHMMSSInChinese(building.dwBuildTime, 2));

    engine::Node* const holders[] = {material1Holder, material2Holder, material3Holder};
    engine::Label* const numbers[] = {numer1, numer2, numer3};
    size_t place = 0;
    for (const tagGeneralThing& input : std::span(building.astInput, building.bInputNum)) {
        // Comes before the write, as a fourth known input would run past the three holders.
        if (place == std::size(holders)) break;
        // An unknown input is passed over and takes up no place: A, unknown, B fill places 0 and
        // 1, and the third is hidden below.
        if (!config<MaterialConfigData>().getMaterialConfigByID(input.dwItemID)) continue;
        materials_[place].show(holders[place], input.dwItemID);
        numbers[place]->setText(std::to_string(input.dwItemNum));
        place++;
    }
    for (size_t each = 0; each < std::size(holders); each++) {
        // place now counts the inputs shown, so holders from that index on are hidden.
        holders[each]->setVisible(each < place);
        numbers[each]->setVisible(each < place);
    }
}

// Binds the same tip members as the product page under other node names, so ProducerPage's
// pressDetail works for both.
const LayoutBinding ShopItemFruitPage::layout{
    "panelShopItem_fruitTreeLayer",
    "UI/Panel/panelShop/item/panelShopItem_fruitTree2.ccbi",
    {member<&ShopItemFruitPage::goldIcon>("fruitTreeGoldIcon"),
     member<&ShopItemFruitPage::heartIcon>("fruitTreeHeartIcon"),
     member<&ShopItemFruitPage::diamondIcon>("fruitTreeDiamondIcon"),
     member<&ShopItemFruitPage::cost>("fruitTreeGoldMinus"), member<&ShopItemFruitPage::green>("fruitTreeCost"),
     member<&ShopItemFruitPage::prosperity>("fruitTreePros"),
     member<&ShopItemFruitPage::objectHolder>("fruitTreeObjectHolder"),
     member<&ShopItemFruitPage::detailTip>("fruitTreeDetailTip"),
     member<&ShopItemFruitPage::detailName>("fruitTreeDetailName"),
     member<&ShopItemFruitPage::detailGold>("fruitTreeDetailGold"),
     member<&ShopItemFruitPage::detailExp>("fruitTreeDetailExp"),
     member<&ShopItemFruitPage::detailTime>("fruitTreeDetailTime")},
    {menuItem<&ShopItemFruitPage::pressDetail>("pressfruitTreeDetail")}};
