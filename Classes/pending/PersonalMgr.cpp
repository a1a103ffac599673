#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"

#include "Classes/framework/Singleton.h"

PersonalMgr* PersonalMgr::getInstance() {
    return singleton<PersonalMgr>();
}
bool PersonalMgr::ResetModuleData() {
    return true;
}
void PersonalMgr::ShowStrangerInfoDialog(int, uint64_t) {}
