#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/MailModule/Mail.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// A thing that a mail brings.
class MailRewardItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    MailRewardItemCell() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::Item& item);

private:
    engine::Weak<engine::ColourLayer> itemHolder;
    engine::Weak<engine::Label> number;
    ItemIcon icon_;
};

// All that one mail brings, side by side.
class MailRewardTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setData(const PelkoProtocol::Mail& mail);

private:
    int cellCount() override { return static_cast<int>(items_.size()); }
    engine::TableCell* createCell() override { return engine::make<MailRewardItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<PelkoProtocol::Item> items_;
};

// A mail: who writes what, and what comes with it.
class MailTableviewItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    MailTableviewItem() : LayoutCell(layout) {}
    bool init();
    void setData(const PelkoProtocol::Mail& mail);

private:
    void showSender();
    void pressGet();
    void pressOk();
    void pressHeadIcon();
    bool take();

    engine::Weak<engine::TextLabel> tfMsgContent;
    engine::Weak<engine::Label> nickName;
    engine::Weak<engine::Node> avatarHolder, vipShellHolder, ObjectListRect;
    engine::Weak<engine::Control> btnOk, btnGet;
    engine::Weak<MailRewardTableView> rewards_;
    PlayerFace face_;
    float textX_ = 0, textWidth_ = 0;  // of the text in a mail without rewards
    PelkoProtocol::Mail mail_;
    bool tellsOfEnd_ = false;  // the mail says that an activity has ended
};

// The list in the mailbox's window.
class MailTableview : public PeopleList {
public:
    bool init(engine::Size size);
    // What he reads further down stays where it is when other mails come.
    void setData(const std::vector<PelkoProtocol::Mail>& mails);

private:
    int cellCount() override { return static_cast<int>(mails_.size()); }
    engine::TableCell* createCell() override { return engine::make<MailTableviewItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    uint64_t playerAt(int row) override;
    void scrollViewDidStop(engine::ScrollView* view) override;

    std::vector<PelkoProtocol::Mail> mails_;
};
