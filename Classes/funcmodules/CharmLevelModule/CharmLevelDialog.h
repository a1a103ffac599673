/*
 * Declares a window that holds a list, a list that makes and fills cells, and a cell that holds a
 * badge. The level to mark travels down this path from showDialog to showLevel and fill.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"

class CharmLevelIcon;
// Declared only, which is enough here because the row is passed by reference.
struct tagCharmLevel_Client;

class CharmLevelItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    CharmLevelItemCell() : LayoutCell(layout) {}
    void fill(const tagCharmLevel_Client& level, bool isCurrent);

private:
    engine::Weak<engine::Label> tfNeedLevel;
    engine::Weak<engine::Node> currentGroup, charmTitleHolder;
    // Empty until the first fill, then kept for later rows.
    engine::Weak<CharmLevelIcon> badge_;
};

// All levels with their badges.
class CharmLevelTableView : public ListLayer {
public:
    // Serves as both the cell height and the unit of scrolling, so the two can't drift apart.
    static constexpr float rowHeight = 80;
    bool init(engine::Size size);
    void showLevel(int level);  // marks it and scrolls to it

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<CharmLevelItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // The marked level. Visible cells change only when the list reloads.
    int level_ = 0;
};

class CharmLevelDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CharmLevelDialog; }

    virtual int getCharmLevel() { return level_; }
    // Only stores the number; an open list moves when showDialog is called.
    virtual void setCharmLevel(int level) { level_ = level; }
    void showDialog(bool show, int level);

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Node> listHolder;
    engine::Weak<CharmLevelTableView> list_;
    int level_ = 0;
};
