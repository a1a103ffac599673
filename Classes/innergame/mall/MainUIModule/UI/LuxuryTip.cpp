/*
 * Shows the luxury figures of the mall on screen and the bonuses that its highest luxury level
 * brings. Opening the tip sends a request for prosperity and draws the figures already held; while
 * it is open, each prosperityValueChange event draws them again. The listener is added before
 * showing and removed after closing, so the two overrides have to stay a pair.
 */
#include "Classes/innergame/mall/MainUIModule/UI/LuxuryTip.h"

#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

const LayoutBinding LuxuryTip::layout{
    "mallMainUI_luxTip_layer",
    "mall/UI/InnerGame/Tip/mallMainUI_luxTip.ccbi",
    {member<&LuxuryTip::tfCurrent>("tfCurrent"), member<&LuxuryTip::tfMax>("tfMax"),
     member<&LuxuryTip::tfLevel>("tfLevel"), member<&LuxuryTip::tfExpAdd>("tfExpAdd"),
     member<&LuxuryTip::tfLuxpAdd>("tfLuxpAdd"), member<&LuxuryTip::tfProsAdd>("tfProsAdd")},
    {},
    &DefaultTip::layout};

LuxuryTip* LuxuryTip::getInstance() {
    return singleton<LuxuryTip>(&DefaultTip::init);
}

void LuxuryTip::show(engine::Node* anchor, bool) {
    constexpr int textWhat = 453;
    showAt(anchor);
    DataManager::getInstance()->SendProsperityRequest(UserData::g_UserId);
    infoTf->setText(gameText(textWhat));
    update();
}

void LuxuryTip::update() {
    constexpr int prosperityOfLuxury = 274;
    const auto* mall = malls()->getMallData()->getMyMallBaseInfoByID(malls()->getCurMallID());
    // Without data for the current mall the labels keep their former texts.
    if (!mall) return;
    tfCurrent->setText(std::to_string(mall->iCurrentLuxury));
    tfMax->setText(std::to_string(mall->iHistoryMaxLuxury));
    tfLevel->setText(std::to_string(mall->iHistoryMaxLuxuryLevel));
    // Widened to 64 bits before multiplying and divided last: a parameter of 50 and a maximum
    // luxury of 250 give 12500 / 100 = 125, and any fraction is dropped.
    tfProsAdd->setText(std::to_string(int64_t{gameParameter(prosperityOfLuxury)} * mall->iHistoryMaxLuxury / 100));
    const auto* bonus = config<MallConfigData>().GetLuxuryConfigByLevel(mall->iHistoryMaxLuxuryLevel);
    tfExpAdd->setText(engine::formatText("%d%%", {bonus ? bonus->wExpBonus : 0}));
    tfLuxpAdd->setText(engine::formatText("%d%%", {bonus ? bonus->wLuxuryBonus : 0}));
}

void LuxuryTip::_beforeShow() {
    DefaultTip::_beforeShow();
    EventDispacher::getInstance()->addEvent(this, {this, &LuxuryTip::update}, "prosperityValueChange");
}

void LuxuryTip::_afterClose() {
    DefaultTip::_afterClose();
    EventDispacher::getInstance()->removeEvent(this, "prosperityValueChange");
}
