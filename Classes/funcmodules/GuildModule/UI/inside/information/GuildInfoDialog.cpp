/*
 * Shows the facts about the guild on screen and offers the button that fits the player's place in
 * it. The window opens either with the data already at hand or with a fresh request, as the flag
 * fetches_ says. With a request, the content stays hidden until updateWithGuildData is called. The
 * tabs close this window and open the one of members and guests.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/information/GuildInfoDialog.h"

#include "Classes/framework/UIComponent/ButtonTab.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"

const LayoutBinding GuildInfoDialog::layout{
    "panelGuild_data_datatLayer",
    "UI/Guild/panelGuild_data_data.ccbi",
    {member<&GuildInfoDialog::btnMenuData>("btnMenuData"), member<&GuildInfoDialog::btnQuit>("btnQuit"),
     member<&GuildInfoDialog::btnApplication>("btnApplication"),
     member<&GuildInfoDialog::btnEditInfo>("btnEditInfo")},
    {button<&GuildInfoDialog::pressMembers>("pressMenuMem"),
     button<&GuildInfoDialog::pressGuests>("pressMenuGuest"),
     button<&GuildInfoDialog::pressEditInfo>("pressEditInfo"), button<&GuildInfoDialog::pressQuit>("pressQuit"),
     button<&GuildInfoDialog::pressApplication>("pressApplication"),
     button<&GuildInfoDialog::pressHelp>("pressHelp")},
    &GuildPage::members};

void GuildInfoDialog::show(bool shown, bool fetch) {
    // The flag must be set before the window opens, because _beforeShow and fetch read it.
    fetches_ = fetch;
    show(shown);
}

void GuildInfoDialog::_beforeShow() {
    showTab(btnMenuData, true);
    contentGroup->setVisible(false);
    // Without a request no answer will come to fill the window, so it is filled at once from the
    // data already held.
    if (!fetches_) updateWithGuildData();
}

void GuildInfoDialog::fetch() {
    // Reads the flag and sets it back to true in one step, before the early return below. Opening
    // without a request therefore holds for one fetch, and the next one asks for members and guild
    // again.
    const bool fetches = std::exchange(fetches_, true);
    if (!shownGuild().ullGuildUid) return;  // a login has brought the player home from its scene
    if (fetches) {
        guilds()->SendGetMemberGuildListCSReq(shownGuild().ullGuildUid);
        guilds()->SendGetGuildInfoCSReq(shownGuild().ullGuildUid);
    }
    guilds()->SendFetchTreeInfo();  // the list of members tells who has watered the tree
}

void GuildInfoDialog::updateWithGuildData() {
    showFacts(guildData()->GetCurrentDetailInfo());
    contentGroup->setVisible(true);
    const bool leads = guilds()->IsGuildCreater(), belongs = guilds()->IsGuildMember();
    // Just one of the three buttons shows: the master gets the one to edit, another member the one
    // to quit, and anybody else the one to apply. A master never sees the one to quit, even though
    // he may count as a member.
    btnEditInfo->setVisible(leads);
    btnQuit->setVisible(!leads && belongs);
    btnApplication->setVisible(!leads && !belongs);
}

void GuildInfoDialog::pressMembers() {
    show(false);
    guilds()->showGuildMemberDialog(true, GUILD_MEMBERS);
}
void GuildInfoDialog::pressGuests() {
    show(false);
    guilds()->showGuildMemberDialog(true, GUILD_VISITORS);
}
void GuildInfoDialog::pressEditInfo() {
    const PelkoProtocol::GuildInfo& guild = shownGuild();
    guilds()->showGuildEditInfoDialog(true, guild.szGuildName, guild.iCityCode, guild.szGuildNotice);
}
void GuildInfoDialog::pressApplication() {
    guilds()->SendApplyJoinGuildCSReq(shownGuild().ullGuildUid);
}
void GuildInfoDialog::pressQuit() {
    constexpr int question = 200;
    // The request to quit sits in the callback, so pressing the button alone leaves the guild
    // unchanged.
    askThen(gameText(question, {shownGuild().szGuildName}), [] { guilds()->SendQuitGuildCSReq(); });
}
void GuildInfoDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 244;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}
