#include "Classes/funcmodules/MoorModule/UI/MoorNpcSelectDialog.h"

#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/SailConfigData.h"

using engine::formatText;

const LayoutBinding MoorNpcSelectDialog::layout{
    "panelPort_crewSelectLayer",
    "UI/Port/panelPort_crewSelect.ccbi",
    {member<&MoorNpcSelectDialog::holder>("holder"), member<&MoorNpcSelectDialog::tfCrewNumber>("tfCrewNumber"),
     member<&MoorNpcSelectDialog::tfShipProfit>("tfShipProfit"),
     member<&MoorNpcSelectDialog::defaultGroup>("defaultGroup")},
    {button<&MoorNpcSelectDialog::pressOk>("pressOk")},
    &AbstractDialog::layout};

void MoorNpcSelectDialog::_initUI() {
    AbstractDialog::_initUI();
    table_ =
        ListLayer::createIn<NpcSelectTable>(holder, engine::Callback<>(this, &MoorNpcSelectDialog::updateDialog));
}

void MoorNpcSelectDialog::showDialog(const PelkoProtocol::MoorPos& berth, const std::vector<int>& crew) {
    const UserData* user = DataManager::getInstance()->getUserData();
    std::vector<int> free;
    for (const auto& npc : user->getOwnListNPCInfo()) {
        const int id = npc.iNPCID;
        if (!user->CheckNpcInMoor(id) && !user->CheckNpcInPort(id) && !user->CheckNpcInTour(id))
            free.push_back(id);
    }
    const auto* row = config<SailConfigData>().getSailShipUpgradeInfo({berth.dwShipID, berth.wShipLevel});
    show(true);
    table_->setCrew(Crew(row ? row->bCrew : 0, free, crew));
    updateDialog();
}

void MoorNpcSelectDialog::updateDialog() {
    constexpr int profitOfOne = 149;
    const Crew& crew = table_->crew();
    defaultGroup->setVisible(crew.candidates().empty());
    tfCrewNumber->setText(formatText("%d/%d", {crew.count(), crew.places()}));
    tfShipProfit->setText(formatText("+%d%%", {gameParameter(profitOfOne) * crew.count()}));
}

void MoorNpcSelectDialog::pressOk() {
    const std::vector<int> crew = table_->crew().chosen();
    show(false);
    MoorMgr::GetInstance()->crewChosen(crew);
}
