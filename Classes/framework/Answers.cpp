#include "Classes/framework/Answers.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "engine/core/Singleton.h"

// Made at the first call, because the `Answers` tables in other files register here before `main`, in no certain
// order.
AnswerHandler& AnswerHandler::get() {
    return *singleton<AnswerHandler>();
}

void AnswerHandler::add(int messageId, void (*take)(const PelkoProtocol::CSMSG&)) {
    if (takers_.emplace(messageId, take).second) messageIds.push_back(messageId);
}

void AnswerSteps::tell(int messageId, int result) {
    MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(messageId, result);
}
