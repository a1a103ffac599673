#pragma once

#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "protocol/Player.records.h"
#include "server/Answer.h"
#include "server/Guild.records.h"
#include "server/People.h"

namespace server {

// Harbour, Orchard, Vault, and what the player has founded. Null for none.
PelkoProtocol::GuildsState& guildsOf(Call& call);
PelkoProtocol::GuildHome* guildWithId(Call& call, uint64_t id);
const PelkoProtocol::GuildHome* guildOf(Call& call, uint64_t person);
PelkoProtocol::GuildHome* ownGuild(Call& call);
bool leadsGuild(Call& call);                           // the player is master of his own
bool leadsGuildOrHelps(Call& call);                    // or vice master
PelkoProtocol::GuildLifeState& guildLife(Call& call);  // in the player's own guild

PelkoProtocol::GuildMemberDetailInfo* memberOf(PelkoProtocol::GuildHome& guild, uint64_t uid);
uint8_t titleOf(const PelkoProtocol::GuildHome& guild, uint64_t uid);
void addMember(PelkoProtocol::GuildHome& guild, uint64_t uid, uint32_t now);
// The player belongs to that guild from now on: 0 for none. He hears of it.
void joinGuild(Call& call, uint64_t id);
// For journeys: into the guild of that name, or into a new one of his own.
void putIntoGuild(Call& call, std::string_view name);

// For who visits him: his guild, if he has one, and whether it needs a code.
PelkoProtocol::RoleSnapInfoGuild_Response guildOfPerson(Call& call, uint64_t uid);

// The player's companions: who joins every guild of his and likes to dance, who applies, and who drops in.
const Person& dancer(Call& call);
const Person& applicant();
const Person& guest();

// Sends the player a notice about guilds, of the kind `command`.
template <class Fill>
void tellGuild(Call& call, PelkoProtocol::GUILD_CMD command, Fill&& fill) {
    PelkoProtocol::GuildCS_Response notice{.bCommand = static_cast<uint8_t>(command)};
    fill(notice.stResponse);
    call.tell(notice);
}
void tellOwnGuild(Call& call);  // after each login
// The guild has become more active, and perhaps reaches a new level.
void guildGains(Call& call, int activity, int experience);
// Red packets with diamonds hang among those with gold. Whether the next one that somebody takes is one of them.
bool packetHoldsDiamonds(std::span<const PelkoProtocol::HongbaoFlowInfo> taken, int withDiamonds, int left,
                         uint32_t seed);
// Adds a line to the guild's board.
void writeOnBoard(Call& call, PelkoProtocol::SceneChat line);
void sayOnBoard(Call& call, const Person& person, std::string_view text);
void breakSilence(Call& call);  // a member who is there says something when nobody has for a while

// 0, or the reason why not.
int payFor(Call& call, int attribute, int price);
void give(Call& call, int itemId, int count);

// For who enters a guild's scene.
PelkoProtocol::GuildSendGiftInfo giftsLeft(Call& call);  // to be given today
PelkoProtocol::GuildTreeInfo treeOnEntry(Call& call);
void membersWater(Call& call, const PelkoProtocol::GuildHome& guild);  // once a day
bool hasSailNews(Call& call);
void endGuildVoyage(Call& call);  // the player's ships are free again
int guildNews(Call& call);        // bits, as the client keeps them
void joinTasks(Call& call);       // the player has come into his guild
void liveInGuild(Call& call);     // others act by themselves while the player is there

}  // namespace server
