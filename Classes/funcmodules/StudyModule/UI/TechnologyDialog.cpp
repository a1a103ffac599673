/*
 * Lists the technologies that can still be chosen and leads from one of them to the research
 * window. The dialog goes through the configuration table, leaves out what the study manager
 * reports as under research, and gives copies of the other rows to the list. Each cell keeps its
 * own row, so a press can hand the whole record on without another look into the table.
 */
#include "Classes/funcmodules/StudyModule/UI/TechnologyDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/StudyModule/StudyMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/SciTechConfigData.h"

// --- The cell of a technology.

const LayoutBinding TechnologyItemCell::layout{
    "panelTechnology_item",
    "UI/Panel/panelStudy/panelTechnology_item.ccbi",
    {member<&TechnologyItemCell::BtnStudy>("BtnStudy"), member<&TechnologyItemCell::StudyTitle>("StudyTitle"),
     member<&TechnologyItemCell::StudyInfo>("StudyInfo"), member<&TechnologyItemCell::LeftTime>("LeftTime"),
     member<&TechnologyItemCell::StudyIconHolder>("StudyIconHolder"),
     member<&TechnologyItemCell::YellowNum>("YellowNum"), member<&TechnologyItemCell::GreenNum>("GreenNum"),
     member<&TechnologyItemCell::RedNum>("RedNum"), member<&TechnologyItemCell::PurpleNum>("PurpleNum")},
    {button<&TechnologyItemCell::OnPressStudy>("pressStudy")}};

void TechnologyItemCell::setData(const tagSciTech_Client& technology) {
    constexpr int secondsAnHour = 3600;
    technology_ = technology;
    StudyTitle->setText(technology.szName);
    StudyInfo->setText(technology.szDesc);
    icon_.show(StudyIconHolder, std::string("icon/") + technology.szIcon);
    // The table has whole hours and the formatter takes seconds: 8 hours become 28800.
    LeftTime->setText(PelkoUtil::toHHMMSS(technology.iHours * secondsAnHour));
    // `aiMaterial` is read in the order yellow, green, purple, red. Swapping the last two labels
    // would show the needs under the wrong colours.
    engine::Label* const needs[] = {YellowNum, GreenNum, PurpleNum, RedNum};
    for (size_t i = 0; i < std::size(needs); ++i) needs[i]->setText(std::to_string(technology.aiMaterial[i]));
}

void TechnologyItemCell::OnPressStudy() {
    // The research window is toggled first and gets its technology after that; keep the two calls
    // in this order.
    study()->toggleResearchDialog(true);
    study()->setData(technology_);
}

// --- The window.

const LayoutBinding TechnologyDialog::layout{
    "panelTechnologyLayer",
    "UI/Panel/panelStudy/panelTechnology.ccbi",
    {member<&TechnologyDialog::listRect>("listRect"), member<&TechnologyDialog::yellowDiaNum>("yellowDiaNum"),
     member<&TechnologyDialog::greenDiaNum>("greenDiaNum"), member<&TechnologyDialog::RedDiaNum>("RedDiaNum"),
     member<&TechnologyDialog::purpleDiaNum>("purpleDiaNum"), member<&TechnologyDialog::tfTechTips>("tfTechTips")},
    {},
    &StudyPage::layout};

// 542 is the number of this window's help text.
TechnologyDialog::TechnologyDialog() : StudyPage(542) {}

void TechnologyDialog::_initUI() {
    StudyPage::_initUI();
    list_ = ListLayer::createIn<TechnologyTableView>(listRect);
    // Comes last, since it hands its rows to the list created just above.
    _resetDialog();
}

// Builds everything anew: the counts of the notes, the hint and the list. It has to run again
// after research starts or ends, because the list doesn't follow the manager by itself.
void TechnologyDialog::_resetDialog() {
    showNotes({yellowDiaNum, greenDiaNum, purpleDiaNum, RedDiaNum});
    tfTechTips->setText(gameText(texts::tapTheNotes));
    const auto& table = config<SciTechConfigData>();
    std::vector<tagSciTech_Client> open;
    // `i` is a position in the table, not a technology's id; the id is read from the row. With 10
    // rows and 2 of them under research, 8 are listed.
    for (int i = 0; i < table.getSciTechNum(); ++i) {
        const tagSciTech_Client& row = *table.getSciTechCfgByIdx(i);
        if (!study()->isUnderResearch(row.iID)) open.push_back(row);
    }
    list_->setData(std::move(open));
}
