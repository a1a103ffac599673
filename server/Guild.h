#pragma once

#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "protocol/Player.records.h"
#include "server/Answer.h"
#include "server/Guild.records.h"
#include "server/People.h"

namespace server {

// All guilds: Harbour, Orchard, Vault, and the one that the player has founded. The functions below return null
// when there is no such guild.
PelkoProtocol::GuildsState& guildsOf(Call& call);
PelkoProtocol::GuildHome* guildWithId(Call& call, uint64_t id);
const PelkoProtocol::GuildHome* guildOf(Call& call, uint64_t person);
PelkoProtocol::GuildHome* ownGuild(Call& call);
bool leadsGuild(Call& call);                           // the player is master of his guild
bool leadsGuildOrHelps(Call& call);                    // the player is its master or vice master
PelkoProtocol::GuildLifeState& guildLife(Call& call);  // in the player's own guild

PelkoProtocol::GuildMemberDetailInfo* memberOf(PelkoProtocol::GuildHome& guild, uint64_t uid);
uint8_t titleOf(const PelkoProtocol::GuildHome& guild, uint64_t uid);
void addMember(PelkoProtocol::GuildHome& guild, uint64_t uid, uint32_t now);
// Moves the player into that guild, or out of any with 0, and tells him.
void joinGuild(Call& call, uint64_t id);
// For journeys: into the guild of that name, or into a new one of his own.
void putIntoGuild(Call& call, std::string_view name);

// What a visitor learns of a person's guild: which one it is, if he has any, and whether it needs a code.
PelkoProtocol::RoleSnapInfoGuild_Response guildOfPerson(Call& call, uint64_t uid);

// Three people who keep the player company: one who joins every guild of his and likes to dance, one who applies
// for it, and one who visits it.
const Person& dancer(Call& call);
const Person& applicant();
const Person& guest();
std::vector<uint64_t> visitorsOf(Call& call, uint64_t guild);  // who is there and is no member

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
// Red packets with diamonds hang among those with gold. Returns whether the next packet that somebody takes has
// diamonds.
bool packetHoldsDiamonds(std::span<const PelkoProtocol::HongbaoFlowInfo> taken, int withDiamonds, int left,
                         uint32_t seed);
// Adds a line to the guild's board.
void writeOnBoard(Call& call, PelkoProtocol::SceneChat line);
void sayOnBoard(Call& call, const Person& person, std::string_view text);
void breakSilence(Call& call);  // a member who is there says something when nobody has for a while

// For a player who enters a guild's scene.
PelkoProtocol::GuildSendGiftInfo giftsLeft(Call& call);  // the gifts that the player may still give today
PelkoProtocol::GuildTreeInfo treeOnEntry(Call& call);
void membersWater(Call& call, const PelkoProtocol::GuildHome& guild);  // they water its tree, once a day
bool hasSailNews(Call& call);
void markReturnedFleet(Call& call);  // on the town's guild button, unless the player is in the guild's scene
// Frees the player's ships again. What a fleet that is back has found for the player comes by letter.
void endGuildVoyage(Call& call);
int guildNews(Call& call);     // a bit for each kind of news, as the client keeps them
void joinTasks(Call& call);    // called when the player has come into a guild
void liveInGuild(Call& call);  // others act by themselves while the player is there

}  // namespace server
