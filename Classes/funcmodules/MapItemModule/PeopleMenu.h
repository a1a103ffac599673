#pragma once

#include "Classes/funcmodules/MapItemModule/ItemMenu.h"

namespace engine {
class Button;
}

// What can be done with somebody in a guild's scene: flowers, his card, an offer of friendship, and to play an
// action together when both wear the same.
class PeopleMenu : public ItemMenu {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    static PeopleMenu* getInstance();

    // Opens the menu at a figure. While he acts with somebody, it only offers to end that.
    void Show(engine::Node* figure, uint64_t uid, bool canAct, int avatarId, bool isActing);
    void hangAt(engine::Rect figure);                    // in its parent's space
    void setInvitorID(uint64_t uid) { invitor_ = uid; }  // with whom the player acts
    void Close();
    bool IsShowing() const { return parent(); }
    engine::Node* GetHolder() const { return parent(); }

private:
    void _OnPressClose();
    void _OnPressFlower();
    void _OnPressInfo();
    void _OnPressAdd();
    void _OnShowActionList();
    void _OnPressSpeAction(engine::Node* sender, unsigned event);
    void _OnCancleSpeAction();
    void showActions(int avatarId);
    uint64_t other() const;  // the one of the two who isn't the player
    void leaveFor(int operation, uint64_t uid);

    engine::Weak<engine::Button> btnAction, btnActionCancel, btn1, btn2, btn3, btn4, btn5;
    engine::Weak<engine::Node> actionMenuGroup;
    engine::Weak<engine::NineSlice> subMenuBg;
    engine::Rect figure_;
    uint64_t uid_ = 0, invitor_ = 0;
};
