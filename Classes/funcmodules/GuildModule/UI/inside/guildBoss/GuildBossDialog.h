#pragma once

#include <map>

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/GuildModule/UI/inside/guildBoss/GuildBossLists.h"
#include "data/tables/Malls.records.h"
#include "engine/ui/ProgressBar.h"

class MallClassThingItem;

// Important customers whom the whole guild serves, one in each mall: for some hours a day, and each member in his
// own mall. What they have bought counts together.
class GuildBossDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::GuildBossDialog; }
    static GuildBossDialog* create() { return engine::make<GuildBossDialog>(); }

    void setChallengeInfo(bool isOpen, int secondsLeft);
    // The customers by mall. The manager goes on owning them.
    void setData(const std::map<int, PelkoProtocol::GuildBoss>* bosses);
    void show(bool show) override;  // when no customer is there, a message says so instead
    void changeMallID(int mallId);
    void fetchAnew() override;

protected:
    void _initUI() override;
    void _beforeClose() override;

private:
    const PelkoProtocol::GuildBoss* boss() const;
    void tellNobodyIsThere();
    void _updateUI();
    void showMalls();
    void showBoss(const PelkoProtocol::GuildBoss& boss, const tagMallGuildBossChapter_Client& row);
    void showDemand(int left, int whole);
    void showResult(int left, int whole);
    void showButtons(const PelkoProtocol::GuildBoss& boss);
    void _processChallengeTime();
    void _onTimer();

    void _pressChallenge();
    void _pressHelp(engine::Node* sender, unsigned event);

    const std::map<int, PelkoProtocol::GuildBoss>* bosses_ = nullptr;
    int mallId_ = 1;
    bool isOpen_ = false;
    Countdown left_;
    Timer timer_;

    engine::Weak<GuildBossMallListTableView> malls_;
    engine::Weak<GuildBossMemberTableView> members_;
    engine::Weak<MallClassThingItem> goods_;
    engine::Weak<engine::ProgressBar> progress_;
    engine::Weak<engine::Sprite> picture_, bar_bar;
    engine::Weak<engine::Label> tfMallName, tfBossName, tfLevel, tfNeedsNumber, tfCompleteNumber, tfBeginTime,
        tfLeftTime, tfGuildBossLevelUp;
    engine::Weak<engine::Node> iconDefualtBoss, iconActivity, iconNew, bossHolder, needsHolder, bar_holder,
        alreadySuccess, beginTime, timeLeft, guildBossLevelUP, btnWinHelp, welcomTopHolder, noBeginGuildBoss,
        btnBegin, btnContinue, iconChallengeAlready, iconNoOpen, iconChallengeEnd, iconChallengeSuccess,
        iconChallengeVerySuccess, menuHolder;
};
