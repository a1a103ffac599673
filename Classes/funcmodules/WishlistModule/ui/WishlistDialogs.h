/*
 * Declares three windows over lists of wishes, which share WishPage and differ in whose wishes
 * they fetch and what can be done with them. Each hands its base a tab and a flag that is set just
 * for the visited friend's window. In each, _initUI() and fetch() fill in the steps of the base,
 * and refresh() is public so that it can be called from outside when the wishes change.
 */
#pragma once

#include "Classes/framework/UIComponent/ListLayer.h"
#include "Classes/funcmodules/WishlistModule/ui/WishPage.h"

// The header holds these two through weak pointers, so their names are enough here.
class WishlistMineTableView;
class WishlistSecondMenu;

// The player's own six slots.
class WishlistMineDialog : public WishPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::WishlistMineDialog; }
    WishlistMineDialog() : WishPage(Tab::wishes, false) {}
    void refresh() override;

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;

private:
    // Both edit buttons end here, so the two directions of the switch are kept in one place.
    void edit(bool isEditing);
    void pressEdit() { edit(true); }
    void pressEditEnd() { edit(false); }
    void pressHelp();

    engine::Weak<engine::Label> tfWishNum;
    engine::Weak<engine::Node> btnEdit, btnEditEnd, btnHelp;
    engine::Weak<engine::Node> contentHolder;
    engine::Weak<WishlistMineTableView> list_;
    bool isEditing_ = false;
};

// What friends wish for: those of the platform, or those of the game.
class WishlistMyFriendDialog : public WishPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::WishlistMyFriendDialog; }
    WishlistMyFriendDialog() : WishPage(Tab::friends, false) {}
    void refresh() override;

protected:
    void _initUI() override;
    void _beforeShow() override;
    void fetch() override;
    // The player's own window does not override this step and keeps what the base does.
    void fetchAnew() override;

private:
    void choose(int list);  // 0 or 1
    void pressHelp();

    engine::Weak<engine::Label> tfWishNum;
    engine::Weak<engine::Node> btnHelp, contentHolder2, subMenuHolder, noWishes;
    engine::Weak<WishlistMineTableView> list_;
    engine::Weak<WishlistSecondMenu> menu_;
};

// The slots of the friend whose town is shown.
class WishlistFriendMineDialog : public WishPage {
public:
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    DialogType GetDialogType() override { return DialogType::WishlistFriendMineDialog; }
    // This is the same tab as in the player's own window; the flag tells the two apart.
    WishlistFriendMineDialog() : WishPage(Tab::wishes, true) {}
    void refresh() override;

protected:
    void _initUI() override;
    void fetch() override;
    void fetchAnew() override;

private:
    void pressHelp();

    engine::Weak<engine::Label> tfWishNum;
    engine::Weak<engine::Node> btnHelp, contentHolder;
    engine::Weak<WishlistMineTableView> list_;
};
