#pragma once

#include "platform/OvoPlatform.h"

// What the game does with the platform SDK's results. They come on a thread of the SDK; all that they do happens
// on the main thread.

class kondelGlobalCallback : public OvoPlatformObserver {
public:
    void OnLoginNotify(sLoginRet& result) override;
    void OnShareNotify(ShareRet_& result) override;
    void OnWakeupNotify(wakeupRet_& result) override;
    void OnRelationNotify(RelationRet_&) override {}
    void OnLocationNotify(RelationRet_&) override {}
    void OnLocationGotNotify(LocationRet&) override {}
    void OnLocationGotCountryFromIPNotify(GetCountryFromIPRet&) override {}
    void OnFeedbackNotify(int, std::string) override {}
};

class kondelSaveUpdateCallback : public OvoSaveUpdateObserver {
public:
    void OnCheckNeedUpdateInfo(long newApkSize, std::string newFeature, long patchSize, int status,
                               std::string updateDownloadUrl, int updateMethod) override;
    void OnDownloadAppProgressChanged(long received, long total) override;
    void OnDownloadAppStateChanged(int state, int errorCode, std::string errorMsg) override;
    void OnDownloadGormProgressChanged(std::string url, long received, long total) override;
    void OnDownloadGormStateChanged(std::string url, int state, int errorCode, std::string errorMsg) override;
};

extern kondelGlobalCallback g_kondelCallBack;
extern kondelSaveUpdateCallback g_kondelsaveUpdateCallback;

// The platform's next successful login logs into the game as well.
void expectPlatformLogin();
bool hasTokens(const sLoginRet& record);
void loginToGame(const sLoginRet& record);
