/*
 * Counts the player's deeds towards his medals and gives out points and rewards. A medal runs in a
 * list until its reward is taken; then it leaves the list and gets a bit in a bitmap instead. Code
 * that needs the player's medals goes through medalsOf, which first adds the missing ones, so that
 * list and bitmap together cover the medal table. countForMedals gives points as soon as a target
 * is reached, while the reward waits for the player's request.
 */
#include "Classes/funcmodules/MedalModule/Medal.records.h"

#include <algorithm>
#include <span>

#include "server/Attributes.h"
#include "server/Medals.h"
#include "server/People.h"
#include "server/Tables.h"

using namespace PelkoProtocol;

namespace server::medal {

constexpr uint32_t firstMedal = 910001;
constexpr int pointsOfOne = 10;

// Other people's medals follow from their level: one medal, and one more for each ten levels.
int numberOf(Call& call, const Person& person) {
    return server::levelOf(call, person) / 10 + 1;
}

Medal* find(Medals& medals, uint32_t id) {
    const std::span running(medals.astMedals, medals.dwNumber);
    const auto medal = std::ranges::find(running, id, &Medal::dwID);
    return medal == running.end() ? nullptr : &*medal;
}

bool isClaimed(const Medals& medals, uint32_t id) {
    // Eight medals share a byte: id 910010 is 9 after the first, so it has bit 1 of byte 1.
    return medals.stCompletedMedals.szMedalCompleteBitmap[(id - firstMedal) / 8] >> (id - firstMedal) % 8 & 1;
}

uint32_t targetOf(uint32_t id) {
    const tagMedal_Client* const row = server::tables().medals.getMedalCfgByID(id);
    return row ? row->astCondition[0].dwTarget : 0;
}

// How often the player has surely done what this medal is for, by the other ones for the same deed.
uint32_t knownFor(Medals& medals, const std::vector<uint32_t>& ids, uint32_t id) {
    const auto deedOf = [](uint32_t one) {
        return std::string_view(server::tables().medals.getMedalCfgByID(one)->szIcon);
    };
    uint32_t most = 0;
    for (const uint32_t other : ids) {
        if (deedOf(other) != deedOf(id)) continue;
        const Medal* const medal = find(medals, other);
        // A claimed medal has left the list and its count is gone, but its target was surely
        // reached.
        most = std::max(most, medal ? medal->progressValues[0] : isClaimed(medals, other) ? targetOf(other) : 0);
    }
    // With 60 deeds known and a target of 50, the new medal starts at 50 and is complete at once.
    return std::min(most, targetOf(id));
}

// A medal leaves the list when its reward is taken. Older towns: their lists lack the medals that came later.
Medals& medalsOf(Call& call) {
    Medals& medals = call.player.state<Medals>();
    std::vector<uint32_t> ids;
    server::tables().medals.getAllMedalID(ids);
    for (const uint32_t id : ids) {
        if (find(medals, id) || isClaimed(medals, id)) continue;
        // The right side is evaluated first, so knownFor doesn't see this entry yet.
        medals.astMedals[medals.dwNumber++] = {
            .dwID = id, .dwProgressNumber = 1, .progressValues = {knownFor(medals, ids, id)}};
    }
    return medals;
}

bool isComplete(const Medal& medal) {
    return medal.progressValues[0] >= targetOf(medal.dwID);
}

void claim(CompletedMedals& claimed, uint32_t id) {
    auto& byte = reinterpret_cast<uint8_t&>(claimed.szMedalCompleteBitmap[(id - firstMedal) / 8]);
    byte = static_cast<uint8_t>(byte | 1 << (id - firstMedal) % 8);
}

void fetch(Call& call, const Medal_Request& request, Medal_Response& response) {
    MedalFetchResponse& told = response.stParam.stFetch;
    told.ullUid = request.stParam.stFetch.ullUid;
    if (told.ullUid == call.player.uid()) {
        told.stMedals = medalsOf(call);
    } else if (const Person* person = server::personWithUid(told.ullUid)) {
        std::vector<uint32_t> ids;
        server::tables().medals.getAllMedalID(ids);
        // Level 25 gives the first three ids of the table. The minimum keeps resize from adding
        // zeros when the table is shorter.
        ids.resize(std::min(ids.size(), static_cast<size_t>(numberOf(call, *person))));
        for (const uint32_t id : ids) claim(told.stMedals.stCompletedMedals, id);
    } else {
        response.dwResult = refused;
    }
}

void reward(Call& call, const Medal_Request& request, Medal_Response& response) {
    const uint32_t id = request.stParam.stReward.dwMedalID;
    Medals& medals = medalsOf(call);
    Medal* const medal = find(medals, id);
    if (!medal || !isComplete(*medal)) {
        response.dwResult = refused;
        return;
    }
    // Closes the gap and keeps the order. From here on `medal` points at the next one, so the code
    // below goes by id.
    std::copy(medal + 1, medals.astMedals + medals.dwNumber, medal);
    --medals.dwNumber;
    // Without this bit medalsOf would put the medal back into the list.
    claim(medals.stCompletedMedals, id);
    const tagMedal_Client* const row = server::tables().medals.getMedalCfgByID(id);
    give(call, {row->astAward, row->bAwardNum});
    response.stParam.stReward.dwMedalID = id;
}

const Answer answers[] = {{MEDAL_FETCH, fetch}, {MEDAL_REWARD, reward}};

}  // namespace server::medal

void server::countForMedals(Call& call, std::string_view deed) {
    Medals& medals = medal::medalsOf(call);
    for (Medal& medal : std::span(medals.astMedals, medals.dwNumber)) {
        const tagMedal_Client* const row = tables().medals.getMedalCfgByID(medal.dwID);
        if (!row || row->szIcon != deed || medal::isComplete(medal)) continue;
        ++medal.progressValues[0];
        // A medal gets past this line once, with the deed that reaches its target, because
        // complete ones are skipped above.
        if (!medal::isComplete(medal)) continue;
        give(call, medalPoints, medal::pointsOfOne);
        call.tell(Medal_Notify{.dwMedalID = medal.dwID});
    }
}

void server::countHousesForMedals(Call& call, int buildingId, int count) {
    constexpr int houses = 5401;  // the ids of houses begin with these digits
    // 540123 / 100 is 5401, so the ids 540100 to 540199 count; for others the loop doesn't run.
    for (int i = 0; buildingId / 100 == houses && i < count; ++i) countForMedals(call, builds);
}

int server::medalPointsOf(Call& call, const Person& person) {
    return medal::numberOf(call, person) * medal::pointsOfOne;
}

bool server::medalRewardWaits(Call& call) {
    const Medals& medals = medal::medalsOf(call);
    return std::ranges::any_of(std::span(medals.astMedals, medals.dwNumber), medal::isComplete);
}
