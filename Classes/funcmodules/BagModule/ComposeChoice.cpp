/*
 * Turns a bag entry into the data for the number window: what to show, how many at most, and what
 * to do with the answer.
 */
#include "Classes/funcmodules/BagModule/ComposeChoice.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/BuildingConfigData.h"

QuantityChoice composeChoice(const bagInfo& entry, int count) {
    const auto& buildings = config<BuildingConfigData>();
    QuantityChoice choice{
        .itemId = entry.buildingId, .count = count, .stockTitle = gameText(texts::atMost), .deed = texts::choose};
    // Without a row in the table the name, picture and value keep their defaults, but the choice
    // still works.
    if (const auto* row = buildings.getBuildingConfigByID(entry.buildingId)) {
        choice.name = row->szName;
        choice.picture = PelkoUtil::getMapItemIconPath(entry.buildingId, entry.level);
        choice.value = buildings.getMaterialExp(entry.buildingId, entry.level);
    }
    // Captures the entry by value, because the player answers after this function has returned.
    choice.take = [entry](int number) { BagMgr::GetInstance()->addNumMaterial(entry, number); };
    return choice;
}
