#include "Classes/funcmodules/SailModule/ShipPartsChoice.h"

#include "Classes/framework/EventDispacher.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/tables/SailConfigData.h"

namespace {

constexpr int shipParts = 1;  // SailMgr::getMaterialType
constexpr int textPoints = 306;

void take(int itemId, int number) {
    SailMgr* ships = SailMgr::getInstance();
    ships->setMaterialID(itemId);
    ships->setMaterialCount(number);
    ships->updateUpgradeDialog();
    EventDispacher::getInstance()->dispatchEvent(
        "EVENT_SAIL_SHIP_MATERIAL_CONFIRM",
        EventTypes::EventNormalData::create(static_cast<int>(DialogType::NumberSelectDialog)));
    ships->showDockPartSelectDialog(false);
}

}  // namespace

QuantityChoice shipPartsChoice(const PelkoProtocol::AcceInfo& parts) {
    const int id = static_cast<int>(parts.dwAcceID);
    QuantityChoice choice{.itemId = id, .count = static_cast<int>(parts.dwCount)};
    const auto* row = config<SailConfigData>().getSailPartInfoByID(parts.dwAcceID);
    if (row && SailMgr::getInstance()->getMaterialType() == shipParts) {
        choice.name = row->szName;
        choice.value = row->iMaterialExp;
        choice.stockTitle = gameText(textPoints);
    }
    choice.take = [id](int number) { take(id, number); };
    return choice;
}
