#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"
#include "data/tables/Common.records.h"

// A row of items, each on a card with its page and name.
class MoreItemsTableView : public ListLayer {
public:
    static MoreItemsTableView* create(engine::Size size) { return engine::make<MoreItemsTableView>(size); }
    bool init(engine::Size size);

    void setData(const std::vector<tagGeneralThing>& things);
    // Up to three cards stand still in the middle, more of them scroll.
    void setOffIndexByNum(int count);

protected:
    int cellCount() override { return static_cast<int>(things_.size()); }
    engine::TableCell* createCell() override;
    void fillCell(engine::TableCell* cell, int row) override;

private:
    std::vector<tagGeneralThing> things_;
};
