/*
 * Binds the windows for mall news to their layouts and fills in their texts just before they show.
 * The values are read from the mall data at that moment and not handed over when a window is
 * queued, so a window that had to wait shows the state at its opening.
 */
#include "Classes/innergame/mall/CommonDialogModule/MallLevelDialogs.h"

#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"

const LayoutBinding MallLevelUpDialog::layout{"panelMallLevelUp_Layer",
                                              "mall/UI/Panel/PanelShareLevelup/panelMallLevelUp.ccbi",
                                              {member<&MallLevelUpDialog::tfLevelNumber>("tfLevelNumber")},
                                              {},
                                              &AbstractDialog::layout};
const LayoutBinding MallBuildNewDialog::layout{
    "panelMallNewOpen_Layer",
    "mall/UI/Panel/PanelShareLevelup/panelMallNewOpen.ccbi",
    {member<&MallBuildNewDialog::tfContent>("tfContent"), extraMember<&MallBuildNewDialog::picture>("picture")},
    {},
    &AbstractDialog::layout};
// Builds on the layout of ShareDialog, as the class does; the other windows here build on
// AbstractDialog.
const LayoutBinding MallPrestigeLevelUpDialog::layout{
    "panelMallPrestigeLevelupShare_Layer",
    "mall/UI/Panel/PanelShareLevelup/panelMallPrestigeLevelupShare.ccbi",
    {member<&MallPrestigeLevelUpDialog::tfLevel>("tfLevel")},
    {},
    &ShareDialog::layout};
// Binds nothing of its own, so there is no text to fill in before it shows.
const LayoutBinding MallCanExpandDialog::layout{"panelMallCanExpand_Layer",
                                                "mall/UI/Panel/PanelShareLevelup/panelMallCanExpand.ccbi",
                                                {},
                                                {},
                                                &AbstractDialog::layout};

// If the level rises again while this window waits, the newer number is shown.
void MallLevelUpDialog::_beforeShow() {
    tfLevelNumber->setText(std::to_string(malls()->getMallData()->getMyMallLevel()));
}

void MallBuildNewDialog::_beforeShow() {
    constexpr int textTown = 439;
    // The window is reused, so the old text is cleared in case no unbuilt mall is found below.
    tfContent->setText("");
    for (const tagMall_Client& mall : config<MallConfigData>().GetMallBranchAllCfg()) {
        // Malls the player already has are no news.
        if (malls()->getMallData()->getBranchMallDataByMallID(mall.bID)) continue;
        tfContent->setText(gameText(textTown, {mall.dwNeedMapSize}));
        picture->setPicture(std::string("mall/icon/") + mall.szPic);
    }
}

void MallPrestigeLevelUpDialog::_beforeShow() {
    // This override replaces the one of ShareDialog, so that one's preparations have to be called
    // by hand.
    ShareDialog::_beforeShow();
    const auto* mall = malls()->getMallData()->getMyMallBaseInfoByID(malls()->getCurMallID());
    // The label is blank if the current mall isn't among the player's.
    tfLevel->setText(mall ? std::to_string(mall->bPrestigeLevel) : "");
}

bool MallPrestigeLevelUpDialog::canShare() const {
    // Sharing is switched by a game parameter: 1 allows it, 0 doesn't.
    return gameParameter(parameters::sharing) > 0;
}
