#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"

#include "Classes/framework/Singleton.h"

MessageBoardMgr* MessageBoardMgr::GetInstance() {
    return singleton<MessageBoardMgr>();
}
bool MessageBoardMgr::ResetModuleData() {
    return true;
}
