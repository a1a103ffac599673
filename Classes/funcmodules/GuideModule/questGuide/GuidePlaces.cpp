// Where the arrow stands in the windows of other modules.
#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradePreviewDialog.h"
#include "Classes/funcmodules/BagModule/UI/BuildingUpgradeSelectedDialog.h"
#include "Classes/funcmodules/BottleModule/BottleMgr.h"
#include "Classes/funcmodules/BottleModule/ui/BottleDialog.h"
#include "Classes/funcmodules/BottleModule/ui/BottleInfoDialog.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendUI.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsDialog.h"
#include "Classes/funcmodules/GuideModule/questGuide/BaseQuestGuide.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/MoodChangeDialog.h"
#include "Classes/funcmodules/PersonalModule/UI/PersonInfoDialog.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/QuestModule/UI/QuestDialog.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "engine/core/Director.h"

using engine::Point;
using engine::Size;

namespace {

constexpr float lowestRow = 45;  // of the HUD's buttons

Size window() {
    return engine::Director::get().winSize();
}
Point middle() {
    return {window().width / 2, window().height / 2};
}
MainUI* townHud() {
    return MainUIMgr::getUI();
}
Point placeOn(Point (MainUI::*place)() const) {
    return townHud() ? (townHud()->*place)() : Point{};
}
// The button itself lies there, too, unless it isn't shown.
Point inLowestRow(Point (MainUI::*place)() const) {
    const Point button = placeOn(place);
    return button == Point{} ? button : Point{button.x, lowestRow};
}

PersonalMgr* people() {
    return PersonalMgr::getInstance();
}
ShopDialog* shop() {
    return ShopMgr::GetInstance()->getShopDialog();
}

}  // namespace

// --- The HUD.

void BaseQuestGuide::closeHudMenus() {
    if (townHud()) townHud()->checkOtherState();
}

void BaseQuestGuide::ShowArrowOnHeadIcon(Point offset) {
    point(townHud(), Point{0, window().height} + offset, up);
}
void BaseQuestGuide::ShowArrowOnFriendBtn() {
    point(townHud(), inLowestRow(&MainUI::getFriendPos), down);
}
void BaseQuestGuide::ShowArrowOnBusinessBtn() {
    point(townHud(), placeOn(&MainUI::getBusinessPos), down);
}
void BaseQuestGuide::ShowArrowOnContractBtn(Point offset) {
    point(townHud(), placeOn(&MainUI::getContractPos) + offset, down);
}
void BaseQuestGuide::ShowArrowOnOtherBtn() {
    point(townHud(), placeOn(&MainUI::getOtherPos), down);
}
void BaseQuestGuide::ShowArrowOnTrafficBtn() {
    point(townHud(), placeOn(&MainUI::getTrafficBtnPos), down);
}
void BaseQuestGuide::ShowArrowOnGarageBtn(Point offset) {
    point(townHud(), placeOn(&MainUI::getGaragePos) + offset, down);
}
void BaseQuestGuide::ShowArrowOnBuildUpgradeBtn(Point offset) {
    point(townHud(), placeOn(&MainUI::getBuildUpgradePos) + offset, down);
}
void BaseQuestGuide::ShowArrowOnShopBtn() {
    point(townHud(), inLowestRow(&MainUI::getShopPos), down);
}
void BaseQuestGuide::ShowArrowOnMallBtn() {
    pointOrStop(townHud(), inLowestRow(&MainUI::getMallBtnPos));
}
void BaseQuestGuide::ShowArrowOnSailBtn() {
    pointOrStop(townHud(), inLowestRow(&MainUI::getSailPos));
}
void BaseQuestGuide::ShowArrowOnExchangeBtn() {
    pointOrStop(townHud(), inLowestRow(&MainUI::getExchangePos));
}
void BaseQuestGuide::ShowArrowOnGuildBtnPos() {
    pointOrStop(townHud(), placeOn(&MainUI::getGuildBtnPos), right);
}
void BaseQuestGuide::ShowArrowOnChatBtn(Point place, Direction direction) {
    engine::Node* const tips = LayerManager::getInstance()->getTipLayer();
    tips ? point(tips, place, direction) : StopGuide();
}

// --- Quests.

void BaseQuestGuide::ShowArrowOnQuestList() {
    constexpr Point firstIcon{45, -100};
    constexpr int beside = 1;
    QuestUI* const column = QuestMgr::GetInstance()->getQuestUI();
    if (column) point(column, firstIcon + Point{0, column->getTableSize().height}, up, beside);
}
void BaseQuestGuide::ShowArrowOnQuestDialog(Point offset) {
    point(QuestMgr::GetInstance()->getQuestDialog(), middle() + offset, down);
}

// --- The player and others.

void BaseQuestGuide::ShowArrowOnUserInfoDialog(Point offset) {
    point(people()->getPersonalInfoDialog(), Point{window().width, 0} + offset, down);
}
void BaseQuestGuide::showArrowOnUserDescribtion() {
    PersonInfoDialog* const profile = people()->getPersonalInfoDialog();
    if (!profile) return _StopArrowAni();
    const Size size = profile->getDescribtionSize();
    point(profile, profile->getDescribtionPos() + Point{size.width / 2, size.height / 2}, down);
}
void BaseQuestGuide::ShowArrowOnMoodChangeDialog() {
    MoodChangeDialog* const mood = people()->getMoodChangeDialog();
    if (!mood) return _StopArrowAni();
    point(mood, mood->getInputAreaPos() + Point{static_cast<float>(mood->getInputAreaLength() / 2), 0}, up);
}
void BaseQuestGuide::ShowArrowOnMoodChangeConfirmBtn() {
    constexpr int sendButton = 100;  // to the right of the text
    MoodChangeDialog* const mood = people()->getMoodChangeDialog();
    if (!mood) return _StopArrowAni();
    point(mood, mood->getInputAreaPos() + Point{static_cast<float>(mood->getInputAreaLength() + sendButton), 0},
          up);
}
void BaseQuestGuide::ShowArrowOnFriendDialog(Point offset) {
    point(FriendsMgr::GetInstance()->getFriendsDialog(), offset, down);
}
void BaseQuestGuide::ShowArrowOnGoHomeBtn() {
    FriendUI* const visit = FriendsMgr::GetInstance()->GetFriendUI();
    point(visit, visit->getHomeBtnPos(), down);
}
void BaseQuestGuide::ShowArrowOnBottleGetOneBtn(Point offset) {
    BottleDialog* const bottles = BottleMgr::GetInstance()->getBottleDialog();
    point(bottles, (bottles ? bottles->GetOnBtnPos() : Point{}) + offset, down);
}
void BaseQuestGuide::ShowArrowOnBottleInfoAddBtn(Point offset) {
    BottleInfoDialog* const card = BottleMgr::GetInstance()->getBottleInfoDialog();
    point(card, (card ? card->GetAddButtonPos() : Point{}) + offset, down);
}

// --- Work.

void BaseQuestGuide::ShowArrowOnContractDialog(Point offset) {
    point(ContractMgr::getInstance()->getContractDialog(), middle() + offset, down);
}
void BaseQuestGuide::ShowArrowOnMapExpandPage() {
    point(shop(), shop()->getMapExpandPagePos(), down);
}
void BaseQuestGuide::ShowArrowOnPlantingPage() {
    point(shop(), shop()->getPlantingPagePos(), down);
}
void BaseQuestGuide::ShowArrowOnShopDlg(Point place) {
    point(shop(), place, down);
}
void BaseQuestGuide::ShowArrowOnBuildingUpgradeSelectedDialog(int buildingId) {
    auto* const choice = BagMgr::GetInstance()->GetBuildUpgradeSelectedDialog();
    if (choice) point(choice, choice->GetSelectedBuildingPos(buildingId), down);
}
void BaseQuestGuide::ShowArrowOnChooseMaterialUpgradeBtn() {
    auto* const preview = BagMgr::GetInstance()->GetBuildingUpgradePreviewDialog();
    if (preview) point(preview, preview->GetChooseMaterialBtnPos(), down);
}
