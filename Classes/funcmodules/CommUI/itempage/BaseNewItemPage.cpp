/*
 * Builds a page from the layout of its derived class and puts one sprite into that layout's
 * holder, which showPicture refills for each item.
 */
#include "Classes/funcmodules/CommUI/itempage/BaseNewItemPage.h"

#include "Classes/framework/UIComponent/LayoutUI.h"
#include "Classes/framework/util/PelkoUtil.h"

const LayoutBinding BaseNewItemPage::layout{
    "",
    "",
    {member<&BaseNewItemPage::infoGroup>("infoGroup"), member<&BaseNewItemPage::tfNumber>("tfNumber")},
    {}};

bool BaseNewItemPage::init() {
    Layer::init();
    _initUI();
    return true;
}

void BaseNewItemPage::_initUI() {
    LayoutUI* root = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (!root) return;
    addChild(root);
    // The base layout binds no holder. Without one from the derived layout there is no sprite, and
    // showPicture returns false.
    if (!pictureHolder) return;
    picture = createPicture();
    pictureHolder->addChild(picture);
}

bool BaseNewItemPage::showPicture(std::string_view path, float maximum) {
    if (!picture) return false;
    const bool isThere = picture->setPicture(path);
    // A page may be reused, so the former item's picture must go.
    if (!isThere) picture->setTexture(nullptr);
    PelkoUtil::fitInto(picture, pictureHolder->contentSize(), maximum);
    return isThere;
}

void BaseNewItemPage::SetInfoGroupVisible(bool visible) {
    setVisible(infoGroup, visible);
}
