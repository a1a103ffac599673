/*
 * Fills the tip with a title and a text and fits its height to them, working upwards from the
 * text, before it is shown.
 */
#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"

#include "engine/core/Singleton.h"

namespace {

constexpr float gap = 4, margin = 12;

}  // namespace

const LayoutBinding ParkingItemTxtTip::layout{
    "ParkingLockTipLayer",
    "UI/InnerGame/Tip/ParkingLockTip.ccbi",
    {extraMember<&ParkingItemTxtTip::panel>("panel"), member<&ParkingItemTxtTip::tfTitle>("tfTitle"),
     member<&ParkingItemTxtTip::tfInfo>("tfInfo"), extraMember<&ParkingItemTxtTip::tail>("tail")},
    {callFunction<&ParkingItemTxtTip::onAniClose>("quitAniEnd")}};

ParkingItemTxtTip* ParkingItemTxtTip::getInstance() {
    return singleton<ParkingItemTxtTip>(&ParkingItemTxtTip::init);
}

void ParkingItemTxtTip::show(std::string_view title, std::string_view info) {
    tfTitle->setText(title);
    tfInfo->setText(info);
    // The tip is as high as its text.
    tfTitle->setPosition({tfTitle->position().x, tfInfo->position().y + tfInfo->contentSize().height + gap});
    // Uses the title's new place, so it must follow the line above. A text at 20 with height 40
    // puts the title at 64; with a title 24 high, the panel becomes 64 + 24 + 12 = 100.
    const float height = tfTitle->position().y + tfTitle->contentSize().height + margin;
    panel->setContentSize({panel->contentSize().width, height});
    _beforeShow();
}
