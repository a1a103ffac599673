/*
 * Answers questions about the mall's grid, coordinates and path with constants. Nothing set
 * through SetGridFlag, setGridWallTaken or initMapData is stored, so later queries do not depend
 * on it. MallPeopleController takes the clerk's place from getMallCheckout, and MallMapItemMgr
 * calls DrawPath before people enter.
 */
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

MallMapMgr* MallMapMgr::GetInstance() {
    return singleton<MallMapMgr>();
}
bool MallMapMgr::ResetModuleData() {
    return true;
}
void MallMapMgr::Enter() {}
void MallMapMgr::initMapData(int, int) {}
void MallMapMgr::sendMallExpandReq() {
    notBuiltYet("MallMapMgr::sendMallExpandReq");
}
engine::Point MallMapMgr::ConvertTileToWorld(engine::Point) {
    return {};
}
engine::Point MallMapMgr::ConvertWorldToTile(engine::Point) {
    return {};
}
engine::Point MallMapMgr::ConvertScreenToWorld(engine::Point) {
    return {};
}
engine::Point MallMapMgr::ConvertIndexToTile(int) {
    return {};
}
int MallMapMgr::ConvertTileToIndex(engine::Point) {
    return 0;
}
// Reports free ground for whatever area is asked about; IsGridFlag and IsGridWall match this by
// reporting neither flag nor wall.
bool MallMapMgr::IsGridEmpty(engine::Point, int, int) {
    return true;
}
bool MallMapMgr::IsGridFlag(int, engine::Point, int, int) {
    return false;
}
void MallMapMgr::SetGridFlag(int, engine::Point, int, int) {}
bool MallMapMgr::IsGridWall(engine::Point, int, int, bool) {
    return false;
}
void MallMapMgr::setGridWallTaken(engine::Point, int, int, bool) {}
void MallMapMgr::clearGridWallTaken(engine::Point, int, int, bool) {}
engine::Size MallMapMgr::getMapBGSize() {
    return {};
}
engine::Point MallMapMgr::getMapBGPos() {
    return {};
}
engine::Rect MallMapMgr::getValidScale() {
    return {};
}
// Equal to getMaxScale, so the two limits leave 1 as the only scale between them.
float MallMapMgr::getMinScale() {
    return 1;
}
float MallMapMgr::getMaxScale() {
    return 1;
}
// Reports no path, in keeping with the empty list from GetPathConner.
bool MallMapMgr::FindPath() {
    return false;
}
std::vector<PelkoProtocol::XYPos> MallMapMgr::GetPathConner() {
    return {};
}
void MallMapMgr::DrawPath(bool, bool) {}
engine::Point MallMapMgr::getMallCheckout() {
    return {};
}
void MallMapMgr::ShowItemBottom(bool, engine::Point, int, int, bool) {}
void MallMapMgr::HideItemBottom() {}
void MallMapMgr::switchDoor(bool) {}
