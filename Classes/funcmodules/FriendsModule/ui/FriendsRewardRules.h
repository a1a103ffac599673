#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/FriendsModule/friendInfo.h"
#include "data/tables/Social.records.h"
#include "engine/draw/Label.h"

// A reward for friends: how many of them it takes, and the diamonds that it brings.
class FriendsRewardRuleItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    FriendsRewardRuleItem() : LayoutCell(layout) {}
    void updateItem(const tagFriendRewardDiamond_Client& reward, MENU_TYPE_FRIEND_DIALOG page);

private:
    engine::Weak<engine::Label> tf, tfDiamond;
    engine::Weak<engine::Control> btnGet;
};

// All these rewards; those that the player has got are marked.
class FriendsRewardRuleTableView : public ListLayer {
public:
    bool init(engine::Size size);
    void setPage(MENU_TYPE_FRIEND_DIALOG page);

private:
    int cellCount() override;
    engine::TableCell* createCell() override { return engine::make<FriendsRewardRuleItem>(); }
    void fillCell(engine::TableCell* cell, int row) override;

    MENU_TYPE_FRIEND_DIALOG page_ = FRIEND_PAGE_GAME;
};
