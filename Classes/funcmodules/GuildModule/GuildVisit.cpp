// The guild's scene: how the player and others come and go, and its HUD.

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/EventTypes.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Requests.h"
#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/GuildModule/GuildItemMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "Classes/funcmodules/MapItemModule/DropItem.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/innergame/mall/MapItemModule/MallMapItemMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

using namespace PelkoProtocol;

// --- The player comes and goes.

void GuildMgr::SendEnterGuildCSReq(uint64_t guildId, int password) {
    if (MallMapItemMgr::asksToWait()) return;
    askAndWait<GuildCS_Request>(GUILD_ENTER, [&](GuildCS_Request& request) {
        request.stRequest.stEnterGuildCSReq = {.ullGuildUid = guildId, .iPassword = password};
    });
}

void GuildMgr::SendLookReq() {
    if (MallMapItemMgr::asksToWait()) return;
    askAndWaitForAny<GuildCS_Request>(GUILD_LOOK_AROUND, [](auto&) {});  // the server answers as to GUILD_ENTER
}

void GuildMgr::SendLeaveGuildCSReq(uint64_t guildId, bool goHome) {
    if (!guildId) return;
    goesHome_ = goHome;
    askAndWait<GuildCS_Request>(
        GUILD_LEAVE, [&](GuildCS_Request& request) { request.stRequest.stLeaveGuildCSReq.ullGuildUid = guildId; });
}

namespace {

void keepGuild(GuildData& data, const EnterGuildCSRsp& guild) {
    data.SetCurrentGuildDetailInfo(guild.stGuildDetailInfo);
    if (data.myGuildId() == data.shownGuildId()) {  // another guild says nothing of what waits in his own
        data.SetMyGuildDetailInfo(guild.stGuildDetailInfo);
        data.SetHasApplyMsg(guild.bHaveNewJoinMsg);
        data.SetHasGuildSailNew(guild.bHaveNewGuildMsg);
        data.SetCommonGuildNew(guild.iCommonNewMsg);
    }
    data.setGuildGiftInfo(guild.stGuildSendGiftInfo);
    data.InitOnlineMemberData(guild.stGuildMemberInfo, guild.stGuildActionInfo);
    data.SetAddMemberNumber(guild.bAddMemberCount);
    data.SetCurrentGuildTitleInfo(guild.stGuildTitleInfo);
    data.setStars(guild.ullWomanGlamourUid, guild.ullManGlamourUid);
    data.SetCurViceMasterUid(guild.ullAssistant);
}

void buildScene() {
    auto* const town = townItems();
    town->RemoveAllMapItemEvent();
    town->removeAllItems();
    // The player no longer visits the friend from whose town he may have come.
    DataManager::getInstance()->setCurrentUid(UserData::g_UserId);
    GuildMapMgr::GetInstance()->initMapData({12, 0}, 60, 60);
    // From one guild to the next the scene stays: only its people change.
    if (SceneMgr::GetInstance()->SwitchScene(SCENE_GUILD)) return;
    auto* const people = guildScene();
    people->RemoveAllGuildItem();
    people->InitAllGuildItem();
}

}  // namespace

// Keeps the data first, because the scene's first frame reads who is there.
void GuildMgr::entered(const EnterGuildCSRsp& guild) {
    keepGuild(data_, guild);
    DialogsManager::GetInstanse()->CloseAllDialog();  // before the new scene, which may open an invitation
    buildScene();
    showMainUI(true);
    hud_->SetBtnNoticeNew(guild.bHaveNewGiftMsg);

    const bool isOwn = IsGuildMember();
    SoundManager::GetInstance()->PlayBackground(isOwn ? "sound/MyFamily.mp3" : "sound/FriendsFamily.mp3");
    if (isOwn) {
        fire("EVENT_SELF_GUILD_ENTER");
        guildScene()->setBoardEffectTag(false);
    }
    guildScene()->SetGuildTreeItem(guild.stGuildTreeInfo);
}

// If the player leaves for a friend's town, the scene has changed already. No window is closed here, since one may
// tell why he has to leave.
void GuildMgr::left() {
    data_.LeaveGuild();
    if (!isInGuildScene()) return;
    guildScene()->RemoveAllGuildItem();
    if (goesHome_)
        LoginMgr::GetInstance()->SendUserBuildingInfoRequest(false);
    else
        SceneMgr::GetInstance()->SwitchScene(SCENE_TOWN);
}

void GuildMgr::forgetMyGuild() {
    data_.clearMyGuildData();
    showGuildsAnew();  // an open window would still offer to enter that guild or to quit it
    SetGuildBoardNew(false);
    chat()->SetGuildBoardReward(false);
    showBoardAnew(false);
    fire("eventguildnotice", false);
}

// --- Others come and go.

namespace {

void othersCameOrLeft(const GuildCS_Response& answer) {
    const NotifyOnlineMemberGuildCSRsp& notice = answer.stResponse.stNotifyOnlineMemberGuildCSRsp;
    const std::span people(notice.astMemberInfoList, notice.bMemberCount);
    if (!guildData()->shownGuildId()) return;
    guildData()->SetOnlineMemberEnterOrLeave(people);
    auto* const figures = guildScene();
    const char* sound = nullptr;
    for (const GuildMemberOnlineInfo& person : people) {
        if (person.bType != 0) {
            figures->RemoveOnePeopleByUid(person.ullMemberUid);
            continue;
        }
        figures->AddOnePeople({person.bMemberType, person.ullMemberUid, person.bTitleIndex});
        if (person.bMemberType)
            sound = "sound/MemberOnLine.mp3";
        else if (!sound)
            sound = "sound/VisitorToJoin.mp3";
    }
    if (sound && guilds()->isInGuildScene()) SoundManager::GetInstance()->PlayEffect(sound);
    guilds()->UpdateGuildMainUI();
}

void playerWasSentAway(uint64_t guildId) {
    constexpr int memberText = 202, guestText = 203;
    const bool isShown = guildId == guildData()->shownGuildId(), isOwn = guildId == guildData()->myGuildId();
    if (!isShown && !isOwn) return;
    const auto& guild = isOwn ? guildData()->GetMyGuildDetailInfo() : guildData()->GetCurrentDetailInfo();
    const std::string name = guild.stGuildInfo.szGuildName;
    if (isOwn) guilds()->forgetMyGuild();
    const bool isInMall = SceneMgr::GetInstance()->getCurrentType() == SCENE_MALL;
    if (isOwn && isShown && isInMall) return;
    if (isShown) guilds()->SendLeaveGuildCSReq(guildId, true);
    MessageBoxMgr::GetInstance()->TellInAnyScene(gameText(isOwn ? memberText : guestText, {name}), {});
}

void somebodyWasSentAway(const GuildCS_Response& answer) {
    const NotifyKickGuildMemberCSRsp& notice = answer.stResponse.stNotifyKickGuildMemberCSRsp;
    if (notice.ullMemberUid == UserData::g_UserId) return playerWasSentAway(notice.ullGuildUid);
    if (notice.ullGuildUid != guildData()->shownGuildId()) return;
    const GuildMemberOnlineInfo leaving{
        .bType = 1, .bMemberType = notice.bMemberType, .ullMemberUid = notice.ullMemberUid};
    guildData()->SetOnlineMemberEnterOrLeave({&leaving, 1});
    guildScene()->RemoveOnePeopleByUid(notice.ullMemberUid);
    guilds()->UpdateGuildMainUI();
}

// The answer to GUILD_ENTER, and also to GUILD_LOOK_AROUND.
void cameIn(const GuildCS_Response& answer, const Asked& entering) {
    const bool looksAround = !entering.isFor(GuildCS_Request::messageId, GUILD_ENTER);
    const Asked asked = looksAround ? takeRequest(GuildCS_Response::messageId, GUILD_LOOK_AROUND) : entering;
    if (!asked.isHere()) return;
    const EnterGuildCSRsp& guild = answer.stResponse.stEnterGuildCSRsp;
    if (!asked.isQuiet()) {
        constexpr int none = -1;
        const int code = asked.request<GuildCS_Request>().stRequest.stEnterGuildCSReq.iPassword;
        guilds()->keepCode(looksAround ? none : code);
        return guilds()->entered(guild);
    }
    // On a new day. The server takes that for coming back, which may have let the tree ripen.
    guildData()->setGuildGiftInfo(guild.stGuildSendGiftInfo);
    guilds()->showFlowersAnew();
    if (!guildScene()->GetMoneyTreeState()) guildScene()->SetGuildTreeItem(guild.stGuildTreeInfo);
}

}  // namespace

GuildRows visitRows() {
    return {
        .answers = {{GUILD_ENTER, cameIn}, {GUILD_LEAVE, [](auto&) { guilds()->left(); }}, {GUILD_LOOK_AROUND}},
        .notices = {{GUILD_NOTIFY_PRESENCE, othersCameOrLeft}, {GUILD_NOTIFY_KICKED, somebodyWasSentAway}}};
}

// --- The HUD.

bool GuildMgr::isInGuildScene() const {
    return SceneMgr::GetInstance()->getCurrentType() == SCENE_GUILD;
}

GuildMainUI* GuildMgr::getMainUI() {
    return hud_;
}

void GuildMgr::showMainUI(bool show) {
    if (!show && !hud_) return;
    if (!hud_) hud_ = GuildMainUI::create();
    hud_->removeListener();
    hud_->removeFromParent();
    if (!show) return;
    layers()->getGuildMainUILayer()->addChild(hud_);
    hud_->addListener();
    hud_->UpdateGuildMainUI();
}

// The price of flowers for all depends on how many people are there, so their window changes, too.
void GuildMgr::UpdateGuildMainUI() {
    if (hud_) hud_->UpdatePartUI(nullptr);
    showFlowersAnew();
}

engine::Point GuildMgr::GetBackHomeBtnPos() {
    return hud_ && hud_->isShowing() ? hud_->GetBackHomeBtnPos() : engine::Point{};
}
engine::Point GuildMgr::GetMoneyUIBtnPosByType(int attribute) {
    return hud_ && hud_->isShowing() ? hud_->GetBaseAttrBtnPosByType(attribute) : engine::Point{};
}
engine::Point GuildMgr::GetGlamourPosFromGuildMainUI() {
    return hud_ && hud_->isShowing() ? hud_->GetPosGlamour() : engine::Point{};
}

void GuildMgr::gotMaterial(engine::Object* payload) {
    const auto* const drop = dynamic_cast<DropItem*>(payload);
    if (!drop || !isInGuildScene() || !hud_) return;
    drop->playArrival();
    hud_->floatTips(drop->getItemID(), drop->getItemNum());
}
