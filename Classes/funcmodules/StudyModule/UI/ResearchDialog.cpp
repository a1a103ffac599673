/*
 * Shows one technology before its research begins: its time, and the notes held and needed in each
 * colour. setData fills the window and keeps a copy of the technology, from which the start button
 * later works out the price. If notes are missing, their worth in gold is added up and the player
 * is asked before the request goes out.
 */
#include "Classes/funcmodules/StudyModule/UI/ResearchDialog.h"

#include <algorithm>

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/StudyModule/StudyMgr.h"
#include "data/Texts.h"
#include "data/tables/GemPriceConfigData.h"

namespace {

// The gold that replaces missing notes of one colour.
int NeedGold(int amount, int itemId) {
    const tagGemPrice_Client* const price = config<GemPriceConfigData>().getGemPriceCfgByID(itemId);
    // With 10 needed, 4 held and a price of 3 this gives 18. A surplus counts as 0, so it can't
    // make another colour cheaper.
    return price ? std::max(amount - PelkoUtil::GetItemNumByID(itemId), 0) * price->iPrice : 0;
}

}  // namespace

const LayoutBinding ResearchDialog::layout{
    "panelResearch",
    "UI/Panel/panelStudy/panelResearch.ccbi",
    {member<&ResearchDialog::StudyIconHolder>("StudyIconHolder"),
     member<&ResearchDialog::TechnologyInfo>("TechnologyInfo"), member<&ResearchDialog::LeftTime>("LeftTime"),
     member<&ResearchDialog::yellowDiaNum>("yellowDiaNum"), member<&ResearchDialog::greenDiaNum>("greenDiaNum"),
     member<&ResearchDialog::RedDiaNum>("RedDiaNum"), member<&ResearchDialog::purpleDiaNum>("purpleDiaNum")},
    {button<&ResearchDialog::OnPressStudy>("pressStartStudy")},
    &AbstractDialog::layout};

void ResearchDialog::setData(const tagSciTech_Client& technology) {
    constexpr int secondsAnHour = 3600;
    technology_ = technology;
    TechnologyInfo->setText(technology.szDesc);
    icon_.show(StudyIconHolder, std::string("icon/") + technology.szIcon);
    LeftTime->setText(PelkoUtil::toHHMMSS(technology.iHours * secondsAnHour));
    // Must follow the order of researchNotes and aiMaterial, as all three are read with the same
    // index. Purple comes before red here, unlike in the layout.
    engine::Label* const labels[] = {yellowDiaNum, greenDiaNum, purpleDiaNum, RedDiaNum};
    for (size_t i = 0; i < researchNotes.size(); ++i) {
        const int held = PelkoUtil::GetItemNumByID(researchNotes[i]), needed = technology.aiMaterial[i];
        labels[i]->setText(engine::formatText("%d/%d", {held, needed}));
        labels[i]->setColour(held < needed ? onDark.lacking : onDark.enough);
    }
}

int ResearchDialog::CheckNeedUseGold() const {
    int gold = 0;
    for (size_t i = 0; i < researchNotes.size(); ++i)
        gold += NeedGold(technology_.aiMaterial[i], researchNotes[i]);
    return gold;
}

void ResearchDialog::OnPressStudy() {
    constexpr int goldMayHelp = 319, question = 539, notesAreMissing = 553;
    const int id = technology_.iID, gold = CheckNeedUseGold();
    // Enough notes of each colour: begins at once, with payFlag 0.
    if (gold <= 0) return StudyMgr::getInstance()->SendResearchMsg(id, 0);
    // A parameter of 0 turns off paying with gold, and the player only learns that notes are
    // missing.
    if (!gameParameter(goldMayHelp)) {
        return tell(notesAreMissing);
    }
    // The id is captured by value, so the answer to the question still means this technology if
    // setData has stored another one meanwhile.
    askThen(gameText(question, {gold}), [id] { study()->SendResearchMsg(id, 1); });
}
