/*
 * Declares the window of helpers, its list and the cell for one helper. The window hands the
 * helpers to the list, which keeps them as its data and fills a FeedbackItem from each. One kind
 * of help applies for as long as the window is open, and the countdown and its timer work as a
 * pair to decide when asking is possible again.
 */
#pragma once

#include <vector>

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/HelpModule/Help.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// Somebody who has helped the player, and with what.
class FeedbackItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    FeedbackItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::BegRspInfo& helper);

private:
    void _onPressAddFriend();

    // The layout binds these by name, so each name here must match its string in
    // FeedbackItem::layout.
    engine::Weak<engine::Node> avatarHolder, vipShellHolder;
    engine::Weak<engine::Label> tfName, tfInfo;
    engine::Weak<engine::Control> btnAdd;
    PlayerFace face_;
    // Kept from setData for the button, which has no other way to know whom the cell shows.
    uint64_t uid_ = 0;
};

class FeedbackTableView : public DataList<FeedbackItem, PelkoProtocol::BegRspInfo, PeopleList> {
public:
    bool init(engine::Size size);

private:
    // The row must be below the number of helpers; it isn't checked here.
    uint64_t playerAt(int row) override { return data_[static_cast<size_t>(row)].ullUid; }
};

// Who has helped the player, and when he may ask his friends again.
class HelpFeedbackDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::HelpFeedbackDialog; }

    // Does nothing while the window is open, so close it before showing the other kind.
    void showDialog(int kind);
    void updateDialog(const PelkoProtocol::BegAskToRsp& asked);
    void updateDialog(const PelkoProtocol::BegRspListRsp& helpers);

protected:
    void _initUI() override;
    void fetch() override;
    void _beforeClose() override;

private:
    // Any kind other than parking is treated as production.
    bool isParking() const { return kind_ == PelkoProtocol::ENROLL_PARKING; }
    void showInfo(bool isEmpty);
    void wait(uint32_t seconds);
    void showTime();
    void _onPressNeedHelp();
    void _onPressHelpTip();

    engine::Weak<engine::Node> logHolder, btnGroup, timeGroup, titleHelp, titleParking, iconBtnHelp,
        iconBtnParking, tfLeftTime_help, tfLeftTime_parking, infoHelpGroup, infoParkGroup, tfDefault_help,
        tfNo_help, tfDefault_parking, tfNo_parking;
    engine::Weak<engine::Label> tfCostValue, iconCost, tfTime;
    engine::Weak<engine::Control> btnHelp;
    engine::Weak<FeedbackTableView> list_;

    // Set by showDialog before the window is shown, and unchanged until it is shown anew.
    int kind_ = PelkoProtocol::ENROLL_PRODUCE;
    Countdown pause_;  // until the player may ask his friends again
    // Redraws the clock while pause_ has time left; stopped at zero and on closing.
    Timer timer_;
};
