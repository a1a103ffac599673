/*
 * Ties the push messages of the protocol to PushMgr. The table sends each of the three answers to
 * its method by command, and the send methods fill in the request of the same command and pass it
 * to askAndWait.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/PushModule/PushMgr.h"

using namespace PelkoProtocol;

namespace {

// The command also decides which part of stResponseParam is read, so each entry has to pair a
// command with its own part.
const Answers<Push_Response> answers{
    {{PUSH_SEND,
      [](auto& answer) { PushMgr::GetInstance()->ProcessPushMsgRsp(answer.stResponseParam.stPushListRsp); }},
     {PUSH_SET,
      [](auto& answer) { PushMgr::GetInstance()->ProcessPushSetRsp(answer.stResponseParam.stPushSetRsp); }},
     {PUSH_FETCH,
      [](auto& answer) { PushMgr::GetInstance()->ProcessPushFetchRsp(answer.stResponseParam.stPushFetchRsp); }}}};

}  // namespace

void PushMgr::SendPushMsgReq(int pushId, const std::vector<uint64_t>& uids) {
    askAndWait<Push_Request>(PUSH_SEND, [&](Push_Request& request) {
        PushListReq& push = request.stRequestParam.stPushListReq;
        push.bMsgType = static_cast<uint8_t>(pushId);
        // Limited to what the request's array holds: with room for 20, a list of 25 gives bNumber
        // 20 and the last 5 are dropped. The copy below uses the same number, so count and
        // contents agree.
        push.bNumber = static_cast<uint8_t>(std::min(uids.size(), std::size(push.uid)));
        std::copy_n(uids.begin(), push.bNumber, push.uid);
    });
}

void PushMgr::SendPushSetReq(int pushId, PUSHRIGHT_VALUE right) {
    askAndWait<Push_Request>(PUSH_SET, [=](Push_Request& request) {
        request.stRequestParam.stPushSetReq = {.bMsgType = static_cast<uint8_t>(pushId),
                                               .bRightValue = static_cast<uint8_t>(right)};
    });
}

void PushMgr::SendPushFetchReq() {
    // Nothing to fill in: the command says it all.
    askAndWait<Push_Request>(PUSH_FETCH);
}
