/*
 * Builds the town's HUD from its layout and keeps it in step with the player's data. init() puts
 * marks and menus into their starting state, and updateMainUI() later pulls level, prosperity,
 * money, experience and chat marks from the managers. Which entries are visible is worked out anew
 * at each refresh, from a table that pairs a node with a switch and a required level. The three
 * open flags tie this to the menus: they decide whether the escape key is used up here, whether
 * the flat button stays hidden and whether the other menu is laid out again.
 */
#include "Classes/funcmodules/MainUIModule/MainUI.h"

#include "Classes/framework/Escape.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/MainUIModule/MenuEntryView.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/TipModule/NumberSignal.h"
#include "data/ParameterNumbers.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"
#include "engine/draw/Texture.h"

// The first list ties the layout's nodes to the members, the second its button names to the
// methods. The strings have to match the layout file letter by letter, so spellings such as
// "preesExp" or "preesSuperMajor" can't be changed here alone. A new node needs its member in the
// class and its line here.
const LayoutBinding MainUI::layout{"MainUILayer",
                                   "UI/MainUI/MainUI.ccbi",
                                   {member<&MainUI::roleLevel>("roleLevel"),
                                    member<&MainUI::prosperity>("prosperity"),
                                    member<&MainUI::tfSuperMajorTime>("tfSuperMajorTime"),
                                    member<&MainUI::btnFlat>("btnFlat"),
                                    member<&MainUI::btnNormal>("btnNormal"),
                                    member<&MainUI::btnFriend>("btnFriend"),
                                    member<&MainUI::btnStorage>("btnStorage"),
                                    member<&MainUI::btnShop>("btnShop"),
                                    member<&MainUI::btnWishPool>("btnWishPool"),
                                    member<&MainUI::btnPort>("btnPort"),
                                    member<&MainUI::btnTraffic>("btnTraffic"),
                                    member<&MainUI::btnPlane>("btnPlane"),
                                    member<&MainUI::btnExchange>("btnExchange"),
                                    member<&MainUI::btnChat>("btnChat"),
                                    member<&MainUI::btnMove>("btnMove"),
                                    member<&MainUI::btnOther>("btnOther"),
                                    member<&MainUI::btnContract>("btnContract"),
                                    member<&MainUI::btnBusiness>("btnBusiness"),
                                    member<&MainUI::btnMall>("btnMall"),
                                    member<&MainUI::btnReward>("btnReward"),
                                    member<&MainUI::move>("move"),
                                    member<&MainUI::npc>("npc"),
                                    member<&MainUI::garage>("garage"),
                                    member<&MainUI::package>("package"),
                                    member<&MainUI::option>("option"),
                                    member<&MainUI::photo>("photo"),
                                    member<&MainUI::buildingUpgrade>("buildingUpgrade"),
                                    member<&MainUI::rank>("rank"),
                                    member<&MainUI::flat>("flat"),
                                    member<&MainUI::capsule>("capsule"),
                                    member<&MainUI::business>("business"),
                                    member<&MainUI::Market>("Market"),
                                    member<&MainUI::Study>("Study"),
                                    member<&MainUI::wishPool>("wishPool"),
                                    member<&MainUI::activity>("activity"),
                                    member<&MainUI::port>("port"),
                                    member<&MainUI::shortcut>("shortcut"),
                                    member<&MainUI::mapSaving>("mapSaving"),
                                    member<&MainUI::displayNode>("displayNode"),
                                    member<&MainUI::guild>("guild"),
                                    member<&MainUI::push>("push"),
                                    member<&MainUI::helpNew>("helpNew"),
                                    member<&MainUI::mallGroup>("mallGroup"),
                                    member<&MainUI::exchangeGroup>("exchangeGroup"),
                                    member<&MainUI::traffic>("traffic"),
                                    member<&MainUI::chat>("chat"),
                                    member<&MainUI::plane>("plane"),
                                    member<&MainUI::lumoVip>("lumoVip"),
                                    member<&MainUI::homePage>("homePage"),
                                    member<&MainUI::btnGroup_LB>("btnGroup_LB"),
                                    member<&MainUI::btnGroup_RB>("btnGroup_RB"),
                                    member<&MainUI::btnGroup_RC>("btnGroup_RC"),
                                    member<&MainUI::TrafficMenuGroup>("TrafficMenuGroup"),
                                    member<&MainUI::BusinessMenuGroup>("BusinessMenuGroup"),
                                    member<&MainUI::superMajorGroup>("superMajorGroup"),
                                    member<&MainUI::expBar>("expBar"),
                                    member<&MainUI::avatarHolder>("avatarHolder"),
                                    member<&MainUI::vipShellHolder>("vipShellHolder"),
                                    member<&MainUI::questIconHolder>("questIconHolder"),
                                    member<&MainUI::baseValueHolder>("baseValueHolder"),
                                    member<&MainUI::personalInfo>("personalInfo"),
                                    member<&MainUI::communityTitleHolder>("communityTitleHolder"),
                                    member<&MainUI::tipLayer>("tipLayer"),
                                    member<&MainUI::tipLayer2>("tipLayer2"),
                                    member<&MainUI::ndChatWorldNotice>("ndChatWorldNotice"),
                                    member<&MainUI::ndChatWorldEffect>("ndChatWorldEffect"),
                                    member<&MainUI::ndChatSystemNotice>("ndChatSystemNotice"),
                                    member<&MainUI::subMenuBg>("subMenuBg"),
                                    member<&MainUI::expBarBg>("expBarBg"),
                                    member<&MainUI::expBarIcon>("expBarIcon"),
                                    member<&MainUI::iconMailNew>("iconMailNew"),
                                    member<&MainUI::iconMessageNew>("iconMessageNew"),
                                    member<&MainUI::iconShopNew>("iconShopNew"),
                                    member<&MainUI::iconOtherNew>("iconOtherNew"),
                                    member<&MainUI::iconGarageNew>("iconGarageNew"),
                                    extraMember<&MainUI::iconTrafficNew>("iconTrafficNew"),
                                    member<&MainUI::iconPackageNew>("iconPackageNew"),
                                    member<&MainUI::iconCapsuleNew>("iconCapsuleNew"),
                                    member<&MainUI::iconWishPoolNew>("iconWishPoolNew"),
                                    member<&MainUI::iconGuildNew>("iconGuildNew"),
                                    member<&MainUI::iconActivityNew>("iconActivityNew"),
                                    member<&MainUI::iconPortNew>("iconPortNew"),
                                    member<&MainUI::iconMarketNew>("iconMarketNew"),
                                    member<&MainUI::iconBusinessNew>("iconBusinessNew"),
                                    member<&MainUI::iconExchangeNew>("iconExchangeNew"),
                                    member<&MainUI::iconChatNew>("iconChatNew"),
                                    member<&MainUI::iconChatReward>("iconChatReward"),
                                    member<&MainUI::iconMallNew>("iconMallNew"),
                                    member<&MainUI::iconLumoVipNew>("iconLumoVipNew"),
                                    member<&MainUI::iconRewardNew>("iconRewardNew"),
                                    member<&MainUI::iconRewardLing>("iconRewardLing"),
                                    member<&MainUI::numberTip_message>("numberTip_message"),
                                    member<&MainUI::numberTip_garage>("numberTip_garage"),
                                    member<&MainUI::numberTip_steal>("numberTip_steal"),
                                    member<&MainUI::numberTip_moor>("numberTip_moor"),
                                    member<&MainUI::numberTip_sail>("numberTip_sail"),
                                    member<&MainUI::numberTip_plane>("numberTip_plane"),
                                    member<&MainUI::numberTip_boarding>("numberTip_boarding"),
                                    member<&MainUI::numberTip_income>("numberTip_income"),
                                    member<&MainUI::display_send>("display_send"),
                                    member<&MainUI::display_receive>("display_receive")},
                                   {button<&MainUI::_onOpenShop>("pressShop"),
                                    button<&MainUI::_onOpenStorage>("pressStorage"),
                                    button<&MainUI::_onOpenBag>("pressPackage"),
                                    button<&MainUI::_onOpenFriends>("pressFriend"),
                                    button<&MainUI::_onOther>("pressOther"),
                                    button<&MainUI::_onPressActivity>("pressActivity"),
                                    button<&MainUI::_onPressWishPool>("pressWishPool"),
                                    button<&MainUI::_onPressSail>("pressPort"),
                                    button<&MainUI::_onPressTraffic>("pressTraffic"),
                                    button<&MainUI::_onPressPlane>("pressPlane"),
                                    button<&MainUI::_onPressExchange>("pressExchange"),
                                    button<&MainUI::_onShowUserInfo>("pressPlayerInfo"),
                                    button<&MainUI::_onShowBoard>("pressMessage"),
                                    button<&MainUI::_onShowRank>("pressRank"),
                                    button<&MainUI::_onPressBatchOp>("pressShortcut"),
                                    button<&MainUI::_onShowExp>("preesExp"),
                                    button<&MainUI::_onShowLevel>("preesLv"),
                                    button<&MainUI::_onShowSysMsg>("pressSysMsg"),
                                    button<&MainUI::_onPressFlat>("pressFlat"),
                                    button<&MainUI::_onPressNormal>("pressNormal"),
                                    button<&MainUI::_onShowProsperity>("pressProsperity"),
                                    button<&MainUI::_onShowSetting>("pressOption"),
                                    button<&MainUI::_onShowGarage>("pressGarage"),
                                    button<&MainUI::_onPressIncome>("pressIncome"),
                                    button<&MainUI::_onPressMove>("pressMove"),
                                    button<&MainUI::_onShowNpcDialog>("pressNpc"),
                                    button<&MainUI::_onPressPhoto>("pressPhoto"),
                                    button<&MainUI::_onPressBuildingUpgrade>("pressBuildingUpgrade"),
                                    button<&MainUI::_onShowBusiness>("pressBusiness"),
                                    button<&MainUI::_onOpenContractDialog>("pressContract"),
                                    button<&MainUI::_onOpenMarketDialog>("pressMarket"),
                                    button<&MainUI::_onOpenStudyDialog>("pressStudy"),
                                    button<&MainUI::_onOpenLottery>("pressCapsule"),
                                    button<&MainUI::_onShowGuild>("pressGuild"),
                                    button<&MainUI::_pressReward>("pressReward"),
                                    button<&MainUI::_pressHelpNewDialog>("pressHelpNew"),
                                    button<&MainUI::_pressPushDialog>("pressPush"),
                                    button<&MainUI::_pressMall>("pressMall"),
                                    button<&MainUI::_onPressSuperMayor>("preesSuperMajor"),
                                    button<&MainUI::_onPressLumoVip>("pressLumoVip"),
                                    button<&MainUI::_pressHomePage>("pressHomePage"),
                                    extraButton<&MainUI::_onPressMapSaving>("pressMapSaving"),
                                    button<&MainUI::_onPressChat>("pressChat"),
                                    button<&MainUI::_onPressDisplay>("pressDisplay")}};

// Both are defined here because the header only declares MenuEntryView, while this file knows the
// whole type that features_ refers to.
MainUI::MainUI() = default;
MainUI::~MainUI() = default;

bool MainUI::init() {
    if (!HudLayer::init()) return false;
    // The state is read before touchEnded() closes the menu, since afterwards isMenuOpen() would
    // no longer tell that there was one. With a menu open the key is used up by closing it;
    // otherwise false lets it go on to whoever listens next. touchEnded() gets no touch here, so
    // it has to cope with null.
    leaveWithEscape(this, [this] {
        const bool isOpen = isMenuOpen();
        touchEnded(nullptr);  // any touch closes it
        return isOpen;
    });
    engine::TextureCache::get().removeByPrefix("UI/MainUI");
    money_ = MoneyUI::create();
    // Gives the bar its nodes before the first updateMainUI() calls experience_.update().
    experience_.setUp(expBarBg, expBarIcon);

    // These start hidden and wait for the code that finds a reason to show them. The traffic and
    // business groups have to start this way because their open flags start as false. iconChatNew
    // and iconChatReward need no place here, since updateChatInfo() shows or hides them at each
    // refresh.
    const std::initializer_list<engine::Node*> hidden{
        iconOtherNew,    iconShopNew, iconCapsuleNew,  iconWishPoolNew,  iconGarageNew,    iconPackageNew,
        iconGuildNew,    iconPortNew, iconMallNew,     iconRewardNew,    iconRewardLing,   iconMarketNew,
        iconBusinessNew, displayNode, superMajorGroup, TrafficMenuGroup, BusinessMenuGroup};
    for (engine::Node* node : hidden) hud::showNode(node, false);
    // The mark shows as long as the setting "1" holds a number below 1. It is read once, so a
    // later change of the setting does not reach the mark through this line.
    hud::showNode(iconLumoVipNew, engine::Settings::get().getInteger("1") < 1);
    // The order here is the order on screen and differs from the numbers in OTHERMENU: index 2 is
    // mapSaving, while OTHERMENU_NPC is 2. Never use one as an index for the other. Of these,
    // move, package, option and npc have no row in _initBtnOpenData(), so no level decides about
    // them there.
    otherMenu_ = {activity, move,     mapSaving, mallGroup, buildingUpgrade, package, option, photo,
                  npc,      wishPool, helpNew,   push,      lumoVip,         homePage};
    addFeatures();
    return true;
}

// Showing restores the buttons but opens no menu again, and it does not call updateMainUI(), so
// numbers that changed while the HUD was hidden need a refresh of their own. Hiding closes the
// traffic and business groups and forgets all open menus.
void MainUI::ShowUI(bool show) {
    if (show) {
        setLeftBackGroupButtonVisible(true);
        setVisible(true);
        if (root()) root()->run("UI in Timeline");
        // Offers may have run out while the HUD was hidden, so the reward button is decided again.
        ResetQuestLayerPos();
        return;
    }
    // This event brings the player back to the mansion's window after he made room for its next level. A later
    // editing must not do that.
    EventDispacher::getInstance()->removeEvent(this, "EVENT_CLICK_BTN_EDIT_BY_UPGRADE");
    setLeftBackGroupButtonVisible(false);
    setTrafficGroupButtonVisible(false);
    setBusinessGroupButtonVisible(false);
    setVisible(false);
    if (root()) root()->run("UI out Timeline");
    // Cleared here for all three menus together. A flag left true would keep isMenuOpen() true,
    // and _updateOpenBtn() would go on hiding the flat button with no menu on screen.
    isOtherOpen_ = isTrafficOpen_ = isBusinessOpen_ = false;
}

// More than a getter: each call also shows the money display at baseValueHolder. It works only
// after init(), which creates money_.
MoneyUI* MainUI::getMoneyUI() {
    money_->showUI(baseValueHolder);
    return money_;
}

// Refreshes what depends on the player's data and can be called as often as needed. It expects the
// player to be loaded, since user is used unchecked. The face and the VIP frame are not part of
// it; updateImage() and updateVipLevel() have to be called for those.
void MainUI::updateMainUI() {
    const UserData* user = player();
    _updateOpenBtn();
    const bool isFlat = townItems()->GetIsFlat();
    // Exactly one of the two buttons is meant to show: a flat town offers the way back to normal,
    // a normal one the way to flat.
    hud::showNode(btnFlat, !isFlat);
    hud::showNode(btnNormal, isFlat);
    // Called for its effect of showing the money; the result isn't needed.
    getMoneyUI();
    hud::writeNumber(roleLevel.get(), user->getCurLevel());
    experience_.update();
    hud::writeNumber(prosperity.get(), user->getProsPerity());
    SetMessageBoardNew(user->getMessageBoardNew());
    MainUIMgr::getInstance()->updateExchangeNew();
    updateOtherNew();
    updateChatInfo();
}

// Shows the player's own face, by the user's own id, and fills the avatar and the community title
// in one go. updateVipLevel() needs the head that this puts into avatarHolder.
void MainUI::updateImage() {
    face_.show(UserData::g_UserId, {.head = avatarHolder, .communityTitle = communityTitleHolder});
}

void MainUI::updateVipLevel(int level) {
    // Without a head in avatarHolder the level is dropped and not remembered, so it has to be set
    // again once updateImage() has made one.
    if (HeadIcon* head = face_.headIn(avatarHolder)) head->setVipBox(vipShellHolder, VIP_BOX_MIDDLE, level);
}

void MainUI::updateChatInfo() {
    // The leading :: is needed because the class has a node called chat, which hides the function
    // of that name inside its methods.
    auto* const chats = ::chat();
    hud::showNode(iconChatNew, chats->GetChatData()->GetChatNewMsg());
    hud::showNode(iconChatReward, chats->GetGuildBoardReward());
}

int MainUI::GetDiscountInvodNum() const {
    const auto& offers = quests()->getDiscountList();
    // bNumber tells how many entries are filled, but it comes with the data while the array has a
    // fixed size. Taking the smaller of the two keeps the end within the array, and entries past
    // bNumber are not counted.
    const auto* const end = offers.astTaskList + std::min<size_t>(offers.bNumber, std::size(offers.astTaskList));
    return static_cast<int>(std::count_if(offers.astTaskList, end, [](const PelkoProtocol::DiscountTask& offer) {
        // Despite its name, iRestSecs is compared with the clock, so it acts as the time at which
        // the offer ends. With the clock at 1000, offers holding 999, 1000 and 1500 count as two:
        // the one that ends this very second still runs.
        return offer.iRestSecs >= engine::Clock::seconds();
    }));
}

// Moves nothing, despite its name: it decides whether the reward button shows. That takes a
// running offer, the spending parameter at exactly 1 and a player who has reached the level stored
// under parameter 307. The answer holds only until the next call, so an offer that ends meanwhile
// does not remove the button by itself.
void MainUI::ResetQuestLayerPos() {
    // The number of a parameter, not a level; gameParameter() turns it into one.
    constexpr int rewardLevel = 307;
    const bool isOffered = GetDiscountInvodNum() > 0 && gameParameter(parameters::spendingRewards) == 1 &&
                           player()->getCurLevel() >= gameParameter(rewardLevel);
    hud::showNode(btnReward, isOffered);
    // The mark is only ever taken away here. When there is an offer it keeps its state, because an
    // offer alone does not mean that something can be collected; ShowRewardLingBtn() has that
    // answer.
    if (!isOffered) hud::showNode(iconRewardLing, false);
}

// --- Entries that open with the level.

std::vector<BtnLevelSwitch> MainUI::_initBtnOpenData() const {
    // A short name for the lookup. The numbers passed to it below are ids of parameters, so the
    // switches and levels themselves come from the tables and not from this code.
    const auto p = gameParameter;
    const bool other = p(166);  // some entries have a second set of levels
    // A row holds the node, its switch, whether the second level applies, the first level and the
    // second. A switch written as 1 is on whatever the tables say, and a level of 0 asks for
    // nothing. Rows with false ignore their last number. exchangeGroup takes the lower of the
    // first levels of plane and port, so that it is there for whichever comes first: with 20 and
    // 15 it opens at 15.
    return {
        {traffic, p(305), false, 0, 0},
        {exchangeGroup, p(304), false, std::min(p(301), p(158)), 0},
        {plane, p(300), other, p(301), p(302)},
        {port, p(157), other, p(158), p(159)},
        {rank, p(43), false, p(16), 0},
        {flat, 1, false, p(27), 0},
        {business, p(316), other, p(22), p(151)},
        {Market, 1, other, p(parameters::marketLevel), p(312)},
        {Study, 1, other, p(315), p(314)},
        {wishPool, p(87), other, p(79), p(154)},
        {capsule, 1, other, p(26), p(150)},
        {activity, p(38), false, 0, 0},
        {photo, p(50), false, 0, 0},
        {buildingUpgrade, p(89), false, p(90), 0},
        {shortcut, p(127), other, p(120), p(153)},
        {guild, p(129), other, p(124), p(152)},
        {mapSaving, p(221), other, p(222), p(223)},
        {push, p(45), false, p(242), 0},
        {helpNew, p(241), other, p(243), p(244)},
        {mallGroup, p(258), other, p(259), p(257)},
        {lumoVip, BtnLevelSwitch::platformVip, false, p(285), 0},
        {homePage, p(317), false, 0, 0},
        {chat, 1, false, p(342), 0},
    };
}

void MainUI::_updateOpenBtn() {
    const int playerLevel = player()->getCurLevel();
    // Read anew each time: a guest's parameters are others, and new tables may have come.
    for (const BtnLevelSwitch& entry : _initBtnOpenData()) {
        // platformVip has to be tested first: as 9999 it is also above 0 and would otherwise pass
        // for a plain "on" without asking the activities.
        const bool isOn =
            entry.isOn == BtnLevelSwitch::platformVip ? activities()->IsShowPlatFormLumoVip() : entry.isOn > 0;
        // Reaching the level exactly is enough. With levels 10 and 25, a player of level 20 sees
        // the entry when the first applies and not when the second does. The node is hidden as
        // well as shown here, so an entry that was switched off disappears at the next refresh.
        hud::showNode(entry.node, isOn && playerLevel >= (entry.usesOtherLevel ? entry.otherLevel : entry.level));
    }
    // Has to follow the loop, which may just have shown flat again because its level is reached.
    if (isMenuOpen()) hud::showNode(flat, false);  // a menu hides this button until it closes
    // Also after the loop, since only then is it settled which entries of the menu are visible. A
    // closed menu needs no new places.
    if (isOtherOpen_) _updateOtherButton();        // gives a new entry its place
}
