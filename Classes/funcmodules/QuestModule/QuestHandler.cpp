#include "Classes/funcmodules/QuestModule/QuestHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/StudyModule/Study.records.h"

using namespace PelkoProtocol;

namespace {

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

void QuestHandler::SendFetchRequest() {
    ask<Quest_Request>(QUEST_FETCH);
}
void QuestHandler::SendAcceptRequest(int questId) {
    ask<Quest_Request>(QUEST_ACCEPT, [=](auto& request) { request.stRequestParam.iAcceptQuestID = questId; });
}
void QuestHandler::SendCompleteRequest(int questId) {
    askAndWait<Quest_Request>(QUEST_COMPLETE,
                              [=](auto& request) { request.stRequestParam.iCompleteQuestID = questId; });
}
void QuestHandler::sendClickRequest(int questId) {
    ask<Quest_Request>(QUEST_CLICK, [=](auto& request) { request.stRequestParam.iClickQuestID = questId; });
}
void QuestHandler::SendQuickCompleteNode(int questId, int nodeIndex) {
    askAndWait<Quest_Request>(QUEST_PAY_CONDITION, [=](auto& request) {
        request.stRequestParam.stPayCondReq = {.iPayQuestID = questId,
                                               .bCondIndex = static_cast<uint8_t>(nodeIndex)};
    });
}
void QuestHandler::SendFinishCondRequest(int condition) {
    ask<Quest_Request>(QUEST_FINISH_CONDITION, [=](auto& request) {
        request.stRequestParam.stFinishCondReq.nFinishType = static_cast<int16_t>(condition);
    });
}
void QuestHandler::SendDiscountFetchRequest() {
    ask<Quest_Request>(QUEST_FETCH_DISCOUNT);
}

void QuestHandler::SendGetAccConditionItemInfoQuest(const std::set<int>& things) {
    for (auto next = things.begin(); next != things.end();) {
        ask<Business_SciTech_Request>(SCI_TECH_CHECK_LIST, [&](auto& request) {
            CheckItemList& list = request.stRequestParam.stCheckList;
            while (next != things.end() && list.nNumber < std::ssize(list.astItemList)) {
                list.astItemList[list.nNumber++] = {.dwId = static_cast<uint32_t>(*next++), .dwCount = 1};
            }
        });
    }
}
