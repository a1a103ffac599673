/*
 * Declares the two lists of the guild boss window: the malls to choose from, and the people who
 * have served the boss. The second joins DataList, which holds the records, with PeopleList, which
 * asks playerAt whose record a row is.
 */
#pragma once

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/innergame/mall/BossModule/UI/MallColumn.h"
#include "Classes/innergame/mall/MallBosses.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"

class GuildBossMallListTableView : public MallColumn {
    void pressed(const OneMallBossBaseInfo& mall) override;
};

// Who has served the boss, and how much of what he wants.
class GuildBossMemberItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildBossMemberItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::GuildBossMember& member);

private:
    void _pressAvatar();

    uint64_t uid_ = 0;
    engine::Weak<engine::Label> tfNumber;
    engine::Weak<engine::Node> avatarHolder, vipShellHolder;
    PlayerFace face_;
};

class GuildBossMemberTableView
    : public DataList<GuildBossMemberItemCell, PelkoProtocol::GuildBossMember, PeopleList> {
public:
    bool init(engine::Size size) { return PeopleList::init(size, {.cell = {100, 130}, .grid = false}); }

private:
    // The row must be below the size of data_, as the index is not checked here.
    uint64_t playerAt(int row) override { return data_[static_cast<size_t>(row)].ullUid; }
};
