/*
 * Shows the mansion's prestige levels in one list and, for the chosen level, the items its points
 * buy in another. _freshSetData fills both lists from the config table and from counts_, which
 * holds how often each exchange was made. Touching a level comes back through the town manager to
 * updataSecondMenuShow, which fills the lists for that level. The server's answer enters by
 * freshData, which stores the counts and the server's time before it redraws. The level being
 * looked at, page_, is separate from the level the player has reached, and comparing the two
 * decides whether buying is enabled.
 */
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionReputationDialog.h"

#include <algorithm>

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/BuildingConfigData.h"
#include "engine/core/Log.h"

using engine::formatText;
using namespace PelkoProtocol;

namespace {

constexpr int helpText = 600;

const BuildingConfigData& table() {
    return config<BuildingConfigData>();
}

// The layouts of different kinds of items aren't equally high. With these offsets all stand on one line.
float baselineOf(int itemClass) {
    constexpr int otherPerson = 6;
    switch (itemClass) {
        case ITEM_NPC:
        case otherPerson:
            return -38;
        case ITEM_CAR:
        case ITEM_CAR_PART:
        case ITEM_PLANE:
        case ITEM_PLANE_PART:
            return -8;
        case ITEM_AVATAR:
            return -18;
        case ITEM_BACKGROUND:
        case ITEM_SHIP:
        case ITEM_SHIP_PART:
            return -6;
        case ITEM_MEDAL:
            return 11;
        case ITEM_MALL_CUSTOMER:
            return -4;
        default:
            return -2;
    }
}

}  // namespace

// --- The levels.

const LayoutBinding MansionReputationSubMenuItem::layout{
    "panelReputationSubMenuItemLayer",
    "UI/Panel/panelOffice/panelReputationSubMenuItem.ccbi",
    {member<&MansionReputationSubMenuItem::subMenu>("subMenu"),
     member<&MansionReputationSubMenuItem::subMenuIconHolder>("subMenuIconHolder"),
     member<&MansionReputationSubMenuItem::iconMessageNew>("iconMessageNew")},
    {button<&MansionReputationSubMenuItem::_pressIcon>("pressSubMenuItem")}};

void MansionReputationSubMenuItem::setData(const tagMansionSubMenuData& data) {
    constexpr int iconTag = 1;
    iconMessageNew->setVisible(false);
    auto* icon = static_cast<engine::Sprite*>(subMenuIconHolder->childByTag(iconTag));
    // The cell can be filled many times, so the icon is made once and found again by its tag.
    // Without this check each filling would lay another sprite over the last.
    if (!icon) {
        const engine::Size size = subMenuIconHolder->contentSize();
        icon = engine::Sprite::create();
        icon->setPosition({size.width / 2, size.height / 2});
        subMenuIconHolder->addChild(icon, 0, iconTag);
    }
    // The sheet holds the frames named below, so it has to be added before the name is set. Level
    // 3 takes the frame LV3.png.
    engine::FrameCache::get().addSheet("UI/Panel/panelOffice/reputation_level.plist");
    icon->setFrameName(formatText("LV%d.png", {data.level}));
    // The chosen level's button is disabled, which sets it off from the others.
    subMenu->setEnabled(!data.isSelected);
}

bool MansionReputationSubMenu::init(engine::Size size) {
    return ListLayer::init(size, {.cell = {105, 101}, .direction = engine::Direction::vertical, .grid = false});
}

void MansionReputationSubMenu::setData(std::vector<tagMansionSubMenuData> levels, bool keepScroll) {
    levels_ = std::move(levels);
    // refresh fills the cells where the list stands, while reload starts the list over.
    keepScroll ? refresh() : reload();
}

void MansionReputationSubMenu::fillCell(engine::TableCell* cell, int row) {
    static_cast<MansionReputationSubMenuItem*>(cell)->setData(levels_[static_cast<size_t>(row)]);
}

void MansionReputationSubMenu::cellTouched(engine::TableCell*, int row) {
    engine::log("ShopSecondMenu");
    if (!guideAllows()) return;
    // The level is passed as a number, which matters: the dialog answers by calling setData on
    // this very list, and that replaces levels_ while the touch is still being handled.
    townItems()->getReputationDlg()->updataSecondMenuShow(levels_[static_cast<size_t>(row)].level);
}

// --- What can be bought.

const LayoutBinding MansionReputationItem::layout{
    "panelOffice_reputationLayer",
    "UI/Panel/panelOffice/panelOffice_reputation_item.ccbi",
    {member<&MansionReputationItem::tfName>("tfName"),
     member<&MansionReputationItem::contentHolder>("contentHolder"),
     member<&MansionReputationItem::btnBuy>("btnBuy"), member<&MansionReputationItem::tfCosume>("tfCosume"),
     member<&MansionReputationItem::tfCount>("tfCount"), member<&MansionReputationItem::tfLeftTime>("tfLeftTime"),
     extraMember<&MansionReputationItem::tfNeeds>("tfNeeds")},
    {button<&MansionReputationItem::_pressBuy>("pressBuy")}};

bool MansionReputationItem::init() {
    if (!LayoutCell::init()) return false;
    page_ = NewItemPage::create();
    contentHolder->addChild(page_);
    // The time left runs down without any event, so the cell renews its own text once a second.
    schedule(
        "time", [this](float) { showTimeLeft(); }, 1);
    return true;
}

// Fills the card from the exchange's row in the config table. An id without a row leaves the card
// as it was. buyEnabled tells whether the player has reached the level; the limit on purchases is
// checked here in addition.
void MansionReputationItem::setData(uint32_t exchangeId, int count, bool buyEnabled) {
    const auto* const row = table().getReputationItemWithBuyID(exchangeId);
    if (!row) return;
    // Has to be set before showTimeLeft, which looks the row up by this member.
    exchangeId_ = exchangeId;
    showTimeLeft();
    page_->SetData(row->dwItemID, row->dwItemNum);
    page_->SetInfoGroupVisible(false);
    // The offset depends on the kind of item, so this must follow SetData.
    page_->setPosition({0, baselineOf(page_->GetType())});
    tfName->setText(PelkoUtil::getNameByItemID(row->dwItemID));
    tfCosume->setText(std::to_string(row->dwPrice));
    // The colour alone tells whether the points suffice. The buy button isn't disabled for too few
    // points.
    UIUtil::SetTextColor(tfCosume, player()->getMansionReputationPoint() >= row->dwPrice);
    // A limit of 0 means none: the count is hidden and never blocks buying. With a limit of 5, a
    // count of 2 shows "2/5" and can be bought, while "5/5" disables the button.
    const bool isLimited = row->dwLimit > 0;
    tfCount->setVisible(isLimited);
    tfCount->setText(formatText("%d/%d", {count, row->dwLimit}));
    btnBuy->setEnabled(buyEnabled && (!isLimited || count < row->dwLimit));
    constexpr int neededPrestige = 1401;
    // The label is checked for null because the layout need not have it. It names the prestige
    // level still missing and is emptied once the level is reached, since the cell may have shown
    // another state before.
    if (tfNeeds) tfNeeds->setText(buyEnabled ? "" : gameText(neededPrestige, {row->dwLevel}));
}

void MansionReputationItem::showTimeLeft() {
    constexpr int forSomeTime = 2, daysHoursMinutes = 3;
    const auto* const row = table().getReputationItemWithBuyID(exchangeId_);
    const int64_t now = DataManager::getInstance()->getServerTime();
    // A missing row counts as -1, already over, so the text is emptied. For a row of the timed
    // kind ending at 1000, a server time of 940 leaves 60 seconds and the text shows; at 1001 the
    // result is -1 and it disappears. The timer can call this before any id was set, so the null
    // check is needed.
    const int64_t left = row ? row->dwEndTime - now : -1;
    const bool counts = row && row->wKind == forSomeTime && left >= 0;
    tfLeftTime->setText(
        counts ? gameText(texts::timeLeft, {PelkoUtil::toDayHHMMSSInChinese(left, daysHoursMinutes)}) : "");
}

void MansionReputationItem::_pressBuy() {
    const auto* const row = table().getReputationItemWithBuyID(exchangeId_);
    if (!row) return;
    // The id is copied instead of capturing the cell, because the list may have filled the cell
    // with another exchange by the time the player answers. Each confirmation buys once.
    const auto answer = [id = exchangeId_] { townItems()->SendPrestigeExchangeRequest(static_cast<int>(id), 1); };
    constexpr int question = 595;
    askThen(gameText(question,
                     {row->dwPrice, row->dwItemNum, PelkoUtil::getNameInSentence(row->dwItemID, row->dwItemNum)}),
            answer);
}

void MansionReputationTable::setData(std::vector<Entry> entries, bool buyEnabled) {
    entries_ = std::move(entries);
    // Stored before reload, since fillCell hands it to every card.
    buyEnabled_ = buyEnabled;
    reload();
}

void MansionReputationTable::setBuyEnabled(bool buyEnabled) {
    buyEnabled_ = buyEnabled;
    refresh();
}

void MansionReputationTable::fillCell(engine::TableCell* cell, int row) {
    const Entry& entry = entries_[static_cast<size_t>(row)];
    static_cast<MansionReputationItem*>(cell)->setData(entry.exchangeId, entry.count, buyEnabled_);
}

// --- The page.

const LayoutBinding MansionReputationDialog::layout{
    "panelOffice_reputationLayer",
    "UI/Panel/panelOffice/panelOffice_reputation.ccbi",
    {member<&MansionReputationDialog::subMenuHolder>("subMenuHolder"),
     member<&MansionReputationDialog::leveSpr>("leveSpr"),
     member<&MansionReputationDialog::progress_bg>("progress_bg"),
     member<&MansionReputationDialog::progress_fill>("progress_fill"),
     member<&MansionReputationDialog::bmfPercent>("bmfPercent"),
     member<&MansionReputationDialog::bmfPoint>("bmfPoint"),
     member<&MansionReputationDialog::contentHolder>("contentHolder")},
    {button<&MansionReputationDialog::_pressHelp>("pressHelp")},
    &MansionPage::layout};

void MansionReputationDialog::_initUI() {
    MansionPage::_initUI();
    menu_ = ListLayer::createIn<MansionReputationSubMenu>(subMenuHolder);
    table_ = ListLayer::createIn<MansionReputationTable>(contentHolder);
}

void MansionReputationDialog::_beforeShow() {
    // Counts from an earlier visit are dropped before the lists are filled, so each item starts at
    // 0 until freshData brings the server's numbers.
    counts_.clear();
    MansionPage::_beforeShow();
    updateDialog(true);
    updateGuide();
}

void MansionReputationDialog::fetch() {
    AbstractDialog::fetch();
    // The base class's fetch runs first, and the counts are asked for only if the page is showing
    // after it.
    if (!isShowing()) return;
    townItems()->SendPrestigeTimeExchangeRequest();
}

void MansionReputationDialog::refresh(bool) {
    updateDialog(false);
    // More prestige may have opened the level being looked at, so the buttons are set anew. page_
    // and the lists' contents stay.
    table_->setBuyEnabled(currentLevel() >= page_);
}

// The first level whose limit the player's prestige hasn't passed.
int MansionReputationDialog::currentLevel() {
    const auto levels = table().getBuildReputationLevel();
    const int value = player()->getMansionReputationLevelValue();
    // The levels must come with rising limits. With limits of 100, 300 and 600, a prestige of 300
    // is still level 2 and 301 is level 3.
    for (const auto& level : levels) {
        if (level.dwNeedPrestige >= value) return level.dwID;
    }
    // Past the last limit the player stays on the last level. The number of levels serves as its
    // id, which relies on ids running from 1 without gaps.
    return static_cast<int>(levels.size());
}

void MansionReputationDialog::updateDialog(bool resetPage) {
    showTabs();
    const int value = player()->getMansionReputationLevelValue();
    const auto* const level = table().getReputatoinLevelByID(currentLevel());
    if (!level) return;
    leveSpr->setPicture(formatText("UI/Panel/common/reputation_level%d.png", {level->dwID}));
    // The divisor is at least 1, so a limit of 0 can't cause a division by zero. Prestige of 700
    // against a last limit of 600 gives about 1.17, which the clamp below cuts to a full bar.
    const float share = static_cast<float>(value) / static_cast<float>(std::max(1, level->dwNeedPrestige));
    progress_fill->setScale(std::clamp(share, 0.f, 1.f), progress_fill->scaleY());
    bmfPercent->setText(formatText("%d/%d", {value, level->dwNeedPrestige}));
    bmfPoint->setText(std::to_string(player()->getMansionReputationPoint()));
    // Without resetPage only the level, the bar and the points change, and the player keeps the
    // page he has open. With it the lists go back to the first level.
    if (resetPage) _freshSetData(1, false);
}

// Every change of the two lists goes through here. keepScroll concerns the list of levels only;
// the items are always reloaded.
void MansionReputationDialog::_freshSetData(int page, bool keepScroll) {
    page_ = page;
    std::vector<tagMansionSubMenuData> levels;
    for (const auto& level : table().getBuildReputationLevel()) {
        levels.push_back({level.dwID, level.dwID == page});
    }
    menu_->setData(std::move(levels), keepScroll);

    std::vector<MansionReputationTable::Entry> entries;
    const auto& items = table().getReputationLevelToItems();
    if (const auto found = items.find(page); found != items.end()) {
        for (const auto* item : found->second) {
            const auto id = static_cast<uint32_t>(item->dwID);
            // The lookup adds a 0 for an exchange not yet counted, so an item never bought shows
            // 0.
            entries.push_back({id, counts_[id]});
        }
    }
    // Levels up to the current one can be bought from: at level 2, pages 1 and 2 are open, and
    // page 3 can only be looked at.
    table_->setData(std::move(entries), currentLevel() >= page);
}

void MansionReputationDialog::updataSecondMenuShow(int level) {
    _freshSetData(level, true);
}

void MansionReputationDialog::UpdateOneItemCount(uint32_t exchangeId, int count, bool refresh) {
    counts_[exchangeId] = count;
    // Without refresh only the number is stored, which lets freshData take in a whole answer and
    // redraw once.
    if (!refresh) return;
    _freshSetData(page_, true);
    updateDialog(false);
}

void MansionReputationDialog::freshData(const PrestigeExchangeTimeRsp& answer) {
    // Set first, because the cards work out their time left from the server's time when they are
    // redrawn.
    DataManager::getInstance()->setServerTime(answer.dwServerTimestamp);
    // wNumber says how many entries of the array are filled; the rest must not be read.
    for (const auto& entry : std::span(answer.astPrestigeExchangedInfo, answer.wNumber)) {
        UpdateOneItemCount(entry.dwExchangedID, entry.wExchangedTimes, false);
    }
    if (isShowing()) _freshSetData(page_, true);
}

void MansionReputationDialog::updateGuide() {
    constexpr int knowsIt = 500;
    // Once the player's prestige reaches 500 the help button is no longer pointed out.
    if (player()->getMansionReputationLevelValue() < knowsIt) pointAtHelp("MansionReputationGuide", helpText);
}

void MansionReputationDialog::_pressHelp() {
    explain(helpText);
}
