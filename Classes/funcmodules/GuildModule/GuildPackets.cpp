/*
 * Turns the server's records of the money tree and of red packets into lines for a log, and works
 * out what the player can still do with each packet of the day. `setTree` rebuilds the tree's
 * notes at once, while both forms of `notesOf` build a new list for the caller. A packet's state
 * is worked out anew on each call from the two lists in `history_`. The day's log takes its
 * posters from there too, so `setHistory` has to come before it.
 */
#include "Classes/funcmodules/GuildModule/GuildPackets.h"

#include <algorithm>
#include <span>

using namespace PelkoProtocol;

namespace {

// Marks the one who got the most; of several, the first.
void markBest(std::span<notesInfo> takers) {
    // An empty range has no best and stays as it is. Of the values 5, 9 and 9 the second line
    // changes from `taken` to `best`.
    const auto best = std::ranges::max_element(takers, {}, &notesInfo::value);
    if (best != takers.end()) best->kind = notesInfo::best;
}

void addTakers(std::vector<notesInfo>& notes, std::span<const HongbaoFlowInfo> takers) {
    // An index is kept because `push_back` may move the notes and make an iterator invalid. It
    // also keeps the waterings that stand before the takers out of the comparison.
    const auto first = static_cast<std::ptrdiff_t>(notes.size());
    for (const HongbaoFlowInfo& taker : takers) {
        notes.push_back({.uid = taker.ullMemberUid,
                         .kind = notesInfo::taken,
                         .itemType = taker.iItemType,
                         .value = taker.iItemValue});
    }
    markBest({notes.begin() + first, notes.end()});
}

}  // namespace

void GuildPackets::setTree(const GuildTreeDetailInfo& tree) {
    tree_ = tree;
    notes_.clear();
    for (const WaterFlowInfo& watering : std::span(tree.astWaterFlowInfo, tree.bWaterFlowCount))
        notes_.push_back({.uid = watering.ullMemberUid, .waterId = watering.iWaterId});
    addTakers(notes_, {tree.astHongbaoFlowInfo, tree.bHongbaoFlowCount});
}

const notesInfo* GuildPackets::wateringBy(uint64_t uid) const {
    // The same player may also be among the takers, so the kind is compared too. The result points
    // into `notes_` and is valid until the next `setTree`.
    const auto note = std::ranges::find_if(
        notes_, [uid](const notesInfo& each) { return each.uid == uid && each.kind == notesInfo::watering; });
    return note == notes_.end() ? nullptr : &*note;
}

bool GuildPackets::hasTaken(const OFHBHistoryInfo& packet) const {
    const std::span mine(history_.astMyInfoList, static_cast<size_t>(history_.nMyNumber));
    return std::ranges::any_of(mine, [&](const OFHBHistoryInfo& taken) {
        // Poster and time together identify a packet, as one player may post several.
        return taken.ullPostUid == packet.ullPostUid && taken.dwPostTime == packet.dwPostTime;
    });
}

PostedPacket GuildPackets::GetHistoryHBInfoByIdx(int index) const {
    if (index < 0 || index >= history_.nNumber) return {};
    const OFHBHistoryInfo& packet = history_.astInfoList[index];
    return {.poster = packet.ullPostUid,
            .time = packet.dwPostTime,
            .left = packet.iLeastCount,
            .state = hasTaken(packet)          ? PostedPacket::taken
                     : packet.iLeastCount <= 0 ? PostedPacket::empty
                                               : PostedPacket::open};
}

const OFHBHistoryInfo* GuildPackets::GetHistoryHBInfo() const {
    // Goes in the order of the history. The result points into `history_`, so the next
    // `setHistory` changes what it shows.
    for (int i = 0; i < history_.nNumber; i++) {
        if (GetHistoryHBInfoByIdx(i).state == PostedPacket::open) return &history_.astInfoList[i];
    }
    return nullptr;
}

std::vector<notesInfo> GuildPackets::notesOf(const CommonHongbaoFlowGuildCSRsp& takers) {
    std::vector<notesInfo> notes;
    addTakers(notes, {takers.astHongbaoFlowInfo, takers.bHongbaoFlowCount});
    return notes;
}

std::vector<notesInfo> GuildPackets::notesOf(const OfferTaskHBLogGuildCSRsp& day) const {
    constexpr int taker = 1;
    std::vector<notesInfo> notes;
    // Takers follow the node of their packet. Packet, 5, 8, packet, 3 become: packet 1, taken 5,
    // best 8, packet 2, best 3. `first` is then 1 for the first packet's takers and 4 for the
    // second's.
    std::ptrdiff_t first = 0;  // note of the packet that the nodes belong to
    int packets = 0;
    for (const OfferTaskHBNode& node : std::span(day.astNodeList, static_cast<size_t>(day.nNodeCount))) {
        if (node.chNodeType == taker) {
            notes.push_back(
                {.uid = node.ullUid, .kind = notesInfo::taken, .itemType = node.iItemType, .value = node.iValue});
            continue;
        }
        // This closes the previous packet before the new heading is added, whose number would
        // otherwise be compared with the amounts. At the first heading the range is empty.
        markBest({notes.begin() + first, notes.end()});
        notes.push_back(
            {.uid = GetHistoryHBInfoByIdx(packets).poster, .kind = notesInfo::nextPacket, .value = packets + 1});
        packets++;
        first = std::ssize(notes);
    }
    // No heading follows the last packet, so its best taker is marked here.
    markBest({notes.begin() + first, notes.end()});
    return notes;
}
