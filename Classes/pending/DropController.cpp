/*
 * Hands out the one DropController; dropping items and clearing them change nothing.
 */
#include "Classes/funcmodules/MapItemModule/DropController.h"

#include "Classes/framework/Singleton.h"

DropController* DropController::getInstance() {
    return singleton<DropController>();
}
void DropController::dropItems(MapItem*, int) {}
void DropController::clearDropItems() {}
