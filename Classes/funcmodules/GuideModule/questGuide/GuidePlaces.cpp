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

// The HUD is asked for anew at each use, so no pointer to it is kept here from one step to the
// next. It can be null: closeHudMenus and ShowArrowOnOtherBtn test it before they call through it.
MainUI* townHud() {
    return MainUIMgr::getUI();
}
// Asked for at each use as well. ShowArrowOnMapExpandPage and ShowArrowOnPlantingPage take it once
// as the window to point in and once more for placeOf.
ShopDialog* shopDialog() {
    return ShopMgr::GetInstance()->getShopDialog();
}

}  // namespace

// --- The HUD.

void BaseQuestGuide::closeHudMenus() {
    // Without a HUD there is nothing to close, and the step that called goes on to its arrow.
    if (townHud()) townHud()->closeMenus();
}

// The direction comes from the caller together with the part: the town's guides pass upLeft for
// avatarHolder and up for prosperity.
void BaseQuestGuide::ShowArrowOnHeadIcon(Part part, Direction direction) {
    pointAtPart(townHud(), part, direction);
}
void BaseQuestGuide::ShowArrowOnFriendBtn() {
    point(townHud(), placeOf(townHud(), &MainUI::getFriendPos), down);
}
void BaseQuestGuide::ShowArrowOnBusinessBtn() {
    point(townHud(), placeOf(townHud(), &MainUI::getBusinessPos), down);
}
void BaseQuestGuide::ShowArrowOnContractBtn() {
    point(townHud(), placeOf(townHud(), &MainUI::getContractPos), down);
}
void BaseQuestGuide::ShowArrowOnOtherBtn() {
    // It stands in a corner. The arrow comes out of the middle.
    const bool isLeft = townHud() && townHud()->getOtherPos().x < engine::Director::get().winSize().width / 2;
    // With a window 960 wide the middle is 480: a button at x = 100 gets downLeft, one at x = 900
    // gets downRight. The test is strict, so a button at exactly 480 gets downRight too, and so
    // does the case without a HUD, where isLeft stays false.
    point(townHud(), placeOf(townHud(), &MainUI::getOtherPos), isLeft ? downLeft : downRight);
}
void BaseQuestGuide::ShowArrowOnTrafficBtn() {
    point(townHud(), placeOf(townHud(), &MainUI::getTrafficBtnPos), down);
}
void BaseQuestGuide::ShowArrowOnGarageBtn() {
    point(townHud(), placeOf(townHud(), &MainUI::getGaragePos), downLeft);
}
void BaseQuestGuide::ShowArrowOnBuildUpgradeBtn() {
    point(townHud(), placeOf(townHud(), &MainUI::getBuildUpgradePos), down);
}
void BaseQuestGuide::ShowArrowOnShopBtn() {
    point(townHud(), placeOf(townHud(), &MainUI::getShopPos), downRight);
}
void BaseQuestGuide::ShowArrowOnMallBtn() {
    pointOrStop(townHud(), placeOf(townHud(), &MainUI::getMallBtnPos));
}
void BaseQuestGuide::ShowArrowOnSailBtn() {
    pointOrStop(townHud(), placeOf(townHud(), &MainUI::getSailPos));
}
void BaseQuestGuide::ShowArrowOnExchangeBtn() {
    pointOrStop(townHud(), placeOf(townHud(), &MainUI::getExchangePos));
}
void BaseQuestGuide::ShowArrowOnGuildBtnPos() {
    pointOrStop(townHud(), placeOf(townHud(), &MainUI::getGuildBtnPos), right);
}
void BaseQuestGuide::ShowArrowOnChatBtn(Place place, Direction direction) {
    engine::Node* const tips = layers()->getTipLayer();
    // The arrow goes into the tip layer, not into the HUD as for the other buttons here. The place
    // is a parameter taken by value, so it can be moved on without a copy. If there is no tip
    // layer, the guide ends.
    tips ? point(tips, std::move(place), direction) : StopGuide();
}

// --- Quests.

void BaseQuestGuide::ShowArrowOnQuestList() {
    constexpr int beside = 1;
    QuestUI* const column = quests()->getQuestUI();
    // The quest id is read when the lambda runs, not when it is built, so the place belongs to the
    // quest that getQuestId gives at that time. The lambda holds this guide and the column as
    // plain pointers and must not be run once either is gone.
    point(
        column, [this, column] { return column->placeOf(getQuestId()); }, left, beside);
}
void BaseQuestGuide::ShowArrowOnQuestDialog(Part part, Direction direction) {
    pointAtPart(quests()->getQuestDialog(), part, direction);
}

// --- The player and others.

void BaseQuestGuide::ShowArrowOnUserInfoDialog() {
    // The arrow points at the closing button because QuestHeadIconGuide, which calls this, waits
    // for that window to close.
    pointAtPart(profiles()->getPersonalInfoDialog(), "btnClose", up);
}
void BaseQuestGuide::showArrowOnUserDescribtion() {
    PersonInfoDialog* const profile = profiles()->getPersonalInfoDialog();
    const auto middleOfMood = [profile] {
        // The middle is the position plus half the size: a text of 200 by 40 at (300, 500) gives
        // (400, 520). The lambda reads through profile without a test, so it may run only while
        // the window exists.
        const Size size = profile->getDescribtionSize();
        return profile->getDescribtionPos() + Point{size.width / 2, size.height / 2};
    };
    point(profile, middleOfMood, down);
}
void BaseQuestGuide::ShowArrowOnMoodChangeDialog() {
    MoodChangeDialog* const mood = profiles()->getMoodChangeDialog();
    // This is worked out before point is called, so a missing window has to be caught here, where
    // it gives an offset of 0. With an input area 240 long the offset is {120, 0}: half the length
    // along x and nothing along y.
    const Point middleOfText{mood ? static_cast<float>(mood->getInputAreaLength() / 2) : 0, 0};
    point(mood, placeOf(mood, &MoodChangeDialog::getInputAreaPos, middleOfText), up);
}
void BaseQuestGuide::ShowArrowOnMoodChangeConfirmBtn() {
    pointAtPart(profiles()->getMoodChangeDialog(), "btnSend", up);
}
void BaseQuestGuide::ShowArrowOnFriendDialog(Part part) {
    pointAtPart(friends()->getFriendsDialog(), part);
}
void BaseQuestGuide::ShowArrowOnBottles() {
    // The leading :: is needed. The local variable already hides the function of the same name
    // inside its own initializer, so a plain friends() would try to call the pointer.
    FriendsDialog* const friends = ::friends()->getFriendsDialog();
    point(friends, placeOf(friends, &FriendsDialog::getBottlePos), down);
}
void BaseQuestGuide::ShowArrowOnGoHomeBtn() {
    FriendUI* const visit = friends()->GetFriendUI();
    point(visit, placeOf(visit, &FriendUI::getHomeBtnPos), down);
}
void BaseQuestGuide::ShowArrowOnBottleGetOneBtn(Point offset) {
    BottleDialog* const bottles = ::bottles()->getBottleDialog();
    // The offset is the caller's: QuestAddFriendGuide passes {30, 0}, a shift along x alone.
    point(bottles, placeOf(bottles, &BottleDialog::GetOnBtnPos, offset), down);
}
void BaseQuestGuide::ShowArrowOnBottleInfoAddBtn(Point offset) {
    BottleInfoDialog* const card = bottles()->getBottleInfoDialog();
    point(card, placeOf(card, &BottleInfoDialog::GetAddButtonPos, offset), down);
}

// --- Work.

void BaseQuestGuide::ShowArrowOnContractDialog(Part part) {
    pointAtPart(contracts()->getContractDialog(), part);
}
void BaseQuestGuide::ShowArrowOnMapExpandPage() {
    point(shopDialog(), placeOf(shopDialog(), &ShopDialog::getMapExpandPagePos), left);
}
void BaseQuestGuide::ShowArrowOnPlantingPage() {
    point(shopDialog(), placeOf(shopDialog(), &ShopDialog::getPlantingPagePos), left);
}
void BaseQuestGuide::ShowArrowOnShopDlg(Part part, int which) {
    // The direction has to be written out because which comes after it. QuestFirstGuide passes 2
    // with cropObjectHolder, while QuestFirstMapExpandGuide names expandInfo alone and leaves
    // which to its default.
    pointAtPart(shopDialog(), part, down, which);
}
void BaseQuestGuide::ShowArrowOnBuildingUpgradeSelectedDialog(int buildingId) {
    auto* const choice = BagMgr::GetInstance()->GetBuildUpgradeSelectedDialog();
    // A lambda is used in place of placeOf because the getter needs the building's id. Both the id
    // and the pointer are copied into it, so it does not depend on this call's locals.
    point(
        choice, [=] { return choice->GetSelectedBuildingPos(buildingId); }, down);
}
void BaseQuestGuide::ShowArrowOnChooseMaterialUpgradeBtn() {
    auto* const preview = BagMgr::GetInstance()->GetBuildingUpgradePreviewDialog();
    point(preview, placeOf(preview, &BuildingUpgradePreviewDialog::GetChooseMaterialBtnPos), down);
}
