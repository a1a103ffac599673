/*
 * Fills one cell of the reward list with an item's icon, name, number and stars.
 */
#include "Classes/funcmodules/SailModule/UI/SailMap/SailRewardThingTable.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "data/ConfigMgr.h"
#include "data/tables/ChipConfigData.h"

using PelkoProtocol::Item;

const LayoutBinding SailRewardThingItem::layout{
    "panelShip_levelUpItemLayer",
    "UI/Port/panelShip_levelUpItem.ccbi",
    {member<&SailRewardThingItem::thumbHolder>("thumbHolder"), member<&SailRewardThingItem::tfName>("tfName"),
     member<&SailRewardThingItem::tfNumber>("tfNumber"), member<&SailRewardThingItem::tfObjStar>("tfObjStar"),
     member<&SailRewardThingItem::infoGroup>("infoGroup"), unusedNode("iconDisabledMask"),
     unusedNode("tfLackInfo")},
    {}};

// Each text is set even when it is empty, so a cell that is filled again keeps nothing of its
// previous item.
void SailRewardThingItem::setData(const Item& item) {
    constexpr int mostStars = 5;
    infoGroup->setVisible(false);  // this part of the layout is for ships only
    icon_.show(thumbHolder, item.iItemID);
    tfName->setText(PelkoUtil::getNameByItemID(item.iItemID));
    tfNumber->setText(item.iItemNumber ? "+" + std::to_string(item.iItemNumber) : "");
    const auto* chip = config<ChipConfigData>().GetConfigById(item.iItemID);
    const auto stars = static_cast<size_t>(chip ? std::clamp(chip->dwStar, 0, mostStars) : 0);
    // A string of five digits, one for each star: 3 stars give "11100". The clamp turns 7 into 5,
    // which keeps the count of zeros from going below none. Items that aren't in the chip table
    // get no stars at all.
    tfObjStar->setText(chip ? std::string(stars, '1') + std::string(mostStars - stars, '0') : "");
}
