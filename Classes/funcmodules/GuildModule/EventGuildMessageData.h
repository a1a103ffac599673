#pragma once

#include <string>

#include "Classes/framework/EventTypes.h"

namespace EventTypes {

// What "guildmessagesend" carries: a text that the player has typed, and what for.
class EventGuildMessageData : public Payload<EventGuildMessageData> {
public:
    enum Kind { guildNumber = 1, guildName, introduction, chatLine, titleName };

    int kind = 0;
    std::string text;
};

}  // namespace EventTypes
