#include "Classes/funcmodules/MapItemModule/ParkingItemTxtTip.h"

#include "Classes/framework/Singleton.h"

const LayoutBinding ParkingItemTxtTip::layout{
    "ParkingLockTipLayer",
    "UI/InnerGame/Tip/ParkingLockTip.ccbi",
    {member<&ParkingItemTxtTip::tfTitle>("tfTitle"), member<&ParkingItemTxtTip::tfInfo>("tfInfo")},
    {callFunction<&ParkingItemTxtTip::onAniClose>("quitAniEnd")}};

ParkingItemTxtTip* ParkingItemTxtTip::getInstance() {
    return singleton<ParkingItemTxtTip>(&ParkingItemTxtTip::init);
}

void ParkingItemTxtTip::show(std::string_view title, std::string_view info) {
    tfTitle->setText(title);
    tfInfo->setText(info);
    _beforeShow();
}
