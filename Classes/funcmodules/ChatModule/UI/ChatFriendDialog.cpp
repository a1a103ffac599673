/*
 * Shows the friends who are online, one page at a time, and makes the one who is tapped the
 * private partner. updateDialog builds the list from data that is already stored, while fetch
 * sends a request for the online states of the page's friends; openPage runs the two in that
 * order. The cards are rows of ChatFriendTableView, which keeps the uids and hands one to a
 * ChatFriendItem whenever a row is filled.
 */
#include "Classes/funcmodules/ChatModule/UI/ChatFriendDialog.h"

#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/middle/headMgr/FriendCard.h"
#include "Classes/middle/headMgr/PeopleList.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"

namespace {

// --- One friend.

class ChatFriendItem : public FriendCard {
public:
    static const LayoutBinding layout;
    ChatFriendItem() : FriendCard(layout) {}
    void setData(uint64_t uid, bool isOnPlatform);

private:
    void pressFriend();

    uint64_t uid_ = 0;
};

const LayoutBinding ChatFriendItem::layout{"panelFriendChatItemLayer",
                                           "UI/Panel/panelFriend/panelFriendChatItem.ccbi",
                                           {},
                                           {button<&ChatFriendItem::pressFriend>("pressFriend")},
                                           &FriendCard::layout};

void ChatFriendItem::setData(uint64_t uid, bool isOnPlatform) {
    uid_ = uid;
    show(uid, isOnPlatform);
}

// Outside the private channel a tap just closes the window. In private, the friend's partner data
// is updated and he becomes the current partner before updateDialog runs, so that the chat is
// drawn with him. The close stays last, because this cell belongs to the window being closed.
void ChatFriendItem::pressFriend() {
    if (chat()->getChatDialog()->getChanel() == ChatData::privateChat) {
        chat()->GetChatData()->UpdateChatPrivateFriendData(uid_);
        chat()->GetChatData()->SetCurPrivateUid(uid_);
        if (chat()->isShowingChatDialog()) chat()->getChatDialog()->updateDialog();
    }
    chat()->closeChatFriendDialog();
}

}  // namespace

class ChatFriendTableView : public PeopleList {
public:
    bool init(engine::Size size) { return ListLayer::init(size, {.cell = {140, 160}}); }
    // Both fields must be in place before refresh, since filling the rows reads them.
    void setData(std::vector<uint64_t> friends, bool areOnPlatform) {
        friends_ = std::move(friends);
        areOnPlatform_ = areOnPlatform;
        refresh();
    }

private:
    // Rows count from 0 and must stay below cellCount.
    uint64_t playerAt(int row) override { return friends_[static_cast<size_t>(row)]; }
    int cellCount() override { return static_cast<int>(friends_.size()); }
    engine::TableCell* createCell() override { return engine::make<ChatFriendItem>(); }
    void fillCell(engine::TableCell* cell, int row) override {
        // The cast relies on createCell, which makes nothing but ChatFriendItem.
        static_cast<ChatFriendItem*>(cell)->setData(playerAt(row), areOnPlatform_);
    }

    std::vector<uint64_t> friends_;
    bool areOnPlatform_ = false;  // their cards have the platform's sign
};

// --- The window.

const LayoutBinding ChatFriendDialog::layout{
    "panelFriendChatLayer",
    "UI/Panel/panelFriend/panelFriend_chat.ccbi",
    {member<&ChatFriendDialog::lyHolder>("lyHolder"), member<&ChatFriendDialog::menu1>("menu1"),
     member<&ChatFriendDialog::menu2>("menu2"), member<&ChatFriendDialog::menu4>("menu4"), unusedNode("menu3")},
    {menuItem<&ChatFriendDialog::pressCollect>("pressCollect"),
     menuItem<&ChatFriendDialog::pressVisit>("pressVisit"), menuItem<&ChatFriendDialog::pressToday>("pressToday")},
    &AbstractDialog::layout};

void ChatFriendDialog::_initUI() {
    AbstractDialog::_initUI();
    const int platform = DataManager::getInstance()->platform;
    // A platform's tab shows on that platform alone. Elsewhere both are hidden and menu2, the game
    // friends, is what remains.
    menu1->setVisible(platform == PelkoProtocol::PLATFORM_SOREL);
    menu4->setVisible(platform == PelkoProtocol::PLATFORM_LUMO);
    list_ = ListLayer::createIn<ChatFriendTableView>(lyHolder);
}

void ChatFriendDialog::_beforeShow() {
    updateDialog();
}

void ChatFriendDialog::fetch() {
    std::vector<uint64_t> uids;
    for (const friendInfo& each : friendsOfPage()) uids.push_back(each.uid);
    // Takes back the text that updateDialog has set, as nobody can be called offline before the
    // states are known. A page without friends keeps the text, since no answer could change it.
    if (!uids.empty()) list_->sayWhenEmpty("");  // until the answer tells who is online
    friends()->SendFetchOnlineInfoRequest(uids);
}

// The two platform pages read the same list. Their tabs are never visible together, so the player
// doesn't meet it twice.
const std::vector<friendInfo>& ChatFriendDialog::friendsOfPage() const {
    return page_ == gameFriends ? friends()->getGameFriendData() : friends()->getLumoFriendData();
}

// The stored states are shown at once and the request follows. In the other order updateDialog
// would bring back the text that fetch has just blanked.
void ChatFriendDialog::openPage(Page page) {
    page_ = page;
    updateDialog();
    fetch();
}

// Reads stored states and requests nothing, so it has to run again once newer ones have come.
void ChatFriendDialog::updateDialog() {
    constexpr int nobodyOnline = 1296;
    const std::pair<engine::MenuItem*, Page> tabs[] = {
        {menu2, gameFriends}, {menu1, sorelFriends}, {menu4, lumoFriends}};
    for (const auto& [tab, page] : tabs) {
        tab->setSelected(page == page_);
        // The open page's tab is disabled, so that tapping it again doesn't send another request.
        tab->setEnabled(page != page_);
    }
    const auto* const players = DataManager::getInstance()->getPlayerPlatformData();
    std::vector<uint64_t> online;
    for (const friendInfo& each : friendsOfPage()) {
        // A platform friend counts as he is, a game friend only if the friendship goes both ways:
        // someone added by one side stays out of the list even while online.
        const bool canAnswer = each.isPlatformFriend || each.isBothWay;
        if (canAnswer && players->IsOnlineByUID(each.uid)) online.push_back(each.uid);
    }
    list_->sayWhenEmpty(gameText(nobodyOnline));
    list_->setData(std::move(online), page_ != gameFriends);
}
