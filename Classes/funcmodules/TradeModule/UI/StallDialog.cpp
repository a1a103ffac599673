/*
 * Runs the arrows that lead from one stall to the neighbouring friends' stalls. While the window
 * is open it listens for the friends' data and redraws when that arrives. Subclasses decide who
 * the neighbours are, fill their own part in updateDialog and then call the version here. Pressing
 * an arrow closes the window and starts a visit.
 */
#include "Classes/funcmodules/TradeModule/UI/StallDialog.h"

#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/TradeModule/TradeMgr.h"
#include "engine/core/Events.h"

const LayoutBinding StallDialog::layout{
    "panelStallLayer",
    "UI/Panel/panelStorage/panelStall.ccbi",
    {member<&StallDialog::contentHolder>("contentHolder"), member<&StallDialog::max>("max"),
     member<&StallDialog::btnShare>("btnShare"),
     member<&StallDialog::friendAvatarHolderLeft>("friendAvatarHolderLeft"),
     member<&StallDialog::friendAvatarHolderRight>("friendAvatarHolderRight"),
     member<&StallDialog::btnArrLeft>("btnArrLeft"), member<&StallDialog::btnArrRight>("btnArrRight"),
     member<&StallDialog::LeftIconBg>("LeftIconBg"), member<&StallDialog::RightIconBg>("RightIconBg")},
    {button<&StallDialog::pressAvatarLeft>("pressAvatarLeft"),
     button<&StallDialog::pressAvatarRight>("pressAvatarRight")},
    &AbstractDialog::layout};

void StallDialog::_beforeShow() {
    // Listening starts before updateDialog, which may ask for the friends; otherwise an early
    // event could be missed.
    EventDispacher::getInstance()->addEvent(this, &StallDialog::friendsCame, "hasfetchfrienddata");
    updateDialog();
}

void StallDialog::_afterClose() {
    AbstractDialog::_afterClose();
    // Matches the addEvent in _beforeShow, so a closed window is not redrawn by the event.
    EventDispacher::getInstance()->removeEvent(this, "hasfetchfrienddata");
}

void StallDialog::updateDialog() {
    const bool known = friends()->IsFriendsInfoReady();
    const auto show = [](const friendInfo* neighbour, PlayerFace& face, std::initializer_list<engine::Node*> nodes,
                         engine::Node* head) {
        // The pointer serves as a flag: with no neighbour, the arrow, background and face on that
        // side all disappear.
        for (engine::Node* node : nodes) node->setVisible(neighbour);
        head->setVisible(neighbour);
        if (neighbour) face.show(neighbour->uid, {.head = head});
    };
    // While the friends are unknown, null is passed and friendBefore is not called, so both sides
    // stay hidden.
    show(known ? friendBefore() : nullptr, left_, {LeftIconBg, btnArrLeft}, friendAvatarHolderLeft);
    show(known ? friendAfter() : nullptr, right_, {RightIconBg, btnArrRight}, friendAvatarHolderRight);
    // When the data arrives, friendsCame runs this method again and the arrows can appear.
    if (!known) friends()->FetchFriensInfoOnce();
}

void StallDialog::goTo(const friendInfo* neighbour) {
    if (!neighbour) return;
    // Copied first, so that nothing below depends on the friend's record still being there after
    // the window closes.
    const uint64_t uid = neighbour->uid;
    show(false);
    trade()->setTradeStatus(true);  // makes the friend's stall open when his town is there
    friends()->VisitFriends(uid);
}
