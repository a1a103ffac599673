#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/PlaneModule/PlaneLists.h"
#include "Classes/funcmodules/PlaneModule/UI/AirportPage.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A model of planes, bright once the player may build it.
class DrawingTableItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    DrawingTableItem() : LayoutCell(layout) {}
    void setData(const PlaneDrawingData& drawing);

private:
    engine::Weak<engine::Label> tfName;
    engine::Weak<engine::Node> iconHolder, bgOn, bgOff, iconOff;
    engine::Weak<engine::Sprite> iconVIP, picture_;
};

class DrawingTableView : public ListLayer {
public:
    using ListLayer::init;
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {186, 210}}); }
    void setData(std::vector<PlaneDrawingData> drawings);

private:
    int cellCount() override { return static_cast<int>(drawings_.size()); }
    engine::TableCell* createCell() override { return engine::make<DrawingTableItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<PlaneDrawingData> drawings_;
};

// All models, those whose drawings the player owns, or the missing ones.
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

    engine::Weak<engine::Layer> itemHolder;
    engine::Weak<engine::Label> tfNum;
    engine::Weak<engine::Button> btnAll, btnOn, btnOff;
    engine::Weak<DrawingTableView> list_;
};
