/*
 * Declares a list cell for one item and its name, which setData() fills and can refill.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "engine/draw/Label.h"
#include "protocol/Items.records.h"

class NewItemPage;

// A card that shows an item and its name.
class LotteryDetailItemNew : public LayoutCell {
public:
    static const LayoutBinding layout;
    LotteryDetailItemNew() : LayoutCell(layout) {}

    void setData(const PelkoProtocol::Item& item);

private:
    engine::Weak<engine::Node> contentHolder;
    engine::Weak<engine::Label> name;
    // Null until the first setData(), which makes it a child of contentHolder.
    engine::Weak<NewItemPage> page_;
};
