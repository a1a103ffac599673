/*
 * Lists the looks of the parking lots and lets the player put one to use. The table view works out
 * the order of the ids once per reloadData(), and a card looks up name, bonuses and ownership
 * again whenever it is filled. Pressing a card only sends a request; the mark of the current look
 * follows the parking data.
 */
#include "Classes/funcmodules/MapItemModule/parking/GaragePages.h"

#include <algorithm>

#include "Classes/funcmodules/MapItemModule/parking/ParkingHandler.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/ParkingConfigData.h"

using engine::formatText;

namespace {

constexpr int plainLook = 0;

const ParkingData& lots() {
    return *parking()->getParkingData();
}

bool isOwned(int skinId) {
    return std::ranges::count(lots().getOwnedSkins(), skinId);
}

}  // namespace

// --- Looks of the lots.

const LayoutBinding GarageSkinItem::layout{
    "panelOffice_garageSkinItemLayer",
    "UI/Panel/panelOffice/panelOffice_garageSkinItem.ccbi",
    {member<&GarageSkinItem::tfGold>("tfGold"), member<&GarageSkinItem::tfExp>("tfExp"),
     member<&GarageSkinItem::tfHeart>("tfHeart"), member<&GarageSkinItem::tfBuilding>("tfBuilding"),
     member<&GarageSkinItem::tfGreen>("tfGreen")},
    {button<&GarageSkinItem::pressUse>("pressUse")},
    &SkinCard::layout};

// An id without a row gives bonuses of 0. The plain look counts as owned without being in the
// player's list, whereas another id without a row does not.
void GarageSkinItem::setData(int skinId) {
    enum Bonus { prosperity = 13, greenPoints = 14, gold = 16, experience = 17, hearts = 18 };
    skinId_ = skinId;
    const bool isPlain = skinId == plainLook;
    const auto* row = config<ParkingConfigData>().getGarageSkin(skinId);
    const auto bonus = [row](int kind) {
        return row ? skinBonus({row->astAttr, static_cast<size_t>(row->dwAttrNum)}, kind) : 0;
    };
    showSkin(isPlain ? gameText(texts::plainLook)
             : row   ? row->szName
                     : "",
             skinId == lots().getCurrentSkin(), isPlain || (row && isOwned(skinId)));
    tfGold->setText(formatText("%d%%", {bonus(gold)}));
    tfExp->setText(formatText("%d%%", {bonus(experience)}));
    tfHeart->setText(formatText("%d%%", {bonus(hearts)}));
    tfBuilding->setText(std::to_string(bonus(prosperity)));
    tfGreen->setText(std::to_string(bonus(greenPoints)));
    // Without a row there is no picture to set, so the holder is hidden; otherwise a card that is
    // filled again would still show the previous look.
    holder->setVisible(row);
    if (row) picture()->setPicture(formatText("icon/garageskin_%d.png", {skinId}));
}

void GarageSkinItem::pressUse() {
    parking()->getHandler()->SendUseGarageSkinRequest(skinId_);
}

// Has to run again when the owned looks change, as their ids are sorted by ownership here and not
// when a cell is filled.
void GarageSkinTableView::reloadData() {
    constexpr int64_t behindOwned = 1000;  // unless the table puts an owned one very far back
    std::vector<std::pair<int64_t, int>> order;
    for (const bool owned : {true, false}) {
        for (const auto& row : config<ParkingConfigData>().getGarageSkins()) {
            // The factor moves looks that are not owned behind the owned ones: an owned look with
            // a dwSort of 40 keeps the key 40, while one with 3 that is not owned gets 3000.
            if (isOwned(row.dwID) == owned) order.emplace_back(row.dwSort * (owned ? 1 : behindOwned), row.dwID);
        }
    }
    std::ranges::stable_sort(order, {}, &std::pair<int64_t, int>::first);
    // The plain look is put in row 0 by hand, before the sorted ids, so the list is never empty
    // after this.
    skins_ = {plainLook};
    for (const auto& [key, id] : order) skins_.push_back(id);
    reload();
}

void GarageSkinTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<GarageSkinItem*>(cell)->setData(skins_[static_cast<size_t>(row)]);
}
