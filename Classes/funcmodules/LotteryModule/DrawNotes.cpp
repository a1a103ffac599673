/*
 * Keeps small numbers for each account: its draws by lottery and day, the pauses it may still
 * skip, and whether it pays with diamonds unasked. Every key contains the openId, so accounts on
 * one device don't share them.
 */
#include "Classes/funcmodules/LotteryModule/DrawNotes.h"

#include "Classes/framework/util/DailyNumber.h"
#include "data/player/DataManager.h"
#include "engine/device/Settings.h"

namespace {

constexpr int skipsADay = 7;

std::string openId() {
    return DataManager::getInstance()->openId;
}

DailyNumber drawsOf(int lotteryId) {
    // For openId "abc" and lottery 3 the keys are L-abc-3 and L-Date-abc-3.
    const std::string lottery = openId() + "-" + std::to_string(lotteryId);
    return {"L-" + lottery, "L-Date-" + lottery};
}

DailyNumber skips() {
    return {"NCD-" + openId(), "NCD-Date-" + openId(), skipsADay};
}

}  // namespace

int drawNotes::drawsToday(int lotteryId) {
    return drawsOf(lotteryId).get();
}

void drawNotes::countDraws(int lotteryId, int draws) {
    const DailyNumber number = drawsOf(lotteryId);
    number.set(number.get() + draws);
}

int drawNotes::skipsLeft() {
    return DataManager::getInstance()->getUserData()->isSuperMayor() ? skips().get() : 0;
}

// Call this only while skipsLeft() is above 0.
void drawNotes::takeSkip() {
    skips().set(skipsLeft() - 1);
}

bool drawNotes::paysWithDiamonds() {
    // The default of 1 means yes until the player turns it off.
    return engine::Settings::get().getInteger("L-Remind-" + openId(), 1) == 1;
}

void drawNotes::setPaysWithDiamonds(bool pays) {
    engine::Settings::get().setInteger("L-Remind-" + openId(), pays);
    engine::Settings::get().flush();
}
