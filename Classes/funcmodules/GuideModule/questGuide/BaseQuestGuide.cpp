/*
 * Moves a player through a quest with one arrow that all guides share. A guide begins at the
 * quest's window; each step hangs the arrow on a node and listens for the event that brings the
 * next step. The arrow asks for its place again and again, and hides while that is (0, 0). The
 * names of the events are kept, so that stopping can take back every listener, and a stopped guide
 * neither listens nor points again. A registry leads from a quest's arrow number to a new guide.
 */
#include "Classes/funcmodules/GuideModule/questGuide/BaseQuestGuide.h"

#include <algorithm>
#include <map>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/UIComponent/GuideArrow.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/QuestModule/UI/QuestDialog.h"
#include "data/ConfigMgr.h"
#include "data/tables/QuestConfigData.h"
#include "engine/core/Events.h"

namespace {

// Goes depth first and counts matches down in `which`, shared by all levels. With 2, the first
// match lowers it to 1 and the search goes on, even among that node's children; the second brings
// it to 0 and is returned. A hidden node hides its whole branch.
const engine::Node* findShown(const engine::Node& in, std::string_view name, int& which) {
    if (!in.visible()) return nullptr;
    if (in.name() == name && --which == 0) return &in;
    for (const auto& child : in.children()) {
        if (const engine::Node* found = findShown(*child, name, which)) return found;
    }
    return nullptr;
}

// The arrow that all guides share, for the life of the game.
LayoutUI* arrow() {
    // The Ref is never deleted, so no destructor runs for it when the program ends. If no arrow
    // could be made, the next call tries again.
    static auto* const made = new engine::Ref<LayoutUI>;
    if (!*made) *made = makeGuideArrow(nullptr);
    return *made;
}

// The map lives in a function because static objects in other files fill it, and the language
// doesn't fix the order in which those are constructed.
std::map<int, FactoryQuestGuide::Create>& guides() {
    static std::map<int, FactoryQuestGuide::Create> all;
    return all;
}

}  // namespace

// --- Steps.

void BaseQuestGuide::StartGuide() {
    hear("completeQuest", &BaseQuestGuide::_OnCompleteQuest);
    closeHudMenus();
    if (!quests()->getQuestDialog()->pointsAtWork()) ShowArrowOnQuestDialog("btnClose", up);
    next("closeDialog", &BaseQuestGuide::windowCloses, of(DialogType::QuestDialog));
}

void BaseQuestGuide::windowCloses() {
    const auto& windows = DialogsManager::GetInstanse()->getDialogs();
    // The last window in the list decides. If none is open, or the quest's window is still listed,
    // the guide goes on with afterWindow.
    const bool hasOpenedAnother = !windows.empty() && windows.back()->GetDialogType() != DialogType::QuestDialog;
    hasOpenedAnother ? isThere() : afterWindow();
}

void BaseQuestGuide::StopGuide() {
    // The flag is set and tested in one go, so stopping twice fires stopQuestGuide only once.
    if (std::exchange(isOver_, true)) return;
    for (const std::string& event : events_) EventDispacher::getInstance()->removeEvent(this, event);
    events_.clear();
    _StopArrowAni();
    fire("stopQuestGuide");
}

void BaseQuestGuide::_OnCompleteQuest(int questId) {
    if (questId == questId_) StopGuide();
}

void BaseQuestGuide::listen(const char* event, std::function<void(int number)> heard) {
    if (isOver_) return;
    const auto step = [heard](engine::Object* payload) {
        const auto* data = dynamic_cast<EventTypes::EventNormalData*>(payload);
        heard(data ? data->value : nothing);
    };
    events_.push_back(event);
    EventDispacher::getInstance()->addEvent(this, step, event);
}

void BaseQuestGuide::forget(const char* event) {
    std::erase(events_, event);
    EventDispacher::getInstance()->removeEvent(this, event);
}

// --- The arrow.

void BaseQuestGuide::_StopArrowAni() {
    if (arrow()) arrow()->removeFromParent();
}

void BaseQuestGuide::point(engine::Node* target, Place place, Direction direction, int z) {
    _StopArrowAni();
    // The arrow has been taken down already, so without a target none is left on the screen.
    if (isOver_ || !target || !arrow()) return;
    place_ = std::move(place);
    target->addChild(arrow(), z);
    turnGuideArrow(arrow(), direction);
    arrow()->schedule("follow", {this, &BaseQuestGuide::follow});
    // Called once by hand, so that the arrow doesn't show at its former place until the first
    // scheduled call.
    follow(0);
}

engine::Point BaseQuestGuide::middleOf(const engine::Node& window, Part part, int which) {
    const engine::Node* const found = findShown(window, part, which);
    if (!found) return {};
    return found->pointTo(window, {found->contentSize().width / 2, found->contentSize().height / 2});
}

void BaseQuestGuide::pointAtPart(engine::Node* window, Part part, Direction direction, int which) {
    if (!window) return _StopArrowAni();
    point(
        window, [=] { return middleOf(*window, part, which); }, direction);
}

// Asks for the place once beforehand: (0, 0) ends the guide here, while later it would only hide
// the arrow.
void BaseQuestGuide::pointOrStop(engine::Node* target, Place place, Direction direction) {
    if (!target || place() == Point{}) return StopGuide();
    point(target, std::move(place), direction);
}

// Called again and again, because windows open, menus slide in and out, and lists are scrolled.
void BaseQuestGuide::follow(float) {
    const Point place = place_();
    arrow()->setPosition(place);
    arrow()->setVisible(place != Point{});
    arrowShows(arrow()->visible());
}

// --- Finding a quest's guide.

FactoryQuestGuide::FactoryQuestGuide(std::initializer_list<std::pair<int, Create>> list) {
    // If a number is registered twice, the first guide stays, because insert doesn't overwrite.
    guides().insert(list.begin(), list.end());
}

BaseQuestGuide* FactoryQuestGuide::GetGuideByQusetId(int questId) {
    // The quest's table gives the number of an arrow, so several quests can share one kind of
    // guide.
    const auto kind = guides().find(config<QuestConfigData>().getArrowIDByQuestID(questId));
    if (kind == guides().end()) return nullptr;
    BaseQuestGuide* const made = kind->second();
    made->Init(questId);
    return made;
}
