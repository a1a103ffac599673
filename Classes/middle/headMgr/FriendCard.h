#pragma once

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/middle/headMgr/PlayerFace.h"

// A friend's card in a list: who he is, and the mark of a platform friend. The derived class's table ends in
// `&FriendCard::layout`.
class FriendCard : public LayoutCell {
public:
    static const LayoutBinding layout;
    using LayoutCell::LayoutCell;

protected:
    void show(uint64_t uid, bool isPlatformFriend, engine::Node* communityTitle = nullptr);

    engine::Weak<engine::Node> avatarHolder, vipShellHolder, iconLumo, iconSorel;
    engine::Weak<engine::Label> name1;
    PlayerFace face_;
};
