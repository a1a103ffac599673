/*
 * Shows the guild rankings of the world and of the city in one list, with a tab for each. Choosing
 * a tab sets type_ and shows what guildData already holds; UpdateRankData then redraws when a
 * ranking of that type is there, and ignores the other type. The world's ranking is requested by
 * fetch, while the city's waits until its tab is first chosen after the window opens. asksForCity_
 * remembers whether that request is still to be made.
 */
#include "Classes/funcmodules/GuildModule/UI/out/GuildRankDialog.h"

#include <utility>

#include "Classes/framework/UIComponent/ButtonTab.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/GuildConfigData.h"
#include "engine/core/Format.h"

using PelkoProtocol::GUILD_RANK_ALL;
using PelkoProtocol::GUILD_RANK_CITY;
using PelkoProtocol::GUILD_RANK_TYPE;

// --- A guild.

const LayoutBinding GuildRankItemCell::layout{
    "panelGuild_home_rankItemLayer",
    "UI/Guild/panelGuild_home_rankItem.ccbi",
    {member<&GuildRankItemCell::tfWeekAct>("tfWeekAct"), member<&GuildRankItemCell::tfMemNum>("tfMemNum"),
     member<&GuildRankItemCell::number>("number"), member<&GuildRankItemCell::number1>("number1"),
     member<&GuildRankItemCell::number2>("number2"), member<&GuildRankItemCell::number3>("number3")},
    {},
    &GuildCard::members};

void GuildRankItemCell::setData(const GuildRankData& row, int index) {
    // Must come first: guild() below returns the copy that showGuild stores.
    showGuild(row);
    const auto* const level = config<GuildConfigData>().getGuildLevelCfgByID(guild().stGuildInfo.bGuildLevel);
    // The places are those of the guild's level plus the added ones. With 30 for the level, 5
    // added and 12 members the label reads "12/35"; if the level has no row in the table it reads
    // "12/0".
    const int places = level ? level->bMemberNum + guild().bAddMemberCount : 0;
    tfWeekAct->setText(std::to_string(guild().stGuildInfo.iWeekActivity));
    tfMemNum->setText(engine::formatText("%d/%d", {guild().bMemberCount, places}));

    engine::Node* const medals[] = {number1, number2, number3};
    constexpr int withMedal = std::size(medals);
    // The index counts from 0, so index 0 shows number1 and index 2 shows number3. Index 3 shows
    // no medal but the text "4".
    for (int place = 0; place < withMedal; ++place) medals[place]->setVisible(place == index);
    number->setVisible(index >= withMedal);
    number->setText(std::to_string(index + 1));
}

bool GuildRankTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {840, 110}, .direction = engine::Direction::vertical, .grid = false});
}
void GuildRankTableView::setData(std::vector<GuildRankData> rows) {
    rows_ = std::move(rows);
    refresh();
}
void GuildRankTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<GuildRankItemCell*>(cell)->setData(rows_[static_cast<size_t>(row)], row);
}

// --- The window.

const LayoutBinding GuildRankDialog::layout{
    "panelGuild_home_rankLayer",
    "UI/Guild/panelGuild_home_rank.ccbi",
    {member<&GuildRankDialog::btnMenuRank>("btnMenuRank"), member<&GuildRankDialog::holder>("holder"),
     member<&GuildRankDialog::bgWorldGroup>("bgWorldGroup"), member<&GuildRankDialog::bgCityGroup>("bgCityGroup"),
     member<&GuildRankDialog::btnLabelWorld>("btnLabelWorld"),
     member<&GuildRankDialog::btnLabelCity>("btnLabelCity"), member<&GuildRankDialog::btnHelp>("btnHelp")},
    {button<&GuildRankDialog::pressWorld>("pressLabelWorld"),
     button<&GuildRankDialog::pressCity>("pressLabelCity"),
     button<&GuildRankDialog::pressSearch>("pressMenuSearch"),
     button<&GuildRankDialog::pressMine>("pressMenuMine"), button<&GuildRankDialog::pressHelp>("pressHelp")},
    &AbstractDialog::layout};

void GuildRankDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<GuildRankTableView>(holder);
}

void GuildRankDialog::_beforeShow() {
    showTab(btnMenuRank, true);
    // Each opening starts on the world's tab and makes the city's ranking due for a new request.
    asksForCity_ = true;
    choose(GUILD_RANK_ALL);
}

void GuildRankDialog::fetch() {
    guilds()->SendGetGuildRankCSReq(GUILD_RANK_ALL);
    // The city's ranking is fetched here only if its tab has been chosen since the window opened;
    // before that, pressCity does it.
    if (!asksForCity_) guilds()->SendGetGuildRankCSReq(GUILD_RANK_CITY);
}

// The other ranking is read when its tab is chosen.
void GuildRankDialog::UpdateRankData(GUILD_RANK_TYPE type) {
    enum Text { chooseCity = 1287, noneInCity = 1288 };
    // A ranking for the hidden tab must not replace the rows on show. It is read from guildData
    // when choose comes to it.
    if (type != type_) return;
    const auto* const rows = guildData()->GetGuildRankData(type);
    // An empty city list is explained only once the ranking has been asked for and is there. Until
    // then the list stays without a text, since "none in this city" could be wrong.
    const bool isKnown = type == GUILD_RANK_CITY && rows && !asksForCity_;
    list_->sayWhenEmpty(isKnown ? gameText(player()->HasSelectCity() ? noneInCity : chooseCity) : "");
    // Without data the list is emptied, so the rows of the tab shown before do not stay.
    list_->setData(rows ? *rows : std::vector<GuildRankData>());
}

void GuildRankDialog::choose(GUILD_RANK_TYPE type) {
    // Set before UpdateRankData, which returns at once for a type other than type_.
    type_ = type;
    const bool isWorld = type == GUILD_RANK_ALL;
    showTab(btnLabelWorld, isWorld);
    showTab(btnLabelCity, !isWorld);
    bgWorldGroup->setVisible(isWorld);
    bgCityGroup->setVisible(!isWorld);
    UpdateRankData(type);
    list_->reload();  // the list begins at the best guild again
}

void GuildRankDialog::pressCity() {
    choose(GUILD_RANK_CITY);
    // Asks when the tab is first chosen, and again if the answer was lost.
    const bool hasNone = !guildData()->GetGuildRankData(GUILD_RANK_CITY);
    // The exchange stands first so that the flag is cleared even when the ranking is missing too.
    // `hasNone` means that no ranking is stored; an empty one that has arrived does not count and
    // is not asked for again.
    if (std::exchange(asksForCity_, false) || hasNone) guilds()->SendGetGuildRankCSReq(GUILD_RANK_CITY);
}
void GuildRankDialog::pressSearch() {
    guilds()->showGuildSearchDialog(true, true);
    show(false);
}
void GuildRankDialog::pressMine() {
    guilds()->showGuildDialog(true, false);
    show(false);
}
void GuildRankDialog::pressHelp(engine::Node* sender, unsigned event) {
    constexpr int help = 243;
    UIUtil::PressHelp(sender, event, help, btnHelp, engine::Align::left, -20);
}

void GuildRankDialog::onBtnClose(engine::Node* sender) {
    AbstractDialog::onBtnClose(sender);
    // Done for the close button. pressSearch and pressMine leave through show(false) and do not
    // clear the search data here.
    guilds()->ClearSearchData();
}
