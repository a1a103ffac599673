#pragma once

#include <vector>

#include "Classes/framework/Answers.h"
#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"

// The functions that take the guild's answers. Each file that sends requests adds its own. `notices` come at any
// time, and nobody waits for them.
struct GuildRows {
    std::vector<Answers<PelkoProtocol::GuildCS_Response>::Row> answers, notices;
};
GuildRows membershipRows();  // GuildMembership.cpp
GuildRows visitRows();       // GuildVisit.cpp
GuildRows boardRows();       // GuildBoard.cpp
GuildRows taskRows();        // GuildTasks.cpp
GuildRows actionRows();      // GuildActions.cpp: what two figures play together

// Asks and waits, with `fill` for the part of the request that belongs to the command.
void askGuild(PelkoProtocol::GUILD_CMD command, auto fill) {
    askAndWait<PelkoProtocol::GuildCS_Request>(command, [&](auto& request) { fill(request.stRequest); });
}

void fetchMyGuild();  // anew, without letting the player wait
