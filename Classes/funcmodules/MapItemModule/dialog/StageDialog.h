#pragma once

#include "Classes/framework/Timer.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/StageModule/bigStage.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"

// What the windows of the dancing stage have in common: a dance whose time goes on while one watches, the
// dancer in his outfit, and a board with a few words.
class StageDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    void showDialog(bool show) { this->show(show); }
    void updateUI();  // while it shows
    void fetchAnew() override;

protected:
    static constexpr int whatACouple = 183;  // the number of a text for the board

    void setDance(const bigStage& dance);
    const bigStage& dance() const { return dance_; }
    bool hasPartner() const { return dance_.partnerUid != 0; }
    bool isRunning() const { return hasPartner() && dance_.remainTime > 0; }

    virtual void _updateView() = 0;
    void _beforeShow() override;
    void _afterClose() override;

    void showCounts();         // the income so far and at the end, and the time that is left
    void showBoard(int text);  // 0 takes it away
    void showOwnName();        // the player's, on the second tab
    engine::Sprite* figure();  // the dancer's picture
    void pressVisit();         // the partner's town

    engine::Weak<engine::Button> btnLabel1, btnLabel2;
    engine::Weak<engine::Label> tfProfitCurrent, tfProfitHope, tfTime;
    engine::Weak<engine::Node> avatarNpcHolder, charmTitleHolder;
    engine::Weak<engine::Sprite> infoBoardGroup;
    engine::Weak<engine::Label> tfBoardInfo;
    PlayerFace face_;

private:
    void restartTimer();
    void tick();
    void playersKnown(engine::Object*) { showOwnName(); }

    bigStage dance_;
    Countdown left_;
    engine::Weak<engine::Sprite> figure_;
    Timer timer_;
};
