/*
 * Declares the HUD of a friend's mall. One `PlayerFace` shows the owner, and two `Neighbour` slots
 * hold the friends to go on to. `_updateVisitor` fills the slots, and the avatar buttons act on
 * what they hold.
 */
#pragma once

#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/middle/headMgr/PlayerFace.h"

struct friendInfo;

// The HUD of a friend's mall, with the ways home and to the next friends who have one.
class MallFriendUI : public HudLayer {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static MallFriendUI* create() { return engine::make<MallFriendUI>(); }

    void showUI(bool show);
    // Reads everything from the managers, so it has to be called again after each visit.
    void UpdateMallFriendUI();

private:
    // A friend to go on to, with the mall to open; uid 0 stands for nobody.
    struct Neighbour {
        PlayerFace face;
        uint64_t uid = 0;
        uint8_t mallId = 0;
        void visit() const;
    };
    void _updateVisitor();
    // The lists may arrive after the HUD is shown, and only the neighbours depend on them.
    void listsCame(engine::Object*) { _updateVisitor(); }
    void showNeighbour(Neighbour& neighbour, engine::Node* background, engine::Node* holder,
                       const friendInfo* row);

    void pressHome();
    void pressMyMall();
    void pressMessage();
    void pressBranch();
    void pressFriend();
    void pressAvatarLeft() { left_.visit(); }
    void pressAvatarRight() { right_.visit(); }

    engine::Weak<engine::Label> tfName, tfLevel, tfPresLevel, tfPrestige, tfLux, tfLuxLevel;
    engine::Weak<engine::Node> vipShellHolder, avatarHolder, LeftIconBg, friendAvatarHolderLeft, RightIconBg,
        friendAvatarHolderRight;
    PlayerFace face_;
    Neighbour left_, right_;
};
