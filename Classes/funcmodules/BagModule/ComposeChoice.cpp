#include "Classes/funcmodules/BagModule/ComposeChoice.h"

#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"

QuantityChoice composeChoice(const PelkoProtocol::AcceInfo& buildings) {
    constexpr int textPoints = 306;
    const int id = static_cast<int>(buildings.dwAcceID);
    QuantityChoice choice{
        .itemId = id, .count = static_cast<int>(buildings.dwCount), .stockTitle = gameText(textPoints)};
    if (const auto* row = config<BuildingConfigData>().getBuildingConfigByID(id)) {
        choice.name = row->szName;
        choice.value = row->dwComposeValue;
    }
    choice.take = [id](int number) {
        BagMgr* bag = BagMgr::GetInstance();
        for (const bagInfo& entry : bag->GetAllBagData()) {
            if (entry.buildingId == id) bag->addNumMaterial(entry, number);
        }
    };
    return choice;
}
