/*
 * Keeps at most one running quest guide in guide_ and swaps it as the player opens quest windows.
 * The event carries the quest's id, from which a guide is made; the old one is stopped before the
 * new one starts. Guests and completed quests get none. Init must run first, and Finalize takes
 * its handlers off again.
 */
#include "Classes/funcmodules/GuideModule/questGuide/QuestGuideMgr.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

namespace {

constexpr const char* windowOpens = "openQuestDialog";
constexpr const char* guideStops = "stopQuestGuide";
constexpr const char* welcomeIsOver = "EVENT_CHOOSE_INVITE_FRIEND_END";

bool isGuest() {
    return DataManager::getInstance()->isGuestMode();
}

}  // namespace

bool QuestGuideMgr::Init() {
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &QuestGuideMgr::_OnCloseQuestDialog, windowOpens);
    events->addEvent(this, &QuestGuideMgr::_OnStopQuestGuide, guideStops);
    return true;
}

bool QuestGuideMgr::Finalize() {
    reset();
    for (const char* event : {windowOpens, guideStops}) EventDispacher::getInstance()->removeEvent(this, event);
    return true;
}

void QuestGuideMgr::stop() {
    if (guide_) guide_->StopGuide();
    guide_ = nullptr;
}

void QuestGuideMgr::reset() {
    stop();
    EventDispacher::getInstance()->removeEvent(this, welcomeIsOver);
}

void QuestGuideMgr::_OnCloseQuestDialog(engine::Object* payload) {
    const auto* quest = dynamic_cast<EventTypes::EventNormalData*>(payload);
    if (isGuest() || !quest || quests()->IsNodesAllCompleted(quest->value)) return;
    // Opening the same quest's window again must not throw a running guide back to its first step.
    if (guide_ && guide_->getQuestId() == quest->value) return;
    const engine::Ref<BaseQuestGuide> guide = FactoryQuestGuide::GetGuideByQusetId(quest->value);
    if (!guide) return;
    // This comes before the new guide is stored, since stop clears guide_.
    stop();
    guide_ = guide;
    guide_->StartGuide();
}

void QuestGuideMgr::_OnStopQuestGuide(engine::Object*) {
    if (!isGuest()) guide_ = nullptr;
}

void QuestGuideMgr::StartFristQuestGuide() {
    EventDispacher::getInstance()->addEvent(this, &QuestGuideMgr::_OnShowQuestDialog, welcomeIsOver);
}

void QuestGuideMgr::_OnShowQuestDialog(engine::Object*) {
    constexpr int firstQuest = 300201;
    // Taken off at the first call, so a later event of this kind does not open the quest again.
    EventDispacher::getInstance()->removeEvent(this, welcomeIsOver);
    quests()->ClickQuestItem({.questId = firstQuest});
}
