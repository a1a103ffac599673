#pragma once

#include <functional>
#include <string>

#include "engine/device/Http.h"

// Brings the game's files up to date, package by package, before a login. The tables are loaded at its end.
//
// Nothing here stops the frames. A server that fails, says nothing or says nonsense costs its time and two more
// tries; then the game goes on with the files that it has.
class ResourceVersionManager : public engine::Object, public engine::PackageDownloaderDelegate {
public:
    static ResourceVersionManager* GetInstance();

    // With `autoLogin` the player may be logged in after the check without pressing a button.
    void CheckVersion(bool autoLogin, bool resetRetries);
    bool isUpdating() const { return updating_; }
    // The last check has failed for good; a login needs another one first.
    bool IsNetWorkError() const { return networkError_; }
    const std::string& GetNewestVersion() const { return newestVersion_; }  // empty before the server has told

    void onProgress(int percent) override;
    void onSuccess() override;
    void onError(Error kind) override;

    int patience = 20;  // seconds for one of the server's small files

private:
    using Answer = void (ResourceVersionManager::*)(const engine::HttpResponse&);
    void fetch(const std::string& path, Answer answer);
    void onVersionList(const engine::HttpResponse& response);
    void onNewestVersion(const engine::HttpResponse& response);
    bool IsInResourceDownList() const;
    void SetSearchPathPriority(bool useDownloads);
    void downloadNext();
    void finish();
    void loadTables();
    void letIn();
    std::function<void()> unlessCheckedAnew(void (ResourceVersionManager::*step)());
    void repair();
    void renewLogin();

    engine::Ref<engine::HttpRequest> request_;  // whose answer the check waits for
    engine::Ref<engine::PackageDownloader> downloader_;
    std::string versionList_, newestVersion_;
    int currentVersion_ = 0;  // of the game's files; 0 = the next package is the full one
    int startVersion_ = 0;    // the version at which this run of checks began
    int packages_ = 0;        // how many this run of checks has loaded
    int retries_ = 0;
    bool updating_ = true;       // until the first check has ended
    bool tablesLoaded_ = false;  // all of them, at the last try
    bool hasHitRanges_ = false;
    bool repaired_ = false;  // `repair` was tried; it is tried only once, so that a bad server keeps nobody out
    bool firstCheck_ = true, networkError_ = false, autoLogin_ = false;
    bool isLoadingPackage_ = false;
    bool packageHasFailed_ = false;  // however often it was tried
};
