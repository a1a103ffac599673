/*
 * Sends the request for a bottle and sorts the answer: a catch goes to `fished`, which updates the
 * manager and starts the animation, while a refusal fires an event instead.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/BottleModule/Bottle.records.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;

namespace {

void fished(const Bottle_Response& answer) {
    const GetBottleRsp& bottle = answer.stResponse.stGetBottleRsp;
    bottles()->setCurrentTimes(bottle.bBottleLeastCount);
    // The players must be stored before the animation, whose end does nothing while the manager's
    // list is empty.
    bottles()->ProcessBottleRsp(bottle.bFriendCount, bottle);
    bottles()->ShowBottleAnimation(true);
}

Refusal nothingFished(const Bottle_Response&, const Asked&) {
    fire("EVENT_NO_BOTTLE");
    return Refusal::tell;
}

const Answers<Bottle_Response> answers{.rows = {{BOTTLE_FISH, fished}}, .refused = nothingFished};

}  // namespace

void BottleMgr::SendGetBottle(int type) {
    askAndWait<Bottle_Request>(BOTTLE_FISH, [type](Bottle_Request& request) {
        request.stRequest.stGetBottleReq.bType = static_cast<uint8_t>(type);
    });
}
