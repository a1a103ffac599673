/*
 * Sends the login's requests and sorts the messages that come back. HanderMessage() picks by
 * message id; the answer to a request goes through takeAnswer(), which splits off background
 * fetches and news, then hands a success to takeResult() and a failure to takeRefusal(). A login
 * runs as a chain: its answer leads to the request for the town, and the town's answer to the one
 * for the diamonds. Two things are shared on the way: g_isRelogin, set at sending and cleared when
 * the town comes, and townsAsked_, which tells what each town was asked for.
 */
#include "Classes/funcmodules/LoginModule/LoginHandler.h"

#include <algorithm>
#include <cstring>

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/AdsModule/AdsMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/ErrnoConfigData.h"
#include "engine/core/Log.h"
#include "engine/device/Native.h"
#include "net/MessageManager.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"
#include "protocol/Notices.records.h"

using namespace PelkoProtocol;
using GamePlay::MessageManager;

bool LoginHandler::g_isRelogin = false;
int LoginHandler::m_gLoginRequestRetryCount = 0;

namespace {

// Unscoped, so that the values compare directly with the plain iResult of an answer. The server
// sends these numbers, so they can't be changed on this side alone.
enum LoginResult {
    loginOnceMore = 10304,  // the server asks for the same request again
    serverBusy = 10309,
    versionTooOld = 10318,
    refusedWithReason = 10322,
};
constexpr int mostRetries = 4;

enum PostType { loginClosed = 1, newestVersion = 2 };
enum CenterControl { playTimeReminder = 1, ban = 2, verification = 3 };

// Replaces each "|" in a text, since the server splits the device's description there.
template <size_t size>
void putWithoutBars(char (&field)[size], std::string text) {
    // The text is taken by value, so the caller's string stays as it is. One character replaces
    // another and the length doesn't change: "a|b" goes out as "a_b".
    std::ranges::replace(text, '|', '_');
    put(field, text);
}

void describeDevice(LoginRequset& request) {
    DeviceInfo device;
    getDeviceInfo(device);
    request.dwClientVersion = device.clientVersion;
    request.bMobileType = device.mobileType;
    request.bTermType = device.termType;
    request.bNetworkType = device.networkType;
    request.bOperatorsType = device.operatorsType;
    request.iChannelID = device.channelId;
    request.iLoginChannelID = device.loginChannelId;
    request.wScreenWidth = device.screenWidth;
    request.wScreenHight = device.screenHeight;
    request.fDensity = device.density;
    request.wMemory = device.memory;
    putWithoutBars(request.szSystemHardWare, device.systemHardware);
    putWithoutBars(request.szMAC, device.mac);
    putWithoutBars(request.szCpuHardware, device.cpuHardware);
    putWithoutBars(request.szSystemSoftware, device.systemSoftware);
    // The two GL texts go out with any bars they have, unlike the four texts above.
    put(request.szGLRender, device.glRender);
    put(request.szGLVersion, device.glVersion);
}

}  // namespace

LoginHandler::LoginHandler() {
    // An id added here also needs a case in HanderMessage(), which has no default and would drop
    // the message without a word.
    messageIds = {Loginout_Response::messageId, Post_Response::messageId, ViewInfo_Notify::messageId,
                  SCCenterControlNotify::messageId};
}

// --- Requests.

void LoginHandler::SendLoginRequest(const std::string& openId, const std::string& accessToken, bool relogin) {
    const DataManager& data = *DataManager::getInstance();
    forgetRequests();
    // Town answers are matched to this queue by order alone. A stale true left in front would make
    // the town of this login pass for news, and the town scene would not open.
    townsAsked_.clear();
    g_isRelogin = relogin;
    ask(LOGINOUT_LOGIN, [&](auto& param) {
        LoginRequset& request = param.stLoginRequset;
        describeDevice(request);
        put(request.szOpenID, openId);
        put(request.szAccessToken, accessToken);
        put(request.szPayToken, data.payToken);
        put(request.szPF, Ovo_GetPF());
        request.bLoginType = data.platform;
        request.bReConn = relogin;
    });
}

void LoginHandler::SendGetBuildingInfo(bool relogin) {
    // One entry goes in for each town asked for, in the order of sending: false here means that
    // the answer opens the town, true in askForNews() that it only renews a few counts and flags.
    townsAsked_.push_back(false);
    ask(LOGINOUT_TOWN, [=](auto& param) { param.stGetBldInfoRequest.bIsLogin = relogin; });
}

void LoginHandler::askForNews() {
    townsAsked_.push_back(true);
    ask(LOGINOUT_TOWN);
}

// --- Answers and notices.

void LoginHandler::HanderMessage(const CSMSG* msg) {
    if (!msg) return engine::log("Msg is NULL.");
    switch (msg->stHead.wMsgID) {
        case Loginout_Response::messageId:
            return takeAnswer(*msg);
        case Post_Response::messageId:
            return OnNoticeResponse(msg->body<Post_Response>());
        case ViewInfo_Notify::messageId:
            return OnViewInfoNotify(msg->body<ViewInfo_Notify>());
        case SCCenterControlNotify::messageId:
            return OnTolvikNotify(msg->body<SCCenterControlNotify>());
    }
}

void LoginHandler::takeAnswer(const CSMSG& msg) {
    const auto& answer = msg.body<Loginout_Response>();
    const LoginoutResponseParam& param = answer.stLoginoutResponseParam;
    // Notices and advertisements are fetched in the background: they leave the spinner alone, and the player isn't
    // told of a failure.
    if (answer.bCommand == LOGINOUT_NOTICE || answer.bCommand == LOGINOUT_AD_URL) {
        if (answer.iResult) return;
        if (answer.bCommand == LOGINOUT_NOTICE)
            return AdsMgr::getInstance()->SetAdsData(param.stGetNoticeResponse);
        return AdsMgr::getInstance()->fullScreenPageCame(param.stGetAdUrlResponse);
    }
    // A town is asked for in two ways, and the queue tells which one an answer belongs to. After
    // SendGetBuildingInfo() and then askForNews() it holds {false, true}, so the first answer
    // opens the town and the second goes to takeNews(). A failed answer takes its entry out as
    // well, or the later ones would be matched one place off.
    if (answer.bCommand == LOGINOUT_TOWN && !townsAsked_.empty()) {
        const bool isNews = townsAsked_.front();
        townsAsked_.pop_front();
        // News that failed is dropped in silence. Passed on to takeRefusal(), it could end in a
        // logout while the player is in the middle of his game.
        if (isNews) return answer.iResult ? void() : takeNews(param.stGetBldInfoResponse);
    }
    // The spinner goes, unless the same request is sent once more or only the diamonds have come.
    const bool goesOn = answer.iResult == loginOnceMore || answer.bCommand == LOGINOUT_DIAMOND;
    if (!goesOn) ProgressManager::GetInstance()->HideProgress();
    if (answer.iResult) return takeRefusal(answer);
    // Comes from the header, not the body, and is set before takeResult(), since the code that
    // takes in the login and the town works with this id.
    if (answer.bCommand == LOGINOUT_LOGIN) UserData::g_UserId = msg.stHead.ullUid;
    takeResult(answer);
}

void LoginHandler::takeResult(const Loginout_Response& answer) {
    const Asked::FromNoWindow fromNoWindow;
    auto* const items = townItems();
    const LoginoutResponseParam& param = answer.stLoginoutResponseParam;
    // A command without a case, such as the logout, needs nothing more than the hidden spinner.
    switch (answer.bCommand) {
        case LOGINOUT_LOGIN:
            return OnLoginResponse(param.stLoginResponse);
        case LOGINOUT_TOWN:
            OnGetBuildingInfo(param.stGetBldInfoResponse);
            DataManager::getInstance()->setCurrentUid(UserData::g_UserId);
            LoginMgr::GetInstance()->SendDiamondRequest();
            return items->processReSendDiamondRequest();
        case LOGINOUT_DIAMOND:
            items->removeReSendDiamondRequest();
            return OnGetDiamondInfo(param.stGetDiamondResponse);
    }
}

void LoginHandler::takeRefusal(const Loginout_Response& answer) {
    switch (answer.iResult) {
        case loginOnceMore:
            // LoginMgr::SendLoginRequest() starts the count at 0. Counts 0 to 3 send the login
            // again and go up by one; the fifth such answer finds 4, sets the count back and ends
            // as an error. So one login goes out five times at most.
            if (m_gLoginRequestRetryCount >= mostRetries) {
                m_gLoginRequestRetryCount = 0;
                return LoginMgr::GetInstance()->onLoginError(answer.iResult);
            }
            ++m_gLoginRequestRetryCount;
            return LoginMgr::GetInstance()->DelaySendLoginRequest();
        case serverBusy: {
            // The table may have no entry for the code, so the pointer is checked before its text
            // is used.
            const tagErrnoConfig_Client* error = config<ErrnoConfigData>().getErrnoConfigByID(serverBusy);
            return LoginMgr::GetInstance()->logOutBecause(error ? error->szMsg : "");
        }
        // Unlike the other refusals, this one neither sends the login again nor logs the player
        // out.
        case versionTooOld:
            LoginMgr::GetInstance()->ClearLoginTimer();
            return TIPS_ShowVersionError();
        case refusedWithReason: {
            const auto& reason = answer.stLoginoutResponseParam.stLoginResponse.szGrowUpMsg;
            const char* const text = reinterpret_cast<const char*>(reason);
            // strnlen() stops at a zero or at the end of the field, so a text that fills the whole
            // field is taken without reading past it.
            return LoginMgr::GetInstance()->logOutBecause({text, strnlen(text, sizeof reason)});
        }
        default:
            return LoginMgr::GetInstance()->onLoginError(answer.iResult);
    }
}

void LoginHandler::OnNoticeResponse(const Post_Response& answer) {
    // After a failure LoginMgr keeps what it knew. If no notices have come before, CanQuickLogin()
    // goes on letting every platform pass.
    if (answer.wResult) return;
    auto* const login = LoginMgr::GetInstance();
    // Starts afresh for each answer and is handed over whole at the end, so a platform closed in
    // one answer and missing from the next counts as open again.
    StoppingServerInfo closed;
    for (const GamePost& post : std::span(answer.astPostList, answer.bNumber)) {
        engine::log("Notice of type %d", post.iType);
        // The newest version isn't tied to a platform, so dwAreaId isn't looked at. If several
        // posts carry one, the last stays.
        if (post.iType == newestVersion)
            login->setVersionInfo(post.szNoticeTitle, post.szNoticeContent, post.szUrl);
        if (post.iType != loginClosed) continue;
        // If a platform has two closing posts, the later one's link and text stay. A post for an
        // area other than the three below closes nothing.
        const auto close = [&post](bool& isClosed, std::string& link, std::string& text) {
            isClosed = true;
            link = post.szUrl;
            text = post.szNoticeContent;
        };
        if (post.dwAreaId == PLATFORM_LUMO) close(closed.lumoStopped, closed.lumoLink, closed.lumoText);
        if (post.dwAreaId == PLATFORM_SOREL) close(closed.sorelStopped, closed.sorelLink, closed.sorelText);
        if (post.dwAreaId == PLATFORM_GUEST) close(closed.guestStopped, closed.guestLink, closed.guestText);
    }
    // Called even when nothing is closed, since this call also tells LoginMgr that the notices
    // have come.
    login->setStoppingInfo(closed);
}

void LoginHandler::OnViewInfoNotify(const ViewInfo_Notify& notice) {
    DataManager::getInstance()->getCityData()->updateStageInfo(&notice.stStageInfo, false);
    MainUIMgr::getInstance()->setNewVisible(MAINUI_BUTTON_ACTIVITY, notice.bActiveNewFlag);
    mallHud()->setActivityNewFlag(notice.bActiveNewFlag);
}

void LoginHandler::OnTolvikNotify(const SCCenterControlNotify& notice) {
    auto* const login = LoginMgr::GetInstance();
    const SCCenterControlData& data = notice.stReqData;
    // Each kind has its own member in stReqData, and only the one that fits bOperation is read. An
    // unknown kind is ignored.
    switch (notice.bOperation) {
        case playTimeReminder: {
            const auto& reminder = data.stTolvikCenterControlRemind;
            return login->showLongTimeGameTip(reminder.szTraceId, reminder.szMsgContent);
        }
        case ban: {
            const auto& order = data.stTolvikCenterControlBanPlay;
            return login->showForbidGame(order.szTraceId, order.szMsgContent);
        }
        case verification: {
            const auto& order = data.stTolvikCenterControlForceVerify;
            return login->showForceAuthentication(order.szTraceId, order.szJsonStr);
        }
    }
}
