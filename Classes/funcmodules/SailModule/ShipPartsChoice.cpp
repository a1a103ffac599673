/*
 * Makes the content of a dialog in which the player picks how many units of one ship material to
 * use. The choice carries the item's name, count and value, and a callback that runs once a number
 * is picked.
 */
#include "Classes/funcmodules/SailModule/ShipPartsChoice.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "engine/core/Events.h"

namespace {

// Puts the picked number in the place of the material's own count. The manager gets the material
// before the upgrade dialog is refreshed, so that the dialog can show it.
void take(DockUpgradeMaterial parts, int number) {
    parts.materialCount = number;
    SailMgr* ships = sail();
    ships->setMaterial(parts);
    ships->updateUpgradeDialog();
    fire("EVENT_SAIL_SHIP_MATERIAL_CONFIRM", DialogType::NumberSelectDialog);
    ships->showDockPartSelectDialog(false);
}

}  // namespace

QuantityChoice shipPartsChoice(const DockUpgradeMaterial& parts) {
    // The callback holds its own copy of `parts`, since it runs after this call has returned.
    return {.itemId = parts.materialID,
            .count = parts.materialCount,
            .name = PelkoUtil::getNameByItemID(parts.materialID),
            .value = parts.expPerUnit,
            .stockTitle = gameText(texts::atMost),
            .deed = texts::choose,
            .take = [parts](int number) { take(parts, number); }};
}
