/*
 * Declares the SDK's interface and the two layers through which its results come back. A result
 * enters an OvoObserverProxy, which converts it and calls the matching virtual method of its
 * OvoBaseObserver. Each observer owns its proxy and the proxy points back at it, so the two live
 * and die together. Requests go the other way, through the single OvoPlatform, and logins are
 * answered through the observer, not by a return value.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "platform/Kondel.h"

// The platform SDK as the game sees it: an imported library on the phone, a stand-in (platform/host) elsewhere.

// The results of operations that the game doesn't use.
struct RelationRet_;
// These stay incomplete: the observers take them by reference and never look inside. An override
// that reads one needs its full definition.
struct LocationRet;
struct GetCountryFromIPRet;
struct CardRet;
struct WebviewRet;
struct GroupRet;
struct RealNameAuthRet;

// The proxy and the observer refer to each other, so one of them has to be declared ahead.
class OvoBaseObserver;

// What the SDK calls: it turns the transport records into those of the game.
class OvoObserverProxy {
public:
    // Stores the pointer unchecked, and the methods call through it without a test, so it must not
    // be null.
    explicit OvoObserverProxy(OvoBaseObserver* observer) : observer_(observer) {}

    void OnLoginNotify(const ConvertLoginRet& result) const;
    void OnShareNotify(const ConvertShareRet& result) const;
    void OnWakeupNotify(const ConvertWakeupRet& result) const;
    void OnCheckNeedUpdateInfo(long newApkSize, const KondelString& newFeature, long patchSize, int status,
                               const KondelString& updateDownloadUrl, int updateMethod) const;
    void OnDownloadAppProgressChanged(long received, long total) const;
    void OnDownloadAppStateChanged(int state, int errorCode, const KondelString& errorMsg) const;
    void OnDownloadGormProgressChanged(const KondelString& url, long received, long total) const;
    void OnDownloadGormStateChanged(const KondelString& url, int state, int errorCode,
                                    const KondelString& errorMsg) const;

private:
    // Not owned. It stays valid because the observer holds this proxy in its own member.
    OvoBaseObserver* observer_;
};

// Hears what the SDK has to tell, on a thread of the SDK.
class OvoBaseObserver {
public:
    virtual ~OvoBaseObserver() = default;
    // Empty bodies make each result optional: a class overrides what it wants to hear and the rest
    // is dropped.
    virtual void OnLoginNotify(sLoginRet&) {}
    virtual void OnShareNotify(ShareRet_&) {}
    virtual void OnWakeupNotify(wakeupRet_&) {}
    virtual void OnRelationNotify(RelationRet_&) {}
    virtual void OnLocationNotify(RelationRet_&) {}
    virtual void OnLocationGotNotify(LocationRet&) {}
    virtual void OnLocationGotCountryFromIPNotify(GetCountryFromIPRet&) {}
    virtual void OnFeedbackNotify(int, std::string) {}
    // Unlike the notifications, this one and OnCrashExtDataNotify must give something back; the
    // defaults give an empty string and no bytes.
    virtual std::string OnCrashExtMessageNotify() { return {}; }
    virtual void OnAddSorelCardNotify(CardRet&) {}
    virtual std::vector<uint8_t> OnCrashExtDataNotify() { return {}; }
    virtual void OnMachineTestResult(bool, std::string&) {}
    virtual void OnWebviewNotify(WebviewRet&) {}
    virtual void OnQueryGroupInfoNotify(GroupRet&) {}
    virtual void OnUnbindGroupNotify(GroupRet&) {}
    virtual void OnCreateSorelGroupNotify(GroupRet&) {}
    virtual void OnJoinSorelGroupNotify(GroupRet&) {}
    virtual void OnQuerySorelGroupStatusNotify(GroupRet&) {}
    virtual void OnCreateGroupV2Notify(GroupRet&) {}
    virtual void OnJoinGroupV2Notify(GroupRet&) {}
    virtual void OnQueryGroupInfoV2Notify(GroupRet&) {}
    virtual void OnUnbindGroupV2Notify(GroupRet&) {}
    virtual void OnGetGroupCodeV2Notify(GroupRet&) {}
    virtual void OnQueryBindGuildV2Notify(GroupRet&) {}
    virtual void OnBindExistGroupV2Notify(GroupRet&) {}
    virtual void OnGetGroupListV2Notify(GroupRet&) {}
    virtual void OnRemindGuildLeaderV2Notify(GroupRet&) {}
    virtual void OnRealNameAuthNotify(RealNameAuthRet&) {}
    virtual void OnCheckNeedUpdateInfo(long /*newApkSize*/, std::string /*newFeature*/, long /*patchSize*/,
                                       int /*status*/, std::string /*updateDownloadUrl*/, int /*updateMethod*/) {}
    virtual void OnDownloadAppProgressChanged(long /*received*/, long /*total*/) {}
    virtual void OnDownloadAppStateChanged(int /*state*/, int /*errorCode*/, std::string /*errorMsg*/) {}
    virtual void OnDownloadGormProgressChanged(std::string /*url*/, long /*received*/, long /*total*/) {}
    virtual void OnDownloadGormStateChanged(std::string /*url*/, int /*state*/, int /*errorCode*/,
                                            std::string /*errorMsg*/) {}

    // Being a unique_ptr, it also makes observers impossible to copy, so two of them can't share a
    // proxy whose back pointer fits only one.
    std::unique_ptr<OvoObserverProxy> proxy;  // made at the registration
};

// Declares eight of the base's methods pure again, so that a concrete observer can't forget one.
// Results outside these eight, such as those for groups, keep their empty defaults.
class OvoPlatformObserver : public OvoBaseObserver {
public:
    void OnLoginNotify(sLoginRet&) override = 0;
    void OnShareNotify(ShareRet_&) override = 0;
    void OnWakeupNotify(wakeupRet_&) override = 0;
    void OnRelationNotify(RelationRet_&) override = 0;
    void OnLocationNotify(RelationRet_&) override = 0;
    void OnLocationGotNotify(LocationRet&) override = 0;
    void OnLocationGotCountryFromIPNotify(GetCountryFromIPRet&) override = 0;
    void OnFeedbackNotify(int, std::string) override = 0;
};

// Does the same for the five update results, which have an observer of their own, set apart from
// the one for logins and shares.
class OvoSaveUpdateObserver : public OvoBaseObserver {
public:
    void OnCheckNeedUpdateInfo(long newApkSize, std::string newFeature, long patchSize, int status,
                               std::string updateDownloadUrl, int updateMethod) override = 0;
    void OnDownloadAppProgressChanged(long received, long total) override = 0;
    void OnDownloadAppStateChanged(int state, int errorCode, std::string errorMsg) override = 0;
    void OnDownloadGormProgressChanged(std::string url, long received, long total) override = 0;
    void OnDownloadGormStateChanged(std::string url, int state, int errorCode, std::string errorMsg) override = 0;
};

class OvoPlatform {
public:
    static OvoPlatform* GetInstance();

    void init(void* javaVm);
    // Takes a bare pointer, so the observer has to live as long as the SDK may call it. Register
    // through registerPlatformObservers, which makes the proxy first.
    void OvoSetObserver(OvoPlatformObserver* observer);
    void OvoSetSaveUpdateObserver(OvoSaveUpdateObserver* observer);

    // Platforms: 0 none, or the stored one; 1 Sorel; 2 Lumo. The results of logins come to the observer.
    int OvoGetLoginRecord(sLoginRet& record);  // returns its platform
    // With 0 it logs in from the stored record; with 1 or 2 the platform asks the player.
    void OvoLogin(int platform);
    void OvoQrCodeLogin(int platform);
    void OvoLogout();
    // Set before OvoLogin: loginInteractively does so for Lumo.
    void OvoSetPermission(int permissions);
    // 0 means that the platform's app is missing.
    int OvoIsPlatformInstalled(int platform);
    // Returns no tokens. They arrive later as a login result, which handleLogin tells from a real
    // login.
    void OvoRefreshSorelToken();

    // Callers pass c_str() of temporaries, so the text is sure to exist only for the length of the
    // call. That goes for the other const char* arguments here as well.
    void OvoSendToLumoWithPhoto(int scene, const char* imagePath);
    void OvoSendToLumo(int scene, const char* title, const char* description, const char* url,
                       const char* imageUrl, int imageUrlLength);
    // 0 means that the platform can't do it; quickAddGameFriendToLumo then shows a message
    // instead.
    int OvoCheckApiSupport(int platform);
    void OvoAddGameFriendToLumo(const char* openId, const char* description, const char* message);

    void OvoOpenUrl(const char* url);
    void OvoOpenFullScreenWebViewWithJson(const char* json);
    void OvoReportVessa(const char* text);
    KondelVector<KondelNoticeInfo> _InnerOvoGetNoticeData(const char* scene);
    void _LOG_InnerOvoGetNoticeData(const KondelVector<KondelNoticeInfo>& notices);

    // Returns nothing; the answer comes to the update observer.
    void OvoCheckNeedUpdate();
    void OvoStartSaveUpdate(bool throughStore);
    int OvoCheckGormInstalled();  // 0 = installed

    KondelString _OvoGetRegisterChannelId();
    KondelString _OvoGetChannelId();
};
