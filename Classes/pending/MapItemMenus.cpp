/*
 * Provides the shared instances of the two item menus and the item tip. Setting their info has no
 * effect, and FunctionMenu reports a default rectangle.
 */
#include "Classes/framework/Singleton.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapItemModule/HelpApproveMenu.h"
#include "Classes/funcmodules/MapItemModule/ItemTip.h"

FunctionMenu* FunctionMenu::getInstance() {
    return singleton<FunctionMenu>();
}
void FunctionMenu::setInfo(MapItem*, int) {}
void FunctionMenu::close() {
    // Closing only takes the menu off its parent; getInstance remains the way to reach it.
    removeFromParent();
}
engine::Rect FunctionMenu::getRect() {
    return {};
}
void FunctionMenu::setMenuBtnEnable(int, bool) {}

HelpApproveMenu* HelpApproveMenu::getInstance() {
    return singleton<HelpApproveMenu>();
}
void HelpApproveMenu::setInfo(MapItem*, bool) {}
void HelpApproveMenu::show(BaseItemImage*) {}

ItemTip* ItemTip::getInstance() {
    return singleton<ItemTip>();
}
