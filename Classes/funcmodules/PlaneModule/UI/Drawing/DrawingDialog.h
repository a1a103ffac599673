#pragma once

#include "Classes/funcmodules/CommUI/vehicles/VehicleDrawings.h"
#include "Classes/funcmodules/PlaneModule/PlaneLists.h"
#include "Classes/funcmodules/PlaneModule/UI/AirportPage.h"

// Lists all models, only those whose drawings the player owns, or only the missing ones.
class DrawingDialog : public AirportPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DrawingDialog; }
    DrawingDialog();

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    void pressFilter(engine::Node* sender, unsigned event);
    void showOnly(engine::Button* filter);

    engine::Weak<engine::Node> itemHolder;
    engine::Weak<engine::Label> tfNum;
    engine::Weak<engine::Button> btnAll, btnOn, btnOff;
    engine::Weak<VehicleDrawingTable> list_;
    size_t listed_ = 0;  // how many drawings the filter lets through
};
