#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/GuildModule/GuildData.h"
#include "Classes/funcmodules/GuildModule/GuildPackets.h"
#include "engine/core/Geometry.h"

class GuildDialog;
class GuildMainUI;

namespace PelkoProtocol {
struct AcceInfo;
}

// What a guild's password is typed for.
enum GuildPswType { PASSWORD_OF_LISTED_GUILD = 1, PASSWORD_TO_SET = 2, PASSWORD_OF_FRIENDS_GUILD = 3 };
// What the list of members shows.
enum GuildMemberType { GUILD_MEMBERS = 1, GUILD_VISITORS = 2 };

// Guilds: the player's own, the scene of any, and all windows about them.
class GuildMgr : public IModuleMgr {
public:
    static GuildMgr* GetInstance();
    GuildMgr();
    ~GuildMgr() override;
    bool Init() override;
    int GetModuleType() override { return GuildModule; }
    bool ResetModuleData() override;
    void ClearTmpGuildData();  // at every login: no guild is on screen

    GuildData* GetGuildData() { return &data_; }
    GuildPackets* getPackets() { return &packets_; }

    bool IsInGuild() const { return data_.myGuildId() != 0; }
    bool IsGuildMember() const { return data_.myGuildId() == data_.shownGuildId(); }  // the guild on screen is his
    bool IsCurrentGuildMember(uint64_t uid) const { return data_.IsCurrentGuildMember(uid); }
    // Who leads the guild on screen, and what its members' titles are.
    bool IsGuildCreater(uint64_t uid) const;
    bool IsGuildCreater() const;  // the player himself
    bool IsGuildViceMaster(uint64_t uid) const { return data_.GetCurViceMasterUid() == uid; }
    bool IsGuildViceMaster() const;
    std::string getSelfTitleName(int index) const;  // a title of the guild's own set
    std::string titleInBrackets(int index) const;   // a title of the set in use; "" without one
    int getTitleIndexByUID(uint64_t uid) const { return data_.getTitleIndexByUID(uid); }

    // --- Guilds and their members (GuildMembership.cpp). Until an answer has come, nothing else can be pressed.

    void SendCreateGuildReq(std::string_view name, std::string_view notice, int city);
    void SendModifyGuildCSReq(std::string_view name, std::string_view notice, int city);
    void SendGetGuildInfoCSReq(uint64_t guildId);
    void SendGuildInfoCSReq();  // which guild is the player's
    void SendQuitGuildCSReq();
    void SendDismissGuildCSReq();
    void SendSetPwdGuildCSReq(int password);  // -1 for none
    void SendAddGuildMemberLimit();
    void SendTransferMasterReq(uint64_t uid);
    void SendSetViceMasterReq(uint64_t uid);  // 0: nobody any more
    void SendUpdateTitleReq(const std::vector<std::string>& names);
    void SendSelectTitleReq(int titleId);

    void SendGetMemberGuildListCSReq(uint64_t guildId);
    void SendKickGuildMemberCSReq(uint64_t uid);
    void SendApplyJoinGuildCSReq(uint64_t guildId);
    void SendGetJoinGuildListCSReq();
    void SendReplyJoinGuildCSReq(uint64_t uid, bool comesIn);  // (0, false) turns everybody down

    void SendSearchGuildCSReq(int type, int value);  // 0 by its number, 1 by the province's sort id
    void SendGetGuildRankCSReq(PelkoProtocol::GUILD_RANK_TYPE type);

    // Enters a guild's scene. The password is 0 for the player's own guild, and -1 where there is none.
    void SendEnterGuildCSReq(uint64_t guildId, int password);
    void SendLookReq();                        // into the scene of any open guild
    void keepCode(int code) { code_ = code; }  // with which he came in
    void SendLeaveGuildCSReq(uint64_t guildId, bool goHome);

    // --- The board, and gifts (GuildBoard.cpp).

    void SendSceneChatGuildCSReq(int kind, std::string_view text);  // GUILD_CHAT_TYPE: text or voice
    void SendSceneChatListGuildCSReq();                             // fetches the next page of the board
    void CheckBoardMsg();  // fetches the board's first page, unless that has been done
    void addChatMessageByClient(uint64_t fromUid, int kind);
    // The text of a line as players read it. It is "" while a name in it is unknown; that name is then requested.
    std::string boardText(const GuildChatData& line);
    void SetGuildBoardNew(bool isNew);  // on the HUD as well
    void showBoardAnew(bool olderCame);
    void SendChatGuildCSReq(uint64_t uid, std::string_view text);

    void SendSendGiftGuildCSReq(uint64_t uid, int giftId);  // 0: to all members
    void SendNoticeMsgGuildReq();                           // fetches what the player was given
    void SendRecvGiftGuildCSReq();                          // takes the rewards of those gifts

    // --- The money tree, tasks and red packets (GuildTasks.cpp).

    void SendFetchTreeInfo();
    void SendWaterTree(int waterId);
    void SendHandUpRecv();   // takes the gold that the tree gives each minute
    void SendHongbao();      // hangs red packets for everybody on the tree
    void SendHongbaoRecv();  // takes one of them

    void SendFetchTaskData();
    void SendFetchGuildMemberTask(int taskId);
    void SendFetchGuildTaskAward(int taskId, int stage);  // stages count from 1
    void SendSubmitTaskItem(int taskId, int itemId, int count);

    void SendPublishGuildOfferTask();
    void SendFetchGuildOfferTaskInfo();
    void SendSubmitGuildOfferTask(int taskId, int itemId, int count);
    void SendCommonHongbaoReq();  // posts a reward task's red packet
    void SendRecvCommonHongbaoReq(uint64_t poster, uint32_t time);
    void sendFetchRewardTaskInfo();  // fetches who took from the latest packet
    void sendFetchPacketLog();       // fetches who took from any packet of the day
    void SendHBHistoryReq();         // fetches the packets of the day in the background

    void tellOfTask();    // tells the members, wherever they are, that a reward task was posted
    void membersKnown();  // the list of members has come: `tellOfTask` goes on if it has waited for that

    // --- The scene and its HUD (GuildVisit.cpp).

    void entered(const PelkoProtocol::EnterGuildCSRsp& guild);
    void left();
    void forgetMyGuild();  // the player has none any more
    bool isInGuildScene() const;
    GuildMainUI* getMainUI();  // null until the player has been in a guild's scene
    void showMainUI(bool show);
    void UpdateGuildMainUI();  // its numbers and buttons
    // Where parts of the scene's HUD are on the screen; (0, 0) while it isn't there.
    engine::Point GetBackHomeBtnPos();
    engine::Point GetMoneyUIBtnPosByType(int attribute);
    engine::Point GetGlamourPosFromGuildMainUI();

    // --- Windows: finding, founding and leading (GuildLeadingWindows.cpp).

    void showGuildDialog(bool show, bool fetch);
    GuildDialog* getGuildDialogForGuide();  // null while it is hidden
    void showGuildSearchDialog(bool show, bool fetch);
    void showGuildRankDialog(bool show);
    void showGuildCreateDialog(bool show);
    void UpdateCreateCity();  // takes over the city that was picked for the new guild
    void showGuildMessageDialog(bool show, int type, int mostLetters, std::string_view text);
    // Which guild it is: a record from a list, or its id alone.
    void showGuildPasswordDialog(GuildPswType type, int password, const PelkoProtocol::GuildDetailInfo* guild,
                                 uint64_t guildId);
    void showGuildApplyDialog(bool show);
    void showGuildInfoDialog(bool show, bool fetch);
    void showGuildEditInfoDialog(bool show, std::string_view name, int city, std::string_view notice);
    void showGuildMemberDialog(bool show, GuildMemberType type);
    uint64_t GetCurrentSelectedUid() const { return selectedMember_; }
    void SetCurrentSelectedUid(uint64_t uid) { selectedMember_ = uid; }
    // Menus of what can be done with the selected person, beside the finger.
    void showGuildMemberTipLayer(bool show, engine::Point place);     // by the master
    void showGuildNormalMemTipLayer(bool show, engine::Point place);  // by any member
    void showGuildVisitorTipLayer(bool show, engine::Point place);    // with a guest
    void closeMemberMenu();                                           // any of the three
    void ShowGuildTitleDialog(bool show);
    void ShowGuildTtileEditDialog(bool show);

    // These change windows that are open, and do nothing without them.
    void closeCreateDialog();     // the guild is founded
    void closeEditDialog();       // its changes are made
    void closeTitleEditDialog();  // the names are taken
    void closeTitleDialog();      // the set is chosen
    void showGuildsAnew();        // the player's own guild, or that there is none, and the one on screen
    void showMembersAnew();       // who they are, their titles and rights, the password, the places
    void showApplicantsAnew();
    void showTitlesAnew();
    void showSearchAnew();  // what was found, or where the player can still apply
    void showRankAnew(PelkoProtocol::GUILD_RANK_TYPE type);
    void ClearSearchData();        // and the window searches again when it opens
    bool isChoosingGuild() const;  // the search, a ranking or a guild's own page is open

    // --- Windows: life in the scene (GuildLifeWindows.cpp).

    void showGuildFlowerDialog(bool show, uint64_t uid);  // 0: for all members
    void ShowGuildFlowerAnimationDialog(bool show);
    void showGuildNoticeDialog(bool show);
    void showGuildSpeActionDialog(bool show, std::string_view text);
    void ShowGuildChatLayer(bool show);
    void ShowGuildTreeDialog(bool show);
    void ShowGuildTreeWaterDialog(bool show);
    void ShowGuildNotesDialog(bool show);
    void ShowGuildHongbaoDialog(bool show);
    void ShowGuildGoldAnimationEffect(bool show);
    void ShowGuildGetHongbaoWinDialog(int itemType, int value);
    void ShowGuildGetHongbaoLostDialog();

    // These change windows that are open, and do nothing without them.
    void showFlowersAnew();  // how often they can still be given
    void showGifts(const PelkoProtocol::NoticeMsgGuild& gifts);
    // Ids and counts, as the window of gifts has added them up.
    std::vector<std::pair<int, int>> getGiftRewards() const;
    void showTreeAnew();

    // --- Windows: tasks (GuildTaskWindows.cpp).

    void ShowGuildTaskDialog(bool show, int now);  // the server's clock
    int getCurrentTaskID() const;                  // in the open window; -1 for none
    int getPersonAwardLimit() const;
    void SetGuildTaskDialogData(const PelkoProtocol::GuildTaskOneInfo& task);
    void submitTaskMaterail(int count);  // in the open window
    void ShowGuildMemberTaskInfoDialog(bool show);
    void SetGuildMemberInfoTaskID(int taskId);
    void ShowGuildTaskAllAwardDialog(bool show, int taskId);
    void ShowGuildMaterialNumSelectDialog(const PelkoProtocol::AcceInfo& item, int taskId);
    void ShowGuildRewardTaskNumSelectDialog(const PelkoProtocol::AcceInfo& item, int taskId);
    void showGuildRewardTaskDialog(const PelkoProtocol::GuildOfferTaskOneInfo& task);
    void showRewardTaskPublishDialog(int publicationsLeft);
    void showRewardTaskInfoDialog(const std::vector<notesInfo>& notes);

    // These change windows that are open, and do nothing without them.
    void showTaskAnew(int taskId);
    void showTaskMembersAnew();
    void showRewardTaskProgress(const PelkoProtocol::OfferTaskSubmitGuildCSRsp& progress);
    void showRewardTaskPosted();  // its packet can be taken from
    void showPacketsAnew();

private:
    void forgetLeadingWindows();
    void gotMaterial(engine::Object* drop);  // something that dropped in the guild's scene has been collected

    GuildData data_;
    GuildPackets packets_;
    engine::Ref<GuildMainUI> hud_;
    uint64_t selectedMember_ = 0;
    int code_ = 0;              // with which he came into the guild on screen
    bool goesHome_ = true;      // whether leaving the guild's scene leads home, and not to a friend
    bool tellsOfTask_ = false;  // `tellOfTask` waits for the list of members
};

inline GuildMgr* guilds() {
    return GuildMgr::GetInstance();
}

inline GuildData* guildData() {
    return guilds()->GetGuildData();
}

inline const PelkoProtocol::GuildInfo& shownGuild() {
    return guildData()->GetCurrentDetailInfo().stGuildInfo;
}
