#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/CommUI/widgets/VehicleImage.h"
#include "Classes/funcmodules/MapItemModule/parking/GarageItemData.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

struct tagCar_Client;

// Whether a car can't be parked, but only used up as experience for another one.
bool isOnlyMaterial(const tagCar_Client& car);

// A car or a stack of car parts in a list. Cards of different lists derive from it; their layouts have the style
// "carCard", their tables end in `&CarCard::layout`.
class CarCard : public LayoutCell {
public:
    static const LayoutBinding layout;
    explicit CarCard(const LayoutBinding& binding) : LayoutCell(binding) {}

protected:
    void showItem(const GarageItemData& item);
    const GarageItemData& item() const { return item_; }

    engine::Weak<engine::Label> tfName, tfInfo, tfNumber;

private:
    void pressDetail();

    engine::Weak<engine::Label> tfLevel;
    engine::Weak<engine::Node> imgHolder, barBg;
    engine::Weak<engine::Sprite> barBlue, barYellow;
    engine::Weak<engine::Button> btnDetail;
    engine::Weak<VehicleImage> picture_;
    VehicleLevelBar bar_;
    GarageItemData item_;
};
