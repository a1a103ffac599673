/*
 * Serves a guest on another player's stage: it tells his own dance from someone else's, and lets
 * him start, quit or buy more dances. _updateView compares the partner's uid with the player's and
 * chooses the groups by that. Starting uses up a dance he has left, or else offers to buy one and
 * dance at once.
 */
#include "Classes/funcmodules/MapItemModule/dialog/BigStageStrangersDialog.h"

#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MapItemModule/dialog/DanceTimes.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

namespace {

enum { soldOutToday = 176, leaveStage = 192, buyAndDance = 339 };  // numbers of texts

}  // namespace

const LayoutBinding BigStageStrangersDialog::layout{
    "panelStage_visitorLayer",
    "UI/Panel/panelStage/panelStage_visitor.ccbi",
    {member<&BigStageStrangersDialog::dancingSelfGroup>("dancingSelfGroup"),
     member<&BigStageStrangersDialog::dancingOtherGroup>("dancingOtherGroup"),
     member<&BigStageStrangersDialog::tfTimes>("tfTimes"),
     member<&BigStageStrangersDialog::tfAddTimesMoney>("tfAddTimesMoney"),
     member<&BigStageStrangersDialog::btnAddTimes>("btnAddTimes"),
     member<&BigStageStrangersDialog::btnInvite>("btnInvite"),
     member<&BigStageStrangersDialog::infoTimesMax>("infoTimesMax")},
    {button<&BigStageStrangersDialog::pressStartDance>("pressStartDance"),
     button<&BigStageStrangersDialog::pressQuit>("pressQuit"),
     button<&BigStageStrangersDialog::pressAddTimes>("pressAddTimes")},
    &StagePartnerDialog::layout};

void BigStageStrangersDialog::_updateView() {
    const uint64_t partner = dance().partnerUid;
    const bool isPlayer = partner == UserData::g_UserId;
    btnLabel1->setVisible(false);
    btnLabel2->setVisible(false);
    showPartner();
    home->setVisible(false);
    // Shown only for a third person: there is a partner, and it is neither the player nor the uid
    // from getCurrentUid.
    parkDone_sub->setVisible(partner && !isPlayer && partner != DataManager::getInstance()->getCurrentUid());
    dancingSelfGroup->setVisible(isRunning() && isPlayer);
    dancingOtherGroup->setVisible(isRunning() && !isPlayer);
    // This and the next line build on visibilities set just before, so the order matters.
    playerName2->setVisible(partner && !dancingSelfGroup->visible());
    showBoard(playerName2->visible() ? whatACouple : 0);
    DanceTimes::show(tfTimes, tfAddTimesMoney, btnAddTimes, infoTimesMax);
}

// --- Buttons.

void BigStageStrangersDialog::pressStartDance() {
    // The local variable hides the function of the same name, hence the leading colons.
    StageItemMgr* stage = ::stage();
    const int password = dance().password;
    if (player()->getDanceTimes() > 0) return stage->beginDance(password);
    const Price price{BASEINFO_TYPE_DIAMOND, DanceTimes::price()};
    // A price of 0 and a used-up limit both end here, before any question.
    if (!price.amount || !DanceTimes::isForSale()) return tell(soldOutToday);
    askThen(gameText(buyAndDance, {price.amount}), [stage, password, price] {
        // Payment is checked after the player agrees. The request carries the password and a 1,
        // where DanceTimes::buyOne sends two zeros.
        if (price.canBePaid()) stage->SendBuyDancingTimeRequest(password, 1);
    });
}

void BigStageStrangersDialog::pressQuit() {
    askThen(gameText(leaveStage), [] { stage()->SendLeaveDancingRequest(); });
}

void BigStageStrangersDialog::pressAddTimes() {
    DanceTimes::buyOne();
}
