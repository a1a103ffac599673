/*
 * Defines the cell for one reward and the list that shows a row of them, used for voyages that are
 * planned as well as finished.
 */
#pragma once

#include "Classes/framework/UIComponent/DataList.h"
#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/draw/Label.h"
#include "protocol/Items.records.h"

// What a voyage brings home, or may bring: a number only where one is known.
class SailRewardThingItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    SailRewardThingItem() : LayoutCell(layout) {}
    void setData(const PelkoProtocol::Item& item);

private:
    engine::Weak<engine::Node> thumbHolder;
    engine::Weak<engine::Label> tfName, tfNumber, tfObjStar;
    // Bound only so that setData can hide it.
    engine::Weak<engine::Node> infoGroup;
    ItemIcon icon_;
};

class SailRewardThingTable : public DataList<SailRewardThingItem, PelkoProtocol::Item> {
public:
    // The size is that of the whole list; each cell takes 150 by 109.
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {150, 109}, .grid = false}); }
};
