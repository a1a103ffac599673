/*
 * Shows the player's own dance on somebody's stage, his figure and charm level, and the dances he
 * has left. _updateView fills all of it from the data set by setMayorData and from the player's
 * current data, and can run again on the same widgets. BigStageDialog is the other tab; the counts
 * and the purchase of dances are shared with BigStageStrangersDialog through DanceTimes.
 */
#include "Classes/funcmodules/MapItemModule/dialog/BigStageMayorDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelIcon.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelMgr.h"
#include "Classes/funcmodules/MapItemModule/dialog/BigStageDialog.h"
#include "Classes/funcmodules/MapItemModule/dialog/DanceTimes.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StageModule/StageItemMgr.h"
#include "data/player/DataManager.h"

namespace {

enum { youDontDance = 182 };  // the number of a text
constexpr int shopMenu = 12, outfits = 21;

}  // namespace

const LayoutBinding BigStageMayorDialog::layout{
    "panelStage_masterLabLayer",
    "UI/Panel/panelStage/panelStage_masterLab.ccbi",
    {member<&BigStageMayorDialog::noDance_Group>("noDance_Group"),
     member<&BigStageMayorDialog::dacingGroup>("dacingGroup"),
     member<&BigStageMayorDialog::dancerAvatarHolder>("dancerAvatarHolder"),
     member<&BigStageMayorDialog::dancerVipShellHolder>("dancerVipShellHolder"),
     member<&BigStageMayorDialog::tfTimes>("tfTimes"),
     member<&BigStageMayorDialog::tfAddTimesMoney>("tfAddTimesMoney"),
     member<&BigStageMayorDialog::tfMayorName>("tfMayorName"),
     member<&BigStageMayorDialog::btnAddTimes>("btnAddTimes"),
     member<&BigStageMayorDialog::infoTimesMax>("infoTimesMax")},
    {button<&BigStageMayorDialog::pressLabel1>("pressLabel1"),
     button<&BigStageMayorDialog::pressAddTimes>("pressAddTimes"),
     button<&BigStageMayorDialog::pressUpgrade>("pressUpgrade")},
    &StageDialog::layout};

void BigStageMayorDialog::_updateView() {
    btnLabel1->setEnabled(true);
    btnLabel2->setEnabled(false);
    showOwnName();
    // The two groups exclude each other, and the text on the board follows the same condition.
    dacingGroup->setVisible(isRunning());
    noDance_Group->setVisible(!isRunning());
    showBoard(isRunning() ? whatACouple : youDontDance);
    showCounts();
    // Without a running dance the uid is 0, so that no earlier partner is asked for.
    face_.show(isRunning() ? dance().partnerUid : 0,
               {.head = dancerAvatarHolder, .vipFrame = dancerVipShellHolder});
    DanceTimes::show(tfTimes, tfAddTimesMoney, btnAddTimes, infoTimesMax);

    // The icon is created on the first update only. Later ones just give it the new level;
    // creating it each time would pile up icons in the holder.
    if (!charm_) {
        charm_ = CharmLevelIcon::create();
        charmTitleHolder->addChild(charm_);
    }
    charm_->setCharmValue(CharmLevelMgr::GetInstance()->getMyCurLevel());
    figure()->setPicture(PelkoUtil::getAvatarIconPath(player()->GetCurAvartar()));
    PelkoUtil::fitInto(figure(), avatarNpcHolder->contentSize());
    figure()->setAnchor({0.5f, 0});
    // The anchor is the middle of the lower edge, so the figure stands centred on the holder's
    // bottom: a holder 200 wide puts it at x = 100.
    figure()->setPosition({avatarNpcHolder->contentSize().width / 2, 0});
}

void BigStageMayorDialog::_aniInOther() {
    getLayoutRoot()->run("centerIn");
}
void BigStageMayorDialog::_aniOutOther() {
    playOut("normalOut");
}

void BigStageMayorDialog::pressLabel1() {
    show(false);
    // The current stage data is handed over before showing, so that the other tab doesn't open
    // with what it held last.
    stage()->GetBigStageDialog()->setPartnerData(stage()->GetCurStageInfo());
    stage()->GetBigStageDialog()->showDialog(true);
}

void BigStageMayorDialog::pressAddTimes() {
    DanceTimes::buyOne();
}

void BigStageMayorDialog::pressUpgrade() {
    shop()->ShowDialogToggle(true, shopMenu, outfits, 0);
    show(false);
}
