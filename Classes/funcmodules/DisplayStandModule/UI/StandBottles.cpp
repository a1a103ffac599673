/*
 * Runs two windows about likes: one shows how full the player's own bottle is and collects its
 * reward, the other gives a like to the player being visited. The own bottle is drawn from the
 * manager's total, once on opening and again at each like event, and every drawing also asks for
 * the record of who liked. That record comes back separately through updataLikeRecord and fills
 * the row of heads. Both windows close after their main button, whether or not a request was sent.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/StandBottles.h"

#include <algorithm>

#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/VisitorTableView.h"
#include "Classes/funcmodules/TipModule/DefaultTip.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

namespace {

void explain(int text, engine::Node* button) {
    DefaultTip::getInstance()->show(gameText(text), button, 304, engine::Align::left, -20);
}

// Read from the manager each time, so the drawing and the check in pressReceive use the current
// total.
int likes() {
    return stands()->getDisplayLibrary().wPraisedTotal;
}

}  // namespace

void DisplayStandBottleTable::setData(std::vector<uint64_t> players) {
    players_ = std::move(players);
    // Set before the reload, so that the text is ready if there are no players to show.
    sayWhenEmpty(gameText(texts::nobodyYet));
    reload();
}
engine::TableCell* DisplayStandBottleTable::createCell() {
    return engine::make<VisitorItemCell>();
}
void DisplayStandBottleTable::fillCell(engine::TableCell* cell, int row) {
    static_cast<VisitorItemCell*>(cell)->setData(playerAt(row));
}

// --- The player's own bottle.

using Own = DisplayStandBottleDlg;
const LayoutBinding Own::layout{"panelDisplayStand_bottleLayer",
                                "UI/Panel/panelDisplayStand/panelDisplayStand_bottle_home.ccbi",
                                {member<&Own::bottlehalf>("bottlehalf"), member<&Own::bottlefull>("bottlefull"),
                                 member<&Own::likeCount>("likeCount"), member<&Own::lyRect>("lyRect")},
                                {button<&Own::pressHelp>("pressHelp"), button<&Own::pressReceive>("pressReceive")},
                                &AbstractDialog::layout};

void Own::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<DisplayStandBottleTable>(lyRect);
}

void Own::_beforeShow() {
    // Pairs with removeEvent in _beforeClose: the window listens only while it is open.
    EventDispacher::getInstance()->addEvent(this, &Own::update, "EVENT_DISPLAY_FRIEND_LIKE_NOTIFY");
    // Draws the present state, as the event reports only later changes. The argument is unused, so
    // null will do.
    update(nullptr);
}
void Own::_beforeClose() {
    EventDispacher::getInstance()->removeEvent(this, "EVENT_DISPLAY_FRIEND_LIKE_NOTIFY");
}

void Own::update(engine::Object*) {
    constexpr engine::Colour white{255, 255, 255}, yellow{255, 255, 0};
    const int full = gameParameter(parameters::fullBottle), count = likes();
    // The full picture appears from more than half on, not only at the goal. With a goal of 5, two
    // likes give 4 > 5, which is false, and show the half bottle; three give 6 > 5 and show the
    // full one.
    bottlefull->setVisible(2 * count > full);
    bottlehalf->setVisible(2 * count <= full);
    // Only bottlehalf changes its picture: empty at no likes, half from the first one on. It is
    // set even while hidden, which does no harm.
    bottlehalf->setPicture(
        engine::formatText("UI/Panel/panelDisplayStand/bottle%s.png", {count ? "Half" : "Empty"}));
    // The count is capped at the goal: 7 likes of 5 read 5/5. The colour turns yellow exactly when
    // pressReceive would ask for the reward.
    likeCount->setText(engine::formatText("%d/%d", {std::min(count, full), full}));
    likeCount->setColour(count < full ? white : yellow);
    // The heads aren't part of the total, so they are fetched anew whenever it is drawn.
    stands()->FetchLikeRecord();
}

void Own::pressReceive() {
    constexpr int notFull = 695;
    // Tested here so that a bottle that isn't full gets a message instead of a request. Exactly
    // the goal is enough.
    if (likes() < gameParameter(parameters::fullBottle)) {
        tell(notFull);
    } else {
        stands()->LikeRewardReq();
    }
    show(false);
}

void Own::pressHelp(engine::Node* sender, unsigned) {
    explain(679, sender);
}

// --- A friend's bottle.

const LayoutBinding DisplayStandBottleFriendDlg::layout{
    "panelDisplayStand_bottleFriendLayer",
    "UI/Panel/panelDisplayStand/panelDisplayStand_bottle_friend.ccbi",
    {member<&DisplayStandBottleFriendDlg::likeCount>("likeCount")},
    {button<&DisplayStandBottleFriendDlg::pressHelp>("pressHelp"),
     button<&DisplayStandBottleFriendDlg::pressGive>("pressGive")},
    &AbstractDialog::layout};

void DisplayStandBottleFriendDlg::_beforeShow() {
    constexpr int left = 690;
    // Written once on opening; giving a like closes the window, so the number needn't be updated.
    likeCount->setText(gameText(left, {stands()->getLikesToGive()}));
}

void DisplayStandBottleFriendDlg::pressGive() {
    enum Text { noneLeft = 691, noneYet = 708 };
    auto* const player = DataManager::getInstance();
    if (stands()->getLikesToGive() > 0) {
        // The like goes to the current uid of the data manager, not to an id kept by this window.
        stands()->PressLike4Friend(player->getCurrentUid());
    } else {
        // Having no likes has two reasons, told apart by level: below showroomLevel the player
        // gets noneYet, from that level on noneLeft. If it were 10, level 9 would give the first
        // and level 10 the second.
        const bool isNew = player->getUserData()->getCurLevel() < gameParameter(parameters::showroomLevel);
        tell(isNew ? noneYet : noneLeft);
    }
    show(false);
}

void DisplayStandBottleFriendDlg::pressHelp(engine::Node* sender, unsigned) {
    explain(680, sender);
}
