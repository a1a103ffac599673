// Whose town is the most prosperous.
#include "Classes/funcmodules/RankModule/Rank.records.h"

#include <algorithm>
#include <functional>
#include <vector>

#include "server/Attributes.h"
#include "server/Friends.h"
#include "server/Town.h"

using namespace PelkoProtocol;

namespace server::rank {

// Fills a ranking with the player and the people who take part, the best one first.
template <class Entry, size_t size>
void rank(Call& call, Entry (&entries)[size], uint16_t& number,
          const std::function<bool(const Person&)>& takesPart) {
    // The player goes in first, without being asked about by takesPart, so he competes in each of
    // the rankings, even in that of a city he doesn't live in.
    std::vector<Entry> all(1);
    all[0].ullUid = call.player.uid();
    all[0].wLevel = static_cast<uint16_t>(attribute(call.player, server::level));
    all[0].dwProsperity = static_cast<uint32_t>(attribute(call.player, server::prosperity));
    for (const Person& person : server::people()) {
        if (!takesPart(person)) continue;
        Entry& entry = all.emplace_back();
        entry.ullUid = person.uid;
        entry.wLevel = static_cast<uint16_t>(server::levelOf(call, person));
        entry.dwProsperity = static_cast<uint32_t>(server::prosperityOf(call, person));
        // Only entry types that have a distance get one. The player's own entry is filled above
        // and is left without it.
        if constexpr (requires { entry.wDistance; })
            entry.wDistance = static_cast<uint16_t>(server::distanceTo(person));
    }
    // The sort is stable and the player was first, so he stands before people who are exactly as
    // prosperous as he is.
    std::ranges::stable_sort(all, std::greater(), &Entry::dwProsperity);
    // Whatever doesn't fit into the response's array is cut off after sorting, so the least
    // prosperous are lost. With 60 entries and room for 50, number is 50 and the last 10 are
    // dropped, and the player may be among them.
    number = static_cast<uint16_t>(std::min(all.size(), size));
    std::copy_n(all.begin(), number, entries);
}

void friends(Call& call, const Rank_Request&, Rank_Response& response) {
    auto& list = response.stResponseParam.stFriendRankInfoList;
    rank(call, list.astFriendRankInfo, list.wNumber,
         [&call](const Person& person) { return server::isFriend(call, person); });
}

void world(Call& call, const Rank_Request&, Rank_Response& response) {
    auto& list = response.stResponseParam.stGlobalRankInfoList;
    rank(call, list.astGlobalRankInfo, list.wNumber, [](const Person&) { return true; });
}

void nearby(Call& call, const Rank_Request&, Rank_Response& response) {
    // Both conditions must hold: friends who live nearby are left out, since their tie isn't that
    // of a stranger, and a distance of exactly 25 still counts.
    constexpr int near = 25;
    auto& list = response.stResponseParam.stNeighborRankInfoList;
    rank(call, list.astNeighborRankInfo, list.wNumber,
         [](const Person& person) { return person.tie == Tie::stranger && server::distanceTo(person) <= near; });
}

// The people of the city or region that the player has chosen, wherever he really is.
void city(Call& call, const Rank_Request&, Rank_Response& response) {
    // The area is read once here, so the test for each person compares plain numbers and needn't
    // look into the town again.
    const auto area = static_cast<int>(Town(call).all().stBuildingAllInfo.dwAreaID);
    auto& list = response.stResponseParam.stCityRankInfoList;
    rank(call, list.astCityRankInfo, list.wNumber,
         [area](const Person& person) { return server::isWithin(person.area, area); });
}

const Answer answers[] = {{RANK_FRIENDS, friends}, {RANK_WORLD, world}, {RANK_NEARBY, nearby}, {RANK_CITY, city}};

}  // namespace server::rank
