/*
 * Draws the slots of a wish pool and the list that holds them. The list copies the wishes it is
 * given and fills a cell from the copy for each row. The kind of list is set once in init() and
 * passed on to the cells, where it decides which groups are visible and which of the two players
 * in a wish counts as the other one. Presses pass the stored wish, or a part of it, to the wish
 * pool or the profiles.
 */
#include "Classes/funcmodules/WishlistModule/ui/WishlistMineTableView.h"

#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "data/ConfigMgr.h"
#include "data/Texts.h"
#include "data/player/PlayerAttributes.h"
#include "data/player/UserData.h"

using PelkoProtocol::CSWishInfo;

const LayoutBinding WishlistBaseItemCell::layout{
    "panelWishPool_mineItemLayer",
    "UI/Panel/panelWishPool/panelWishPool_mineItem.ccbi",
    {member<&WishlistBaseItemCell::contentGroup>("contentGroup"),
     member<&WishlistBaseItemCell::acceptGroup>("acceptGroup"),
     member<&WishlistBaseItemCell::avatarGroup>("avatarGroup"),
     member<&WishlistBaseItemCell::mineGroup>("mineGroup"),
     member<&WishlistBaseItemCell::giftGroup>("giftGroup"),
     member<&WishlistBaseItemCell::completeGroup>("completeGroup"),
     member<&WishlistBaseItemCell::friendWishGroup>("friendWishGroup"),
     member<&WishlistBaseItemCell::buildingHolder>("buildingHolder"),
     member<&WishlistBaseItemCell::btnAdd>("btnAdd"),
     member<&WishlistBaseItemCell::btnDel>("btnDel"),
     member<&WishlistBaseItemCell::btnFullDel>("btnFullDel"),
     member<&WishlistBaseItemCell::btnGift>("btnGift"),
     member<&WishlistBaseItemCell::iconFirstWish>("iconFirstWish"),
     member<&WishlistBaseItemCell::iconwishing>("iconwishing"),
     member<&WishlistBaseItemCell::avatarHolder>("avatarHolder"),
     member<&WishlistBaseItemCell::vipShellHolder>("vipShellHolder"),
     member<&WishlistBaseItemCell::expandDiamondIcon>("expandDiamondIcon"),
     member<&WishlistBaseItemCell::expandHeartIcon>("expandHeartIcon"),
     member<&WishlistBaseItemCell::expandGoldIcon>("expandGoldIcon"),
     member<&WishlistBaseItemCell::tfBuildingName>("tfBuildingName"),
     member<&WishlistBaseItemCell::tfPlayerName>("tfPlayerName"),
     member<&WishlistBaseItemCell::expandCost>("expandCost")},
    {button<&WishlistBaseItemCell::pressPlayerInfo>("pressPlayerInfo"),
     button<&WishlistBaseItemCell::pressAdd>("pressAdd"),
     button<&WishlistBaseItemCell::pressAccept>("pressAccept"),
     button<&WishlistBaseItemCell::pressDel>("pressDel"), button<&WishlistBaseItemCell::pressGift>("pressGift")}};

// The kind has to be known before the first setData(), which reads it for nearly every group that
// it shows or hides.
bool WishlistBaseItemCell::init(WishListKind kind) {
    kind_ = kind;
    return LayoutCell::init();
}

// In a list of friends' wishes the other player is the one who wishes; in the two pools it is the
// giver, who is 0 until somebody has given. WishlistMineTableView::playerAt() makes the same
// choice, so the two must change together.
uint64_t WishlistBaseItemCell::otherPlayer() const {
    return kind_ == WishListKind::friends ? wish_.ullUid : wish_.ullSendUid;
}

// A cell can be filled again with another wish, so each group is set to visible or hidden here,
// not just shown. A hidden cell still takes up its row, since the list counts all wishes.
void WishlistBaseItemCell::setData(const CSWishInfo& wish, bool isEditing) {
    wish_ = wish;
    // An iCommodityID of 0 marks an empty slot, and a ullSendUid of 0 a wish that nobody has
    // granted yet.
    const bool isOwn = kind_ == WishListKind::own, hasItem = wish.iCommodityID, isGiven = wish.ullSendUid;
    setVisible(isOwn || wish.ullUid != UserData::g_UserId);  // nobody grants his own
    contentGroup->setVisible(hasItem);
    btnAdd->setVisible(isOwn && !hasItem);
    // The mark belongs to the slot with index 0, in the player's own pool and in a visited one.
    iconFirstWish->setVisible(kind_ != WishListKind::friends && !wish.bIndex);
    btnDel->setVisible(isEditing && hasItem);
    btnFullDel->setVisible(isEditing && hasItem);

    mineGroup->setVisible(isOwn);
    friendWishGroup->setVisible(!isOwn);
    iconwishing->setVisible(!isGiven && kind_ != WishListKind::friends);
    giftGroup->setVisible(kind_ == WishListKind::friends);
    btnGift->setVisible(!isOwn && !isGiven);
    showWhoMayGrant();
    // An own slot with iCommodityID 5 and ullSendUid 0 shows iconwishing; once ullSendUid is 77,
    // that icon goes and acceptGroup appears. In another player's list the same change swaps
    // btnGift for completeGroup.
    acceptGroup->setVisible(isOwn && isGiven);
    completeGroup->setVisible(!isOwn && isGiven);
    showPlayer(otherPlayer());
    // An empty slot has no id to look up, so picture, name and price are left alone while
    // contentGroup is hidden.
    if (!hasItem) return;
    showItem();
    showPrice();
}

// Below the VIP level that it takes, the button names that level, and explains it when pressed.
void WishlistBaseItemCell::showWhoMayGrant() {
    constexpr int vipLevel = 1140;
    const int needed = WishlistMgr::vipNeededToGrant();
    // A needed level of 0 leaves the button unselected. The title is set for the selected state,
    // so a 0 written into it does not matter then.
    btnGift->setSelected(needed);
    btnGift->setTitle(engine::Button::State::selected, gameText(vipLevel, {needed}));
}

// Picture and name of an outfit depend on the gender of the one who wishes for it.
void WishlistBaseItemCell::showItem() {
    // The sprite is made at the first wish and then reused. picture_ is weak, so it is
    // buildingHolder that keeps the sprite alive.
    if (!picture_) buildingHolder->addChild(picture_ = engine::Sprite::create());
    PelkoUtil::setWishIconPathByID(wish_.iCommodityID, wish_.ullUid, picture_);
    PelkoUtil::setNameByItemIDByID(wish_.iCommodityID, wish_.ullUid, tfBuildingName);
}

void WishlistBaseItemCell::showPrice() {
    // An id without a row in the table gives an empty price and a payment type of 0, so the
    // pointer must be tested before each use.
    const tagWish_Client* const row = config<WishConfigData>().getById(wish_.iCommodityID);
    const int payType = row ? row->iPayType : 0;
    expandGoldIcon->setVisible(payType == BASEINFO_TYPE_GOLD);
    expandHeartIcon->setVisible(payType == BASEINFO_TYPE_HEART);
    expandDiamondIcon->setVisible(payType == BASEINFO_TYPE_DIAMOND);
    expandCost->setText(row ? std::to_string(row->iPrice) : "");
}

void WishlistBaseItemCell::showPlayer(uint64_t uid) {
    avatarGroup->setVisible(uid);
    // Without a player the group is already hidden, and face_ is not asked to load player 0.
    if (!uid) return;
    face_.show(uid, {.head = avatarHolder, .vipFrame = vipShellHolder, .name = tfPlayerName, .shortensName = true},
               true);
}

void WishlistBaseItemCell::pressPlayerInfo() {
    profiles()->ShowStrangerInfoDialog(true, otherPlayer());
}
void WishlistBaseItemCell::pressAdd() {
    pool()->showWishLibDialog();
}
void WishlistBaseItemCell::pressAccept() {
    pool()->awardWish(wish_);
}
// A deletion names the slot by its index, while accepting and granting pass the whole wish.
void WishlistBaseItemCell::pressDel() {
    pool()->ShowDelWishBox(wish_.bIndex);
}
void WishlistBaseItemCell::pressGift() {
    pool()->ShowGiftWishBox(wish_);
}

// --- The list.

bool WishlistMineTableView::init(engine::Size size, WishListKind kind) {
    // createCell() passes kind_ to the cells, so it is set before the base gets a chance to make
    // any.
    kind_ = kind;
    return PeopleList::init(size, {.cell = {437, 206}});
}

// The list keeps its own copy, so the caller's vector may change or go away afterwards. Both
// fields are set before refresh(), because filling the cells reads them.
void WishlistMineTableView::setData(const std::vector<CSWishInfo>& wishes, bool isEditing) {
    wishes_ = wishes;
    isEditing_ = isEditing;
    refresh();
}

uint64_t WishlistMineTableView::playerAt(int row) {
    // No range check is made: row must be below cellCount(), which is the size of this same
    // vector.
    const CSWishInfo& wish = wishes_[static_cast<size_t>(row)];
    return kind_ == WishListKind::friends ? wish.ullUid : wish.ullSendUid;
}

void WishlistMineTableView::fillCell(engine::TableCell* cell, int row) {
    // The cast holds because createCell() makes nothing but cells of this type.
    static_cast<WishlistBaseItemCell*>(cell)->setData(wishes_[static_cast<size_t>(row)], isEditing_);
}
