/*
 * Shows a list owned by someone else as a column of quest icons. setData takes the pointer and
 * fills the rows, which fillCell reads straight from that list. Callers have to report changes to
 * the list, by setData if its length may differ or by updateUI if only values changed.
 */
#include "Classes/funcmodules/QuestModule/QuestUI.h"

#include <algorithm>
#include <utility>

#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/QuestModule/UI/QuestItem.h"
#include "engine/ui/Control.h"

bool QuestUI::init(engine::Size holder) {
    constexpr float width = 220;  // wider than the icons, because new quests slide in from the side
    if (!ListLayer::init({width, holder.height}, {{100, 110}, engine::Direction::vertical, false})) return false;
    getTableView()->setTouchPriority(1);
    return true;
}

// Only the icons take touches: beside and below them, touches reach the town.
void QuestUI::onEnter() {
    ListLayer::onEnter();
    engine::TouchDispatcher::get().setEligible(getTableView(), [](engine::Node* node, engine::Point place) {
        return engine::reachable(*node) && static_cast<engine::TableView*>(node)->rowAt(place) != engine::noIndex;
    });
}

void QuestUI::setData(const std::vector<tagQuestDisplayInfo>* quests) {
    quests_ = quests;
    // The pointer is often the same as before while the list behind it has changed, so the
    // remembered count decides between refreshing the rows and reloading them.
    std::exchange(count_, cellCount()) == cellCount() ? refresh() : reload();
}

void QuestUI::showTableView(bool show) {
    // Otherwise a hide still pending from a moment ago would remove the column just shown.
    hideTimer_.stop();
    if (show && guideAllows()) {
        getTableView()->setVisible(true);
    } else {
        hideTimer_.once(350, [this] { getTableView()->setVisible(false); });
    }
}

bool QuestUI::IsScrolling() const {
    return getTableView()->scrolling();
}

engine::Point QuestUI::placeOf(int questId) const {
    constexpr engine::Point middle{46, 55};
    const auto row =
        quests_ ? std::ranges::find(*quests_, questId, &tagQuestDisplayInfo::questId) - quests_->begin() : 0;
    // For a quest not in the list, the row is one past the last, which has no cell.
    const engine::TableCell* const icon = getTableView()->cellAtRow(static_cast<int>(row));
    return icon ? icon->pointTo(*this, middle) : engine::Point{};
}

engine::TableCell* QuestUI::createCell() {
    return engine::make<QuestItem>();
}
void QuestUI::fillCell(engine::TableCell* cell, int row) {
    static_cast<QuestItem*>(cell)->setData((*quests_)[static_cast<size_t>(row)]);
}
