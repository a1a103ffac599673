/*
 * Fills two tips about the vehicles on the display stand, one with their prosperity and one with
 * their numbers by grade. Both take their figures from the display stand's manager at the moment
 * they are shown, and don't follow later changes. They use the base's `showAt()` directly, so the
 * texts aren't measured and the tip doesn't change sides for lack of room.
 */
#include "Classes/funcmodules/TipModule/DisplayStandTips.h"

#include <algorithm>

#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Singleton.h"
#include "protocol/Items.records.h"

namespace {

constexpr int textStand = 702;

// `all` is the number of the text with the sum, `grade` that of the text for a single grade, and
// `height` the balloon's. Cars need the tallest one, since two labels are shown for them alone.
struct MachineTexts {
    int kind, all, grade;
    float height;
};
constexpr MachineTexts machineTexts[] = {
    {PelkoProtocol::ITEM_CAR, 710, 713, 190},
    {PelkoProtocol::ITEM_SHIP, 711, 714, 153},
    {PelkoProtocol::ITEM_PLANE, 712, 715, 153},
};

// Skips a label that isn't bound.
void setText(engine::Label* label, std::string_view text) {
    if (label) label->setText(text);
}

}  // namespace

const LayoutBinding DisplayStandProsperityTip::layout{
    "CommonTip_DisplayStandprosLayer",
    "UI/InnerGame/Tip/CommonTip_pros_DisplayLib.ccbi",
    {member<&DisplayStandProsperityTip::tfCar>("tfCar"), member<&DisplayStandProsperityTip::tfShip>("tfShip"),
     member<&DisplayStandProsperityTip::tfPlane>("tfPlane")},
    {},
    &DefaultTip::layout};

const LayoutBinding DisplayStandMachineTip::layout{
    "CommonTip_DisplayStandMachineLayer",
    "UI/InnerGame/Tip/CommonTip_Machine_DisplayLib.ccbi",
    {member<&DisplayStandMachineTip::lowInfo>("lowInfo"), member<&DisplayStandMachineTip::midIfon>("midIfon"),
     member<&DisplayStandMachineTip::highInfo>("highInfo"), member<&DisplayStandMachineTip::tfPlane>("tfPlane")},
    {},
    &DefaultTip::layout};

DisplayStandProsperityTip* DisplayStandProsperityTip::getInstance() {
    return singleton<DisplayStandProsperityTip>(&DefaultTip::init);
}
DisplayStandMachineTip* DisplayStandMachineTip::getInstance() {
    return singleton<DisplayStandMachineTip>(&DefaultTip::init);
}

void DisplayStandProsperityTip::show(engine::Node* anchor, bool ownTown) {
    const uint64_t owner = DataManager::getInstance()->getCurrentUid();
    // The owner is the player whose uid is current, and for a stranger's the tip returns before
    // anything is changed.
    if (!ownTown && !friends()->IsMyFriend(owner)) return;
    showAt(anchor);
    DisplayStandMgr* stand = stands();
    uint32_t cars = 0, ships = 0, planes = 0;
    const uint32_t total = stand->getCurrMachineProsperity(cars, ships, planes);
    // The stored record may lag behind the present value. With a record of 450 and 500 now, both
    // lines say 500.
    const uint32_t highest = std::max(total, stand->getHighestMachineProsperity());
    setText(infoTf, std::string(gameText(textStand)) + "\n" + gameText(texts::highestSoFar, {highest}) + "\n" +
                        gameText(texts::prosperityNow) + std::to_string(total));
    setText(tfCar, std::to_string(cars));
    setText(tfShip, std::to_string(ships));
    setText(tfPlane, std::to_string(planes));
}

void DisplayStandMachineTip::show(engine::Node* anchor, int kind) {
    showAt(anchor);
    int low = 0, middle = 0, high = 0;
    stands()->getMachineNumByType(kind, low, middle, high);
    // `tfPlane` is shown for cars only, just like `highInfo`, whatever its name says.
    for (engine::Node* carsOnly : {static_cast<engine::Node*>(highInfo), static_cast<engine::Node*>(tfPlane)}) {
        if (carsOnly) carsOnly->setVisible(kind == PelkoProtocol::ITEM_CAR);
    }
    // From here on `texts` means this entry and hides the namespace of that name. For a kind that
    // isn't in the table it is the end pointer, so `known` must be checked before each use; the
    // labels are then emptied and the balloon keeps its size.
    const auto* texts = std::ranges::find(machineTexts, kind, &MachineTexts::kind);
    const bool known = texts != std::end(machineTexts);
    if (known && bg) bg->setPreferredSize({304, texts->height});
    const auto counts = [&](int count) { return known ? gameText(texts->grade, {count}) : std::string(); };
    // With 5 low, 3 middle and 2 high the text gets 10, 3 and 2.
    setText(infoTf, known ? gameText(texts->all, {low + middle + high, middle, high}) : "");
    setText(lowInfo, counts(low));
    setText(midIfon, counts(middle));
    setText(highInfo, counts(high));
}
