#include "Classes/funcmodules/EditorModule/EditBar.h"

#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

const LayoutBinding EditBar::layout{
    "",
    "",
    {member<&EditBar::btnFlat>("btnFlat"), member<&EditBar::btnNormal>("btnNormal")},
    {callFunction<&EditBar::onQuitAniEnd>("quitAniEnd")}};

bool EditBar::init() {
    if (!Layer::init()) return false;
    layoutRoot_ = LayoutUiUtil::CreateLayoutSkin(layoutBinding(), this);
    if (layoutRoot_) addChild(layoutRoot_);
    return true;
}

void EditBar::run(std::string_view timeline) {
    if (timeline == "in") setVisible(true);
    if (!visible()) return;  // it has gone already
    if (layoutRoot_) layoutRoot_->run(timeline);
}

void EditBar::showViewButtons(bool isFlat) {
    showIf(btnFlat, !isFlat);
    showIf(btnNormal, isFlat);
}

bool EditBar::knowsFlatView() {
    return DataManager::getInstance()->getUserData()->getCurLevel() >= gameParameter(27);
}
