/*
 * Builds the layout that a derived bar names, moves it in and out, and chooses between the two
 * view buttons.
 */
#include "Classes/funcmodules/EditorModule/EditBar.h"

#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

const LayoutBinding EditBar::layout{
    "", "", {member<&EditBar::btnFlat>("btnFlat"), member<&EditBar::btnNormal>("btnNormal")}, {}};

bool EditBar::init() {
    if (!Layer::init()) return false;
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (layoutRoot_) addChild(layoutRoot_);
    return true;
}

void EditBar::comeIn() {
    setVisible(true);
    if (layoutRoot_) layoutRoot_->run("in");
}
void EditBar::goOut() {
    // `hide` is handed over as the callback of "out", so the bar stays visible while it moves.
    if (visible() && layoutRoot_) layoutRoot_->run("out", {this, &EditBar::hide});
}

void EditBar::showViewButtons(bool isFlat) {
    btnFlat->setVisible(!isFlat);
    btnNormal->setVisible(isFlat);
}

bool EditBar::knowsFlatView() {
    constexpr int flatViewLevel = 27;
    // 27 is the number of the game parameter that holds the level, not the level itself.
    return DataManager::getInstance()->getUserData()->getCurLevel() >= gameParameter(flatViewLevel);
}
