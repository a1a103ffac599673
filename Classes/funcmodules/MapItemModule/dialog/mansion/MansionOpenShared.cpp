/*
 * Puts up the window that marks one of two mansion levels set in the game's parameters, and hands
 * a picture of the screen to the share manager. The static isFor tests a level before any window
 * exists. showDialog compares the player's current level with the same two parameters to choose
 * the picture, so the two methods must be changed together. Pressing share sends the picture and
 * then closes the window.
 */
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionOpenShared.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/MapItemModule/dialog/mansion/MansionPage.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

const LayoutBinding MansionOpenShared::layout{"panelOffice_openLayer",
                                              "UI/Panel/panelOffice/panelMallOpenShare.ccbi",
                                              {member<&MansionOpenShared::btnShareVandry>("btnShareVandry"),
                                               member<&MansionOpenShared::btnShareCorvey>("btnShareCorvey"),
                                               member<&MansionOpenShared::tf_open_title>("tf_open_title"),
                                               member<&MansionOpenShared::img_new_desc>("img_new_desc"),
                                               member<&MansionOpenShared::img_skin_desc>("img_skin_desc")},
                                              {button<&MansionOpenShared::_onPressShare>("pressShare")},
                                              &AbstractDialog::layout};

bool MansionOpenShared::isFor(int mansionLevel) {
    return mansionLevel == gameParameter(parameters::buildingCardLevel) ||
           mansionLevel == gameParameter(parameters::mansionSkinLevel);
}

void MansionOpenShared::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/MallOpen.mp3");
}

void MansionOpenShared::showDialog() {
    constexpr int title = 591;
    show(true);
    const DataManager& data = *DataManager::getInstance();
    const bool canShare = gameParameter(parameters::sharing) > 0;
    // At most one of the two share buttons shows, because the player is on one platform. On any
    // other platform, or with the sharing parameter at 0 or below, both stay hidden and the window
    // only brings its news.
    btnShareVandry->setVisible(canShare && data.platform == PelkoProtocol::PLATFORM_LUMO);
    btnShareCorvey->setVisible(canShare && data.platform == PelkoProtocol::PLATFORM_SOREL);
    tf_open_title->setText(gameText(title));
    const int level = DataManager::getInstance()->getCityData()->getMansionLevel();
    img_new_desc->setVisible(level == gameParameter(parameters::buildingCardLevel));
    img_skin_desc->setVisible(level == gameParameter(parameters::mansionSkinLevel));
}

void MansionOpenShared::_onPressShare() {
    constexpr int feed = 10;
    ShareMgr* const share = ShareMgr::GetInstance();
    // The screen is drawn while the window is still up, so closing must stay after this call.
    share->ShareToFriendCircle(feed, share->DrawScreen(), "");
    show(false);
}
