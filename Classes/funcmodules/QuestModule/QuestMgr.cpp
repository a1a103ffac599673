/*
 * Keeps a local copy of the player's quests and turns it into the rows of the quest column.
 * Answers from the server enter through methods such as fetched, accepted and progressed, which
 * store them in log_, restart the countdowns and then call NotifyQuestDisplayStatus. That call
 * builds display_ from log_ and hands the column a pointer to it. The things in owned_ help decide
 * which quests can be accepted, so they are asked for before the quests. A timer counts the limits
 * down between answers and fetches anew when one runs out.
 */
#include "Classes/funcmodules/QuestModule/QuestMgr.h"

#include <algorithm>
#include <cstdlib>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/Requests.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/QuestModule/QuestConversationMgr.h"
#include "Classes/funcmodules/QuestModule/UI/GraphicalDialog.h"
#include "Classes/funcmodules/QuestModule/UI/QuestCompleteDialog.h"
#include "Classes/funcmodules/QuestModule/UI/QuestDialog.h"
#include "Classes/funcmodules/QuestModule/UI/RewardDialog.h"
#include "Classes/funcmodules/SevenGoalModule/SevenGoalMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/QuestConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

// The ids arrive as text. std::atoi gives 0 for text that doesn't begin with a number, so such a
// word asks for quest or type 0 instead of failing.
const WindowWords words{
    {"quest", [](const std::string& id) { quests()->ClickQuestItem({.questId = std::atoi(id.c_str())}); }},
    {"questHelp", [](const std::string& type) { quests()->showGraphicalDialog(true, std::atoi(type.c_str())); }},
    {"rewards", [](auto&) { quests()->popRewardDialog(true); }}};

}  // namespace

QuestMgr* QuestMgr::GetInstance() {
    return singleton<QuestMgr>();
}
QuestMgr::QuestMgr() = default;
QuestMgr::~QuestMgr() = default;

bool QuestMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    // After a login with another account nothing of the former player's quests may be left.
    events->addEvent(
        this,
        [this](engine::Object*) {
            log_ = {};
            shown_ = {};
            discounts_ = {};
            popsRewardDialog_ = false;
            display_.clear();
            // The column keeps a pointer to display_ and remembers its number of rows, so it has
            // to hear at once that the list is now empty.
            if (ui_) ui_->setData(&display_);
            SendFetchMsg(nullptr);
        },
        "firstLoginSuccess");
    // Changes that the server sent while the connection was lost never arrived, so all quests are fetched again.
    events->addEvent(
        this,
        [this](engine::Object*) {
            if (LoginMgr::GetInstance()->GetInit()) SendFetchMsg(nullptr);
        },
        "loginSuccess");
    events->addEvent(this, &QuestMgr::TryToAcceptQuestList, "userLevelChange");
    return true;
}

void QuestMgr::initUI() {
    if (ui_) return;
    ui_ = ListLayer::createIn<QuestUI>(MainUIMgr::getUI()->getquestIconHolder());
    // If the quests are already known, the column is filled here. Otherwise this call returns
    // early, and the first answer fills it.
    NotifyQuestDisplayStatus();
}

void QuestMgr::SetBackOrForgroundTime(bool toBackground) {
    if (toBackground && dialog_) dialog_->show(false);
}

// --- Data.

void QuestMgr::GetQuestProgress(int questId, QuestProgress& progress) const {
    if (const QuestProgress* quest = log_.find(questId)) progress = *quest;
}

bool QuestMgr::IsNodesAllCompleted(int questId) const {
    // A quest that isn't running is judged by this progress, in which nothing but the id is filled
    // in.
    QuestProgress progress{.iQuestID = questId};
    GetQuestProgress(questId, progress);
    return GetQuestStatus(progress) == tagQuestDisplayInfo::ready;
}

// Whatever is neither main chain nor branch counts as limited in time. An id without a
// configuration gives false.
bool QuestMgr::IsTimeLimitQuest(int questId) {
    constexpr int mainChain = 1, branch = 2;
    const tagQuest_Client* quest = config<QuestConfigData>().GetQuestCfgByID(questId);
    return quest && quest->bType != mainChain && quest->bType != branch;
}

// --- Requests.

void QuestMgr::SendFetchMsg(engine::Object*) {
    SendGetAccConditionItemInfoQuest();  // first, since these things decide which quests may begin
    ask<Quest_Request>(QUEST_FETCH);
}

void QuestMgr::SendAcceptMsg(int questId) {
    ask<Quest_Request>(QUEST_ACCEPT, [=](auto& request) { request.stRequestParam.iAcceptQuestID = questId; });
}

// Sends one request per quest. fetched and CompleteQuest call this but accepted doesn't, so taking
// in an accepted quest doesn't set off another round of requests.
void QuestMgr::TryToAcceptQuestList(engine::Object*) {
    for (int questId : log_.acceptable(owned_)) SendAcceptMsg(questId);
}

void QuestMgr::SendCompleteMsg(int questId) {
    askAndWait<Quest_Request>(QUEST_COMPLETE,
                              [=](auto& request) { request.stRequestParam.iCompleteQuestID = questId; });
}

void QuestMgr::SendQuickCompleteNode(int questId, int nodeIndex) {
    askAndWait<Quest_Request>(QUEST_PAY_CONDITION, [=](auto& request) {
        // The index travels as one byte, so it must lie between 0 and 255.
        request.stRequestParam.stPayCondReq = {.iPayQuestID = questId,
                                               .bCondIndex = static_cast<uint8_t>(nodeIndex)};
    });
}

void QuestMgr::SendGetAccConditionItemInfoQuest() {
    const auto& quests = config<QuestConfigData>();
    // A set, because several conditions may name the same thing, which then needs to be asked
    // about just once.
    std::set<int> things;
    // Ids count from 1 up to and including the number of conditions. Gaps are skipped.
    for (int id = 1; id <= quests.getAccConditionCount(); ++id) {
        const tagQuestAccCondition_Client* condition = quests.getAccConditionCfgByID(id);
        if (!condition) continue;
        for (const tagQuestThing& thing : std::span(condition->astThing, condition->bNum)) {
            things.insert(thing.iThingID);
        }
    }
    for (auto next = things.begin(); next != things.end();) {
        // Each pass fills one request as far as its array reaches: with room for 20, 45 things
        // would go out as 20, 20 and 5. The filler moves `next` on by reference, so the loop
        // depends on ask running it before it returns.
        ask<Business_SciTech_Request>(SCI_TECH_CHECK_LIST, [&](auto& request) {
            CheckItemList& list = request.stRequestParam.stCheckList;
            while (next != things.end() && list.nNumber < std::ssize(list.astItemList)) {
                list.astItemList[list.nNumber++] = {.dwId = static_cast<uint32_t>(*next++), .dwCount = 1};
            }
        });
    }
}

void QuestMgr::SendFinishCondRequest(int condition) {
    const auto waits = [condition](const QuestProgress& quest) {
        return !QuestLog::openNodes(quest, condition).empty();
    };
    if (std::ranges::none_of(log_.running(), waits)) return;
    ask<Quest_Request>(QUEST_FINISH_CONDITION, [=](auto& request) {
        request.stRequestParam.stFinishCondReq.nFinishType = static_cast<int16_t>(condition);
    });
}

void QuestMgr::SetQuestNodeComplete(int condition) {
    bool changed = false;
    for (QuestProgress& quest : log_.running()) {
        for (int node : QuestLog::openNodes(quest, condition)) {
            // Raises the progress to the full number: a node at 3 of 10 jumps to 10. This changes
            // the local copy alone, and the next list from the server replaces it.
            quest.astNodeProgress[node].iBigProgressValue =
                config<QuestConfigData>().GetQuestCfgByID(quest.iQuestID)->astNode[node].iNeedNum;
            changed = true;
        }
    }
    // Without a change the column is left alone, since a rebuild would also take away the marks of
    // progress that it shows now.
    if (changed) NotifyQuestDisplayStatus();
}

// --- Answers.

void QuestMgr::fetched(const QuestInfo& quests) {
    accepted(quests);
    // Comes after accepted, because the choice is made from the quests that log_ holds by then.
    TryToAcceptQuestList();
}

void QuestMgr::accepted(const QuestInfo& quests) {
    log_.set(quests);
    // Has to come before the column is filled, which starts the timer only if ends_ has entries.
    startCountdowns();
    NotifyQuestDisplayStatus();
}

void QuestMgr::CompleteQuest(const QuestInfo& quests) {
    accepted(quests);
    popQuestDialog(false);
    // The dialog still knows which quest was handed in. If it was never opened, neither the
    // rewards nor the event appear.
    if (completeDialog_) {
        completeDialog_->ShowExtraReward();
        fire("completeQuest", completeDialog_->getQuestID());
    }
    TryToAcceptQuestList();
}

void QuestMgr::ClickQuest(int questId) {
    QuestProgress* quest = log_.find(questId);
    if (!quest) return;
    // From the next rebuild on, the entry counts as clicked, so a tap opens the dialog and no
    // longer the talk.
    quest->bClicked = 1;
    NotifyQuestDisplayStatus();
}

void QuestMgr::progressed(const QuestProgressList& quests) {
    const std::span received(quests.astQuestProgress, quests.bQuestNumber);
    // Old and new status are compared while log_ still holds the old one; after setRunning the two
    // would be equal. A quest that was ready before, or that log_ doesn't hold yet, fires nothing.
    for (const QuestProgress& quest : received) {
        const QuestProgress* before = log_.find(quest.iQuestID);
        if (before && GetQuestStatus(*before) != tagQuestDisplayInfo::ready &&
            GetQuestStatus(quest) == tagQuestDisplayInfo::ready) {
            fire("completeQuestAllProgress", quest.iQuestID);
        }
    }
    log_.setRunning(quests);
    startCountdowns();
    NotifyQuestDisplayStatus();
}

void QuestMgr::thingsChecked(const CheckItemList& things) {
    constexpr int owned = 1, missing = 2;
    for (const CheckItemFull& thing : std::span(things.astItemList, static_cast<size_t>(things.nNumber))) {
        // The set is changed thing by thing and not replaced, because one round of questions may
        // be answered in several lists. Any other result leaves the thing as it was.
        if (thing.chResult == owned) owned_.insert(static_cast<int>(thing.dwId));
        if (thing.chResult == missing) owned_.erase(static_cast<int>(thing.dwId));
    }
}

// --- The column.

std::vector<tagQuestDisplayInfo> QuestMgr::displayed() const {
    constexpr int sevenDays = -1, sevenDaysLevel = 204;
    constexpr size_t most = 20;
    std::vector<tagQuestDisplayInfo> list;
    if (!log_.isKnown()) return list;
    // The entry for the first seven days isn't a quest. It gets the id -1, which ClickQuestItem
    // recognises, and counts as clicked from the start.
    if (player()->getCurLevel() >= gameParameter(sevenDaysLevel) && player()->getRegisterDays() <= 7) {
        list.push_back({.questId = sevenDays, .clicked = true});
    }
    for (const QuestProgress& quest : log_.running()) {
        int status = GetQuestStatus(quest);
        if (status == tagQuestDisplayInfo::running && ProgressUpdated(quest.iQuestID)) {
            status = tagQuestDisplayInfo::progressed;
        }
        list.push_back({quest.iQuestID, status, quest.bClicked != 0, quest.iLeftTime});
    }
    std::ranges::sort(list, {}, &tagQuestDisplayInfo::questId);
    // The list is sorted by id, so of 23 entries the three with the highest ids are cut off, while
    // -1 stays at the top. The minimum keeps resize from padding a short list with blank entries.
    list.resize(std::min(list.size(), most));
    return list;
}

// Whether the quest has made progress since the column was last filled.
bool QuestMgr::ProgressUpdated(int questId) const {
    const std::span before(shown_.astQuestProgress, shown_.bQuestNumber);
    const auto old = std::ranges::find(before, questId, &QuestProgress::iQuestID);
    const QuestProgress* now = log_.find(questId);
    // A quest that the column hasn't shown yet is new, which doesn't count as progress.
    if (old == before.end() || !now) return false;
    const auto values = [](const QuestProgress& quest) {
        return std::span(quest.astNodeProgress, quest.bNodeNumber);
    };
    // Lists of different length are unequal too, so a changed number of nodes also counts as
    // progress.
    return !std::ranges::equal(values(*old), values(*now), {}, &QuestNodeProgress::iBigProgressValue,
                               &QuestNodeProgress::iBigProgressValue);
}

void QuestMgr::NotifyQuestDisplayStatus() {
    if (!log_.isKnown()) return;
    display_ = displayed();
    if (ui_) ui_->setData(&display_);
    if (auto* dialog = whileOpen(dialog_)) dialog->updateUI();
    openTimer();
    // Has to follow displayed(), which compares log_ with the former shown_. If a node goes from 3
    // to 5, this call finds 3 and 5 and marks the quest as progressed; the next one finds 5 and 5
    // and shows it as running again.
    shown_.bQuestNumber = static_cast<uint8_t>(log_.running().size());
    std::ranges::copy(log_.running(), shown_.astQuestProgress);
}

// --- Time limits.

void QuestMgr::startCountdowns() {
    // Built anew, so quests that are gone lose their countdown. A left time of 0 or less means no
    // entry.
    ends_.clear();
    for (const QuestProgress& quest : log_.running()) {
        if (quest.iLeftTime > 0) ends_[quest.iQuestID].start(quest.iLeftTime);
    }
}

void QuestMgr::openTimer() {
    // Stopping first lets this be called at any time: the interval begins again, or the timer
    // stays off once no limits remain.
    timer_.stop();
    if (!ends_.empty()) timer_.every(1000, {this, &QuestMgr::_onTimer});
}

// The clock also ran while the game was in the background.
void QuestMgr::_onTimer() {
    bool isOver = false, looksDifferent = false;
    for (QuestProgress& quest : log_.running()) {
        const auto end = ends_.find(quest.iQuestID);
        if (end == ends_.end()) continue;
        const int left = end->second.left();
        // The column tells minutes, and seconds in the last minute.
        const int unit = std::max(quest.iLeftTime, left) <= 60 ? 1 : 60;
        // Going from 125 to 124 seconds compares 2 with 2 minutes and draws nothing; from 120 to
        // 119 it compares 2 with 1 and redraws. From 60 down, each second counts.
        looksDifferent |= quest.iLeftTime / unit != left / unit;
        quest.iLeftTime = left;
        if (left) continue;
        isOver = true;
        // Without its entry the quest is passed over on later ticks, so one expired limit causes
        // one fetch.
        ends_.erase(end);
    }
    // display_ holds copies, so the new times have to be carried over before the column draws
    // them.
    for (tagQuestDisplayInfo& entry : display_) {
        if (const QuestProgress* quest = log_.find(entry.questId)) entry.leftTime = quest->iLeftTime;
    }
    if (ends_.empty()) openTimer();
    if (looksDifferent && ui_) ui_->updateUI();
    if (!isOver) return;
    SendFetchMsg(nullptr);
    SendDiscountFetchRequest();
}

// --- Windows.

void QuestMgr::ClickQuestItem(const tagQuestDisplayInfo& quest) {
    if (quest.questId == -1) return SevenGoalMgr::GetInstance()->sendFetchSevenGoalInfoReq();
    auto* const talks = QuestConversationMgr::getInstance();
    const int questId = quest.questId;
    // Until the answer has reached ClickQuest, the entry still counts as new, and another tap
    // sends this again.
    if (!quest.clicked)
        ask<Quest_Request>(QUEST_CLICK, [=](auto& request) { request.stRequestParam.iClickQuestID = questId; });
    if (!quest.clicked && talks->hasConversation(questId)) {
        talks->startConversation(questId);
    } else {
        getQuestDialog()->setQuestID(questId);
        popQuestDialog(true);
    }
    fire("clickQuestListItem", questId);
}

QuestDialog* QuestMgr::getQuestDialog() {
    return madeOnce(dialog_);
}
void QuestMgr::popQuestDialog(bool show) {
    // Hiding a dialog that was never made does nothing, instead of making it first.
    if (show || dialog_) getQuestDialog()->show(show);
}

void QuestMgr::showCompleteDialog(int questId) {
    SoundManager::GetInstance()->PlayEffect("sound/FinishTask.mp3");
    // The id must be set before the dialog shows, because it fills itself from the id in
    // _beforeShow.
    madeOnce(completeDialog_)->setQuestID(questId);
    completeDialog_->show(true);
}

void QuestMgr::showGraphicalDialog(bool show, int nodeType) {
    madeOnce(graphicalDialog_)->SetQuestNodeType(nodeType);
    graphicalDialog_->show(show);
}
