#include "Classes/innergame/mall/MainUIModule/MallMainUIMgr.h"

#include "Classes/framework/Singleton.h"

MallMainUIMgr* MallMainUIMgr::GetInstance() {
    return singleton<MallMainUIMgr>();
}
bool MallMainUIMgr::ResetModuleData() {
    return true;
}
void MallMainUIMgr::SetMallMainUIMailNew(bool) {}
void MallMainUIMgr::entry() {}
void MallMainUIMgr::leave() {}
void MallMainUIMgr::setActivityNewFlag(bool) {}
