/*
 * Declares the window for choosing a ship's upgrade material, with its table, its cards and the
 * page of facts inside a card. The window holds the complete list and the filter, and the table
 * holds what passes the filter. A card holds a copy of its one material and acts on it when
 * pressed.
 */
#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/widgets/GradeFilter.h"
#include "Classes/funcmodules/SailModule/SailData.h"
#include "engine/draw/Label.h"
#include "engine/ui/ProgressBar.h"

class VehicleImage;

// What a material is: its picture, how many there are, what one is worth, and of a ship its grade and level.
class MaterialItemPage : public engine::Layer, public LayoutOwner {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    bool init();
    void setData(const DockUpgradeMaterial& material);

private:
    engine::Weak<engine::Label> tfNumber, tfInfo, tfShipStarLevel, tfShipLevel;
    engine::Weak<engine::Node> imgShipHolder, btnShipDetail, prosGroup, levelGroup, barBg;
    engine::Weak<engine::Sprite> barYellow;
    // `picture_` and `bar_` are not in the layout. `init` creates them, so it must have succeeded
    // before `setData` is called.
    engine::Weak<VehicleImage> picture_;
    engine::Weak<engine::ProgressBar> bar_;
};

// A card in the list of materials. Its whole area is one button, and the press goes to
// `chooseShip` or `choosePart` according to the material's type.
class DockPartSelectItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    DockPartSelectItemCell() : LayoutCell(layout) {}
    void setData(const DockUpgradeMaterial& material, int row);
    engine::Point middle() const;  // on the screen

private:
    void ItemDefaultButtonClick();
    void chooseShip();
    void choosePart();

    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Node> contentHolder;
    // Null until the first `setData`, then kept for later fillings.
    engine::Weak<MaterialItemPage> page_;
    DockUpgradeMaterial material_;
    // -1 until the card is filled. Row 0 has a meaning for the guide, so it can't serve as the
    // start value.
    int row_ = -1;
};

class DockPartSelectTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {300, 200}}); }
    void updateWithMaterialData(std::vector<DockUpgradeMaterial> materials);

private:
    int cellCount() override { return static_cast<int>(materials_.size()); }
    engine::TableCell* createCell() override { return engine::make<DockPartSelectItemCell>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    // The filtered materials. Their order gives the rows, and their number is the cell count.
    std::vector<DockUpgradeMaterial> materials_;
};

// Ships and parts that can feed another ship.
class DockPartSelectDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::DockPartSelectDialog; }

    // For the guide's arrows; (0, 0) while hidden or empty.
    engine::Point getFirstMaterialPos();

protected:
    void _initUI() override;
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void showMaterials();

    engine::Weak<engine::Node> listRect;
    engine::Weak<engine::Label> tfDefaultInfo;
    // Held by the window itself, and put into the layout through the `widget` entry of the
    // binding.
    engine::Ref<GradeFilter> filter_ = new GradeFilter;
    engine::Weak<DockPartSelectTableView> list_;
    // Everything on offer before filtering, as it was when the window was last shown.
    std::vector<DockUpgradeMaterial> materials_;
    // How far the list was scrolled at the last closing, in the units of `scrolledBy`.
    float offset_ = 0;
};
