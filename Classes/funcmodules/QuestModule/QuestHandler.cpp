/*
 * Routes the server's messages about quests to the quest manager. Each table matches a message
 * type, and its rows pick the handler by command, which passes on just the part of the answer that
 * belongs to it. Answers to quest requests go through the first table, with judge deciding about
 * refusals; progress notices and the check of things have tables that nobody waits on.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"

using namespace PelkoProtocol;

namespace {

// Result 10012 is let through as if the request had succeeded, while other refusals are told to
// the player. The command makes no difference.
Refusal judge(const Quest_Response& answer, const Asked&) {
    constexpr int alreadyThere = 10012;
    return answer.wResult == alreadyThere ? Refusal::accept : Refusal::tell;
}

const Answers<Quest_Response> answers{
    .rows = {{QUEST_FETCH, [](auto& answer) { quests()->fetched(answer.stResponseParam.stFetchQuestInfo); }},
             {QUEST_ACCEPT, [](auto& answer) { quests()->accepted(answer.stResponseParam.stAcceptQuestInfo); }},
             {QUEST_COMPLETE,
              [](auto& answer) { quests()->CompleteQuest(answer.stResponseParam.stCompleteQuestInfo); }},
             {QUEST_CLICK, [](auto& answer) { quests()->ClickQuest(answer.stResponseParam.iClickQuestID); }},
             // Nothing to do here: the server sends a quest's progress in a message of its own.
             {QUEST_PAY_CONDITION},
             {QUEST_FINISH_CONDITION},
             {QUEST_FETCH_DISCOUNT,
              [](auto& answer) { quests()->discountsFetched(answer.stResponseParam.stFetchDiscountRsp); }},
             {QUEST_NOTIFY_DISCOUNT,
              [](auto& answer) { quests()->setDiscountTaskList(answer.stResponseParam.stNotifyDiscountRsp); }},
             {QUEST_REWARD_DISCOUNT,
              [](const Quest_Response& answer, const Asked& asked) {
                  // The task is taken from the request, since the player may have collected another one by now.
                  quests()->setDiscountSeletedTaskId(
                      asked.request<Quest_Request>().stRequestParam.iRewardDiscountReq);
                  // By now the manager holds the task that this reward belongs to, so the two
                  // calls must stay in this order.
                  quests()->discountRewarded(answer.stResponseParam.bRewardDiscountRsp);
              }}},
    .refused = judge};

const Answers<Quest_Notify> notices{
    .rows = {{0, [](auto& notice) { quests()->progressed(notice.stQuestProgressList); }}}, .isWaitedFor = false};

const Answers<Business_SciTech_Response> research{
    .rows = {{SCI_TECH_CHECK_LIST,
              [](auto& answer) { quests()->thingsChecked(answer.stResponseParam.stCheckList); }}},
    .isWaitedFor = false};

}  // namespace
