/*
 * Fills and opens the two padlock tips, each a single shared instance. The button tip keeps the
 * price it was shown with, and a press compares the player's gold with it before the map manager
 * sends the request. The text tip just puts a fixed title over the caller's text.
 */
#include "Classes/innergame/mall/MapItemModule/tip/MallLockTips.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Singleton.h"

namespace {

constexpr int textTitle = 395, textTooExpensive = 399;

}  // namespace

const LayoutBinding MallLockBtnTip::layout{
    "mallExpandEnableLayer",
    "UI/InnerGame/Tip/mallExpandEnableTip.ccbi",
    {member<&MallLockBtnTip::tfTitle>("tfTitle"), member<&MallLockBtnTip::tfContent>("tfContent"),
     member<&MallLockBtnTip::tfMoney>("tfMoney"), extraMember<&MallLockBtnTip::tail>("tail")},
    {button<&MallLockBtnTip::_onPressUnlock>("pressUnlock"),
     callFunction<&MallLockBtnTip::onAniClose>("quitAniEnd")}};

MallLockBtnTip* MallLockBtnTip::getInstance() {
    return singleton<MallLockBtnTip>(&MallLockBtnTip::init);
}

void MallLockBtnTip::show(int area, int price) {
    price_ = price;
    tfTitle->setText(gameText(textTitle));
    tfContent->setText(gameText(texts::roomForTiles, {area}));
    tfMoney->setText(std::to_string(price));
    _beforeShow();
}

void MallLockBtnTip::_onPressUnlock() {
    close();
    // Gold equal to the price is enough. Nothing is deducted here: the press either sends the
    // request or shows a message.
    if (player()->getGoldCoin() >= price_) {
        mallMap()->sendMallExpandReq();
    } else {
        tell(textTooExpensive);
    }
}

MallLockTxtTip* MallLockTxtTip::getInstance() {
    return singleton<MallLockTxtTip>(&MallLockTxtTip::init);
}

void MallLockTxtTip::show(std::string_view text) {
    show(gameText(textTitle), text);
}
