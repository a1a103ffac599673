/*
 * Hands out the shared map effect manager; adding or removing effects through it changes nothing.
 */
#include "Classes/funcmodules/MapItemModule/MapEffectMgr.h"

#include "Classes/framework/Singleton.h"

MapEffectMgr* MapEffectMgr::getInstance() {
    return singleton<MapEffectMgr>();
}
void MapEffectMgr::AddEffectById(int) {}
void MapEffectMgr::RemoveEffectById(int) {}
void MapEffectMgr::removeAllEffects() {}
void MapEffectMgr::placeAgain() {}
