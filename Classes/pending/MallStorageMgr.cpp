#include "Classes/innergame/mall/StorageModule/MallStorageMgr.h"

#include "Classes/framework/Singleton.h"

MallStorageMgr* MallStorageMgr::GetInstance() {
    return singleton<MallStorageMgr>();
}
bool MallStorageMgr::ResetModuleData() {
    return true;
}
