#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"

// Kinds of goods side by side, as pictures. Put it into a holder:
//     table = ListLayer::createIn<MallClassThingTable>(iconHolder);
class MallClassThingTable : public ListLayer {
public:
    bool init(engine::Size size, float cellScale = 1);
    void setData(const std::vector<int>& goodsTypes);

protected:
    int cellCount() override { return static_cast<int>(goodsTypes_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;

private:
    std::vector<int> goodsTypes_;
    float cellScale_ = 1;
};
