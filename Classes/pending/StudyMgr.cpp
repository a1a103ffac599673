/*
 * Hands out the study manager; toggling its dialog calls notBuiltYet for true and false alike.
 */
#include "Classes/funcmodules/StudyModule/StudyMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

StudyMgr* StudyMgr::getInstance() {
    return singleton<StudyMgr>();
}
void StudyMgr::toggleDialog(bool) {
    notBuiltYet("StudyMgr::toggleDialog");
}
