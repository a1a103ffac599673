/*
 * Announces a newly opened mall and offers the news for sharing. Only the mall's id is kept; text
 * and picture are looked up from the config row each time through mall().
 */
#include "Classes/funcmodules/MapItemModule/dialog/MallOpenShareDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/Wording.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/tables/MallConfigData.h"

const LayoutBinding MallOpenShareDialog::layout{
    "panelMallOpenShare_layer",
    "mall/UI/Panel/PanelShareLevelup/panelMallOpenShare.ccbi",
    {member<&MallOpenShareDialog::tfInfo>("tfInfo"), extraMember<&MallOpenShareDialog::picture>("picture")},
    {},
    &ShareDialog::layout};

const tagMall_Client* MallOpenShareDialog::mall() const {
    return config<MallConfigData>().GetMallCfgByID(mallId_);
}

void MallOpenShareDialog::showDialog(uint8_t mallId) {
    constexpr int isOpen = 433;
    mallId_ = mallId;
    // An id without a row opens nothing. sharedText() reads the row unchecked, so it relies on
    // this test.
    if (!mall()) return;
    show(true);
    tfInfo->setText(gameText(isOpen, {inSentence(mall()->szName)}));
    picture->setPicture(sharedText());
}

void MallOpenShareDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/MallOpen.mp3");
}

bool MallOpenShareDialog::canShare() const {
    return gameParameter(parameters::sharing) > 0;
}

// The same path serves as the window's own picture and as what ShareDialog gets to share.
std::string MallOpenShareDialog::sharedText() const {
    return std::string("mall/icon/") + mall()->szPic;
}
