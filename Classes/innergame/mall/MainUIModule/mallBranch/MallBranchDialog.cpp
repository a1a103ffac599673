/*
 * Lists one card per configured mall, for the player at home or else for the friend being visited.
 * The cards are built anew before each showing, from the mall list of that owner, and handed to
 * the table created in _initUI.
 */
#include "Classes/innergame/mall/MainUIModule/mallBranch/MallBranchDialog.h"

#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"

const LayoutBinding MallBranchDialog::layout{"panelBranchLayer",
                                             "mall/UI/Panel/PanelBranch/panelBranch.ccbi",
                                             {member<&MallBranchDialog::contentLayer>("contentLayer")},
                                             {},
                                             &AbstractDialog::layout};

namespace {

std::vector<mallInfo> mallsOfOwner() {
    auto* const data = ::malls();
    const bool isOwn = isAtHome();
    const std::vector<PelkoProtocol::SimpleMall>& malls =
        isOwn ? data->getOpenedMallVec() : MallFriendsMgr::GetInstance()->getFriendMallList();
    std::vector<mallInfo> cards;
    for (size_t i = 0; i < static_cast<size_t>(config<MallConfigData>().getMallCfgNum()); ++i) {
        // Places beyond the owner's list become closed cards numbered by position: with five malls
        // configured and three in the list, cards 4 and 5 are added. This relies on the list
        // holding the first ids.
        if (i >= malls.size()) {
            cards.push_back({.mallId = static_cast<uint8_t>(i + 1)});
            continue;
        }
        const PelkoProtocol::SimpleMall& mall = malls[i];
        // No build time left means finished. An unfinished mall of the player is open and
        // building, while that of a friend simply appears as not open.
        const bool isFinished = !mall.dwLeftBuildTime;
        cards.push_back({.mallId = mall.bMallID,
                         .isCurrent = mall.bMallID == data->getCurMallID(),
                         .isOpen = isOwn || isFinished,
                         .isBuilding = isOwn && !isFinished,
                         .prosperity = mall.iProsperity});
    }
    return cards;
}

}  // namespace

void MallBranchDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<MallBranchTableView>(contentLayer);
}

void MallBranchDialog::_beforeShow() {
    list_->setData(mallsOfOwner());
}
