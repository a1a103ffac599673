#include "Classes/funcmodules/WebViewModule/UI/WebViewDialog.h"

#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/RechargeModule/RechargeMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"
#include "engine/device/Settings.h"
#include "platform/AppSettings.h"

namespace {

// Adds who the player is to the address. It then holds his login token and must not be logged.
std::string withLogin(const std::string& address) {
    return address.empty() ? "" : address + DataManager::getInstance()->getLoginString();
}

std::string activities() {
    constexpr int ofLumo = 273, ofSorel = 275;
    switch (DataManager::getInstance()->platform) {
        case PelkoProtocol::PLATFORM_LUMO:
            return withLogin(gameText(ofLumo));
        case PelkoProtocol::PLATFORM_SOREL:
            return withLogin(gameText(ofSorel));
        default:
            return "";
    }
}

// On some days the payment service has a discount for players who have seen the activities.
void _ShowVarn() {
    constexpr int most = 5;
    auto& settings = engine::Settings::get();
    const std::string openId = DataManager::getInstance()->openId;
    const std::string times = openId + "_varnTimes", day = openId + "_varnLashShowDay";
    std::tm date{};
    engine::Clock::local(engine::Clock::seconds(), date);
    const int today = date.tm_wday;
    if (settings.getInteger(times) >= most || settings.getInteger(day, -1) == today) return;
    RechargeMgr::GetInstance()->SendFetchVarnQuality();
    settings.setInteger(times, settings.getInteger(times) + 1);
    settings.setInteger(day, today);
    settings.flush();
}

}  // namespace

// --- All windows that hold a web page.

const LayoutBinding WebPageDialog::layout{"panelGuild_applicationLayer",
                                          "UI/Panel/panelWebHolder/panelWebHolder.ccbi",
                                          {member<&WebPageDialog::holder>("holder")},
                                          {},
                                          &AbstractDialog::layout};

void WebPageDialog::openPage(const std::string& address) {
    if (!WebViewNode::isWebAddress(address)) return;
    const engine::Size size = holder->contentSize();
    WebViewNode* const page = WebViewNode::create();
    page->setContentSize(size);
    page->setPosition(holder->pointTo(*holder->parent(), {0, size.height}));  // its upper left corner
    holder->parent()->addChild(page);
    page_ = page;
    ProgressManager::GetInstance()->ShowProgress();  // hidden when the page has loaded
    constexpr float longestWait = 10;                // a page that doesn't load mustn't hold the game
    page->schedule(
        "wait", [](float) { ProgressManager::GetInstance()->answered(0, 0, false); }, longestWait, 0);
    page->open(false, address);
    holder->setVisible(false);  // its text would show when the page goes, before the window has gone
}

void WebPageDialog::_beforeClose() {
    if (!page_) return;
    page_->removeFromParent();
    // A page that is closed while it loads never reports that it has loaded.
    ProgressManager::GetInstance()->HideProgress();
}

// --- The window for activities and the home page.

WebViewDialog::WebViewDialog() {
    constexpr int inFront = 1000;
    setZ(inFront);
}

void WebViewDialog::preLoadPage() {
    const std::string address = activities();
    if (isShowing() || preloaded_ || !WebViewNode::isWebAddress(address)) return;
    preloaded_ = WebViewNode::create();
    preloaded_->preURL(address);
}

// The phone shows one web page at a time, and closing any page closes the one that is shown: so the preloaded page
// must not outlive this window.
void WebViewDialog::_beforeClose() {
    preloaded_ = nullptr;
    WebPageDialog::_beforeClose();
}

void WebViewDialog::_beforeShow() {
    const bool isHomePage = WebViewMgr::GetInstance()->GetWebViewType() == WEB_VIEW_HOME_PAGE;
    const std::string page = isHomePage ? "" : activities();
    openPage(page.empty() ? AppSettings::homePage : page);  // guests have no page of activities
}

void WebViewDialog::_onQuitAniEnd(engine::Node* sender) {
    _ShowVarn();
    WebPageDialog::_onQuitAniEnd(sender);
}

// --- The window that covers the screen.

void WebViewFullScreenDialog::_beforeShow() {
    constexpr int closesAfter = 2000;
    setBtnCloseVisible(false);
    openPage(withLogin(address_));
    timer_.once(closesAfter, [this] { _showBtnClose(nullptr); });
}

void WebViewFullScreenDialog::_showBtnClose(engine::Object*) {
    if (isShowing()) setBtnCloseVisible(true);
}

void WebViewFullScreenDialog::_afterClose() {
    timer_.stop();
    WebPageDialog::_afterClose();
}
