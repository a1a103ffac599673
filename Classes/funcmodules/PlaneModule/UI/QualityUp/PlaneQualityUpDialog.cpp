/*
 * Lets the player trade a number of other planes for the next grade of one plane. setData looks up
 * the rule for the plane, shows it beside its successor and fills the list with candidates. A
 * touch in the list flips a candidate's mark and calls back to UpdateSelectNum, which refreshes
 * the count and the button. pressLevelUp then sends the chosen planes, after a question if the
 * plane's grade is high. The marks in the list are the one record of the choice, and the window
 * reads them through selected().
 */
#include "Classes/funcmodules/PlaneModule/UI/QualityUp/PlaneQualityUpDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/PlaneConfigData.h"
#include "engine/ui/ProgressBar.h"

using engine::formatText;
using PelkoProtocol::Plane;

// --- The cell of a plane that may be used up.

const LayoutBinding PlaneQualityUpItem::layout{
    "panelAirport_PlaneLevelItemLayer",
    "UI/Airport/panelAirport_PlaneLevelItem.ccbi",
    {member<&PlaneQualityUpItem::tfName>("tfName"),
     member<&PlaneQualityUpItem::tfLevel_current>("tfLevel_current"),
     member<&PlaneQualityUpItem::tfLevel>("tfLevel"), member<&PlaneQualityUpItem::thumbHolder>("thumbHolder"),
     member<&PlaneQualityUpItem::iconDisabledMask>("iconDisabledMask"),
     member<&PlaneQualityUpItem::iconSelect>("iconSelect"), unusedNode("tfNumber")},
    {}};

void PlaneQualityUpItem::setData(const PlaneQualityData& candidate) {
    const Plane& plane = candidate.plane;
    const int id = static_cast<int>(plane.dwID);
    const VehicleFacts facts = vehicleFacts(id, plane.wLevel);
    // A cell can be filled more than once, so the picture is made on the first filling and only
    // changed afterwards.
    if (!picture_) picture_ = VehicleImage::createIn(thumbHolder);
    picture_->show(id, plane.wLevel);
    tfName->setText(facts.name);
    tfLevel_current->setText(facts.letter);
    tfLevel->setText(std::to_string(plane.wLevel));
    iconSelect->setVisible(candidate.isSelected);
    // The mask covers planes that cannot be used yet; touching one brings up the level it needs.
    iconDisabledMask->setVisible(!candidate.isReady());
}

using List = PlaneQualityUpTableView;

bool List::init(engine::Size size, engine::Callback<> changed) {
    changed_ = std::move(changed);
    return ListLayer::init(size, {.cell = {150, 100}, .grid = false});
}

// The marks arrive inside the candidates, so a new list replaces the old choice as well. changed_
// is not called here, and the caller has to refresh its own count.
void List::setData(std::vector<PlaneQualityData> candidates, int needed) {
    candidates_ = std::move(candidates);
    needed_ = needed;
    reload();
}

std::vector<int> List::selected() const {
    std::vector<int> planes;
    for (const PlaneQualityData& candidate : candidates_) {
        // dwIdx tells one plane from another, while dwID is the kind used for look-ups in the
        // tables. The request needs the former.
        if (candidate.isSelected) planes.push_back(static_cast<int>(candidate.plane.dwIdx));
    }
    return planes;
}

void List::fillCell(engine::TableCell* cell, int row) {
    static_cast<PlaneQualityUpItem*>(cell)->setData(candidates_[static_cast<size_t>(row)]);
}

void List::cellTouched(engine::TableCell*, int row) {
    PlaneQualityData& candidate = candidates_[static_cast<size_t>(row)];
    // A full choice blocks further picks but still lets go of old ones. With needed_ at 2 and two
    // planes marked, a touch on a third does nothing, while a touch on a marked one frees its
    // place.
    if (!candidate.isSelected && static_cast<int>(selected().size()) >= needed_) return;
    if (!candidate.isReady()) return tell(gameText(texts::levelIsNeeded, {candidate.neededLevel}));
    candidate.isSelected = !candidate.isSelected;
    refresh();
    // Called after the mark has changed, because the listener counts the marks anew.
    changed_();
}

// --- The window.

const LayoutBinding PlaneQualityUpDialog::layout{
    "panelAirport_levelUpLayer",
    "UI/Airport/panelAirport_LevelUp.ccbi",
    {member<&PlaneQualityUpDialog::thumbHolder_current>("thumbHolder_current"),
     member<&PlaneQualityUpDialog::thumbHolder_next>("thumbHolder_next"),
     member<&PlaneQualityUpDialog::materialHolder>("materialHolder"),
     member<&PlaneQualityUpDialog::tfLevel_current>("tfLevel_current"),
     member<&PlaneQualityUpDialog::tfLevel_next>("tfLevel_next"),
     member<&PlaneQualityUpDialog::tfPlaneLevel>("tfPlaneLevel"),
     member<&PlaneQualityUpDialog::tfShipLevelNext>("tfShipLevelNext"),
     member<&PlaneQualityUpDialog::tfSelected>("tfSelected"),
     member<&PlaneQualityUpDialog::tfDefaultInfo>("tfDefaultInfo"),
     member<&PlaneQualityUpDialog::barBgNext>("barBgNext"),
     member<&PlaneQualityUpDialog::barYellowNext>("barYellowNext"),
     member<&PlaneQualityUpDialog::defaultGroup>("defaultGroup"),
     member<&PlaneQualityUpDialog::btnLevelUp>("btnLevelUp")},
    {button<&PlaneQualityUpDialog::pressLevelUp>("pressLevelUp"),
     button<&PlaneQualityUpDialog::pressInfoTip>("pressInfoTip"),
     button<&PlaneQualityUpDialog::pressInfoTip2>("pressInfoTip2")},
    &AbstractDialog::layout};

void PlaneQualityUpDialog::_initUI() {
    AbstractDialog::_initUI();
    picture_ = VehicleImage::createIn(thumbHolder_current);
    nextPicture_ = VehicleImage::createIn(thumbHolder_next);
    bar_ = engine::ProgressBar::replace(barYellowNext, barBgNext);
    // The callback ties the list to the window: each accepted touch ends in UpdateSelectNum.
    list_ = ListLayer::createIn<List>(materialHolder,
                                      engine::Callback<>(this, &PlaneQualityUpDialog::UpdateSelectNum));
}

void PlaneQualityUpDialog::setData(const Plane& plane) {
    constexpr int conditions = 521;
    // A copy is kept, since the buttons and hangarChanged need the plane long after this call.
    plane_ = plane;
    const int id = static_cast<int>(plane.dwID);
    const auto* quality = config<PlaneConfigData>().getQualityCfgByID(id);
    if (!quality) return;
    nextId_ = static_cast<uint32_t>(quality->dwNextID);
    needed_ = quality->dwMaterialNum;
    // Both sets of facts use the present level, so the two sides differ by grade alone.
    const VehicleFacts now = vehicleFacts(id, plane.wLevel), next = vehicleFacts(quality->dwNextID, plane.wLevel);
    picture_->show(id, plane.wLevel);
    nextPicture_->show(quality->dwNextID, plane.wLevel);
    tfLevel_current->setText(now.letter);
    tfLevel_next->setText(next.letter);
    tfPlaneLevel->setText(std::to_string(plane.wLevel));
    tfShipLevelNext->setText(std::to_string(plane.wLevel));
    // The bar measures the present level against the top of the next grade. Level 30 with a top of
    // 40 fills 75 percent. A top of 0 gives an empty bar instead of a division by zero.
    bar_->setPercentage(next.top > 0 ? 100.f * plane.wLevel / static_cast<float>(next.top) : 0);
    tfDefaultInfo->setText(
        gameText(conditions, {needed_, quality->dwMaterialLevel, PelkoUtil::gradeName(quality->dwMaterialGrade)}));

    auto candidates = planes()->GetQualityDataByPlaneID(id, static_cast<int>(plane.dwIdx));
    // Planes that are on the display stand are taken out, so they can't be picked and used up.
    std::erase_if(candidates, [](const PlaneQualityData& candidate) {
        return DisplayStandMgr::GetInstance()->judgeMachineIsInDisplayLib(candidate.plane.dwID,
                                                                          candidate.plane.dwIdx);
    });
    // Has to come before the next line, which moves the candidates away.
    defaultGroup->setVisible(candidates.empty());
    list_->setData(std::move(candidates), needed_);
    UpdateSelectNum();
}

void PlaneQualityUpDialog::hangarChanged() {
    // setData would replace the candidates together with their marks, so the list is rebuilt only
    // while nothing is marked.
    if (list_->selected().empty()) setData(plane_);  // else he is choosing
}

void PlaneQualityUpDialog::UpdateSelectNum() {
    const int selected = static_cast<int>(list_->selected().size());
    tfSelected->setText(formatText("%d/%d", {selected, needed_}));
    // The test for needed_ above 0 keeps the button off before a rule is known, when 0 chosen of 0
    // needed would otherwise count as complete. With 2 needed, 1/2 leaves it off and 2/2 turns it
    // on.
    btnLevelUp->setEnabled(needed_ > 0 && selected == needed_);
}

void PlaneQualityUpDialog::pressLevelUp() {
    constexpr int chooseFirst = 524, areGood = 557, gradeOfGoodOnes = 4;
    // Plane and choice are copied at the press. The question may stay open for a while, and what
    // is sent must be what the player was asked about.
    const auto send = [plane = plane_.dwIdx, eaten = list_->selected()] {
        planes()->sendPlaneQualityUpReq(plane, eaten);
    };
    if (needed_ <= 0 || static_cast<int>(list_->selected().size()) != needed_)
        return tell(gameText(chooseFirst, {needed_}));
    // Grades below 4 go out at once; from 4 upwards the player has to confirm first.
    if (vehicleGrade(static_cast<int>(plane_.dwID)) < gradeOfGoodOnes) return send();
    askThen(gameText(areGood), send);
}

void PlaneQualityUpDialog::pressInfoTip(engine::Node* sender, unsigned) {
    showFigures(sender, plane_.dwID);
}

void PlaneQualityUpDialog::pressInfoTip2(engine::Node* sender, unsigned) {
    // A next kind without a grade has no figures to show, which also covers nextId_ while it is
    // still 0.
    if (vehicleGrade(static_cast<int>(nextId_))) showFigures(sender, nextId_);
}

void PlaneQualityUpDialog::showFigures(engine::Node* sender, uint32_t planeId) {
    // The tip is placed at the origin of the pressed node. Level and experience are those of the
    // present plane for either kind, so the next grade is shown as this plane would enter it.
    planes()->showPlaneInfoTip(sender->toWorld(engine::Point{}), planeId, plane_.wLevel, plane_.dwExp);
}

// --- The new plane.

const LayoutBinding PlaneQualityUpEffectDialog::layout{"panelPlaneLevelUpLayer",
                                                       "UI/Panel/panelLevelUp/panelPlaneLevelUp.ccbi",
                                                       {},
                                                       {},
                                                       &VehicleResultDialog::layout};
