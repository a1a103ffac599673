/*
 * Draws the research slots that the study manager holds, and keeps their remaining times running
 * while the window is open. The manager owns the state: a cell reads its slot anew whenever it is
 * filled, and a press on a free one goes back to the manager with the slot's index. A timer
 * refills the list and then asks the manager what is over, so finished research needs no call from
 * outside to be noticed.
 */
#include "Classes/funcmodules/StudyModule/UI/StudyDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/StudyModule/StudyMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/SciTechConfigData.h"

// --- The cell of a slot.

const LayoutBinding StudyItemCell::layout{
    "panelStudy_item",
    "UI/Panel/panelStudy/panelStudy_item.ccbi",
    {member<&StudyItemCell::BtnAddStudy>("BtnAddStudy"), member<&StudyItemCell::NodeStudy>("NodeStudy"),
     member<&StudyItemCell::StudyIconHolder>("StudyIconHolder"), member<&StudyItemCell::StudyTitle>("StudyTitle"),
     member<&StudyItemCell::StudyInfo>("StudyInfo"), member<&StudyItemCell::StudyLeftTime>("StudyLeftTime")},
    {button<&StudyItemCell::OnPressAddStudy>("onPressAddStudy")}};

// A `technologyId` of 0 marks a free slot, which shows the add button alone. Otherwise the other
// node is shown, with the time left less one: 3600 shows as 3599 seconds, and both 1 and 0 show as
// zero.
void StudyItemCell::setData(int index) {
    slot_ = index;
    const ResearchSlot& slot = study()->slots()[static_cast<size_t>(index)];
    BtnAddStudy->setVisible(!slot.technologyId);
    NodeStudy->setVisible(slot.technologyId != 0);
    if (!slot.technologyId) return;
    // A slot runs for a moment after it shows 0, since the second under way isn't shown.
    StudyLeftTime->setText(PelkoUtil::toHHMMSS(std::max(slot.time.left() - 1, 0)));
    // An id that the table doesn't know leaves title, text and icon as they were, while the time
    // above is still set.
    if (const tagSciTech_Client* row = config<SciTechConfigData>().getSciTechCfgByID(slot.technologyId)) {
        StudyTitle->setText(row->szName);
        StudyInfo->setText(row->szDesc);
        icon_.show(StudyIconHolder, std::string("icon/") + row->szIcon);
    }
}

void StudyItemCell::OnPressAddStudy() {
    // The manager gets the slot before the list of technologies is toggled, since that call
    // carries no index.
    study()->chooseSlot(slot_);
    study()->toggleTechnologyDialog(true);
}

bool StudyTableView::init(engine::Size size) {
    // The table view is touched only once the base's `init` has succeeded.
    if (!ListLayer::init(size, {.cell = {310, 396}})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

int StudyTableView::cellCount() {
    return static_cast<int>(study()->slots().size());
}

// --- The window.

const LayoutBinding StudyDialog::layout{
    "panelStudyLayer",
    "UI/Panel/panelStudy/panelStudy.ccbi",
    {member<&StudyDialog::listRect>("listRect"), member<&StudyDialog::YellowNum>("YellowNum"),
     member<&StudyDialog::GreenNum>("GreenNum"), member<&StudyDialog::RedNum>("RedNum"),
     member<&StudyDialog::PurpleNum>("PurpleNum"), member<&StudyDialog::btnHelp>("btnHelp"),
     member<&StudyDialog::tfStudyTips>("tfStudyTips")},
    {},
    &StudyPage::layout};

// 543 is the number of the help text that the page shows when the help button is pressed.
StudyDialog::StudyDialog() : StudyPage(543) {}

void StudyDialog::_initUI() {
    StudyPage::_initUI();
    // `list_` must exist before the first `updateDialog()`, which refreshes it without a check.
    list_ = ListLayer::createIn<StudyTableView>(listRect);
    schedule("tick", {this, &StudyDialog::tick}, 1);
}

void StudyDialog::_beforeShow() {
    constexpr int openResearch = 108;
    StudyPage::_beforeShow();
    // Draws at once, so that the window doesn't show old numbers until the first tick.
    updateDialog();
    quests()->SendFinishCondRequest(openResearch);
}

void StudyDialog::fetch() {
    study()->SendFetchMsg();
}

void StudyDialog::updateDialog() {
    // Purple comes before red here, as in `researchNotes`, though the layout's members are named
    // the other way round.
    showNotes({YellowNum, GreenNum, PurpleNum, RedNum});
    tfStudyTips->setText(gameText(texts::tapTheNotes));
    // Refilling the cells is what makes the times count down.
    list_->refresh();
}

void StudyDialog::tick(float) {
    // The timer isn't stopped when the window is hidden, so this check saves both the redrawing
    // and the question to the manager.
    if (!isShowing()) return;
    updateDialog();
    study()->askWhatIsOver();
}
