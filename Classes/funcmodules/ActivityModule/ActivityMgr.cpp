/*
 * Runs the daily rewards, the naming of an inviter and the platform's membership. Data about the
 * town opens or refreshes a reward panel through the queue of pop-ups; the panel's claim goes to
 * the server, and isClaiming_ holds the panel's turn until an answer, a refusal or a new login
 * ends it. Dialogs are made when first needed and then kept, so their data is set before each
 * showing. A paid month is only noted here and told to the server at the next login.
 */
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"

#include <algorithm>

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ActivityModule/UI/DailyRewardDialogs.h"
#include "Classes/funcmodules/ActivityModule/UI/InviteDialogs.h"
#include "Classes/funcmodules/ActivityModule/UI/LumoVipDialog.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/GuideModule/GuideMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

// The text behind a word arrives as a string. One without a number becomes 0, which for the
// membership means the page shown last.
const WindowWords words{
    {"inviter", [](auto&) { activities()->showNewInviteDialog(true); }},
    {"invited", [](auto& uid) { activities()->showNewAvatarDialog(std::strtoull(uid.c_str(), nullptr, 10)); }},
    {"invite", [](auto&) { activities()->showInviteFeedDialog(); }},
    {"membership", [](auto& page) { activities()->ShowLumoVipDialog(true, std::atoi(page.c_str())); }}};

}  // namespace

ActivityMgr* ActivityMgr::GetInstance() {
    return singleton<ActivityMgr>();
}

// Defined here, where the dialog classes behind the Ref members are complete; the header only
// declares their names.
ActivityMgr::ActivityMgr() = default;
ActivityMgr::~ActivityMgr() = default;

bool ActivityMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &ActivityMgr::_onLoginSuccess, "loginSuccess");
    return IModuleMgr::Init();
}

bool ActivityMgr::Finalize() {
    EventDispacher::getInstance()->removeEvent(this, "loginSuccess");
    return IModuleMgr::Finalize();
}

bool ActivityMgr::ResetModuleData() {
    purchase_ = 0;
    // A claim is forgotten, since the queue of pop-ups that waits for its end starts anew, too.
    isClaiming_ = false;
    return true;
}

// --- Daily rewards.

AbstractDialog* ActivityMgr::GetContinLoginDialog() {
    return madeOnce(continLogin_);
}
AbstractDialog* ActivityMgr::GetDailySignDialog() {
    return madeOnce(dailySign_);
}

// Called with each answer about the town. The panel doesn't open during the tutorial or on the player's first
// level. One that closes unread with the scene he was in opens again in the next.
void ActivityMgr::SetCurrentContinLoginDay(int day) {
    // Kept before the checks, so that the panel's items read the right day even when nothing opens
    // now.
    continLoginDay_ = day;
    if (GuideMgr::GetInstance()->GetCurGuideId() || player()->getCurLevel() <= 1 || !day) return;
    auto* const panel = whileOpen(continLogin_);
    if (panel && !SceneMgr::GetInstance()->isChanging()) return panel->RefreshContinLoginDialog();
    popups()->AddDialogQueue(CommDialogType::continLogin, 0, 0, "", nullptr, 2, false);
}

void ActivityMgr::SetCurrentDailySignDay(const SignInRewardInfo& info) {
    // Must be stored before HaveGetDailySignReward is asked below, since that reads it.
    signIn_ = info;
    if (GuideMgr::GetInstance()->GetCurGuideId() || player()->getCurLevel() <= 1 || !info.bDay) return;
    auto* const panel = whileOpen(dailySign_);
    if (panel && !SceneMgr::GetInstance()->isChanging()) return panel->RefreshDailySignDialog();
    // An open panel is refreshed even after the reward was taken, but a new one is queued only
    // while today's is still to be had.
    if (HaveGetDailySignReward(info.bDay)) return;
    popups()->AddDialogQueue(CommDialogType::dailySign, 0, 0, "", nullptr, 2, false);
}

bool ActivityMgr::HaveGetDailySignReward(int day) const {
    constexpr int days = 32;
    // Bit 0 stands for day 1. With a value of 5, days 1 and 3 are taken and day 2 is not. The
    // range is tested first, since a shift by a negative number or by 32 and more would be
    // undefined.
    return day >= 1 && day <= days && (signIn_.dwSignInReward >> (day - 1) & 1);
}

void ActivityMgr::SendActivityRewardRequest(DRAW_REWARD_CMD reward) {
    // Set before the request leaves, so that endClaim finds the claim whenever the answer comes.
    isClaiming_ = true;
    ask<DrawReward_Request>(reward);
}

// Queues the window of the received item before the panel's turn ends, so that it is the next one to open.
void ActivityMgr::ProcessActivityRewardRsp(const Item& item) {
    constexpr int priority = 3;
    // Without an item there is no window to show, but the panel's turn ends all the same.
    if (item.iItemID) {
        popups()->AddDialogQueue(CommDialogType::newItem, item.iItemID, item.iItemNumber, "", nullptr, priority,
                                 true);
    }
    endClaim();
}

void ActivityMgr::endClaim() {
    // The flag is cleared as it is read, so each claim fires the event at most once, however many
    // of answer, refusal and login get here.
    if (std::exchange(isClaiming_, false)) fire("closeCommDialog");
}

// --- Invitations.

void ActivityMgr::processInvite() {
    constexpr int stepSwitch = 139, stepEndsAtLevel = 128;
    // The local name hides the function, which is why the calls below need the leading "::".
    const int friends = ::friends()->getSorelLumoFriendsNum();
    // Nothing is asked when the step is switched off, no friend could be the inviter, the player
    // has reached the level in the parameter, or an inviter is already named.
    if (!gameParameter(stepSwitch) || !friends || player()->getCurLevel() >= gameParameter(stepEndsAtLevel) ||
        player()->getHasPutInvite()) {
        return fire("EVENT_CHOOSE_INVITE_FRIEND_END");
    }
    if (friends > 1) return showNewInviteDialog(true);
    const auto& rows = ::friends()->getLumoFriendData();
    // Relies on a friend count of 1 meaning that one row has isPlatformFriend set; the result is
    // used without a test for the end.
    const uint64_t inviter = std::ranges::find_if(rows, &friendInfo::isPlatformFriend)->uid;
    SendInviteRequest(inviter);
    showNewAvatarDialog(inviter);
}

void ActivityMgr::SendInviteRequest(uint64_t uid) {
    // The answer comes under the same command and marks the inviter as named, after which
    // processInvite asks no more. isClaiming_ stays untouched, since no panel of the queue waits
    // for this.
    askOnce<DrawReward_Request>(DRAW_REWARD_SET_INVITER, [uid](DrawReward_Request& request) {
        request.stRequestParam.stDrawSetInviteUid_Request.ullInviteUid = uid;
    });
}

void ActivityMgr::showNewInviteDialog(bool show) {
    madeOnce(invite_)->show(show);
}
void ActivityMgr::showConfirmFeedDialog(uint64_t uid) {
    // madeOnce also fills confirm_, so the next line can use the member directly.
    madeOnce(confirm_)->SetData(uid);
    confirm_->show(true);
}
void ActivityMgr::showNewAvatarDialog(uint64_t uid) {
    madeOnce(named_)->SetData(uid);
    named_->show(true);
    named_->setPosition({80, 20});
}
void ActivityMgr::showInviteFeedDialog() {
    madeOnce(feed_)->show(true);
}

// --- The platform's membership.

bool ActivityMgr::IsShowPlatFormLumoVip() {
    constexpr int membershipSwitch = 191, fromLevel = 285;
    // The first parameter is a switch that must be 1; the second holds the lowest level itself.
    return DataManager::getInstance()->platform == PLATFORM_LUMO && gameParameter(membershipSwitch) == 1 &&
           player()->getCurLevel() >= gameParameter(fromLevel);
}

void ActivityMgr::ShowLumoVipDialog(bool show, int page) {
    // The dialog is made even for a call that hides it. The page is chosen before it shows, and a
    // page of 0 leaves the earlier choice.
    LumoVipDialog* const dialog = madeOnce(lumoVip_);
    if (show && page) dialog->SetPageType(page);
    dialog->show(show);
}

void ActivityMgr::SendOperatingLumoVipRequest() {
    // Sends nothing itself; _onLoginSuccess does that.
    monthPaid_ = true;
}

void ActivityMgr::SendLumoVIPUpgrade() {
    // The answer reaches ProcessLumoVipUpGrade; until then canUpgrade_ keeps its last value.
    GamePlay::MessageManager::GetInstance()->Ask<LumoVIPUpgrade_Request>();
}

bool ActivityMgr::CanUpGradeSupperVip() const {
    return player()->isOpenPlatFormByType(PLATFORM_VIP_LUMO) && canUpgrade_;
}

void ActivityMgr::_onLoginSuccess(engine::Object*) {
    endClaim();  // after a new login, no answer to an earlier claim can come
    // Reading the mark clears it, so that a later login doesn't send the same notice again.
    if (!std::exchange(monthPaid_, false) || !purchase_) return;
    GamePlay::MessageManager::GetInstance()->Ask<LumoVIP_Notify>(
        [this](LumoVIP_Notify& notice) { notice.bOpCmd = static_cast<uint8_t>(purchase_); });
}
