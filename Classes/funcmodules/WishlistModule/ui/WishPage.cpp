#include "Classes/funcmodules/WishlistModule/ui/WishPage.h"

#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"

namespace {

// True while one page opens the next: then neither is animated, and what they have fetched is kept.
bool isTurning = false;

}  // namespace

const LayoutBinding WishPage::layout{
    "",
    "",
    {member<&WishPage::baseValueHolder>("baseValueHolder"), member<&WishPage::menu1>("menu1"),
     optionalMember<&WishPage::menu2>("menu2"), member<&WishPage::menu3>("menu3")},
    {menuItem<&WishPage::pressMenu>("pressMenu")},
    &AbstractDialog::layout};

WishPage::WishPage(Tab own, bool isVisit) : own_(own), isVisit_(isVisit) {
    useOtherAnimation();
}

void WishPage::_initUI() {
    AbstractDialog::_initUI();
    tabs_.build({{menu1, {}}, {menu2, {}}, {menu3, {}}});
    tabs_.select(static_cast<int>(own_));
}

void WishPage::_beforeShow() {
    if (!money_) money_ = MoneyUI::create();
    money_->showUI(baseValueHolder);
}

void WishPage::_aniInOther() {
    if (!isTurning) getLayoutRoot()->run("in");
}
void WishPage::_aniOutOther() {
    playOut(isTurning ? "" : "out");
}

// What the pages have fetched is forgotten when the last one closes, since it may be out of date next time.
void WishPage::_beforeClose() {
    if (!isTurning) pool()->clearAllCache();
}

void WishPage::pressMenu(engine::Node* sender) {
    isTurning = true;
    show(false);
    if (sender == menu2) {
        pool()->showWishlistMyFriendDialog(true);
    } else if (sender == menu1) {
        isVisit_ ? pool()->showWishlistFriendMineDialog(true) : pool()->showWishlistDialog(true);
    } else {
        isVisit_ ? pool()->showWishPoolRecordOfFriendDialog(true) : pool()->showWishPoolRecordOfMineDialog(true);
    }
    isTurning = false;
}
