/*
 * Fills the tables of the chat window: the world's lines, the lines of one private talk, and the
 * tabs of the partners. Rows are read from the chat data at the moment they are needed, so a
 * table's update has to follow a change of that data. Both bubble lists work out how many rows
 * were lost at the front and leave the scrolling to ChatBubbleList::update.
 */
#include "Classes/funcmodules/ChatModule/UI/ChatLists.h"

#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/Texts.h"

namespace {

class ChatLineItem : public engine::TableCell {
public:
    bool init() {
        addChild(bubble = engine::make<ChatPaoPao>());
        return TableCell::init();
    }
    engine::Weak<ChatPaoPao> bubble;
};

}  // namespace

// --- Lines.

bool ChatBubbleList::init(engine::Size size, ChatPaoPao::Style style) {
    style_ = style;
    return ListLayer::init(size, {.direction = engine::Direction::vertical, .grid = false});
}

void ChatBubbleList::update(int rowsBefore) {
    if (goesToNewest_) {
        reload();
        // Offset zero shows the lower end, where the newest line stands. A table that fits into
        // the view is left as reload placed it.
        if (getTableView()->tableSize().height > getTableView()->viewSize().height)
            getTableView()->setContentOffset({});
    } else {
        refreshAndFollow(rowsBefore);
    }
    // The wish holds for one update; otherwise later lines would pull the reader away from an
    // older one.
    goesToNewest_ = false;
    askForUnknown();
}

engine::Size ChatBubbleList::tableCellSizeForIndex(engine::TableView*, int row) {
    constexpr float gap = 22;
    return {ChatPaoPao::width, lineAt(row).height + gap};
}

engine::TableCell* ChatBubbleList::createCell() {
    return engine::make<ChatLineItem>();
}

void ChatBubbleList::fillCell(engine::TableCell* cell, int row) {
    static_cast<ChatLineItem*>(cell)->bubble->show(lineAt(row), style_);
}

int ChatWorldTableView::cellCount() {
    return static_cast<int>(chats()->GetChatWorldData().size());
}
ChatLine ChatWorldTableView::lineAt(int row) {
    return chats()->GetChatWorldData()[static_cast<size_t>(row)];
}
void ChatWorldTableView::update() {
    const int dropped = chats()->GetChatWorldData().dropped();
    // Lines dropped at the front shift the others down in number. If the count goes from 10 to 13,
    // the difference is -3: what was row 5 is now row 2.
    ChatBubbleList::update(dropped_ - dropped);
    dropped_ = dropped;
}

int ChatPrivateTableView::cellCount() {
    return static_cast<int>(chats()->GetCurChatPrivateData().size());
}
ChatLine ChatPrivateTableView::lineAt(int row) {
    return chats()->GetCurChatPrivateData()[static_cast<size_t>(row)];
}
void ChatPrivateTableView::update() {
    // Must come before the update: dropped_ still belongs to the former partner's lines, and the
    // difference below means nothing between two talks. Going to the newest line leaves it unused.
    if (partner_ != chats()->GetCurPrivateUid()) showNewest();
    partner_ = chats()->GetCurPrivateUid();
    const int dropped = chats()->GetCurChatPrivateData().dropped();
    ChatBubbleList::update(dropped_ - dropped);
    dropped_ = dropped;
}

// --- Partners.

const LayoutBinding ChatPrivateFriendItem::layout{
    "panelChatPrivateItemLayer",
    "UI/Panel/panelChat/panelChatPrivateItem.ccbi",
    {member<&ChatPrivateFriendItem::spSelectD>("spSelectD"),
     member<&ChatPrivateFriendItem::spSelectP>("spSelectP"), member<&ChatPrivateFriendItem::tfName>("tfName")},
    {button<&ChatPrivateFriendItem::pressSelect>("pressSelect"),
     button<&ChatPrivateFriendItem::pressDel>("pressDel")}};

void ChatPrivateFriendItem::setData(uint64_t partner) {
    partner_ = partner;
    const bool isChosen = chats()->GetCurPrivateUid() == partner;
    spSelectP->setVisible(isChosen);
    spSelectD->setVisible(!isChosen);
    face_.show(partner, {.name = tfName, .shortensName = true}, true);
}

void ChatPrivateFriendItem::pressSelect() {
    // The partner is set first, so that whatever setChanel draws already finds the new one.
    chats()->SetCurPrivateUid(partner_);
    chat()->getChatDialog()->setChanel(ChatData::privateChat);
}

void ChatPrivateFriendItem::pressDel() {
    constexpr int question = 620;
    // Keeps the uid and not the item, which may be gone or show someone else by the time the
    // player answers. The chat may be closed by then too, hence the check.
    askThen(gameText(question), [partner = partner_] {
        chats()->DelChatPrivateFriendData(partner);
        if (chat()->isShowingChatDialog()) chat()->getChatDialog()->updateDialog();
    });
}

void ChatPrivateFriendTableView::update() {
    // Row numbers are positions in this list, so sorting has to be done before the rows are loaded
    // again.
    chats()->SortChatPrivateFriendData();
    reload();
}

uint64_t ChatPrivateFriendTableView::playerAt(int row) {
    return chats()->GetChatPrivateFriendData()[static_cast<size_t>(row)].uid;
}
int ChatPrivateFriendTableView::cellCount() {
    return static_cast<int>(chats()->GetChatPrivateFriendData().size());
}
void ChatPrivateFriendTableView::fillCell(engine::TableCell* cell, int row) {
    static_cast<ChatPrivateFriendItem*>(cell)->setData(playerAt(row));
}
