/*
 * Fills the window of terminal skins and the cell that draws each of them. updateDialog joins the
 * rows of the config table with the player's own record into one entry per skin, sorts the entries
 * and hands them to the list, whose cells show them through setData. A press on a cell's button
 * only sends a request: neither the cell nor the window marks the new skin itself, so the change
 * shows after the next updateDialog.
 */
#include "Classes/funcmodules/PlaneModule/UI/AirFlightSkin/AirFlightSkinDialog.h"

#include <algorithm>
#include <span>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/PlaneConfigData.h"
#include "engine/core/Format.h"

using engine::formatText;

// --- The cell of a skin.

const LayoutBinding AirFlightSkinTableItem::layout{
    "panelAirport_AirFlightSkinItemLayer",
    "UI/Airport/panelAirport_AirFlightSkinItem.ccbi",
    {member<&AirFlightSkinTableItem::tfName>("tfName"), member<&AirFlightSkinTableItem::tfExp>("tfExp"),
     member<&AirFlightSkinTableItem::tfGold>("tfGold"), member<&AirFlightSkinTableItem::tfHeart>("tfHeart"),
     member<&AirFlightSkinTableItem::tfBuilding>("tfBuilding"),
     member<&AirFlightSkinTableItem::tfGreen>("tfGreen"),
     member<&AirFlightSkinTableItem::tfReputation>("tfReputation"),
     member<&AirFlightSkinTableItem::tfReputationPt>("tfReputationPt"),
     member<&AirFlightSkinTableItem::tfBuildCard>("tfBuildCard"),
     member<&AirFlightSkinTableItem::imgUsed>("imgUsed"), member<&AirFlightSkinTableItem::imgNormal>("imgNormal"),
     member<&AirFlightSkinTableItem::spUsed>("spUsed"), member<&AirFlightSkinTableItem::spNotHave>("spNotHave"),
     member<&AirFlightSkinTableItem::holder>("holder"), member<&AirFlightSkinTableItem::btnUse>("btnUse")},
    {button<&AirFlightSkinTableItem::pressUse>("pressUse")}};

// The picture is made at the first call and only changed later, so setData may be called again
// with another skin. For the same reason both sides of each choice are set, such as spUsed and
// btnUse, or a cell would keep marks of its former skin.
void AirFlightSkinTableItem::setData(const tagAirFlightSkin& skin) {
    id_ = skin.row->dwID;
    if (!picture_) {
        picture_ = engine::Sprite::create();
        holder->addChild(picture_);
    }
    picture_->setPicture(formatText("planes/%d_shop.png", {id_}));
    PelkoUtil::fitInto(picture_, holder->contentSize(), 1);
    tfName->setText(skin.row->szName);
    imgUsed->setVisible(skin.isInUse);
    spUsed->setVisible(skin.isInUse);
    imgNormal->setVisible(!skin.isInUse);
    btnUse->setVisible(!skin.isInUse);
    btnUse->setEnabled(skin.isOwned);
    spNotHave->setVisible(!skin.isOwned);
    // The order must match that of astAttr in the table's row, since the label's place is the
    // index. Gold and experience are percentages: a value of 15 reads "15%" there and "15"
    // elsewhere.
    engine::Label* const labels[] = {tfBuilding, tfGreen,      tfGold,         tfExp,
                                     tfHeart,    tfReputation, tfReputationPt, tfBuildCard};
    for (size_t i = 0; i < std::size(labels); ++i) {
        const bool isShare = labels[i] == tfGold || labels[i] == tfExp;
        labels[i]->setText(formatText(isShare ? "%d%%" : "%d", {skin.row->astAttr[i].iValue}));
    }
}

// The server knows the plain skin as 0.
void AirFlightSkinTableItem::pressUse() {
    // id_ keeps the table's number, because the picture's file name is built from it. Only the
    // request is translated.
    constexpr int plain = 580001;
    planes()->sendAirFlightSkinChangeReq(id_ == plain ? 0 : id_);
}

// --- The window.

const LayoutBinding AirFlightSkinDialog::layout{
    "panelAirport_AirFlightSkinLayer",
    "UI/Airport/panelAirport_AirFlightSkin.ccbi",
    {member<&AirFlightSkinDialog::holder>("holder"), member<&AirFlightSkinDialog::tfTimes>("tfTimes"),
     unusedNode("defaultGroup")},
    {},
    &AirportPage::layout};

AirFlightSkinDialog::AirFlightSkinDialog() : AirportPage(Tab::skins, 641) {}

void AirFlightSkinDialog::_initUI() {
    AirportPage::_initUI();
    list_ = ListLayer::createIn<AirFlightSkinTableView>(holder);
}

// Shows the record at hand first, so the list isn't blank or stale while the request is on its
// way.
void AirFlightSkinDialog::_beforeShow() {
    AirportPage::_beforeShow();
    updateDialog();
    planes()->sendFetchFlightReq();
}

void AirFlightSkinDialog::updateDialog() {
    const auto& record = ::tours()->getAirFlighSkinInfo();
    // Only the first wNumber places of the array count as owned.
    const std::span owned(record.airPlaneSkinIDs, record.wNumber);
    std::vector<tagAirFlightSkin> skins;
    for (const auto& row : config<PlaneConfigData>().getAirFlightSkins()) {
        const uint32_t id = static_cast<uint32_t>(row.dwID);
        skins.push_back(
            {.isOwned = std::ranges::count(owned, id) > 0, .isInUse = id == record.dwCurrentUsedID, .row = &row});
    }
    // Skins with the same dwSort are ordered by dwID: (2, 3) comes before (2, 5), and both after
    // (1, 9).
    std::ranges::sort(skins, {},
                      [](const tagAirFlightSkin& skin) { return std::pair(skin.row->dwSort, skin.row->dwID); });
    // The total is read before the entries are moved into the list.
    tfTimes->setText(formatText("%d/%d", {record.wNumber, skins.size()}));
    list_->setData(std::move(skins));
}
