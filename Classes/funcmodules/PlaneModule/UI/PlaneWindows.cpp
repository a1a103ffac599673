/*
 * Opens, fills and closes the plane windows on behalf of PlaneMgr. A window comes from windows_
 * through madeOnce, so one object serves repeated calls, and is then handed its plane, apron or
 * place. The selection window serves two ends, filling an apron or feeding the level-up window,
 * and chooseMaterial carries the pick back to the latter. The info tip is a singleton of its own
 * and does not live in windows_.
 */
#include "Classes/funcmodules/PlaneModule/UI/PlaneWindows.h"

#include <cstdlib>

#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/PlaneModule/PlaneMgr.h"
#include "Classes/funcmodules/PlaneModule/tips/PlaneInfoTip.h"
#include "data/player/DataManager.h"
#include "engine/core/Singleton.h"

using engine::Point;
using PelkoProtocol::Plane;

namespace {

const WindowWords words{{"hangar", [](auto&) { planes()->ShowHangarDialog(true, false); }},
                        {"apron", [](auto& number) { planes()->showPlaneInfoDialog(std::atoi(number.c_str())); }},
                        {"landing", [](auto& number) {
                             // atoi turns text that is no number into 0, and apron 0 means the
                             // level-up list in showPlaneSelectDialog. "7" offers the free planes
                             // for apron 7.
                             planes()->showPlaneSelectDialog(static_cast<uint16_t>(std::atoi(number.c_str())),
                                                             true);
                         }}};

}  // namespace

void PlaneMgr::ShowHangarDialog(bool show, bool isFresh) {
    madeOnce(windows_->hangar)->setFresh(isFresh);
    windows_->hangar->show(show);
}

void PlaneMgr::showPlaneInfoDialog(int apron) {
    madeOnce(windows_->info)->showDialog(apron);
}

void PlaneMgr::showPlanePasswordDialog(uint16_t apron) {
    madeOnce(windows_->password)->setData(apron);
    windows_->password->showDialog(isAtHome(), 0, UserData::g_UserId);
}

void PlaneMgr::showPlaneSelectDialog(uint16_t apron, bool show) {
    // Hiding goes through whileOpen, so a window that is not open is neither made nor touched.
    if (!show) {
        if (auto* selection = whileOpen(windows_->selection)) selection->show(false);
        return;
    }
    // The level-up window may not have been made yet; 0 then stands for no plane.
    const int levelled = windows_->levelUp ? windows_->levelUp->GetCurPlaneIndexID() : 0;
    madeOnce(windows_->selection)
        ->showDialog(apron ? hangar_.GetFreePlaneData() : GetPlaneSelectData(levelled), apron);
}

// --- Windows that make planes better.

void PlaneMgr::ShowPlaneLevelDialog(const Plane& plane) {
    madeOnce(windows_->levelUp)->show(true);
    windows_->levelUp->SetPlaneData(plane);
}

void PlaneMgr::showPlaneLevelUpEffectDialog(int planeId, int level) {
    madeOnce(windows_->levelUpEffect)->showDialog(planeId, level);
}

void PlaneMgr::showPlaneQualityDialog(const Plane& plane) {
    // setData writes to labels and to pictures made in _initUI, so the window must be built before
    // it gets its plane.
    madeOnce(windows_->qualityUp)->show(true);
    windows_->qualityUp->setData(plane);
}

void PlaneMgr::ShowPlaneChangeDialog(const Plane& plane) {
    madeOnce(windows_->change)->show(true);
    windows_->change->UpdateDialog(plane);
}

void PlaneMgr::chooseMaterial(const PlaneMaterial& material) {
    // Stored before updateUI, so that the level-up window cannot redraw while the old material is
    // still held here.
    material_ = material;
    if (auto* levelUp = whileOpen(windows_->levelUp)) levelUp->updateUI();
    showPlaneSelectDialog(0, false);
}

int64_t PlaneMgr::experienceToTop() const {
    // Without an open level-up window there is no plane to measure, and the answer is 0.
    const auto* levelUp = whileOpen(windows_->levelUp);
    return levelUp ? levelUp->CountMaxExp() : 0;
}

// --- Tips.

void PlaneMgr::showPlaneInfoTip(Point place, uint32_t planeId, uint16_t level, uint32_t experience) {
    PlaneInfoTip::getInstance()->showAt(place, static_cast<int>(planeId), level, experience);
}

void PlaneMgr::closePlaneInfoTip() {
    PlaneInfoTip::getInstance()->close();
}

void PlaneMgr::showPlaneBuyPanel(Point place) {
    madeOnce(windows_->times)->show(true);
    windows_->times->setPosition(place);
}
