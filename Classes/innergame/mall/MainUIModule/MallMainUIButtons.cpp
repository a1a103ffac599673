// What the buttons of the mall's HUD do.
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "Classes/innergame/mall/BagModule/MallBagMgr.h"
#include "Classes/innergame/mall/CustomerModule/MallCustomerMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/EditorModule/MallEditorMgr.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUI.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "Classes/innergame/mall/MainUIModule/UI/LuxuryTip.h"
#include "Classes/innergame/mall/MainUIModule/UI/MallCustomerTip.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "Classes/innergame/mall/ShelfUpgradeModule/ShelfUpgradeMgr.h"
#include "Classes/innergame/mall/ShopModule/MallShopMgr.h"
#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "engine/core/Events.h"

using M = MallMainUI;

// Ties the names in the layout file to members and handlers: first the nodes, then the buttons.
// The quoted names have to match that file to the letter, odd spellings included, so renaming a
// member here must leave its string alone.
const LayoutBinding M::layout{"mallMainUILayer",
                              "mall/UI/MainUI/mallMainUI.ccbi",
                              {member<&M::baseValueHolder>("baseValueHolder"),
                               member<&M::tfLevel>("tfLevel"),
                               member<&M::avatarHolder>("avatarHolder"),
                               member<&M::vipShellHolder>("vipShellHolder"),
                               member<&M::expBarBar>("expBarBar"),
                               member<&M::expBarHolder>("expBarHolder"),
                               member<&M::expBarIcon>("expBarIcon"),
                               member<&M::tfPresLevel>("tfPresLevel"),
                               member<&M::tfPrestige>("tfPrestige"),
                               member<&M::pestigeBarBar>("pestigeBarBar"),
                               member<&M::prestigeBarHolder>("prestigeBarHolder"),
                               member<&M::tfLux>("tfLux"),
                               member<&M::tfLuxLevel>("tfLuxLevel"),
                               member<&M::iconMessageNew>("iconMessageNew"),
                               member<&M::iconMailNew>("iconMailNew"),
                               member<&M::iconBoardNew>("iconBoardNew"),
                               member<&M::iconShopNew>("iconShopNew"),
                               member<&M::iconOtherNew>("iconOtherNew"),
                               member<&M::iconActivityNew>("iconActivityNew"),
                               member<&M::iconPackageNew>("iconPackageNew"),
                               member<&M::iconChallengeNew>("iconChallengeNew"),
                               member<&M::iconGoodsLack>("iconGoodsLack"),
                               member<&M::subMenuBg>("subMenuBg"),
                               member<&M::activity>("activity"),
                               member<&M::move>("move"),
                               member<&M::option>("option"),
                               member<&M::photo>("photo"),
                               member<&M::storageGroup>("storageGroup"),
                               member<&M::package>("package"),
                               member<&M::btnSpeed>("btnSpeed"),
                               member<&M::iconSpeed1>("iconSpeed1"),
                               member<&M::iconSpeed2>("iconSpeed2"),
                               member<&M::iconSpeed3>("iconSpeed3"),
                               member<&M::btnMultiGreet>("btnMultiGreet"),
                               member<&M::btnSingleGreet>("btnSingleGreet"),
                               member<&M::tfCustomerNum>("tfCustomerNum"),
                               member<&M::btnCustomerNumber>("btnCustomerNumber"),
                               member<&M::timeGroup>("timeGroup"),
                               member<&M::tfTime>("tfTime"),
                               member<&M::tipCDInfo>("tipCDInfo"),
                               member<&M::btnStart>("btnStart"),
                               member<&M::countDownGroup>("countDownGroup"),
                               member<&M::tfCountDown>("tfCountDown"),
                               member<&M::newGuideGroup>("newGuideGroup"),
                               member<&M::tfUpdateQueue>("tfUpdateQueue"),
                               member<&M::starHolder>("starHolder"),
                               member<&M::btnShop>("btnShop"),
                               member<&M::btnShortcut>("btnShortcut"),
                               member<&M::btnNormal>("btnNormal"),
                               member<&M::btnFlat>("btnFlat"),
                               member<&M::challengeGroup>("challengeGroup"),
                               member<&M::boardGroup>("boardGroup")},
                              {button<&M::_onOther>("pressOther"),
                               button<&M::_onMessage>("pressMessage"),
                               button<&M::_onMail>("pressMail"),
                               button<&M::_onBoard>("pressBoard"),
                               button<&M::_onFriend>("pressFriend"),
                               button<&M::_onShop>("pressShop"),
                               button<&M::_onAddNum>("pressAddNum"),
                               button<&M::_onShortcut>("pressShortcut"),
                               button<&M::_onUpdateQueue>("pressUpdateQueue"),
                               button<&M::_onHome>("pressHome"),
                               button<&M::_onStart>("pressStart"),
                               button<&M::_onSingleGreet>("pressSingleGreet"),
                               button<&M::_onMultiGreet>("pressMultiGreet"),
                               button<&M::_onSpeed>("pressSpeed"),
                               button<&M::_onStorage>("pressStorage"),
                               button<&M::_onCustomerNumber>("pressCustomerNumber"),
                               button<&M::_onNewGuide>("pressNewGuide"),
                               button<&M::_onHeatCall>("pressHeatCall"),
                               button<&M::_onBranch>("pressBranch"),
                               button<&M::_onMove>("pressMove"),
                               button<&M::_onExp>("pressExp"),
                               button<&M::_onPres>("pressPres"),
                               button<&M::_onActivity>("pressActivity"),
                               button<&M::_onOption>("pressOption"),
                               button<&M::_onPhoto>("pressPhoto"),
                               button<&M::_onFlat>("pressFlat"),
                               button<&M::_onNormal>("pressNormal"),
                               button<&M::_onCDInfo>("pressCDInfo"),
                               button<&M::_onLux>("preesLux"),
                               button<&M::_onChallenge>("pressChallenge"),
                               button<&M::_onPackage>("pressPackage")}};

namespace {

// Narrowed to the single byte that the requests take, so it holds for mall numbers up to 255.
uint8_t shownMallId() {
    return static_cast<uint8_t>(malls()->getCurMallID());
}

std::string levelText(int level) {
    // The number of the text that stands before the level; level 7 gives that text followed by 7.
    constexpr int textLevel = 417;
    return gameText(textLevel) + std::to_string(level);
}

// Shows a tip that tells what a value is for, and in two more lines how far it has come.
void tellOf(engine::Node* sender, int textPurpose, std::string_view first, std::string_view second) {
    // The three texts are joined by line breaks, so neither value needs one of its own. The tip
    // gets the point at half the sender's width: a button 80 wide gives (40, 0).
    hud::showTip(sender, engine::formatText("%s\n%s\n%s", {gameText(textPurpose), first, second}), 300,
                 {sender->contentSize().width / 2, 0});
}

}  // namespace

// --- The sub-menu.

void M::_onOther() {
    // When asksToWait returns true, the press has no further effect. The same guard stands in the
    // handlers for messages, mail, friends, the shop, branches, challenges, going home and
    // restocking.
    if (MallMapItemMgr::asksToWait()) return;
    root()->run("SubMenu in Timeline");
    isSubMenuOpen_ = true;
    DeafSpot::allUnderFinger();
}

void M::closeSubMenu() {
    // The exchange lets only the first call after opening play the timeline. A touch, Escape and
    // the menu's own entries can therefore all ask for closing, in whatever order, without playing
    // it twice.
    if (std::exchange(isSubMenuOpen_, false)) root()->run("SubMenu out Timeline");
}

void M::_onActivity() {
    // Hides only the icon. UpdateMallMainUI asks getActivityNewFlag() again and shows the icon if
    // the flag still holds.
    iconActivityNew->setVisible(false);
    WebViewMgr::GetInstance()->SetWebViewType(0);
    WebViewMgr::GetInstance()->ShowDialogToggle();
}

void M::_onMove() {
    MallEditorMgr::GetInstance()->SwitchMallState(OPERATION_MALL_MOVE);
}

void M::_onStorage() {
    MallStorageMgr::GetInstance()->ShowMallStorageDialog(true);
}

void M::_onOption() {
    MainUIMgr::getInstance()->showSettingDialog();
}

void M::_onPhoto() {
    hud::sharePhoto();
}

void M::_onPackage() {
    MallBagMgr::GetInstance()->ShowMallBagDialog(true);
}

// --- Windows.

void M::_onMessage() {
    if (MallMapItemMgr::asksToWait()) return;
    // Gives an instant response to the press; updateMarks later sets the icon again from the
    // player's data.
    iconMessageNew->setVisible(false);
    profiles()->ShowPersonalInfoDialog(true, 1);
}

void M::_onMail() {
    if (!MallMapItemMgr::asksToWait()) mails()->showMailDialog(true);
}

void M::_onBoard() {
    chat()->showChatDialog(ChatData::guildChat);
    // boardEffect_ also serves as the sign that the board shines. If it does, both the sprite and
    // the tag in guildScene() are cleared, so that the two stay in agreement.
    if (!boardEffect_) return;
    showGuildBoardEffect(false);
    guildScene()->setBoardEffectTag(false);
}

void M::_onFriend() {
    if (!MallMapItemMgr::asksToWait()) MallFriendsMgr::GetInstance()->ShowMallFriendDialog(true);
}

void M::_onShop() {
    if (!MallMapItemMgr::asksToWait()) mallShop()->ShowMallShopDialog(true, 0, 0);
}

void M::_onUpdateQueue() {
    upgrades()->ShowShelfListDialog();
}

void M::_onNewGuide() {
    constexpr int mallPages = 20;
    GuideMgr::GetInstance()->ShowVersionIntoPage(mallPages, true);
}

void M::_onHeatCall() {
    // Only sends a request; this handler opens no window itself.
    mallCustomers()->sendFetchLoveExchangeInfoReq();
}

void M::_onBranch() {
    if (!MallMapItemMgr::asksToWait()) mallHud()->showBranchDialog();
}

void M::_onChallenge() {
    if (MallMapItemMgr::asksToWait()) return;
    // Returns before challengeSeen, so a mall without boss data leaves the mark for new challenges
    // as it was.
    if (!config<MallConfigData>().hasBossDataByMallID(shownMallId())) return tell(texts::noGuestYet);
    malls()->fetchMallBossInfoReq();
    // Tells the manager, which updateMarks asks through isChallengeNew(). The icon is hidden
    // separately because updateMarks doesn't run here.
    mallHud()->challengeSeen();
    iconChallengeNew->setVisible(false);
}

void M::_onHome() {
    if (MallMapItemMgr::asksToWait()) return;
    LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false);
    fire("EVENT_MALL_GO_HOME");
}

void M::switchView(bool flat) {
    // Has to come first: updateView reads the view back from MallMapItemMgr to choose the button.
    MallMapItemMgr::getInstance()->setFlat(flat);
    updateView();
}

// --- Customers.

void M::_onStart() {
    // Returns before the event too, so listeners hear only of presses that went on to start a
    // service.
    if (!MallMapItemMgr::canCustomersPay()) return;
    // The same call that ends a count-down, made here without one.
    MallMapItemMgr::getInstance()->startServiceCustomers(false);
    fire("EVENT_MALL_CLICK_MEET_GUEST");
}

void M::_onSpeed() {
    auto* const module = mallHud();
    // The flag is also set during a count-down, so the speed can't be changed then either.
    if (module->getIsGreeting()) return tell(texts::customersFirst);
    // Fast becomes normal; any other value, 0 included, becomes fast.
    _setAcceBtn(module->getAcceGreet() == MALL_SPEED_FAST ? MALL_SPEED_NORMAL : MALL_SPEED_FAST);
    // Comes after _setAcceBtn, so that the new speed is already stored in mallHud().
    MallMapItemMgr::getInstance()->setGameSpeed(true);
}

void M::_onAddNum() {
    mallCustomers()->sendFetchBuyCustomerInfoReq(shownMallId());
}

void M::_onCustomerNumber(engine::Node* sender, unsigned) {
    MallCustomerTip::getInstance()->show(sender);
}

void M::_onCDInfo() {
    // A press shows or hides the tip. updateCutomerUI hides it as well once no waiting time is
    // left.
    tipCDInfo->setVisible(!tipCDInfo->visible());
}

// Buys the goods that the shelves lack and the store doesn't have, and fills the shelves.
void M::_onShortcut() {
    constexpr int textAllFull = 421;
    if (MallMapItemMgr::asksToWait()) return;
    // Maps a class of goods to the number that the shelves still need.
    const std::map<int, int> needed = MallMapItemMgr::getInstance()->getNeedsGoodsNumForShelf();
    // With nothing to fill, no request is sent and the restock event isn't fired.
    if (needed.empty()) return tell(textAllFull);
    auto* const store = MallStorageMgr::GetInstance();
    bool isShort = false;
    for (const auto& [goodsClass, count] : needed) {
        const int offer = store->getShopCommodityIDByShelfType(goodsClass);
        // With 30 needed, a store holding 30 or more is passed over, while one holding 10 leads to
        // an order. A class without an offer in the shop doesn't count as short, as there is
        // nothing to order for it.
        if (!offer || store->getItemByShelfType(goodsClass) >= count) continue;
        isShort = true;
        // The missing number isn't worked out here; asMuchAsNeeded is passed in its place. There
        // is one request for each class that is short.
        mallShop()->SendMallShopRequest(offer, BASEINFO_TYPE_GOLD, MallShopMgr::asMuchAsNeeded);
    }
    // The mall's number is captured by value at the press, so a later OK restocks the mall that
    // was shown then, even if another has become current.
    const auto restock = [mall = shownMallId()] { MallMapItemMgr::getInstance()->SendAutoGoodRequest(mall); };
    if (isShort) {
        MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(gameText(texts::storeIsShort),
                                                              [restock](int pressed, engine::Object*) {
                                                                  // Any other button leaves the shelves as they are.
                                                                  // The box decides only about the restocking; the
                                                                  // orders above have already been sent.
                                                                  if (pressed == MESSAGE_BOX_OK) restock();
                                                              });
    } else {
        restock();
    }
    // Fired on both paths, and when the box is used, without waiting for its answer.
    fire("EVENT_MALL_CLICK_RESTOCK");
}

// --- Tips about the mall's values.

void M::_onExp(engine::Node* sender, unsigned) {
    // The leading :: is needed because the local variable hides the function of the same name.
    const MallData* malls = ::malls()->getMallData();
    const int level = malls->getMyMallLevel();
    const auto* row = config<MallConfigData>().GetMallLevelCfgByLevel(level);
    if (!row) return;
    // The next level's row only tells whether there is such a level; the requirement comes from
    // the present row. At level 5 with 150 experience of 200 needed, the line ends in 150/200 if
    // level 6 exists, and otherwise says that the highest level is reached.
    const std::string left = config<MallConfigData>().GetMallLevelCfgByLevel(level + 1)
                                 ? engine::formatText("%s%d/%d", {gameText(texts::untilNextLevel),
                                                                  malls->getMyMallExp(), row->dwNeedExp})
                                 : gameText(texts::highestLevel);
    constexpr int whatExperienceIs = 416;
    tellOf(sender, whatExperienceIs, left, levelText(level));
}

void M::_onPres(engine::Node* sender, unsigned) {
    const auto* mall = malls()->getMallData()->getMyMallBaseInfoByID(shownMallId());
    // No tip appears if the mall isn't in the player's data or, below, if its prestige level has
    // no row.
    if (!mall) return;
    const auto* row = config<MallConfigData>().GetMallPrestigeCfg(mall->bMallID, mall->bPrestigeLevel);
    if (!row) return;
    constexpr int whatPopularityIs = 418, popularity = 419;
    // Here the level comes first and the progress second, the reverse of _onExp. Level 3 with 40
    // of 100 gives the level text with 3, then a line ending in 40/100.
    tellOf(sender, whatPopularityIs, levelText(mall->bPrestigeLevel),
           engine::formatText("%s%d/%d", {gameText(popularity), mall->iPrestigeExp, row->dwNeedPrestige}));
}

void M::_onLux(engine::Node* sender, unsigned) {
    LuxuryTip::getInstance()->show(sender, true);
}
