#pragma once

#include "Classes/funcmodules/MainUIModule/HudLayer.h"

class AbstractDialog;
class DisplayStandProsperityValue;
class HeadIcon;

// What the HUDs of the player's own display stand and of a friend's share.
class DisplayStandHud : public HudLayer {
public:
    static const LayoutBinding layout;
    DisplayStandHud();
    ~DisplayStandHud() override;
    bool init() override;

    void updataChatInfo();

protected:
    void showProsperity();
    // The head picture in that holder, made at the first call.
    static HeadIcon* headIn(engine::Ref<HeadIcon>& head, engine::Node* holder);
    static void open(AbstractDialog* dialog);

    void _onHome();
    void _onFriendPress();
    void _onChatPress();
    void _onPlayerInfoPress();
    void _onExpPress(engine::Node* sender, unsigned);
    void _onLevelPress(engine::Node* sender, unsigned);
    void _onLevelProsperity(engine::Node* sender, unsigned);

    engine::Weak<engine::Node> baseValueHolder, avatarHolder, vipShellHolder;
    engine::Weak<engine::FontLabel> roleLevel, prosperity;
    engine::Weak<engine::Sprite> iconChatNew, iconChatReward;
    engine::Ref<HeadIcon> head_;
    ExperienceBar experience_;

private:
    engine::Ref<DisplayStandProsperityValue> prosperityPanel_;
};
