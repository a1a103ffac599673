#include "Classes/innergame/mall/MapModule/MallMapMgr.h"

#include "Classes/framework/Singleton.h"

MallMapMgr* MallMapMgr::GetInstance() {
    return singleton<MallMapMgr>();
}
bool MallMapMgr::ResetModuleData() {
    return true;
}
engine::Point MallMapMgr::ConvertTileToWorld(engine::Point) {
    return {};
}
engine::Point MallMapMgr::ConvertIndexToTile(int) {
    return {};
}
int MallMapMgr::ConvertTileToIndex(engine::Point) {
    return 0;
}
bool MallMapMgr::IsGridEmpty(engine::Point, int, int) {
    return true;
}
engine::Size MallMapMgr::getMapBGSize() {
    return {};
}
engine::Point MallMapMgr::getMapBGPos() {
    return {};
}
engine::Rect MallMapMgr::getValidScale() {
    return {};
}
float MallMapMgr::getMinScale() {
    return 1;
}
float MallMapMgr::getMaxScale() {
    return 1;
}
