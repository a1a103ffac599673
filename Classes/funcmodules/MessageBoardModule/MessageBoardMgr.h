#pragma once

#include <cstdint>

#include "Classes/framework/IModuleMgr.h"

// The message board of the player whose profile is open.
class MessageBoardMgr : public IModuleMgr {
public:
    // What a message is, as it travels.
    enum Kind { guildMessage = 0, publicMessage = 1, privateMessage = 2 };

    static MessageBoardMgr* GetInstance();
    int GetModuleType() override { return MessageBoardModule; }
    bool ResetModuleData() override;

    void FetchNewMsg();  // the next page, if there is one; it goes to `PersonalMgr::setMsbData`
    void ClearMsg();     // when the profile closes
    int GetMsbTotalNum();

    void SendAddMsbRequest(int kind, const char* text, uint64_t boardUid, bool isMedia);
    void SendDelAllMsbRequest();  // empties the own board

    // Where the player writes a message. 0 stands for the owner of the town on the screen.
    void ShowMsbAddDialog(bool show, int kind, uint64_t toUid, bool isReply, bool toGuild);
};
