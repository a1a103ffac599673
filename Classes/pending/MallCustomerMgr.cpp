#include "Classes/innergame/mall/CustomerModule/MallCustomerMgr.h"

#include "Classes/framework/Singleton.h"

MallCustomerMgr* MallCustomerMgr::GetInstance() {
    return singleton<MallCustomerMgr>();
}
bool MallCustomerMgr::ResetModuleData() {
    return true;
}
