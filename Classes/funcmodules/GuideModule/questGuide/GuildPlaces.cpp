// The same in the guild and in the mall.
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

MallMainUI* mallHud() {
    return MallMainUIMgr::GetInstance()->GetMallMainUI();
}
MallShopDialog* mallShop() {
    return MallShopMgr::GetInstance()->getMallShopDialogForGuide();
}

}  // namespace

void BaseQuestGuide::ShowArrowOnEnterGuildBtnPos() {
    GuildDialog* const guild = GuildMgr::GetInstance()->getGuildDialogForGuide();
    pointOrStop(guild, placeOf(guild, &GuildDialog::getEnterBtnPos));
}
void BaseQuestGuide::ShowArrowOnGuildSailBtnPos() {
    GuildMainUI* const hud = GuildMgr::GetInstance()->getMainUI();
    pointOrStop(hud, placeOf(hud, &GuildMainUI::getGuildSailPos));
}
void BaseQuestGuide::ShowArrowOnSignUpBtnPos() {
    EnrollSailDialog* const fleet = GuildSailMgr::getInstance()->getEnrollDialogForGuide();
    pointOrStop(fleet, placeOf(fleet, &EnrollSailDialog::getEnrollPos));
}

void BaseQuestGuide::ShowArrowOnMallShopBtn() {
    pointOrStop(mallHud(), placeOf(mallHud(), &MallMainUI::getShopBtnPos));
}
void BaseQuestGuide::ShowArrowOnMeetGuestBtn() {
    pointOrStop(mallHud(), placeOf(mallHud(), &MallMainUI::getMeetGuestBtnPos));
}
void BaseQuestGuide::ShowArrowOnRestockBtn() {
    pointOrStop(mallHud(), placeOf(mallHud(), &MallMainUI::getRestockBtnPos), right);
}

void BaseQuestGuide::ShowArrowOnMallShopGoodPage() {
    pointOrStop(mallShop(), placeOf(mallShop(), &MallShopDialog::getGoodPagePos));
}
void BaseQuestGuide::ShowArrowOnMallShopShelfPage() {
    pointOrStop(mallShop(), placeOf(mallShop(), &MallShopDialog::getShelfPagePos));
}
void BaseQuestGuide::ShowArrowOnMallShopSecondFirstPage() {
    if (!mallShop()) return StopGuide();
    pointOrStop(mallShop()->getSecondTableView(), placeOf(mallShop(), &MallShopDialog::getSecondMenuFirstPos), up);
}
void BaseQuestGuide::ShowArrowOnMallShopFirstItem() {
    if (!mallShop()) return StopGuide();
    pointOrStop(mallShop()->getItemListTableView(), placeOf(mallShop(), &MallShopDialog::getItemListFirstPos), up);
}
