#pragma once

#include <vector>

#include "Classes/framework/UIComponent/ListLayer.h"

// A list with one cell for each element of the data that it was given.
//
//     class MansionSkinTable : public DataList<MansionSkinItem, int> {
//     public:
//         bool init(engine::Size size) { return DataList::init(size, {.cell = {200, 240}}); }
//     };
template <class Cell, class Data, class List = ListLayer>
class DataList : public List {
public:
    void setData(std::vector<Data> data) {
        data_ = std::move(data);
        this->reload();
    }
    // Shows new data, but the rows that the player is reading stay where they are.
    void renewData(std::vector<Data> data) {
        data_ = std::move(data);
        this->refresh();
    }
    // Shows new data from its beginning, unless there are as many rows as before.
    void replaceData(std::vector<Data> data) {
        data.size() == data_.size() ? renewData(std::move(data)) : setData(std::move(data));
    }

protected:
    int cellCount() override { return static_cast<int>(data_.size()); }
    engine::TableCell* createCell() override { return engine::make<Cell>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        static_cast<Cell*>(cell)->setData(data_[static_cast<size_t>(row)]);
    }

    std::vector<Data> data_;
};
