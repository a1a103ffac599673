/*
 * Shows how far the guild's tree has grown, what it bears at its level and the one action open to
 * the player now. _beforeShow() first draws an empty state by passing null to
 * UpdateGuildTreeDialog(), and fetch() asks the server for the tree; the same method draws the
 * details when it is given them. It also keeps isKnown_ and packets_ for pressRP(), and ends with
 * showAction(), which picks the button or note from the state of guildScene().
 */
#include "Classes/funcmodules/GuildModule/UI/inside/tree/GuildTreeDialog.h"

#include <algorithm>

#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/GuildTreeExpConfigData.h"

const LayoutBinding GuildTreeDialog::layout{
    "panelGuild_treeLayer",
    "UI/Guild/Tree/panelGuild_tree.ccbi",
    {member<&GuildTreeDialog::tfRewardsTime>("tfRewardsTime"),
     member<&GuildTreeDialog::tfRewardMoney>("tfRewardMoney"),
     member<&GuildTreeDialog::tfGrownValue>("tfGrownValue"), member<&GuildTreeDialog::tfDiamond>("tfDiamond"),
     member<&GuildTreeDialog::tfRPMoney>("tfRPMoney"), member<&GuildTreeDialog::tfRPNumber>("tfRPNumber"),
     member<&GuildTreeDialog::tfRPTime>("tfRPTime"), member<&GuildTreeDialog::tfRPName>("tfRPName"),
     member<&GuildTreeDialog::btnHelp>("btnHelp"), member<&GuildTreeDialog::btnGrownHelp>("btnGrownHelp"),
     member<&GuildTreeDialog::btnTodayLog>("btnTodayLog"), member<&GuildTreeDialog::btnWater>("btnWater"),
     member<&GuildTreeDialog::btnRP>("btnRP"), member<&GuildTreeDialog::barGrownHolder>("barGrownHolder"),
     member<&GuildTreeDialog::barGrownBar>("barGrownBar"), member<&GuildTreeDialog::infoRPed>("infoRPed"),
     member<&GuildTreeDialog::infoWatered>("infoWatered"), member<&GuildTreeDialog::infoFirstDay>("infoFirstDay")},
    {button<&GuildTreeDialog::pressHelp>("pressHelp"), button<&GuildTreeDialog::pressGrownHelp>("pressGrownHelp"),
     button<&GuildTreeDialog::pressTodayLog>("pressTodayLog"), button<&GuildTreeDialog::pressRP>("pressRP"),
     button<&GuildTreeDialog::pressWater>("pressWater")},
    &AbstractDialog::layout};

void GuildTreeDialog::_initUI() {
    AbstractDialog::_initUI();
    // The bar takes the place of the layout's sprite and must exist before UpdateGuildTreeDialog()
    // first sets its percentage.
    bar_ = engine::ProgressBar::replace(barGrownBar, barGrownHolder);
}

void GuildTreeDialog::_beforeShow() {
    // Null clears the figures of an earlier showing until the tree is known again.
    UpdateGuildTreeDialog(nullptr);
}

void GuildTreeDialog::fetch() {
    guilds()->SendFetchTreeInfo();
}

// Draws the whole window from one record. There are three cases: no tree yet, a tree whose growth
// matches no row of the level table, and a tree with a level. The first two leave level null, and
// the figures that depend on it become 0 or empty.
void GuildTreeDialog::UpdateGuildTreeDialog(const PelkoProtocol::GuildTreeDetailInfo* tree) {
    constexpr int goldTime = 281, packetTime = 282;
    const auto& levels = config<GuildTreeExpConfigData>();
    const auto* const level = tree ? levels.GetGuildTreeExpCfgByExpNum(tree->iTreeExp) : nullptr;
    // Kept apart from packets_, because 0 packets can mean either an unknown tree or a level that
    // bears none, and pressRP() answers these differently.
    isKnown_ = tree;
    packets_ = level ? level->bPacketNum1 + level->bPacketNum2 : 0;

    // Without a level the goal is the table's lowest growth, so the bar shows the way to the first
    // level.
    const int grown = tree ? tree->iTreeExp : 0, full = level ? level->iMaxExp : levels.GetGuildTreeMinExp();
    // Growth 150 of 200 gives 75, and 300 of 200 is held at 100. A goal of 0 gives an empty bar
    // instead of a division by zero. The text below keeps the uncapped numbers, such as 300/200.
    bar_->setPercentage(full ? std::min(100 * static_cast<float>(grown) / static_cast<float>(full), 100.f) : 0);
    tfGrownValue->setText(engine::formatText("%d/%d", {grown, full}));

    tfRewardsTime->setText(gameText(goldTime));
    tfRewardMoney->setText(std::to_string(tree ? tree->iTreeAwardGold : 0));
    tfRPTime->setText(gameText(packetTime));
    // A level of 0 has no name to show and is treated like an unknown one.
    tfRPName->setText(level && level->dwLevel >= 1 ? gameText(texts::levelName, {level->dwLevel}) : "");
    tfDiamond->setText(std::to_string(level ? level->dwPacketValue1 : 0));
    tfRPMoney->setText(std::to_string(level ? level->dwPacketValue2 : 0));
    // Testing level also covers tree, as level is looked up only when tree is not null; the next
    // line relies on this to read tree.
    const bool hang = level && guildScene()->IsSendHongBaoed();
    // Until the packets are sent the full number for the level is shown, afterwards the count from
    // the tree's own record.
    tfRPNumber->setText(std::to_string(hang ? tree->bLeastHongbaoCount : packets_));
    showAction();
}

// Shows the button or note of the first case that applies.
void GuildTreeDialog::showAction() {
    const GuildItemMgr& scene = *guildScene();
    // The order is the priority: sending packets comes before watering, and both come before the
    // notes. If a player can water and IsWatered() is true as well, btnWater shows and infoWatered
    // does not.
    const std::pair<engine::Node*, bool> actions[] = {{btnRP, scene.CanSendHongBao()},
                                                      {btnWater, scene.CanWatering()},
                                                      {infoWatered, scene.IsWatered()},
                                                      {infoRPed, scene.IsSendHongBaoed()},
                                                      {infoFirstDay, scene.IsFirstDay()}};
    // Starting with false for someone who is not a member hides all five.
    bool isOpen = guilds()->IsGuildMember();
    // Does not stop at the first match, since the remaining nodes still have to be hidden. Once a
    // case applies, isOpen turns false and stays so.
    for (const auto& [node, applies] : actions) {
        node->setVisible(isOpen && applies);
        isOpen = isOpen && !applies;
    }
}

void GuildTreeDialog::pressHelp() {
    constexpr int help = 300;
    DefaultTipR::getInstance()->show(gameText(help), btnHelp, 304, engine::Align::left, -20);
}
void GuildTreeDialog::pressGrownHelp() {
    guilds()->ShowGuildHongbaoDialog(true);
}
void GuildTreeDialog::pressTodayLog() {
    guilds()->ShowGuildNotesDialog(true);
}

void GuildTreeDialog::pressRP() {
    constexpr int noPackets = 314;
    // A press before the tree has arrived is ignored, as packets_ is then 0 and would bring up the
    // message for a tree without packets.
    if (!isKnown_) return;
    if (!packets_) return tell(noPackets);
    show(false);
    guilds()->SendHongbao();
}

void GuildTreeDialog::pressWater() {
    show(false);
    guilds()->ShowGuildTreeWaterDialog(true);
}
