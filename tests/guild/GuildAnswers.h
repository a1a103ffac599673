#pragma once

#include <functional>
#include <vector>

#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "tests/player/PlayerFixture.h"

// What the server tells about guilds.
inline void guildAnswers(PelkoProtocol::GUILD_CMD command,
                         const std::function<void(PelkoProtocol::GuildCSResponseParam&)>& fill = {},
                         int result = 0) {
    PelkoProtocol::GuildCS_Response response{.iResult = result};
    response.bCommand = static_cast<uint8_t>(command);
    if (fill) fill(response.stResponse);
    answer(response);
}

// The sub-commands that the game has sent since the last call.
inline std::vector<int> askedOfGuild() {
    std::vector<int> commands;
    for (const auto& request : allSent<PelkoProtocol::GuildCS_Request>()) commands.push_back(request.bCommand);
    return commands;
}
