/*
 * Fills the part that the pages about a guild have in common. A deriving page calls showFacts with
 * the guild's details once _initUI has built the progress bar; the texts come from those details,
 * and the limits for experience from the level's row in the configuration.
 */
#include "Classes/funcmodules/GuildModule/UI/GuildPage.h"

#include "Classes/funcmodules/GuildModule/Guild.records.h"
#include "Classes/funcmodules/PersonalModule/UI/SelectCityInfoDialog.h"
#include "data/ConfigMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/GuildConfigData.h"

// A code without a known city gives the text for an unknown one, so callers need no check of their
// own.
std::string cityOfGuild(int areaId) {
    const std::string city = nameOfCity(areaId);
    return city.empty() ? gameText(texts::unknownCity) : city;
}

const LayoutBinding GuildPage::members{
    "",
    "",
    {member<&GuildPage::contentGroup>("contentGroup"), member<&GuildPage::btnHelp>("btnHelp"),
     member<&GuildPage::avatarHolder>("avatarHolder"), member<&GuildPage::barGroupHolder>("barGroupHolder"),
     member<&GuildPage::tfGuildName>("tfGuildName"), member<&GuildPage::tfGuildInfo>("tfGuildInfo"),
     member<&GuildPage::tfCity>("tfCity"), member<&GuildPage::tfIdNumber>("tfIdNumber"),
     member<&GuildPage::tfLevel>("tfLevel"), member<&GuildPage::tfMemberNum>("tfMemberNum"),
     member<&GuildPage::tfWeekAct>("tfWeekAct"), member<&GuildPage::tfDailyExp>("tfDailyExp"),
     member<&GuildPage::tfExpBar>("tfExpBar"), member<&GuildPage::levelExpBar>("levelExpBar")},
    {},
    &AbstractDialog::layout};

void GuildPage::_initUI() {
    AbstractDialog::_initUI();
    // Comes after the base class's _initUI, since the sprite and its holder are nodes of the
    // layout.
    bar_ = engine::ProgressBar::replace(levelExpBar, barGroupHolder);
}

void GuildPage::showFacts(const PelkoProtocol::GuildDetailInfo& guild) {
    const PelkoProtocol::GuildInfo& info = guild.stGuildInfo;
    picture_.showPicture("Npc/guildAvatar.png", {.head = avatarHolder});
    tfGuildName->setText(info.szGuildName);
    tfGuildInfo->setText(info.szGuildNotice);
    tfCity->setText(cityOfGuild(info.iCityCode));
    tfIdNumber->setText(std::to_string(info.iGuildNum));
    tfLevel->setText(std::to_string(info.bGuildLevel));
    tfMemberNum->setText(std::to_string(guild.bMemberCount));
    tfWeekAct->setText(std::to_string(info.iWeekActivity));

    const auto* const level = config<GuildConfigData>().getGuildLevelCfgByID(info.bGuildLevel);
    // A level without a row in the table shows 0 as its daily limit.
    tfDailyExp->setText(engine::formatText("%d/%d", {guild.iDayExp, level ? level->dwDailyExp : 0}));
    // The highest level needs no more.
    const int needed = level ? level->dwNeedExp : 0;
    // With nothing needed, both numbers become 0 and the label reads "0/0", whatever experience
    // the guild has gathered.
    const int reached = needed ? guild.iGuildLevelExp : 0;
    tfExpBar->setText(engine::formatText("%d/%d", {reached, needed}));
    constexpr float full = 100;
    // 150 of 600 gives 0.25 and a bar at 25. With 700 of 600 the label still says so, but the bar
    // stops at 100. The test for zero keeps the division sound.
    const float share = needed ? static_cast<float>(reached) / static_cast<float>(needed) : 0;
    bar_->setPercentage(std::clamp(full * share, 0.0f, full));
}
