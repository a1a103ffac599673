#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/GuildModule/GuildData.h"
#include "engine/core/Geometry.h"

class GuildDialog;
class GuildHandler;
class GuildMainUI;

// What a guild's password is typed for.
enum GuildPswType { PASSWORD_OF_LISTED_GUILD = 1, PASSWORD_TO_SET = 2, PASSWORD_OF_FRIENDS_GUILD = 3 };

// Guilds: the player's own, the scene of any, and all windows about them.
class GuildMgr : public IModuleMgr {
public:
    static GuildMgr* GetInstance();
    GuildMgr();
    ~GuildMgr() override;
    bool Init() override;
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

    std::string getSelfTitleName(int index);  // of the guild's own titles
    int getTitleIndexByUID(uint64_t uid) const { return data_.getTitleIndexByUID(uid); }

    void showGuildDialog(bool show, bool fetch);
    GuildDialog* getGuildDialogForGuide();  // null while it is hidden
    void UpdateCreateCity();                // the picked city is the new guild's
    // Which guild it is: a record from a list, or its id alone.
    void showGuildPasswordDialog(GuildPswType type, int password, const PelkoProtocol::GuildDetailInfo* guild,
                                 uint64_t guildId);
    void showGuildNoticeDialog(bool show);
    void showGuildFlowerDialog(bool show, uint64_t uid);
    void showGuildApplyDialog(bool show);
    void showGuildInfoDialog(bool show, bool fetch);

    // Into a guild's scene. The password is 0 for the own guild, and -1 where there is none.
    void SendEnterGuildCSReq(uint64_t guildId, int password);
    void SendLeaveGuildCSReq(uint64_t guildId, bool goHome);
    void SendApplyJoinGuildCSReq(uint64_t guildId);
    void SendChatGuildCSReq(uint64_t uid, std::string_view text);
    // The guild's board.
    void SendSceneChatGuildCSReq(int kind, std::string_view text);  // GUILD_CHAT_TYPE: text or voice
    void SendSceneChatListGuildCSReq();                             // more of it
    void boardCame(const PelkoProtocol::SceneChatListGuildCSRsp& page);
    void boardLineCame(const PelkoProtocol::SceneChat& line);
    void setVoiceTmpData(bool isForGuild);  // the recording that is being uploaded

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
    std::unique_ptr<GuildHandler> handler_;
    GuildData data_;
};
