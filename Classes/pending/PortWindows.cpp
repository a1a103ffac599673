/*
 * Supplies the port and sail map windows' calls with bodies that open nothing. showPortDialog and
 * showShipInfoDialog pass their own names to notBuiltYet, and the other show calls return at once.
 * The getters for the guide return null, and the positions are default points.
 */
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/funcmodules/SailModule/UI/PortDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMapDialog.h"
#include "Classes/funcmodules/SailModule/UI/SailMapPointDialog.h"
#include "Classes/pending/NotBuiltYet.h"

using PelkoProtocol::Port;

void SailMgr::showPortDialog(int) {
    notBuiltYet("SailMgr::showPortDialog");
}
void SailMgr::showNpcSelectDialog(const Port&) {}
void SailMgr::showShipInfoDialog(const Port&) {
    notBuiltYet("SailMgr::showShipInfoDialog");
}
void SailMgr::showSetPasswordDialog(const Port&) {}
void SailMgr::showJoinPasswordDialog(const Port&, uint64_t) {}
void SailMgr::showMapDialog(const Port&) {}
void SailMgr::closeMapDialog() {}
void SailMgr::showSailMapPointDialog(const Port&, int) {}
void SailMgr::showMapPointInfoDailog(const Port&) {}
void SailMgr::showSailOpenSuccessDialog() {}
void SailMgr::showPortAnew(const Port&) {}
void SailMgr::showPointsAnew() {}
void SailMgr::voyageTold(const PelkoProtocol::FetchSailRewardRsp&) {}

// Null stands for "no such window", so a caller has to test the pointer before it asks for a
// button's position.
PortDialog* SailMgr::getPortDialogForGuide() {
    return nullptr;
}
SailMapDialog* SailMgr::getSailMapDialogForGuide() {
    return nullptr;
}
SailMapPointDialog* SailMgr::getSailMapPointDialogForGuide() {
    return nullptr;
}

// A default point comes back whatever the layout is, so it says nothing about where the button is.
engine::Point PortDialog::getDockBtnPos() {
    return {};
}
engine::Point PortDialog::getFirstShipPos() {
    return {};
}
engine::Point PortDialog::getBeginSailBtnPos() {
    return {};
}
engine::Point SailMapDialog::getFirstSailPlacePos() {
    return {};
}
engine::Point SailMapPointDialog::getBeginSailPos() {
    return {};
}
