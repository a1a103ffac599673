/*
 * Declares the first week's window and its parts. The dialog holds three lists, for days, goals
 * and rewards, and each list makes its own kind of cell in createCell and fills it in fillCell.
 * The day list reads the manager's data directly, while the other two keep their own copy of what
 * they show. The day and goal cells also keep the number that a press passes on.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/SevenGoalModule/SevenGoal.records.h"
#include "data/tables/Common.records.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// --- The week's days, one below the other.

class SevenGoalDayListItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    SevenGoalDayListItemCell() : LayoutCell(layout) {}
    // `open` is false for days still to come, and such a cell shows its lock.
    void setData(const PelkoProtocol::GoalInfo& goal, int day, bool selected, bool open);

private:
    void _pressIcon();

    // One numbered picture for each day; setData shows the one that fits.
    engine::Weak<engine::Sprite> iconDone, icon1, icon2, icon3, icon4, icon5, icon6, icon7;
    engine::Weak<engine::Button> btnMenu;
    engine::Weak<engine::Node> lockGroup, unLockGroup;
    int day_ = 0;
};

class SevenGoalDayListTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void changeIdx(int day);  // selects it

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<SevenGoalDayListItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // Days count from 1, so 0 selects none.
    int selected_ = 0;
};

// --- A day's goals.

class SevenGoalTaskItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    SevenGoalTaskItemCell() : LayoutCell(layout) {}
    // `index` counts from 0, `day` from 1; together they make the id for the reward.
    void setData(int day, int index, const PelkoProtocol::SubGoalInfo& goal);

private:
    void _onGetAwards();

    engine::Weak<engine::Label> tfTargetNumber, tfRewardsValue, tfInfo;
    engine::Weak<engine::Node> iconHolder, rewardIconHolder, iconDone;
    engine::Weak<engine::Button> btnGetRewards;
    ItemIcon icon_, rewardIcon_;
    int id_ = 0;
};

class SevenGoalTaskTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(int day, const PelkoProtocol::GoalInfo& goal);

private:
    int cellCount() override { return goal_.wNumber; }
    engine::TableCell* createCell() override { return engine::make<SevenGoalTaskItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    int day_ = 0;
    // Gives cellCount its rows, so it must be set together with day_, from which the cells make
    // their ids.
    PelkoProtocol::GoalInfo goal_;
};

// --- The reward of a whole day.

class SevenGoalAwardItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    SevenGoalAwardItemCell() : LayoutCell(layout) {}
    void setData(const tagGeneralThing& reward);

private:
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfNumber;
    ItemIcon icon_;
};

class SevenGoalAwardTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(int day);

private:
    int cellCount() override { return static_cast<int>(rewards_.size()); }
    engine::TableCell* createCell() override { return engine::make<SevenGoalAwardItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // Holds one day's rewards at a time; its size is the number of rows.
    std::vector<tagGeneralThing> rewards_;
};

// The goals of the first week, a day at a time. Each opening begins with a fetch, on today's page.
class SevenGoalDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::SevenGoalDialog; }

    // Needs the manager's list to hold that day, otherwise it only writes to the log.
    void setUIByDay(int day);
    int day() const { return day_; }
    void fetchAnew() override;

protected:
    void _initUI() override;
    void _afterClose() override;

private:
    void _onGetAwards();
    void _pressHelp();

    engine::Weak<engine::Node> menuHolder, targetHolder, rewardsHolder, iconTodayDone;
    engine::Weak<engine::Label> tfProgress;
    engine::Weak<engine::Button> btnGetRewards, btnHelp;
    // The lists are created in _initUI inside the holders and aren't owned by these pointers.
    engine::Weak<SevenGoalDayListTableView> days_;
    engine::Weak<SevenGoalTaskTableView> goals_;
    engine::Weak<SevenGoalAwardTableView> rewards_;
    // The day on screen, 0 after closing.
    int day_ = 0;
};
