/*
 * Shows the fishing window, which has two faces: the buttons for fishing, and the list of players
 * a large catch has brought. `showState` picks the face from the state in `BottleMgr`, so code
 * that changes the state must do so before it calls `show(true)`. Fishing closes the window, and
 * the manager opens it again with the list once the animation has ended. A tap on a player leads
 * to his card, and while the window is open two events keep its numbers and icons current.
 */
#include "Classes/funcmodules/BottleModule/ui/BottleDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/util/Price.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Events.h"

std::string bottlesLeft() {
    return engine::formatText("%d/%d", {bottles()->getCurrentTimes(), bottles()->getTotalTimes()});
}

// Adds half the width after the conversion, so it counts in screen units. A button 100 wide at
// (40, 20), in an unscaled parent at (200, 300), gives (240, 320) + (50, 0) = (290, 320). Without
// a button or a parent the result is (0, 0).
engine::Point middleOnScreen(engine::Button* button) {
    if (!button || !button->parent()) return {};
    return button->parent()->toWorld(button->position()) + engine::Point{button->contentSize().width / 2, 0};
}

// --- A player in the list.

const LayoutBinding BottleItem::layout{
    "panelBottle_avatarItemLayer",
    "UI/Panel/panelBottle/panelBottle_avatarItem.ccbi",
    {member<&BottleItem::avatarHolder>("avatarHolder"), member<&BottleItem::vipShellHolder>("vipShellHolder"),
     member<&BottleItem::iconSameCity>("iconSameCity"), member<&BottleItem::iconGiveup>("iconGiveup"),
     member<&BottleItem::iconFriend>("iconFriend")},
    {button<&BottleItem::pressAvatar>("pressAvatar")}};

void BottleItem::UpdateItem(const bottleData& player) {
    player_ = player;
    // Each icon is switched on or off outright, because a cell may have shown another player
    // before.
    iconFriend->setVisible(friends()->IsMyFriend(player.uid));
    // The area is looked up by number among the manager's fished players, not read from the record
    // passed in.
    iconSameCity->setVisible(bottles()->isInSameCity(player.uid));
    iconGiveup->setVisible(player.thrown);
    face_.show(player.uid, {.head = avatarHolder, .vipFrame = vipShellHolder}, true);
}

void BottleItem::pressAvatar() {
    // Players thrown back and those who are already friends have nothing left to decide, so their
    // card stays shut.
    if (player_.thrown || friends()->IsMyFriend(player_.uid)) return;
    bottles()->showBottleInfoDialog(true, player_.uid);
}

bool BottleTableView::init(engine::Size size) {
    if (!PeopleList::init(size, {.cell = {110, 130}})) return false;
    getTableView()->setScrollLocked(true);
    return true;
}

void BottleTableView::setData(std::vector<bottleData> players, bool keepPlace) {
    players_ = std::move(players);
    // `GiveUpBottle` asks to keep the place, so the list doesn't jump after one player is thrown
    // back; a new catch starts afresh.
    keepPlace ? refresh() : reload();
}

void BottleTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<BottleItem*>(cell)->UpdateItem(players_[static_cast<size_t>(row)]);
}

// --- The window.

const LayoutBinding BottleDialog::layout{
    "paneBottleLayer",
    "UI/Panel/panelBottle/panelBottle.ccbi",
    {member<&BottleDialog::infoGroup>("infoGroup"), member<&BottleDialog::tfInfo>("tfInfo"),
     member<&BottleDialog::tfTimes>("tfTimes"), member<&BottleDialog::getGroup>("getGroup"),
     member<&BottleDialog::btnGet>("btnGet"), member<&BottleDialog::btnMoreGroup>("btnMoreGroup"),
     member<&BottleDialog::tfBtnMoreNumber>("tfBtnMoreNumber"),
     member<&BottleDialog::btnMore_iconDiamond>("btnMore_iconDiamond"),
     member<&BottleDialog::btnMore_iconHeart>("btnMore_iconHeart"), member<&BottleDialog::listGroup>("listGroup"),
     member<&BottleDialog::holder>("holder")},
    {button<&BottleDialog::pressGet>("pressGet"), button<&BottleDialog::pressGetMore>("pressGetMore"),
     button<&BottleDialog::pressThrowAll>("pressThrowAll")},
    &AbstractDialog::layout};

void BottleDialog::_initUI() {
    AbstractDialog::_initUI();
    list_ = ListLayer::createIn<BottleTableView>(holder);
    tfInfo->setText(gameText(textAboutBottles));
}

void BottleDialog::show(bool show) {
    AbstractDialog::show(show);
    // Runs for a window that is already open too, which lets `pressThrowAll` change its face
    // without closing it.
    if (show) showState();
}

void BottleDialog::showState() {
    const BottleState state = bottles()->getCurrentState();
    // A single player is shown on the card, a window of its own, so the parts here stay as they
    // were.
    if (state == BottleState::one) return;
    for (engine::Node* part : {infoGroup.get(), getGroup.get()}) part->setVisible(state == BottleState::none);
    listGroup->setVisible(state == BottleState::many);
}

void BottleDialog::_beforeShow() {
    // The names must match those in `_afterClose`, which ends the listening; an event missing
    // there would go on calling a closed window.
    for (const char* const event : {"eventaddfriendnotify", "changeBottleTimes"})
        EventDispacher::getInstance()->addEvent(this, &BottleDialog::refresh, event);
    refresh(nullptr);
}

void BottleDialog::_afterClose() {
    for (const char* const event : {"eventaddfriendnotify", "changeBottleTimes"})
        EventDispacher::getInstance()->removeEvent(this, event);
    AbstractDialog::_afterClose();
}

void BottleDialog::refresh(engine::Object*) {
    tfTimes->setText(bottlesLeft());
    btnMoreGroup->setVisible(player()->getCurLevel() >= gameParameter(parameters::manyBottlesLevel));
    btnMore_iconDiamond->setVisible(false);
    btnMore_iconHeart->setVisible(false);
    tfBtnMoreNumber->setText(std::to_string(gameParameter(parameters::manyBottlesPrice)));
    // Fills the rows again so that the icon for friends follows a friendship made meanwhile. This
    // uses the window's own copy of the players, as the event brings none.
    if (!players_.empty()) list_->setData(players_, false);
}

void BottleDialog::SetListData(const std::vector<bottleData>& players, bool keepPlace) {
    players_ = players;
    // The copy above is kept even before `_initUI` has made the list; the next `refresh` then
    // fills it.
    if (list_) list_->setData(players, keepPlace);
}

void BottleDialog::pressGet() {
    bottles()->SendGetBottle(0);
    show(false);
}

void BottleDialog::pressGetMore(engine::Node* sender) {
    // Checked before anything is sent, so with too little gold the window stays open and no
    // request goes out.
    if (!Price{BASEINFO_TYPE_GOLD, gameParameter(parameters::manyBottlesPrice)}.isInReach())
        return tell(texts::tooLittleGold);
    bottles()->SendGetBottle(1);
    DeafSpot::after(*sender);  // a second tap there would hit the button that throws all back
    show(false);
}

void BottleDialog::pressThrowAll(engine::Node* sender) {
    SoundManager::GetInstance()->PlayEffect("sound/ThrowOut.mp3");
    // Must come before `show(true)`, which reads the state: with `none` the list gives way to the
    // fishing buttons.
    bottles()->setCurrentState(BottleState::none);
    DeafSpot::after(*sender);  // a second tap there would pay for many bottles again
    show(true);
}

engine::Point BottleDialog::GetOnBtnPos() {
    return isShowing() ? middleOnScreen(btnGet) : engine::Point{};
}
