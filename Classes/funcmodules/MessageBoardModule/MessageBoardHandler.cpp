/*
 * Sends the message board's requests and passes the answers on to the board. The table picks a
 * handler by command and gives it the answer along with the request it belongs to. Most requests
 * name the owner by the town currently shown, which may have changed when the answer comes.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

// Answers don't say whose board they are about, so most count only while the town they were asked for is on
// screen.
const Answers<MessageBoard_Response> answers{{
    {MESSAGE_BOARD_FETCH,
     [](const MessageBoard_Response& answer, const Asked& asked) {
         // A page for a town that has since been left is dropped, or it would appear on the wrong
         // board.
         if (asked.isHere()) board()->FetchMsbRsp(answer.stResponseParam.stFetchMessageBoardRsp);
     }},
    {MESSAGE_BOARD_ADD,
     [](const MessageBoard_Response& answer, const Asked& asked) {
         // A message may go to a board other than the one on screen, so the receiver is taken from
         // the request and passed on in place of the isHere test.
         const auto& added = asked.request<MessageBoard_Request>().stRequestParam.stAddMessageBoardReq;
         board()->AddMsbRsp(answer.stResponseParam.stAddMessageBoardRsp, added.ullReceiverUid);
     }},
    {MESSAGE_BOARD_DELETE,
     [](const MessageBoard_Response& answer, const Asked& asked) {
         if (asked.isHere()) board()->DelMsbRsp(answer.stResponseParam.stDelMessageBoardRsp);
     }},
    {MESSAGE_BOARD_DELETE_ALL,
     [](const MessageBoard_Response&, const Asked& asked) {
         if (asked.isHere()) board()->DelAllMsbRsp();
     }},
}};

}  // namespace

// The offset travels as 16 bits and must lie between 0 and 65535; 70000 would arrive as 4464.
void MessageBoardMgr::SendFetchMsbRequest(int offset) {
    askAndWait<MessageBoard_Request>(MESSAGE_BOARD_FETCH, [=](MessageBoard_Request& request) {
        request.stRequestParam.stFetchMessageBoardReq = {
            .ullOwnerUid = DataManager::getInstance()->getCurrentUid(), .wOffset = static_cast<uint16_t>(offset)};
    });
}

void MessageBoardMgr::SendAddMsbRequest(int kind, const char* text, uint64_t boardUid, bool isMedia) {
    // The lambda holds the pointer and not the text, so the text must stay valid until the request
    // has been filled.
    askOnce<MessageBoard_Request>(MESSAGE_BOARD_ADD, [=](MessageBoard_Request& request) {
        AddMessageBoardReq& message = request.stRequestParam.stAddMessageBoardReq;
        message.ullReceiverUid = boardUid;
        message.bWhisper = static_cast<uint8_t>(kind);
        message.bIsMedia = isMedia;
        put(message.szContent, text);
    });
}

void MessageBoardMgr::SendDelMsbRequest(int index) {
    askAndWait<MessageBoard_Request>(MESSAGE_BOARD_DELETE, [=](MessageBoard_Request& request) {
        request.stRequestParam.stDelMessageBoardReq = {.ullOwnerUid = DataManager::getInstance()->getCurrentUid(),
                                                       .iIndex = index};
    });
}

void MessageBoardMgr::SendDelAllMsbRequest() {
    // The command says it all, so no part of the request is filled in.
    askAndWait<MessageBoard_Request>(MESSAGE_BOARD_DELETE_ALL);
}

// The server doesn't answer this request.
void MessageBoardMgr::SendVoiceNewFlag(int index) {
    GamePlay::MessageManager::GetInstance()->Ask<MessageBoard_Request>([index](MessageBoard_Request& request) {
        request.bCommand = MESSAGE_BOARD_SET_READ;
        request.stRequestParam.stSetReadMessageBoardReq.iIndex = index;
    });
    // The index is the message's own number and not its position in messages_. A message that
    // isn't loaded has no mark to clear here.
    const auto heard = std::ranges::find(messages_, index, &MessageBoard::iIndex);
    if (heard != messages_.end()) heard->bIsNew = 0;  // or the next page would bring its mark back
}
