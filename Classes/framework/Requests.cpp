/*
 * Keeps the requests that await an answer, oldest first, in one list for the whole process.
 * `rememberRequest` appends, `takeRequest` removes the match for an incoming answer, and
 * `forgetRequests` gives up all that are left and tells their windows. `waitForAnswer` belongs
 * directly after `rememberRequest`, since it works on the newest entry.
 */
#include "Classes/framework/Requests.h"

#include <algorithm>
#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/player/DataManager.h"

namespace {

// Some requests are never answered. The oldest are forgotten, so that these don't pile up.
constexpr size_t mostRemembered = 64;

std::vector<Asked>& remembered() {
    static std::vector<Asked> requests;
    return requests;
}

}  // namespace

Place Place::shown() {
    const SCENE_TYPE scene = SceneMgr::GetInstance()->getCurrentType();
    return {.player = UserData::g_UserId,
            .owner = DataManager::getInstance()->getCurrentUid(),
            .scene = scene,
            .mall = scene == SCENE_MALL ? malls()->getCurMallID() : 0};
}

bool Asked::isHere() const {
    // An `Asked` without a message id, such as `takeRequest` returns when nothing matches, has no
    // place to compare.
    return messageId_ ? place_ == Place::shown() : isAtHome();
}

bool Asked::isFresh(int64_t patience) const {
    return engine::Clock::steady() - time_ < patience;
}

void Asked::granted() const {
    // The answered request has already left the list through `takeRequest`, so this marks only its
    // duplicates: same message, same command and same packed content.
    for (Asked& other : remembered()) {
        if (other.isFor(messageId_, command_) && packed_(request_.get()) == packed_(other.request_.get()))
            other.isGranted_ = true;
    }
}

void Asked::noteWindows() {
    if (fromNoWindow_) return;
    const auto& open = DialogsManager::GetInstanse()->getDialogs();
    windows_.assign(open.begin(), open.end());
}

void Asked::tellWindow() const {
    const auto isOpen = [](const auto& window) { return window && window->isShowing(); };
    // Searched from the back, so just one window is told: the last in the dialog list's order that
    // still shows. If all have closed, none is.
    const auto last = std::find_if(windows_.rbegin(), windows_.rend(), isOpen);
    if (last != windows_.rend()) (*last)->answerIsLost();
}

void rememberRequest(Asked asked) {
    if (remembered().size() == mostRemembered) remembered().erase(remembered().begin());
    remembered().push_back(std::move(asked));
}

Asked takeRequest(int answerId, int command) {
    // An answer's id is its request's plus one: answer 101 takes request 100. Of several equal
    // requests the oldest is taken.
    const auto place =
        std::ranges::find_if(remembered(), [=](const Asked& asked) { return asked.isFor(answerId - 1, command); });
    if (place == remembered().end()) return {};
    Asked asked = std::move(*place);
    remembered().erase(place);
    return asked;
}

std::span<const Asked> unanswered() {
    return remembered();
}

void forgetRequests() {
    // The list is emptied before any window is told, so a request that a window sends in response
    // isn't lost or walked over here.
    for (const Asked& asked : std::exchange(remembered(), {})) asked.tellWindow();
}

void waitForAnswer(int answerId, int command) {
    // The list must not be empty here, as `back` has no defined result then.
    remembered().back().noteWindows();
    ProgressManager::GetInstance()->waitFor(answerId, command);
}
