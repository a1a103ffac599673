#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/CommUI/popup/ShareDialog.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/ProgressBar.h"

class VehicleImage;

// A model that a vehicle may turn into.
struct VehicleLook {
    std::vector<std::string> pictures;  // the first one that exists is shown
    std::string name;
    int vehicleId = 0;  // what the vehicle would be; 0: its grade has no such model
};

// The card of such a model in the window's list.
class VehicleLookItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    VehicleLookItem() : LayoutCell(layout) {}
    void setData(const VehicleLook& look, bool isSelected);

private:
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Node> iconHolder, iconSelect;
    engine::Weak<engine::Sprite> picture_;
};

class VehicleLookTable : public ListLayer {
public:
    bool init(engine::Size size, engine::Callback<> selected);
    void setData(std::vector<VehicleLook> looks);  // none is selected
    const VehicleLook* selected() const;           // null until the player has touched one

private:
    int cellCount() override { return static_cast<int>(looks_.size()); }
    engine::TableCell* createCell() override { return engine::make<VehicleLookItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;
    void cellTouched(engine::TableCell* cell, int row) override;

    engine::Callback<> changed_;
    std::vector<VehicleLook> looks_;
    int selected_ = -1;
};

// Here a vehicle takes on another model of its grade, which costs paint. A derived window says which models there
// are, and sends the request. Its layout has the style "vehicleChange", its table ends in
// `&VehicleChangeDialog::layout`.
class VehicleChangeDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;

protected:
    struct Texts {
        int tooDear, noSuchModel, help;
    };
    explicit VehicleChangeDialog(Texts texts) : texts_(texts) {}

    void _initUI() override;
    // `level` is counted as in the server's records. The window may stay open for the changed vehicle: then
    // nothing is selected any more.
    void showVehicle(int id, int level, Price paint, const std::vector<VehicleLook>& looks);
    virtual void changeInto(int vehicleId) = 0;
    // Beside the finger: those of the present model, or of the chosen one, at a level that it has.
    virtual void showFigures(engine::Point place, int vehicleId, int level) = 0;

private:
    void lookSelected();
    void pressLevelUp();
    void pressInfoTip(engine::Node* sender, unsigned event);
    void pressHelp(engine::Node* sender, unsigned event);

    engine::Weak<engine::Label> tfLevel_current, tfPlaneLevel, tfLevel_next, tfShipLevelNext, tfCost,
        tfMaterialNum;
    engine::Weak<engine::Node> thumbHolder_current, thumbHolder_next, materialHolder, groupNext, iconDefault,
        barBg, barBgNext;
    engine::Weak<engine::Sprite> barYellow, barYellowNext;
    engine::Weak<engine::Button> btnChange, btnHelp;

    const Texts texts_;
    int id_ = 0, level_ = 0;  // the vehicle's present ones
    Price paint_;
    engine::Weak<VehicleImage> picture_;
    engine::Weak<engine::Sprite> nextPicture_;
    engine::Weak<engine::ProgressBar> bar_, nextBar_;
    engine::Weak<VehicleLookTable> list_;
};

// Shows how the old model turns into the new one. Derived windows add only their dialog type.
class VehicleChangeEffectDialog : public ShareDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void showDialog(int oldId, int newId);

protected:
    void _beforeShow() override;
    void playOpenSound() override;
    std::string sharedText() const override;

private:
    void changeItem();
    void showVehicle(int id);

    engine::Weak<engine::Node> iconHolder;
    engine::Weak<engine::Sprite> picture_;
    int oldId_ = 0, newId_ = 0;
};
