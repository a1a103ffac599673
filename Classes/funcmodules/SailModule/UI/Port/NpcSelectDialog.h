/*
 * Declares the crew window, whose table holds the choice while the window adds the totals and the
 * request.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/widgets/NpcSelectTable.h"
#include "protocol/Ships.records.h"

// Which of the free residents sail with a port's ship.
class NpcSelectDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::NpcSelectDialog; }

    void showDialog(const PelkoProtocol::Port& port);

protected:
    void _initUI() override;
    // Separate from `showDialog` so that a derived window can supply another ship and crew. It
    // doesn't set `ship_`, which the base `pressOk` sends.
    void showCrew(const PelkoProtocol::Ship& ship, const std::vector<int>& free, const std::vector<int>& crew);
    const Crew& crew() const { return table_->crew(); }
    virtual void pressOk();

private:
    void updateDialog();

    uint32_t ship_ = 0;
    // Null until `_initUI`, so `crew()` must not be called earlier.
    NpcSelectTable* table_ = nullptr;
    engine::Weak<engine::Node> holder;
    engine::Weak<engine::Label> tfCrewNumber, tfShipProfit;
    engine::Weak<engine::Node> defaultGroup;
};
