#pragma once

#include "protocol/login/Login.records.h"
#include "server/Quests.h"

namespace server {

// At a login: how long he has been here, and whether he has named who invited him. A new day begins with it.
void tellDays(Call& call, PelkoProtocol::LoginResponse& told);
// What waits for him today: the reward for coming again, and the calendar's.
void tellDailyRewards(Call& call, PelkoProtocol::BuildingAllInfo& told);

// 1 on the first day.
int daysHere(Call& call);
// Work for the goals of the first week.
void countForGoals(Call& call, QuestWork work, int thing, int count);
// Called each day. What stands already counts for the goals. Once the week is over, rewards that weren't taken
// come by letter.
void keepGoals(Call& call);

// For journeys and tests.
void beginNextDay(Call& call);
void takeDailyRewards(Call& call);

}  // namespace server
