/*
 * Declares the window of the mall's bag and the list inside it. The window keeps which mall and
 * which type are chosen, and asks MallBagMgr for the entries that fit; the list holds a copy of
 * them and makes a cell for each.
 */
#pragma once

#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/innergame/mall/BagModule/MallBagMgr.h"

class MallSubMenu;

class MallBagTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {304, 440}, .grid = false}); }
    void setData(std::vector<MallBagMgr::Entry> entries);

private:
    int cellCount() override { return static_cast<int>(entries_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<MallBagMgr::Entry> entries_;
};

// The mall's bag, with a tab for each mall and one for things that may stand in any.
class MallBagDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallBagDialog; }

    // Public because MallBagMgr calls it after the bag has changed.
    void refresh();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    void pressShopMenu(engine::Node* sender);
    // Row 0 or 1 of the sub menu.
    void subMenuPressed(int row);

    engine::Weak<engine::Menu> menu;
    engine::Weak<engine::Node> contentHolder2, subMenuHolder, noThings;
    engine::Weak<MallBagTableView> list_;
    engine::Weak<MallSubMenu> subMenu_;
    Tabs tabs_;
    // The choice is not reset on opening, so as long as the window object is kept, it comes back
    // as it was left.
    int mallId_ = 1;  // whose things are shown; 0: those for any mall
    MALL_BAG_SEC_MENU_TYPE type_ = MALL_BAG_DECORATIONS;
};
