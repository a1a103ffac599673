#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/middle/headMgr/PlayerFace.h"

// A row of a ranking: a player's place, who he is, what he is ranked by, and a button to visit him. Its layout has
// the style `rankRow`, the derived class's table ends in `&RankRow::layout`.
class RankRow : public LayoutCell {
public:
    static const LayoutBinding layout;
    using LayoutCell::LayoutCell;

protected:
    // The first place is 1. With `isHere` that player's town is on the screen already, so the row shows a mark in
    // place of the button.
    void show(uint64_t uid, int place, uint32_t rankedBy, bool isHere);
    uint64_t uid() const { return uid_; }
    virtual void pressVisit() = 0;

private:
    engine::Weak<engine::Node> avatarHolder, vipShellHolder, number1, number2, number3, btnVisit, selfBg;
    engine::Weak<engine::Label> name, value, number;
    PlayerFace face_;
    uint64_t uid_ = 0;
};
