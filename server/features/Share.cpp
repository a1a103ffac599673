// Messages from one player to another on their platform.
#include "Classes/funcmodules/ShareModule/Share.records.h"
#include "data/ParameterNumbers.h"
#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/People.h"
#include "server/Tables.h"
#include "server/Today.h"

using namespace PelkoProtocol;

namespace server::share {

constexpr int diamondFeed = 17;

// The type goes into the answer before the friend check, so that a refusal carries it as well.
void share(Call& call, const Share_Request& request, Share_Response& response) {
    const Person* const person = server::personWithUid(request.ullFriendUID);
    response.iType = request.iType;
    if (!person || !server::isFriend(call, *person)) {
        response.wResult = refused;
        return;
    }
    Today today(call);
    // A share of another type, or one after today's first, brings no diamonds but isn't refused:
    // wResult stays as it was. The share is counted before the diamonds are given.
    if (request.iType != diamondFeed || !today.left(Daily::diamondShares, 1)) return;
    today.count(Daily::diamondShares);
    give(call, server::diamonds, server::tables().parameters.getParaConfigByID(parameters::newFriendReward));
}

const Answer answers[] = {{server::anyCommand, share}};

}  // namespace server::share
