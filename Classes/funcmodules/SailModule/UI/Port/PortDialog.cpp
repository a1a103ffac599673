/*
 * Shows the ports that have a ship, and for the selected one its ship, crew, visitor, password and
 * voyage. `showDialog` opens the window and `updateDialog` settles on a port, redraws its details
 * and then rebuilds the list. A press in the list comes back through `chosen` and takes the same
 * path. Just the port's number is kept in `selected_`. The button handlers look the port up again
 * through `port()`, as the data may have changed since it was drawn.
 */
#include "Classes/funcmodules/SailModule/UI/Port/PortDialog.h"

#include <algorithm>

#include "Classes/framework/EventTypes.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"

using engine::formatText;
using engine::Point;
using PelkoProtocol::Port;
using PelkoProtocol::Ship;

namespace {

Point middleOf(const engine::Node& node) {
    const engine::Size size = node.contentSize();
    return node.toWorld({size.width / 2, size.height / 2});
}

}  // namespace

const LayoutBinding PortDialog::layout{
    "panelPort_dockLayer",
    "UI/Port/panelPort_port.ccbi",
    {member<&PortDialog::subMenuHolder>("subMenuHolder"),
     member<&PortDialog::tfRep>("tfRep"),
     member<&PortDialog::shipThumbHolder>("shipThumbHolder"),
     member<&PortDialog::name>("name"),
     member<&PortDialog::tfShipStarLevel>("tfShipStarLevel"),
     member<&PortDialog::tfShipStrength>("tfShipStrength"),
     member<&PortDialog::tfShipLevel>("tfShipLevel"),
     member<&PortDialog::barBg>("barBg"),
     member<&PortDialog::barYellow>("barYellow"),
     member<&PortDialog::iconSailing>("iconSailing"),
     member<&PortDialog::iconComplete>("iconComplete"),
     member<&PortDialog::iconFree>("iconFree"),
     member<&PortDialog::tfLeftTime>("tfLeftTime"),
     member<&PortDialog::tfPassCode>("tfPassCode"),
     member<&PortDialog::btnPCSet>("btnPCSet"),
     member<&PortDialog::btnPCDel>("btnPCDel"),
     member<&PortDialog::tfShipProfit>("tfShipProfit"),
     member<&PortDialog::iconAddCrew_1>("iconAddCrew_1"),
     member<&PortDialog::iconAddCrew_2>("iconAddCrew_2"),
     member<&PortDialog::iconAddCrew_3>("iconAddCrew_3"),
     member<&PortDialog::btnCrew1>("btnCrew1"),
     member<&PortDialog::btnCrew2>("btnCrew2"),
     member<&PortDialog::btnCrew3>("btnCrew3"),
     member<&PortDialog::crewHolder1>("crewHolder1"),
     member<&PortDialog::crewHolder2>("crewHolder2"),
     member<&PortDialog::crewHolder3>("crewHolder3"),
     member<&PortDialog::friendGroup>("friendGroup"),
     member<&PortDialog::tfFreindInfo>("tfFreindInfo"),
     member<&PortDialog::avatarHolder>("avatarHolder"),
     member<&PortDialog::vipShellHolder>("vipShellHolder"),
     member<&PortDialog::btnAskLeave>("btnAskLeave"),
     member<&PortDialog::btnSailStart>("btnSailStart"),
     member<&PortDialog::btnSailCancel>("btnSailCancel"),
     member<&PortDialog::btnSailDetail>("btnSailDetail"),
     member<&PortDialog::btnGetRewards>("btnGetRewards"),
     member<&PortDialog::contentGroup>("contentGroup"),
     member<&PortDialog::iconDefault>("iconDefault")},
    {button<&PortDialog::pressSailStart>("pressSailStart"),
     button<&PortDialog::pressSailDetail>("pressSailDetail"),
     button<&PortDialog::pressSailDetail>("pressGetRewards"),
     button<&PortDialog::pressSailCancel>("pressSailCancel"), button<&PortDialog::pressAskLeave>("pressAskLeave"),
     button<&PortDialog::pressPCSet>("pressPCSet"), button<&PortDialog::pressPCDel>("pressPCDel"),
     button<&PortDialog::pressCrew>("pressCrew"), button<&PortDialog::pressInfoTip>("pressInfoTip"),
     button<&PortDialog::pressAvatar>("pressAvatar")},
    &DockPage::layout};

void PortDialog::_initUI() {
    DockPage::_initUI();
    list_ = ListLayer::createIn<PortShipTable>(subMenuHolder,
                                               [this](const Port& port, int row) { chosen(port, row); });
}

void PortDialog::_beforeShow() {
    DockPage::_beforeShow();
    // Listens just while the window is on show. `_beforeClose` must remove the same two events, or
    // a hidden window would still be called.
    EventDispacher* events = EventDispacher::getInstance();
    events->addEvent(this, &PortDialog::_updateSailValue, "roleAttrChange");
    events->addEvent(this, &PortDialog::leave, "strangerinfodialogvisit");
    // The value may have changed while nobody was listening, so it is drawn once by hand.
    _updateSailValue();
}

void PortDialog::_beforeClose() {
    EventDispacher* events = EventDispacher::getInstance();
    events->removeEvent(this, "roleAttrChange");
    events->removeEvent(this, "strangerinfodialogvisit");
    DockPage::_beforeClose();
}

void PortDialog::leave(engine::Object*) {
    show(false);
}

// --- The choice of the port.

void PortDialog::showDialog(int portId) {
    // Shown first and filled afterwards, since `_initUI` creates the list that `updateDialog`
    // uses.
    show(true);
    updateDialog(portId);
}

const Port* PortDialog::choosePort(int portId) const {
    SailData* data = sail()->getSailData();
    // -1 stands for the port selected last. If there is none yet, `selected_` is -1 as well and
    // the cast turns it into 4294967295, so no port may have that number.
    const PortData* port = data->getPortDataByID(static_cast<uint32_t>(portId == -1 ? selected_ : portId));
    // A ship number of 0 means an empty port. Such a port, like an unknown one, gives way to the
    // first port with a ship, and null remains if there is none.
    if (!port || !port->portInfo.stShip.dwShipID) port = data->getFirstShipPort();
    return port ? &port->portInfo : nullptr;
}

// Unlike `choosePort` this has no fallback. If the ship on show has left, the buttons must do
// nothing rather than act on the ship of a different port.
const Port* PortDialog::port() const {
    const PortData* port = sail()->getSailData()->getPortDataByID(static_cast<uint32_t>(selected_));
    return port && port->portInfo.stShip.dwShipID ? &port->portInfo : nullptr;
}

void PortDialog::updateDialog(int portId) {
    const Port* port = choosePort(portId);
    // Either the details or the placeholder `iconDefault` is visible. With no ship in a port the
    // function stops here, and `selected_` keeps its old value.
    contentGroup->setVisible(port);
    iconDefault->setVisible(!port);
    if (!port) return;
    updateSelectedPort(*port);
    // Follows `updateSelectedPort`, because the list marks the port in `selected_`.
    updateList();
}

void PortDialog::updateList() {
    std::vector<Port> ports;
    for (const PortData& port : sail()->getSailData()->getAllPortsData()) {
        if (port.portInfo.stShip.dwShipID) ports.push_back(port.portInfo);
    }
    // Must be read before `setData` fills the table. A count of 0 means that the table has shown
    // no rows so far.
    const bool isNewList = !list_->getTableView()->countAtReload();
    // An offset remembered for a list of another length no longer fits and is dropped.
    // `std::exchange` stores the new count while the old one is compared.
    if (std::exchange(listCount_, ports.size()) != ports.size()) listOffset_.reset();
    list_->setData(std::move(ports), static_cast<uint32_t>(selected_));
    // Just a table that was empty before is scrolled back. One already in use gets no jump from
    // here.
    if (isNewList && listOffset_) list_->returnTo(*listOffset_);
}

void PortDialog::chosen(const Port& port, int row) {
    // A press on the port already on show redraws nothing.
    if (static_cast<int>(port.dwPortID) != selected_) {
        // Saved before `updateDialog`, which rebuilds the list.
        listOffset_ = list_->scrolledBy();
        updateDialog(static_cast<int>(port.dwPortID));
    }
    // Also fired when the first ship was selected already, so the guide can go on in that case
    // too.
    if (row == 0) fire("EVENT_SAIL_PORT_FIRST_SHIP", DialogType::PortDialog);
}

// --- The chosen port.

void PortDialog::updateSelectedPort(const Port& port) {
    // Set before `updateTime` below, which finds its port through `selected_`.
    selected_ = static_cast<int>(port.dwPortID);
    _updatePsw(port);
    _updateState(port);
    _updateShipInfo(port.stShip);
    _updateNpc(port);
    _updateVisitor(port);
    constexpr int friendsMaySee = 183;
    friendGroup->setVisible(gameParameter(friendsMaySee) > 0);
    updateTime();
}

void PortDialog::updateTime() {
    const Port* shown = port();
    // The ship may be gone by the time this is called, and the label then keeps its last text. It
    // is visible just during a voyage, so writing it in another state does no harm.
    if (shown) tfLeftTime->setText(PelkoUtil::toHHMMSS(shown->dwLeftTime));
}

void PortDialog::_updateState(const Port& port) {
    // The three groups exclude one another: sailing shows the time and details, in port the start
    // and cancel buttons, and back the rewards. A state outside these three hides them all.
    const int state = port.stShip.bShipState;
    for (engine::Node* node : std::initializer_list<engine::Node*>{iconSailing, btnSailDetail, tfLeftTime})
        node->setVisible(state == SHIP_SAILING);
    for (engine::Node* node : std::initializer_list<engine::Node*>{iconFree, btnSailStart, btnSailCancel})
        node->setVisible(state == SHIP_IN_PORT);
    for (engine::Node* node : std::initializer_list<engine::Node*>{iconComplete, btnGetRewards})
        node->setVisible(state == SHIP_BACK);
}

void PortDialog::_updateShipInfo(const Ship& ship) {
    // `ship_` writes straight into this window's own nodes, which are handed over by role.
    ship_.show(ship, {.picture = shipThumbHolder,
                      .name = name,
                      .grade = tfShipStarLevel,
                      .level = tfShipLevel,
                      .strength = tfShipStrength,
                      .barPlace = barBg,
                      .bar = barYellow});
}

void PortDialog::_updateNpc(const Port& port) {
    const auto* row =
        config<SailConfigData>().getSailShipUpgradeInfo({port.stShip.dwShipID, port.stShip.wShipLevel});
    // The number of crew places comes from this row. Without it the crew's part of the window
    // stays as it was.
    if (!row) return;
    engine::Sprite* const signs[] = {iconAddCrew_1, iconAddCrew_2, iconAddCrew_3};
    engine::Button* const buttons[] = {btnCrew1, btnCrew2, btnCrew3};
    engine::Node* const holders[] = {crewHolder1, crewHolder2, crewHolder3};
    const bool isIdle = port.stShip.bShipState == SHIP_IN_PORT;
    for (int i = 0; i < crewPlaces; ++i) {
        // With 1 member and 2 places, the first button shows a face, the second an add sign, and
        // the third is hidden. A member beyond the row's places is still shown, since being taken
        // is enough for the button to appear.
        const bool isTaken = i < port.wNumber;
        signs[i]->setVisible(!isTaken && i < row->bCrew);
        buttons[i]->setVisible(isTaken || i < row->bCrew);
        // The crew can be changed just while the ship lies in port. The buttons remain visible
        // during a voyage but don't react.
        buttons[i]->setEnabled(isIdle);
        // Old faces are removed before the checks below, so that a place which has become free
        // doesn't keep the previous member.
        holders[i]->removeAllChildren();
        if (!isTaken) continue;
        auto* face = engine::Sprite::create(PelkoUtil::getNPCIconPath(static_cast<int>(port.shipMember[i])));
        // A missing picture leaves the holder empty, and the loop goes on to the next place.
        if (!face) continue;
        const engine::Size room = holders[i]->contentSize(), size = face->contentSize();
        // The smaller ratio makes the whole face fit without distortion: a face of 160 by 100 in a
        // room of 80 by 80 is scaled by 0.5 to 80 by 50.
        face->setScale(std::min(room.width / size.width, room.height / size.height));
        face->setPosition({room.width / 2, room.height / 2});
        holders[i]->addChild(face);
    }
    // Counts the members on board, not the places: a parameter of 5 with 2 members gives "+10%".
    tfShipProfit->setText(formatText("+%d%%", {gameParameter(parameters::crewMemberProfit) * port.wNumber}));
}

void PortDialog::_updatePsw(const Port& port) {
    // A password of 0 means that none is set. The set and delete buttons share this condition, so
    // exactly one of them shows.
    btnPCSet->setVisible(!port.wPassword);
    btnPCDel->setVisible(port.wPassword);
    tfPassCode->setText(port.wPassword ? std::to_string(port.wPassword) : "");
}

void PortDialog::_updateVisitor(const Port& port) {
    const FacePlaces places{.head = avatarHolder, .vipFrame = vipShellHolder};
    // A visitor number of 0 means that nobody has joined. The information text and a neutral
    // picture then take the visitor's place.
    tfFreindInfo->setVisible(!port.ullUidVisitor);
    // Once the ship is back, the visitor can't be asked to leave any more.
    btnAskLeave->setVisible(port.ullUidVisitor && port.stShip.bShipState != SHIP_BACK);
    if (port.ullUidVisitor) {
        visitor_.show(port.ullUidVisitor, places);
    } else {
        visitor_.showPicture("Npc/none_avatar.png", places);
    }
}

void PortDialog::_updateSailValue(engine::Object*) {
    tfRep->setText(std::to_string(player()->getSailValue()));
}

// --- Buttons. The ship may have left its port meanwhile.

void PortDialog::pressSailStart() {
    // The voyage can't start without the ship. The check also comes before the event, so the guide
    // doesn't move on after a press without effect.
    if (!port()) return;
    // The beginner's guide listens to this event. It needs the map to be open already, and the port to be open
    // still.
    sail()->showMapDialog(Port{*port()});
    fire("EVENT_BEGIN_SAIL_BTN", DialogType::PortDialog);
    show(false);
}

void PortDialog::pressSailDetail() {
    // The layout ties two buttons to this method, the one for details and the one for rewards.
    // Both open the same window.
    if (port()) sail()->showMapPointInfoDailog(*port());
}

void PortDialog::pressSailCancel() {
    if (port()) sail()->sendBackShipFromPortReq(port()->stShip.dwShipIdx);
}

void PortDialog::pressAskLeave() {
    if (port()) sail()->sendSailRejectApplyJoinReq(port()->stShip.dwShipIdx);
}

void PortDialog::pressPCSet() {
    if (port()) sail()->showSetPasswordDialog(*port());
}

void PortDialog::pressPCDel() {
    if (port()) sail()->SendCancelSailPwdRequest(port()->stShip.dwShipIdx);
}

void PortDialog::pressCrew() {
    if (port()) sail()->showNpcSelectDialog(*port());
}

void PortDialog::pressInfoTip(engine::Node* sender, unsigned) {
    // The sender's position is relative to its parent, so it is the parent that converts it to the
    // place for the tip on the screen.
    if (port()) sail()->showShipInfoTipLayer(sender->parent()->toWorld(sender->position()), port()->stShip);
}

void PortDialog::pressAvatar() {
    // With no visitor the neutral picture is on show, and pressing it opens no profile.
    if (port() && port()->ullUidVisitor) profiles()->ShowStrangerInfoDialog(true, port()->ullUidVisitor);
}

// --- For the beginner's guide.

Point PortDialog::getDockBtnPos() {
    return isShowing() ? middleOf(*btnMenuDock) : Point{};
}

Point PortDialog::getFirstShipPos() {
    const engine::TableCell* first = isShowing() ? list_->getTableView()->cellAtRow(0) : nullptr;
    // Takes the middle of what the cell contains rather than of the cell itself. While no port has
    // been selected the answer is (0, 0), even if a cell exists.
    return first && selected_ != -1 ? first->toWorld(first->childrenBox().middle()) : Point{};
}

Point PortDialog::getBeginSailBtnPos() {
    // The start button is hidden unless the ship lies in port, and the guide must not point at a
    // hidden button.
    return isShowing() && btnSailStart->visible() ? middleOf(*btnSailStart) : Point{};
}
