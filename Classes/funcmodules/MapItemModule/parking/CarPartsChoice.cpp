/*
 * Describes a stack of parts for the number dialog: what to show, the upper limit and what to do
 * with the chosen number. The caller has to limit dwCount beforehand, as it is offered in full
 * here.
 */
#include "Classes/funcmodules/MapItemModule/parking/CarPartsChoice.h"

#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "data/ConfigMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/tables/ParkingConfigData.h"

QuantityChoice carPartsChoice(const PelkoProtocol::AcceInfo& parts) {
    const int id = static_cast<int>(parts.dwAcceID);
    QuantityChoice choice{.itemId = id,
                          .count = static_cast<int>(parts.dwCount),
                          .stockTitle = gameText(texts::atMost),
                          .deed = texts::choose};
    if (const auto* row = config<ParkingConfigData>().getPartsConfigByID(id)) {
        choice.name = row->szName;
        choice.value = row->dwExp;
    }
    // Runs after this function has returned, so it copies the id and keeps no reference to parts.
    choice.take = [id = parts.dwAcceID](int number) {
        parking()->addToUpgradeDialog({.parts = {.dwAcceID = id, .dwCount = static_cast<uint32_t>(number)}});
    };
    return choice;
}
