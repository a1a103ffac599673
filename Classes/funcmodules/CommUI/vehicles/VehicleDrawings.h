#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A drawing of a car, plane or ship. With it, others can become that model.
struct VehicleDrawing {
    std::string name;
    std::vector<std::string> pictures;  // the first one that exists is shown
    bool isLocked = true;               // the player doesn't own it
    int vipLevel = 0;                   // the VIP level that the player needs for it
};

class VehicleDrawingItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    VehicleDrawingItem() : LayoutCell(layout) {}
    void setData(const VehicleDrawing& drawing);

private:
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Node> iconHolder, iconOff, bgOff, bgOn;
    engine::Weak<engine::Sprite> iconVIP;
    engine::Weak<engine::Sprite> picture_;
};

class VehicleDrawingTable : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {186, 210}}); }
    // `fromStart`: the list goes back to its beginning.
    void setData(std::vector<VehicleDrawing> drawings, bool fromStart);

private:
    int cellCount() override { return static_cast<int>(drawings_.size()); }
    engine::TableCell* createCell() override { return engine::make<VehicleDrawingItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<VehicleDrawing> drawings_;
};
