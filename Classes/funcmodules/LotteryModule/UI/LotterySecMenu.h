/*
 * Declares the lottery menu and its tabs. The menu owns the data of the page and the selected id,
 * while a tab remembers just the id it must report when tapped.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/LotteryModule/LotteryMenuData.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A tab of the lottery's menu.
class LotterySecMenuItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    LotterySecMenuItem() : LayoutCell(layout) {}
    void setData(const tagLotteryMenuData* lottery, bool isSelected);  // null for an empty place

private:
    void _pressIcon();

    engine::Weak<engine::Button> btnMenu;
    engine::Weak<engine::Sprite> iconNew, iconTimeLimit, iconNumLimit;
    // 0 while the place is empty. Cells are filled again with other lotteries, so `setData()` must
    // set it every time.
    int lotteryId_ = 0;
};

// The lotteries of a page, on five tabs.
class LotterySecMenu : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(std::span<const tagLotteryMenuData> lotteries, int selectedId);
    void select(int lotteryId);

private:
    // Fixed, however many lotteries the page has; the places left over are filled as empty tabs.
    int cellCount() override { return 5; }
    engine::TableCell* createCell() override { return engine::make<LotterySecMenuItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<tagLotteryMenuData> lotteries_;
    int selectedId_ = 0;
};
