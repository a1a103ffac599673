#pragma once

#include <cstdint>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoard.records.h"

class MessageAddDialog;

// The message board of the player whose town is shown. His profile shows it in a `MessageBoardTableView`: what is
// fetched goes there through `PersonalMgr::setMsbData`.
class MessageBoardMgr : public IModuleMgr {
public:
    // A message's kind, as requests and answers number it.
    enum Kind { guildMessage = 0, publicMessage = 1, privateMessage = 2 };

    static MessageBoardMgr* GetInstance();
    MessageBoardMgr();
    ~MessageBoardMgr() override;
    int GetModuleType() override { return MessageBoardModule; }
    bool ResetModuleData() override;

    void FetchNewMsg();  // the next page, if there is one
    void ClearMsg();     // called when the profile closes
    int GetMsbTotalNum() const { return total_; }

    void SendFetchMsbRequest(int offset);
    void SendAddMsbRequest(int kind, const char* text, uint64_t boardUid, bool isMedia);
    void SendDelMsbRequest(int index);
    void SendDelAllMsbRequest();       // empties the player's own board
    void SendVoiceNewFlag(int index);  // tells the server that a voice has been heard

    // The window where the player writes or speaks a message. A `toUid` of 0 stands for the owner of the town on
    // the screen.
    void ShowMsbAddDialog(bool show, int kind, uint64_t toUid, bool isReply, bool toGuild);

    // --- Answers.
    void FetchMsbRsp(const PelkoProtocol::FetchMessageBoardRsp& page);
    void AddMsbRsp(const PelkoProtocol::AddMessageBoardRsp& answer, uint64_t boardUid);
    void DelMsbRsp(const PelkoProtocol::DelMessageBoardRsp& answer);
    void DelAllMsbRsp();

private:
    void beginAnew();
    void _updateUI();

    engine::Ref<MessageAddDialog> dialog_;
    std::vector<PelkoProtocol::MessageBoard> messages_;  // from the first one on, as far as fetched
    int total_ = 0;                                      // on the board; 0: not known
};

inline MessageBoardMgr* board() {
    return MessageBoardMgr::GetInstance();
}
