/*
 * Supplies what drawing the mall's grid and background needs: positions come from `MallMapMgr`,
 * the layer for items from the scene layer.
 */
#include "Classes/innergame/mall/MapModule/UI/MallMapUI.h"

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/layer/MallSceneLayer.h"
#include "Classes/innergame/mall/MapModule/MallMapMgr.h"
#include "engine/core/Format.h"

void MallMapUI::changeBackground(int id) {
    // The id is part of the file name: 1 loads `mall/map/mallBg1.jpg`.
    showBackground(engine::formatText("mall/map/mallBg%d.jpg", {id}), 2, mallMap()->getMapBGPos());
}

std::vector<engine::Point> MallMapUI::tileCorners() const {
    return MallMapMgr::GetInstance()->getMapData().GetAllPos();
}
engine::Point MallMapUI::worldOf(engine::Point tile) const {
    return MallMapMgr::GetInstance()->ConvertTileToWorld(tile);
}
engine::Layer* MallMapUI::itemLayer() const {
    return LayerManager::getInstance()->getMallSceneLayer()->getMapItemLayer();
}
