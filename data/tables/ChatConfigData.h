#pragma once

#include "data/Table.h"
#include "data/tables/Social.records.h"

// Speakers of the world chat, bubbles of private chats, and the items that bring them.
class ChatConfigData {
public:
    int Load() { return tables::load(speakers_, bubbles_, props_); }
    std::span<const tagBubble_Client> speakers() const { return speakers_.inFileOrder(); }
    const tagBubble_Client* getBubbleCfgByID(uint32_t id) const { return speakers_.find(id); }
    const tagFriendChatBubble_Client* getFriendBubbleCfgByID(uint32_t id) const { return bubbles_.find(id); }
    const tagBubbleProp_Client* getBubblePropCfgByID(uint32_t id) const { return props_.find(id); }

private:
    tables::Table<tagBubble_Client> speakers_;
    tables::Table<tagFriendChatBubble_Client> bubbles_;
    tables::Table<tagBubbleProp_Client> props_;
};
