// Guides through the town: shop, profile, friends, orders, buildings.
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/FriendsModule/ui/FriendsDialog.h"
#include "Classes/funcmodules/GuideModule/questGuide/BaseQuestGuide.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"

namespace {

// The first quest is to sow lettuce; the guide stays until the next one is handed in as well.
class QuestFirstGuide : public BaseQuestGuide {
    using Self = QuestFirstGuide;
    // Used for two quests: the first in _onGoToSeventh and the next one in _onGotoEleventh.
    static constexpr Part rewardButton = "btnGetRewards";

    // The completion of the quest is awaited from the start and not from a certain step. A player
    // who sows without following the arrows is therefore still led to his reward by _onGoToSixth.
    void StartGuide() override {
        BaseQuestGuide::StartGuide();
        next("completeQuestAllProgress", &Self::_onGoToSixth);
    }
    void afterWindow() override {
        closeHudMenus();
        ShowArrowOnShopBtn();
        next("clickBtnOk", &Self::_onGoToThird);
        // Ends the guide if the player turns to something else while the arrow waits at the shop
        // button. _onGoToThird drops it once the shop is opened.
        next("EVENT_INTO_OTHER_STATE", &Self::StopGuide);
    }
    // Goes to the same step as picking the seeds does, so the way through the shop is left out.
    void isThere() override { _onGoToFifth(); }
    void _onGoToThird() {
        constexpr int otherThanPlanting = 2;
        forget("EVENT_INTO_OTHER_STATE");
        // The shop is put on another page than planting, so that the tap on the planting page,
        // which the guide waits for, is still to be made.
        shop()->ShowDialogToggle(true, otherThanPlanting, 0, 0);
        ShowArrowOnPlantingPage();
        // No window is named, so until _onGoToFifth forgets this, the closing of whichever window
        // ends the guide.
        next("closeDialog", &Self::StopGuide);
        next("EVENT_CLICK_PLANTING_PAGE", &Self::_onGoToFourth);
    }
    void _onGoToFourth() {
        ShowArrowOnShopDlg("cropObjectHolder", 2);
        next("EVENT_MAP_PLANTING_LETTUCE_SEEDS", &Self::_onGoToFifth);
    }
    // From here on the map shows where to sow the lettuce.
    void _onGoToFifth() {
        _StopArrowAni();
        // The guide has to outlast both events: it goes on after the first quest is complete, and
        // the player leaves the shop to sow on the map.
        forget("completeQuest");
        forget("closeDialog");
    }
    void _onGoToSixth() {
        ShowArrowOnQuestList();
        next("clickQuestListItem", &Self::_onGoToSeventh);
    }
    void _onGoToSeventh() {
        ShowArrowOnQuestDialog(rewardButton);
        // The quest may be completed before _onGoToFifth has run, and then the shop step's
        // closeDialog would still stop the guide. It is dropped before the new handler is set.
        forget("closeDialog");
        hear("closeDialog", &Self::_onGoToEighth);
    }
    void _onGoToEighth(int dialog) {
        constexpr int nextQuest = 300202;
        _StopArrowAni();
        // The arrow goes whenever a window closes, but only the closing of QuestCompleteDialog
        // leads on to the next quest. After another window the handler stays and waits.
        if (dialog != of(DialogType::QuestCompleteDialog)) return;
        forget("closeDialog");
        // This comes before ShowArrowOnQuestList, which finds its place in the list through
        // getQuestId.
        serve(nextQuest);
        ShowArrowOnQuestList();
        next("clickQuestListItem", &Self::_onGoToNinth);
    }
    void _onGoToNinth() {
        _StopArrowAni();
        // No arrow helps with the second quest itself; the guide waits until it is complete. The
        // event is asked for again because the wait set in StartGuide led to the first quest's
        // reward.
        next("completeQuestAllProgress", &Self::_onGoToTenth);
    }
    void _onGoToTenth() {
        ShowArrowOnQuestList();
        // Here the window's opening is awaited, not the tap in the list, so the reward button is
        // looked for only when its window is there.
        next("openDialog", &Self::_onGotoEleventh, of(DialogType::QuestDialog));
    }
    void _onGotoEleventh() {
        ShowArrowOnQuestDialog(rewardButton);
        next("closeDialog", &Self::StopGuide);
    }
};

class QuestFirstMapExpandGuide : public BaseQuestGuide {
    using Self = QuestFirstMapExpandGuide;

    void afterWindow() override {
        closeHudMenus();
        ShowArrowOnShopBtn();
        next("clickBtnOk", &Self::_onGoToThird);
        next("EVENT_INTO_OTHER_STATE", &Self::StopGuide);
    }
    void _onGoToThird() {
        constexpr int otherThanLand = 1;
        // The page shown is not the one for land, which leaves the tap on it to the player.
        // QuestFirstGuide does the same with 2, since its own page is another one.
        shop()->ShowDialogToggle(true, otherThanLand, 0, 0);
        ShowArrowOnMapExpandPage();
        next("EVENT_CLICK_MAP_EXPAND", &Self::_onGoToFourth, of(DialogType::ShopDialog));
        // Closing whichever window ends the guide, both here and in the step after it.
        next("closeDialog", &Self::StopGuide);
    }
    void _onGoToFourth() {
        ShowArrowOnShopDlg("expandInfo");
        next("EVENT_MAP_EXPAND_FIRST_PLACE", &Self::StopGuide, of(DialogType::ShopDialog));
    }
};

// The arrow leads into the player's window and then to its closing button, so the guide is over
// when the player has looked and closed it.
class QuestHeadIconGuide : public BaseQuestGuide {
    using Self = QuestHeadIconGuide;

    void afterWindow() override {
        ShowArrowOnHeadIcon("avatarHolder", upLeft);
        next("openDialog", &Self::_onGoToThird, of(DialogType::PersonInfoDialog));
    }
    void _onGoToThird() {
        ShowArrowOnUserInfoDialog();
        next("closeDialog", &Self::StopGuide, of(DialogType::PersonInfoDialog));
    }
};

class QuestGotoNPCHomeGuide : public BaseQuestGuide {
    using Self = QuestGotoNPCHomeGuide;

    void afterWindow() override {
        // The page is chosen before the player opens the window, because _onGoToThird points at
        // name1 at once, with no step for changing pages.
        friends()->getFriendsDialog()->SetCurrentMenuType(FRIEND_PAGE_GAME);
        ShowArrowOnFriendBtn();
        next("openDialog", &Self::_onGoToThird, of(DialogType::FriendsDialog));
    }
    void _onGoToThird() {
        ShowArrowOnFriendDialog("name1");
        // Here the closing of the friends window is the way on, not the end: the next arrow stands
        // on the home button of the visit.
        next("closeDialog", &Self::_onGoToFourth, of(DialogType::FriendsDialog));
    }
    void _onGoToFourth() {
        ShowArrowOnGoHomeBtn();
        next("clickBtnGoHome", &Self::StopGuide);
    }
};

class QuestEditMoodGuide : public BaseQuestGuide {
    using Self = QuestEditMoodGuide;

    void afterWindow() override {
        ShowArrowOnHeadIcon("avatarHolder", upLeft);
        next("openDialog", &Self::_onGoToThird, of(DialogType::PersonInfoDialog));
    }
    // The mood is changed in a second window, opened from the player's own. The arrow moves there
    // from the text to the confirm button, as soon as the input has ended.
    void _onGoToThird() {
        showArrowOnUserDescribtion();
        next("EVENT_CHANGE_MODE", &Self::_onGoToFourth, of(DialogType::MoodChangeDialog));
        next("closeDialog", &Self::StopGuide);  // whichever window it is
    }
    void _onGoToFourth() {
        ShowArrowOnMoodChangeDialog();
        next("EVENT_MODE_INPUT_END", &Self::_onGoToFifth, of(DialogType::MoodChangeDialog));
    }
    void _onGoToFifth() {
        ShowArrowOnMoodChangeConfirmBtn();
        next("EVENT_CHANGE_MODE_CONFIRM", &Self::StopGuide);
    }
};

class QuestAddFriendGuide : public BaseQuestGuide {
    using Self = QuestAddFriendGuide;

    void afterWindow() override {
        closeHudMenus();
        ShowArrowOnFriendBtn();
        next("openDialog", &Self::_onGoToThird, of(DialogType::FriendsDialog));
        // Holds only for the step at the HUD; _onGoToThird forgets it once the friends window is
        // open.
        next("EVENT_INTO_OTHER_STATE", &Self::StopGuide);
    }
    void _onGoToThird() {
        forget("EVENT_INTO_OTHER_STATE");
        ShowArrowOnFriendDialog("menu2");
        // No page is set beforehand here, unlike in QuestGotoNPCHomeGuide: the player is to tap
        // menu2 himself, and the arrow for the bottles follows that tap.
        next("EVENT_PAGE_GAME_FRIEND_CLICK", &Self::_onGoToFourth, of(DialogType::FriendsDialog));
    }
    void _onGoToFourth() {
        ShowArrowOnBottles();
        next("EVENT_BOTTON_CLICK", &Self::_onGoToFifth, of(DialogType::FriendsDialog));
    }
    void _onGoToFifth() {
        ShowArrowOnBottleGetOneBtn({30, 0});
        // Getting a bottle can fail. Then there is nobody to add, and the guide ends.
        next("EVENT_NO_BOTTLE", &Self::StopGuide);
        next("EVENT_BOTTLE_GET_ONE", &Self::_onGoToSixth, of(DialogType::BottleDialog));
    }
    void _onGoToSixth() {
        // A bottle has been got, so a later event about missing ones must not stop the guide at
        // its last step.
        forget("EVENT_NO_BOTTLE");
        ShowArrowOnBottleInfoAddBtn({30, 0});
        next("EVENT_BOTTLE_INFO_ADD_FRIEND", &Self::StopGuide);
    }
};

// Begins like QuestGotoNPCHomeGuide, with the page set in advance, but ends when the friends
// window closes and does not follow the player on a visit.
class QuesetGetHeartGuide : public BaseQuestGuide {
    using Self = QuesetGetHeartGuide;

    void afterWindow() override {
        friends()->getFriendsDialog()->SetCurrentMenuType(FRIEND_PAGE_GAME);
        ShowArrowOnFriendBtn();
        next("openDialog", &Self::_onGoToThird, of(DialogType::FriendsDialog));
    }
    void _onGoToThird() {
        ShowArrowOnFriendDialog("name1");
        next("closeDialog", &Self::StopGuide, of(DialogType::FriendsDialog));
    }
};

// A single step: one arrow on the HUD, and the tap on the prosperity ends the guide.
class QuestProsperityGuide : public BaseQuestGuide {
    void afterWindow() override {
        ShowArrowOnHeadIcon("prosperity", up);
        next("clickProsperityTip", &QuestProsperityGuide::StopGuide);
    }
};

class QuestOpenGarageGuide : public BaseQuestGuide {
    using Self = QuestOpenGarageGuide;
    static constexpr const char* traffic = "EVENT_CLICK_BTN_TRAFFIC ";  // the blank belongs to the name

    void afterWindow() override {
        closeHudMenus();
        ShowArrowOnTrafficBtn();
        next(traffic, &Self::_onGoToThird);
    }
    void _onGoToThird() {
        ShowArrowOnGarageBtn();
        next("EVENT_CLICK_BTN_GARAGE", &Self::StopGuide);
        // The first tap on the traffic button led here. A second one, with the garage not chosen,
        // ends the guide.
        next(traffic, &Self::StopGuide);
    }
};

class QuestContractGuide : public BaseQuestGuide {
    using Self = QuestContractGuide;

    void afterWindow() override {
        ShowArrowOnBusinessBtn();
        next("EVENT_CLICK_BTN_BUSINESS", &Self::_onGoToThird);
    }
    void _onGoToThird() {
        ShowArrowOnContractBtn();
        // Whichever window opens leads on, as no value is given. The closing in the next step, in
        // contrast, counts only for ContractDialog.
        next("openDialog", &Self::_onGoToFourth);
    }
    void _onGoToFourth() {
        ShowArrowOnContractDialog("btnOrder");
        next("closeDialog", &Self::StopGuide, of(DialogType::ContractDialog));
    }
};

class QuestBuildUpgradeGuide : public BaseQuestGuide {
    using Self = QuestBuildUpgradeGuide;

    void afterWindow() override {
        closeHudMenus();
        ShowArrowOnOtherBtn();
        next("EVENT_CLICK_BTN_OTHER", &Self::_onGoToThird);
    }
    void _onGoToThird() {
        ShowArrowOnBuildUpgradeBtn();
        // Leaving the menu ends the guide while the arrow stands on one of its entries.
        next("EVENT_CANCLE_OTHER_STATE", &Self::StopGuide);
        next("EVENT_CLICK_BTN_BUILD_UPGRADE", &Self::_onGoToFourth);
    }
    void _onGoToFourth() {
        constexpr int buildingId = 550300;
        // Dropped once the upgrade entry is tapped: the guide goes on in a window, where leaving
        // the menu no longer matters.
        forget("EVENT_CANCLE_OTHER_STATE");
        // The same window may list several buildings, so the arrow's place is asked for by id.
        ShowArrowOnBuildingUpgradeSelectedDialog(buildingId);
        next("EVENT_CLICK_UPGRADE_BTN_ONOK", &Self::_onGoToFifth, of(DialogType::BuildingUpgradeSelectedDialog));
    }
    void _onGoToFifth() {
        ShowArrowOnChooseMaterialUpgradeBtn();
        next("EVENT_CLICK_UPGRADE_MATERIAL_CHOOSE", &Self::StopGuide,
             of(DialogType::BuildingUpgradePreviewDialog));
    }
};

// Pairs each key with the guide made for it. The keys run from 1 to 12 without 8, and seaGuides
// goes on from 13. The object is not used by name; its constructor receives the pairs.
const FactoryQuestGuide townGuides{
    {1, guide<QuestFirstGuide>},       {2, guide<QuestFirstMapExpandGuide>}, {3, guide<QuestHeadIconGuide>},
    {4, guide<QuestGotoNPCHomeGuide>}, {5, guide<QuestEditMoodGuide>},       {6, guide<QuestAddFriendGuide>},
    {7, guide<QuesetGetHeartGuide>},   {9, guide<QuestProsperityGuide>},     {10, guide<QuestOpenGarageGuide>},
    {11, guide<QuestContractGuide>},   {12, guide<QuestBuildUpgradeGuide>}};

}  // namespace
