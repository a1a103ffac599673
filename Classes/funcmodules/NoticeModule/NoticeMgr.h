#pragma once

#include <set>
#include <string>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
#include "platform/Kondel.h"

class NoticeUI;

// The operators' notices, which run over the screen one after the other, each once.
class NoticeMgr : public IModuleMgr {
public:
    static NoticeMgr* GetInstance();
    NoticeMgr();
    ~NoticeMgr() override;
    bool Init() override;
    int GetModuleType() override { return NoticeModule; }
    bool ResetModuleData() override;  // an interrupted notice comes again

    // Asks the platform for new ones. Runs by itself from the login on.
    void FetchNotice(engine::Object* = nullptr);
    void SetNoticeVisilbe(bool visible);
    void CloseAndPlayNextNotice();  // called when the strip has closed

private:
    void onFirstLogin();
    void playNext();
    bool play(const NoticeInfo& notice);

    std::vector<NoticeInfo> queue_;  // the first one is on screen
    std::set<std::string> shownIds_;
    engine::Ref<NoticeUI> strip_;
    bool playing_ = false;
    Timer timer_;
};
