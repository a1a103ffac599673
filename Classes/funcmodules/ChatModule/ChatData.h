#pragma once

#include <algorithm>
#include <array>

// What the chat module knows.
class ChatData {
public:
    enum Channel { privateChat, guildChat, worldChat };

    void SetChatNewMsg(int channel, bool isNew) {
        if (channel >= privateChat && channel <= worldChat) news_[channel] = isNew;
    }
    bool GetChatNewMsg(int channel) const {
        return channel >= privateChat && channel <= worldChat && news_[channel];
    }
    bool GetChatNewMsg() const { return std::ranges::find(news_, true) != news_.end(); }

private:
    std::array<bool, 3> news_{};
};
