#include "Classes/funcmodules/AdsModule/AdsMgr.h"

#include "Classes/framework/Answers.h"
#include "Classes/framework/ResourceManager/ResourceManager.h"
#include "Classes/framework/TokenRefreshHelper.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/AdsModule/UI/AdsDialog.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/LoginModule/LoginHandler.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "engine/device/Settings.h"
#include "engine/device/TimeUtility.h"
#include "platform/GormStore.h"
#include "platform/JavaBridge.h"
#include "protocol/Notices.records.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"ads", [](auto&) { ads()->openAdsDialog(); }}};

// When something last happened to this account, by the server's clock; 0 for never.
class DayMark {
public:
    explicit DayMark(std::string_view what) : key_(DataManager::getInstance()->openId + std::string(what)) {}

    bool isToday() const {
        const auto time = static_cast<uint32_t>(engine::Settings::get().getInteger(key_));  // beyond 2038, too
        return time && now() < TesselLib::CTimeUtility::GetNextNearestHourTime(time, 0);
    }
    void set() const { store(static_cast<int>(now())); }
    void clear() const { store(0); }

private:
    static int64_t now() { return DataManager::getInstance()->getServerTime(); }
    void store(int time) const {
        engine::Settings::get().setInteger(key_, time);
        engine::Settings::get().flush();
    }
    std::string key_;
};
DayMark noAds() {
    return DayMark("noAds");
}
DayMark seenAll() {
    return DayMark("firstAdsTime");
}

// After a login the player returns to his town from wherever he was, a mall for example. A window that opened
// before would close with the old scene.
bool isOnHisWayHome() {
    return SceneMgr::GetInstance()->getCurrentType() > SCENE_TOWN;
}

void takeTime(const TimeSync_Response& answer) {
    DataManager::getInstance()->setServerTime(answer.dwTimestamp);
    TokenRefreshHelper::getInstance()->processTokenRefresh(0);
    engine::log("ServerTime %d", static_cast<int>(answer.dwTimestamp));
    fire("systemtimecomplete");
}

const Answers<TimeSync_Response> times{.rows = {{0, takeTime}}, .isWaitedFor = false};

}  // namespace

AdsMgr* AdsMgr::getInstance() {
    return singleton<AdsMgr>();
}

AdsMgr::AdsMgr() = default;
AdsMgr::~AdsMgr() = default;

bool AdsMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &AdsMgr::_onLoginSuccess, "firstLoginSuccess");
    return IModuleMgr::Init();
}

bool AdsMgr::Finalize() {
    EventDispacher::getInstance()->removeEvent(this, "firstLoginSuccess");
    return IModuleMgr::Finalize();
}

bool AdsMgr::ResetModuleData() {
    SetForground();
    return true;
}

void AdsMgr::SendTimeSyncReq() {
    GamePlay::MessageManager::GetInstance()->Ask<TimeSync_Request>();
}
void AdsMgr::SendFetchAdsInfo() {
    LoginHandler::ask(LOGINOUT_NOTICE);
}
void AdsMgr::isHomeAgain() {
    if (std::exchange(waitsForTown_, false)) SendFetchAdsInfo();
}

AbstractDialog* AdsMgr::getAdsDialog() {
    return madeOnce(dialog_);
}
void AdsMgr::openAdsDialog() {
    getAdsDialog()->show(true);
}

// --- What the player remembers of today.

bool AdsMgr::isNoAds() const {
    return noAds().isToday();
}
void AdsMgr::setNoAds(bool off) {
    off ? noAds().set() : noAds().clear();
}
bool AdsMgr::hasSeenAll() const {
    return seenAll().isToday();
}
void AdsMgr::setFirstAdsTime() {
    if (!hasSeenAll()) seenAll().set();
}

// --- The pictures of activities.

std::string AdsMgr::pictureOf(const ActivityNoticeInfo& notice) {
    return engine::formatText("activity/%d_%d.jpg", {notice.iActivityID, notice.iImageLoadCount});
}

void AdsMgr::SetAdsData(const GetNoticeResponse& list) {
    constexpr int priority = 2;
    WebViewMgr::GetInstance()->preLoadPage();
    // The player has yet to turn them.
    const bool keepsPages = !list.bNumber && (whileOpen(dialog_) || popups()->isWaiting(CommDialogType::ads));
    if (!keepsPages) notices_.assign(list.astActivityNoticeInfo, list.astActivityNoticeInfo + list.bNumber);
    const std::string& address = ConfigMgr::GetInstance()->GetServerConfig()->httpResUrl;
    for (const ActivityNoticeInfo& notice : notices_) {
        const std::string picture = pictureOf(notice);
        const size_t name = picture.find('/') + 1;
        ResourceManager::getInstance()->getFile(this, picture.substr(0, name), picture.substr(name),
                                                address + picture, &AdsMgr::_iconDownload);
    }
    if (player()->isAdsOpen() && !isNoAds() && !notices_.empty()) {
        if (auto* dialog = whileOpen(dialog_)) {
            dialog->updateSrollView();
        } else if (isOnHisWayHome()) {
            waitsForTown_ = true;
            // The pages of activities wait as well. They are asked for below, and from then on the server takes
            // the pictures for seen.
            return;
        } else if (std::exchange(isArmed_, false)) {
            popups()->AddDialogQueue(CommDialogType::ads, 0, 0, "", nullptr, priority, false);
        }
    }
    LoginHandler::ask(LOGINOUT_AD_URL);
}

void AdsMgr::_iconDownload(FileDownloadInfo* picture) {
    if (picture->state == FileDownloadInfo::failed) return;
    if (auto* dialog = whileOpen(dialog_)) dialog->updateSrollView();
}

// --- Web pages about activities.

void AdsMgr::fullScreenPageCame(const GetAdUrlResponse& pages) {
    auto* const web = WebViewMgr::GetInstance();
    web->setFullScreenURL(pages.bNumber ? pages.astAdUrlInfo[0].szAdUrl : "");
    if (pages.bNumber) web->preOpenFullScreenPirn();
    ActivtiyDialog();
}

// Queues the page of activities, at most once a day.
void AdsMgr::ActivtiyDialog() {
    constexpr int pageSwitch = 143, pageLevel = 142, priority = 3;
    const DayMark shown("activityTime");
    const int level = player()->getCurLevel();
    if (!gameParameter(pageSwitch) || level < gameParameter(pageLevel) || shown.isToday()) return;
    popups()->AddDialogQueue(CommDialogType::webView, 0, 0, "", nullptr, priority, false);
    shown.set();
}

void AdsMgr::_onLoginSuccess(engine::Object*) {
    constexpr int installerSwitch = 172;
    if (gameParameter(installerSwitch) > 0 && IsConnectToWIFI()) GormStore::fetchInstaller();
}
