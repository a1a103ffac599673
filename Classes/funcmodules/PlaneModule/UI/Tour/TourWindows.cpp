/*
 * Opens the windows for tours, terminal skins and drawings on behalf of PlaneMgr. The calls go
 * through madeOnce on a slot of tourWindows_, so a later call reuses the window that the first one
 * made.
 */
#include "Classes/funcmodules/PlaneModule/UI/Tour/TourWindows.h"

#include "engine/core/Singleton.h"

void PlaneMgr::showTourDialog(uint32_t flight) {
    madeOnce(tourWindows_->terminal)->showDialog(flight);
}
void PlaneMgr::showTourInfoDialog(uint32_t flight, uint32_t point) {
    // The window takes the point first and the flight second, the reverse of this method. Both are
    // uint32_t, so the compiler wouldn't notice a swap.
    madeOnce(tourWindows_->info)->showDialog(point, flight);
}
void PlaneMgr::showTourMapDialog(uint32_t flight) {
    madeOnce(tourWindows_->map)->showDialog(flight);
}
void PlaneMgr::showTourLoadItemDialog(uint32_t flight) {
    madeOnce(tourWindows_->load)->showDialog(flight);
}
void PlaneMgr::showTourPasswordDialog(bool own, int password, uint64_t owner, uint32_t planeIndex) {
    madeOnce(tourWindows_->password)->showDialogEx(own, password, owner, planeIndex);
}
void PlaneMgr::showTourNpcSelectDialog(uint32_t flight) {
    madeOnce(tourWindows_->crew)->showDialog(flight);
}
void PlaneMgr::showTourHelpBuyPanel(engine::Point place) {
    madeOnce(tourWindows_->times)->show(true);
    // The slot can be used directly, since madeOnce has just filled it.
    tourWindows_->times->setPosition(place);
}
void PlaneMgr::showTourPlaneInfoDialog(uint32_t flight) {
    madeOnce(tourWindows_->friendsPlane)->showDialog(flight);
}
void PlaneMgr::showTourOpenDialog() {
    madeOnce(tourWindows_->opening)->show(true);
}
void PlaneMgr::showPlaneDrawingDialog(bool show) {
    // madeOnce runs for false, too, so a call to hide the window makes it if it didn't exist.
    madeOnce(tourWindows_->drawings)->show(show);
}
void PlaneMgr::ShowAirFlightSkinDialog(bool show) {
    madeOnce(tourWindows_->skins)->show(show);
}
