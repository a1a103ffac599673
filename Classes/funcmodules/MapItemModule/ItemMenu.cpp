/*
 * Builds a menu from the layout of the derived class and ties it to a map item until it is let go.
 */
#include "Classes/funcmodules/MapItemModule/ItemMenu.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/funcmodules/MapItemModule/MapItem.h"
#include "Classes/funcmodules/MapItemModule/image/BaseItemImage.h"

bool ItemMenu::init() {
    if (LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this)) addChild(root);
    return true;
}

engine::Rect ItemMenu::getRect() {
    const Node* root = firstChild();
    const Node* buttons = root ? root->firstChild() : nullptr;
    if (!buttons) return {};
    // The box is in the root's space; it is carried into the menu's, then into the parent's.
    return toParent().apply(root->toParent().apply(buttons->boundingBox()));
}

void ItemMenu::hangOver(MapItem* item) {
    target_ = item;
    setScale(BaseItemImage::steadyScale());
}

void ItemMenu::letGo() {
    target_ = nullptr;
    removeFromParent();
}
