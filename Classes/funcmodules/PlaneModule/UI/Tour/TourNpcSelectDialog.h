/*
 * Declares a dialog that edits one flight's crew in a table and sends it on confirmation. It has
 * to be opened through showDialog, which sets the flight along with the table's crew.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/widgets/NpcSelectTable.h"

// Which residents fly along.
class TourNpcSelectDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::TourNpcSelectDialog; }

    void showDialog(uint32_t flight);

protected:
    void _initUI() override;

private:
    void updateDialog();
    void pressOk();

    engine::Weak<engine::Node> holder;
    engine::Weak<engine::Label> tfCrewNumber, tfShipProfit;
    engine::Weak<engine::Node> defaultGroup;
    engine::Weak<NpcSelectTable> table_;
    // pressOk turns it into the plane's index when it sends.
    uint32_t flight_ = 0;
};
