/*
 * Fills the five tabs of the lottery menu and reports taps on them to the window. `LotteryDialog`
 * hands over a page with `setData()` or moves the mark with `select()`; `fillCell()` then gives
 * each tab its lottery, or null. A tap goes back through `_pressIcon()` to `OnSecMenuClick()`,
 * which calls `select()` in turn.
 */
#include "Classes/funcmodules/LotteryModule/UI/LotterySecMenu.h"

#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "Classes/funcmodules/LotteryModule/UI/LotteryDialog.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"

namespace {

constexpr engine::Point iconPlace{10, 23};
constexpr float selectedIsHigher = 11;

}  // namespace

const LayoutBinding LotterySecMenuItem::layout{
    "panelCapsule_menuItemLayer",
    "UI/Panel/panelCapsule/panelCapsule_menuItem.ccbi",
    {member<&LotterySecMenuItem::btnMenu>("btnMenu"), member<&LotterySecMenuItem::iconNew>("iconNew"),
     member<&LotterySecMenuItem::iconTimeLimit>("iconTimeLimit"),
     member<&LotterySecMenuItem::iconNumLimit>("iconNumLimit")},
    {button<&LotterySecMenuItem::_pressIcon>("pressMenu")}};

// The selected tab is disabled, so it can't be tapped again, and its title is set for the disabled
// state as well. An id of 0 marks an empty place, whose taps `_pressIcon()` ignores.
void LotterySecMenuItem::setData(const tagLotteryMenuData* lottery, bool isSelected) {
    using State = engine::Button::State;
    lotteryId_ = lottery ? lottery->config.iID : 0;
    btnMenu->setEnabled(!isSelected);
    for (State state : {State::normal, State::highlighted, State::disabled, State::selected})
        btnMenu->setTitle(state, lottery ? lottery->config.szName : gameText(texts::notOpenYet));

    const std::pair<engine::Node*, int> icons[] = {{iconNew, PelkoProtocol::LOTTERY_NEW},
                                                   {iconTimeLimit, PelkoProtocol::LOTTERY_FOR_A_TIME},
                                                   {iconNumLimit, PelkoProtocol::LOTTERY_DAILY}};
    for (auto [icon, kind] : icons) {
        icon->setVisible(lottery && lottery->config.bType == kind);
        // On the selected tab the icons move up with it, from 23 to 34.
        icon->setPosition(iconPlace + engine::Point{0, isSelected ? selectedIsHigher : 0});
    }
}

void LotterySecMenuItem::_pressIcon() {
    if (!lotteryId_) return;
    static_cast<LotteryDialog*>(lottery()->GetLotteryDialog())->OnSecMenuClick(lotteryId_);
}

bool LotterySecMenu::init(engine::Size size) {
    if (!ListLayer::init(size, {.cell = {144, 100}, .grid = false})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

// Copies the lotteries, so that cells filled later don't depend on the caller's data.
void LotterySecMenu::setData(std::span<const tagLotteryMenuData> lotteries, int selectedId) {
    lotteries_.assign(lotteries.begin(), lotteries.end());
    selectedId_ = selectedId;
    reload();
}

void LotterySecMenu::select(int lotteryId) {
    selectedId_ = lotteryId;
    refresh();
}

// With three lotteries on the page, rows 3 and 4 get null and show the text for a place not open
// yet.
void LotterySecMenu::fillCell(engine::TableCell* cell, int row) {
    const auto place = static_cast<size_t>(row);
    const tagLotteryMenuData* lottery = place < lotteries_.size() ? &lotteries_[place] : nullptr;
    static_cast<LotterySecMenuItem*>(cell)->setData(lottery, lottery && lottery->config.iID == selectedId_);
}
