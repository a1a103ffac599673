/*
 * Fills the part that guild cards in different lists have in common, and turns their buttons into
 * requests to the guild manager. showGuild copies the row's guild into guild_, and the press
 * handlers read that copy, so a card must be filled before its buttons mean anything.
 */
#include "Classes/funcmodules/GuildModule/UI/out/GuildCard.h"

#include "Classes/funcmodules/GuildModule/GuildMgr.h"

// The two names are empty because this is no layout of its own: the cells' layouts name it as
// their parent to inherit these bindings.
const LayoutBinding GuildCard::members{
    "",
    "",
    {member<&GuildCard::avatarHolder>("avatarHolder"), member<&GuildCard::btnVisit>("btnVisit"),
     member<&GuildCard::btnApplication>("btnApplication"), member<&GuildCard::selfGroup>("selfGroup"),
     member<&GuildCard::tfName>("tfName"), member<&GuildCard::tfGuildLevel>("tfGuildLevel")},
    {button<&GuildCard::pressVisit>("pressVisit"), button<&GuildCard::pressApplication>("pressApplication"),
     button<&GuildCard::pressEnter>("pressEnter")}};

namespace {

// What lists tell of a guild's password: never the password itself.
enum { HAS_PASSWORD = -2, IS_OPEN = -1 };

}  // namespace

void GuildCard::showGuild(const GuildRankData& row) {
    guild_ = row.guild;
    const PelkoProtocol::GuildInfo& info = guild_.stGuildInfo;
    picture_.showPicture("Npc/guildAvatar.png", {.head = avatarHolder});
    tfName->setText(info.szGuildName);
    tfGuildLevel->setText(std::to_string(info.bGuildLevel));
    // The own guild shows selfGroup in place of the visit button.
    const bool isOwn = guilds()->IsInGuild() && info.ullGuildUid == guildData()->myGuildId();
    btnApplication->setVisible(!guilds()->IsInGuild() && row.mayApply);
    selfGroup->setVisible(isOwn);
    btnVisit->setVisible(!isOwn);
}

void GuildCard::pressVisit() {
    // Any other value of iPassword makes the press do nothing.
    switch (guild_.stGuildInfo.iPassword) {
        case IS_OPEN:
            return pressEnter();
        case HAS_PASSWORD:
            return guilds()->showGuildPasswordDialog(PASSWORD_OF_LISTED_GUILD, 0, &guild_, 0);
    }
}

void GuildCard::pressEnter() {
    // IS_OPEN is sent where a password would go.
    guilds()->SendEnterGuildCSReq(guild_.stGuildInfo.ullGuildUid, IS_OPEN);
}

void GuildCard::pressApplication() {
    guilds()->SendApplyJoinGuildCSReq(guild_.stGuildInfo.ullGuildUid);
}
