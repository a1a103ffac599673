/*
 * Shows an item's icon on a page and picks a character's picture by its id.
 */
#include "Classes/funcmodules/CommUI/itempage/NewItemPage.h"
#include "Classes/funcmodules/CommUI/widgets/UINpc.h"

void NewItemPage::SetData(int itemId, int) {
    // The size is set before the icon is shown, so the icon is given a parent with its final size.
    setContentSize({260, 200});
    icon_.show(this, itemId);
}
void NewItemPage::SetInfoGroupVisible(bool) {}

void UINpc::setNpcId(int id) {
    // The id becomes part of the file name: 12 gives Npc/12.png.
    setPicture("Npc/" + std::to_string(id) + ".png");
}
void UINpc::startTalk() {}
void UINpc::startBlink() {}
