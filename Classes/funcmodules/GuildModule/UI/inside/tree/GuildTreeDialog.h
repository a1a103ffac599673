#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/funcmodules/GuildModule/GuildTree.records.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

// The guild's money tree: how far it has grown, and what can be done with it now.
class GuildTreeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildTreeDialog; }
    void UpdateGuildTreeDialog(const PelkoProtocol::GuildTreeDetailInfo* tree);  // null until it is known

private:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    void showAction();
    void pressHelp();
    void pressGrownHelp();
    void pressTodayLog();
    void pressRP();
    void pressWater();

    engine::Weak<engine::Label> tfRewardsTime, tfRewardMoney, tfGrownValue, tfDiamond, tfRPMoney, tfRPNumber,
        tfRPTime, tfRPName;
    engine::Weak<engine::Button> btnHelp, btnGrownHelp, btnTodayLog, btnWater, btnRP;
    engine::Weak<engine::Node> barGrownHolder;
    engine::Weak<engine::Sprite> barGrownBar, infoRPed, infoWatered, infoFirstDay;
    engine::Weak<engine::ProgressBar> bar_;
    bool isKnown_ = false;
    int packets_ = 0;  // how many red packets the tree bears at its level
};
