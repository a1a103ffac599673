#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"

#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/ParkingModule/ParkingMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "data/tables/MaterialConfigData.h"
#include "data/tables/ParkingConfigData.h"
#include "data/tables/PlaneConfigData.h"
#include "data/tables/SailConfigData.h"
#include "data/tables/ShopConfigData.h"
#include "engine/core/Director.h"

namespace {

constexpr int shipPartsChosen = 1;  // SailMgr::getMaterialType
constexpr int textPoints = 306;     // of experience
constexpr float buttonBelowMiddle = 185;

void setText(engine::Label* label, std::string_view text) {
    if (label) label->setText(text);
}
void setNumber(engine::Label* label, int64_t number) {
    setText(label, std::to_string(number));
}

void giveShipParts(int itemId, int number) {
    SailMgr* ships = SailMgr::getInstance();
    ships->setMaterialID(itemId);
    ships->setMaterialCount(number);
    ships->updateUpgradeDialog();
    EventDispacher::getInstance()->dispatchEvent(
        "EVENT_SAIL_SHIP_MATERIAL_CONFIRM",
        EventTypes::EventNormalData::create(static_cast<int>(DialogType::NumberSelectDialog)));
}

void givePlaneParts(int itemId, int number) {
    PlaneMgr* planes = PlaneMgr::getInstance();
    planes->SetSelectItemIDAndIndexID(itemId, 0);
    planes->SetSelectCount(number);
    planes->updateMaterialChoosed();
}

void giveBuildings(int buildingId, int number) {
    BagMgr* bag = BagMgr::GetInstance();
    for (const bagInfo& entry : bag->GetAllBagData()) {
        if (entry.buildingId == buildingId) bag->addNumMaterial(entry, number);
    }
}

}  // namespace

void NumberSelectDialog::setData(const PelkoProtocol::AcceInfo& item, int extra) {
    item_ = item;
    extra_ = extra;
}

std::optional<NumberSelectDialog::Goods> NumberSelectDialog::goods() const {
    const auto from = [](const auto* record, auto value) -> std::optional<Goods> {
        if (!record) return {};
        return Goods{record->szName, record->*value};
    };
    switch (purpose) {
        case SELECT_CAR_PARTS:
            return from(config<ParkingConfigData>().getPartsConfigByID(itemId()), &tagAccessory_Client::dwExp);
        case SELECT_SHIP_PARTS:
            if (SailMgr::getInstance()->getMaterialType() != shipPartsChosen) return {};
            return from(config<SailConfigData>().getSailPartInfoByID(item_.dwAcceID),
                        &tagSailShipPart_Client::iMaterialExp);
        case SELECT_GUILD_MATERIAL:
        case SELECT_GUILD_REWARD_TASK:
            return from(config<MaterialConfigData>().getMaterialConfigByID(itemId()),
                        &tagMaterial_Client::dwSellPrice);
        case SELECT_SHOP_PURCHASE: {
            const auto* material = config<MaterialConfigData>().getMaterialConfigByID(itemId());
            const auto* offer = config<ShopConfigData>().getShopConfigByCommodityID(itemId());
            if (!material) return {};
            return Goods{material->szName, offer ? std::optional<int>(offer->iPrice) : std::nullopt};
        }
        case SELECT_PLANE_PARTS:
            return from(config<PlaneConfigData>().getPartCfgByID(itemId()), &tagPlanePart_Client::dwExp);
        case SELECT_BUILDINGS:
            return from(config<BuildingConfigData>().getBuildingConfigByID(itemId()),
                        &tagBuilding_Client::dwComposeValue);
        case SELECT_TOUR_GOODS:
            return Goods{PelkoUtil::getNameByItemID(itemId()), static_cast<int>(item_.dwCount)};
    }
    return {};
}

int NumberSelectDialog::chosen() const {
    return static_cast<int>(slider.value() * static_cast<float>(std::max(step, 1u)));
}

void NumberSelectDialog::_beforeShow() {
    slider.start(item_.dwCount / std::max(step, 1u));
    product.show(productHolder, itemId());
    const bool isPurchase = purpose == SELECT_SHOP_PURCHASE;
    setNumber(tfHasNumber, isPurchase ? StorageMgr::GetInstance()->getMetarialNumByID(itemId()) : item_.dwCount);
    if (const auto item = goods()) {
        setText(tfName, item->name);
        if (item->value) setNumber(tfSingleValue, *item->value);
    }
    showTitles();
    _updateSalePrice();
}

void NumberSelectDialog::showTitles() {
    switch (purpose) {
        case SELECT_SHIP_PARTS:
            if (SailMgr::getInstance()->getMaterialType() != shipPartsChosen) return;
            [[fallthrough]];
        case SELECT_PLANE_PARTS:
        case SELECT_BUILDINGS:
            return setText(tfHasNumberTitle, gameText(textPoints));
        case SELECT_GUILD_MATERIAL:
        case SELECT_GUILD_REWARD_TASK:
            setText(tfSingleValueTitle, gameText(343));
            return setText(tfTotalValueTitle, gameText(344));
        case SELECT_SHOP_PURCHASE:
            setText(tfHasNumberTitle, gameText(370));
            setText(tfSingleValueTitle, gameText(371));
            return setText(tfTotalValueTitle, gameText(372));
        case SELECT_TOUR_GOODS:
            // The number is that of the first line; without a title it would only puzzle.
            if (tfSingleValue) tfSingleValue->setVisible(false);
            setText(tfSingleValueTitle, "");
            return setText(tfTotalValueTitle, "");
        default:
            return;
    }
}

void NumberSelectDialog::_updateSalePrice() {
    const int number = chosen();
    setNumber(tfTotalNumber, number);
    if (btnSell) btnSell->setEnabled(number > 0);
    const auto item = goods();
    if (purpose == SELECT_TOUR_GOODS) {
        setText(tfTotalValue, "");
    } else if (item && item->value) {
        setNumber(tfTotalValue, int64_t{number} * *item->value);
    }
}

void NumberSelectDialog::_beforeClose() {
    item_ = {};
}

void NumberSelectDialog::_onPressSale(engine::Node*, unsigned) {
    const int number = chosen();
    switch (purpose) {
        case SELECT_CAR_PARTS:
            ParkingMgr::getInstance()->addToUpgradeDialog(
                {.parts = {.dwAcceID = item_.dwAcceID, .dwCount = static_cast<uint32_t>(number)}});
            break;
        case SELECT_SHIP_PARTS:
            giveShipParts(itemId(), number);
            show(false);
            return SailMgr::getInstance()->showDockPartSelectDialog(false);
        case SELECT_GUILD_MATERIAL:
            GuildMgr::GetInstance()->submitTaskMaterail(number);
            break;
        case SELECT_SHOP_PURCHASE:
            return buy(number);
        case SELECT_GUILD_REWARD_TASK:
            GuildMgr::GetInstance()->SendSubmitGuildOfferTask(extra_, itemId(), number);
            break;
        case SELECT_PLANE_PARTS:
            givePlaneParts(itemId(), number);
            show(false);
            return PlaneMgr::getInstance()->showPlaneSelectDialog(0, false);
        case SELECT_BUILDINGS:
            giveBuildings(itemId(), number);
            break;
        case SELECT_TOUR_GOODS:
            return load(number);
        default:
            return;
    }
    show(false);
}

void NumberSelectDialog::buy(int number) {
    const auto* offer = config<ShopConfigData>().getShopConfigByCommodityID(itemId());
    if (!offer) return;
    ShopMgr::GetInstance()->RequestBuyItems(itemId(), offer->bPayType, static_cast<uint16_t>(number), 0);
    show(false);
}

void NumberSelectDialog::load(int number) {
    DataManager* data = DataManager::getInstance();
    PlaneMgr* planes = PlaneMgr::getInstance();
    const uint32_t plane = planes->getTourApronData()->getPlaneIdxByAirFlight(static_cast<uint32_t>(extra_));
    if (data->isAtHome()) {
        planes->sendPlaneLoadGoodsReq(plane, itemId(), number);
    } else {
        planes->sendHelpLoadReq(data->getCurrentUid(), plane, itemId(), number, 0);
    }
}

engine::Point NumberSelectDialog::getConfirmBtnPos() {
    if (!isShowing() || !btnSell || !btnSell->visible()) return {};
    const engine::Size window = engine::Director::get().winSize();
    return {window.width / 2, window.height / 2 - buttonBelowMiddle};
}
