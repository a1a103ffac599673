#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "platform/JavaBridge.h"

namespace {

enum { dailyOn = 80, dailyLevel = 81, dailyTime = 82, absenceOn = 83, absenceTime = 84 };  // numbers of parameters
constexpr int dailyText = 131, absenceText = 132;
constexpr int minute = 60, day = 86400;

// Seconds until the next daily reminder, whose time of day is a parameter. For experienced players it is at least
// a day away.
int untilDailyReminder(int now, int level) {
    const int time = gameParameter(dailyTime);
    if (level <= gameParameter(dailyLevel)) return time - time % minute - now + day;
    return time - now + (time >= now ? day : 2 * day);
}

void remind(int textId, std::string_view name, int seconds) {
    AddNotification(gameText(textId, {name}), seconds);
}

}  // namespace

void LoginMgr::addNotify() {
    const auto* const self = dataManager()->getPlayerPlatformData()->getClientPlayerInfo(UserData::g_UserId);
    std::tm time{};
    if (!self || !engine::Clock::local(engine::Clock::seconds(), time)) return;

    const int now = time.tm_hour * 3600 + time.tm_min * minute + time.tm_sec;
    if (gameParameter(dailyOn) == 1) {
        remind(dailyText, self->szRoleName, untilDailyReminder(now, dataManager()->getUserData()->getCurLevel()));
    }
    if (gameParameter(absenceOn) == 1) {
        remind(absenceText, self->szRoleName, gameParameter(absenceTime) - now + 4 * day);
    }
}
