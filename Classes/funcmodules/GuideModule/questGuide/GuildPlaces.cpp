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
    pointOrStop(guild, guild ? guild->getEnterBtnPos() : Point{});
}
void BaseQuestGuide::ShowArrowOnGuildSailBtnPos() {
    GuildMainUI* const hud = GuildMgr::GetInstance()->getMainUI();
    pointOrStop(hud, hud ? hud->getGuildSailPos() : Point{});
}
void BaseQuestGuide::ShowArrowOnSignUpBtnPos() {
    EnrollSailDialog* const fleet = GuildSailMgr::getInstance()->getEnrollDialogForGuide();
    pointOrStop(fleet, fleet ? fleet->getEnrollPos() : Point{});
}

void BaseQuestGuide::ShowArrowOnMallShopBtn() {
    pointOrStop(mallHud(), mallHud() ? mallHud()->getShopBtnPos() : Point{});
}
void BaseQuestGuide::ShowArrowOnMeetGuestBtn() {
    pointOrStop(mallHud(), mallHud() ? mallHud()->getMeetGuestBtnPos() : Point{});
}
void BaseQuestGuide::ShowArrowOnRestockBtn() {
    pointOrStop(mallHud(), mallHud() ? mallHud()->getRestockBtnPos() : Point{}, right);
}

void BaseQuestGuide::ShowArrowOnMallShopGoodPage() {
    pointOrStop(mallShop(), mallShop() ? mallShop()->getGoodPagePos() : Point{});
}
void BaseQuestGuide::ShowArrowOnMallShopShelfPage() {
    pointOrStop(mallShop(), mallShop() ? mallShop()->getShelfPagePos() : Point{});
}
void BaseQuestGuide::ShowArrowOnMallShopSecondFirstPage() {
    if (!mallShop()) return StopGuide();
    pointOrStop(mallShop()->getSecondTableView(), mallShop()->getSecondMenuFirstPos(), up);
}
void BaseQuestGuide::ShowArrowOnMallShopFirstItem() {
    if (!mallShop()) return StopGuide();
    pointOrStop(mallShop()->getItemListTableView(), mallShop()->getItemListFirstPos(), up);
}
