/*
 * Shows what a voyage to one place costs, takes and may bring, and starts it. setData notes the
 * ship and the place and must come first, since _beforeShow fills the texts and the list of
 * rewards from the place's table row. _onPressSail reads that row again, checks the gold, sends
 * the request and closes both this dialog and the map.
 */
#include "Classes/funcmodules/SailModule/UI/SailMap/SailMapPointDialog.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Events.h"

namespace {

// Null for an id without a row, which both callers test before they use it.
const tagSailExplorePoint_Client* place(int id) {
    return config<SailConfigData>().getExplorePointConfigByID(static_cast<uint32_t>(id));
}

}  // namespace

const LayoutBinding SailMapPointDialog::layout{
    "panelSail_infoLayer",
    "UI/Port/panelSail_info.ccbi",
    {member<&SailMapPointDialog::tfName>("tfName"), member<&SailMapPointDialog::tfLeftTime>("tfLeftTime"),
     member<&SailMapPointDialog::tfMoney>("tfMoney"), member<&SailMapPointDialog::tfExp>("tfExp"),
     member<&SailMapPointDialog::tfHeart>("tfHeart"), member<&SailMapPointDialog::tfSailMoney>("tfSailMoney"),
     member<&SailMapPointDialog::rewardsHolder>("rewardsHolder"), member<&SailMapPointDialog::btnSail>("btnSail")},
    {button<&SailMapPointDialog::_onPressSail>("pressSail")},
    &AbstractDialog::layout};

void SailMapPointDialog::setData(const PelkoProtocol::Port& port, int pointId) {
    // This index tells the server which ship leaves; dwShipID, the key into the ship tables, would
    // not do for sendBeginSailReq.
    ship_ = port.stShip.dwShipIdx;
    pointId_ = pointId;
}

void SailMapPointDialog::_initUI() {
    AbstractDialog::_initUI();
    rewards_ = ListLayer::createIn<SailRewardThingTable>(rewardsHolder);
}

void SailMapPointDialog::_beforeShow() {
    const auto* row = place(pointId_);
    if (!row) return;
    tfName->setText(row->szName);
    tfLeftTime->setText(PelkoUtil::toHHMMSS(row->iSailTime));
    tfMoney->setText(std::to_string(row->iRewardGold));
    tfExp->setText(std::to_string(row->iRewardExp));
    tfHeart->setText(std::to_string(row->iRewardHeart));
    tfSailMoney->setText(std::to_string(row->iSailGold));
    std::vector<PelkoProtocol::Item> finds;
    // Only the ids are known before the voyage. The number is left unset, so that
    // SailRewardThingItem shows no "+" figure.
    for (int i = 0; i < row->iRewardNum; ++i) finds.push_back({.iItemID = row->aiRewardItem[i]});
    rewards_->setData(std::move(finds));
}

void SailMapPointDialog::_onPressSail() {
    const auto* row = place(pointId_);
    if (!row) return;
    // Exactly the price is enough: with a cost of 500, 500 coins sail and 499 get the message.
    // Nothing is sent and the dialog stays open in that case.
    if (player()->getGoldCoin() < row->iSailGold) return tell(texts::tooLittleGold);
    fire("EVENT_FIRST_SAILPLACE_BEGINSAIL_CLICK", DialogType::SailMapPointDialog);
    sail()->sendBeginSailReq(ship_, pointId_);
    show(false);
    sail()->closeMapDialog();
}

engine::Point SailMapPointDialog::getBeginSailPos() {
    if (!isShowing() || !btnSail->visible()) return {};
    const engine::Size size = btnSail->contentSize();
    // The middle of the button, taken in its own units and then converted to the screen.
    return btnSail->toWorld({size.width / 2, size.height / 2});
}
