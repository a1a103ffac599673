#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/funcmodules/GuildModule/GuildTasks.records.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "data/tables/Guilds.records.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

// A member has asked the whole guild for a material, and pays with red packets once it is all there.
class GuildRewardTaskDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildRewardTaskDialog; }

    void showDialog(const PelkoProtocol::GuildOfferTaskOneInfo& task);
    void updateData(const PelkoProtocol::OfferTaskSubmitGuildCSRsp& progress);
    void packetsPosted();
    void UpdateHBBtnState();  // shows whether an older packet can be taken from

protected:
    void _initUI() override;
    void _afterClose() override;

private:
    void updateDialog();
    void showMaterial();
    void showState(const tagGuildTaskOffer_Client& row);
    int mostToBring(const tagGuildTaskOffer_Client& row) const;  // what the player has and the task still takes
    const tagGuildTaskOffer_Client* row() const;
    bool isTimeUp() const;  // if so, tells the player
    void tick();

    void _pressBtnSubmit();
    void _pressBtnSendHongBao();
    void _pressBtnGetHongbao();
    void _onPressHistory();
    void _pressBtnCall();
    void _onPressRole();
    void _onShowLog();
    void _pressBtnHelp(engine::Node* sender, unsigned event);

    PelkoProtocol::GuildOfferTaskOneInfo task_;
    Countdown left_;
    Timer timer_;
    PlayerFace publisher_;
    ItemIcon icon_;
    engine::Weak<engine::ProgressBar> progress_;
    engine::Weak<engine::Node> commitGroup, waitingOtherGroup, waitToGetGroup, gottenGroup, deliveryGroup,
        getGroup, HistoryGroup, btnHelp, personalBar_holder, btnCallBack, avatarHolder, iconHolder, btnLog;
    engine::Weak<engine::Label> tfTodayTimes, tfCommitTimes, tfGuildProgress, tfRewardsDiamond, tfRewardsGold,
        tfRewardsNumber, tfGoodsName, tfGoodsHaveNumber, tfRewardsLeftTime, tfAvatarName, tfAvatarName2;
    engine::Weak<engine::Sprite> personalBar_bar;
};
