/*
 * Sends the fetch request and passes on what comes back to `IDStorageMgr`: the answer to a fetch
 * goes to `onFetchResponse`, a notice of any command to `onNotify`.
 */
#include "idstorage/IDStorageHandler.h"

#include "Classes/framework/Answers.h"
#include "idstorage/IDStorageMgr.h"

using namespace PelkoProtocol;

namespace {

constexpr int fetchAll = 1;

const Answers<IDStorage_Response> answers{
    .rows = {{fetchAll,
              [](auto& answer) {
                  IDStorageMgr::GetInstance()->onFetchResponse(answer.stResponseParam.stFetchIDStorageRsp);
              }}},
    .isWaitedFor = false};

const Answers<IDStorage_Notify> notices{
    .rows = {{anyCommand, [](auto& notice) { IDStorageMgr::GetInstance()->onNotify(notice); }}},
    .isWaitedFor = false};

}  // namespace

void IDStorageHandler::SendFetchIDStorageRequest() {
    ask<IDStorage_Request>(fetchAll);
}
