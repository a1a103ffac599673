#include "Classes/funcmodules/PlaneModule/UI/QualityUp/PlaneQualityUpDialog.h"

#include <algorithm>

#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "data/Texts.h"
#include "data/tables/PlaneConfigData.h"
#include "engine/ui/ProgressBar.h"

using engine::formatText;
using PelkoProtocol::Plane;

namespace {

void tell(const std::string& text) {
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(text);
}

}  // namespace

// --- A candidate.

using Item = PlaneQualityUpItem;
const LayoutBinding Item::layout{
    "panelAirport_PlaneLevelItemLayer",
    "UI/Airport/panelAirport_PlaneLevelItem.ccbi",
    {member<&Item::tfName>("tfName"), member<&Item::tfLevel_current>("tfLevel_current"),
     member<&Item::tfLevel>("tfLevel"), member<&Item::thumbHolder>("thumbHolder"),
     member<&Item::iconDisabledMask>("iconDisabledMask"), member<&Item::iconSelect>("iconSelect")},
    {}};

void Item::setData(const PlaneQualityData& candidate) {
    const Plane& plane = candidate.plane;
    const int id = static_cast<int>(plane.dwID);
    const VehicleFacts facts = vehicleFacts(id, plane.wLevel);
    if (!picture_) picture_ = VehicleImage::createIn(thumbHolder);
    picture_->show(id, plane.wLevel);
    tfName->setText(facts.name);
    tfLevel_current->setText(facts.letter);
    tfLevel->setText(std::to_string(plane.wLevel));
    iconSelect->setVisible(candidate.isSelected);
    iconDisabledMask->setVisible(!candidate.isReady());
}

using List = PlaneQualityUpTableView;

bool List::init(engine::Size size, engine::Callback<> changed) {
    changed_ = std::move(changed);
    return ListLayer::init(size, {.cell = {150, 100}, .grid = false});
}

void List::setData(std::vector<PlaneQualityData> candidates, int needed) {
    candidates_ = std::move(candidates);
    needed_ = needed;
    reload();
}

std::vector<int> List::selected() const {
    std::vector<int> planes;
    for (const PlaneQualityData& candidate : candidates_) {
        if (candidate.isSelected) planes.push_back(static_cast<int>(candidate.plane.dwIdx));
    }
    return planes;
}

void List::fillCell(engine::TableCell* cell, int row) {
    static_cast<Item*>(cell)->setData(candidates_[static_cast<size_t>(row)]);
}

void List::cellTouched(engine::TableCell*, int row) {
    constexpr int levelNeeded = 527;
    PlaneQualityData& candidate = candidates_[static_cast<size_t>(row)];
    if (!candidate.isSelected && static_cast<int>(selected().size()) >= needed_) return;
    if (!candidate.isReady()) return tell(gameText(levelNeeded, {candidate.neededLevel}));
    candidate.isSelected = !candidate.isSelected;
    refresh();
    changed_();
}

// --- The window.

using Dialog = PlaneQualityUpDialog;
const LayoutBinding Dialog::layout{
    "panelAirport_levelUpLayer",
    "UI/Airport/panelAirport_LevelUp.ccbi",
    {member<&Dialog::thumbHolder_current>("thumbHolder_current"),
     member<&Dialog::thumbHolder_next>("thumbHolder_next"), member<&Dialog::materialHolder>("materialHolder"),
     member<&Dialog::tfLevel_current>("tfLevel_current"), member<&Dialog::tfLevel_next>("tfLevel_next"),
     member<&Dialog::tfPlaneLevel>("tfPlaneLevel"), member<&Dialog::tfShipLevelNext>("tfShipLevelNext"),
     member<&Dialog::tfSelected>("tfSelected"), member<&Dialog::tfDefaultInfo>("tfDefaultInfo"),
     member<&Dialog::barBgNext>("barBgNext"), member<&Dialog::barYellowNext>("barYellowNext"),
     member<&Dialog::defaultGroup>("defaultGroup"), member<&Dialog::btnLevelUp>("btnLevelUp")},
    {button<&Dialog::pressLevelUp>("pressLevelUp"), button<&Dialog::pressInfoTip>("pressInfoTip"),
     button<&Dialog::pressInfoTip2>("pressInfoTip2")},
    &AbstractDialog::layout};

void Dialog::_initUI() {
    AbstractDialog::_initUI();
    picture_ = VehicleImage::createIn(thumbHolder_current);
    nextPicture_ = VehicleImage::createIn(thumbHolder_next);
    bar_ = engine::ProgressBar::replace(barYellowNext, barBgNext);
    list_ = ListLayer::createIn<List>(materialHolder, engine::Callback<>(this, &Dialog::UpdateSelectNum));
}

void Dialog::setData(const Plane& plane) {
    constexpr int conditions = 521;
    plane_ = plane;
    const int id = static_cast<int>(plane.dwID);
    const auto* quality = config<PlaneConfigData>().getQualityCfgByID(id);
    if (!quality) return;
    nextId_ = static_cast<uint32_t>(quality->dwNextID);
    needed_ = quality->dwMaterialNum;
    const VehicleFacts now = vehicleFacts(id, plane.wLevel), next = vehicleFacts(quality->dwNextID, plane.wLevel);
    picture_->show(id, plane.wLevel);
    nextPicture_->show(quality->dwNextID, plane.wLevel);
    tfLevel_current->setText(now.letter);
    tfLevel_next->setText(next.letter);
    tfPlaneLevel->setText(std::to_string(plane.wLevel));
    tfShipLevelNext->setText(std::to_string(plane.wLevel));
    bar_->setPercentage(next.top > 0 ? 100.f * plane.wLevel / static_cast<float>(next.top) : 0);
    tfDefaultInfo->setText(
        gameText(conditions, {needed_, quality->dwMaterialLevel, gradeName(quality->dwMaterialGrade)}));

    auto candidates = PlaneMgr::getInstance()->GetQualityDataByPlaneID(id, static_cast<int>(plane.dwIdx));
    std::erase_if(candidates, [](const PlaneQualityData& candidate) {
        return DisplayStandMgr::GetInstance()->judgeMachineIsInDisplayLib(candidate.plane.dwID,
                                                                          candidate.plane.dwIdx);
    });
    defaultGroup->setVisible(candidates.empty());
    list_->setData(std::move(candidates), needed_);
    UpdateSelectNum();
}

void Dialog::UpdateSelectNum() {
    const int selected = static_cast<int>(list_->selected().size());
    tfSelected->setText(formatText("%d/%d", {selected, needed_}));
    btnLevelUp->setEnabled(needed_ > 0 && selected == needed_);
}

void Dialog::pressLevelUp() {
    constexpr int chooseFirst = 524, areGood = 557, gradeOfGoodOnes = 4;
    const auto send = [plane = plane_.dwIdx, eaten = list_->selected()] {
        PlaneMgr::getInstance()->sendPlaneQualityUpReq(plane, eaten);
    };
    if (needed_ <= 0 || static_cast<int>(list_->selected().size()) != needed_)
        return tell(gameText(chooseFirst, {needed_}));
    if (vehicleGrade(static_cast<int>(plane_.dwID)) < gradeOfGoodOnes) return send();
    MessageBoxMgr::GetInstance()->ShowMessageBoxDialog(gameText(areGood), [send](int result, engine::Object*) {
        if (result == MESSAGE_BOX_OK) send();
    });
}

void Dialog::pressInfoTip(engine::Node* sender, unsigned) {
    showFigures(sender, plane_.dwID);
}

void Dialog::pressInfoTip2(engine::Node* sender, unsigned) {
    if (vehicleGrade(static_cast<int>(nextId_))) showFigures(sender, nextId_);
}

void Dialog::showFigures(engine::Node* sender, uint32_t planeId) {
    PlaneMgr::getInstance()->showPlaneInfoTip(sender->toWorld(engine::Point{}), planeId, plane_.wLevel,
                                              plane_.dwExp);
}

// --- The new plane.

const LayoutBinding PlaneQualityUpEffectDialog::layout{"panelPlaneLevelUpLayer",
                                                       "UI/Panel/panelLevelUp/panelPlaneLevelUp.ccbi",
                                                       {},
                                                       {},
                                                       &VehicleResultDialog::layout};
