/*
 * Lists the player's ship parts as cards with picture, name, worth in experience and count. At
 * each showing, and whenever it is told of a change, the window fetches the parts from `SailData`
 * and passes them to the table. The table keeps its own copy, and its cells are filled from that
 * copy row by row.
 */
#include "Classes/funcmodules/SailModule/UI/DockPartDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Format.h"

const LayoutBinding DockPartsItemCell::layout{
    "panelPort_warehouseItemLayer",
    "UI/Port/panelPort_warehouseItem.ccbi",
    {member<&DockPartsItemCell::name>("name"), member<&DockPartsItemCell::tfNumber>("tfNumber"),
     member<&DockPartsItemCell::tfExp>("tfExp"), member<&DockPartsItemCell::thumbHolder>("thumbHolder")},
    {}};

void DockPartsItemCell::setData(const PelkoProtocol::ShipPart& part) {
    const int id = static_cast<int>(part.dwShipPartID);
    // A cell can be filled again for another part, so the picture is created at the first filling
    // and later just changed.
    if (!picture_) picture_ = VehicleImage::createIn(thumbHolder);
    picture_->show(id, 0);
    // A part that the configuration doesn't know gets an empty name and worth, but still shows its
    // picture and count.
    const auto* row = config<SailConfigData>().getSailPartInfoByID(part.dwShipPartID);
    name->setText(row ? row->szName : "");
    tfExp->setText(row ? std::to_string(row->iMaterialExp) : "");
    tfNumber->setText(engine::formatText("x%d", {part.dwCount}));
}

void DockPartTableView::updateWithDockShipPart(std::vector<PelkoProtocol::ShipPart> parts) {
    parts_ = std::move(parts);
    refresh();
}

void DockPartTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<DockPartsItemCell*>(cell)->setData(parts_[static_cast<size_t>(row)]);
}

const LayoutBinding DockPartDialog::layout{
    "panelPort_warehouseLayer",
    "UI/Port/panelPort_warehouse.ccbi",
    {member<&DockPartDialog::holder>("holder"), member<&DockPartDialog::defaultGroup>("defaultGroup")},
    {},
    &DockPage::layout};

DockPartDialog::DockPartDialog() : DockPage(Tab::parts, 304) {}

void DockPartDialog::_initUI() {
    DockPage::_initUI();
    list_ = ListLayer::createIn<DockPartTableView>(holder);
}

void DockPartDialog::_beforeShow() {
    DockPage::_beforeShow();
    updateWithDockShipPart();
}

void DockPartDialog::updateWithDockShipPart() {
    const auto& parts = sail()->getSailData()->getMyDockShipPart();
    // `defaultGroup` stands in for the list when the player has no parts.
    defaultGroup->setVisible(parts.empty());
    list_->updateWithDockShipPart(parts);
}
