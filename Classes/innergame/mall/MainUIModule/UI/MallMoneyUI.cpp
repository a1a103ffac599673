#include "Classes/innergame/mall/MainUIModule/UI/MallMoneyUI.h"

const LayoutBinding MallMoneyUI::layout{
    "baseValueLayer",
    "UI/MainUI/baseValue.ccbi",
    {extraMember<&MallMoneyUI::goldGroup>("goldGroup"), member<&MallMoneyUI::greenGroup>("greenGroup")},
    {},
    &MoneyUI::layout};

void MallMoneyUI::_initUI() {
    MoneyUI::_initUI();
    greenGroup->setVisible(false);
    // The gold takes the place of the green points, beside the other currencies.
    const float end = greenGroup->position().x + greenGroup->contentSize().width;
    goldGroup->setPosition({end - goldGroup->contentSize().width, goldGroup->position().y});
}
