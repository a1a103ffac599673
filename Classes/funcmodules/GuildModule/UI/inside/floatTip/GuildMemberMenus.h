#pragma once

#include "Classes/funcmodules/GuildModule/UI/inside/floatTip/GuildTipLayer.h"

// What can be done with a guest: get to know him.
class GuildVisitorLayer : public GuildTipLayer {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

protected:
    static const LayoutBinding friendly;
    // Closes the menu, and tells whom it was about.
    uint64_t finish();

private:
    void pressAddFriend();
};

// With a member, by any other: flowers as well, and a call to come back.
class GuildNormalMemTipLayer : public GuildVisitorLayer {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

protected:
    static const LayoutBinding neighbourly;
    void _initUI() override;

private:
    void pressFlower();
    void pressCallBack();

    engine::Weak<engine::Node> btnCallBack;
};

// With a member, by the master: all that, and a part in leading the guild.
class GuildMemberTipLayer : public GuildNormalMemTipLayer {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }

protected:
    void _initUI() override;

private:
    void pressTransfer();
    void pressSetSec();
    void pressDelSec();

    engine::Weak<engine::Node> btnSetSec, btnDelSec;
};
