#include "Classes/funcmodules/MapItemModule/DropController.h"

#include "Classes/framework/Singleton.h"

DropController* DropController::getInstance() {
    return singleton<DropController>();
}
void DropController::clearDropItems() {}
void DropController::dropItems(MapItem*, int) {}
