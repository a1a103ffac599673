#pragma once

#include "Classes/funcmodules/ChatModule/UI/ChatLists.h"

// The guild's board, in the chat: the newest line stands at the bottom, and older ones come when its top is
// reached.
class GuildChatTableView : public ChatBubbleList {
public:
    bool init(engine::Size size) { return ChatBubbleList::init(size, ChatPaoPao::privateBubble); }
    void update(bool olderCame);

private:
    ChatLine lineAt(int row) override;
    int cellCount() override;
    void scrollViewDidStop(engine::ScrollView* view) override;

    int count_ = 0;  // at the last update
};
