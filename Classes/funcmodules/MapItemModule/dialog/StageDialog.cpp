/*
 * Keeps a copy of one dance and lets its time run while the window is open. setDance only stores
 * the dance and starts the countdown; opening the window or calling updateUI draws it and starts
 * the tick. Each second the tick writes the time left back into dance_, which isRunning and the
 * texts read. At the end the timer stops and the derived window redraws itself through
 * _updateView.
 */
#include "Classes/funcmodules/MapItemModule/dialog/StageDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

const LayoutBinding StageDialog::layout{
    "",
    "",
    {member<&StageDialog::btnLabel1>("btnLabel1"), member<&StageDialog::btnLabel2>("btnLabel2"),
     member<&StageDialog::tfProfitCurrent>("tfProfitCurrent"), member<&StageDialog::tfProfitHope>("tfProfitHope"),
     member<&StageDialog::tfTime>("tfTime"), member<&StageDialog::avatarNpcHolder>("avatarNpcHolder"),
     member<&StageDialog::charmTitleHolder>("charmTitleHolder"),
     member<&StageDialog::infoBoardGroup>("infoBoardGroup"), member<&StageDialog::tfBoardInfo>("tfBoardInfo")},
    {button<&StageDialog::pressVisit>("pressVisit")},
    &AbstractDialog::layout};

void StageDialog::setDance(const bigStage& dance) {
    dance_ = dance;
    left_.start(dance.remainTime);
}

void StageDialog::updateUI() {
    if (!isShowing()) return;
    restartTimer();
    _updateView();
}

// The dances that are left are known by then.
void StageDialog::fetchAnew() {
    AbstractDialog::fetchAnew();
    updateUI();
}

void StageDialog::_beforeShow() {
    EventDispacher::getInstance()->addEvent(this, &StageDialog::playersKnown, "hasfetchsnapinfo");
    restartTimer();
    _updateView();
}

void StageDialog::_afterClose() {
    timer_.stop();
    EventDispacher::getInstance()->removeEvent(this, "hasfetchsnapinfo");
    AbstractDialog::_afterClose();
}

// --- The time goes on.

void StageDialog::restartTimer() {
    timer_.stop();
    // Without a partner or without time left there is nothing to count, so the timer stays
    // stopped.
    if (isRunning()) timer_.every(1000, {this, &StageDialog::tick});
}

void StageDialog::tick() {
    dance_.remainTime = left_.left();
    // While the dance goes on, only the numbers change. The whole window is redrawn once, at the
    // end, when isRunning turns false.
    if (isRunning()) return showCounts();
    timer_.stop();
    if (isShowing()) _updateView();
}

// --- What all of them show.

void StageDialog::showCounts() {
    tfProfitCurrent->setText(std::to_string(dance_.incomeNow));
    tfProfitHope->setText(std::to_string(dance_.incomeFull));
    tfTime->setText(PelkoUtil::toDayHHMMSSInChinese(dance_.remainTime, 3));
}

void StageDialog::showBoard(int text) {
    infoBoardGroup->setVisible(text);
    if (text) tfBoardInfo->setText(gameText(text));
}

void StageDialog::showOwnName() {
    constexpr int widest = 14, cutTo = 10;
    const auto* player = HeadMgr::getInstance()->getPlayerInfo(UserData::g_UserId);
    // Without the player's data the name has to wait: the snapshot is requested, and
    // "hasfetchsnapinfo" brings control back here through playersKnown.
    if (!player) return FriendsMgr::GetInstance()->SendSnapRequest(UserData::g_UserId);
    const std::string name = PelkoUtil::restrictStr(player->szRoleName, widest, cutTo);
    using State = engine::Button::State;
    // The title is set for each state, so the tab keeps the name when it is pressed, chosen or
    // disabled.
    for (State state : {State::normal, State::highlighted, State::disabled, State::selected}) {
        btnLabel2->setTitle(state, name);
    }
}

engine::Sprite* StageDialog::figure() {
    // Made at the first call and reused later. figure_ is a weak pointer; the sprite lives as a
    // child of avatarNpcHolder.
    if (!figure_) {
        figure_ = engine::Sprite::create();
        avatarNpcHolder->addChild(figure_);
    }
    return figure_;
}

void StageDialog::pressVisit() {
    friends()->VisitFriends(dance_.partnerUid);
    show(false);
}
