/*
 * Remembers the start point and size of the map block given to Init and hands them back to
 * callers. ResetModuleData leaves both as they are.
 */
#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"

#include "Classes/framework/Singleton.h"

namespace {
// Shared by Init and the two getters, which return defaults until Init has run.
engine::Point start;
engine::Size size;
}  // namespace

MapBlockMgr* MapBlockMgr::GetInstance() {
    return singleton<MapBlockMgr>();
}
bool MapBlockMgr::ResetModuleData() {
    return true;
}
void MapBlockMgr::Init(engine::Point from, int width, int length) {
    start = from;
    // Length becomes the height: 12 by 20 is stored as {12.0, 20.0}. The casts are needed because
    // braces do not allow narrowing from int to float.
    size = {static_cast<float>(width), static_cast<float>(length)};
}
engine::Size MapBlockMgr::getBlockSize() {
    return size;
}
engine::Point MapBlockMgr::getStartPoint() {
    return start;
}
void MapBlockMgr::changeEdge(int) {}
void MapBlockMgr::Enter() {}
