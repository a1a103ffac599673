/*
 * Runs the HUD of the guild on screen, which need not be the player's own. UpdateGuildMainUI()
 * refreshes everything from the guild data and calls UpdatePartUI(), which also answers attribute
 * events and does nothing while the layer is off screen. Small setters switch single marks, so
 * news can change one icon without a full refresh. Button handlers mostly send requests or open
 * dialogs through the managers. Gain balloons are placed here, and those that are registered are
 * tracked in one list so that they can be removed together.
 */
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"

#include "Classes/funcmodules/CharmLevelModule/CharmLevelIcon.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "Classes/funcmodules/GuildModule/EventGuildMessageData.h"
#include "Classes/funcmodules/GuildModule/GuildFloatTip.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/GuildSailMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUI.h"
#include "Classes/funcmodules/ShopModule/ShopMgr.h"
#include "Classes/funcmodules/ShopModule/UI/ShopDialog.h"
#include "Classes/innergame/mall/GuildBossModule/MallGuildBossMgr.h"
#include "Classes/middle/headMgr/HeadIcon.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/player/DataManager.h"
#include "data/player/DataUtils.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"

// The strings name nodes and presses of the layout, the template arguments the members and
// handlers that go with them. The two can differ: pressApp leads to _onJoin and pressMessage to
// _onNotice.
const LayoutBinding GuildMainUI::layout{
    "GuildUILayer",
    "UI/MainUI/GuildUI.ccbi",
    {member<&GuildMainUI::guildInfoGroup>("guildInfoGroup"),
     member<&GuildMainUI::avatarHolder>("avatarHolder"),
     member<&GuildMainUI::tfName>("tfName"),
     member<&GuildMainUI::prosperity>("prosperity"),
     member<&GuildMainUI::tfLevel>("tfLevel"),
     member<&GuildMainUI::tfOnlineNum>("tfOnlineNum"),
     member<&GuildMainUI::tfGuestNum>("tfGuestNum"),
     member<&GuildMainUI::btnApp>("btnApp"),
     member<&GuildMainUI::iconNew_message>("iconNew_message"),
     member<&GuildMainUI::messageGroup>("messageGroup"),
     member<&GuildMainUI::iconNew_flower>("iconNew_flower"),
     member<&GuildMainUI::btnApplication>("btnApplication"),
     member<&GuildMainUI::iconNew_application>("iconNew_application"),
     member<&GuildMainUI::applicationGroup>("applicationGroup"),
     member<&GuildMainUI::baseValueHolder>("baseValueHolder"),
     member<&GuildMainUI::tfCharm>("tfCharm"),
     member<&GuildMainUI::subBoardGroup>("subBoardGroup"),
     member<&GuildMainUI::btnCharmTip>("btnCharmTip"),
     member<&GuildMainUI::charmHolder>("charmHolder"),
     member<&GuildMainUI::guildSailGroup>("guildSailGroup"),
     member<&GuildMainUI::iconNew_guildSail>("iconNew_guildSail"),
     member<&GuildMainUI::iconBoardNew>("iconBoardNew"),
     member<&GuildMainUI::iconRewardsQuestGetPublish>("iconRewardsQuestGetPublish"),
     member<&GuildMainUI::rewardsQuestGroup>("rewardsQuestGroup"),
     member<&GuildMainUI::iconRewardsQuestNew>("iconRewardsQuestNew"),
     member<&GuildMainUI::iconRewardsQuestGet>("iconRewardsQuestGet"),
     member<&GuildMainUI::questGroup>("questGroup"),
     member<&GuildMainUI::bossGroup>("bossGroup"),
     member<&GuildMainUI::cloth>("cloth")},
    {button<&GuildMainUI::_onHome>("pressHome"), button<&GuildMainUI::_onJoin>("pressApp"),
     button<&GuildMainUI::_onNotice>("pressMessage"), button<&GuildMainUI::_onFlower>("pressFlower"),
     button<&GuildMainUI::_onApplyInfo>("pressApplication"), button<&GuildMainUI::_onAvatar>("pressAvatar"),
     button<&GuildMainUI::_pressBoard>("pressBoard"), button<&GuildMainUI::_onPressCharm>("pressCharmTip"),
     button<&GuildMainUI::_onPressQuest>("pressGuildQuest"), button<&GuildMainUI::_onPressSail>("pressGuildSail"),
     button<&GuildMainUI::_onPressRewardTask>("pressRewardsQuest"),
     button<&GuildMainUI::_onPressGuildBoss>("pressGuildBoss"),
     button<&GuildMainUI::_onPressGuidCloth>("pressCloth")}};

namespace {

// Looks the details up again on each call, so a request or a label uses the guild that is current
// at that moment.
const PelkoProtocol::GuildDetailInfo& shownDetails() {
    return guilds()->GetGuildData()->GetCurrentDetailInfo();
}
uint64_t shownGuildId() {
    return shownDetails().stGuildInfo.ullGuildUid;
}

}  // namespace

GuildMainUI::GuildMainUI() = default;
GuildMainUI::~GuildMainUI() = default;

bool GuildMainUI::init() {
    if (!HudLayer::init()) return false;
    money_ = MoneyUI::create();
    // Both marks start hidden, until a refresh or one of the setters has news to show. This has to
    // come after HudLayer::init(), which builds the layout.
    SetGuildBoardNewMsg(false);
    SetGuildBoardReward(false);
    auto* const events = EventDispacher::getInstance();
    events->addEvent(this, &GuildMainUI::_sendMsg, "guildmessagesend");
    // The same method serves the event and the full refresh, which is why it takes a payload that
    // it never reads.
    events->addEvent(this, &GuildMainUI::UpdatePartUI, "roleAttrChange");
    events->addEvent(this, &GuildMainUI::_onBtnNoticeNew, "eventguildnotice");
    return true;
}

// The level event is bound here and not in init(), so the sail button follows level changes only
// after this has been called.
void GuildMainUI::addListener() {
    EventDispacher::getInstance()->addEvent(this, &GuildMainUI::_onRoleLevelChange, "userLevelChange");
}

void GuildMainUI::registerWithTouchDispatcher() {
    engine::TouchDispatcher::get().add(this, this, 2, false);
}

bool GuildMainUI::isShowing() const {
    // Three things must hold: the layout was built, it hangs in a parent, and this layer is itself
    // attached. The last one matters most, as init() already puts the layout into the layer long
    // before the layer need be on screen.
    return root() && root()->parent() && parent();
}

// --- Refreshing.

void GuildMainUI::UpdateGuildMainUI() {
    const GuildData* data = guildData();
    money_->showUI(baseValueHolder);
    hud::showNode(btnApp, !guilds()->IsInGuild());

    // Writes out the remembered flag, which _onBtnNoticeNew() may have changed while the layer was
    // off screen.
    hud::showNode(iconNew_message, hasNotice_);
    hud::showNode(iconNew_flower, false);
    hud::showNode(iconNew_application, data->GetHasApplyMsg());
    SetGuildSailNew(data->GetHasGuildSailNew());
    // One number carries three marks as bits. With 5, which is 101 in binary, bits 0 and 2 are
    // set: the new-quest icon and the board reward show, and the collect icon is hidden. The shift
    // binds tighter than the &, so no brackets are needed.
    const int news = data->GetCommonGuildNew();
    hud::showNode(iconRewardsQuestNew, news & 1 << 0);
    SetRewardTaskGet(news & 1 << 1);
    SetGuildBoardReward(news & 1 << 2);

    const uint64_t uid = UserData::g_UserId;
    hud::showNode(applicationGroup, guilds()->IsGuildCreater(uid) || guilds()->IsGuildViceMaster(uid));
    hud::showNode(questGroup, guilds()->IsCurrentGuildMember(uid));

    // The picture is made on the first refresh and then kept, so later refreshes do not stack a
    // second one on the holder.
    if (!picture_) {
        picture_ = HeadIcon::create();
        picture_->setHolder(avatarHolder);
        picture_->setIcon("Npc/guildAvatar.png");
    }
    hud::showNode(guildInfoGroup, true);

    // Has no effect unless the layer is already attached, so names and numbers are filled in only
    // by a refresh that comes after that.
    UpdatePartUI(nullptr);
    _updateGuildSailBtn();
    _updateGuildClothBtn();
    SetGuildBoardNewMsg(data->GetGuildBoardNew());
}

void GuildMainUI::UpdatePartUI(engine::Object*) {
    if (!isShowing()) return;
    UpdatePeopleNum();
    hud::write(tfName.get(), shownDetails().stGuildInfo.szGuildName);
    // The label called prosperity shows the guild's member count here.
    hud::writeNumber(prosperity.get(), shownDetails().bMemberCount);
    // This is the number of a parameter, not a level. If gameParameter() gives 3 for it, the boss
    // group shows from guild level 3 on and stays hidden at 2, and only for members.
    constexpr int bossLevel = 294;
    const bool isOwn = guilds()->IsGuildMember();
    hud::showNode(messageGroup, isOwn);
    hud::showNode(rewardsQuestGroup, isOwn);
    hud::showNode(bossGroup, isOwn && guildData()->GetMyGuildLevel() >= gameParameter(bossLevel));
    hud::showNode(btnApp, !guilds()->IsInGuild());
    hud::writeNumber(tfCharm.get(), player()->getCharmValue());
    hud::writeNumber(tfLevel.get(), shownDetails().stGuildInfo.bGuildLevel);
    // Created once, when the holder exists, and reused by later calls, which only set the level on
    // it.
    if (!charm_ && charmHolder) {
        charm_ = CharmLevelIcon::create();
        charmHolder->addChild(charm_);
    }
    HeadMgr::getInstance()->setPlayerCharmLevel(UserData::g_UserId, charm_);
}

void GuildMainUI::UpdatePeopleNum() {
    const GuildData* data = guildData();
    hud::writeNumber(tfOnlineNum.get(), data->GetOnlineMemberNum());
    hud::writeNumber(tfGuestNum.get(), data->GetGuestNum());
}

void GuildMainUI::_updateGuildSailBtn() {
    // These are parameter numbers too. The level to reach is read from 207 if the secondLevels
    // parameter is above 0, otherwise from 206. If the chosen one gives 20, a player of level 20
    // sees the button and one of 19 does not. Membership of the guild on screen and a guildShips
    // value of at least 1 are needed as well.
    constexpr int guildShips = 205, firstLevel = 206, secondLevel = 207;
    const int level = gameParameter(gameParameter(parameters::secondLevels) > 0 ? secondLevel : firstLevel);
    hud::showNode(guildSailGroup, guilds()->IsCurrentGuildMember(UserData::g_UserId) &&
                                      gameParameter(guildShips) >= 1 && player()->getCurLevel() >= level);
}

void GuildMainUI::_updateGuildClothBtn() {
    hud::showNode(cloth, gameParameter(parameters::outfits) &&
                             player()->getCurLevel() >= gameParameter(parameters::outfitLevel));
}

// --- Marks.

void GuildMainUI::SetBtnNoticeNew(bool isNew) {
    // The flag is stored besides the icon, because UpdateGuildMainUI() sets the icon from it
    // again.
    hasNotice_ = isNew;
    hud::showNode(iconNew_message, isNew);
}
void GuildMainUI::SetGuildBoardReward(bool hasReward) {
    hud::showNode(iconRewardsQuestGetPublish, hasReward);
}
void GuildMainUI::SetRewardTaskGet(bool canCollect) {
    hud::showNode(iconRewardsQuestGet, canCollect);
}
void GuildMainUI::SetGuildBoardNewMsg(bool isNew) {
    hud::showNode(iconBoardNew, isNew);
}
// A true value marks only this layer's icon and leaves the town's HUD alone. As
// UpdateGuildMainUI() comes through here, a full refresh can clear the town's mark as well.
void GuildMainUI::SetGuildSailNew(bool isNew) {
    hud::showNode(iconNew_guildSail, isNew);
    // Without news in his guild, the guild button of the town's HUD loses its mark, too.
    if (MainUI* town = MainUIMgr::getUI(); town && !isNew && guilds()->IsGuildMember()) town->SetGuildNew(false);
}

void GuildMainUI::_onBtnNoticeNew(engine::Object* payload) {
    // The cast gives null for a missing payload or one of another type, and the flag then keeps
    // its value.
    auto* const isNew = dynamic_cast<EventTypes::EventNormalData*>(payload);
    if (!isNew) return;
    hasNotice_ = isNew->value;
    // Off screen only the flag changes, and the next full refresh brings the icon in line.
    if (isShowing()) hud::showNode(iconNew_message, hasNotice_);
}

void GuildMainUI::_sendMsg(engine::Object* payload) {
    using Message = EventTypes::EventGuildMessageData;
    auto* const message = dynamic_cast<Message*>(payload);
    // Other kinds of guild message arrive under the same event name and are dropped here.
    if (message && message->kind == Message::chatLine) guilds()->SendChatGuildCSReq(0, message->text);
}

// --- Buttons.

void GuildMainUI::_onHome() {
    // Sends the id of the guild on screen, so a visitor leaves the guild being visited.
    guilds()->SendLeaveGuildCSReq(shownGuildId(), true);
}
void GuildMainUI::_onJoin() {
    guilds()->SendApplyJoinGuildCSReq(shownGuildId());
}
void GuildMainUI::_onNotice() {
    guilds()->showGuildNoticeDialog(true);
    // Uses the event that init() binds to _onBtnNoticeNew(), so the flag and the icon are cleared
    // there and other listeners hear of it, too.
    fire("eventguildnotice", false);
}
void GuildMainUI::_onFlower() {
    guilds()->showGuildFlowerDialog(true, 0);
}
void GuildMainUI::_onApplyInfo() {
    // The flag in the data is cleared along with the icon, otherwise the next full refresh would
    // show the mark again.
    guildData()->SetHasApplyMsg(false);
    hud::showNode(iconNew_application, false);
    guilds()->showGuildApplyDialog(true);
}
void GuildMainUI::_onAvatar() {
    guilds()->showGuildInfoDialog(true, true);
}
void GuildMainUI::_pressBoard() {
    chat()->showChatDialog(ChatData::guildChat);
}
void GuildMainUI::_onPressQuest() {
    guilds()->SendFetchTaskData();
    GuideMgr::GetInstance()->ShowVersionIntoPage(15, false);
}
void GuildMainUI::_onPressSail() {
    if (hud::levelAllows(206)) fleet()->sendFetchSailStateReq(0);
}
void GuildMainUI::_onPressRewardTask() {
    guilds()->SendHBHistoryReq();
    guilds()->SendFetchGuildOfferTaskInfo();
}
void GuildMainUI::_onPressGuildBoss() {
    MallGuildBossMgr::GetInstance()->sendFetchGuildBossReq();
}
void GuildMainUI::_onPressGuidCloth() {
    constexpr int clothesMenu = 12;
    // Stops before the shop is touched, so a player below the level does not leave it set to come
    // from the guild.
    if (!hud::levelAllows(parameters::outfitLevel)) return;
    ShopDialog* const shop = ::shop()->getShopDialog();
    shop->setIsFromGuild(true);
    shop->showDialog(true, clothesMenu, 0, 0);
}

void GuildMainUI::_onPressCharm() {
    // Joins three texts with line breaks and ends with the charm level, whereas the tfCharm label
    // shows the charm value.
    const std::string text = std::string(gameText(texts::whatCharmIs)) + "\n" + gameText(texts::whatBadgesAre) +
                             "\n" + gameText(texts::yourCharm) + std::to_string(player()->getCharmLevelValue());
    hud::showTip(btnCharmTip, text, 300, {30, 0});
}

// --- Places and gains.

engine::Point GuildMainUI::GetPosGlamour() const {
    return hud::placeOf(tfCharm);
}

engine::Point GuildMainUI::getGuildSailPos() const {
    // A hidden button counts as absent and gives (0, 0), so callers cannot tell it from a button
    // that really stands there.
    if (!hud::isShown(guildSailGroup)) return {};
    const engine::Size size = guildSailGroup->contentSize();
    // Half the width to the left and the full height up. A group placed at (200, 100) and sized 80
    // by 60 gives (160, 160).
    return hud::placeOf(guildSailGroup) + engine::Point{-size.width / 2, size.height};
}

engine::Point GuildMainUI::GetBaseAttrBtnPosByType(int type) const {
    // The charm button belongs to this layout, and places for other types come from MoneyUI, which
    // init() must have made.
    return type == BASEINFO_TYPE_CHARM ? hud::placeOf(btnCharmTip) : money_->getBtnPosByID(type);
}

engine::Point GuildMainUI::GetBackHomeBtnPos() const {
    // Worked out from the window size and not from a node: a window 960 wide gives (915, 45).
    return {engine::Director::get().winSize().width - 45, 45};
}

void GuildMainUI::floatTips(int type, int amount) {
    // Charm and the special items, except experience, get the Down balloon, 20 to the right of
    // their button. Experience and ordinary items get the Up balloon, 45 above the home button's
    // place, so at (915, 90) in a window 960 wide. If create() gives null, nothing is shown.
    const bool isCounted = DataUtils::isSpecItemID(type) || type == BASEINFO_TYPE_CHARM;
    if (isCounted && type != BASEINFO_TYPE_EXP) {
        auto* const tip = GuildFloatTipDown::create(type, amount);
        if (!tip) return;
        tip->show();
        addChild(tip);
        tip->setPosition(GetBaseAttrBtnPosByType(type) + engine::Point{20, 0});
    } else if (auto* const tip = GuildFloatTipUp::create(type, amount, true)) {
        tip->show();
        addChild(tip);
        tip->setPosition(GetBackHomeBtnPos() + engine::Point{0, 45});
    }
}

void GuildMainUI::addFloatUp(GuildFloatTipUp* tip) {
    // Up and Down balloons go into the same list, so removeFloatTip() takes both kinds. Taking out
    // a balloon that is not listed does nothing.
    floatTips_.add(tip);
}
void GuildMainUI::removeFloatUp(GuildFloatTipUp* tip) {
    floatTips_.remove(tip);
}
void GuildMainUI::addFloatDown(GuildFloatTipDown* tip) {
    floatTips_.add(tip);
}
void GuildMainUI::removeFloatDown(GuildFloatTipDown* tip) {
    floatTips_.remove(tip);
}
