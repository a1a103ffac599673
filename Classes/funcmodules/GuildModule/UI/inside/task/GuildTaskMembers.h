/*
 * Declares two windows that belong to a guild task, each with a list and a cell of its own. The
 * members' window works in two steps: setTaskID asks for the shares, and updateTableView shows
 * them when they are there. The stages' window is filled at once by setData. In both, the list is
 * created in _initUI, so the window must have been set up before data are passed to it.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/GuildModule/GuildTasks.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "data/tables/Guilds.records.h"
#include "engine/draw/Label.h"

// What a member has handed in for a task.
class GuildMemberTaskInfoItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildMemberTaskInfoItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::TaskMemberInfo& share);

private:
    engine::Weak<engine::Label> tfName, tfMemberProgress;
    engine::Weak<engine::Node> avatarHolder, vipShellHolder;
    PlayerFace face_;
};

// DataList holds the records and PeopleList is its base here, so the list has to say which player
// stands in a row.
class GuildMemberTaskInfoTableView
    : public DataList<GuildMemberTaskInfoItemCell, PelkoProtocol::TaskMemberInfo, PeopleList> {
public:
    bool init(engine::Size size);

private:
    // The member's uid, the same one that the cell uses to show the face. row must lie within
    // data_.
    uint64_t playerAt(int row) override { return data_[static_cast<size_t>(row)].ullMemberUid; }
};

class GuildMemberTaskInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildMemberTaskInfoDialog; }
    void setTaskID(int taskId);  // asks for the members' shares
    void updateTableView();      // the members' shares have come

protected:
    void _initUI() override;
    void fetchAnew() override;

private:
    // The task last given to setTaskID, 0 before that. It serves both to ask again in fetchAnew
    // and to tell a fitting answer from another task's.
    int taskId_ = 0;
    engine::Weak<engine::Node> listHolder;
    engine::Weak<GuildMemberTaskInfoTableView> list_;
};

// A stage of a task, with what it brings to the guild and to each member.
class GuildTaskAllAwardItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildTaskAllAwardItemCell() : LayoutCell(layout) {}
    void setData(const tagGuildTaskAllAward_Client& stage);

private:
    engine::Weak<engine::Label> tfRewardLevel, tfProgress, tfActive, tfExp, tfDiamond, tfGold;
    engine::Weak<engine::Node> iconMemberReward1, iconMemberReward2;
    // icons_[0] belongs to iconMemberReward1 and icons_[1] to iconMemberReward2; setData pairs
    // them by index.
    ItemIcon icons_[2];
};

class GuildTaskAllAwardTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setTask(int taskId);

private:
    int cellCount() override { return static_cast<int>(stages_.size()); }
    engine::TableCell* createCell() override { return engine::make<GuildTaskAllAwardItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    int taskId_ = 0;
    // Numbers of stages, not their data: fillCell looks each up in the config table together with
    // taskId_. The two must change together, or the rows would mix two tasks.
    std::vector<int> stages_;
};

class GuildTaskAllAwardDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildTaskAllAwardDialog; }
    // Uses list_ without a check, so _initUI must have run. For an unknown task the list keeps its
    // former rows.
    void setData(int taskId) { list_->setTask(taskId); }

protected:
    void _initUI() override;

private:
    engine::Weak<engine::Node> rewardsHolder;
    engine::Weak<GuildTaskAllAwardTableView> list_;
};
