/*
 * Shows a number on a badge that is red above 0 and grey otherwise.
 */
#include "Classes/funcmodules/TipModule/NumberSignal.h"

#include "Classes/framework/UIComponent/LayoutUI.h"

const LayoutBinding NumberSignal::layout{
    "numberTipLayer",
    "UI/Panel/common/numberTip.ccbi",
    {member<&NumberSignal::redBg>("redBg"), member<&NumberSignal::GreyBg>("GreyBg"),
     member<&NumberSignal::tfNumber>("tfNumber")},
    {}};

bool NumberSignal::init() {
    if (LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this)) addChild(root);
    // Comes after the layout is created, as it writes to the layout's nodes.
    SetNumber(0);
    return Layer::init();
}

// Uses the holder's first child again if that is a badge, so repeated calls don't pile them up. A
// holder for badges should therefore have no other first child.
void NumberSignal::showIn(engine::Node* holder, int number) {
    if (!holder) return;
    auto* badge =
        holder->children().empty() ? nullptr : dynamic_cast<NumberSignal*>(holder->children().front().get());
    if (!badge) {
        badge = create();
        holder->addChild(badge);
    }
    badge->SetNumber(number);
}

void NumberSignal::SetNumber(int number) {
    redBg->setVisible(number > 0);
    GreyBg->setVisible(number <= 0);
    tfNumber->setText(std::to_string(number));
}
