#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/SailModule/SailData.h"
#include "Classes/funcmodules/SailModule/UI/DockPage.h"
#include "Classes/funcmodules/SailModule/UI/Ship/ShipLook.h"
#include "engine/draw/Label.h"

// A look of ships. It is dim while the player can't use it.
class ShipDrawingTableItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    ShipDrawingTableItem() : LayoutCell(layout) {}
    void setData(const ShipDrawingData& drawing);

private:
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Layer> iconHolder;
    engine::Weak<engine::Node> iconOff, bgOff, bgOn;
    engine::Weak<engine::Sprite> iconVIP;
    engine::Weak<ShipLook> picture_;
};

class ShipDrawingTableView : public ListLayer {
public:
    using ListLayer::init;
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {186, 210}}); }
    void setData(std::vector<ShipDrawingData> drawings);

private:
    int cellCount() override { return static_cast<int>(drawings_.size()); }
    engine::TableCell* createCell() override { return engine::make<ShipDrawingTableItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<ShipDrawingData> drawings_;
};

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
    template <Shown shown>
    void press() {
        choose(shown);
    }
    void choose(Shown shown);

    engine::Weak<engine::Layer> holder, defaultGroup;
    engine::Weak<engine::Label> tfSize;
    engine::Weak<engine::Button> btnAll, btnOn, btnOff;
    engine::Weak<ShipDrawingTableView> list_;
};
