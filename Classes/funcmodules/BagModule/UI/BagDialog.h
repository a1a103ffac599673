/*
 * Declares the bag window and its two lists. BagDialog owns the choice of the current part and
 * pushes it into BagSecMenu and BagTableView, which keep copies for drawing.
 */
#pragma once

#include <map>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/UIComponent/Tabs.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A part of the bag in the column beside the list.
class BagSecMenuItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    BagSecMenuItem() : LayoutCell(layout) {}
    void setData(BAG_TYPE type, bool isCurrent);

private:
    // Only blocks a second press at once; BagSecMenu::cellTouched does the switching, and the next
    // setData sets the state anew.
    void _pressIcon() { subMenu->setEnabled(false); }

    engine::Weak<engine::Button> subMenu;
    engine::Weak<engine::Node> subMenuIconHolder, iconMessageNew;
    engine::Weak<engine::Label> tfCount;
    ItemIcon picture_;
};

// One row for each BAG_TYPE, in the order of their numbers.
class BagSecMenu : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(BAG_TYPE current);

private:
    // Works as the count because the types run from 1 to BAG_MIRACLES, 4, without a gap. A type
    // added after it has to replace it here.
    int cellCount() override { return BAG_MIRACLES; }
    engine::TableCell* createCell() override { return engine::make<BagSecMenuItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    BAG_TYPE current_ = BAG_PRODUCTION;
};

// The buildings of one part. Each part stays where it was scrolled to.
class BagTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(std::vector<bagInfo> entries, BAG_TYPE type);

private:
    int cellCount() override { return static_cast<int>(entries_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;
    void scrollViewDidStop(engine::ScrollView* view) override;

    // Static, so the offsets outlive a single view and are shared by all of them.
    static std::map<BAG_TYPE, float> s_offsetMap;
    std::vector<bagInfo> entries_;
    // Starts at 0, which is no BAG_TYPE, so the first setData always reloads.
    int type_ = 0;
};

// The bag.
class BagDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::BagDialog; }

    // Rebuilds the whole window from BagMgr and clears the mark of the current part.
    void UpdateUI();
    void OnSecMenuClick(BAG_TYPE type);

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void pressShopMenu(engine::Node* sender) { tabs_.select(sender); }

    engine::Weak<engine::MenuItem> menu1;
    engine::Weak<engine::Menu> menu;
    engine::Weak<engine::Node> contentHolder2, subMenuHolder;
    engine::Weak<engine::Label> tfCapacity;
    engine::Weak<BagTableView> list_;
    engine::Weak<BagSecMenu> types_;
    Tabs tabs_;
    // Not reset when the window opens, so it shows the part that was viewed last.
    BAG_TYPE current_ = BAG_PRODUCTION;
};
