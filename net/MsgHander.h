#pragma once

#include <algorithm>
#include <vector>

#include "protocol/Message.h"

namespace GamePlay {

// Reacts to the messages of one module. The module's manager makes it, registers it with `MessageManagerProcess`
// and adds the ids that it wants.
class MsgHander {
public:
    virtual ~MsgHander() = default;
    // `msg` is valid only during the call.
    virtual void HanderMessage(const PelkoProtocol::CSMSG* msg) = 0;

    bool IsHander(int id) const { return std::ranges::find(messageIds, id) != messageIds.end(); }

    std::vector<int> messageIds;
};

}  // namespace GamePlay
