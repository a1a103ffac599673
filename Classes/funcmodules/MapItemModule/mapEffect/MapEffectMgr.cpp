/*
 * Keeps the effects that are on the map, at most one for each id. Adding makes an effect through
 * the factory, shows it and stores it; removing ends it before its reference is dropped.
 */
#include "Classes/funcmodules/MapItemModule/MapEffectMgr.h"

#include <algorithm>

#include "Classes/funcmodules/MapItemModule/mapEffect/MapEffects.h"
#include "engine/core/Singleton.h"

MapEffectMgr* MapEffectMgr::getInstance() {
    return singleton<MapEffectMgr>();
}

MapEffectMgr::MapEffectMgr() = default;
MapEffectMgr::~MapEffectMgr() {
    RemoveAllEffect();
}

void MapEffectMgr::AddEffectById(int id) {
    if (std::ranges::count(effects_, id, &BaseMapEffect::getId)) return;
    const engine::Ref<BaseMapEffect> effect = MapEffectFactory::GetMapEffectById(id);
    if (!effect) return;
    effect->ShowEffect();
    effects_.push_back(effect);
}

void MapEffectMgr::RemoveEffectById(int id) {
    const auto found = std::ranges::find(effects_, id, &BaseMapEffect::getId);
    if (found == effects_.end()) return;
    (*found)->RemoveEffect();
    effects_.erase(found);
}

void MapEffectMgr::RemoveAllEffect() {
    // The list is emptied before the first effect is removed, while the exchanged copy keeps them
    // all alive until the loop ends.
    for (auto& effect : std::exchange(effects_, {})) effect->RemoveEffect();
}

void MapEffectMgr::RefreshEffectPostion() {
    for (auto& effect : effects_) effect->RefreshPostion();
}
