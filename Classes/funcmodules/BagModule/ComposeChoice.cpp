#include "Classes/funcmodules/BagModule/ComposeChoice.h"

#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"

QuantityChoice composeChoice(const bagInfo& entry, int count) {
    constexpr int textPoints = 306;
    const auto& buildings = config<BuildingConfigData>();
    QuantityChoice choice{.itemId = entry.buildingId, .count = count, .stockTitle = gameText(textPoints)};
    if (const auto* row = buildings.getBuildingConfigByID(entry.buildingId)) {
        choice.name = row->szName;
        choice.value = buildings.getMaterialExp(entry.buildingId, entry.level);
    }
    choice.take = [entry](int number) { BagMgr::GetInstance()->addNumMaterial(entry, number); };
    return choice;
}
