#include "Classes/framework/Answers.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "engine/core/Log.h"

bool AnswerSteps::isMissing(const PelkoProtocol::CSMSG* msg) {
    if (!msg) engine::log("Msg is NULL.\n");
    return !msg;
}

void AnswerSteps::tell(int messageId, int result) {
    MessageBoxMgr::GetInstance()->ShowMessageErrorMessageBox(messageId, result);
}

void AnswerSteps::logUnknown(int messageId, int command) {
    engine::log("Answer %d: unknown command %d", messageId, command);
}
