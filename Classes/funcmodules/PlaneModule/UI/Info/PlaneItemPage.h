#pragma once

#include "Classes/framework/UIComponent/LayoutBinding.h"
#include "Classes/funcmodules/PlaneModule/HangarData.h"
#include "engine/core/Layer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

class VehicleImage;

// What a plane or a stack of plane parts is, inside the cards of a selection.
class PlaneItemPage : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init();
    void setData(const PlaneData& entry, bool isMaterial);  // as material, it shows what it gives to another plane

private:
    void pressShipDetail();

    engine::Weak<engine::Label> tfShipStarLevel, tfInfo, tfNumber, tfShipLevel;
    engine::Weak<engine::Node> imgShipHolder, prosGroup, levelGroup, barBg;
    engine::Weak<engine::Sprite> barYellow;
    engine::Weak<engine::Button> btnShipDetail;
    engine::Weak<VehicleImage> picture_;
    engine::Weak<engine::ProgressBar> bar_;
    PlaneData entry_;
};
