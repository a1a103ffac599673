/*
 * Shows the player's own guild, or a group for players who have none, and leads on to search,
 * rank, creation and visits. On opening, both groups are hidden until `updateWithGuildData`
 * chooses one, either at once from the data at hand or after the server has been asked. The ways
 * to search, rank and creation close this window once the next one is open.
 */
#include "Classes/funcmodules/GuildModule/UI/GuildDialog.h"

#include "Classes/framework/UIComponent/ButtonTab.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/player/UserData.h"
#include "engine/core/Events.h"
#include "engine/device/Native.h"

const LayoutBinding GuildDialog::layout{
    "panelGuild_home_mineLayer",
    "UI/Guild/panelGuild_home_mine.ccbi",
    {member<&GuildDialog::btnMenuMine>("btnMenuMine"), member<&GuildDialog::defaultGroup>("defaultGroup"),
     member<&GuildDialog::btnEnter>("btnEnter")},
    {button<&GuildDialog::pressEnter>("pressEnter"), button<&GuildDialog::pressSearch>("pressSearch"),
     button<&GuildDialog::pressSearch>("pressMenuSearch"), button<&GuildDialog::pressRank>("pressMenuRank"),
     button<&GuildDialog::pressCreate>("pressCreat"), button<&GuildDialog::pressRandomVisit>("pressRandomVisit"),
     button<&GuildDialog::pressHelp>("pressHelp")},
    &GuildPage::members};

void GuildDialog::showDialog(bool shown, bool fetch) {
    fetches_ = fetch;
    show(shown);
}

void GuildDialog::_beforeShow() {
    showTab(btnMenuMine, true);
    contentGroup->setVisible(false);
    defaultGroup->setVisible(false);
    // Without a fetch no answer will come to fill the window, so it is filled from the kept data
    // now.
    if (!fetches_) updateWithGuildData();
}

void GuildDialog::fetch() {
    // Skips the request if `showDialog` said so, but just once: the flag goes back to true, and a
    // later call asks the server.
    if (std::exchange(fetches_, true)) guilds()->SendGuildInfoCSReq();
}

void GuildDialog::updateWithGuildData() {
    const bool hasGuild = guilds()->IsInGuild();
    if (hasGuild) showFacts(guildData()->GetMyGuildDetailInfo());
    contentGroup->setVisible(hasGuild);
    defaultGroup->setVisible(!hasGuild);
    fire("EVENT_GUILD_BTN_CLICK");
}

engine::Point GuildDialog::getEnterBtnPos() {
    // The button belongs to the group for members, so there is no place to give while that is
    // hidden.
    if (!isShowing() || !contentGroup->visible()) return {};
    return btnEnter->toWorld({btnEnter->contentSize().width / 2, btnEnter->contentSize().height / 2});
}

// --- Buttons.

void GuildDialog::pressEnter() {
    guilds()->SendEnterGuildCSReq(guildData()->myGuildId(), 0);
}

void GuildDialog::pressSearch() {
    guilds()->showGuildSearchDialog(true, true);
    show(false);
}

void GuildDialog::pressRank() {
    guilds()->showGuildRankDialog(true);
    show(false);
}

void GuildDialog::pressCreate() {
    constexpr int neededLevel = 123;
    const int level = gameParameter(neededLevel);
    // The needed level itself is enough: if it is 10, a player at 10 may create a guild and one at
    // 9 gets the message.
    if (player()->getCurLevel() >= level) {
        guilds()->showGuildCreateDialog(true);
    } else {
        engine::showMessageBox(gameText(texts::opensAtLevel, {level}));
    }
}

void GuildDialog::pressRandomVisit() {
    guilds()->SendLookReq();
}

void GuildDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 241;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}

void GuildDialog::onBtnClose(engine::Node* sender) {
    GuildPage::onBtnClose(sender);
    // Only the close button forgets the search. `pressSearch` closes with `show(false)`, which
    // leaves the data for the window it has opened.
    guilds()->ClearSearchData();
}
