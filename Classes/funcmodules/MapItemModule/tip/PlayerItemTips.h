#pragma once

#include "Classes/funcmodules/MapItemModule/tip/BaseItemTip.h"
#include "engine/draw/Label.h"

// A balloon with a player's head, frame, level and title.
class PlayerItemTip : public BaseItemTip {
protected:
    void showPlayer(uint64_t uid);
    float avatarHeight() const { return avatarHolder ? avatarHolder->contentSize().height : 0; }
    static const LayoutBinding layout;

private:
    engine::Weak<engine::Node> avatarHolder, vipShellHolder, communityTitleHolder;
    engine::Weak<engine::Label> tfLevel;
};

// A player's head with a sign for what he does here, or has left here.
class PlayerIconTip : public PlayerItemTip {
public:
    static PlayerIconTip* create() { return make<PlayerIconTip>(layout, {111, 111}); }
    using BaseItemTip::UpdateView;
    void UpdateView(int value, uint64_t uid, int count, int kind) override;

private:
    std::pair<engine::Node*, engine::Node*> signs(int count, int kind);
    void playAccess();

    static const LayoutBinding layout;
    engine::Weak<engine::Node> iconHeart, iconToApply, iconParking, iconStage, iconSailing, iconSailProfit,
        iconMooring, iconMoorProfit, iconPlane, iconPlaneNormal, iconPlaneFull, iconPlaneLock;
};

// A player's head with a few words: he offers to help, or has helped.
class PlayerIconAndTextTip : public PlayerItemTip {
public:
    static PlayerIconAndTextTip* create() { return make<PlayerIconAndTextTip>(layout, {111, 143}); }
    using BaseItemTip::UpdateView;
    void UpdateView(int value, uint64_t uid, int count, int kind) override;

private:
    static const LayoutBinding layout;
    engine::Weak<engine::Node> iconToHelp, iconToApply;
};

// A player's head with a few words: his ship is at sea, brings profit, or takes him along.
class SailPlayerIconAndTextTip : public PlayerItemTip {
public:
    static SailPlayerIconAndTextTip* create() { return make<SailPlayerIconAndTextTip>(layout, {111, 143}); }
    using BaseItemTip::UpdateView;
    void UpdateView(int value, uint64_t uid, int count, int kind) override;

private:
    static const LayoutBinding layout;
    engine::Weak<engine::Node> sailingGroup, profitGroup, onShipGroup;
};
