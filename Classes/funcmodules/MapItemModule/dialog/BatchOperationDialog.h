#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"

// Runs the player's own town with a few taps: each button does one thing for every building or vehicle that is
// ready for it.
class BatchOperationDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BatchOperationDialog; }

    void ShowDialog();

private:
    void _UpudateView();
    void lock(engine::Button* button, engine::Label* label, std::string_view reason);  // no reason: enabled

    void _OnPressHarvest();
    void _OnPressReplenishment();
    void _OnConfirmSupplyCallback(int result, engine::Object*);
    void _OnConfirmSupplyByGoldCallback(int result, engine::Object*);
    void _OnPressHelp();
    void _OnConfirmHelpCallback(int result, engine::Object*);
    void _OnPressSail();
    void _OnConfirmSailCallback(int result, engine::Object*);
    void _OnPressAward();
    void _OnPressFarm();
    void _OnPressHelpInfo();

    engine::Weak<engine::Button> btnHarvestsStart, btnGoodsStart, btnHelpStart, btnSailStart, btnHelp,
        btnAwardStart, btnFarmStart;
    engine::Weak<engine::Label> tfHarvestLevel, tfGoodsLevel, tfHelpLevel, tfSailLevel, tfAwardLevel, tfFarmLevel;

    // Buildings that wait for materials: those that the warehouse can supply, and the others with their price.
    std::vector<uint32_t> covered_, toBuy_;
    int price_ = 0;
};
