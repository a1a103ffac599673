/*
 * Holds the window of a member's ships, its list and the cell for a ship. The dialog keeps the uid
 * it was opened for, the table owns the ship records, and a cell is given one record at a time to
 * display. Ships arrive through the dialog's updateDialog, which hands them on to the table.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/funcmodules/SailModule/UI/Common/ShipCardCell.h"

// A member's ship in the guild's fleet.
class ShipListItem : public ShipCardCell {
public:
    static const LayoutBinding layout;
    ShipListItem() : ShipCardCell(layout) {}
    void setData(const PelkoProtocol::GuildShip& ship);
};

class ShipListTable : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {300, 306}, .grid = false}); }
    void setData(std::vector<PelkoProtocol::GuildShip> ships);  // the best first

private:
    int cellCount() override { return static_cast<int>(ships_.size()); }
    engine::TableCell* createCell() override { return engine::make<ShipListItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // Kept sorted by setData; row n of the list is ships_[n], so a change of the vector needs a
    // reload().
    std::vector<PelkoProtocol::GuildShip> ships_;
};

class ShipListDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipListDialog; }

    void showDialog(uint64_t uid);
    // The uid of the last showDialog, or 0 before the first. Closing the window doesn't reset it
    // here.
    uint64_t shownUid() const { return uid_; }
    void updateDialog(const PelkoProtocol::SailGuildShipRsp& ships);

protected:
    void _initUI() override;

private:
    uint64_t uid_ = 0;
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Node> listRect;
    engine::Weak<ShipListTable> ships_;
};
