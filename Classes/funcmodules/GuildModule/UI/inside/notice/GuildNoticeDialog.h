/*
 * Declares the notice window with its three lists and their cells. Messages have a list of their
 * own, because their rows depend on players; gifts and rewards share one template, since both are
 * pairs of an id and a count and differ in the cell alone. The window passes finished data down,
 * and the cells look up names and pictures themselves when they are filled.
 */
#pragma once

#include <vector>

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/GuildModule/GuildBoard.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// Who gave the player what.
class GuildNoticeItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildNoticeItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::GuildMsgInfo& message);

private:
    engine::Weak<engine::Label> tfInfo;
};

// Rows of messages in which playerAt() names the sender, the same player whose name
// GuildNoticeItem looks up in HeadMgr.
class GuildNoticeTableView : public DataList<GuildNoticeItem, PelkoProtocol::GuildMsgInfo, PeopleList> {
public:
    bool init(engine::Size size);

private:
    uint64_t playerAt(int row) override { return data_[static_cast<size_t>(row)].ullSendUid; }
};

// A kind of gift, and how many of it the player got.
class GuildNoticeFlowerItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildNoticeFlowerItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::GuildGiftInfo& gift);

private:
    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Label> tfNum;
    ItemIcon picture_;
};

// An attribute, and how much of it the gifts bring. Its id stands in place of the gift's.
class GuildNoticeRewardItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    GuildNoticeRewardItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::GuildGiftInfo& reward);

private:
    engine::Weak<engine::Sprite> iconHeart, iconGold, iconGreen, iconHammer, iconDiamond, iconCharm;
    engine::Weak<engine::Label> tfNum;
};

// A row of cards over id and count pairs. Item has to be a cell that can be made without arguments
// and has a setData() for GuildGiftInfo.
template <class Item>
class GuildNoticeRow : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {200, 64}}); }
    // Taken by value, so the caller chooses: the window moves its gifts in, but copies the rewards
    // that it still needs.
    void setData(std::vector<PelkoProtocol::GuildGiftInfo> entries) {
        entries_ = std::move(entries);
        // Comes after the move, because cellCount() and fillCell() read entries_.
        refresh();
    }

private:
    int cellCount() override { return static_cast<int>(entries_.size()); }
    engine::TableCell* createCell() override { return engine::make<Item>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        // The cast holds because createCell() makes nothing but Item.
        static_cast<Item*>(cell)->setData(entries_[static_cast<size_t>(row)]);
    }

    std::vector<PelkoProtocol::GuildGiftInfo> entries_;
};
using GuildNoticeFlowerTableView = GuildNoticeRow<GuildNoticeFlowerItem>;
using GuildNoticeRewardTableView = GuildNoticeRow<GuildNoticeRewardItem>;

// The flowers that the player was given, and what they bring.
class GuildNoticeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildNoticeDialog; }
    void SetNoticeData(const PelkoProtocol::NoticeMsgGuild& notice);
    // Refers to the window's own vector, which the next opening empties and the next answer
    // refills; whoever needs the sums for longer must copy them.
    const std::vector<PelkoProtocol::GuildGiftInfo>& GetGuildNoticeRewardData() const { return rewards_; }

private:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void updateMarks();
    void pressRewards();
    void pressHelp();

    engine::Weak<engine::Node> infoHolder, objectHolder, rewardsHolder, noMessageGroup, infoNoNews, infoNoFlower;
    engine::Weak<engine::Button> btnRewards, btnHelp;
    engine::Weak<GuildNoticeTableView> messageList_;
    engine::Weak<GuildNoticeFlowerTableView> giftList_;
    engine::Weak<GuildNoticeRewardTableView> rewardList_;
    // Stands in for the messages, which the window does not keep, so that updateMarks() can tell
    // whether there were some.
    bool hasMessages_ = false;
    // Sums by attribute, with the attribute's id in iGiftId and no id twice.
    std::vector<PelkoProtocol::GuildGiftInfo> rewards_;
};
