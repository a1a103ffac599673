/*
 * Decides which window with a web page opens, and carries out the links that come back from pages.
 * A full-screen address, if one is set, goes ahead of the activities, either on request or once a
 * day through the popup queue. Links wait a moment in delayHandleUrl, and openSpecialUrl then
 * sorts them by prefix into game windows, outside addresses and the app store. Those that need the
 * town rest in urlForHome_ until the event for the loaded map arrives.
 */
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"

#include "Classes/framework/WindowWords.h"
#include "Classes/framework/util/DailyNumber.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/WebViewModule/GameLinks.h"
#include "Classes/funcmodules/WebViewModule/UI/WebViewDialog.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Director.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/device/Settings.h"
#include "platform/GormStore.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"

namespace {

constexpr float soon = 0.03f;
constexpr int lowPriority = 3;

// Whether the page that covers the screen may come up by itself.
bool _canShowFullScreenDialog(int shownLast) {
    // Both constants are numbers of game parameters, not values: the first parameter switches the
    // page on when it isn't 0, the second holds the lowest level.
    constexpr int isOn = 282, fromLevel = 283;
    return gameParameter(isOn) && player()->getCurLevel() >= gameParameter(fromLevel) && isNewDay(shownLast);
}

// A link that arrives as a window word takes the same delayed way as one from a page.
const WindowWords words{
    {"page", [](auto&) { WebViewMgr::GetInstance()->ShowDialogToggle(); }},
    {"link", [](const std::string& link) { WebViewMgr::GetInstance()->delayHandleUrl(link); }}};

}  // namespace

WebViewMgr* WebViewMgr::GetInstance() {
    return singleton<WebViewMgr>();
}

WebViewMgr::WebViewMgr() = default;
WebViewMgr::~WebViewMgr() = default;

bool WebViewMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &WebViewMgr::townIsThere, "loadMapItemComplete");
    return IModuleMgr::Init();
}

bool WebViewMgr::ResetModuleData() {
    fullScreenUrl_.clear();
    // A link still waiting for the town would otherwise be followed at the next load after the
    // reset.
    urlForHome_.clear();
    return true;
}

AbstractDialog* WebViewMgr::GetWebViewDialog() {
    return madeOnce(dialog_);
}

AbstractDialog* WebViewMgr::GetWebViewFullScreenDialog() {
    return madeOnce(fullScreen_);
}

void WebViewMgr::preLoadPage() {
    madeOnce(dialog_)->preLoadPage();
}

void WebViewMgr::ShowDialogToggle() {
    if (fullScreenUrl_.empty()) return madeOnce(dialog_)->show(true);
    madeOnce(fullScreen_)->setUrl(fullScreenUrl_);
    fullScreen_->show(true);
    // The window with the activities follows when this one is closed.
    popups()->setIsHasDialogShowing(true);
    popups()->AddDialogQueue(CommDialogType::webView, 0, 0, "", nullptr, lowPriority, false);
}

void WebViewMgr::preOpenFullScreenPirn() {
    auto& settings = engine::Settings::get();
    // The key contains the openId, so accounts that share a device each have their own daily
    // showing.
    const std::string key = DataManager::getInstance()->openId + "full_screen_pirn";
    if (fullScreenUrl_.empty() || !_canShowFullScreenDialog(settings.getInteger(key))) return;
    madeOnce(fullScreen_)->setUrl(fullScreenUrl_);
    popups()->AddDialogQueue(CommDialogType::webViewFullScreen, 0, 0, "", nullptr, lowPriority, false);
    // The day counts as used once the page is queued, not when it is seen, so another call on the
    // same day adds no second entry.
    settings.setInteger(key, static_cast<int>(DataManager::getInstance()->getServerTime()));
    settings.flush();
}

void WebViewMgr::PageFinishLoadCallBack() {
    // Ends the progress display that WebPageDialog::openPage started.
    engine::post([] { ProgressManager::GetInstance()->HideProgress(); }, soon);
}

void WebViewMgr::delayHandleUrl(const std::string& url) {
    // The address is captured by value, because the caller's string may be gone when the task
    // runs.
    engine::post([this, url] { openSpecialUrl(url); }, soon);
}

void WebViewMgr::openSpecialUrl(const std::string& url) {
    constexpr std::string_view game = "ui:", outside = "lu:", store = "gorm:";
    // Other addresses are dropped before the window is touched, so it stays open for them.
    if (!PelkoUtil::IsSpecialUrl(url)) return;
    // The window is made on first use, so a link can arrive while there is none.
    if (dialog_) dialog_->show(false);
    if (url.starts_with(game)) {
        openGameLink(url);
    } else if (url.starts_with(outside)) {
        // The link carries no scheme of its own: "lu:" is cut off and https is put in its place.
        Ovo_OpenUrl("https://" + url.substr(outside.size()), true);
    } else if (url.starts_with(store)) {
        HandleGorm();
    }
}

void WebViewMgr::townIsThere(engine::Object*) {
    // Emptied before it is used, so a link is followed at most once. If the map that has loaded
    // isn't the player's home, the link is dropped rather than kept for later.
    const std::string url = std::exchange(urlForHome_, "");
    if (!url.empty() && isAtHome()) openGameLink(url);
}

void WebViewMgr::HandleGorm() {
    if (IsGormInstall()) {
        openGorm();
    } else {
        GormStore::offerInstall();
    }
}
