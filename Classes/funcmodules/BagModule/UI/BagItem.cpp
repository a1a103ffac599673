/*
 * Fills one card of the bag's list and carries out its buttons. setData looks up the facts of the
 * entry's building, fills in what all cards share, and then adds the details for production
 * buildings or fruit trees. A card is used again for other entries, so what an earlier one may
 * have left behind is hidden or cleared. The tip with the details is shared in one respect:
 * lastTip lets only one be open over all cards. Placing checks the limits, puts the building on
 * the map and closes the bag; selling asks the player first and then sends a request.
 */
#include "Classes/funcmodules/BagModule/UI/BagItem.h"

#include <algorithm>
#include <cstdlib>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/SceneLayer.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Wording.h"
#include "Classes/funcmodules/BagModule/UI/BagDialog.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/IdleState.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MaterialConfigData.h"

using namespace PelkoProtocol;

namespace {

constexpr int experience = 5;  // the item that stands for experience
constexpr int twoUnits = 2;    // durations show their two largest units

// Farmland isn't included, although convertType lists it with the production buildings.
bool produces(const tagBuilding_Client& building) {
    return building.bMainClass == BUILDING_PRODUCTION || building.bMainClass == BUILDING_FRUIT_TREE;
}

// Whether the town has as many buildings of this kind as the player's level allows. Those in the bag don't count.
bool isAtLimit(const tagBuilding_Client& building) {
    DataManager* data = DataManager::getInstance();
    const int level = data->getUserData()->getCurLevel();
    const int most = config<BuildingConfigData>().getCurrentMaxNum(building.dwID, level);
    // A maximum of 0 means no limit. With a maximum of 3, the third building in the town makes
    // this true.
    return most && data->getCityData()->getBuildingCountById(static_cast<uint32_t>(building.dwID)) >= most;
}

struct ProductLabels {
    engine::Label &name, &gold, &exp, &time;
};
// Spreads a building's outputs over the labels: the experience item goes to its own label, and a
// material gives name and price. With several materials the last one stays. expFormat lets an
// amount of 12 appear as "12" or "+12".
void showProduct(const tagBuilding_Client& building, const ProductLabels& labels, const char* expFormat) {
    for (const tagGeneralThing& output : std::span(building.astOutput, building.bOutputNum)) {
        if (output.dwItemID == experience) {
            labels.exp.setText(engine::formatText(expFormat, {output.dwItemNum}));
        } else if (const auto* material = config<MaterialConfigData>().getMaterialConfigByID(output.dwItemID)) {
            labels.name.setText(material->szName);
            labels.gold.setText(std::to_string(material->dwSellPrice));
        }
    }
    labels.time.setText(PelkoUtil::toHHMMSSInChinese(building.dwProduceTime, twoUnits));
}

}  // namespace

// Shared by all cards. It is weak because the card with the tip may be gone before the next press.
engine::Weak<engine::Node> BagItem::lastTip;

const LayoutBinding BagItem::layout{
    "panelBag_packageItemLayer",
    "UI/Panel/panelBag/panelBag_packageItem.ccbi",
    {member<&BagItem::btnDetail>("btnDetail"),
     member<&BagItem::btnSale>("btnSale"),
     member<&BagItem::iconGreenAdd>("iconGreenAdd"),
     member<&BagItem::iconGreenReduce>("iconGreenReduce"),
     member<&BagItem::iconProsAdd>("iconProsAdd"),
     member<&BagItem::bgRed>("bgRed"),
     member<&BagItem::bgGreen>("bgGreen"),
     member<&BagItem::iconLack>("iconLack"),
     member<&BagItem::iconEnabled>("iconEnabled"),
     member<&BagItem::buildingLevel>("buildingLevel"),
     member<&BagItem::ProductIcon>("ProductIcon"),
     member<&BagItem::tfGreenOne>("tfGreenOne"),
     member<&BagItem::tfGreenGe>("tfGreenGe"),
     member<&BagItem::tfProsOne>("tfProsOne"),
     member<&BagItem::tfProsGe>("tfProsGe"),
     member<&BagItem::tfProductNum>("tfProductNum"),
     member<&BagItem::productDetailTip>("productDetailTip"),
     member<&BagItem::fruitTreeDetailTip>("fruitTreeDetailTip"),
     member<&BagItem::productDetailName>("productDetailName"),
     member<&BagItem::productDetailGold>("productDetailGold"),
     member<&BagItem::productDetailExp>("productDetailExp"),
     member<&BagItem::productDetailTime>("productDetailTime"),
     member<&BagItem::fruitTreeDetailName>("fruitTreeDetailName"),
     member<&BagItem::fruitTreeDetailGold>("fruitTreeDetailGold"),
     member<&BagItem::fruitTreeDetailExp>("fruitTreeDetailExp"),
     member<&BagItem::fruitTreeDetailTime>("fruitTreeDetailTime"),
     member<&BagItem::material1Holder>("material1Holder"),
     member<&BagItem::material2Holder>("material2Holder"),
     member<&BagItem::material3Holder>("material3Holder"),
     member<&BagItem::numer1>("numer1"),
     member<&BagItem::numer2>("numer2"),
     member<&BagItem::numer3>("numer3")},
    {button<&BagItem::pressSale>("pressSale"), button<&BagItem::pressPlace>("pressPlace"),
     button<&BagItem::pressDetail>("pressDetail")},
    &BuildingCard::layout};

void BagItem::setData(const bagInfo& entry) {
    const BuildingFacts facts = buildingFacts(entry.buildingId, entry.level);
    // For an unknown building the card stays as it was, entry_ included, so that its buttons still
    // match what it shows.
    if (!facts.building) return;
    // Must be set before the methods below, which read the id, level, count and type from it.
    entry_ = entry;
    _updateCommonInfo(facts);
    if (entry.type == BAG_PRODUCTION) _updateProduce(*facts.building);
    if (entry.type == BAG_FRUIT_TREES) _updateFruitTreeTips(*facts.building);
    // An open tip would otherwise stay over the card with the details of another building.
    _hidAllDetailTips();
}

void BagItem::_updateCommonInfo(const BuildingFacts& facts) {
    const tagBuilding_Client& building = *facts.building;
    showBuilding(entry_.buildingId, entry_.level);
    // The extra green is taken out of the number: 12 with 4 extra shows 8, and -10 without any
    // shows 10.
    tfGreen->setText(std::to_string(std::abs(facts.green - facts.extraGreen)));  // an icon tells which way
    tfNumber->setText(std::to_string(entry_.count));
    // Both icons start hidden, since only _updateProduce, which runs later and only for production
    // buildings, shows one of them.
    iconLack->setVisible(false);
    iconEnabled->setVisible(false);
    buildingLevel->setVisible(entry_.type == BAG_MIRACLES);
    btnSale->setVisible(building.bCanSell);
    btnDetail->setVisible(produces(building));

    // The same two conditions as in pressPlace, so the background tells beforehand whether the
    // building can be placed.
    const bool canBuild = shop()->canBuildByGreen(&building) && !isAtLimit(building);
    bgRed->setVisible(!canBuild);
    bgGreen->setVisible(canBuild);
    iconGreenAdd->setVisible(building.iGreen > 0);
    iconGreenReduce->setVisible(building.iGreen <= 0);
    iconProsAdd->setVisible(facts.prosperity > 0);
    if (facts.prosperity <= 0) tfPros->setText("");

    // These labels give the worth of one tile and share their place with the product's icon and
    // number; a card shows one group or the other.
    for (engine::Label* label : {tfGreenOne.get(), tfGreenGe.get(), tfProsOne.get(), tfProsGe.get()})
        label->setVisible(!produces(building));
    ProductIcon->setVisible(produces(building));
    tfProductNum->setVisible(produces(building));
    if (produces(building)) {
        // The card has room for one product, so the first output stands for all. Without outputs
        // product is 0 and the number shown is 0.
        const int product = building.bOutputNum ? building.astOutput[0].dwItemID : 0;
        tfProductNum->setText(std::to_string(product ? PelkoUtil::GetItemNumByID(product) : 0));
        productIcon_.show(ProductIcon, product);
    } else {
        showWorthOfOneTile(facts);
    }
}

void BagItem::showWorthOfOneTile(const BuildingFacts& facts) {
    // At least 1, so that a size of 0 in the table can't lead to a division by zero. A building of
    // 3 by 2 tiles with 12 green shows 2.
    const int tiles = std::max(facts.building->bWidth * facts.building->bHeight, 1);
    tfGreenOne->setText(std::to_string(std::abs(facts.green / tiles)));
    tfProsOne->setText(std::to_string(std::abs(facts.prosperity / tiles)));
}

void BagItem::_updateProduce(const tagBuilding_Client& building) {
    // Farmland also arrives here, because its entries are of the type BAG_PRODUCTION. It has no
    // supply icons and no tip to fill.
    if (building.bMainClass != BUILDING_PRODUCTION) return;
    const bool isSupplied = storage()->isEnoughByProductID(building.dwID);
    iconEnabled->setVisible(isSupplied);
    iconLack->setVisible(!isSupplied);
    _updateProduceDetailTips(building);
}

void BagItem::_updateProduceDetailTips(const tagBuilding_Client& building) {
    // Limits only the text. The colour below compares the real stock: 1500 stored with 1200 needed
    // reads "999/1200" but stays white.
    constexpr int mostShown = 999;
    constexpr engine::Colour white{255, 255, 255}, red{255, 0, 0};
    showProduct(building, {*productDetailName, *productDetailGold, *productDetailExp, *productDetailTime}, "%d");

    // Holders and labels belong together by index. Both have three places, so mostMaterials must
    // not be larger than that.
    engine::Node* const holders[] = {material1Holder, material2Holder, material3Holder};
    engine::Label* const labels[] = {numer1, numer2, numer3};
    int slot = 0;
    for (const tagGeneralThing& input : std::span(building.astInput, building.bInputNum)) {
        // Empty inputs are skipped without using up a slot, so the materials stand side by side.
        // The second test keeps the arrays from being overrun.
        if (!input.dwItemID || slot == mostMaterials) continue;
        const int stored = storage()->getMetarialNumByID(input.dwItemID);
        labels[slot]->setText(engine::formatText("%d/%d", {std::min(stored, mostShown), input.dwItemNum}));
        labels[slot]->setColour(stored < input.dwItemNum ? red : white);
        materialIcons_[slot].show(holders[slot], input.dwItemID);
        ++slot;
    }
    // Clears the slots that this building doesn't need. If the card showed three materials before
    // and now needs one, slots 1 and 2 still hold the old ones.
    for (; slot < mostMaterials; ++slot) {
        labels[slot]->setText("");
        materialIcons_[slot].clear();
    }
}

void BagItem::_updateFruitTreeTips(const tagBuilding_Client& building) {
    showProduct(building, {*fruitTreeDetailName, *fruitTreeDetailGold, *fruitTreeDetailExp, *fruitTreeDetailTime},
                "+%d");
}

void BagItem::_hidAllDetailTips() {
    productDetailTip->setVisible(false);
    fruitTreeDetailTip->setVisible(false);
}

void BagItem::pressDetail() {
    // btnDetail is visible only for production buildings and fruit trees, so two tips are enough.
    engine::Node* const tip = entry_.type == BAG_PRODUCTION ? productDetailTip.get() : fruitTreeDetailTip.get();
    // Read before lastTip is hidden, because lastTip may be this very tip. Asked afterwards, it
    // would always be hidden, and a second press would open it again instead of closing it.
    const bool opens = !tip->visible();
    if (lastTip) lastTip->setVisible(false);
    tip->setVisible(opens);
    lastTip = tip;
}

// --- Placing a building in the town, or selling it.

void BagItem::pressPlace() {
    constexpr int textAtLimit = 24, textNoGreenPoints = 97;
    const auto* building = config<BuildingConfigData>().getBuildingConfigByID(entry_.buildingId);
    if (!building || townItems()->isVisitorScene()) return;
    // Checked again at the press, since the town may have changed after the card was filled.
    const bool hasRoom = !isAtLimit(*building);
    if (!hasRoom || !shop()->canBuildByGreen(building)) {
        // If both conditions fail, the player is told of the limit, not of the green points.
        const int why = hasRoom ? textNoGreenPoints : textAtLimit;
        return tell(why);
    }
    EditorMgr::GetInstance()->changeOperation(OPERATION_PLACE_FROM_BAG);
    MapItemMgr* const items = townItems();
    // The new item carries the sequence and level of the bag's entry, which tie it to that entry.
    MapItem* const item =
        items->addItemInWinCenter(entry_.buildingId, 0, idleState(*building), 0, entry_.sequence, entry_.level);
    // The item may be null; only one that was really added is selected and has its position
    // checked.
    if (item) {
        townScene()->setSelectedItem(item->getItemImage());
        items->checkSelectedItemLayout(item);
    }
    // Null if the bag isn't showing, so there is nothing to close then.
    if (BagDialog* dialog = BagMgr::GetInstance()->GetBagDialog()) dialog->show(false);
}

void BagItem::pressSale() {
    const auto* building = config<BuildingConfigData>().getBuildingConfigByID(entry_.buildingId);
    if (!building) return;
    // The card may show another building by the time the player answers, so the question keeps the id.
    askThen(gameText(texts::askToSell, {inSentence(building->szName), building->dwSellPrice}),
            [id = entry_.buildingId] { BagMgr::GetInstance()->SendDelBagRequest(id); });
}
