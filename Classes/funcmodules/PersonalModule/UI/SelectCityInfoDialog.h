#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "engine/draw/Label.h"

std::string nameOfCity(int areaId);  // "Coast Sunny Bay"; empty for none

// The player's city. The first choice is free, a change costs diamonds.
class SelectCityInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::SelectCityInfoDialog; }
    void UpdateDialog();  // called when another city was picked

protected:
    void _beforeShow() override;
    void _beforeClose() override;
    void _afterClose() override;

private:
    void choose();
    void _onBtnSelectCity();
    void _onBtnOK();
    void _pressBtnModify();

    engine::Weak<engine::Node> selectCityContent, selectCityTips, ReviseLayer, btnOk, btnRevise;
    engine::Weak<engine::Label> cityName, tfNumber;
    int area_ = 0;
};
