#pragma once

#include <string>

#include "Classes/framework/EventTypes.h"

namespace EventTypes {

// What "guildmessagesend" carries.
class EventGuildMessageData : public Payload<EventGuildMessageData> {
public:
    static constexpr int chatLine = 4;

    int kind = 0;
    std::string text;
};

}  // namespace EventTypes
