/*
 * Declares the item pages for vehicles, each with its own layout and filled through SetData. The
 * plane page derives from the ship page and replaces only the layout, so a change to the ship's
 * SetData also changes planes.
 */
#pragma once

#include "Classes/funcmodules/CommUI/itempage/BaseNewItemPage.h"
#include "engine/ui/Button.h"

// Cars and their parts.
class CarNewItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

private:
    // Gives the page a VehicleImage in place of the base's picture.
    engine::Sprite* createPicture() override;

    engine::Weak<engine::Label> tfCarLevel, tfPros;
    // Shown and hidden along with tfPros.
    engine::Weak<engine::Sprite> pros;
};

// Ships and their parts.
class ShipNewItemPage : public BaseNewItemPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void SetData(int itemId, int count) override;

private:
    engine::Weak<engine::Label> tfPros, tfShipStarLevel;
    engine::Weak<engine::Button> btnShipDetail;
    engine::Weak<engine::Node> levelGroup, prosGroup;
};

// Planes and their parts.
class PlaneNewItemPage : public ShipNewItemPage {
public:
    static const LayoutBinding layout;
    // Without this override a plane would be shown on the ship's panel.
    const LayoutBinding& layoutBinding() const override { return layout; }
};
