#include "protocol/Player.records.h"
#include "server/Answer.h"
#include "server/Attributes.h"
#include "server/People.h"

using namespace PelkoProtocol;

namespace server::renown {

// By kind; the first one is what the buildings bring. The other kinds join as their features do.
void shares(Call& call, const Prosperity_Request& request, Prosperity_Response& response) {
    response.ullUid = request.ullUid;
    response.iNumber = 1;
    const Person* const person = server::personWithUid(request.ullUid);
    response.prosperity[0] = person ? person->prosperity : server::attribute(call.player, server::prosperity);
}

const Answer answers[] = {{server::anyCommand, shares}};

}  // namespace server::renown
