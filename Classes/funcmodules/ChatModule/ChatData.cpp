/*
 * Holds the chat's state without drawing or sending anything. Each private line also updates its
 * partner's entry, and deleting a partner removes his lines too, so the two collections stay in
 * step. The current partner is checked again whenever he is read, which is why deleting him needs
 * no further care. Speakers and bubbles are copies of the last lists received, and the marks for
 * news are kept per channel.
 */
#include "Classes/funcmodules/ChatModule/ChatData.h"

#include <algorithm>
#include <span>

#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/device/Clock.h"

using namespace PelkoProtocol;

// One line comes in, so removing one is enough to stay within a constant limit. With a limit of 3,
// the fourth line pushes out the first and the others move down by one. A line's index plus
// dropped() therefore stays the same for as long as the line is kept.
void ChatLines::add(ChatLine line, int most) {
    lines_.push_back(std::move(line));
    if (static_cast<int>(lines_.size()) <= most) return;
    lines_.erase(lines_.begin());
    dropped_++;
}

// --- Lines.

void ChatData::AddChatWorldData(ChatLine line) {
    constexpr int mostLines = 339;
    world_.add(std::move(line), gameParameter(mostLines));
}

void ChatData::AddChatPrivateData(ChatLine line) {
    constexpr int mostLines = 341;
    // The partner is the other side: the receiver of the player's own line, the sender of any
    // other.
    const uint64_t partner = line.from == UserData::g_UserId ? line.to : line.from;
    UpdateChatPrivateFriendData(partner);
    private_[partner].add(std::move(line), gameParameter(mostLines));
}

const ChatLines& ChatData::GetChatPrivateData(uint64_t partner) const {
    // One shared empty chat, because a reference is returned and a lookup shouldn't create an
    // entry.
    static const ChatLines none;
    const auto lines = private_.find(partner);
    return lines == private_.end() ? none : lines->second;
}

// --- Partners.

bool ChatData::isPartner(uint64_t uid) const {
    return std::ranges::count(partners_, uid, &stPrivateFriend::uid) > 0;
}

// A new partner is added at the end; the order by time returns only with the next sort. Adding may
// move the entries, so references to them mustn't be kept across this call.
void ChatData::UpdateChatPrivateFriendData(uint64_t partner) {
    const auto known = std::ranges::find(partners_, partner, &stPrivateFriend::uid);
    stPrivateFriend& entry = known == partners_.end() ? partners_.emplace_back(partner) : *known;
    entry.lastTime = engine::Clock::steady();
}

// partner_ may still name the deleted player until GetCurPrivateUid replaces him.
void ChatData::DelChatPrivateFriendData(uint64_t partner) {
    std::erase_if(partners_, [partner](const stPrivateFriend& entry) { return entry.uid == partner; });
    private_.erase(partner);
}

// Entries with equal times keep their order.
void ChatData::SortChatPrivateFriendData() {
    std::ranges::stable_sort(partners_, std::greater(), &stPrivateFriend::lastTime);
}

void ChatData::SetCurPrivateUid(uint64_t partner) {
    partner_ = isPartner(partner) ? partner : 0;
}

// If the stored partner is no longer in the list, the last entry takes his place and is
// remembered.
uint64_t ChatData::GetCurPrivateUid() {
    if (!isPartner(partner_)) partner_ = partners_.empty() ? 0 : partners_.back().uid;
    return partner_;
}

// --- Speakers and bubbles.

const SpeakerInfo* ChatData::GetSpeakerInfo(int id) const {
    // Only the first dwNum elements of the array are in use. The pointer returned leads into the
    // stored list, so it shouldn't be kept across setSpeakers.
    const std::span speakers(speakers_.astSpeakerInfo, speakers_.dwNum);
    const auto speaker = std::ranges::find(speakers, id, &SpeakerInfo::iSpeakerID);
    return speaker == speakers.end() ? nullptr : &*speaker;
}

int ChatData::GetSpeakerCount(int id) const {
    const SpeakerInfo* speaker = GetSpeakerInfo(id);
    return speaker ? static_cast<int>(speaker->dwSpeakerNum) : 0;
}

// Keeps the count right between two lists from the server. It stops at 0, and the next list
// overwrites it.
void ChatData::DecreaseSpeakerUsed() {
    for (SpeakerInfo& speaker : std::span(speakers_.astSpeakerInfo, speakers_.dwNum)) {
        if (speaker.iSpeakerID == speakers_.iUseID && speaker.dwSpeakerNum > 0) speaker.dwSpeakerNum--;
    }
}

const BubbleInfo* ChatData::GetBubble(int id) const {
    const std::span bubbles(bubbles_.astBubbleInfo, bubbles_.dwNum);
    const auto bubble = std::ranges::find(bubbles, id, &BubbleInfo::iBubbleID);
    return bubble == bubbles.end() ? nullptr : &*bubble;
}

// --- Whether there is something new.

void ChatData::SetChatNewMsg(int channel, bool isNew) {
    // The channel doubles as an index into news_, so a number outside the enum is ignored; reading
    // one gives false.
    if (channel >= privateChat && channel <= worldChat) news_[static_cast<size_t>(channel)] = isNew;
}

bool ChatData::GetChatNewMsg(int channel) const {
    return channel >= privateChat && channel <= worldChat && news_[static_cast<size_t>(channel)];
}

bool ChatData::GetChatNewMsg() const {
    return std::ranges::find(news_, true) != news_.end();
}
