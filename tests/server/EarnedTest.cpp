// What somebody has earned isn't lost when its time ends.
#include <functional>
#include <map>

#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "Classes/funcmodules/MedalModule/Medal.records.h"
#include "Classes/funcmodules/PersonalModule/Person.records.h"
#include "Classes/funcmodules/QuestModule/Quest.records.h"
#include "Classes/funcmodules/SailModule/Sail.records.h"
#include "Classes/funcmodules/SevenGoalModule/SevenGoal.records.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"
#include "Classes/funcmodules/TradeModule/Stall.records.h"
#include "Classes/funcmodules/WishlistModule/Wishlist.records.h"
#include "protocol/login/Login.records.h"
#include "protocol/town/Dancing.records.h"
#include "server/Airport.h"
#include "server/Attributes.h"
#include "server/Days.h"
#include "server/Guild.h"
#include "server/Mail.h"
#include "server/Medals.h"
#include "server/People.h"
#include "server/Quests.h"
#include "server/Tables.h"
#include "server/Today.h"
#include "server/Town.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;
using server::QuestWork;

namespace {

constexpr uint32_t aDay = 24 * 3600;
constexpr int wheat = 211001, note = 218001;

// A player who earns something and then doesn't collect it. Tests let time pass either with wait,
// while he plays, or with stayAway, while the game is closed, and then look at what came by
// letter.
struct LateMayor : AskingPlayer {
    // Rounds down to midnight UTC and adds a third of a day, so it is 8:00. The short waits of a
    // test then don't run into the next day by chance.
    LateMayor() { now = now / aDay * aDay + aDay / 3; }

    // Ends with five seconds of waiting, so a login moves the clock a little. Tests that need an
    // exact time must allow for it.
    void logIn() {
        ask<Loginout_Request, Loginout_Response>(LOGINOUT_LOGIN, [](auto&) {});
        wait(5);
    }
    Quest_Response quest(int command, int id = 0) {
        return ask<Quest_Request, Quest_Response>(
            command, [=](Quest_Request& body) { body.stRequestParam.iCompleteQuestID = id; });
    }
    // He closes the game, and nothing happens before his eyes.
    void stayAway(uint32_t seconds) {
        // What was due is dropped and the clock jumps at once. Whatever would have happened
        // meanwhile has to be made up for by the server when he returns.
        due.clear();
        now += seconds;
    }
    std::map<int, int> leftBehind() { return broughtBy(server::MailKind::leftBehind); }
    // What letters of this kind bring.
    std::map<int, int> broughtBy(server::MailKind kind) {
        // Asks as the game does, so what the server sends on this occasion is counted too. Amounts
        // add up over letters: 400 gold in one and 500 in another give 900. Without letters of
        // this kind the map is empty.
        const auto& answer = ask<Mail_Request, Mail_Response>(MAIL_FETCH, [](auto&) {});
        const MailList& letters = answer.stResponseParam.stFetchMailRsp.stMailList;
        std::map<int, int> things;
        for (const Mail& letter : std::span(letters.astMail, letters.bNumber)) {
            if (letter.wType != static_cast<int>(kind)) continue;
            for (const Item& item : std::span(letter.astItem, letter.bNumber))
                things[item.iItemID] += item.iItemNumber;
        }
        return things;
    }
};

// Reports 100 diamonds as spent in one go, without buying anything.
void spendDiamonds(LateMayor& mayor) {
    server::Call call = mayor.calling();
    server::movedDiamonds(call, server::DiamondsWay::spent, 100);
}

void helpFriends(LateMayor& mayor) {
    server::Call call = mayor.calling();
    server::Today(call).count(server::Daily::helpWithParking, 3);
}

// Twelve wheat in one piece of work reach a goal of the first day, whose reward is 400 gold in the
// cases below.
void harvestOnFirstDay(LateMayor& mayor) {
    server::Call call = mayor.calling();
    server::didWork(call, QuestWork::harvest, wheat, 12);
}

// Its own reward is more than one letter holds.
void finishFirstDay(LateMayor& mayor) {
    harvestOnFirstDay(mayor);
    // The harvest above has finished its own goal, which therefore isn't open any more and keeps
    // its reward. The open ones are marked as rewarded in the stored state itself, so their
    // rewards never appear in what the test counts.
    GoalInfo& day = mayor.player.state<FetchSevenGoalRsp>().astGoalInfo[0];
    for (SubGoalInfo& goal : std::span(day.astSubGoalInfo, day.wNumber))
        if (goal.bStatus == SEVEN_GOAL_OPEN) goal.bStatus = SEVEN_GOAL_REWARDED;
    // Changing the state doesn't tell the server anything. This second harvest makes it look at
    // the day again.
    harvestOnFirstDay(mayor);  // now the day is whole
}

// Joins the first guild of the list and hands in five wheat for its task. The reward for it is
// left uncollected.
void workForGuild(LateMayor& mayor) {
    server::Call call = mayor.calling();
    server::joinGuild(call, server::guildsOf(call).astGuild[0].stGuild.stGuildInfo.ullGuildUid);
    const int result = mayor.tries<GuildCS_Request, GuildCS_Response>(GUILD_TASK_SUBMIT, [](auto& body) {
        body.stRequest.stTaskSubmitGuildCSReq = {.iTaskId = 1, .iTargetItemId = wheat, .dwTargetItemCount = 5};
    });
    EXPECT_EQ(result, 0);
}

// Quits with the reward still waiting. It must reach him all the same, though he has no guild to
// collect it in.
void workForGuildAndLeave(LateMayor& mayor) {
    workForGuild(mayor);
    EXPECT_EQ((mayor.tries<GuildCS_Request, GuildCS_Response>(GUILD_QUIT, [](auto&) {})), 0);
}

// The days' quests that have been begun, with what is done of each.
std::map<int, int> seriesOf(const Quest_Response& answer) {
    const QuestProgressList& list = answer.stResponseParam.stFetchQuestInfo.stQuestProgressList;
    std::map<int, int> series;
    for (const QuestProgress& quest : std::span(list.astQuestProgress, list.bQuestNumber)) {
        // Quests with no time left to show aren't the days' quests and are left out. For the
        // others the map holds the progress of their first step.
        if (!quest.iLeftTime) continue;
        EXPECT_LE(quest.iLeftTime, static_cast<int>(aDay));
        series[quest.iQuestID] = quest.astNodeProgress[0].iBigProgressValue;
    }
    return series;
}

// Returns what he wishes for.
int makeAWish(LateMayor& mayor) {
    // Wishes for the first thing of the wish table, which makes the choice the same in each run.
    const int thing = server::tables().wishes.getWishLibInfos().front().iCommodityID;
    mayor.ask<Wish_Request, Wish_Response>(WISH_ADD, [=](auto& body) {
        AddWish_Request& list = body.stRequestParam.stAddWish_Request;
        list.wNumber = 1;
        list.astWishInfoList[0].iCommodityID = thing;
    });
    return thing;
}

}  // namespace

TEST(Earned, RewardsComeByLetterOnceTheirTimeIsOver) {
    // A case names its reward, how it is earned, and for how many days it can still be collected
    // by hand. The reward is the sum over all letters, so it doesn't matter how many carry it.
    const struct {
        const char* what;
        std::function<void(LateMayor&)> earn;
        uint32_t days;  // that it can be collected for, at least
        std::map<int, int> reward;
    } cases[] = {
        {"for spending", spendDiamonds, 2, {{server::diamonds, 20}, {wheat, 10}}},
        {"of the first week", harvestOnFirstDay, 2, {{server::gold, 400}}},
        {"of a whole day", finishFirstDay, 2, {{server::gold, 400 + 500}, {server::diamonds, 2}, {note, 3}}},
        {"for help", helpFriends, 0, {{server::carPaint, 2}}},
        {"of the guild's task", workForGuild, 2, {{server::gold, 200}, {server::experience, 10}}},
        {"of a guild that he left", workForGuildAndLeave, 2, {{server::gold, 200}, {server::experience, 10}}}};
    for (const auto& [what, earn, days, reward] : cases) {
        // A new player for each case, so that no reward of one shows up in the next.
        LateMayor mayor;
        mayor.logIn();
        earn(mayor);
        // For help with parking the number is 0, so no time passes and the check is made right
        // after the deed.
        mayor.wait(days * aDay);
        EXPECT_TRUE(mayor.leftBehind().empty()) << what << ": it can still be collected";
        // The second round must show the same sum as the first. A reward sent twice would double
        // it.
        for (int week = 1; week <= 2; ++week) {
            mayor.wait(7 * aDay);
            mayor.logIn();
            // Looking at these quests, and below at the guild's tasks, gives the server further
            // occasions to send the reward. None of them may send it again.
            mayor.quest(QUEST_FETCH_DISCOUNT);
            server::Call call = mayor.calling();
            // Whoever has left his guild isn't in one now, so the tasks are fetched for members
            // only.
            if (server::guildOf(call, mayor.player.uid()))
                mayor.ask<GuildCS_Request, GuildCS_Response>(GUILD_TASK_FETCH, [](auto&) {});
            EXPECT_EQ(mayor.leftBehind(), reward) << what << ", after week " << week;
        }
    }
}

// A new plane makes the server look at the new day, and so yesterday's reward comes in the middle of it.
TEST(Earned, ALetterIsTakenOnceThoughAnotherOneComesMeanwhile) {
    LateMayor mayor;
    mayor.logIn();
    helpFriends(mayor);
    server::Call call = mayor.calling();
    server::sendMail(call, server::MailKind::townHall, 0, {{120001, 1}});
    // This letter is the only one so far, as the reward for helping comes on the next day. Its
    // index is kept because the letter has to be found again after another has joined it.
    const uint32_t letter = mayor.ask<Mail_Request, Mail_Response>(MAIL_FETCH, [](auto&) {})
                                .stResponseParam.stFetchMailRsp.stMailList.astMail[0]
                                .dwIndex;
    // Deleting a letter is also what takes the things in it.
    const auto take = [&] {
        return mayor.tries<Mail_Request, Mail_Response>(
            MAIL_DELETE, [=](auto& body) { body.stRequestParam.stDelMailReq.dwIndex = letter; });
    };
    // Only the clock moves, without a wait or a login, so it is the taking itself that first meets
    // the new day.
    mayor.now += aDay;
    EXPECT_EQ(take(), 0);
    // The letter has gone with the first try. Were the wrong one removed when the other came, this
    // would succeed and bring the plane twice.
    EXPECT_NE(take(), 0);
    EXPECT_EQ(mayor.leftBehind(), (std::map<int, int>{{server::carPaint, 2}}));
}

TEST(Earned, OneLetterHoldsWhatNeighboursPayWhileHeIsAway) {
    constexpr int price = 12;
    LateMayor mayor;
    mayor.logIn();
    server::Call call = mayor.calling();
    // Ten wheat are enough for all offers of this test: 2, 3, 1 and 1.
    server::Belongings(call).add(wheat, 10);
    const auto offer = [&mayor](uint16_t count) {
        const auto wheatFor = [count](auto& body) {
            body.stRequestParam.stOnShelf = {.iID = wheat, .wNumber = count, .dwPrice = price};
        };
        EXPECT_EQ((mayor.tries<Exchange_Request, Exchange_Response>(STALL_ON_SHELF, wheatFor)), 0);
    };
    // Six hours away, then a login. The stall and the dancing are opened before the letters are
    // read, so a second payment from either would show in the sum.
    const auto comeBack = [&mayor] {
        mayor.stayAway(aDay / 4);
        mayor.logIn();
        mayor.ask<Exchange_Request, Exchange_Response>(
            STALL_FETCH, [&](auto& body) { body.stRequestParam.stFetchStall.ullOwnerUid = mayor.player.uid(); });
        mayor.ask<Dancing_Request, Dancing_Response>(DANCING_FETCH, [](auto&) {});
        return mayor.broughtBy(server::MailKind::earnedAway);
    };
    const int gold = mayor.own(server::gold);
    offer(2);
    offer(3);
    // Both offers are sold while he is away: 2 and 3 pieces at 12 make 60 gold.
    EXPECT_EQ(comeBack(), (std::map<int, int>{{server::gold, 5 * price}}));
    offer(1);
    const auto toMia = [](auto& body) {
        body.stDancingRequest.stDancingRequestDancing.ullUid = server::personWithOpenId("mia")->uid;
    };
    EXPECT_EQ((mayor.tries<Dancing_Request, Dancing_Response>(DANCING_DANCE, toMia)), 0);
    // The first 60 gold still lie in the letter and one more piece adds 12. That makes 72, and the
    // dance has to bring it above that.
    EXPECT_GT(comeBack().at(server::gold), 6 * price) << "for the dance, too";
    const auto& letters =
        mayor.ask<Mail_Request, Mail_Response>(MAIL_FETCH, [](auto&) {}).stResponseParam.stFetchMailRsp.stMailList;
    // The later earnings were added to the letter that was there and didn't come in another.
    EXPECT_EQ(std::ranges::count(std::span(letters.astMail, letters.bNumber),
                                 static_cast<int>(server::MailKind::earnedAway), &Mail::wType),
              1);
    // What he owns is unchanged, because the money waits in the letter until he takes it.
    EXPECT_EQ(mayor.own(server::gold), gold);

    // The same sale while he plays goes straight to his gold, without a letter.
    offer(1);
    mayor.wait(60);
    EXPECT_EQ(mayor.own(server::gold), gold + price) << "he is there, and sees it come";
}

// It may end while he is away, or while he plays and doesn't look at it.
TEST(Earned, ResearchBringsItsExperienceOnceWithoutBeingAskedFor) {
    constexpr int highLevel = 50;
    const tagSciTech_Client& subject = *server::tables().technologies.getSciTechCfgByIdx(0);
    const auto seconds = static_cast<uint32_t>(subject.iHours) * 3600;
    // Once the research ends a second before he returns; once he returns halfway and it ends while
    // he plays.
    for (const uint32_t away : {seconds + 1, seconds / 2}) {
        LateMayor mayor;
        mayor.logIn();
        // A high level and plenty of gold, so that neither stands in the way of the research.
        server::attribute(mayor.player, server::level) = highLevel;
        server::attribute(mayor.player, server::gold) = 1'000'000;
        const auto study = [&](auto& body) {
            body.stRequestParam.stResearch = {.iId = subject.iID, .dwEndTime = 1};
        };
        EXPECT_EQ((mayor.tries<Business_SciTech_Request, Business_SciTech_Response>(SCI_TECH_RESEARCH, study)), 0);
        const int before = mayor.own(server::experience);
        mayor.stayAway(away);
        mayor.logIn();
        mayor.logIn();  // the line was broken
        // After this wait the research is over in both cases, without his having looked at it.
        mayor.wait(seconds);
        // Each hour of research is worth 30 experience, so one of two hours would bring 60. The
        // two logins and the wait together may pay it just once.
        EXPECT_EQ(mayor.own(server::experience) - before, subject.iHours * 30) << away;
        // Looking at the research afterwards is the usual occasion to be paid, and must add
        // nothing now.
        mayor.ask<Business_SciTech_Request, Business_SciTech_Response>(SCI_TECH_FETCH, [](auto&) {});
        EXPECT_EQ(mayor.own(server::experience) - before, subject.iHours * 30) << away;
    }
}

TEST(Earned, TheGuildsStagesPayForDaysOnWhichHeWasAway) {
    // Logs in on the given days, counted from a Monday, and returns what the guild's letters
    // brought. Each call has a player of its own, so the results can be compared.
    const auto boxesOf = [](std::vector<int> days) {
        LateMayor mayor;
        while (server::dayOfWeek(mayor.now)) mayor.now += aDay;
        // The loop above stops where dayOfWeek gives 0, the first day of the week.
        const uint32_t monday = mayor.now;
        mayor.logIn();
        server::Call call = mayor.calling();
        server::putIntoGuild(call, "Harbour");
        for (const int day : days) {
            // Counted from that Monday and not from the last login, whose seconds would otherwise
            // add up. For the second 9 the clock steps back over them, so he logs in twice at the
            // same time.
            mayor.stayAway(monday + static_cast<uint32_t>(day) * aDay - mayor.now);
            mayor.logIn();
        }
        return mayor.broughtBy(server::MailKind::guildTask);
    };
    const auto boxes = boxesOf({1, 2, 3, 4, 5, 6, 7});
    EXPECT_FALSE(boxes.empty());
    // Day 7 is the Monday after. Two logins must bring as much as coming daily.
    EXPECT_EQ(boxesOf({3, 7}), boxes);
    // Coming two days later changes nothing, and a second login on that day doesn't pay again.
    EXPECT_EQ(boxesOf({3, 9, 9}), boxes);
}

TEST(Earned, AFleetThatIsBackMarksTheWayToTheGuild) {
    // Remembers whether the way to the guild is marked, as the game would show it. A notice about
    // his own guild sets the mark or takes it away; one about news can only set it.
    struct Captain : LateMayor {
        void told(const CSMSG& notice) override {
            if (notice.stHead.wMsgID != GuildCS_Response::messageId) return;
            const auto& body = notice.body<GuildCS_Response>();
            if (body.bCommand == GUILD_NOTIFY_OWN_GUILD)
                isMarked = body.stResponse.stNotifyGuildInfoCSRsp.bHaveNewMsg;
            if (body.bCommand == GUILD_NOTIFY_NEWS) isMarked = true;
        }
        bool isMarked = false;
    } mayor;
    mayor.logIn();
    server::Call call = mayor.calling();
    server::putIntoGuild(call, "Harbour");
    EXPECT_EQ((mayor.tries<Sail_Request, Sail_Response>(SAIL_GUILD_ENROLL, [](auto&) {})), 0);
    mayor.wait(60);
    // The fleet is still at sea after one minute and back before the second is over.
    EXPECT_FALSE(mayor.isMarked);
    mayor.wait(60);
    EXPECT_TRUE(mayor.isMarked) << "he has gone home, and plays on";
    // Reset by hand, so that the next check sees a new notice and not the old one.
    mayor.isMarked = false;
    // Unlike GUILD_QUIT this doesn't end his membership; he merely leaves the guild's park.
    mayor.ask<GuildCS_Request, GuildCS_Response>(GUILD_LEAVE, [](auto&) {});
    EXPECT_FALSE(mayor.isMarked) << "he is still in the park, whose HUD would take the mark away";
    // The mark comes a second later, once he is out of the park.
    mayor.wait(1);
    EXPECT_TRUE(mayor.isMarked);
    mayor.isMarked = false;
    // The notices of that day are dropped while he is away, so the login has to bring the mark
    // again.
    mayor.stayAway(aDay);
    mayor.logIn();
    EXPECT_TRUE(mayor.isMarked);
}

// Whoever plays on Saturdays alone can't buy or spend enough in a week.
TEST(Earned, ATaskForSpendingGoesOnUntilItIsDone) {
    LateMayor mayor;
    mayor.logIn();
    for (int week = 0; week < 5; ++week) {
        server::Call call = mayor.calling();
        // Twenty diamonds a week reach 100 in the fifth week, as much as spendDiamonds reports at
        // once.
        server::movedDiamonds(call, server::DiamondsWay::spent, 20);
        mayor.stayAway(7 * aDay);
        mayor.logIn();
        mayor.quest(QUEST_FETCH_DISCOUNT);
        // Weeks count from 0, so the reward comes after the fifth. Its two entries are diamonds
        // and wheat, and before that nothing may come.
        EXPECT_EQ(mayor.leftBehind().size(), week == 4 ? 2u : 0u) << "after week " << week;
    }
}

// His own midnight ends the week, hours before or after the one at which the server sends what is left.
TEST(Earned, TheFirstWeeksRewardsComeOnceItsWindowSaysThatItIsOver) {
    LateMayor mayor;
    mayor.logIn();
    harvestOnFirstDay(mayor);
    // He begins on day 1, so six days on it is day 7, when the window is still open, and one more
    // makes day 8.
    for (const auto& [day, reward] : {std::pair{7, std::map<int, int>{}}, {8, {{server::gold, 400}}}}) {
        mayor.now += day == 7 ? 6 * aDay : aDay;
        // The clock was moved without a wait or a login, so this request has to notice the new day
        // and send the letter.
        const auto& answer = mayor.ask<SevenGoal_Request, SevenGoal_Response>(SEVEN_GOAL_FETCH, [](auto&) {});
        EXPECT_EQ(answer.stResponseParam.stFetchSevenGoalRsp.dwRegistedDays, static_cast<uint32_t>(day));
        EXPECT_EQ(mayor.leftBehind(), reward) << "day " << day;
    }
}

TEST(Earned, TheDaysQuestGoesOnUntilItIsDoneAndThenWaits) {
    LateMayor mayor;
    // Does the first step of a quest count times and returns how often it is needed in all,
    // whatever has been done before.
    const auto work = [&mayor](int questId, int count) {
        const tagQuestNode& node = server::tables().quests.GetQuestCfgByID(questId)->astNode[0];
        server::Call call = mayor.calling();
        for (int i = 0; i < count; ++i)
            server::didWork(call, static_cast<QuestWork>(node.wNodeType), node.iItemID);
        return node.iNeedNum;
    };
    const auto begun = seriesOf(mayor.quest(QUEST_FETCH));
    ASSERT_EQ(begun.size(), 1u);
    const int first = begun.begin()->first, need = work(first, 1);
    // If a single piece of work were enough, the quest would be done at once and there would be
    // nothing to carry over.
    ASSERT_GT(need, 1);

    mayor.wait(aDay);
    // On the next day the same quest is there with its one piece of work, and no second one has
    // joined it.
    EXPECT_EQ(seriesOf(mayor.quest(QUEST_FETCH)), (std::map<int, int>{{first, 1}}));
    work(first, need - 1);

    mayor.wait(aDay);
    // Now that the first is done, a new one begins beside it, while the first waits for its reward
    // to be taken.
    const auto both = seriesOf(mayor.quest(QUEST_FETCH));
    EXPECT_EQ(both.size(), 2u) << "yesterday's keeps nobody from today's";
    EXPECT_EQ(both.at(first), need);
    EXPECT_EQ(mayor.quest(QUEST_COMPLETE, first).wResult, 0);
    // Taking the reward removes the finished quest and leaves today's.
    EXPECT_EQ(seriesOf(mayor.quest(QUEST_FETCH)).size(), 1u);
}

TEST(Earned, EachFifthLevelBringsAVehicle) {
    constexpr int car = 100010, ship = 110003;
    LateMayor mayor;
    server::Call call = mayor.calling();
    while (mayor.own(server::level) < 10) server::give(call, server::experience, 100);
    // On the way to level 10 he passes level 5 as well, so there are two vehicles, a car and a
    // ship, each of them once.
    EXPECT_EQ(mayor.broughtBy(server::MailKind::newLevel), (std::map<int, int>{{car, 1}, {ship, 1}}));
}

// He may never have built that workshop, or have sold it.
TEST(Earned, TheDaysQuestAsksForNoGoodsThatNothingInTownMakes) {
    constexpr int stackLogs = 300818, next = stackLogs + 1;
    constexpr uint32_t woodYard = 530010;
    LateMayor mayor;
    // Just the level that the later quest needs, so that it can be offered at all.
    server::attribute(mayor.player, server::level) = server::tables().quests.GetQuestCfgByID(next)->iNeedLevel;
    auto& completed = mayor.player.state<QuestInfo>().stCompletedQuestList.szQuestCompleteBitmap;
    // A quest's bit is its number less 300000. Bits 801 to 817 are set, which leaves stackLogs,
    // 818, as the first that isn't done. Bit 801 is bit 1 of byte 100.
    for (int bit = 801; bit < stackLogs - 300000; ++bit)
        completed[bit / 8] = static_cast<uint8_t>(completed[bit / 8] | 1 << bit % 8);
    // Needs at least one quest under way; of several it gives the one with the lowest number.
    const auto todays = [&mayor] { return seriesOf(mayor.quest(QUEST_FETCH)).begin()->first; };
    // Without a wood yard stackLogs is passed over, though it comes first.
    EXPECT_EQ(todays(), next);

    server::Call call = mayor.calling();
    server::Town town(call);
    OneBuildingInfo& yard = *town.add({.dwID = woodYard, .bState = STATE_WANTS_SUPPLY});
    // Clears the quest that was just begun, so that the choice is made anew with the yard in town.
    mayor.player.state<QuestInfo>().stQuestProgressList = {};
    EXPECT_EQ(todays(), stackLogs);
    town.remove(yard);
    // The choice is made again on the next day. As nobody can stack logs now, the unfinished quest
    // gives way to the other.
    mayor.wait(aDay);
    EXPECT_EQ(todays(), next) << "it makes room";
}

TEST(Earned, TheFirstRewardsOfComingWaitForADayOnWhichTheyAreOffered) {
    LateMayor mayor;
    // Gives the days as the server tells them, whether or not their rewards have been taken.
    const auto offered = [&mayor] {
        server::Call call = mayor.calling();
        BuildingAllInfo town;
        server::tellDailyRewards(call, town);
        return std::pair<int, int>(town.bContinLoginDay, town.stSignInRewardInfo.bDay);
    };
    for (int day = 1; day <= 2; ++day) {
        // Nothing is taken on either day, so the second still offers the first rewards.
        EXPECT_EQ(offered(), std::pair(1, 1)) << "day " << day;
        mayor.wait(aDay);
    }
    server::Call call = mayor.calling();
    // The result isn't needed here. The rewards are told and then taken on the same day, which is
    // what lets the count go on.
    offered();
    server::takeDailyRewards(call);
    mayor.wait(aDay);
    EXPECT_EQ(offered(), std::pair(2, 2));
}

TEST(Earned, AMedalMarksTheProfileUntilItsRewardIsTaken) {
    LateMayor mayor;
    // Asks for his own profile, so the mark is read just as the game gets it.
    const auto isMarked = [&mayor] {
        const uint64_t uid = mayor.player.uid();
        const auto& answer = mayor.ask<Person_Request, Person_Response>(
            PERSON_FETCH, [=](auto& body) { body.stRequestParam.stFetchPersonReq.ullUid = uid; });
        return answer.stResponseParam.stFetchPersonRsp.bNewMedal != 0;
    };
    EXPECT_FALSE(isMarked());
    // Counts one building at a time and stops as soon as the mark appears, so one medal is ready
    // and no more. The limit of 100 ends the loop if it never does.
    for (int house = 0; house < 100 && !isMarked(); ++house) {
        server::Call call = mayor.calling();
        server::countForMedals(call, server::builds);
    }
    EXPECT_TRUE(isMarked());
    std::vector<uint32_t> medals;
    server::tables().medals.getAllMedalID(medals);
    const auto brings = [&mayor](uint32_t medal) {
        const auto& answer = mayor.ask<Medal_Request, Medal_Response>(
            MEDAL_REWARD, [=](auto& body) { body.stParam.stReward.dwMedalID = medal; });
        return !answer.dwResult;
    };
    // Tries to take the reward of every medal there is; the server must grant the one that was
    // earned and refuse the rest.
    EXPECT_EQ(std::ranges::count_if(medals, brings), 1);
    EXPECT_FALSE(isMarked());
}

// Some medals came later than his town. They know what he has done by the other ones for the same deed.
TEST(Earned, AnOlderTownGetsTheNewMedalsToo) {
    constexpr uint32_t baker = 910001, masterBaker = 910006, topGardener = 910007;
    LateMayor mayor;
    Medals& kept = mayor.player.state<Medals>();
    // An older state, with an entry for baker alone and nothing about the medals that came later.
    kept.astMedals[kept.dwNumber++] = {.dwID = baker, .dwProgressNumber = 1, .progressValues = {9}};
    kept.stCompletedMedals.szMedalCompleteBitmap[0] = 1 << 1;  // the reward of the next one was taken
    std::vector<uint32_t> all;
    server::tables().medals.getAllMedalID(all);
    const auto& answer = mayor.ask<Medal_Request, Medal_Response>(
        MEDAL_FETCH, [&](auto& body) { body.stParam.stFetch.ullUid = mayor.player.uid(); });
    // The medal whose reward was taken is left out of the list, so it is one shorter than the
    // table.
    EXPECT_EQ(answer.stParam.stFetch.stMedals.dwNumber, all.size() - 1);
    for (const Medal& medal : std::span(answer.stParam.stFetch.stMedals.astMedals, all.size() - 1)) {
        const bool bakes = medal.dwID == baker || medal.dwID == masterBaker;
        // masterBaker counts the same deed as baker and starts with its 9. For topGardener the
        // only trace is the completed bit set above, and it has to yield 50.
        const uint32_t done = bakes ? 9 : medal.dwID == topGardener ? 50 : 0;
        if (medal.dwID > topGardener) continue;
        EXPECT_EQ(medal.progressValues[0], done) << medal.dwID;
    }
}

// The mark on the way to the wishes comes wherever the player is, and goes with the gift.
TEST(Earned, AGrantedWishIsToldAtOnce) {
    // Keeps the number of gifts that the server last told. Each notice replaces it, so it can fall
    // back to 0.
    struct Wisher : LateMayor {
        void told(const CSMSG& notice) override {
            if (notice.stHead.wMsgID != Wish_Response::messageId) return;
            const auto& body = notice.body<Wish_Response>();
            if (body.bCommand == WISH_ACHIEVE_COUNT)
                gifts = body.stResponseParam.stWishAchieveCount_Response.bWishAchieveCount;
        }
        int gifts = 0;
    } mayor;
    makeAWish(mayor);
    server::Call call = mayor.calling();
    // Puts him in somebody else's town, because the notice has to reach him there too.
    server::airport(call).ullVisited = 2002;
    EXPECT_EQ(mayor.gifts, 0);
    mayor.wait(60);
    EXPECT_EQ(mayor.gifts, 1);
    // Taking the gift also goes through WISH_DELETE, and the notice of 0 comes with the answer,
    // without a wait.
    mayor.ask<Wish_Request, Wish_Response>(WISH_DELETE, [](auto&) {});
    EXPECT_EQ(mayor.gifts, 0);
}

TEST(Earned, AFriendsGiftComesEvenWhenItsWishIsGivenUp) {
    constexpr int warehouseIsFull = 4;
    LateMayor mayor;
    const int thing = makeAWish(mayor);
    mayor.stayAway(60);  // a friend fulfils it
    mayor.logIn();
    const auto giveUp = [&mayor] { return mayor.tries<Wish_Request, Wish_Response>(WISH_DELETE, [](auto&) {}); };
    server::Call call = mayor.calling();
    server::Belongings belongings(call);
    // Taken after the wish was fulfilled, so before doesn't hold the gift yet, as it is still with
    // the wish.
    const int before = belongings.count(thing), room = belongings.room();
    // Fills the warehouse to the last place, so that not even one gift fits in.
    belongings.add(wheat, room);
    // Giving up the wish is refused while there is no room; otherwise the gift would be lost with
    // it.
    EXPECT_EQ(giveUp(), warehouseIsFull);
    // A negative number takes the same wheat out again.
    belongings.add(wheat, -room);
    EXPECT_EQ(giveUp(), 0);
    EXPECT_EQ(mayor.own(thing), before + 1);
    // The gift was handed over once, and a further try finds no wish to give up.
    EXPECT_EQ(giveUp(), refused) << "it is gone";
}

// The game lets coins drop where a plane comes home before his eyes. After a login he is in his own town.
TEST(Earned, OnlyWhoIsThereSeesHisPlaneLeave) {
    struct Guest : LateMayor {
        void told(const CSMSG& notice) override {
            if (notice.stHead.wMsgID != Air_Response::messageId) return;
            // Adds one for each notice of a plane that has come home, and nothing for other
            // messages about planes.
            seen += notice.body<Air_Response>().bCommand == AIR_PLANE_BACKHOME;
        }
        int seen = 0;
    } mayor;
    // Parks his first plane at Ana's, on the first apron whose owner is 0 and which is therefore
    // free. The plane has to be at home, and one apron has to be free, as the place found is used
    // without a check.
    const auto land = [&mayor] {
        server::Call call = mayor.calling();
        const uint64_t ana = server::personWithOpenId("ana")->uid;
        const ApronList aprons = server::visitAprons(call, ana);
        const auto free = std::ranges::find(aprons.astApron, 0u, &Apron::ullOwnerID);
        EXPECT_EQ((mayor.tries<Air_Request, Air_Response>(
                      AIR_PLANE_PARK,
                      [&](auto& body) {
                          body.stRequestParam.stPlaneParkReq = {
                              .dwPlaneIdx = server::airport(call).stPlanes.astPlane[0].dwIdx,
                              .ullPosUid = ana,
                              .wPosID = free->wPosID};
                      })),
                  0);
    };
    mayor.logIn();
    land();
    const int gold = mayor.own(server::gold);
    // He plays all day, so he sees the plane come home and gets its gold.
    mayor.wait(aDay);
    EXPECT_EQ(mayor.seen, 1);
    EXPECT_GT(mayor.own(server::gold), gold);
    // Works a second time because the first flight is over and the plane is back.
    land();
    mayor.stayAway(aDay);
    mayor.logIn();
    const auto& hangar = mayor.ask<Air_Request, Air_Response>(AIR_FETCH_GARAGE_PLANE, [](auto&) {});
    // A state of 0 shows that the plane did come home while he was away. The count stays at 1, so
    // he wasn't told of it as if he had seen it.
    EXPECT_FALSE(hangar.stResponseParam.stFetchGaragePlaneRsp.stGaragePlane.astPlane[0].bState);
    EXPECT_EQ(mayor.seen, 1);
}
