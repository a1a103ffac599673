#include "Classes/framework/Requests.h"

#include <algorithm>
#include <deque>

#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/player/DataManager.h"

namespace {

// Some requests never get an answer: they mustn't gather.
constexpr size_t mostRemembered = 64;

std::deque<Asked>& remembered() {
    static std::deque<Asked> requests;
    return requests;
}

}  // namespace

Place Place::shown() {
    const SCENE_TYPE scene = SceneMgr::GetInstance()->getCurrentType();
    return {.player = UserData::g_UserId,
            .owner = DataManager::getInstance()->getCurrentUid(),
            .scene = scene,
            .mall = scene == SCENE_MALL ? MallDataMgr::getInstance()->getCurMallID() : 0};
}

void rememberRequest(Asked asked) {
    if (remembered().size() == mostRemembered) remembered().pop_front();
    remembered().push_back(std::move(asked));
}

Asked takeRequest(int answerId, int command) {
    const auto place =
        std::ranges::find_if(remembered(), [=](const Asked& asked) { return asked.isFor(answerId - 1, command); });
    if (place == remembered().end()) return {};
    Asked asked = std::move(*place);
    remembered().erase(place);
    return asked;
}

void forgetRequests() {
    remembered().clear();
}
