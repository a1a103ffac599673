#include "Classes/funcmodules/GuildModule/UI/inside/tree/GuildTreeLists.h"

#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/GuildTreeExpConfigData.h"

// --- The log.

const LayoutBinding GuildTreeNotesDialog::layout{
    "panelGuild_treeTodayLogLayer",
    "UI/Guild/Tree/panelGuild_treeTodayLog.ccbi",
    {member<&GuildTreeNotesDialog::holder>("holder"), member<&GuildTreeNotesDialog::defaultGroup>("defaultGroup")},
    {},
    &AbstractDialog::layout};

void GuildTreeNotesDialog::_initUI() {
    AbstractDialog::_initUI();
    // showNotes() uses this list, so it has to be made before the window is first shown.
    notes_ = ListLayer::createIn<GuildTreeNotesTableView>(holder);
}

void GuildTreeNotesDialog::_beforeShow() {
    showNotes();
}

void GuildTreeNotesDialog::fetchAnew() {
    // A named object, so it lives to the end of the method and covers the request below. As an
    // unnamed temporary it would end before the request is made.
    const Asked::Quietly quietly;
    guilds()->SendFetchTreeInfo();
}

// Reads the notes held at the moment of the call, so it must be called again when they change.
void GuildTreeNotesDialog::showNotes() {
    const auto& notes = guilds()->getPackets()->GetNotesInfoData();
    defaultGroup->setVisible(notes.empty());
    notes_->renewData(notes);
}

// --- The levels.

const LayoutBinding GuildHongBaoItem::layout{
    "panelGuild_tree_RPLevelItem_layer",
    "UI/Guild/Tree/panelGuild_tree_RPLevelItem.ccbi",
    {member<&GuildHongBaoItem::tfName>("tfName"), member<&GuildHongBaoItem::tfGrownValue>("tfGrownValue"),
     member<&GuildHongBaoItem::tfNumber>("tfNumber"), member<&GuildHongBaoItem::tfDiamond>("tfDiamond"),
     member<&GuildHongBaoItem::tfGold>("tfGold")},
    {}};

// The growth shown is iMinExp, where the level begins, while GuildTreeDialog shows iMaxExp as the
// goal. The number of packets is the sum of both kinds: 3 and 2 show as 5.
void GuildHongBaoItem::setData(const tagGuildTreeExp_Client& level) {
    tfName->setText(gameText(texts::levelName, {level.dwLevel}));
    tfGrownValue->setText(std::to_string(level.iMinExp));
    tfNumber->setText(std::to_string(level.bPacketNum1 + level.bPacketNum2));
    tfDiamond->setText(std::to_string(level.dwPacketValue1));
    tfGold->setText(std::to_string(level.dwPacketValue2));
}

bool GuildHongBaoTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {660, 44}, .direction = engine::Direction::vertical});
}
// Counts the same table that fillCell() indexes, so a row below this count is a valid index there.
int GuildHongBaoTableView::cellCount() {
    return static_cast<int>(config<GuildTreeExpConfigData>().GetGuildTreeExpCfg().size());
}
void GuildHongBaoTableView::fillCell(engine::TableCell* cell, int row) {
    const auto& level = config<GuildTreeExpConfigData>().GetGuildTreeExpCfg()[static_cast<size_t>(row)];
    static_cast<GuildHongBaoItem*>(cell)->setData(level);
}

const LayoutBinding GuildHongBaoDialog::layout{"panelGuild_tree_RPLevel_layer",
                                               "UI/Guild/Tree/panelGuild_tree_RPLevel.ccbi",
                                               {member<&GuildHongBaoDialog::listHolder>("listHolder")},
                                               {},
                                               &AbstractDialog::layout};

void GuildHongBaoDialog::_initUI() {
    AbstractDialog::_initUI();
    // One reload is enough, as the rows come from config and not from the state of the guild.
    ListLayer::createIn<GuildHongBaoTableView>(listHolder)->reload();
}
