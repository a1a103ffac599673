/*
 * Shows wishes on three pages: the player's own, those of his friends, and those of the friend he
 * visits. Each page asks the module in fetch and draws the module's data in refresh, which the
 * module calls again when answers arrive. The three use the same table class and tell it by a
 * WishListKind which page it serves. The friends' page has a second menu as well, whose selected
 * row decides which of two lists is fetched.
 */
#include "Classes/funcmodules/WishlistModule/ui/WishlistDialogs.h"

#include "Classes/framework/UIComponent/LayoutCell.h"
#include "Classes/framework/UIComponent/UIUtil.h"
#include "Classes/funcmodules/VipModule/VipMgr.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "Classes/funcmodules/WishlistModule/ui/WishlistMineTableView.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Format.h"

using Mine = WishlistMineDialog;
using Visited = WishlistFriendMineDialog;

const LayoutBinding WishlistMineDialog::layout{
    "panelWishPool_mineLayer",
    "UI/Panel/panelWishPool/panelWishPool_mine.ccbi",
    {member<&Mine::tfWishNum>("tfWishNum"), member<&Mine::btnEdit>("btnEdit"),
     member<&Mine::btnEditEnd>("btnEditEnd"), member<&Mine::btnHelp>("btnHelp"),
     member<&Mine::contentHolder>("contentHolder")},
    {button<&Mine::pressEdit>("pressEdit"), button<&Mine::pressEditEnd>("pressEditEnd"),
     button<&Mine::pressHelp>("pressHelp")},
    &WishPage::layout};

const LayoutBinding WishlistMyFriendDialog::layout{
    "panelWishPool_friendLayer",
    "UI/Panel/panelWishPool/panelWishPool_friend.ccbi",
    {member<&WishlistMyFriendDialog::tfWishNum>("tfWishNum"), member<&WishlistMyFriendDialog::btnHelp>("btnHelp"),
     member<&WishlistMyFriendDialog::contentHolder2>("contentHolder2"),
     member<&WishlistMyFriendDialog::subMenuHolder>("subMenuHolder"),
     extraMember<&WishlistMyFriendDialog::noWishes>("noWishes")},
    {button<&WishlistMyFriendDialog::pressHelp>("pressHelp")},
    &WishPage::layout};

const LayoutBinding WishlistFriendMineDialog::layout{
    "panelWishPool_friend_mineLayer",
    "UI/Panel/panelWishPool/panelWishPool_friend_mine.ccbi",
    {member<&Visited::tfWishNum>("tfWishNum"), member<&Visited::btnHelp>("btnHelp"),
     member<&Visited::contentHolder>("contentHolder")},
    {button<&Visited::pressHelp>("pressHelp")},
    &WishPage::layout};

namespace {

// How many wishes of others the player may still fulfil.
std::string leftToGrant() {
    constexpr int privilege = 13, noLimit = 100000, textNoLimit = 148;
    const int vipLevel = player()->getCurVipLevel();
    return VipMgr::GetInstance()->getVipPrivilegeByType(vipLevel, privilege) == noLimit
               ? gameText(textNoLimit)
               : std::to_string(pool()->getLeastWishCount());
}

void explain(int text, engine::Node* beside) {
    UIUtil::PressHelp(nullptr, 0, text, beside, engine::Align::left, -20);
}

}  // namespace

// --- The player's own.

void WishlistMineDialog::_initUI() {
    WishPage::_initUI();
    list_ = ListLayer::createIn<WishlistMineTableView>(contentHolder, WishListKind::own);
}

void WishlistMineDialog::_beforeShow() {
    WishPage::_beforeShow();
    // The page is kept after closing, so a forgotten edit mode would still be on at the next
    // showing. This also draws the page, through refresh.
    edit(false);
}

void WishlistMineDialog::fetch() {
    // Sends nothing if the slots held are already the player's own.
    pool()->getWishInfo(UserData::g_UserId);
}

// Four filled slots of a slotCount of 6 read "4/6". The edit mode is passed on each time, so an
// answer that arrives during editing doesn't end it.
void WishlistMineDialog::refresh() {
    tfWishNum->setText(engine::formatText("%d/%d", {pool()->getWishInfoCount(), WishLibrary::slotCount}));
    list_->setData(pool()->getWishInfos(), isEditing_);
}

// Exactly one of the two buttons is visible. The flag is set before refresh, which reads it.
void WishlistMineDialog::edit(bool isEditing) {
    isEditing_ = isEditing;
    btnEdit->setVisible(!isEditing);
    btnEditEnd->setVisible(isEditing);
    refresh();
}

void WishlistMineDialog::pressHelp() {
    explain(153, btnHelp);
}

// --- The wishes of friends.

// The choice between friends from the login platform and friends in the game.
class WishlistSecondMenuItem : public LayoutCell {
public:
    static const LayoutBinding layout;
    WishlistSecondMenuItem() : LayoutCell(layout) {}
    bool init(engine::Callback<int> pressed) {
        pressed_ = std::move(pressed);
        return LayoutCell::init();
    }
    void setData(int picture, bool isSelected) {
        // The sprite is made at the first filling and reused afterwards; otherwise each redraw
        // would lay another one on top.
        if (!picture_) subMenuIconHolder->addChild(picture_ = engine::Sprite::create());
        // The number is part of the file name: 0 gives "icon/0_wishpool.png".
        picture_->setPicture(engine::formatText("icon/%d_wishpool.png", {picture}));
        const engine::Size room = subMenuIconHolder->contentSize();
        picture_->setPosition({room.width / 2, room.height / 2});
        // The selected entry can't be pressed, so choosing the same list again sends no request.
        subMenu->setEnabled(!isSelected);
    }

private:
    void pressSubMenuItem() { pressed_(row()); }

    engine::Callback<int> pressed_;
    engine::Weak<engine::Button> subMenu;
    engine::Weak<engine::Node> subMenuIconHolder;
    engine::Weak<engine::Sprite> picture_;
};

const LayoutBinding WishlistSecondMenuItem::layout{
    "panelWishPool_subMenuItemLayer",
    "UI/Panel/panelWishPool/panelWishPool_SubMenuItem.ccbi",
    {member<&WishlistSecondMenuItem::subMenu>("subMenu"),
     member<&WishlistSecondMenuItem::subMenuIconHolder>("subMenuIconHolder")},
    {button<&WishlistSecondMenuItem::pressSubMenuItem>("pressSubMenuItem")}};

// Two fixed rows, of which one is selected. A press doesn't select anything by itself: it goes to
// the dialog's choose, which then calls select.
class WishlistSecondMenu : public ListLayer {
public:
    bool init(engine::Size size, engine::Callback<int> chosen) {
        // Stored before the base's init, since createCell hands it to each cell.
        chosen_ = std::move(chosen);
        return ListLayer::init(size, {.cell = {105, 97}, .direction = engine::Direction::vertical, .grid = false});
    }
    // Redraws both rows, since one entry is disabled and the other enabled again. The dialog isn't
    // told, so _beforeShow can select without causing a request.
    void select(int list) {
        selected_ = list;
        refresh();
    }
    int selected() const { return selected_; }

private:
    int cellCount() override { return 2; }
    engine::TableCell* createCell() override { return engine::make<WishlistSecondMenuItem>(chosen_); }
    void fillCell(engine::TableCell* cell, int row) override {
        // Row 0, the platform's friends, takes its picture from the platform's number; row 1, the
        // friends in the game, takes picture 0.
        const int picture = row ? 0 : int{DataManager::getInstance()->platform};
        static_cast<WishlistSecondMenuItem*>(cell)->setData(picture, row == selected_);
    }

    engine::Callback<int> chosen_;
    int selected_ = 0;
};

void WishlistMyFriendDialog::_initUI() {
    WishPage::_initUI();
    list_ = ListLayer::createIn<WishlistMineTableView>(contentHolder2, WishListKind::friends);
    menu_ = ListLayer::createIn<WishlistSecondMenu>(subMenuHolder,
                                                    engine::Callback<int>{this, &WishlistMyFriendDialog::choose});
}

void WishlistMyFriendDialog::_beforeShow() {
    WishPage::_beforeShow();
    // Each showing starts with the first list, whichever was chosen last time. The module learns
    // of it in fetch.
    menu_->select(0);
}

void WishlistMyFriendDialog::fetch() {
    // Rows count from 0 and friend types from 1: row 0 asks for type 1, row 1 for type 2.
    pool()->getFriendWishInfo(menu_->selected() + 1);
}

// How many the player may still fulfil comes with his own wishes.
void WishlistMyFriendDialog::fetchAnew() {
    pool()->fetchWishInfo(UserData::g_UserId);
    fetch();
}

// The row has to be selected first, because fetch reads it from the menu. The list changes through
// fetch, where getFriendWishInfo sets the type and redraws.
void WishlistMyFriendDialog::choose(int list) {
    menu_->select(list);
    fetch();
}

// The list drawn is the one the module was last asked for, not the menu's row, so a fetch must
// follow a change of the menu.
void WishlistMyFriendDialog::refresh() {
    tfWishNum->setText(leftToGrant());
    noWishes->setVisible(pool()->isFriendsCacheEmpty());
    list_->setData(pool()->getFriendsCache());
}

void WishlistMyFriendDialog::pressHelp() {
    explain(152, btnHelp);
}

// --- The wishes of the friend who is visited.

void WishlistFriendMineDialog::_initUI() {
    WishPage::_initUI();
    list_ = ListLayer::createIn<WishlistMineTableView>(contentHolder, WishListKind::visited);
}

// Keeps the slots if they are already those of the town shown; fetchAnew below asks in any case.
void WishlistFriendMineDialog::fetch() {
    pool()->getWishInfo(DataManager::getInstance()->getCurrentUid());
}

// Friends have other wishes every day.
void WishlistFriendMineDialog::fetchAnew() {
    pool()->fetchWishInfo(DataManager::getInstance()->getCurrentUid());
}

// Shares slots_ with the player's own page. They are this friend's because getWishInfo clears
// those of another owner before it redraws.
void WishlistFriendMineDialog::refresh() {
    tfWishNum->setText(leftToGrant());
    list_->setData(pool()->getWishInfos());
}

void WishlistFriendMineDialog::pressHelp() {
    explain(154, btnHelp);
}
