#include "Classes/funcmodules/DisplayStandModule/DisplayStandMgr.h"

#include "Classes/framework/Singleton.h"

DisplayStandMgr* DisplayStandMgr::GetInstance() {
    return singleton<DisplayStandMgr>();
}
bool DisplayStandMgr::ResetModuleData() {
    return true;
}
void DisplayStandMgr::setMainUIVisble(bool) {}
uint32_t DisplayStandMgr::getCurrMachineProsperity(uint32_t& cars, uint32_t& ships, uint32_t& planes) {
    return cars = ships = planes = 0;
}
uint32_t DisplayStandMgr::getHighestMachineProsperity() const {
    return 0;
}
void DisplayStandMgr::getMachineNumByType(int, int& low, int& middle, int& high) {
    low = middle = high = 0;
}
