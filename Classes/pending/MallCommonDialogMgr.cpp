/*
 * Hands out the shared MallCommonDialogMgr, whose reset has nothing to clear.
 */
#include "Classes/innergame/mall/CommonDialogModule/MallCommonDialogMgr.h"

#include "Classes/framework/Singleton.h"

MallCommonDialogMgr* MallCommonDialogMgr::GetInstance() {
    return singleton<MallCommonDialogMgr>();
}
bool MallCommonDialogMgr::ResetModuleData() {
    return true;
}
