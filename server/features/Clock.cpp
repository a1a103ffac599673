/*
 * Answers both the heartbeat and the time request with the time of the call, without reading the
 * request or keeping any state.
 */
#include "protocol/Notices.records.h"
#include "server/Answer.h"

using namespace PelkoProtocol;

namespace server::clock {

void heartbeat(Call& call, const Heartbeat_Request&, Heartbeat_Response& response) {
    response.dwTimestamp = call.now;
}

void timeSync(Call& call, const TimeSync_Request&, TimeSync_Response& response) {
    response.dwTimestamp = call.now;
}

const Answer answers[] = {{server::anyCommand, heartbeat}, {server::anyCommand, timeSync}};

}  // namespace server::clock
