/*
 * Sets up a town that tests can tap and drag at known points of the window, and clears it again.
 * The managers are shared by all tests, so what the constructor registers and the tests build is
 * removed in the destructor.
 */
#pragma once

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/EditorModule/EditorMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MapItemModule/image/MapItemImage.h"
#include "Classes/funcmodules/MapModule/MapMgr.h"
#include "tests/support/Wire.h"
#include "tests/town/TownFixture.h"

// The player's town with everything in front of it.
struct TownEdit : TownGame {
    TownEdit() {
        items->InitMapItemEvent();
        // Its tile (25, 25) is in the middle of the window.
        SceneLayer* town = layers->getTownSceneLayer();
        town->setScale(1);
        // The tile's own place is taken away from the window's middle. This fits only at scale 1,
        // which is therefore set first.
        town->setPosition(engine::Point{568, 320} - grid->ConvertTileToWorld(tile(25, 25)));
    }
    ~TownEdit() override {
        EditorMgr::GetInstance()->setOperationStatus(OPERATION_NORMAL);
        // Removing an item changes the list, so the first one is fetched anew each time.
        while (!items->getAllMapItemInMap().empty()) {
            items->removeItemByTag(items->getAllMapItemInMap().front()->getItemImage()->tag(), true);
        }
        items->RemoveAllMapItemEvent();
        run(1);
    }
    // False also for a name that isn't found or isn't a control.
    static bool isEnabled(std::string_view name) {
        const auto* control = dynamic_cast<engine::Control*>(engine::findNode(name));
        return control && control->enabled();
    }

    MapItemMgr* const items = MapItemMgr::getInstance();
    LayerManager* const layers = LayerManager::getInstance();
    const MapData* const grid = MapMgr::GetInstance()->getMapData();
};
