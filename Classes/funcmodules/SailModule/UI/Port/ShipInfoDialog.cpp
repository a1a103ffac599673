/*
 * Shows one ship in a friend's port, with its visitor, its remaining time and the one reason that
 * decides whether the player may sail along. Just the port's number is kept; each update and each
 * button looks the port up again, so a ship that has gone is noticed at once. updateDialog redraws
 * everything and closes the dialog without a ship, while updateTime touches the clock alone. A
 * ride is requested directly, or by way of the password dialog if the port has a password.
 */
#include "Classes/funcmodules/SailModule/UI/Port/ShipInfoDialog.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

using PelkoProtocol::Port;

namespace {

// Opening and closing both loop over this list, so an event added here is also removed again.
constexpr const char* const leavingEvents[] = {"backHomeFromFriend", "strangerinfodialogvisit"};

}  // namespace

const LayoutBinding ShipInfoDialog::layout{
    "panelShipInfoLayer",
    "UI/Port/panelShipInfo.ccbi",
    {member<&ShipInfoDialog::tfName>("tfName"),
     member<&ShipInfoDialog::thumbHolder>("thumbHolder"),
     member<&ShipInfoDialog::tfLevel>("tfLevel"),
     member<&ShipInfoDialog::tfShipLevel>("tfShipLevel"),
     member<&ShipInfoDialog::tfStrength>("tfStrength"),
     member<&ShipInfoDialog::barBg>("barBg"),
     member<&ShipInfoDialog::barYellow>("barYellow"),
     member<&ShipInfoDialog::tfLeftTime>("tfLeftTime"),
     member<&ShipInfoDialog::avatarHolder>("avatarHolder"),
     member<&ShipInfoDialog::vipShellHolder>("vipShellHolder"),
     member<&ShipInfoDialog::playerName>("playerName"),
     member<&ShipInfoDialog::tfVisitorLevel>("tfVisitorLevel"),
     member<&ShipInfoDialog::subInfoGroup>("subInfoGroup"),
     member<&ShipInfoDialog::btnVisit>("btnVisit"),
     member<&ShipInfoDialog::btnRide>("btnRide"),
     member<&ShipInfoDialog::btnRide_sailing>("btnRide_sailing"),
     member<&ShipInfoDialog::stateCompleteGroup>("stateCompleteGroup"),
     member<&ShipInfoDialog::stateNeedLevelGroup>("stateNeedLevelGroup"),
     member<&ShipInfoDialog::stateDoneTodayGroup>("stateDoneTodayGroup"),
     member<&ShipInfoDialog::stateOutTodayGroup>("stateOutTodayGroup"),
     member<&ShipInfoDialog::stateOtherBoatGroup>("stateOtherBoatGroup"),
     member<&ShipInfoDialog::stateSailingGroup>("stateSailingGroup"),
     member<&ShipInfoDialog::stateFreeGroup>("stateFreeGroup"),
     member<&ShipInfoDialog::tfNeedLevel>("tfNeedLevel"),
     member<&ShipInfoDialog::tfNeedGameLevel>("tfNeedGameLevel")},
    {button<&ShipInfoDialog::pressInfoTip>("pressInfoTip"), button<&ShipInfoDialog::pressVisit>("pressVisit"),
     button<&ShipInfoDialog::pressRide>("pressRide"), button<&ShipInfoDialog::pressAvatar>("pressAvatar")},
    &AbstractDialog::layout};

// The number must be stored before updateDialog, which looks the port up by it and hides the
// dialog again if no ship is there.
void ShipInfoDialog::showDialog(uint32_t portId) {
    portId_ = portId;
    show(true);
    updateDialog();
}

void ShipInfoDialog::_beforeShow() {
    for (const char* event : leavingEvents)
        EventDispacher::getInstance()->addEvent(this, &ShipInfoDialog::leave, event);
}

void ShipInfoDialog::_beforeClose() {
    for (const char* event : leavingEvents) EventDispacher::getInstance()->removeEvent(this, event);
}

void ShipInfoDialog::leave(engine::Object*) {
    // pressRide may have opened the password dialog for this ship, so it has to go along with this
    // one.
    sail()->closePasswordDialog();
    show(false);
}

const Port* ShipInfoDialog::port() const {
    const PortData* port = sail()->getSailData()->getPortDataByID(portId_);
    // An unknown port and a port whose ship number is 0 both give null, so callers need just one
    // check.
    return port && port->portInfo.stShip.dwShipID ? &port->portInfo : nullptr;
}

void ShipInfoDialog::updateDialog() {
    const Port* shown = port();
    if (!shown) return show(false);
    ship_.show(shown->stShip, {.picture = thumbHolder,
                               .name = tfName,
                               .grade = tfLevel,
                               .level = tfShipLevel,
                               .strength = tfStrength,
                               .barPlace = barBg,
                               .bar = barYellow});
    _updateVisitor(*shown);
    _updateState(*shown);
    updateTime();
}

void ShipInfoDialog::updateTime() {
    const Port* shown = port();
    // A remaining time of 0 is shown as a dash instead of a row of zeros.
    if (shown) tfLeftTime->setText(shown->dwLeftTime ? PelkoUtil::toHHMMSS(shown->dwLeftTime) : "-");
}

void ShipInfoDialog::_updateVisitor(const Port& port) {
    // A visitor number of 0 means that nobody sails along; the whole group is hidden then and its
    // contents are left as they were.
    subInfoGroup->setVisible(port.ullUidVisitor);
    if (!port.ullUidVisitor) return;
    // If the visitor is the player himself, there is nobody to visit.
    btnVisit->setVisible(port.ullUidVisitor != UserData::g_UserId);
    visitor_.show(port.ullUidVisitor, {.head = avatarHolder,
                                       .vipFrame = vipShellHolder,
                                       .name = playerName,
                                       .shortensName = true,
                                       .level = tfVisitorLevel});
}

// The layout's group that tells why the player can't sail along, or lets him do so.
engine::Node* ShipInfoDialog::stateOf(const Port& port) {
    const UserData* user = player();
    // The first match wins, so the order decides which reason is shown. For example, a player
    // whose level is too low sees the complete group for a ship that is back, but the level group
    // for one that is still sailing.
    if (port.stShip.bShipState == SHIP_BACK) return stateCompleteGroup;
    if (user->getCharmLevel() < gameParameter(parameters::sharedVoyageCharm) ||
        user->getCurLevel() < gameParameter(parameters::shipLevel))
        return stateNeedLevelGroup;
    // The current uid is the owner of the port being looked at, the same one that pressRide sends
    // as the owner.
    if (friends()->hasSaildedByUid(DataManager::getInstance()->getCurrentUid())) return stateDoneTodayGroup;
    if (!user->getLeftSailTimes()) return stateOutTodayGroup;
    // Must come before the sailing and free checks, or a player who is already on another ship
    // would be shown this one as open to him.
    if (sail()->isOnOtherShip(port.dwPortID)) return stateOtherBoatGroup;
    if (port.stShip.bShipState == SHIP_SAILING) return stateSailingGroup;
    return port.stShip.bShipState == SHIP_IN_PORT ? stateFreeGroup : nullptr;
}

void ShipInfoDialog::_updateState(const Port& port) {
    const engine::Node* state = stateOf(port);
    // At most one group stays visible; if stateOf gives null for an unexpected ship state, none of
    // them matches and they are all hidden.
    for (engine::Node* group : std::initializer_list<engine::Node*>{
             stateCompleteGroup, stateNeedLevelGroup, stateDoneTodayGroup, stateOutTodayGroup, stateOtherBoatGroup,
             stateSailingGroup, stateFreeGroup}) {
        group->setVisible(group == state);
    }
    tfNeedLevel->setText(std::to_string(gameParameter(parameters::sharedVoyageCharm)));
    tfNeedGameLevel->setText(std::to_string(gameParameter(parameters::shipLevel)));
    // Both ride buttons depend on the free place alone, whatever group was picked above.
    for (engine::Button* ride : {btnRide.get(), btnRide_sailing.get()}) ride->setVisible(!port.ullUidVisitor);
}

// --- Buttons.

void ShipInfoDialog::pressInfoTip(engine::Node* sender, unsigned) {
    if (!port()) return;
    // A node's position is relative to its parent, so the parent has to convert it before the tip
    // can be placed on the screen.
    sail()->showShipInfoTipLayer(sender->parent()->toWorld(sender->position()), port()->stShip);
}

void ShipInfoDialog::pressVisit() {
    // The visitor is read before the dialog closes and leaves for the other player's home; 0
    // stands for a missing ship as well as for an empty place.
    const uint64_t visitor = port() ? port()->ullUidVisitor : 0;
    show(false);
    if (visitor) friends()->VisitFriends(visitor);
}

void ShipInfoDialog::pressRide() {
    if (!port()) return;
    const uint64_t owner = DataManager::getInstance()->getCurrentUid();
    // A port with a password first asks for it, and the password dialog then sends the request;
    // otherwise the request goes out here with 0 as the password.
    if (port()->wPassword) {
        sail()->showJoinPasswordDialog(*port(), owner);
    } else {
        sail()->SendApplySailRequest(port()->stShip.dwShipIdx, owner, 0);
    }
}

void ShipInfoDialog::pressAvatar() {
    if (port() && port()->ullUidVisitor) profiles()->ShowStrangerInfoDialog(true, port()->ullUidVisitor);
}
