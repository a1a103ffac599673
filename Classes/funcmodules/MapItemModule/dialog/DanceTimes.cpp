/*
 * Keeps the rules for buying dances in one place for the stage dialogs: the daily limit, the price
 * and the widgets that show them.
 */
#include "Classes/funcmodules/MapItemModule/dialog/DanceTimes.h"

#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/DailyLimits.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/TimesLimitConfigData.h"

bool DanceTimes::isForSale() {
    // With a limit of 5, a fifth purchase is possible after four, but no sixth.
    return player()->getDanceBuyTimes() <
           config<TimesLimitConfigData>().getBuyTimesLimitByType(dailyLimits::dancing);
}

int DanceTimes::price() {
    return player()->getDanceTimesCost();
}

void DanceTimes::buyOne() {
    constexpr int buyOneMore = 177;
    // Once the limit is reached, 0 is passed instead of the price.
    askForOneMore(buyOneMore, {BASEINFO_TYPE_DIAMOND, isForSale() ? price() : 0},
                  [] { stage()->SendBuyDancingTimeRequest(0, 0); });
}

void DanceTimes::show(engine::Label* times, engine::Label* price, engine::Node* buy, engine::Node* soldOut) {
    times->setText(std::to_string(player()->getDanceTimes()));
    price->setText(std::to_string(DanceTimes::price()));
    buy->setVisible(isForSale());
    soldOut->setVisible(!isForSale());
}
