// Whoever comes each day gets each day's reward, wherever on earth he lives.
#include <cstdlib>
#include <utility>

#include "Classes/funcmodules/ActivityModule/Activity.records.h"
#include "protocol/login/Login.records.h"
#include "server/Days.h"
#include "server/Days.records.h"
#include "server/Today.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

namespace {

// A whole number of days since 1970, and so midnight in UTC.
constexpr uint32_t someMidnight = 20'800 * server::secondsADay;  // UTC
// In such POSIX names the number is what is added to local time to get UTC: PST8 lies eight hours
// behind it, JST-9 nine hours ahead. Neither names a summer time, so the offset stays the same all
// year.
constexpr const char *losAngeles = "PST8", *tokyo = "JST-9";

}  // namespace

struct Days : AskedServer {
    // The zone belongs to the whole process, so it is put back for the tests that follow.
    ~Days() override { moveTo("UTC"); }

    static void moveTo(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }
    // Sets now so that a clock in the present zone shows this hour on that day, which is why
    // moveTo has to come first. In Tokyo at(1, 8) is 23:00 UTC of day 0. Negative hours reach into
    // the day before.
    void at(int day, int hourOnTheWall) {
        std::tm zone{};
        const std::time_t midnight = someMidnight;
        localtime_r(&midnight, &zone);
        now = static_cast<uint32_t>(midnight + day * int{server::secondsADay} + hourOnTheWall * 3600 -
                                    zone.tm_gmtoff);
    }
    // The days of both windows; 0 where nothing is to be had.
    std::pair<int, int> offered() {
        server::Call call = calling();
        BuildingAllInfo town;
        server::tellDailyRewards(call, town);
        const auto& [signedDays, day] = town.stSignInRewardInfo;
        // Bit day - 1 tells whether that day's reward has been taken: on day 3 with 0b111 the bit
        // is set, and the result is 0.
        return {town.bContinLoginDay, signedDays >> (day - 1) & 1 ? 0 : day};
    }
    // Returns what was offered before the taking, and fails if either reward is refused.
    std::pair<int, int> taken() {
        const auto found = offered();
        for (const int kind : {DRAW_REWARD_CONTINUOUS_LOGIN, DRAW_REWARD_SIGN_IN})
            EXPECT_EQ((tries<DrawReward_Request, DrawReward_Response>(kind, [](auto&) {})), 0);
        return found;
    }
};

TEST_F(Days, GoOnByOneWheneverOnThemThePlayerComes) {
    constexpr std::pair none(0, 0);
    for (const auto& [zone, hours] :
         {std::pair{losAngeles, std::pair{15, 17}}, std::pair{tokyo, std::pair{8, 10}}}) {
        player = server::Player("tester", 1);
        moveTo(zone);
        for (int day = 1; day <= 7; ++day) {
            // The hours lie on either side of midnight UTC. In Los Angeles 15:00 is 23:00 UTC and
            // 17:00 is 01:00 of the next day, so days counted in UTC would skip one between day 1
            // and day 2.
            at(day, day % 2 ? hours.first : hours.second);
            EXPECT_EQ(taken(), std::pair(day, day)) << zone;
            EXPECT_EQ(offered(), none) << zone << ", day " << day;
        }
    }
    // He flies from Tokyo to Los Angeles, and lives that date twice.
    moveTo(losAngeles);
    // Hour -6 is 18:00 on the sixth, already later than his last visit in Tokyo. The seventh has
    // been rewarded there and brings nothing more here.
    for (const int hour : {-6, 0, 23}) {
        at(7, hour);
        EXPECT_EQ(offered(), none) << hour << ":00";
    }
    at(8, 0);
    EXPECT_EQ(offered(), std::pair(1, 8)) << "after a whole row the next one begins";
}

// A clock was a year ahead while he played, and has been set right.
TEST_F(Days, GoOnInATownThatHasFallenBack) {
    at(365, 12);
    taken();
    for (int day = 1; day <= 3; ++day) {
        at(day, 12);
        server::Call call = calling();
        // Counting starts again at 1 instead of standing still until the wrong date is reached.
        EXPECT_EQ(taken(), std::pair(day, day));
        EXPECT_EQ(server::daysHere(call), day);
    }
}

// Days once ended at midnight UTC for everybody.
TEST_F(Days, OfATownStoredBeforeGoOn) {
    for (const char* const zone : {losAngeles, "UTC", tokyo}) {
        moveTo(zone);
        constexpr uint32_t today = someMidnight / server::secondsADay;
        player = server::Player("tester", 1);
        // Three days in a row up to today, with all three signed: bits 0 to 2 of dwSigned.
        player.state<LoginDays>() = {.dwFirst = today - 2,
                                     .dwLast = today,
                                     .bRun = 3,
                                     .bRunRewarded = 1,
                                     .dwSignInStart = today - 2,
                                     .dwSigned = 0b111};
        // Noon UTC is 4:00 in Los Angeles and 21:00 in Tokyo, so the date is the same in all three
        // zones.
        now = someMidnight + server::secondsADay / 2;
        server::Call call = calling();
        EXPECT_EQ(offered(), std::pair(0, 0)) << zone;
        EXPECT_EQ(server::daysHere(call), 3) << zone;
        now += server::secondsADay;
        // A new Call, because the first one was made before the clock moved.
        server::Call next = calling();
        EXPECT_EQ(offered(), std::pair(4, 4)) << zone;
        EXPECT_EQ(server::daysHere(next), 4) << zone << ": the goals of the first week";
    }
}
