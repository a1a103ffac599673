/*
 * Lets a plane learn from parts or other planes, and shows what it yields now and at another
 * level. SetPlaneData keeps a copy of the plane and starts the display. The chosen material isn't
 * kept here but in the plane manager, where food() reads it for the display and feed() for the
 * request. feed() changes nothing itself; the new level arrives through updateWithUpgradeExp.
 */
#include "Classes/funcmodules/PlaneModule/UI/LevelUp/PlaneLevelUpDialog.h"

#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneFood.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "rules/PlaneEarnings.h"

using PelkoProtocol::Plane;

const LayoutBinding PlaneLevelUpDialog::layout{
    "panelAirport_UpgradeLevel",
    "UI/Airport/panelAirport_Upgrade.ccbi",
    {member<&PlaneLevelUpDialog::tfPropOr>("tfPropOr"), member<&PlaneLevelUpDialog::tfStrengthOr>("tfStrengthOr"),
     member<&PlaneLevelUpDialog::tfFightOr>("tfFightOr"), member<&PlaneLevelUpDialog::tfCultureOr>("tfCultureOr"),
     member<&PlaneLevelUpDialog::tfLuckyOr>("tfLuckyOr"), member<&PlaneLevelUpDialog::tfPropNext>("tfPropNext"),
     member<&PlaneLevelUpDialog::tfStrengthNext>("tfStrengthNext"),
     member<&PlaneLevelUpDialog::tfFightNext>("tfFightNext"),
     member<&PlaneLevelUpDialog::tfCultureNext>("tfCultureNext"),
     member<&PlaneLevelUpDialog::tfLuckyNext>("tfLuckyNext")},
    {},
    &VehicleUpgradeDialog::layout};

void PlaneLevelUpDialog::SetPlaneData(const Plane& plane) {
    plane_ = plane;
    const int id = static_cast<int>(plane.dwID);
    const auto* quality = config<PlaneConfigData>().getQualityCfgByID(id);
    // The last argument tells whether there is a next quality; it is false as well for a plane
    // without configuration.
    showVehicle(id, {plane.wLevel, plane.dwExp}, quality && quality->dwNextID);
}

void PlaneLevelUpDialog::_afterClose() {
    // The choice outlives the dialog unless it is cleared, and would then be offered to the next
    // plane.
    planes()->ClearSelectData();
    plane_ = {};
    VehicleUpgradeDialog::_afterClose();
}

void PlaneLevelUpDialog::updateWithUpgradeExp(const Plane& plane) {
    // News of another plane must not overwrite the one shown.
    if (plane.dwIdx != plane_.dwIdx) return;
    // Compared before plane_ is replaced, or the old level would be lost. Experience that doesn't
    // change the level only refreshes the display.
    if (plane.wLevel != plane_.wLevel)
        planes()->showPlaneLevelUpEffectDialog(static_cast<int>(plane.dwID), plane.wLevel);
    plane_ = plane;
    fill({plane.wLevel, plane.dwExp});
}

// Shows what the plane earns in one stay on an apron.
void PlaneLevelUpDialog::showFigures(int level, bool isNext) {
    const int id = static_cast<int>(plane_.dwID);
    const PlaneEarnings earned = planeEarningsOfStay(id, level, config<PlaneConfigData>());
    const std::tuple<engine::Label*, engine::Label*, int> figures[] = {
        {tfPropOr, tfPropNext, vehicleFacts(id, level).prosperity},
        {tfStrengthOr, tfStrengthNext, earned.gold},
        {tfFightOr, tfFightNext, earned.experience},
        {tfCultureOr, tfCultureNext, earned.hearts},
        {tfLuckyOr, tfLuckyNext, earned.silver}};
    for (const auto& [now, next, figure] : figures) (isNext ? next : now)->setText(std::to_string(figure));
}

// --- The parts and planes from which it learns.

VehicleFood PlaneLevelUpDialog::food() const {
    const PlaneMaterial& chosen = planes()->material();
    PlaneData data{.kind = chosen.kind, .part = {.dwPlanePartID = static_cast<uint32_t>(chosen.itemId)}};
    if (chosen.kind == PLANE_SELECT_PLANE) {
        const Plane* plane = planes()->GetMyHangarDataByPlaneIndex(chosen.planeIndex);
        // The chosen plane may no longer be in the hangar; then there is no food to show.
        if (!plane) return {};
        data.plane = *plane;
    }
    const PlaneFood one = planeFood(data);
    // planeFood values one piece, so its figures are multiplied by the count. They are widened
    // first: 2,000,000 times 2,000 is 4 billion, too much for a signed 32-bit number.
    return {.itemId = chosen.itemId,
            .count = chosen.count,
            .experience = int64_t{one.experience} * chosen.count,
            .gold = int64_t{one.gold} * chosen.count};
}

void PlaneLevelUpDialog::chooseFood() {
    planes()->showPlaneSelectDialog(0, true);
}

void PlaneLevelUpDialog::feed() {
    enum { chooseFirst = 525, isBetter = 562 };
    constexpr int gradeOfGoodOnes = 4;
    // A copy, unlike in food(), because the request may go out only after a question, and must
    // name what was chosen when the button was pressed.
    const PlaneMaterial chosen = planes()->material();
    if (!chosen.count) return tell(chooseFirst);

    const auto send = [chosen, plane = plane_.dwIdx] {
        const bool isPart = chosen.kind == PLANE_SELECT_PART;
        // Count and item id are filled in for parts only; with a plane as food both are 0 and its
        // index tells which one.
        planes()->sendPlaneLevelUp(plane, static_cast<uint32_t>(chosen.planeIndex), isPart ? chosen.count : 0,
                                   isPart ? chosen.itemId : 0);
    };
    if (chosen.kind == PLANE_SELECT_PART) return send();
    const int grade = vehicleGrade(chosen.itemId);
    // For a plane of grade 2, food of grade 2 goes at once, grade 3 needs the player's consent,
    // and grade 4 is refused. The refusal comes first, so it holds even if the learning plane has
    // grade 4 itself.
    if (grade >= gradeOfGoodOnes) return tell(texts::farTooGood);
    if (grade <= vehicleGrade(static_cast<int>(plane_.dwID))) return send();
    askThen(gameText(isBetter), send);
}

void PlaneLevelUpDialog::rise() {
    if (stands()->mustComeOffFirst(plane_.dwID, plane_.dwIdx)) return;
    // Must come before show(false), since _afterClose empties plane_.
    planes()->showPlaneQualityDialog(plane_);
    show(false);
}

// Adds no members or buttons of its own; those come from the layout of VehicleResultDialog.
const LayoutBinding PlaneLevelUpEffectDialog::layout{"panelPlaneUpgradeLayer",
                                                     "UI/Panel/panelLevelUp/panelPlaneUpgrade.ccbi",
                                                     {},
                                                     {},
                                                     &VehicleResultDialog::layout};
