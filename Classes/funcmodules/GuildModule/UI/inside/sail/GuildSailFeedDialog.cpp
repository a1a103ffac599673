/*
 * Shows a text with the name of an explore point, plays a sound of its own and shares a picture of
 * the screen. Callers use showDialog, while sound and sharing are overrides of what ShareDialog
 * declares.
 */
#include "Classes/funcmodules/GuildModule/UI/inside/sail/GuildSailFeedDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/funcmodules/ShareModule/ShareMgr.h"
#include "data/Texts.h"
#include "data/tables/SailConfigData.h"

const LayoutBinding GuildSailFeedDialog::layout{"panelGuildSailHero_layer",
                                                "UI/Panel/panelLevelUp/panelGuildSailHero.ccbi",
                                                {member<&GuildSailFeedDialog::tfInfo>("tfInfo")},
                                                {},
                                                &ShareDialog::layout};

void GuildSailFeedDialog::showDialog(int pointId) {
    constexpr int textHero = 348;
    show(true);
    const auto* point = config<SailConfigData>().getExplorePointConfigByID(static_cast<uint32_t>(pointId));
    // An id that isn't in the table leaves the label as it was; the window is open all the same.
    if (point) tfInfo->setText(gameText(textHero, {point->szName}));
}

void GuildSailFeedDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/FleetHero.mp3");
}

void GuildSailFeedDialog::pressShare() {
    constexpr int feedOfHeroes = 23;
    ShareMgr* const share = ShareMgr::GetInstance();
    // The screen is drawn before show(false), while this window is still open, so the order of
    // these two lines matters.
    share->ShareToFriendCircle(feedOfHeroes, share->DrawScreen(), "");
    show(false);
}
