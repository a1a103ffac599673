#pragma once

#include <vector>

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/innergame/mall/BossModule/UI/MallColumn.h"

// The lists in the windows of important guests. Each cell tells its window what was pressed through
// `MallMainUIMgr`.

class MallBossShopListTableView : public MallColumn {
    void pressed(const OneMallBossBaseInfo& mall) override;
};

// A level of a guest: each wants more than the one before.
struct BossStar {
    int level = 0;
    bool isLocked = false, isDone = false;
};

class MallBossStarItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallBossStarItem() : LayoutCell(layout) {}
    void setData(const BossStar& star, bool isChosen);

private:
    void press();

    engine::Weak<engine::Node> iconSelected, btnOn, btnOff, iconLock;
    BossStar star_;
};

class MallBossStarTable : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(std::vector<BossStar> stars) { stars_ = std::move(stars); }
    void setChooseIdx(int level);

private:
    int cellCount() override { return static_cast<int>(stars_.size()); }
    engine::TableCell* createCell() override { return engine::make<MallBossStarItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<BossStar> stars_;
    int chosen_ = 0;
};

// What a guest brings: an item or MALL_REWARD, and how many; 0 when that depends on luck.
struct BossAward {
    int id = 0, count = 0;
};

class MallBossAwardItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallBossAwardItemCell() : LayoutCell(layout) {}
    void setData(const BossAward& award);

private:
    engine::Weak<engine::Label> tfNumber, tfName;
    engine::Weak<engine::Node> thumbHolder;
    ItemIcon icon_;
};

class MallBossAwardTableView : public DataList<MallBossAwardItemCell, BossAward> {
public:
    bool init(engine::Size size) {
        return ListLayer::init(size, {{150, 125}, engine::Direction::horizontal, false});
    }
};
