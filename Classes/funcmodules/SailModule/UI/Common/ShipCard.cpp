/*
 * Fills a window's labels, picture and level bar from a ship record, using the facts that the
 * tables give for its id, level and experience.
 */
#include "Classes/funcmodules/SailModule/UI/Common/ShipCard.h"

#include "Classes/funcmodules/CommUI/widgets/VehicleFacts.h"

void ShipCard::show(const PelkoProtocol::Ship& ship, const ShipPlaces& places) {
    const int id = static_cast<int>(ship.dwShipID);
    if (!picture_) picture_ = VehicleImage::createIn(places.picture);
    picture_->show(id, ship.wShipLevel);
    const VehicleFacts facts = vehicleFacts(id, ship.wShipLevel, ship.dwShipExp);
    // For an unknown ship the labels and bar keep what they had, so a caller that reuses a card
    // must clear them first.
    if (!facts.isKnown) return;
    places.name->setText(facts.name);
    places.grade->setText(facts.letter);
    places.level->setText(std::to_string(ship.wShipLevel));
    places.strength->setText(std::to_string(facts.strength));
    bar_.show(places.barPlace, places.bar, nullptr, facts);
}
