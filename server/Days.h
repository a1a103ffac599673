#pragma once

#include "protocol/login/Login.records.h"
#include "server/Quests.h"

namespace server {

// For the answer to a login: for how many days the player has been here, and whether he has named who invited him.
void tellDays(Call& call, PelkoProtocol::LoginResponse& told);
// For the town's data: the rewards that wait for the player today, for coming again and from the calendar.
void tellDailyRewards(Call& call, PelkoProtocol::BuildingAllInfo& told);

// 1 on the first day.
int daysHere(Call& call);
// Work for the goals of the first week.
void countForGoals(Call& call, QuestWork work, int thing, int count);
// Called each day. Buildings that stand already count for the goals. Once the week is over, rewards that weren't
// taken come by letter.
void keepGoals(Call& call);

// For journeys and tests.
void beginNextDay(Call& call);
void takeDailyRewards(Call& call);

}  // namespace server
