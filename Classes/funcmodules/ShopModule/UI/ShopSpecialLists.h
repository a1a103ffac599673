#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/ShopModule/UI/ShopGoods.h"
#include "Classes/funcmodules/ShopModule/item/ShopSpecialCells.h"
#include "engine/draw/Sprite.h"

// The shop's lists for goods that are shown or bought in ways of their own. All of them scroll sideways.

template <class Entry, class Cell>
class ShopListOf : public ListLayer {
public:
    void setData(std::vector<Entry> entries) {
        entries_ = std::move(entries);
        reload();
    }
    void updateData(std::vector<Entry> entries) {  // stays where it was scrolled to
        entries_ = std::move(entries);
        refresh();
    }

protected:
    bool initWithCells(engine::Size size, engine::Size cell) {
        return ListLayer::init(size, {.cell = cell, .grid = false});
    }
    const Entry& entryAt(int row) const { return entries_[static_cast<size_t>(row)]; }
    int cellCount() override { return static_cast<int>(entries_.size()); }
    engine::TableCell* createCell() override { return engine::make<Cell>(); }
    void fillCell(engine::TableCell* cell, int row) override { static_cast<Cell*>(cell)->setData(entryAt(row)); }

private:
    std::vector<Entry> entries_;
};

// Gifts of experience, whose cards share the list's width.
class ShopExpGiftTableView : public ShopListOf<tagShop_Client, ShopItemExpGiftCell> {
public:
    bool init(engine::Size size) { return initWithCells(size, {304, 440}); }

private:
    engine::Size tableCellSizeForIndex(engine::TableView*, int) override;
    void fillCell(engine::TableCell* cell, int row) override;
};

// A tap shows the outfit on the player.
class ShopFashionTableView : public ShopListOf<FashionData, ShopItemFashionCell> {
public:
    bool init(engine::Size size) { return initWithCells(size, {315, 420}); }
    void SetIndexFromQuestGuid(int index);  // -1: to the start

private:
    void cellTouched(engine::TableCell* cell, int row) override;
};

// A tap takes the layout in hand.
class ShopMapSavingTableView : public ShopListOf<tagShop_Client, ShopMapSavingItemCell> {
public:
    bool init(engine::Size size) { return initWithCells(size, {415, 442}); }

private:
    void cellTouched(engine::TableCell* cell, int row) override;
};

class ShopOtherTableView : public ShopListOf<tagShop_Client, ShopItemOtherCell> {
public:
    bool init(engine::Size size) { return initWithCells(size, {304, 440}); }
    engine::Button* cellAtIndexBtnBuy(int index) const;  // null while its cell isn't loaded
};

// A theme gathers goods from all over the shop.
class ShopThemeItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShopThemeItemCell() : LayoutCell(layout) {}
    void setData(const tagShop_Client& theme);

private:
    engine::Weak<engine::Node> imgHolder;
    engine::Weak<engine::Sprite> icon;
};

// A tap shows what belongs to the theme.
class ShopThemeTableview : public ShopListOf<tagShop_Client, ShopThemeItemCell> {
public:
    bool init(engine::Size size) { return initWithCells(size, {406, 442}); }
    void SetIndexFromQuestGuid(int index);  // -1: to the start
    void visit(const engine::Transform& parentModelView) override;

private:
    void cellTouched(engine::TableCell* cell, int row) override;
};
