#pragma once

#include <functional>
#include <vector>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "engine/ui/Button.h"

// The lists in the windows of important guests. Each cell tells its window what was pressed through
// `MallMainUIMgr`.

// A mall.
class MallBossShopListItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    MallBossShopListItemCell() : LayoutCell(layout) {}
    void setData(const OneMallBossBaseInfo& mall, bool isChosen);

private:
    void press();

    engine::Weak<engine::Layer> menuIconHolder;
    engine::Weak<engine::Label> tfIndex;
    engine::Weak<engine::Button> btnMenu;
    engine::Weak<engine::Node> iconLock;
    ItemIcon icon_;
    OneMallBossBaseInfo mall_;
};

class MallBossShopListTableView : public ListLayer {
public:
    using ListLayer::init;
    bool init(engine::Size size) {
        return ListLayer::init(size, {{102, 135}, engine::Direction::vertical, false});
    }
    void setData(std::vector<OneMallBossBaseInfo> malls, int chosenMall);

private:
    int cellCount() override { return static_cast<int>(malls_.size()); }
    engine::TableCell* createCell() override { return engine::make<MallBossShopListItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<OneMallBossBaseInfo> malls_;
    int chosen_ = 0;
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
    using ListLayer::init;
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
    engine::Weak<engine::Layer> thumbHolder;
    ItemIcon icon_;
};

class MallBossAwardTableView : public ListLayer {
public:
    using ListLayer::init;
    bool init(engine::Size size) {
        return ListLayer::init(size, {{150, 125}, engine::Direction::horizontal, false});
    }
    void setData(std::vector<BossAward> awards);

private:
    int cellCount() override { return static_cast<int>(awards_.size()); }
    engine::TableCell* createCell() override { return engine::make<MallBossAwardItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<BossAward> awards_;
};
