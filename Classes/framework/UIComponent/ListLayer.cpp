#include "Classes/framework/UIComponent/ListLayer.h"

using engine::GridView;
using engine::TableCell;
using engine::TableView;

bool ListLayer::init(engine::Size size, Form form) {
    Layer::init();
    setContentSize(size);
    form_ = form;
    table_ = form.grid ? GridView::create(this, size) : TableView::create(this, size);
    table_->setDirection(form.direction);
    table_->setDelegate(this);
    addChild(table_);
    return true;
}

TableCell* ListLayer::tableCellAtIndex(TableView* table, int row) {
    TableCell* cell = table->dequeueCell();
    if (!cell) cell = createCell();
    fillCell(cell, row);
    return cell;
}
