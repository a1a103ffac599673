/*
 * Declares the common base of the stand HUDs, with the nodes, the face and the experience bar open
 * to derived classes. It does not override layoutBinding(), so a derived HUD supplies the layout
 * that gets built.
 */
#pragma once

#include "Classes/funcmodules/MainUIModule/HudLayer.h"
#include "Classes/middle/headMgr/PlayerFace.h"

class AbstractDialog;
class DisplayStandProsperityValue;

// What the HUDs of the player's own display stand and of a friend's share.
class DisplayStandHud : public HudLayer {
public:
    static const LayoutBinding layout;
    DisplayStandHud();
    ~DisplayStandHud() override;
    bool init();

    void updataChatInfo();

protected:
    void showProsperity();
    static void open(AbstractDialog* dialog);

    void _onHome();
    void _onFriendPress();
    void _onChatPress();
    void _onPlayerInfoPress();
    void _onExpPress(engine::Node* sender, unsigned);
    void _onLevelPress(engine::Node* sender, unsigned);
    void _onLevelProsperity(engine::Node* sender, unsigned);

    engine::Weak<engine::Node> baseValueHolder, avatarHolder, vipShellHolder;
    engine::Weak<engine::Label> roleLevel, prosperity;
    engine::Weak<engine::Sprite> iconChatNew, iconChatReward;
    PlayerFace face_;
    ExperienceBar experience_;

private:
    // Private, so derived HUDs reach the panel through showProsperity(), which also writes the
    // number beside it.
    engine::Ref<DisplayStandProsperityValue> prosperityPanel_;
};
