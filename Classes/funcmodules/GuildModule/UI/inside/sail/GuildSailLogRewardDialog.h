/*
 * Declares the log window and the cells and tables for its three lists. The log's table reuses
 * MapPointInfoTable and changes just the cells it makes, while rewards and heroes are DataLists
 * that pair a cell type with a data type. An answer enters through updateDialog, which hands each
 * table its part.
 */
#pragma once

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/funcmodules/GuildModule/GuildSail.records.h"
#include "Classes/funcmodules/SailModule/UI/SailMap/MapPointInfoDialog.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"

// A line of the fleet's log.
class GuildSailLogRewardItem : public MapPointInfoItem {
public:
    static const LayoutBinding layout;
    GuildSailLogRewardItem() : MapPointInfoItem(layout) {}
};

// Overriding createCell is what gives the lines this window's layout; filling them is left to the
// base.
class GuildSailLogRewardTable : public MapPointInfoTable {
    engine::TableCell* createCell() override { return engine::make<GuildSailLogRewardItem>(); }
};

// What the player gets, as small pictures with numbers.
class GuildSailRewardThingItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildSailRewardThingItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::Item& item);

private:
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfNumber;
    // Draws into iconHolder, so the layout must be bound before setData is called.
    ItemIcon icon_;
};

// The cell is filled through its setData, which therefore has to accept the second type named
// here.
class GuildSailRewardThingTable : public DataList<GuildSailRewardThingItem, PelkoProtocol::Item> {
public:
    bool init(engine::Size size);
};

// The voyage's heroes. A tap opens their profiles.
class GuildSailHeroItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildSailHeroItem() : LayoutCell(layout) {}
    void setData(uint64_t uid);

private:
    engine::Weak<engine::Node> vipShellHolder, avatarHolder;
    PlayerFace face_;
};

// The third argument puts PeopleList underneath instead of the default base, which is why playerAt
// has to be supplied.
class GuildSailHeroTable : public DataList<GuildSailHeroItem, uint64_t, PeopleList> {
public:
    bool init(engine::Size size);

private:
    void cellTouched(engine::TableCell* cell, int row) override;
    // Gives the base the uid behind a row; the row must be below the size of data_.
    uint64_t playerAt(int row) override { return data_[static_cast<size_t>(row)]; }
};

// What has happened to the fleet, and what its members get once it is back.
class GuildSailLogRewardDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildSailLogRewardDialog; }
    void updateDialog(const PelkoProtocol::SailGuildLogRsp& log);

protected:
    void _initUI() override;
    void fetch() override;

private:
    // The span is just a view, so the items must live until the call returns; those for the list
    // are copied.
    void showRewards(std::span<const PelkoProtocol::Item> items);
    void pressPeronalGetRewards();

    engine::Weak<engine::Node> logHolder, rewardsHolder, heroHolder;
    engine::Weak<engine::Label> tfMoney, tfExp, tfSail;
    engine::Weak<engine::Button> btnGetRewards;
    // The tables are created in _initUI, and updateDialog and showRewards use them without a test.
    engine::Weak<GuildSailLogRewardTable> log_;
    engine::Weak<GuildSailRewardThingTable> rewards_;
    engine::Weak<GuildSailHeroTable> heroes_;
};
