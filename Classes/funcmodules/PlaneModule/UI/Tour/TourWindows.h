/*
 * Holds one slot for each window that PlaneMgr opens for tours, skins and drawings. An empty slot
 * means that the window hasn't been made yet; PlaneMgr's show methods fill it through madeOnce.
 */
#pragma once

#include "Classes/funcmodules/PlaneModule/UI/AirFlightSkin/AirFlightSkinDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Drawing/DrawingDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourDialogs.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourInfoDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourLoadItemDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourMapDialog.h"
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourNpcSelectDialog.h"
#include "Classes/funcmodules/PlaneModule/tips/AirBuyPanel.h"

// The windows of the tours, of the terminal's skins and of the drawings, each made when it is first needed.
struct TourWindows {
    // A window stays in its slot after it is closed, so it can still hold values of the previous
    // flight until the next showDialog replaces them.
    engine::Ref<TourDialog> terminal;
    engine::Ref<TourInfoDialog> info;
    engine::Ref<TourMapDialog> map;
    engine::Ref<TourLoadItemDialog> load;
    engine::Ref<TourPasswordDialog> password;
    engine::Ref<TourNpcSelectDialog> crew;
    // Takes no flight: it is shown, and then moved to the place that the caller gives.
    engine::Ref<TourBuyPanel> times;
    engine::Ref<TourPlaneInfoDialog> friendsPlane;
    engine::Ref<TourOpenDialog> opening;
    engine::Ref<AirFlightSkinDialog> skins;
    engine::Ref<DrawingDialog> drawings;
};
