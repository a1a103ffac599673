/*
 * Gives a dialog its share buttons and posts a picture of the screen with a text. Dialogs built on
 * it supply that text and may narrow canShare or pressShare.
 */
#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"

#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

const LayoutBinding ShareDialog::layout{"",
                                        "",
                                        {member<&ShareDialog::btnShareVandry>("btnShareVandry"),
                                         member<&ShareDialog::btnShareCorvey>("btnShareCorvey")},
                                        {button<&ShareDialog::pressShare>("pressShare")},
                                        &AbstractDialog::layout};

void ShareDialog::_beforeShow() {
    const PLATFORM_ID platform = DataManager::getInstance()->platform;
    // Each button belongs to one platform; on any other both stay hidden.
    btnShareVandry->setVisible(platform == PLATFORM_LUMO && canShare());
    btnShareCorvey->setVisible(platform == PLATFORM_SOREL && canShare());
}

void ShareDialog::share() {
    ShareMgr* const platform = ShareMgr::GetInstance();
    platform->ShareToFriendCircle(feed(), platform->DrawScreen(), sharedText());
}

void ShareDialog::pressShare() {
    // Shares before closing, so the screen is drawn while the dialog is still open.
    share();
    show(false);
}
