/*
 * Declares the dock page that lists the ships' looks, with a filter for all, owned or missing
 * ones.
 */
#pragma once

#include "Classes/funcmodules/CommUI/vehicles/VehicleDrawings.h"
#include "Classes/funcmodules/SailModule/UI/DockPage.h"

// All looks that ships can have, and which of them the player owns.
class ShipDrawingDialog : public DockPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::ShipDrawingDialog; }
    ShipDrawingDialog();

    void updateDialog();  // whenever the drawings have changed

protected:
    void _initUI() override;
    void _beforeShow() override;

private:
    enum class Shown { all, owned, missing };
    // The filter is a template argument so that each button gets a function without parameters to
    // bind to.
    template <Shown shown>
    void press() {
        choose(shown);
    }
    // A press shows the new selection from its beginning; updateDialog passes false for a mere
    // refresh.
    void choose(Shown shown, bool fromStart = true);

    engine::Weak<engine::Node> holder, defaultGroup;
    engine::Weak<engine::Label> tfSize;
    engine::Weak<engine::Button> btnAll, btnOn, btnOff;
    engine::Weak<VehicleDrawingTable> list_;
    // Always the unfiltered list; the table gets a copy.
    std::vector<VehicleDrawing> drawings_;
    Shown shown_ = Shown::all;
};
