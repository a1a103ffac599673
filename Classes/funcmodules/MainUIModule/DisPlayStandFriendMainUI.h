/*
 * Declares the HUD for visiting a stand, built on DisplayStandHud. updataMainUIData refreshes all
 * of it, and updataPlayerInfo just the part about the owner.
 */
#pragma once

#include "Classes/funcmodules/MainUIModule/DisplayStandHud.h"

// The HUD of a friend's display stand, with the way to the next friend who has one.
class DisPlayStandFriendMainUI : public DisplayStandHud {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

    static DisPlayStandFriendMainUI* create() { return engine::make<DisPlayStandFriendMainUI>(); }
    DisPlayStandFriendMainUI();
    ~DisPlayStandFriendMainUI() override;

    void updataMainUIData();
    void updataPlayerInfo();

private:
    // One side's friend: the face on show and the uid that a press on it visits. showNeighbour
    // sets both, so that they don't drift apart.
    struct Neighbour {
        PlayerFace face;
        // 0 while there is no friend on this side.
        uint64_t uid = 0;
    };

    void _updateVisitor();
    void showNeighbour(Neighbour& neighbour, engine::Node* background, engine::Node* holder, uint64_t uid);

    void showProfile(int tab);  // the owner's, for his friends

    void _onPlayerInfoPress() override;
    void _onMessagePress();
    void _onBottlePress();
    void _pressBtnLeftFriend();
    void _pressBtnRightFriend();

    engine::Weak<engine::Control> btnMood, btnAddLumo, btnAttention;
    engine::Weak<engine::Sprite> attention, LeftIconBg, RightIconBg;
    engine::Weak<engine::Node> nodeFlat, friendAvatarHolderLeft, friendAvatarHolderRight;
    engine::Weak<engine::Label> name;
    Neighbour left_, right_;
};
