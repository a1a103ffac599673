// What the HUD's buttons do. Most open the window of another module, unless the tutorial has other plans or the
// player's level is too low.
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ContractModule/ContractMgr.h"
#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"
#include "Classes/funcmodules/ExchangeModule/ExchangeMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideCode.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/HelpModule/HelpMgr.h"
#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"
#include "Classes/funcmodules/LotteryModule/LotteryMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/parking/ParkingMgr.h"
#include "Classes/funcmodules/MarketModule/MarketMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/RankModule/RankMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/StorageModule/StorageMgr.h"
#include "Classes/funcmodules/StudyModule/StudyMgr.h"
#include "Classes/funcmodules/TipModule/ProsperityTip.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/device/Settings.h"

using hud::levelAllows;

namespace {

// Tells the player once what is new about a window.
void introduce(int page) {
    // Each caller passes a page number of its own, such as 6 for the shop or 23 for the guild, and
    // calls this after it has asked for the window.
    GuideMgr::GetInstance()->ShowVersionIntoPage(page, false);
}

}  // namespace

// --- What the player has.

void MainUI::_onOpenShop() {
    // A refusal by the guide ends the press here: no window, no introduction and no event. The
    // argument names what is about to be opened, so that the guide can tell this press from
    // others.
    if (!guideAllows(GUIDE_OPEN_SHOP)) return;
    shop()->ShowDialogToggle(true, 0, 0, 0);
    introduce(6);
    // Listeners know this event by its exact string, so a change here has to be made on their side
    // as well.
    fire("clickBtnOk");
}

void MainUI::_onOpenStorage() {
    if (!guideAllows(GUIDE_OPEN_STORAGE)) return;
    storage()->ShowDialogToggle(true);
    fire("clickBtnStorage");
}

// The bag is an entry of the other menu, so a press has no effect unless that menu is open. The
// menu closes again once the bag has been toggled.
void MainUI::_onOpenBag() {
    _onOtherMenuClick(OTHERMENU_PACKAGE);
}

void MainUI::_onPressIncome() {
    IncomeMgr::GetInstance()->ShowIncomeDialog();
}

// --- The player and others.

void MainUI::_onShowUserInfo() {
    if (!guideAllows()) return;
    // _onShowBoard opens the same dialog with 1 instead of 0 as its second argument, and without
    // an introduction.
    profiles()->ShowPersonalInfoDialog(true, 0);
    introduce(16);
}

void MainUI::_onShowBoard() {
    if (guideAllows()) profiles()->ShowPersonalInfoDialog(true, 1);
}

void MainUI::_onOpenFriends() {
    if (guideAllows()) friends()->ShowDialogToggle();
}

void MainUI::_onShowSysMsg() {
    if (guideAllows()) mails()->showMailDialog(true);
}

void MainUI::_onPressChat() {
    ::chat()->showChatDialog();
}

void MainUI::_onShowRank() {
    // The guide is asked first. While it refuses, levelAllows isn't even called.
    if (!guideAllows() || !levelAllows(16)) return;
    // The ranks need a city. A player who has none gets the city dialog instead, and the flag for
    // the ranks is set before that dialog opens, so it is already in place when the dialog starts.
    if (player()->HasSelectCity()) {
        return RankMgr::GetInstance()->ShowDialogToggle(true);
    }
    profiles()->SetHasShowRankDialog(true);
    profiles()->ShowSelectCityInfoDialog(true);
}

void MainUI::_onShowGuild() {
    if (!levelAllows(parameters::guildLevel)) return;
    guilds()->showGuildDialog(true, true);
    introduce(23);
}

void MainUI::_onPressWishPool() {
    if (!levelAllows(parameters::wishPoolLevel)) return;
    // The manager hands this back to setNewVisible of this HUD, which hides the pool's mark and
    // then recomputes the dots that sum up the menus.
    MainUIMgr::getInstance()->setNewVisible(MAINUI_BUTTON_WISHPOOL, false);
    pool()->showWishlistDialog(true);
}

void MainUI::_pressHelpNewDialog() {
    if (!levelAllows(parameters::helpLevel)) return;
    help()->showNewHelpDlg();
    introduce(17);
}

void MainUI::_pressPushDialog() {
    if (!levelAllows(242)) return;
    PushMgr::GetInstance()->ShowPushDialog(true);
    introduce(18);
}

// --- Cars, planes and ships.

void MainUI::_onShowGarage() {
    // Hiding the garage's mark also recomputes the dot of the menu that holds the garage. If the
    // garage lies in the traffic menu, iconTrafficNew goes out with it.
    setNewVisible(MAINUI_BUTTON_GARAGE, false);
    parking()->showGarageDialog(true);
    fire("EVENT_CLICK_BTN_GARAGE");
}

void MainUI::_onPressPlane() {
    if (guideAllows()) planes()->ShowHangarDialog(true, false);
}

void MainUI::_onPressSail() {
    if (!levelAllows(parameters::shipLevel)) return;
    // New ships and ship parts are shown first, unless a quest leads the player to the port.
    if (!GuideMgr::GetInstance()->isInQuestGuideAction()) {
        // Ships come before parts: if both are new, this press shows the dock, and the parts have
        // to wait for a press at which getShipUpdate() is false. Either way the method ends early,
        // so neither the introduction nor EVENT_CLICK_BTN_SAIL follows.
        if (sail()->getShipUpdate()) return sail()->showDockDialog(true);
        if (sail()->getShipPartUpdate()) return sail()->showDockPartDialog(true);
    }
    sail()->showPortDialog(-1);
    introduce(9);
    fire("EVENT_CLICK_BTN_SAIL");
}

void MainUI::_onPressExchange() {
    if (!guideAllows()) return;
    exchange()->ShowExchangeDialog(true, 0);
    fire("EVENT_SAIL_EXCHANGEDIALOG_CLICK");
}

void MainUI::_onPressDisplay() {
    // No window is opened here. The press only asks the display stand's manager for its data.
    stands()->FetchDisplayStandInfo();
}

// --- Business.

void MainUI::_onOpenContractDialog() {
    // Contract, market and study share this pair of checks and the same level parameter, so a
    // change to businessLevel moves all three.
    if (guideAllows() && levelAllows(parameters::businessLevel)) contracts()->toggleDialog(true);
}

void MainUI::_onOpenMarketDialog() {
    if (!guideAllows() || !levelAllows(parameters::businessLevel)) return;
    // The mark goes only after both checks have passed. A press that is refused leaves it on.
    setMarketNew(false);
    market()->toggleDialog(true);
}

void MainUI::_onOpenStudyDialog() {
    if (guideAllows() && levelAllows(parameters::businessLevel)) study()->toggleDialog(true);
}

// --- The town.

void MainUI::_onPressBatchOp() {
    if (!levelAllows(120)) return;
    townItems()->showBatchOpDialog();
    introduce(8);
}

// The two buttons take turns in showing: this one hides itself and brings btnNormal, and
// _onPressNormal does the reverse. switchFlat gets no target state and is called by both, so the
// visible button has to stay in step with the state of the town.
void MainUI::_onPressFlat() {
    if (!guideAllows()) return;
    hud::showNode(btnFlat, false);
    hud::showNode(btnNormal, true);
    townItems()->switchFlat();
}

void MainUI::_onPressNormal() {
    hud::showNode(btnFlat, true);
    hud::showNode(btnNormal, false);
    townItems()->switchFlat();
}

// --- Rewards and offers.

void MainUI::_onOpenLottery() {
    if (!levelAllows(parameters::lotteryLevel)) return;
    // The press sends a request instead of opening a window. The mark is hidden directly, without
    // setNewVisible, since updateOtherNew doesn't count the lottery's mark and so has nothing to
    // recompute.
    lottery()->SendFetchLotteryRequest();
    hud::showNode(iconCapsuleNew, false);
    introduce(21);
}

void MainUI::_pressReward() {
    // The flag is set before the request goes out, so it is in place by the time an answer
    // arrives.
    quests()->setPopRewardDialog(true);
    quests()->SendDiscountFetchMsg(nullptr);
    ShowRewardNewBtn(false);
}

void MainUI::_onPressLumoVip() {
    // The key is the bare string "1". Whoever reads this setting has to use the same string, and
    // no other setting may take it.
    engine::Settings::get().setInteger("1", 1);
    hud::showNode(iconLumoVipNew, false);
    activities()->ShowLumoVipDialog(true, 0);
}

// --- Entries of the other menu.

void MainUI::_onPressActivity() {
    // The activity's mark counts towards the dot of the other menu, so it is cleared through
    // setNewVisible, which recomputes that dot.
    MainUIMgr::getInstance()->setNewVisible(MAINUI_BUTTON_ACTIVITY, false);
    _onOtherMenuClick(OTHERMENU_ACTIVITY);
}
// Moving is the one entry that _onOtherMenuClick doesn't send through runInOtherMenu. It goes to
// enterMoveMode, which has checks of its own.
void MainUI::_onPressMove() {
    _onOtherMenuClick(OTHERMENU_MOVE);
}
void MainUI::_onShowNpcDialog() {
    _onOtherMenuClick(OTHERMENU_NPC);
}
void MainUI::_onShowSetting() {
    _onOtherMenuClick(OTHERMENU_OPTION);
}
void MainUI::_onPressPhoto() {
    _onOtherMenuClick(OTHERMENU_PHOTO);
}
void MainUI::_onPressBuildingUpgrade() {
    _onOtherMenuClick(OTHERMENU_BUILDINGUPGRADE);
}
// The level is checked in runOtherMenuItem, after the menu has accepted the press. If it is too
// low, no dialog comes, but the menu closes all the same.
void MainUI::_onPressMapSaving() {
    _onOtherMenuClick(OTHERMENU_MAPSAVING);
}
void MainUI::_pressMall() {
    _onOtherMenuClick(OTHERMENU_MALL);
}
void MainUI::_pressHomePage() {
    _onOtherMenuClick(OTHERMENU_HOMEPAGE);
}

// --- Tooltips.

void MainUI::_onShowExp(engine::Node* sender, unsigned) {
    experience_.showTip(sender);
}

void MainUI::_onShowLevel(engine::Node* sender, unsigned) {
    // The tip's offset is half the sender's width: for a sender 80 wide it is 40, 0.
    if (guideAllows(GUIDE_OPEN_SHOP))
        hud::showTip(sender, gameText(texts::levelsOpenBuildings), 300, {sender->contentSize().width / 2, 0});
}

void MainUI::_onPressSuperMayor() {
    constexpr int youAreSuperMayor = 464;
    // The time is read once, at the press, so this tip doesn't count down. The running display is
    // written by _onPerTime.
    const int64_t left = player()->getSuperMayorLeftTime();
    const std::string time = gameText(texts::timeLeft, {PelkoUtil::toDayHHMMSSInChinese(left, 3)});
    hud::showTip(superMajorGroup, std::string(gameText(youAreSuperMayor)) + "\n" + time, 300, {105, 0});
}

void MainUI::_onShowProsperity(engine::Node* sender, unsigned) {
    if (!guideAllows()) return;
    // The tip comes first, then quest condition 11 is reported, then the event goes out. If the
    // guide refuses, none of the three happens.
    ProsperityTip::getInstance()->show(sender, true);
    quests()->SendFinishCondRequest(11);
    fire("clickProsperityTip");
}
