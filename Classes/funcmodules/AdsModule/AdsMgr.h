#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "protocol/login/Login.records.h"

class AbstractDialog;
class AdsDialog;
class FileDownloadInfo;

// The server's clock, and the pictures of current activities: they come up once after a login, until the player
// has had enough of them for the day.
class AdsMgr : public IModuleMgr {
public:
    static AdsMgr* getInstance();
    AdsMgr();
    ~AdsMgr() override;
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return AdsModule; }
    bool ResetModuleData() override;

    void SendTimeSyncReq();  // the answer sets the server's clock and fires "systemtimecomplete"

    AbstractDialog* getAdsDialog();  // the activity pictures
    void openAdsDialog();
    void SendFetchAdsInfo();
    void isHomeAgain();  // the player is back in his town: fetches the notices that waited for that
    void SetForground() { isArmed_ = true; }  // the next list of notices opens the pictures once

    const std::vector<PelkoProtocol::ActivityNoticeInfo>& notices() const { return notices_; }
    static std::string pictureOf(const PelkoProtocol::ActivityNoticeInfo& notice);

    // --- What the player remembers of today. A day ends at his own midnight.
    bool isNoAds() const;  // he has switched the pictures off
    void setNoAds(bool off);
    bool hasSeenAll() const;  // he has seen all pictures, so they can be closed at any time
    void setFirstAdsTime();

    // --- The server's answers.
    void SetAdsData(const PelkoProtocol::GetNoticeResponse& list);
    void fullScreenPageCame(const PelkoProtocol::GetAdUrlResponse& pages);

private:
    void ActivtiyDialog();
    void _iconDownload(FileDownloadInfo*);
    void _onLoginSuccess(engine::Object*);

    engine::Ref<AdsDialog> dialog_;
    std::vector<PelkoProtocol::ActivityNoticeInfo> notices_;
    bool isArmed_ = true, waitsForTown_ = false;
};

inline AdsMgr* ads() {
    return AdsMgr::getInstance();
}
