/*
 * A base for list cells that show a ship: a derived cell passes its own layout to the constructor,
 * calls `show` to fill the card and reads the ship back through `ship()`.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/SailModule/UI/Common/ShipCard.h"

// A list's cell that shows a ship.
class ShipCardCell : public LayoutCell {
public:
    static const LayoutBinding layout;  // what the layouts of such cells have
    using LayoutCell::LayoutCell;

protected:
    void show(const PelkoProtocol::Ship& ship);
    const PelkoProtocol::Ship& ship() const { return ship_; }

    // Only bound here; switching them is left to derived cells.
    engine::Weak<engine::Node> bgOn, bgOff;

private:
    void pressInfoTip(engine::Node* sender, unsigned event);

    engine::Weak<engine::Node> imgShipHolder;
    engine::Weak<engine::Label> tfName, tfLevel, tfShipLevel, tfStrenth;
    engine::Weak<engine::Node> barBg;
    engine::Weak<engine::Sprite> barYellow;
    ShipCard card_;
    PelkoProtocol::Ship ship_{};
};
