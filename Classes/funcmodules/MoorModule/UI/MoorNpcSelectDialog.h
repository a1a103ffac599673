#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/CommUI/widgets/NpcSelectTable.h"
#include "protocol/Ships.records.h"

// Which of the free residents go along to a friend's berth.
class MoorNpcSelectDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MoorNpcSelectDialog; }

    void showDialog(const PelkoProtocol::MoorPos& berth, const std::vector<int>& crew);

protected:
    void _initUI() override;

private:
    void updateDialog();
    void pressOk();

    engine::Weak<engine::Layer> holder;
    engine::Weak<engine::Label> tfCrewNumber, tfShipProfit;
    engine::Weak<engine::Node> defaultGroup;
    engine::Weak<NpcSelectTable> table_;
};
