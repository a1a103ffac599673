/*
 * Lists the buildings that a layout lacks, lets the player buy them one by one, and then places
 * the layout. `pressBuy` only sends a request. The event "buySuccess" goes through `onBought` to
 * `TownCopyMgr::UpdateBuildNum`, which marks the entry and calls `updateUI` here, so a card shows
 * as done only after the purchase is reported.
 */
#include "Classes/funcmodules/TownCopyModule/UI/TownCopyLackBuildingDialog.h"

#include <algorithm>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Events.h"

namespace {

// Takes the first amount above 0 in the order gold, diamonds, hearts: with 0 gold, 20 diamonds and
// 5 hearts the price is 20 diamonds. With no such amount it returns an empty price, so callers
// must check the amount.
Price priceOf(const tagBuilding_Client& building) {
    for (const Price price :
         {Price{BASEINFO_TYPE_GOLD, building.iGold}, Price{BASEINFO_TYPE_DIAMOND, building.iDiamond},
          Price{BASEINFO_TYPE_HEART, building.iHeart}}) {
        if (price.amount > 0) return price;
    }
    return {};
}

const tagBuilding_Client* rowOf(int buildingId) {
    return config<BuildingConfigData>().getBuildingConfigByID(buildingId);
}

}  // namespace

// --- A missing building.

const LayoutBinding LackBuildingTableviewItem::layout{
    "panelBuildingLack_item_layer",
    "UI/Panel/panelMapSaving/panelMapSaving_lack_item.ccbi",
    {member<&LackBuildingTableviewItem::tfName>("tfName"),
     member<&LackBuildingTableviewItem::thumbHolder>("thumbHolder"),
     member<&LackBuildingTableviewItem::tfPros>("tfPros"), member<&LackBuildingTableviewItem::tfGreen>("tfGreen"),
     member<&LackBuildingTableviewItem::tfMoney>("tfMoney"),
     member<&LackBuildingTableviewItem::tfMoneyaIcon>("tfMoneyaIcon"),
     member<&LackBuildingTableviewItem::buyGroup>("buyGroup"),
     member<&LackBuildingTableviewItem::iconDone>("iconDone")},
    {button<&LackBuildingTableviewItem::pressBuy>("pressBuy")}};

void LackBuildingTableviewItem::setData(const TownLackData& lack) {
    const tagBuilding_Client* building = rowOf(lack.buildingId);
    // A building without a row leaves the card as it was, with its former id.
    if (!building) return;
    buildingId_ = lack.buildingId;
    tfName->setText(PelkoUtil::getNameByItemID(buildingId_));
    tfPros->setText(std::to_string(building->dwProsperity));
    tfGreen->setText(std::to_string(building->iGreen));
    picture_.show(thumbHolder, buildingId_);
    // Either the group for buying or the mark for done is visible, depending on `lacking`.
    buyGroup->setVisible(lack.lacking);
    iconDone->setVisible(!lack.lacking);
    showPrice(*building);
}

void LackBuildingTableviewItem::showPrice(const tagBuilding_Client& building) {
    priceOf(building).show(tfMoney, tfMoneyaIcon, {.enough = {102, 121, 2}, .lacking = {178, 23, 12}});
}

void LackBuildingTableviewItem::pressBuy() {
    const tagBuilding_Client* building = rowOf(buildingId_);
    // A second tap must not buy another building before the first one has arrived.
    static Countdown pause;
    // The countdown is static and so shared by the cards: a tap on one holds back the others too.
    if (!building || pause.left()) return;
    // Started before the price is checked, so a tap that buys nothing also causes the pause.
    pause.start(1);
    const Price price = priceOf(*building);
    // A building without a price is never requested; it gets the same message as one that is out
    // of reach.
    if (price.amount > 0 && price.isInReach()) {
        shop()->RequestBuyItems(buildingId_, price.payType, 1, 1);
    } else {
        tell(texts::notYet);
    }
}

// Takes its own copy, so the rows stay as they were drawn while the manager reorders its list.
void LackBuildingTableview::setData(std::vector<TownLackData> lacks) {
    // Compared before `lacks_` is replaced. After one of five buildings is bought there are still
    // five entries, so the cards are refilled in place; a list that was empty is reloaded.
    const bool isSameLength = !lacks_.empty() && lacks_.size() == lacks.size();
    lacks_ = std::move(lacks);
    if (!isSameLength) return reload();
    for (int row = 0; row < cellCount(); ++row) {
        // A row may have no cell at the moment, and is then passed over.
        if (engine::TableCell* cell = getTableView()->cellAtRow(row)) fillCell(cell, row);
    }
}

void LackBuildingTableview::fillCell(engine::TableCell* cell, int row) {
    static_cast<LackBuildingTableviewItem*>(cell)->setData(lacks_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding TownCopyLackBuildingDialog::layout{
    "panelMapSaving_lack_layer",
    "UI/Panel/panelMapSaving/panelMapSaving_lack.ccbi",
    {member<&TownCopyLackBuildingDialog::innerGroup>("innerGroup")},
    {button<&TownCopyLackBuildingDialog::pressRestore>("pressRestore")},
    &AbstractDialog::layout};

void TownCopyLackBuildingDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<LackBuildingTableview>(innerGroup);
}

void TownCopyLackBuildingDialog::_beforeShow() {
    if (list_) list_->setData(copies()->GetLackBuildList());
    // Listens only while the window is open; `_beforeClose` ends it.
    EventDispacher::getInstance()->addEvent(this, &TownCopyLackBuildingDialog::onBought, "buySuccess");
}

void TownCopyLackBuildingDialog::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "buySuccess");
}

void TownCopyLackBuildingDialog::updateUI() {
    if (isShowing() && list_) list_->setData(copies()->GetLackBuildList());
}

void TownCopyLackBuildingDialog::onBought(engine::Object* payload) {
    // A payload of another type is ignored. So is the purchase of something that isn't missing, by
    // `UpdateBuildNum`.
    if (auto* bought = dynamic_cast<EventTypes::EventNormalData*>(payload)) {
        copies()->UpdateBuildNum(bought->value);
    }
}

void TownCopyLackBuildingDialog::pressRestore() {
    // An empty list counts as complete too.
    const bool isComplete = std::ranges::none_of(copies()->GetLackBuildList(), &TownLackData::lacking);
    if (isComplete) return place();
    // The window may be gone by the time the player answers, so the callback holds it weakly and
    // checks.
    const engine::Weak<TownCopyLackBuildingDialog> self = this;
    constexpr int question = 361;
    askThen(gameText(question), [self] {
        if (self) self->place();
    });
}

void TownCopyLackBuildingDialog::place() {
    show(false);
    // Not `PlaceMap`, which would count again and reopen this window for whatever is still
    // missing.
    copies()->SendPlaceMap();
}
