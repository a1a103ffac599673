#pragma once

#include <vector>

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/QuestModule/QuestDisplayInfo.h"

// The column of quest icons beside the HUD.
class QuestUI : public ListLayer {
public:
    bool init(engine::Size holder);
    void onEnter() override;

    // The list isn't copied, and has to outlive the column.
    void setData(const std::vector<tagQuestDisplayInfo>* quests);
    void updateUI() { refresh(); }
    // Shows the column at once, unless the tutorial runs; hides it a moment later, when the HUD has slid out.
    void showTableView(bool show);
    bool IsScrolling() const;
    engine::Point placeOf(int questId) const;  // of its icon, in the column; (0, 0) without one

private:
    int cellCount() override { return quests_ ? static_cast<int>(quests_->size()) : 0; }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;

    const std::vector<tagQuestDisplayInfo>* quests_ = nullptr;
    int count_ = 0;
    Timer hideTimer_;
};
