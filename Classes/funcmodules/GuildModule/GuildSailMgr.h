#pragma once

#include <string>
#include <vector>

#include "Classes/framework/IModuleMgr.h"

class EnrollSailDialog;

namespace PelkoProtocol {
struct GuildSailEvent;
}

// A line of the fleet's log.
struct SailRewardInfoData {
    std::string text;
    float height = 0;  // of its row
};

// The ships that a guild sends out together.
class GuildSailMgr : public IModuleMgr {
public:
    static GuildSailMgr* getInstance();
    int GetModuleType() override { return GuildSailModule; }
    bool ResetModuleData() override;

    // Nothing else can be pressed until their answers.
    void sendFetchSailStateReq(int flag = 0);  // the answer opens the window that fits
    void sendEnrollGuildSailReq();
    void sendFetchEnrolledListReq();
    void sendFetchShipListReq(uint64_t uid);
    void sendFetchSailMapInfoReq();
    void sendFetchSailLogReq();
    void sendGetRewardReq();

    void showEnrollDialog(int seconds);
    EnrollSailDialog* getEnrollDialogForGuide();  // null while it is hidden
    void showSailMemberDialog(bool show);
    void showShipListDialog(uint64_t uid);
    void showGuildSailMapDialog(bool show);
    void showGuildSailLogDialog(bool show);
    void showGuildSailFeedDialog(int pointId);  // the player is a hero there

    const std::vector<SailRewardInfoData>& getGuildSailEvent() const { return log_; }
    void clearGuildSailEvent() { log_.clear(); }
    void generateGuildSailEvent(const PelkoProtocol::GuildSailEvent& event);  // adds its line

private:
    std::vector<SailRewardInfoData> log_;
    bool isHero_ = false;  // of the last log
};
