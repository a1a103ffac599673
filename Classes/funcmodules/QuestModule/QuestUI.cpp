#include "Classes/funcmodules/QuestModule/QuestUI.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/QuestModule/UI/QuestItem.h"
#include "engine/ui/Control.h"

namespace {

constexpr float rowHeight = 110;

}  // namespace

bool QuestUI::init(engine::Size holder) {
    constexpr float width = 220;  // wider than the icons, because new quests slide in from the side
    if (!ListLayer::init({width, holder.height}, {{100, rowHeight}, engine::Direction::vertical, false}))
        return false;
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
    const int before = std::exchange(count_, cellCount());
    if (before == count_) {
        refresh();
    } else {
        const float place = scrolledBy();
        reload();
        returnTo(place);
    }

    std::vector<int> ready;
    for (const tagQuestDisplayInfo& quest : *quests) {
        if (quest.status == tagQuestDisplayInfo::ready) ready.push_back(quest.questId);
    }
    const bool isNew = ready != ready_;
    ready_ = std::move(ready);
    if (!guideAllows() || IsScrolling()) return;
    if (isNew) showReady();
    if (ready_.empty() && wentTo_) getTableView()->setContentOffset(getTableView()->startOffset(), true);
}

// The order is given, so a quest may become ready far below. Unless another one is in view, the column goes there,
// and back to its top once all rewards are taken.
void QuestUI::showReady() {
    const float top = scrolledBy(), height = getTableView()->viewSize().height;
    std::optional<float> first;
    for (size_t row = 0; row < quests_->size(); ++row) {
        if ((*quests_)[row].status != tagQuestDisplayInfo::ready) continue;
        const float place = static_cast<float>(row) * rowHeight;
        if (place >= top - 1 && place + rowHeight <= top + height + 1) return;
        if (!first) first = place;
    }
    if (!first) return;
    wentTo_ = first;
    getTableView()->setContentOffset(offsetAt(*first), true);
}

// The end moves up as quests leave the column.
engine::Point QuestUI::offsetAt(float place) const {
    const engine::TableView* const column = getTableView();
    return column->rested(column->startOffset() + engine::Point{0, place});
}

// The column never rests with half an icon at its ends. Whoever scrolls it stays where he is.
void QuestUI::scrollViewDidStop(engine::ScrollView* column) {
    const auto wayTo = [&](float place) { return std::abs(offsetAt(place).y - column->contentOffset().y); };
    if (wentTo_ && (wayTo(0) < 1 || wayTo(*wentTo_) > rowHeight - 1)) wentTo_.reset();
    const float row = std::round(scrolledBy() / rowHeight) * rowHeight;
    if (wayTo(row) > 1) column->setContentOffset(offsetAt(row), true);
}

void QuestUI::showTableView(bool show) {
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
    const engine::TableCell* const icon = getTableView()->cellAtRow(static_cast<int>(row));
    return icon ? icon->pointTo(*this, middle) : engine::Point{};
}

engine::TableCell* QuestUI::createCell() {
    return engine::make<QuestItem>();
}
void QuestUI::fillCell(engine::TableCell* cell, int row) {
    static_cast<QuestItem*>(cell)->setData((*quests_)[static_cast<size_t>(row)]);
}
