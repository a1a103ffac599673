#include "Classes/innergame/mall/BagModule/MallBagMgr.h"

#include "Classes/framework/Singleton.h"

MallBagMgr* MallBagMgr::GetInstance() {
    return singleton<MallBagMgr>();
}
bool MallBagMgr::ResetModuleData() {
    return true;
}
