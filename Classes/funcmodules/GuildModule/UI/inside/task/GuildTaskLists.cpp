/*
 * Fills the lists of the task window: the column of tasks, the awards of a stage, and the marks on
 * the player's bar. The tables hold copies of the records and hand one to a cell in fillCell.
 * Cells and marks keep ids and look the rest up when tapped. A tap on a task goes through guilds()
 * to the dialog's data, while a tap on a mark opens a tip with the stage's awards.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/task/GuildTaskLists.h"

#include <algorithm>
#include <span>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/Texts.h"
#include "data/tables/GuildTaskPersonAwardConfigData.h"

using PelkoProtocol::GuildTaskOneInfo;
using PelkoProtocol::Item;

namespace {

// What the guild itself gains isn't an item: these ids stand for it, and it has pictures of its own.
enum GuildGain { guildActivity = 140000, guildExperience = 150000 };

// Turns an item of the config tables into the protocol's Item, so that both kinds of award go
// through the same cell.
Item itemOf(const tagGeneralThing& thing) {
    return {.iItemID = static_cast<int>(thing.dwItemID), .iItemNumber = static_cast<int>(thing.dwItemNum)};
}

}  // namespace

// --- The column of tasks.

const LayoutBinding GuildTaskItemCell::layout{
    "panelGuild_questMenuItemLayer",
    "UI/Guild/Quest/panelGuild_questMenuItem.ccbi",
    {member<&GuildTaskItemCell::menuIconHolder>("menuIconHolder"), member<&GuildTaskItemCell::btnMenu>("btnMenu")},
    {button<&GuildTaskItemCell::pressTask>("btnMenu")}};

void GuildTaskItemCell::setData(const GuildTaskOneInfo& task, bool isShown) {
    taskId_ = task.iTaskId;
    icon_.show(menuIconHolder, task.iTaskTargetItemId);
    // The task on show can't be pressed again. The button is set either way, since a cell may have
    // stood for another task before.
    btnMenu->setEnabled(!isShown);
}

// Looks the task up at the time of the tap, so the window gets its latest figures. If the task has
// gone from the list, the tap does nothing.
void GuildTaskItemCell::pressTask() {
    const auto& tasks = guilds()->GetGuildData()->getGuildTaskInfo();
    const auto task = std::ranges::find(tasks, taskId_, &GuildTaskOneInfo::iTaskId);
    if (task != tasks.end()) guilds()->SetGuildTaskDialogData(*task);
}

bool GuildTaskTableView::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {101, 116}, .direction = engine::Direction::vertical, .grid = false});
}

void GuildTaskTableView::setData(std::vector<GuildTaskOneInfo> tasks) {
    tasks_ = std::move(tasks);
    refresh();
}

void GuildTaskTableView::fillCell(engine::TableCell* cell, int row) {
    const GuildTaskOneInfo& task = tasks_[static_cast<size_t>(row)];
    // The mark for the task on show depends on the manager's current id, so that must be up to
    // date before the cells are filled.
    static_cast<GuildTaskItemCell*>(cell)->setData(task, task.iTaskId == guilds()->getCurrentTaskID());
}

// --- Awards.

const LayoutBinding GuildAwardItem::layout{
    "panelGuild_questPanelRewardsItemLayer",
    "UI/Guild/Quest/panelGuild_questPanelRewardsItem.ccbi",
    {member<&GuildAwardItem::iconHolder>("iconHolder"), member<&GuildAwardItem::tfNumber>("tfNumber")},
    {}};

// An award of 50 reads "+50" for an item and "50" for a gain of the guild. The two kinds also take
// their pictures from different lookups, which is why the id is tested first.
void GuildAwardItem::setData(const Item& award) {
    const bool isGuilds = award.iItemID == guildActivity || award.iItemID == guildExperience;
    tfNumber->setText((isGuilds ? "" : "+") + std::to_string(award.iItemNumber));
    icon_.show(iconHolder, isGuilds ? PelkoUtil::getAttributeIconPath(award.iItemID)
                                    : PelkoUtil::GetIconPathByID(award.iItemID));
}

// The two gains of the guild come first, whatever their amount, then the items. A stage with
// bItemNum = 2 therefore makes four rows. Entries of astItem from bItemNum on are not read.
void GuildAwardTableView::setAllAwardData(const tagGuildTaskAllAward_Client& stage) {
    awards_ = {{.iItemID = guildActivity, .iItemNumber = stage.dwGuildActivity},
               {.iItemID = guildExperience, .iItemNumber = stage.dwGuildExp}};
    for (const tagGeneralThing& thing : std::span(stage.astItem, stage.bItemNum)) awards_.push_back(itemOf(thing));
    reload();
}

void GuildAwardTableView::setPersonAwardData(const tagGuildTaskPersonAward_Client& stage) {
    awards_.clear();
    for (const tagGeneralThing& thing : std::span(stage.astItem, stage.bItemNum)) awards_.push_back(itemOf(thing));
    reload();
}

void GuildAwardTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<GuildAwardItem*>(cell)->setData(awards_[static_cast<size_t>(row)]);
}

// --- Marks on the bar.

const LayoutBinding GuildBarPointItem::layout{
    "panelGuild_questBarPointItem_layer",
    "UI/Guild/Quest/panelGuild_questBarPointItem.ccbi",
    {member<&GuildBarPointItem::btnPointOn>("btnPointOn"), member<&GuildBarPointItem::btnPointOff>("btnPointOff")},
    {button<&GuildBarPointItem::pressPoint>("pressPoint")}};

// Gives false if the layout can't be made. setData needs the two buttons that come with it.
bool GuildBarPointItem::init() {
    LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layout, this);
    if (root) addChild(root);
    return root;
}

void GuildBarPointItem::setData(bool isClaimed, int taskId, int stage) {
    taskId_ = taskId;
    stage_ = stage;
    btnPointOn->setVisible(isClaimed);
    btnPointOff->setVisible(!isClaimed);
}

// Writes a line for each item, leaving out a number of 1: three of one item and one of another
// give "3 first" and "second". The last line names the amount at which the stage begins. A stage
// that the table doesn't know opens no tip.
void GuildBarPointItem::pressPoint(engine::Node* sender, unsigned) {
    constexpr int textFrom = 324;
    const auto* stage = config<GuildTaskPersonAwardConfigData>().getGuildTaskPersonAwardInfo(taskId_, stage_);
    if (!stage) return;
    std::string text;
    for (const tagGeneralThing& thing : std::span(stage->astItem, stage->bItemNum)) {
        const Item item = itemOf(thing);
        if (item.iItemNumber > 1) text += std::to_string(item.iItemNumber) + " ";
        text += PelkoUtil::getNameByItemID(item.iItemID) + "\n";
    }
    text += gameText(textFrom, {stage->iLow});
    DefaultTipDown::getInstance()->show(text, sender, 250, engine::Align::centre, 30);
}
