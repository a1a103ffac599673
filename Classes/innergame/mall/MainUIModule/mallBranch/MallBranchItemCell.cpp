/*
 * Draws one mall's card and takes the player into that mall when its button is pressed. setData
 * picks the groups to show from the flags in mallInfo, and a closed mall also gets its reason from
 * showClosed. It stores the mall's id as well, which pressEntry later sends. Whether the player is
 * at home decides both the text of a closed card and the request for entering.
 */
#include "Classes/innergame/mall/MainUIModule/mallBranch/MallBranchItemCell.h"

#include "Classes/funcmodules/MapItemModule/tip/LockTips.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"

const LayoutBinding MallBranchItemCell::layout{
    "panelBranch_Item",
    "mall/UI/Panel/PanelBranch/panelBranch_Item.ccbi",
    {member<&MallBranchItemCell::mallName>("mallName"), member<&MallBranchItemCell::iconHolder>("iconHolder"),
     member<&MallBranchItemCell::propGroup>("propGroup"), member<&MallBranchItemCell::tfProps>("tfProps"),
     member<&MallBranchItemCell::currentGroup>("currentGroup"),
     member<&MallBranchItemCell::notCurrentGroup>("notCurrentGroup"),
     member<&MallBranchItemCell::openGroup>("openGroup"), member<&MallBranchItemCell::btnEnter>("btnEnter"),
     member<&MallBranchItemCell::building>("building"), member<&MallBranchItemCell::notOpenGroup>("notOpenGroup"),
     member<&MallBranchItemCell::notOpenTag>("notOpenTag"), member<&MallBranchItemCell::info>("info"),
     member<&MallBranchItemCell::tfIndex>("tfIndex")},
    {button<&MallBranchItemCell::pressEntry>("pressEntry")}};

void MallBranchItemCell::setData(const mallInfo& mall) {
    const tagMall_Client* row = config<MallConfigData>().GetMallCfgByID(mall.mallId);
    // An id without a config row leaves the card as it was, including the id used for entering.
    if (!row) return;
    mallId_ = mall.mallId;
    tfIndex->setText(std::to_string(mall.mallId));
    mallName->setText(row->szName);
    icon_.show(iconHolder, engine::formatText("mall/icon/%s", {row->szPic}));

    // Each group is set either way, so nothing remains from a mall shown earlier in this cell. An
    // open mall still being built shows the building group, without its prosperity and the button
    // to enter.
    propGroup->setVisible(mall.isOpen && !mall.isBuilding);
    tfProps->setText(std::to_string(mall.prosperity));
    currentGroup->setVisible(mall.isCurrent);
    notCurrentGroup->setVisible(!mall.isCurrent);
    openGroup->setVisible(mall.isOpen);
    btnEnter->setVisible(!mall.isBuilding);
    building->setVisible(mall.isBuilding);
    notOpenGroup->setVisible(!mall.isOpen);
    if (!mall.isOpen) showClosed(*row);
}

void MallBranchItemCell::showClosed(const tagMall_Client& row) {
    const bool isOwn = isAtHome();
    // A visitor sees only a plain mark, as what is lacking concerns the player's own malls.
    notOpenTag->setVisible(!isOwn);
    info->setVisible(isOwn);
    if (!isOwn) return;
    constexpr int textReady = 431;
    const std::string lacking = missingForMall(row);
    info->setColour({178, 23, 12});
    // An empty list of what is missing means that the conditions are met, so the text for that is
    // shown instead.
    info->setText(lacking.empty() ? gameText(textReady) : lacking);
}

void MallBranchItemCell::pressEntry() {
    if (isAtHome()) {
        // The dialog exists once for the player's own malls and once for friends' malls, each
        // closed through its own manager.
        mallHud()->closeBranchDialog();
        malls()->fetchMyMallInfoRequest(mallId_);
    } else {
        MallFriendsMgr::GetInstance()->closeBranchDialog();
        // A visit also needs the id of the owner, because mall ids are numbered alike for every
        // player.
        malls()->fetchVisitorMallInfoRequest(DataManager::getInstance()->getCurrentUid(), mallId_);
    }
}
