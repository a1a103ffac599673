#pragma once

#include <vector>

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/funcmodules/WishlistModule/Wishlist.records.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Sprite.h"

// Whose wishes a list shows.
enum class WishListKind {
    own,      // the player's six slots
    friends,  // what friends still wish for
    visited,  // the six slots of the friend whom he visits
};

// A slot of a wish pool: what is wished for, who wishes it or has given it, and what can be done about it.
class WishlistBaseItemCell : public LayoutCell {
public:
    static const LayoutBinding layout;
    WishlistBaseItemCell() : LayoutCell(layout) {}
    bool init(WishListKind kind);

    void setData(const PelkoProtocol::CSWishInfo& wish, bool isEditing);

private:
    void showWhoMayGrant();
    void showItem();
    void showPrice();
    void showPlayer(uint64_t uid);
    uint64_t otherPlayer() const;  // who wishes, or has given; 0 for nobody

    void pressPlayerInfo();
    void pressAdd();
    void pressAccept();
    void pressDel();
    void pressGift();

    engine::Weak<engine::Node> contentGroup, acceptGroup, avatarGroup, mineGroup, giftGroup, completeGroup,
        friendWishGroup, buildingHolder, btnAdd, btnDel, btnFullDel, iconFirstWish, iconwishing, avatarHolder,
        vipShellHolder, expandDiamondIcon, expandHeartIcon, expandGoldIcon;
    engine::Weak<engine::Button> btnGift;
    engine::Weak<engine::Label> tfBuildingName, tfPlayerName, expandCost;
    engine::Weak<engine::Sprite> picture_;

    WishListKind kind_ = WishListKind::own;
    PelkoProtocol::CSWishInfo wish_;
    PlayerFace face_;
};

class WishlistMineTableView : public PeopleList {
public:
    bool init(engine::Size size, WishListKind kind);
    void setData(const std::vector<PelkoProtocol::CSWishInfo>& wishes, bool isEditing = false);

protected:
    uint64_t playerAt(int row) override;

private:
    int cellCount() override { return static_cast<int>(wishes_.size()); }
    engine::TableCell* createCell() override { return engine::make<WishlistBaseItemCell>(kind_); }
    void fillCell(engine::TableCell* cell, int row) override;

    WishListKind kind_ = WishListKind::own;
    std::vector<PelkoProtocol::CSWishInfo> wishes_;
    bool isEditing_ = false;
};
