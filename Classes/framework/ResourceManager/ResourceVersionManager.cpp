#include "Classes/framework/ResourceManager/ResourceVersionManager.h"

#include <algorithm>
#include <filesystem>

#include "Classes/framework/OneAFrame.h"
#include "Classes/framework/app/Game.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/LoginModule/view/LoginUI.h"
#include "Classes/funcmodules/MainUIModule/MainUIMgr.h"
#include "Classes/funcmodules/MapItemModule/FunctionMenu.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "connection/Settings.h"
#include "data/ConfigMgr.h"
#include "data/GameConfig.h"
#include "data/TablesAhead.h"
#include "data/Texts.h"
#include "data/tables/ExpandMapConfigData.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/device/Native.h"
#include "engine/device/Settings.h"
#include "engine/draw/Texture.h"
#include "engine/ui/LayoutReader.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"

namespace {

constexpr auto versionKey = "current-version-code", loginTimeKey = "paytokenTime";
constexpr int loginDays = 6;  // then the player logs in anew
constexpr int mostRetries = 2;
constexpr int noRoomText = 901, noFilesText = 905;
constexpr int longestWay = 20;  // players who are this many versions behind get the full package
constexpr size_t mostDigits = 9, tablesAFrame = 25;

// The number that a server's file holds; empty when it holds anything else.
std::string decimal(std::string_view text) {
    constexpr auto blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(blanks);
    if (first == text.npos) return "";
    text = text.substr(first, text.find_last_not_of(blanks) - first + 1);
    const bool isNumber = text.size() <= mostDigits && text.find_first_not_of("0123456789") == text.npos;
    return isNumber ? std::string(text) : "";
}

int toNumber(const std::string& text) {
    return std::atoi(decimal(text).c_str());
}

// The login screen, or null while the player is elsewhere.
LoginUI* loginView() {
    return SceneMgr::GetInstance()->getCurrentType() == SCENE_LOGIN ? LoginMgr::GetInstance()->GetLoginUI()
                                                                    : nullptr;
}

// Logs out because a new package was found when the player came back to the running game: its files and
// tables can't change while he plays.
void leaveGame() {
    Game::getInstance()->logoutKondel();
}

// A server that says something else has no new version; only silence keeps the player out.
engine::PackageDownloaderDelegate::Error withoutAnswer(const engine::HttpResponse& response) {
    using Error = engine::PackageDownloaderDelegate::Error;
    return response.code ? Error::noNewVersion : Error::network;
}

std::string serverFile(const std::string& name) {
    return connectionSettings().resourceAddress + "/httpRes/" + name;
}

// Deletes the downloaded tables, so that the app's own are used again. The file with the servers'
// addresses is none of them and stays.
void removeDownloadedTables() {
    const std::string& downloads = engine::Files::get().writablePath();
    for (const std::string& folder : {downloads, downloads + GetBundleVersion() + "/"}) {
        std::error_code problem;
        for (auto& entry : std::filesystem::directory_iterator(folder + "Table", problem)) {
            const auto kind = entry.path().extension();
            if (kind == ".bin" || kind == ".plist") std::filesystem::remove(entry.path(), problem);
        }
    }
    engine::Files::get().forgetPaths();
}

}  // namespace

ResourceVersionManager* ResourceVersionManager::GetInstance() {
    return singleton<ResourceVersionManager>();
}

void ResourceVersionManager::CheckVersion(bool autoLogin, bool resetRetries) {
    updating_ = true;
    networkError_ = isLoadingPackage_ = false;
    autoLogin_ = autoLogin;
    if (resetRetries) retries_ = 0;
    fetch("versionControl.txt", &ResourceVersionManager::onVersionList);
}

void ResourceVersionManager::fetch(const std::string& name, Answer answer) {
    request_ = engine::HttpRequest::create();
    request_->url = serverFile(name);
    request_->mostSeconds = patience;
    request_->completed = [this, answer](const engine::HttpResponse& response) {
        if (response.request == request_) (this->*answer)(response);
    };
    engine::Http::get().send(request_);
}

void ResourceVersionManager::onVersionList(const engine::HttpResponse& response) {
    if (!response.success) {
        engine::log("can not get versionControl.txt file content, error code is %d", response.code);
        SetSearchPathPriority(true);
        return onError(withoutAnswer(response));
    }
    versionList_ = response.body;
    const bool allowed = IsInResourceDownList();
    engine::log("currentVersion is %s, you %s", GetBundleVersion().c_str(),
                allowed ? "can download resource" : "cannot download anything");
    SetSearchPathPriority(allowed);
    if (!allowed) return onError(Error::noNewVersion);
    fetch("version.txt", &ResourceVersionManager::onNewestVersion);
}

bool ResourceVersionManager::IsInResourceDownList() const {
    const std::string version = GetBundleVersion();
    return !version.empty() && versionList_.find(version) != versionList_.npos;
}

void ResourceVersionManager::onNewestVersion(const engine::HttpResponse& response) {
    const std::string version = response.success ? decimal(response.body) : "";
    if (version.empty()) {
        engine::log("can not get version file content, error code is %d", response.code);
        return onError(withoutAnswer(response));
    }
    newestVersion_ = version;
    engine::log("newest version is %s", newestVersion_.c_str());
    downloadNext();
}

// Sets whether a file is looked for first among the downloads or first among the app's own files.
void ResourceVersionManager::SetSearchPathPriority(bool useDownloads) {
    engine::Files& files = engine::Files::get();
    const std::string& downloads = files.writablePath();
    std::vector<std::string> paths = files.searchPaths();
    std::erase_if(paths, [&](const std::string& path) { return path.find(downloads) != path.npos; });
    if (useDownloads || files.exists(downloads + "priorityFile.txt")) {
        paths.insert(paths.begin(), {downloads + GetBundleVersion(), downloads});
    } else {
        paths.push_back(downloads);
    }
    files.setSearchPaths(std::move(paths));
}

void ResourceVersionManager::downloadNext() {
    const std::string stored = engine::Settings::get().getString(versionKey);
    if (!stored.empty()) currentVersion_ = toNumber(stored);
    if (std::exchange(firstCheck_, false)) {
        startVersion_ = currentVersion_;
        packages_ = 0;
    }
    // Below 0 when the server has gone back to an earlier version.
    const int behind = toNumber(newestVersion_) - currentVersion_;
    if (!behind) return onError(Error::noNewVersion);
    if (behind < 0 || behind >= longestWay) currentVersion_ = 0;
    engine::log("tmpVersion: %s", newestVersion_.c_str());
    engine::log("currentVersion: %d", currentVersion_);

    const std::string next = std::to_string(currentVersion_ + 1);
    downloader_ = engine::PackageDownloader::create(engine::Files::get().writablePath(), this);
    downloader_->setVersionFileUrl(serverFile(currentVersion_ ? "version_" + next + ".txt" : "version.txt"));
    downloader_->setPackageUrl(serverFile(currentVersion_ ? "package_" + next + ".zip"
                                                          : "allpackage_" + newestVersion_ + "_20191007.zip"));
    isLoadingPackage_ = true;
    downloader_->update();
}

// --- What the downloader reports.

void ResourceVersionManager::onProgress(int percent) {
    engine::log("downloading new version %d%%", percent);
    LoginUI* view = loginView();
    if (!view) return leaveGame();
    view->setPercent(percent);
    if (!currentVersion_) return view->setVersion("1/1");
    view->setVersion(std::to_string(currentVersion_ - startVersion_ + 1) + "/" +
                     std::to_string(toNumber(newestVersion_) - startVersion_));
}

void ResourceVersionManager::onSuccess() {
    engine::log("ResourceVersionManager::onSuccess");
    packageHasFailed_ = false;
    if (!loginView()) leaveGame();
    engine::LayoutReader::forgetFiles();
    engine::TextureCache::get().removeAll();
    if (++packages_ <= longestWay) return CheckVersion(autoLogin_, true);
    engine::log("The resource server has no end of packages");
    finish();
}

void ResourceVersionManager::onError(Error kind) {
    if (kind == Error::noNewVersion) {
        engine::log("no new version");
        return finish();
    }
    updating_ = false;
    networkError_ = true;
    if (kind == Error::createFile) {
        engine::log("no room for the new version");
        engine::showMessageBox(gameText(noRoomText));
        autoLogin_ = false;
        return finish();
    }
    engine::log("network error");
    if (isLoadingPackage_ && packageHasFailed_) {
        // This package has failed before, however often it was tried. The player doesn't wait for it again, but
        // plays with the files that he has.
        networkError_ = false;
        return finish();
    }
    if (++retries_ <= mostRetries) return CheckVersion(false, false);
    packageHasFailed_ = isLoadingPackage_;
    finish();
    if (loginView()) engine::showMessageBox(gameText(noFilesText));
}

void ResourceVersionManager::finish() {
    firstCheck_ = true;
    // In a running game windows hold rows of the tables, which change at the login only.
    if (tablesLoaded_ && (currentVersion_ == startVersion_ || !loginView())) return letIn();
    updating_ = true;
    const auto someTables = [] { loadTablesAhead(tablesAFrame); };
    oneAFrame({[this] { hasHitRanges_ = GameConfig::getInstance()->initAllConfigs(); }, someTables, someTables,
               someTables, unlessCheckedAnew(&ResourceVersionManager::loadTables)});
}

std::function<void()> ResourceVersionManager::unlessCheckedAnew(void (ResourceVersionManager::*step)()) {
    return [this, step, request = request_] {
        if (request == request_) (this->*step)();
    };
}

void ResourceVersionManager::loadTables() {
    tablesLoaded_ = !ConfigMgr::GetInstance()->LoadConfig() && hasHitRanges_ &&
                    !config<ExpandMapConfigData>().arePiecesDamaged();
    if (!tablesLoaded_ && !networkError_ && !std::exchange(repaired_, true)) return repair();
    // Makes what every town needs now, while the player still looks for the login
    // button, so that the town opens sooner.
    oneAFrame({[] { MainUIMgr::getInstance(); }, [] { friends()->GetFriendUI(); },
               [] { FunctionMenu::getInstance(); }, [] { MapMgr::GetInstance(); },
               unlessCheckedAnew(&ResourceVersionManager::letIn)});
}

void ResourceVersionManager::letIn() {
    updating_ = false;
    if (tablesLoaded_) repaired_ = false;
    if (LoginUI* view = loginView()) {
        view->VersionUpdateComplete();
        renewLogin();
    }
}

// A downloaded table is damaged: everything is fetched once more. When that fails, the game still has whole
// tables.
void ResourceVersionManager::repair() {
    engine::log("the tables don't load; all resources are fetched anew");
    engine::Settings::get().setString(versionKey, "");
    engine::Settings::get().flush();
    removeDownloadedTables();
    currentVersion_ = 0;
    CheckVersion(autoLogin_, true);
}

void ResourceVersionManager::renewLogin() {
    engine::Settings& settings = engine::Settings::get();
    const int now = static_cast<int>(engine::Clock::seconds()), last = settings.getInteger(loginTimeKey);
    if (!last || now - last >= loginDays * 86400) {
        settings.setInteger(loginTimeKey, now);
        return Ovo_Logout(false);
    }
    const bool mayLogIn = autoLogin_ && LoginMgr::GetInstance()->CanQuickLogin(Ovo_GetLoginPlat());
    if (mayLogIn && !ConfigMgr::GetInstance()->GetServerConfig()->showInnerServerBtn) Ovo_AutoLogin();
}
