#include "Classes/funcmodules/TipModule/NumberSignal.h"

#include "Classes/framework/UIComponent/LayoutUI.h"

const LayoutBinding NumberSignal::layout{
    "numberTipLayer",
    "UI/Panel/common/numberTip.ccbi",
    {member<&NumberSignal::redBg>("redBg"), member<&NumberSignal::GreyBg>("GreyBg"),
     member<&NumberSignal::tfNumber>("tfNumber")},
    {}};

bool NumberSignal::init() {
    LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (!root) return false;
    addChild(root);
    SetNumber(0);
    return Layer::init();
}

void NumberSignal::SetNumber(int number) {
    number_ = number;
    if (redBg) redBg->setVisible(number > 0);
    if (GreyBg) GreyBg->setVisible(number <= 0);
    if (tfNumber) tfNumber->setText(std::to_string(number));
}
