/*
 * Keeps the client's copy of the research slots and opens the three windows that show them. Each
 * list from the server, asked for or not, replaces the whole copy in OnFetchResponse, which then
 * redraws the windows that are open. Beginning research changes nothing locally: the request goes
 * out for the slot set by chooseSlot, the answer only closes windows, and the new slots come with
 * a later list. When a countdown ends, askWhatIsOver asks for the list again.
 */
#include "Classes/funcmodules/StudyModule/StudyMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/Answers.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/StudyModule/UI/ResearchDialog.h"
#include "Classes/funcmodules/StudyModule/UI/StudyDialog.h"
#include "Classes/funcmodules/StudyModule/UI/TechnologyDialog.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"study", [](auto&) { study()->toggleDialog(true); }}};

const Answers<Business_SciTech_Response> answers{
    .rows = {{SCI_TECH_FETCH, [](auto& answer) { study()->OnFetchResponse(answer.stResponseParam.stFetch); }},
             {SCI_TECH_RESEARCH,
              [](auto& answer, auto& asked) {
                  // The answer tells only the result, so the id comes from the request.
                  const auto& wish = asked.template request<Business_SciTech_Request>();
                  study()->OnResearchResponse(answer.stResponseParam.chResearch,
                                              wish.stRequestParam.stResearch.iId);
              }},
             {SCI_TECH_NOTIFY, [](auto& answer) { study()->OnFetchResponse(answer.stResponseParam.stNotify); }}},
    .isWaitedFor = false};

}  // namespace

StudyMgr* StudyMgr::getInstance() {
    return singleton<StudyMgr>(&StudyMgr::init);
}

// Defaulted here and not in the header, where the dialogs held by the references are only
// declared.
StudyMgr::StudyMgr() = default;
StudyMgr::~StudyMgr() = default;

bool StudyMgr::init() {
    // The first fetch waits for the login.
    EventDispacher::getInstance()->addEvent(this, &StudyMgr::_sendFetchMsg, "firstLoginSuccess");
    return true;
}

// --- Windows.

void StudyMgr::toggleDialog(bool show) {
    // When another player has logged in, the former one's slots are cleared.
    if (std::exchange(player_, UserData::g_UserId) != UserData::g_UserId) OnFetchResponse({});
    madeOnce(dialog_)->show(show);
}
void StudyMgr::toggleTechnologyDialog(bool show) {
    madeOnce(technologies_)->show(show);
}
void StudyMgr::toggleResearchDialog(bool show) {
    madeOnce(research_)->show(show);
}
void StudyMgr::setData(const tagSciTech_Client& technology) {
    // Does nothing unless the research window is open, so toggleResearchDialog(true) has to come
    // first.
    if (auto* dialog = whileOpen(research_)) dialog->setData(technology);
}

// --- The slots.

bool StudyMgr::isUnderResearch(int technologyId) const {
    return std::ranges::count(underResearch_, technologyId) > 0;
}

void StudyMgr::_sendFetchMsg(engine::Object*) {
    // Players below the level for research send no request at login.
    if (player()->getCurLevel() >= gameParameter(parameters::businessLevel)) SendFetchMsg();
}

void StudyMgr::SendFetchMsg() {
    ask<Business_SciTech_Request>(SCI_TECH_FETCH, [](auto& request) { request.stRequestParam.bFetch = 1; });
}

// Research costs notes or gold, so a second press before the answer must not send a second request.
void StudyMgr::SendResearchMsg(int technologyId, int payFlag) {
    askAndWait<Business_SciTech_Request>(SCI_TECH_RESEARCH, [&](auto& request) {
        // Whatever chooseSlot set last, or 0 if it was never called. payFlag travels in dwEndTime.
        request.stRequestParam.stResearch = {.bGridIndex = static_cast<uint8_t>(chosenSlot_),
                                             .iId = technologyId,
                                             .dwEndTime = static_cast<uint32_t>(payFlag)};
    });
}

void StudyMgr::askWhatIsOver() {
    for (ResearchSlot& slot : slots_) {
        if (!slot.time.isSet() || slot.time.left()) continue;
        // Cleared before asking, or the call a second later would find the slot over again and
        // send another request.
        slot.time.clear();
        SendFetchMsg();
    }
}

// --- Answers.

void StudyMgr::OnFetchResponse(const SciTechSys& list) {
    // The list is complete, not a set of changes, so what it doesn't name is gone. An empty list
    // frees all the slots.
    slots_ = {};
    underResearch_.clear();
    // Only the first nNumber entries of the array are filled.
    for (const SciTechInfo& info : std::span(list.astInfoList, static_cast<size_t>(list.nNumber))) {
        // Noted before the index is tested: an entry with index 3 has no slot here, yet
        // isUnderResearch must still find its technology.
        underResearch_.push_back(info.iId);
        if (info.bGridIndex >= slots_.size()) continue;
        ResearchSlot& slot = slots_[info.bGridIndex];
        slot.technologyId = info.iId;
        // A slot without time would never ask the server whether it is over.
        slot.time.start(std::max(static_cast<int>(info.dwEndTime), 1));
    }
    if (auto* dialog = whileOpen(dialog_)) dialog->updateDialog();
    if (auto* dialog = whileOpen(technologies_)) dialog->_resetDialog();
}

// The player may have opened another technology since the request: that window stays.
void StudyMgr::OnResearchResponse(int result, int technologyId) {
    auto* const dialog = whileOpen(research_);
    // Any result but 0 leaves the windows open, so the player can try again.
    if (result || !dialog || dialog->technology() != technologyId) return;
    dialog->show(false);
    if (auto* dialog = whileOpen(technologies_)) dialog->show(false);
}
