/*
 * Shows malls as a vertical list of buttons and leaves what a press does to a derived class. The
 * column owns the data and gives each cell a copy of its mall; the cell reports that copy back
 * when pressed.
 */
#pragma once

#include <functional>
#include <vector>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

class MallColumnCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallColumnCell() : LayoutCell(layout) {}
    void setData(const OneMallBossBaseInfo& mall, bool isShown);
    // Must be set before the cell can be pressed: calling an empty std::function throws.
    // MallColumn::createCell does so.
    std::function<void(const OneMallBossBaseInfo&)> onPressed;

private:
    void press() { onPressed(mall_); }

    engine::Weak<engine::Node> menuIconHolder;
    engine::Weak<engine::Label> tfIndex;
    engine::Weak<engine::Button> btnMenu;
    engine::Weak<engine::Node> iconLock;
    ItemIcon icon_;
    // A copy, so a press doesn't depend on the column's vector, which setData replaces.
    OneMallBossBaseInfo mall_;
};

// All malls, one below the other, beside who visits them. The one that shows can't be pressed.
class MallColumn : public ListLayer {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size, {{102, 135}, engine::Direction::vertical, false});
    }
    void setData(std::vector<OneMallBossBaseInfo> malls, int shownMall);

private:
    virtual void pressed(const OneMallBossBaseInfo& mall) = 0;
    int cellCount() override { return static_cast<int>(malls_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<OneMallBossBaseInfo> malls_;
    int shownMall_ = 0;
};
