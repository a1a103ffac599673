/*
 * Base for the cells of both kinds of stall; a subclass chooses the view and passes its own layout
 * for the buttons it adds.
 */
#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/util/ItemIcon.h"
#include "engine/draw/Clip.h"
#include "engine/draw/Label.h"
#include "protocol/Town.records.h"

// A place of a stall, the player's or a friend's.
class StallItem : public LayoutCell {
public:
    static const LayoutBinding layout;

protected:
    // An empty place can take goods; a locked one has to be bought first.
    enum View { goods = 1, emptySlot = 2, lockedSlot = 3 };
    explicit StallItem(const LayoutBinding& binding) : LayoutCell(binding) {}
    void showView(int view);
    void showGoods(const PelkoProtocol::StallSlot& entry);

private:
    engine::Weak<engine::ColourLayer> itemHolder;
    engine::Weak<engine::Label> number, gold;
    engine::Weak<engine::Node> buyThings, pointAdd, buyAdd;
    ItemIcon icon_;
};
