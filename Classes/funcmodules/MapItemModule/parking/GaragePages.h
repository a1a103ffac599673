#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/CommUI/widgets/SkinCard.h"

// A look of the parking lots; 0 is the plain one.
class GarageSkinItem : public SkinCard {
public:
    static const LayoutBinding layout;
    GarageSkinItem() : SkinCard(layout) {}
    void setData(int skinId);

private:
    void pressUse();

    engine::Weak<engine::Label> tfGold, tfExp, tfHeart, tfBuilding, tfGreen;
    int skinId_ = 0;
};

// The plain look, then those that the player owns, then the others.
class GarageSkinTableView : public ListLayer {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {310, 465}, .grid = false}); }
    void reloadData();
    void refreshData() { refresh(); }

private:
    int cellCount() override { return static_cast<int>(skins_.size()); }
    engine::TableCell* createCell() override { return engine::make<GarageSkinItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    std::vector<int> skins_;
};
