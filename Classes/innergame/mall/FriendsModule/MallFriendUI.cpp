/*
 * Runs the HUD over a friend's mall, with the owner's face and numbers and two neighbours to go on
 * to. The owner comes from `MallDataMgr` and his mall from `MallFriendsMgr`, both filled by
 * `MallDataMgr::visits` before the mall is shown. The neighbours are looked up in the friends'
 * list, and once more when that list arrives while the HUD is up. Pressing one sends a new visit
 * request.
 */
#include "Classes/innergame/mall/FriendsModule/MallFriendUI.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "Classes/innergame/mall/FriendsModule/MallFriendsMgr.h"
#include "data/TextNumbers.h"
#include "engine/core/Events.h"

const LayoutBinding MallFriendUI::layout{
    "mallFriendUILayer",
    "mall/UI/MainUI/mallFriendUI.ccbi",
    {member<&MallFriendUI::tfName>("tfName"), member<&MallFriendUI::vipShellHolder>("vipShellHolder"),
     member<&MallFriendUI::avatarHolder>("avatarHolder"), member<&MallFriendUI::tfLevel>("tfLevel"),
     member<&MallFriendUI::tfPresLevel>("tfPresLevel"), member<&MallFriendUI::tfPrestige>("tfPrestige"),
     member<&MallFriendUI::tfLux>("tfLux"), member<&MallFriendUI::tfLuxLevel>("tfLuxLevel"),
     member<&MallFriendUI::LeftIconBg>("LeftIconBg"),
     member<&MallFriendUI::friendAvatarHolderLeft>("friendAvatarHolderLeft"),
     member<&MallFriendUI::RightIconBg>("RightIconBg"),
     member<&MallFriendUI::friendAvatarHolderRight>("friendAvatarHolderRight")},
    {button<&MallFriendUI::pressHome>("pressHome"), button<&MallFriendUI::pressMyMall>("pressMyMall"),
     button<&MallFriendUI::pressMessage>("pressMessage"), button<&MallFriendUI::pressBranch>("pressBranch"),
     button<&MallFriendUI::pressFriend>("pressFriend"), button<&MallFriendUI::pressAvatarLeft>("pressAvatarLeft"),
     button<&MallFriendUI::pressAvatarRight>("pressAvatarRight")}};

namespace {

// Asked for at each use rather than stored, because every visit changes it.
uint64_t owner() {
    return MallDataMgr::getInstance()->getVisitorMallUID();
}

}  // namespace

void MallFriendUI::showUI(bool show) {
    constexpr const char* friendsCame = "hasfetchfrienddata";
    setVisible(show);
    root()->run(show ? "UI in Timeline" : "UI out Timeline");
    // Removed in either case: showing the HUD twice then leaves one listener, and hiding it leaves
    // none.
    EventDispacher::getInstance()->removeEvent(this, friendsCame);
    if (show) EventDispacher::getInstance()->addEvent(this, &MallFriendUI::listsCame, friendsCame);
}

void MallFriendUI::UpdateMallFriendUI() {
    const auto* const friends = MallFriendsMgr::GetInstance();
    const PelkoProtocol::MallOneBaseInfo& mall = friends->GetCurrentMallInfo().base;
    // What is not known of the owner yet is asked for and comes by itself.
    face_.show(owner(), {.head = avatarHolder, .vipFrame = vipShellHolder, .name = tfName, .shortensName = true});
    hud::writeNumber(tfLevel.get(), friends->GetCurrentMallLevel());
    hud::writeNumber(tfPresLevel.get(), mall.bPrestigeLevel);
    hud::writeNumber(tfPrestige.get(), mall.iPrestigeExp);
    hud::writeNumber(tfLux.get(), mall.iCurrentLuxury);
    hud::writeNumber(tfLuxLevel.get(), mall.iHistoryMaxLuxuryLevel);
    _updateVisitor();
}

void MallFriendUI::_updateVisitor() {
    // With friends 11, 12 and 13 in the list, the mall of 12 has 11 on the left and 13 on the
    // right. An owner who isn't listed has no place among them, so the left stays empty and the
    // right offers the first friend, 11.
    const bool isListed = friends()->IsMallFriend(owner());
    const friendInfo* left = isListed ? friends()->getPriviousMallFriend(owner()) : nullptr;
    const friendInfo* right = isListed ? friends()->getNextMallFriend(owner()) : friends()->getFirstMallFriend();
    showNeighbour(left_, LeftIconBg, friendAvatarHolderLeft, left);
    showNeighbour(right_, RightIconBg, friendAvatarHolderRight, right);
}

void MallFriendUI::showNeighbour(Neighbour& neighbour, engine::Node* background, engine::Node* holder,
                                 const friendInfo* row) {
    // Both fields are overwritten even without a row, or the button would still lead to a
    // neighbour of the mall before. A uid of 0 marks the empty slot.
    neighbour.uid = row ? row->uid : 0;
    neighbour.mallId = row ? row->biggestMallId : 0;
    background->setVisible(row);
    neighbour.face.show(neighbour.uid, {.head = holder});
}

void MallFriendUI::Neighbour::visit() const {
    // An empty slot sends no request.
    if (uid) malls()->fetchVisitorMallInfoRequest(uid, mallId);
}

// --- Buttons.

void MallFriendUI::pressHome() {
    friends()->VisitFriends(owner());
}

void MallFriendUI::pressMyMall() {
    // Leads to the last of his own malls that was shown, which a visit doesn't change.
    malls()->entryMyMallByLastID();
}

void MallFriendUI::pressMessage() {
    // The owner needn't be a friend, and only friends can be written to, so anyone else's mall
    // gives a message instead.
    if (friends()->IsMyFriend(owner())) {
        profiles()->ShowFriendInfoDailog(true, 1);
    } else {
        tell(texts::friendsOnly);
    }
}

void MallFriendUI::pressBranch() {
    MallFriendsMgr::GetInstance()->showBranchDialog();
}
void MallFriendUI::pressFriend() {
    MallFriendsMgr::GetInstance()->ShowMallFriendDialog(true);
}
