#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/middle/headMgr/PlayerFace.h"
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"

struct friendInfo;

// What the player's stall and a friend's share: the layout, and the ways to the stalls of the friends beside it.
class StallDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    virtual void updateDialog();

protected:
    void _beforeShow() override;
    void _afterClose() override;

    // The friends whose stalls the arrows lead to; null for none. Called only once the friends' list is known.
    virtual const friendInfo* friendBefore() { return nullptr; }
    virtual const friendInfo* friendAfter() = 0;

    engine::Weak<engine::Node> contentHolder;
    engine::Weak<engine::Label> max;
    engine::Weak<engine::Button> btnShare;

private:
    void friendsCame(engine::Object*) { updateDialog(); }
    void pressAvatarLeft() { goTo(friendBefore()); }
    void pressAvatarRight() { goTo(friendAfter()); }
    void goTo(const friendInfo* neighbour);

    engine::Weak<engine::Node> friendAvatarHolderLeft, friendAvatarHolderRight;
    engine::Weak<engine::Button> btnArrLeft, btnArrRight;
    engine::Weak<engine::Sprite> LeftIconBg, RightIconBg;
    PlayerFace left_, right_;
};
