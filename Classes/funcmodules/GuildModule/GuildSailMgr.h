#pragma once

#include "Classes/framework/IModuleMgr.h"

class EnrollSailDialog;

namespace PelkoProtocol {
struct SailGuildLogRsp;
struct SailGuildPlayerRsp;
struct SailGuildPointRsp;
struct SailGuildRewardRsp;
struct SailGuildShipRsp;
struct SailGuildStateRsp;
}  // namespace PelkoProtocol

// The ships that a guild sends out together.
class GuildSailMgr : public IModuleMgr {
public:
    static GuildSailMgr* getInstance();
    int GetModuleType() override { return GuildSailModule; }
    bool ResetModuleData() override;

    // Until an answer to one of these has come, nothing else can be pressed.
    void sendFetchSailStateReq(int flag = 0);  // the answer opens the window that fits
    void sendEnrollGuildSailReq();
    void sendFetchEnrolledListReq();
    void sendFetchShipListReq(uint64_t uid);
    void sendFetchSailMapInfoReq();
    void sendFetchSailLogReq();
    void sendGetRewardReq();

    void onFetchSailStateRsp(const PelkoProtocol::SailGuildStateRsp& state);
    void onEnrollGuildSailRsp();
    void onFetchEnrolledListRsp(const PelkoProtocol::SailGuildPlayerRsp& members);
    void onFetchShipListRsp(uint64_t uid, const PelkoProtocol::SailGuildShipRsp& ships);
    void onFetchSailMapInfoRsp(const PelkoProtocol::SailGuildPointRsp& position);
    void onFetchSailLogRsp(const PelkoProtocol::SailGuildLogRsp& log);
    void onGetRewardRsp(const PelkoProtocol::SailGuildRewardRsp& reward);

    void showEnrollDialog(int seconds);
    EnrollSailDialog* getEnrollDialogForGuide();  // null while it is hidden
    void showSailMemberDialog(bool show);
    void showShipListDialog(uint64_t uid);
    void showGuildSailMapDialog(bool show);
    void showGuildSailLogDialog(bool show);
    void showGuildSailFeedDialog(int pointId);  // tells the player that he is one of the voyage's heroes

private:
    bool isHero_ = false;  // whether the last log names the player as a hero
};

inline GuildSailMgr* fleet() {
    return GuildSailMgr::getInstance();
}
