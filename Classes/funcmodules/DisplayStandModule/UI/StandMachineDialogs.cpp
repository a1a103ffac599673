/*
 * Shows the details of one vehicle on a stand, either the player's own or a friend's. For his own,
 * showSelectInfo stores which machine and slot are meant, then fills in the slot's prosperity, the
 * card and the rewards the vehicle can bring; the recycle button later sends the stored values to
 * take it off. The friend's window draws only the card from an id and a level. Both leave the
 * drawing of the card to StandCard.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/StandMachineDialogs.h"

#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/Texts.h"
#include "data/tables/DisplayStandConfigData.h"
#include "rules/StandAwards.h"

using namespace PelkoProtocol;

// --- The player's own vehicle.

using Info = DisplayStandItemInfoDlg;
const LayoutBinding Info::layout{"panelDisplayStand_itemInfoLayer",
                                 "UI/Panel/panelDisplayStand/panelDisplayStand_itemInfo.ccbi",
                                 {unusedNode("itemIcon"),
                                  member<&Info::name>("name"),
                                  member<&Info::tfStar>("tfStar"),
                                  member<&Info::tfLevel>("tfLevel"),
                                  member<&Info::tfPos>("tfPos"),
                                  member<&Info::tfPros>("tfPros"),
                                  member<&Info::tfMoneyGainAdd>("tfMoneyGainAdd"),
                                  member<&Info::tfCardGainAdd>("tfCardGainAdd"),
                                  member<&Info::tfPartGainAdd>("tfPartGainAdd"),
                                  member<&Info::tfPartGainDesc>("tfPartGainDesc"),
                                  member<&Info::tfPartExt>("tfPartExt"),
                                  member<&Info::tfPaintGainDesc>("tfPaintGainDesc"),
                                  member<&Info::thumbHolder>("thumbHolder"),
                                  member<&Info::barBg>("barBg"),
                                  member<&Info::barYellow>("barYellow"),
                                  member<&Info::barBlue>("barBlue"),
                                  member<&Info::carBg>("carBg"),
                                  member<&Info::planeBg>("planeBg"),
                                  member<&Info::shipBg>("shipBg"),
                                  member<&Info::carPaintIcon>("carPaintIcon"),
                                  member<&Info::planePaintIcon>("planePaintIcon"),
                                  member<&Info::shipPaintIcon>("shipPaintIcon"),
                                  member<&Info::carPartIcon>("carPartIcon"),
                                  member<&Info::planePartIcon>("planePartIcon"),
                                  member<&Info::shipPartIcon>("shipPartIcon")},
                                 {button<&Info::pressRecycl>("pressRecycl")},
                                 &AbstractDialog::layout};

void Info::showSelectInfo(uint32_t itemId, uint32_t index, int slot) {
    // All three are stored before anything is drawn: showMachine and showReward read the id and
    // index, and pressRecycl needs the slot as well.
    itemId_ = itemId;
    index_ = index;
    slot_ = slot;
    show(true);
    const auto* row = config<DisplayStandConfigData>().getDisplayStandDataByKey(slot);
    tfPos->setText(std::to_string(slot));
    // Falls back to 0 if the table has no row for this slot.
    tfPros->setText(std::to_string(row ? row->dwProsperity : 0));
    showMachine();
    showReward();
}

// The level comes from the stand manager, but experience must be fetched from the hangar or dock.
void Info::showMachine() {
    const int id = static_cast<int>(itemId_);
    StandMachine machine{id, stands()->getMachineLevelByIndex(index_, itemId_), index_};
    // Both lookups use the same index, though hangar and dock count separately, so a car's index
    // may well find a plane or a ship. The checks of kind below decide which result counts; a
    // lookup that finds nothing leaves experience at 0, as it is for cars.
    const auto* plane = planes()->GetMyHangarDataByPlaneIndex(static_cast<int>(index_));
    const auto* ship = sail()->getSailData()->getShipByIdx(index_);
    const auto kind = PelkoUtil::GetItemTypeByID(id);
    if (kind == ITEM_PLANE && plane) machine.experience = plane->dwExp;
    if (kind == ITEM_SHIP && ship) machine.experience = ship->dwShipExp;
    card_.show(machine, {thumbHolder, name, tfStar, tfLevel, barBg, barYellow, barBlue, carBg, planeBg, shipBg});
}

// The chance of something is in per cent: from 100 on it is certain.
void Info::showReward() {
    // A part reward takes one of two forms. With a chance of 40 and a count of 2, tfPartGainDesc
    // gets chanceAndCount with 40 and 2. With a chance of 100, tfPartGainAdd reads +2 and
    // tfPartExt gives the chance of the extra part, if there is one.
    enum Text { chanceAndCount = 706, moreChanceAndCount = 707 };
    constexpr int certain = 100;
    const auto kind = PelkoUtil::GetItemTypeByID(static_cast<int>(itemId_));
    // Paint and part icons exist once for each kind, so the two that fit are shown and the other
    // four hidden.
    for (engine::Node* icon : {carPaintIcon.get(), carPartIcon.get()}) icon->setVisible(kind == ITEM_CAR);
    for (engine::Node* icon : {planePaintIcon.get(), planePartIcon.get()}) icon->setVisible(kind == ITEM_PLANE);
    for (engine::Node* icon : {shipPaintIcon.get(), shipPartIcon.get()}) icon->setVisible(kind == ITEM_SHIP);

    // Stands in for a missing row with all values zero, so the code below needs no null checks and
    // every text comes out empty. It is static because a reference to it is used.
    static const tagDisplayAward_Client nothing{};
    const auto* row =
        config<DisplayStandConfigData>().getDisplayRewardByIndex(displayAwardOf(static_cast<int>(itemId_)));
    const tagDisplayAward_Client& reward = row ? *row : nothing;
    const auto plus = [](int number) { return engine::formatText("+%d", {number}); };
    // A chance of 0 gives an empty text, which write takes as the sign to hide the line.
    const auto chance = [](int text, const tagDisplayGain& gain) {
        return gain.dwValue > 0 ? gameText(text, {gain.dwValue, gain.dwNum}) : "";
    };
    const bool isCertain = reward.stPart.dwValue >= certain;
    // Both are set in either case, so that a vehicle shown earlier leaves no text behind.
    tfPartGainAdd->setText(isCertain ? plus(reward.stPart.dwNum) : "");
    tfPartExt->setText(isCertain ? chance(moreChanceAndCount, reward.stExtraPart) : "");
    // A reward that this vehicle never brings has no line.
    engine::Node* const labels[] = {tfMoneyGainAdd, tfCardGainAdd, tfPartGainDesc, tfPaintGainDesc};
    // A line is hidden through its label's parent. That works only if each label has a parent to
    // itself; with a shared one, hiding one reward would hide others too.
    const bool haveLines = UIUtil::haveOwnParents(labels);
    // The flag isPart keeps a line visible although its own label is empty.
    const auto write = [haveLines](engine::Label* label, const std::string& text, bool isPart = false) {
        label->setText(text);
        if (haveLines) label->parent()->setVisible(isPart || !text.empty());
    };
    // Gold counts as present when its value isn't 0, but the card has a flag of its own: with bHas
    // set, even a value of 0 is written as +0.
    write(tfMoneyGainAdd, reward.stGold.dwValue ? plus(reward.stGold.dwValue) : "");
    write(tfCardGainAdd, reward.stCard.bHas ? plus(reward.stCard.dwValue) : "");
    // For a certain part this label is empty while tfPartGainAdd holds the number, so isCertain is
    // passed to keep the line.
    write(tfPartGainDesc, isCertain ? "" : chance(chanceAndCount, reward.stPart), isCertain);
    write(tfPaintGainDesc, chance(chanceAndCount, reward.stPaint));
}

// Sends the values stored by showSelectInfo. The order of arguments differs from
// AddMachine2DisplayStand, where the slot comes first.
void Info::pressRecycl() {
    stands()->DecMachineFromDisplayStand(itemId_, index_, slot_);
}

// --- A friend's vehicle.

const LayoutBinding DisplayStandFriendItemInfo::layout{
    "panelDisplayStand_FriendItemLayer",
    "UI/Panel/panelDisplayStand/panelDisplayStand_Friend_item_info.ccbi",
    {unusedNode("icon"), member<&DisplayStandFriendItemInfo::tfName>("tfName"),
     member<&DisplayStandFriendItemInfo::tfStar>("tfStar"),
     member<&DisplayStandFriendItemInfo::tfLevel>("tfLevel"),
     member<&DisplayStandFriendItemInfo::imgHolder>("imgHolder"),
     member<&DisplayStandFriendItemInfo::barBg>("barBg"),
     member<&DisplayStandFriendItemInfo::barYellow>("barYellow"),
     member<&DisplayStandFriendItemInfo::barBlue>("barBlue"),
     member<&DisplayStandFriendItemInfo::innerBgCar>("innerBgCar"),
     member<&DisplayStandFriendItemInfo::innerBgPlane>("innerBgPlane"),
     member<&DisplayStandFriendItemInfo::innerBgPort>("innerBgPort")},
    {},
    &AbstractDialog::layout};

// A friend's machine has no index or experience here, so both stay 0 and the level bar is worked
// out from the id and level alone.
void DisplayStandFriendItemInfo::showMachine(int itemId, int level) {
    show(true);
    card_.show({itemId, level}, {imgHolder, tfName, tfStar, tfLevel, barBg, barYellow, barBlue, innerBgCar,
                                 innerBgPlane, innerBgPort});
}
