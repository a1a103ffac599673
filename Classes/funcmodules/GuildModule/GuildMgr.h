#pragma once

#include <string_view>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/GuildModule/GuildData.h"
#include "engine/core/Geometry.h"

class GuildMainUI;

class GuildMgr : public IModuleMgr {
public:
    static GuildMgr* GetInstance();
    int GetModuleType() override { return GuildModule; }
    bool ResetModuleData() override;

    void SendSubmitGuildOfferTask(int taskId, int itemId, int count);
    void submitTaskMaterail(int count);  // in the open task window
    void SendHongbaoRecv();
    void ShowGuildTreeDialog(bool show);

    GuildData* GetGuildData() { return &data_; }
    bool IsInGuild() const;      // the player has one
    bool IsGuildMember() const;  // the guild on screen is the player's
    bool IsCurrentGuildMember(uint64_t uid) const { return data_.IsCurrentGuildMember(uid); }
    bool IsGuildCreater(uint64_t uid) const;     // master of the guild on screen
    bool IsGuildViceMaster(uint64_t uid) const;  // and its vice master

    void showGuildDialog(bool show, bool fetch);
    void showGuildNoticeDialog(bool show);
    void showGuildFlowerDialog(bool show, uint64_t uid);
    void showGuildApplyDialog(bool show);
    void showGuildInfoDialog(bool show, bool fetch);

    void SendLeaveGuildCSReq(uint64_t guildId, bool goHome);
    void SendApplyJoinGuildCSReq(uint64_t guildId);
    void SendChatGuildCSReq(uint64_t uid, std::string_view text);
    void SendFetchTaskData();
    void SendHBHistoryReq();  // of the red packets
    void SendFetchGuildOfferTaskInfo();

    void ClearTmpGuildData();

    bool isInGuildScene() const;
    // Of its HUD's buttons, on the screen; (0, 0) while it has none.
    engine::Point GetBackHomeBtnPos();
    engine::Point GetMoneyUIBtnPosByType(int attribute);
    GuildMainUI* getMainUI();  // null until the guild's scene has one

private:
    GuildData data_;
};
