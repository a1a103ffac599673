/*
 * Offers the residents who are busy neither at a berth, in the port nor on a tour, and reports the
 * chosen ones when the window closes.
 */
#include "Classes/funcmodules/MoorModule/UI/MoorNpcSelectDialog.h"

#include "Classes/funcmodules/MoorModule/MoorMgr.h"
#include "data/player/DataManager.h"

void MoorNpcSelectDialog::showDialog(const PelkoProtocol::MoorPos& berth, const std::vector<int>& crew) {
    const UserData* user = player();
    std::vector<int> free;
    for (const auto& npc : user->getOwnListNPCInfo()) {
        const int id = npc.iNPCID;
        if (!user->CheckNpcInMoor(id) && !user->CheckNpcInPort(id) && !user->CheckNpcInTour(id))
            free.push_back(id);
    }
    showCrew({.dwShipID = berth.dwShipID, .wShipLevel = berth.wShipLevel}, free, crew);
}

void MoorNpcSelectDialog::_beforeClose() {
    // pressOk merely closes the window, so the choice is handed over here.
    berths()->crewChosen(crew().chosen());
    NpcSelectDialog::_beforeClose();
}
