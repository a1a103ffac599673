/*
 * Draws one vehicle into the parts lent by a window, choosing the background by item type and
 * taking the texts and level bar from vehicleFacts.
 */
#include "Classes/funcmodules/DisplayStandModule/UI/StandCard.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"

using namespace PelkoProtocol;

// Can be called again for another machine. The places must not be null.
void StandCard::show(const StandMachine& machine, const StandCardPlaces& places) {
    const auto kind = PelkoUtil::GetItemTypeByID(machine.id);
    places.car->setVisible(kind == ITEM_CAR);
    places.plane->setVisible(kind == ITEM_PLANE);
    places.ship->setVisible(kind == ITEM_SHIP);

    // Made on the first call and reused afterwards, so a recycled card doesn't pile up pictures.
    if (!picture_) picture_ = VehicleImage::createIn(places.picture);
    picture_->show(machine.id, machine.level);
    VehicleFacts facts = vehicleFacts(machine.id, machine.level, machine.experience);
    // A plane's last level takes no more experience: it is full.
    if (kind == ITEM_PLANE && facts.isKnown && facts.level >= facts.top) facts.levelShare = 1;
    places.name->setText(facts.name);
    places.grade->setText(facts.letter);
    places.level->setText(std::to_string(facts.level));
    // Comes after the correction for a plane at its top level, which changes the share the bar
    // shows.
    bar_.show(places.barPlace, places.yellow, places.blue, facts);
}
