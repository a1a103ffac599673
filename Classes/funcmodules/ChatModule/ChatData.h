#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "Classes/funcmodules/ChatModule/Bubbles.records.h"

// The speaker and the bubble that everybody has.
inline constexpr int firstSpeaker = 679001, firstBubble = 680001;

struct ChatLine {
    uint64_t from = 0, to = 0;  // `from`: 0 for the guild itself. `to`: only in private chat
    bool isVoice = false;
    int bubbleId = 0;   // of the speaker or the bubble that the line was sent with
    std::string text;   // the words, or where a voice is stored
    float height = 0;   // of the line's bubble; measured once, so that a list needn't lay out all of them
    uint32_t time = 0;  // shown beside the name; 0 hides it
    bool isOfGuild = false;
};

// The newest lines of a chat, in the order in which they came.
class ChatLines {
public:
    void add(ChatLine line, int most);
    const ChatLine& operator[](size_t index) const { return lines_[index]; }
    size_t size() const { return lines_.size(); }
    int dropped() const { return dropped_; }  // how many old lines have made room for new ones so far

private:
    std::vector<ChatLine> lines_;
    int dropped_ = 0;
};

// A player with whom there is a private chat.
struct stPrivateFriend {
    uint64_t uid = 0;
    int64_t lastTime = 0;  // when something was last said, by the steady clock
};

// What the chat module knows. It keeps what was said until the player logs out.
class ChatData {
public:
    enum Channel { privateChat, guildChat, worldChat };

    // --- Lines.
    void AddChatWorldData(ChatLine line);
    const ChatLines& GetChatWorldData() const { return world_; }
    void AddChatPrivateData(ChatLine line);
    const ChatLines& GetChatPrivateData(uint64_t partner) const;
    const ChatLines& GetCurChatPrivateData() { return GetChatPrivateData(GetCurPrivateUid()); }

    // --- The players with whom there are private chats. The current one is 0 when there are none.
    const std::vector<stPrivateFriend>& GetChatPrivateFriendData() const { return partners_; }
    void UpdateChatPrivateFriendData(uint64_t partner);  // something was said, or is about to be
    void DelChatPrivateFriendData(uint64_t partner);
    void SortChatPrivateFriendData();  // the latest chat comes first
    void SetCurPrivateUid(uint64_t partner);
    uint64_t GetCurPrivateUid();  // 0 for nobody

    // --- Speakers of the world chat, and bubbles of the private one.
    void setSpeakers(const PelkoProtocol::SpeakerList& speakers) { speakers_ = speakers; }
    int GetSpeakerUsed() const { return speakers_.iUseID; }
    int GetSpeakerCount(int id) const;
    const PelkoProtocol::SpeakerInfo* GetSpeakerInfo(int id) const;
    void DecreaseSpeakerUsed();
    void setBubbles(const PelkoProtocol::BubbleList& bubbles) { bubbles_ = bubbles; }
    const PelkoProtocol::BubbleList& bubbles() const { return bubbles_; }
    int GetBubbleUsed() const { return bubbles_.iUseID; }
    const PelkoProtocol::BubbleInfo* GetBubble(int id) const;

    // --- Whether there is something new.
    void SetChatNewMsg(int channel, bool isNew);
    bool GetChatNewMsg(int channel) const;
    bool GetChatNewMsg() const;  // on any channel

private:
    bool isPartner(uint64_t uid) const;

    ChatLines world_;
    std::map<uint64_t, ChatLines> private_;
    std::vector<stPrivateFriend> partners_;
    uint64_t partner_ = 0;
    PelkoProtocol::SpeakerList speakers_{.iUseID = firstSpeaker};
    PelkoProtocol::BubbleList bubbles_;
    std::array<bool, 3> news_{};
};
