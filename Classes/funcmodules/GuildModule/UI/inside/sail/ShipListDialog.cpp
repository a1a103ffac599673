/*
 * Shows the ships that one guild member has in the fleet. showDialog puts the player's name into
 * the title and asks the server for his ships. The answer comes later to updateDialog, which
 * copies its records into the table; the table sorts them and fills its cells from them.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/sail/ShipListDialog.h"

#include <algorithm>
#include <span>
#include <tuple>

#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"

using PelkoProtocol::GuildShip;

const LayoutBinding ShipListItem::layout{
    "panelGuild_sailShipItem_layer", "UI/Guild/sail/panelGuild_sailShipItem.ccbi", {}, {}, &ShipCardCell::layout};

// Both backgrounds are set on each call, so a cell filled again keeps no mark of its former ship.
// A state other than 1 or 2 hides both.
void ShipListItem::setData(const GuildShip& ship) {
    enum { atSea = 1, isBack = 2 };
    show(ship.stShip);
    bgOn->setVisible(ship.bState == atSea);
    bgOff->setVisible(ship.bState == isBack);
}

// Falling order by id, then level, then experience: (8, 1, 0) comes before (7, 3, 10), and that
// before (7, 2, 90).
void ShipListTable::setData(std::vector<GuildShip> ships) {
    ships_ = std::move(ships);
    std::ranges::sort(ships_, std::greater(), [](const GuildShip& one) {
        return std::tuple(one.stShip.dwShipID, one.stShip.wShipLevel, one.stShip.dwShipExp);
    });
    reload();
}

void ShipListTable::fillCell(engine::TableCell* cell, int row) {
    static_cast<ShipListItem*>(cell)->setData(ships_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding ShipListDialog::layout{
    "panelGuild_sailShip_layer",
    "UI/Guild/sail/panelGuild_sailShip.ccbi",
    {member<&ShipListDialog::tfName>("tfName"), member<&ShipListDialog::listRect>("listRect"),
     unusedNode("filterBtn"), unusedNode("filterMenu")},
    {},
    &AbstractDialog::layout};

void ShipListDialog::_initUI() {
    AbstractDialog::_initUI();
    ships_ = ListLayer::createIn<ShipListTable>(listRect);
}

void ShipListDialog::showDialog(uint64_t uid) {
    constexpr int textWhose = 341;
    uid_ = uid;
    show(true);
    // A player of whom nothing is known yet gets his bare name as the title, once it comes.
    HeadMgr::getInstance()->setPlayerName(uid, tfName, false, true);
    // Reads the name back from the label, so setPlayerName must have run before.
    if (HeadMgr::getInstance()->getPlayerInfo(uid)) tfName->setText(gameText(textWhose, {tfName->text()}));
    fleet()->sendFetchShipListReq(uid);
}

void ShipListDialog::updateDialog(const PelkoProtocol::SailGuildShipRsp& answer) {
    // wNumber tells how many entries of the array count; those behind it are not read.
    const std::span ships(answer.astGuildShip, answer.wNumber);
    ships_->sayWhenEmpty(gameText(texts::noneHere));
    ships_->setData({ships.begin(), ships.end()});
}
