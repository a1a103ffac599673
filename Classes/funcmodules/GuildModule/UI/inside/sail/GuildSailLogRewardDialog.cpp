/*
 * Shows the log of the guild's voyage, the player's rewards and the heroes. fetch asks the server,
 * and updateDialog spreads the answer over three lists, three figures and the reward button. The
 * log lines are put together from the ids in the answer and the texts in the sail tables, so an
 * event with an id unknown there is left out. Until an answer comes, the figures stand at 0 and
 * the reward button is hidden.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/sail/GuildSailLogRewardDialog.h"

#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/PlayerAttributes.h"
#include "data/tables/SailConfigData.h"

using namespace PelkoProtocol;

namespace {

// The log's line about an event; empty when the tables don't know it.
std::string lineOf(const GuildSailEvent& event) {
    const auto& table = config<SailConfigData>();
    const auto* row = table.getEventDescConfigByID(static_cast<uint32_t>(event.iEventDescID));
    const auto* point = table.getExplorePointConfigByID(static_cast<uint32_t>(event.iPointID));
    const auto* ship = table.getSailUpStageInfoByID(static_cast<uint32_t>(event.iShipID));
    // One missing row is enough to drop the line, finds included. updateDialog relies on the empty
    // string to skip such an event.
    if (!row || !point || !ship) return {};
    // The arguments go in as point, ship number, ship name, and the texts in the table depend on
    // that order.
    return engine::formatText(row->szText, {point->szName, event.nGuildShipNumber, ship->szName}) +
           textOfFinds({event.stEventAwardItemList.astItem, event.stEventAwardItemList.wNumber});
}

// Where the fleet is, or how far it came.
std::string lastLineOf(const SailGuildLogRsp& log) {
    enum Text { furthest = 326 };
    // While time is left, neither the furthest point nor the guild's awards are told.
    if (log.iSailLeftTime > 0) return gameText(texts::underWay);
    const auto* point = config<SailConfigData>().getExplorePointConfigByID(static_cast<uint32_t>(log.iMaxPointID));
    // An id of 0 or less, or one that isn't in the table, gives an empty line. The cast above
    // turns a negative id into a huge one, so the sign is tested on the original value.
    if (log.iMaxPointID <= 0 || !point) return {};
    // listOfFinds wants Items, so the table's awards are converted first. bGuildAwardNum says how
    // many entries of the array are filled; the rest must not be read.
    std::vector<Item> awards;
    for (const tagGeneralThing& thing : std::span(point->astGuildAward, point->bGuildAwardNum))
        awards.push_back(
            {.iItemID = static_cast<int>(thing.dwItemID), .iItemNumber = static_cast<int>(thing.dwItemNum)});
    return gameText(furthest, {point->szName}) + listOfFinds(awards);
}

}  // namespace

// --- Lists.

const LayoutBinding GuildSailLogRewardItem::layout{"panelGuild_sailLogItem_layer",
                                                   "UI/Guild/sail/panelGuild_sailLogItem.ccbi",
                                                   {},
                                                   {},
                                                   &MapPointInfoItem::layout};

const LayoutBinding GuildSailRewardThingItem::layout{"panelGuild_sailLogRewardsItem_layer",
                                                     "UI/Guild/sail/panelGuild_sailLogRewardsItem.ccbi",
                                                     {member<&GuildSailRewardThingItem::iconHolder>("iconHolder"),
                                                      member<&GuildSailRewardThingItem::tfNumber>("tfNumber")},
                                                     {}};

void GuildSailRewardThingItem::setData(const Item& item) {
    // A number of 3 becomes "+3"; 0 leaves the label empty and shows the picture alone.
    tfNumber->setText(item.iItemNumber ? "+" + std::to_string(item.iItemNumber) : "");
    icon_.show(iconHolder, item.iItemID);
}

bool GuildSailRewardThingTable::init(engine::Size size) {
    // The table view is touched only after the base has been set up, so a failure there must
    // return first.
    if (!ListLayer::init(size, {.cell = {100, 50}, .direction = engine::Direction::vertical})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

const LayoutBinding GuildSailHeroItem::layout{"panelGuild_sailLogHeroItem_layer",
                                              "UI/Guild/sail/panelGuild_sailLogHeroItem.ccbi",
                                              {member<&GuildSailHeroItem::vipShellHolder>("vipShellHolder"),
                                               member<&GuildSailHeroItem::avatarHolder>("avatarHolder")},
                                              {}};

void GuildSailHeroItem::setData(uint64_t uid) {
    face_.show(uid, {.head = avatarHolder, .vipFrame = vipShellHolder}, true);
}

bool GuildSailHeroTable::init(engine::Size size) {
    // The base here is PeopleList, not ListLayer directly, so its init is the one to call.
    // Scrolling is locked once that has succeeded.
    if (!PeopleList::init(size, {.cell = {120, 100}, .grid = false})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

// The row indexes data_ without a test, so the rows on screen and data_ must belong together.
void GuildSailHeroTable::cellTouched(engine::TableCell*, int row) {
    profiles()->ShowStrangerInfoDialog(true, data_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding GuildSailLogRewardDialog::layout{
    "panelGuild_sailLogLayer",
    "UI/Guild/sail/panelGuild_sailLog.ccbi",
    {member<&GuildSailLogRewardDialog::logHolder>("logHolder"),
     member<&GuildSailLogRewardDialog::rewardsHolder>("rewardsHolder"),
     member<&GuildSailLogRewardDialog::heroHolder>("heroHolder"),
     member<&GuildSailLogRewardDialog::tfMoney>("tfMoney"), member<&GuildSailLogRewardDialog::tfExp>("tfExp"),
     member<&GuildSailLogRewardDialog::tfSail>("tfSail"),
     member<&GuildSailLogRewardDialog::btnGetRewards>("btnGetRewards")},
    {button<&GuildSailLogRewardDialog::pressPeronalGetRewards>("pressPeronalGetRewards")},
    &AbstractDialog::layout};

void GuildSailLogRewardDialog::_initUI() {
    AbstractDialog::_initUI();
    log_ = ListLayer::createIn<GuildSailLogRewardTable>(logHolder);
    rewards_ = ListLayer::createIn<GuildSailRewardThingTable>(rewardsHolder);
    heroes_ = ListLayer::createIn<GuildSailHeroTable>(heroHolder);
    btnGetRewards->setVisible(false);
    // An empty list writes "0" into the three figures. It also goes to rewards_, so this call must
    // come after the tables are created.
    showRewards({});
}

void GuildSailLogRewardDialog::fetch() {
    fleet()->sendFetchSailLogReq();
}

// Replaces everything shown with the contents of one answer, so it can be called repeatedly. The
// tables must exist already, that is, _initUI must have run.
void GuildSailLogRewardDialog::updateDialog(const SailGuildLogRsp& log) {
    enum Text { noOtherFinds = 1293, knownAtHome = 1294 };
    rewards_->sayWhenEmpty(gameText(noOtherFinds));
    heroes_->sayWhenEmpty(gameText(knownAtHome));
    std::vector<std::string> lines;
    // The arrays in the answer have a fixed place for their entries and a count beside them; only
    // the first wNumber events are valid.
    for (const GuildSailEvent& event : std::span(log.astGuildSailEvent, log.wNumber)) {
        if (std::string line = lineOf(event); !line.empty()) lines.push_back(std::move(line));
    }
    // The closing line comes after all events, also when every one of them was skipped.
    lines.push_back(lastLineOf(log));
    log_->setData(std::move(lines));
    showRewards({log.stTotalEventAwardItemList.astItem, log.stTotalEventAwardItemList.wNumber});
    // The two pointers mark the beginning and end of the uids: with a bHeroUidCount of 3, the
    // entries 0, 1 and 2 are taken.
    heroes_->setData({log.heroUid, log.heroUid + log.bHeroUidCount});
    // The button needs exactly 0: it is hidden while time is left, and for a negative value too.
    btnGetRewards->setVisible(log.iSailLeftTime == 0);
}

// Splits the rewards: gold, experience and sail go to their labels, and whatever else there is
// goes to the list. For 500 gold and two pieces of some other item, tfMoney reads "500", tfExp and
// tfSail read "0", and the list gets one entry.
void GuildSailLogRewardDialog::showRewards(std::span<const Item> items) {
    const std::pair<int, engine::Label*> figures[] = {
        {BASEINFO_TYPE_GOLD, tfMoney}, {BASEINFO_TYPE_EXP, tfExp}, {BASEINFO_TYPE_SAIL, tfSail}};
    // Reset first, since a kind that is absent from the items would otherwise keep the number from
    // the call before.
    for (const auto& [id, label] : figures) label->setText("0");
    std::vector<Item> others;
    for (const Item& item : items) {
        // Looks the id up among the three pairs by their first member; the end of the array means
        // that the item has no label of its own.
        const auto* figure = std::ranges::find(figures, item.iItemID, &std::pair<int, engine::Label*>::first);
        if (figure == std::end(figures))
            others.push_back(item);
        else
            figure->second->setText(std::to_string(item.iItemNumber));
    }
    rewards_->setData(std::move(others));
}

// Closes this window and passes false to the map's as well, then asks for the reward. The request
// names no voyage or items, so what is given is not decided here.
void GuildSailLogRewardDialog::pressPeronalGetRewards() {
    show(false);
    fleet()->showGuildSailMapDialog(false);
    fleet()->sendGetRewardReq();
}
