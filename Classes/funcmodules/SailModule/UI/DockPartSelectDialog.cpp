/*
 * Lets the player pick what a ship is fed: another ship or a number of parts. On showing, the
 * window takes the materials from `SailData`, filters them by grade and hands them to the table,
 * whose cells draw them through a `MaterialItemPage`. A pressed ship becomes the chosen material
 * in `SailMgr` at once and the window closes. A pressed part leads to a second window that asks
 * for the number. The scroll offset outlives the closing, so the next showing starts where the
 * player left off.
 */
#include "Classes/funcmodules/SailModule/UI/DockPartSelectDialog.h"

#include <algorithm>

#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/CommUI/quantity/NumberSelectDialog.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/SailModule/ShipPartsChoice.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "engine/core/Events.h"
#include "rules/LevelLadder.h"

using engine::formatText;
using PelkoProtocol::Ship;

namespace {

// How many of these parts the ship can use until it reaches its top level.
int mostUseful(const DockUpgradeMaterial& parts) {
    const SailData& data = *sail()->getSailData();
    const Ship* ship = data.getShipByIdx(data.getCurrentUpgradeIdx());
    // With no ship being upgraded nothing is useful. The check of `expPerUnit` also guards the
    // division below.
    if (!ship || parts.expPerUnit <= 0) return 0;
    const int64_t room =
        LevelLadder::of(static_cast<int>(ship->dwShipID)).toTop({ship->wShipLevel, ship->dwShipExp});
    // Rounds up, since the last part may be used partly: with 250 experience missing and parts
    // worth 100, (250 + 99) / 100 gives 3. The stock then limits it, so a player with 2 such parts
    // gets 2.
    const int64_t needed = (room + parts.expPerUnit - 1) / parts.expPerUnit;
    return static_cast<int>(std::min<int64_t>(needed, parts.materialCount));
}

}  // namespace

// --- A material's picture and facts.

const LayoutBinding MaterialItemPage::layout{
    "panelNewObjMulti_shipInfo_layer",
    "UI/Panel/panelNewObject/panelNewObjectMulti_shipInfo.ccbi",
    {member<&MaterialItemPage::tfNumber>("tfNumber"), member<&MaterialItemPage::tfInfo>("tfInfo"),
     member<&MaterialItemPage::tfShipStarLevel>("tfShipStarLevel"),
     member<&MaterialItemPage::tfShipLevel>("tfShipLevel"),
     member<&MaterialItemPage::imgShipHolder>("imgShipHolder"),
     member<&MaterialItemPage::btnShipDetail>("btnShipDetail"), member<&MaterialItemPage::prosGroup>("prosGroup"),
     member<&MaterialItemPage::levelGroup>("levelGroup"), member<&MaterialItemPage::barBg>("barBg"),
     member<&MaterialItemPage::barYellow>("barYellow")},
    {}};

bool MaterialItemPage::init() {
    Layer::init();
    LayoutUI* const root = LayoutUiUtil::CreateLayoutSkin(layout, this);
    // Without the layout the bound members stay unset, so nothing below may run.
    if (!root) return false;
    addChild(root);
    btnShipDetail->setVisible(false);
    prosGroup->setVisible(false);
    picture_ = VehicleImage::createIn(imgShipHolder);
    // The bar takes the place of the layout's sprite `barYellow`, and from here on progress is set
    // through `bar_`.
    bar_ = engine::ProgressBar::replace(barYellow, barBg);
    return true;
}

void MaterialItemPage::setData(const DockUpgradeMaterial& material) {
    constexpr int textWorth = 313;
    const bool isShip = material.materialType == MATERIAL_SHIP;
    // Just a ship has experience of its own to look up. For a part, or a ship that is no longer
    // found, the facts are worked out with 0 experience.
    const Ship* ship = isShip ? sail()->getSailData()->getShipByIdx(material.shipIdx) : nullptr;
    const VehicleFacts facts = vehicleFacts(material.materialID, material.shipLevel, ship ? ship->dwShipExp : 0);
    picture_->show(material.materialID, material.shipLevel);
    tfNumber->setText(formatText("x%d", {material.materialCount}));
    tfInfo->setText(gameText(textWorth, {material.expPerUnit}));
    tfShipStarLevel->setText(isShip ? facts.letter : "");
    // A part has no level, so the group with level and bar is hidden for it. The values below are
    // still written but don't show.
    levelGroup->setVisible(isShip);
    tfShipLevel->setText(std::to_string(material.shipLevel));
    // `levelShare` is a fraction and the bar wants percent: 0.4 becomes 40.
    bar_->setPercentage(facts.levelShare * 100);
}

// --- A material's card, which is a button as a whole.

const LayoutBinding DockPartSelectItemCell::layout{
    "panelParking_carSelectItemLayer",
    "UI/Panel/panelObjSelect/panelObjSelect_item.ccbi",
    {member<&DockPartSelectItemCell::tfName>("tfName"),
     member<&DockPartSelectItemCell::contentHolder>("contentHolder")},
    {button<&DockPartSelectItemCell::ItemDefaultButtonClick>("ItemDefaultButtonClick")}};

void DockPartSelectItemCell::setData(const DockUpgradeMaterial& material, int row) {
    // The press comes later than the filling, so the cell keeps the material and row that it shows
    // at the moment.
    material_ = material;
    row_ = row;
    tfName->setText(vehicleFacts(material.materialID, material.shipLevel).name);
    // Created at the first filling and kept, as the same cell may later show another material.
    if (!page_) {
        page_ = engine::make<MaterialItemPage>();
        contentHolder->addChild(page_);
    }
    page_->setData(material);
}

engine::Point DockPartSelectItemCell::middle() const {
    return contentHolder->toWorld(
        {contentHolder->contentSize().width / 2, contentHolder->contentSize().height / 2});
}

void DockPartSelectItemCell::ItemDefaultButtonClick() {
    // The window closes a moment after the choice: a second finger must not choose something else meanwhile.
    static Countdown pause;
    // `pause` is static and thus shared by the cards: while it runs, a press on a different card
    // is dropped too.
    if (pause.left()) return;
    pause.start(1);
    if (material_.materialType == MATERIAL_SHIP) {
        chooseShip();
    } else {
        choosePart();
    }
}

void DockPartSelectItemCell::chooseShip() {
    constexpr int gradeS = 4;
    const int grade = vehicleGrade(material_.materialID);
    // Grade 0 means that there is no grade to judge by, and the press does nothing. Grades 1 to 3
    // may be fed, while 4 and above are refused with a message and the window stays open.
    if (!grade) return;
    if (grade >= gradeS) return tell(texts::farTooGood);
    DeafSpot::underFinger();
    // The material must be set first, because `DockUpgradeDialog::food` reads it from `SailMgr`
    // when the upgrade window is brought up to date.
    sail()->setMaterial(material_);
    sail()->updateUpgradeDialog();
    sail()->showDockPartSelectDialog(false);
}

void DockPartSelectItemCell::choosePart() {
    // Works on a copy, so that the card keeps the full stock and the lower limit applies to the
    // number window alone.
    DockUpgradeMaterial parts = material_;
    parts.materialCount = mostUseful(material_);
    NumberSelectDialog::choose(shipPartsChoice(parts));
    // Just the first row reports the choice, the same card whose place `getFirstMaterialPos`
    // gives.
    if (!row_) fire("EVENT_SAIL_SHIP_CHOOSE_MATERIAL");
}

// --- The list of the materials.

void DockPartSelectTableView::updateWithMaterialData(std::vector<DockUpgradeMaterial> materials) {
    materials_ = std::move(materials);
    reload();
}

void DockPartSelectTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<DockPartSelectItemCell*>(cell)->setData(materials_[static_cast<size_t>(row)], row);
}

// --- The window.

const LayoutBinding DockPartSelectDialog::layout{"panelObjSelect_layer",
                                                 "UI/Panel/panelObjSelect/panelObjSelect.ccbi",
                                                 {member<&DockPartSelectDialog::listRect>("listRect"),
                                                  member<&DockPartSelectDialog::tfDefaultInfo>("tfDefaultInfo")},
                                                 {},
                                                 &AbstractDialog::layout,
                                                 {widget<&DockPartSelectDialog::filter_>()}};

void DockPartSelectDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<DockPartSelectTableView>(listRect);
    // A change of the filter runs `showMaterials` again, which needs `list_`. The list is
    // therefore created first.
    filter_->begin(GradeFilter::ships, {this, &DockPartSelectDialog::showMaterials});
}

void DockPartSelectDialog::_beforeShow() {
    constexpr int textNothing = 322;
    // Taken afresh at each showing, since feeding a ship uses materials up.
    materials_ = sail()->getSailData()->getDockUpgradeMaterial();
    tfDefaultInfo->setVisible(materials_.empty());
    tfDefaultInfo->setText(gameText(textNothing));
    filter_->reset();
    showMaterials();
    // Comes after the filling: an empty table has nothing to scroll.
    list_->returnTo(offset_);
}

void DockPartSelectDialog::_beforeClose() {
    offset_ = list_->scrolledBy();
}

// The filter sorts ships by grade. Parts have no grade and always stay in the list.
void DockPartSelectDialog::showMaterials() {
    // Filters a copy. `materials_` stays complete, so that a wider filter can bring the removed
    // ships back.
    std::vector<DockUpgradeMaterial> shown = materials_;
    std::erase_if(shown, [this](const DockUpgradeMaterial& material) {
        return material.materialType == MATERIAL_SHIP && !filter_->accepts(material.materialID);
    });
    list_->sayWhenEmpty(materials_.empty() ? "" : gameText(texts::noneOfGrade));  // `tfDefaultInfo` tells of none
    list_->updateWithMaterialData(std::move(shown));
}

engine::Point DockPartSelectDialog::getFirstMaterialPos() {
    // The cell may be missing when the list is empty. The cast passes a null pointer on as null,
    // and the result is then (0, 0).
    const auto* const first =
        isShowing() ? dynamic_cast<const DockPartSelectItemCell*>(list_->getTableView()->cellAtRow(0)) : nullptr;
    return first ? first->middle() : engine::Point{};
}
