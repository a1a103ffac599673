/*
 * Fills a tip with a town's prosperity: a text with the total, and one label for each source.
 * `show` opens the tip, sends a request for the figures and fills in what is known already. While
 * the tip is open, the event "prosperityValueChange" runs `showSources`, which writes the total
 * and the sources again. `ownTown_` is kept from `show`, because the event handler must choose
 * between the player's own figures and those of the town being visited.
 */
#include "Classes/funcmodules/TipModule/ProsperityTip.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

namespace {

constexpr int textWhat = 44;

}  // namespace

const LayoutBinding ProsperityTip::layout{
    "CommonTip_prosLayer",
    "UI/InnerGame/Tip/CommonTip_pros.ccbi",
    {member<&ProsperityTip::tfBuilding>("tfBuilding"), member<&ProsperityTip::tfNPC>("tfNPC"),
     member<&ProsperityTip::tfAvatar>("tfAvatar"), member<&ProsperityTip::tfCar>("tfCar"),
     member<&ProsperityTip::tfBg>("tfBg"), member<&ProsperityTip::tfShip>("tfShip"),
     member<&ProsperityTip::tfMall>("tfMall"), member<&ProsperityTip::tfPlane>("tfPlane"),
     member<&ProsperityTip::tfGarageSkin>("tfGarageSkin"), member<&ProsperityTip::tfTour>("tfTour"),
     member<&ProsperityTip::tfMainBuildingSkin>("tfMainBuildingSkin"),
     member<&ProsperityTip::tfAirFlightSkin>("tfAirFlightSkin"),
     member<&ProsperityTip::tfDisplayStand>("tfDisplayStand")},
    {},
    &DefaultTip::layout};

// The index is the kind given to `getProsperityByType` and `getCurProsByType`, so the order
// matters: kind 3 is written to `tfCar`. `showSources` runs up to `UserData::prosperityKinds`,
// which must not exceed the 13 entries here.
ProsperityTip::Source ProsperityTip::*const ProsperityTip::sources[] = {
    &ProsperityTip::tfBuilding,
    &ProsperityTip::tfNPC,
    &ProsperityTip::tfAvatar,
    &ProsperityTip::tfCar,
    &ProsperityTip::tfBg,
    &ProsperityTip::tfShip,
    &ProsperityTip::tfMall,
    &ProsperityTip::tfPlane,
    &ProsperityTip::tfGarageSkin,
    &ProsperityTip::tfTour,
    &ProsperityTip::tfMainBuildingSkin,
    &ProsperityTip::tfAirFlightSkin,
    &ProsperityTip::tfDisplayStand,
};

ProsperityTip* ProsperityTip::getInstance() {
    return singleton<ProsperityTip>(&DefaultTip::init);
}

void ProsperityTip::show(engine::Node* anchor, bool ownTown) {
    DataManager* data = DataManager::getInstance();
    if (!ownTown && !friends()->IsMyFriend(data->getCurrentUid())) return;
    // Set before any text is made, since `showTotal` and `showSources` both read it.
    ownTown_ = ownTown;
    showAt(anchor);
    data->SendProsperityRequest(ownTown ? UserData::g_UserId : data->getCurrentUid());
    // The player's own figures are shown without waiting. For a friend's town the source labels
    // stay blank until the event comes.
    if (ownTown) return showSources();
    showTotal();
    // The sources known now may be those of another town.
    for (const auto source : sources) (this->*source)->setText("");
}

void ProsperityTip::showTotal() {
    const UserData* user = player();
    std::string text = std::string(gameText(textWhat)) + "\n";
    // Only the player's own town gets this line, so a friend's tip is one line shorter.
    if (ownTown_) text += gameText(texts::highestSoFar, {user->getProsPerityByHighest()}) + "\n";
    text += gameText(texts::prosperityNow) +
            std::to_string(ownTown_ ? user->getProsPerity() : user->getCurProsperity());
    if (infoTf) infoTf->setText(text);
}

void ProsperityTip::showSources() {
    showTotal();
    const UserData* user = player();
    for (int kind = 0; kind < UserData::prosperityKinds; ++kind) {
        const int value = ownTown_ ? user->getProsperityByType(kind) : user->getCurProsByType(kind);
        (this->*sources[kind])->setText(std::to_string(value));
    }
}

void ProsperityTip::_beforeShow() {
    DefaultTip::_beforeShow();
    // Removed again in `_afterClose`, so a closed tip isn't refreshed.
    EventDispacher::getInstance()->addEvent(this, {this, &ProsperityTip::showSources}, "prosperityValueChange");
}

void ProsperityTip::_afterClose() {
    DefaultTip::_afterClose();
    EventDispacher::getInstance()->removeEvent(this, "prosperityValueChange");
}
