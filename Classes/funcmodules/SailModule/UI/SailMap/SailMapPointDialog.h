#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/SailRewardThingTable.h"
#include "engine/ui/Button.h"
#include "protocol/Ships.records.h"

// What a place on the sea map promises, before the ship leaves for it.
class SailMapPointDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::SailMapPointDialog; }

    void setData(const PelkoProtocol::Port& port, int pointId);

    // For the guide's arrows, on the screen; (0, 0) while hidden.
    engine::Point getBeginSailPos();

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void _onPressSail();

    uint32_t ship_ = 0;
    int pointId_ = 0;
    SailRewardThingTable* rewards_ = nullptr;
    engine::Weak<engine::Label> tfName, tfLeftTime, tfMoney, tfExp, tfHeart, tfSailMoney;
    engine::Weak<engine::Node> rewardsHolder;
    engine::Weak<engine::Button> btnSail;
};
