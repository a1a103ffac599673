#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/innergame/mall/BossModule/UI/MallBossLists.h"
#include "data/tables/Malls.records.h"

class MallClassThingTable;

// The important guests of each mall: what the next level of one wants and brings, and the invitation.
// `MallMainUIMgr` keeps the window, and tells it what was pressed in its lists.
class MallBossDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::MallBossDialog; }

    void fetchAnew() override;
    void changeMall(int mallId);
    void changeStar(int level);
    void updateTimes();
    void resendChallengeReq();  // this time with the customers' way, which the server wants

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void _switchMall(int mallId);
    void _updateUIByBossID();
    void _updateUIByStarLevel();
    std::vector<BossAward> awards(const tagMallBossLevel_Client& level) const;
    std::vector<BossStar> stars(int highest) const;
    const tagMallBoss_Client& boss() const { return bosses_[shownBoss_]; }
    // What the server knows of the guest on show; null before he was first served.
    const PelkoProtocol::OneMallBoss* served() const;
    int cleared() const { return served() ? served()->bMaxCheckPoint : 0; }

    void turnTo(size_t place);
    void pressPrev() { turnTo(shownBoss_ + bosses_.size() - 1); }
    void pressNext() { turnTo(shownBoss_ + 1); }
    void pressTodayTimesAdd();
    void pressVisit();
    void pressChallenge();
    void pressWinHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> menuHolder, diffHolder, rewardsHolder, needsHolder, bossHolder, normalGroup,
        dufaultGroup, iconDefualtBoss, iconNew, iconActivity, iconDone, tfFirstTime, tfRewards;
    engine::Weak<engine::Label> tfRecommonedLevel, tfNeedsLevel, tfTodayTimes, tfBossIndex, tfBranchName,
        tfBossName;
    engine::Weak<engine::Button> btnWinHelp, btnChallenge, btnVisit;

    engine::Weak<MallBossShopListTableView> malls_;
    engine::Weak<MallBossStarTable> stars_;
    engine::Weak<MallBossAwardTableView> awards_;
    engine::Weak<MallClassThingTable> goods_;
    ItemIcon picture_;

    std::vector<tagMallBoss_Client> bosses_;  // of the chosen mall
    size_t shownBoss_ = 0;
    int mall_ = 0, level_ = 0;
};
