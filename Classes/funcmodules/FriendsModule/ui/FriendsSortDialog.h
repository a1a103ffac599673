#pragma once

#include "Classes/framework/UIComponent/AbstractDialog.h"

// The menu above the sort button of the friends' window: it says who comes first in the list.
class FriendsSortDialog : public AbstractDialog {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::FriendsSortDialog; }

    void SetMenuItemImageBoth(bool forGameFriends) { isForGameFriends_ = forGameFriends; }  // before it opens
    void hangFrom(engine::Point place);                                                     // in the world

protected:
    void _beforeShow() override;
    void _beforeClose() override;

private:
    void choose(int sort);
    void pressProsperity();
    void pressLevel();
    void pressIM();
    void pressMutual();
    void pressHeart();
    void pressHelp();
    void pressActive();

    engine::Weak<engine::Node> menu;
    engine::Weak<engine::MenuItem> menu2;  // puts those first who have added the player, too
    bool isForGameFriends_ = false;
};
