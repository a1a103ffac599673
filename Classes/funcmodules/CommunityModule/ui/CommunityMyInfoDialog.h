#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/middle/headMgr/PlayerFace.h"

// The player in the contest: whether he takes part, and how he stands.
class CommunityMyInfoDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::CommunityMyInfoDialog; }

    void fetchAnew() override {}  // the window behind it asks, and its answer comes here, too

    void UpdateDialog();
    void UpdateTimer();  // every second

protected:
    void _beforeShow() override { UpdateDialog(); }
    virtual void _onBtnJoin();
    virtual void _onBtnAddPrice();
    virtual void _onBtnHelp(engine::Node* sender, unsigned event);

private:
    engine::Weak<engine::Node> avatarHolder, vipShellHolder, btnHelp, increaseGroup, joinGroup, iconNoRank;
    engine::Weak<engine::Label> tfIncreaseNumber, tfRankNumber, tfTime, tfJoinNumber, tfJoinRankNumber, tfMoney;
    PlayerFace face_;
};
