// Where the arrow stands in the windows of the guild and of the mall.
#include "Classes/funcmodules/GuideModule/questGuide/BaseQuestGuide.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"
#include "Classes/funcmodules/GuildModule/UI/EnrollSailDialog.h"
#include "Classes/funcmodules/GuildModule/UI/GuildDialog.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUI.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopDialog.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"

namespace {

// Asked for at each use, so no pointer to the mall's HUD outlives the call that needs it.
MallMainUI* mallMainUI() {
    return MallMainUIMgr::GetInstance()->GetMallMainUI();
}
MallShopDialog* mallShopDialog() {
    return MallShopMgr::GetInstance()->getMallShopDialogForGuide();
}

}  // namespace

void BaseQuestGuide::ShowArrowOnEnterGuildBtnPos() {
    // The window is fetched once and used for both arguments, so the arrow's node and its place
    // come from the same object.
    GuildDialog* const guild = guilds()->getGuildDialogForGuide();
    pointOrStop(guild, placeOf(guild, &GuildDialog::getEnterBtnPos));
}
void BaseQuestGuide::ShowArrowOnGuildSailBtnPos() {
    GuildMainUI* const hud = guilds()->getMainUI();
    pointOrStop(hud, placeOf(hud, &GuildMainUI::getGuildSailPos));
}
void BaseQuestGuide::ShowArrowOnSignUpBtnPos() {
    // The leading :: reaches the function, which the local variable of the same name hides from
    // its own declaration on.
    EnrollSailDialog* const fleet = ::fleet()->getEnrollDialogForGuide();
    pointOrStop(fleet, placeOf(fleet, &EnrollSailDialog::getEnrollPos));
}

void BaseQuestGuide::ShowArrowOnMallShopBtn() {
    pointOrStop(mallMainUI(), placeOf(mallMainUI(), &MallMainUI::getShopBtnPos));
}
void BaseQuestGuide::ShowArrowOnMeetGuestBtn() {
    constexpr engine::Point nearItsEnd{40, 0};  // the number of customers, a button as well, lies above its middle
    // The offset moves the arrow 40 along x and leaves y alone.
    pointOrStop(mallMainUI(), placeOf(mallMainUI(), &MallMainUI::getMeetGuestBtnPos, nearItsEnd), downLeft);
}
void BaseQuestGuide::ShowArrowOnRestockBtn() {
    pointOrStop(mallMainUI(), placeOf(mallMainUI(), &MallMainUI::getRestockBtnPos), right);
}

// MallShopGuide chooses between this method and ShowArrowOnMallShopShelfPage by its main class: 1
// leads here, 2 to the shelves.
void BaseQuestGuide::ShowArrowOnMallShopGoodPage() {
    pointOrStop(mallShopDialog(), placeOf(mallShopDialog(), &MallShopDialog::getGoodPagePos), left);
}
void BaseQuestGuide::ShowArrowOnMallShopShelfPage() {
    pointOrStop(mallShopDialog(), placeOf(mallShopDialog(), &MallShopDialog::getShelfPagePos), left);
}
void BaseQuestGuide::ShowArrowOnMallShopSecondFirstPage() {
    // This test cannot be left to pointOrStop: its first argument already calls through the
    // window, and arguments are evaluated before the call.
    if (!mallShopDialog()) return StopGuide();
    // The arrow is tied to the list of the second menu, while its place is asked of the window
    // that holds the list.
    pointOrStop(mallShopDialog()->getSecondTableView(),
                placeOf(mallShopDialog(), &MallShopDialog::getSecondMenuFirstPos), up);
}
void BaseQuestGuide::ShowArrowOnMallShopFirstItem() {
    // Needed for the same reason as above, since the list of items is fetched through the window.
    if (!mallShopDialog()) return StopGuide();
    pointOrStop(mallShopDialog()->getItemListTableView(),
                placeOf(mallShopDialog(), &MallShopDialog::getItemListFirstPos), up);
}
