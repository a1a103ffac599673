#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/framework/util/ItemIcon.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "data/tables/Buildings.records.h"
#include "engine/draw/Label.h"
#include "engine/ui/ProgressBar.h"
#include "protocol/ProduceState.h"

// A building at work: what it makes of what, how long that takes, and what finishing at once costs. In a visited
// town it offers the player's help.
class MapItemDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MapItemDialog; }

    // `helper` is who helps: a friend, or in help mode the player himself. Doesn't open for a countdown that is
    // over.
    void showDialog(uint32_t itemId, const tagBuilding_Client* building, PelkoProtocol::ProduceState state,
                    uint64_t helper, int secondsLeft, bool helpMode);
    engine::Point getButtonPos(int which);  // in the dialog's space; 1 is the button that finishes at once

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;
    void onBtnClose(engine::Node* sender) override;
    void onClose(engine::Node* sender, unsigned event) override;

private:
    // What is shown.
    void _updateView();
    void showBuilding();
    void showProduct();
    void showHelp();
    void showHelper();
    void showMaterials();
    engine::Node* materialSlot(size_t slot) const;
    void showSupply();
    void showTime();
    void stockChanged();
    void _onUpdateTimer();

    int finishPrice() const;  // in diamonds; 0 when that can't be bought
    int stockOf(int itemId) const;
    int supplyPrice() const;  // in gold for what the warehouse lacks; below 0 when something can't be bought

    // What the buttons do.
    void _onQuickFinish();
    void finish();
    void _onProduceHelp();
    void _onReplenishment();
    void _onAskFriend();
    void _onVisit();
    void _onShowTip1() { showTip(0); }
    void _onShowTip2() { showTip(1); }
    void _onShowTip3() { showTip(2); }
    void showTip(size_t slot);

    engine::Weak<engine::Node> thumbHolder, productHolder, vipShellHolder, materialTipLayer, helpInfo, stateHelp,
        stateAsk, avatarHolder, goldSupplyLock, timeGroup, waitGroup, material1Holder, material2Holder,
        material3Holder;
    engine::Weak<engine::FontLabel> numer1, numer2, numer3;
    engine::Weak<engine::Label> name, tf, money, gold, tfLevel, tfGoldSupplyLock;
    engine::Weak<engine::Button> btnAcc, btnProductHelp, btntHelp, btnSupply;
    engine::Weak<engine::Sprite> progressBar;

    PelkoProtocol::ProduceState state_{};
    uint32_t itemId_ = 0;
    int secondsLeft_ = 0;
    Countdown time_;
    Timer timer_;
    uint64_t helper_ = 0;
    bool helpMode_ = false;
    // Other workshops were tapped before this window opened, and the warehouse still holds what they take.
    bool othersTakeTheirs_ = false;
    tagBuilding_Client building_;

    ItemIcon product_, materialIcons_[3];
    engine::Weak<engine::ProgressBar> progress_;
    PlayerFace face_;
};
