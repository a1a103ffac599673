// Research: three subjects can be studied at once, and notes pay for them. A finished one brings experience.
#include "server/Study.h"

#include "Classes/funcmodules/StudyModule/Study.records.h"

#include <algorithm>
#include <map>
#include <span>

#include "server/Attributes.h"
#include "server/Beside.h"
#include "server/Tables.h"
#include "server/Town.h"
#include "server/Waits.h"

using namespace PelkoProtocol;

namespace server::study {

constexpr int secondsAnHour = 3600, experienceAnHour = 30;
constexpr int slots = 3, firstNote = 218001;

// Null for an id that the table doesn't know.
const tagSciTech_Client* rowOf(int technologyId) {
    return server::tables().technologies.getSciTechCfgByID(technologyId);
}

// What is under research, each with the time of its end. What is over brings its experience now.
SciTechSys& researchOf(Call& call) {
    SciTechSys& all = call.player.state<SciTechSys>();
    // Research that ends in this very second is already over.
    const auto isOver = [&call](const SciTechInfo& info) { return info.dwEndTime <= call.now; };
    int experience = 0;
    // Adds up before the removal below, which overwrites finished entries. Two finished ones of 2
    // and 5 hours bring 7 * 30 = 210. One without a table row brings nothing but still frees its
    // slot.
    for (const SciTechInfo& info : std::span(all.astInfoList, static_cast<size_t>(all.nNumber))) {
        if (isOver(info) && rowOf(info.iId)) experience += rowOf(info.iId)->iHours * experienceAnHour;
    }
    const auto rest = std::remove_if(all.astInfoList, all.astInfoList + all.nNumber, isOver);
    all.nNumber = static_cast<int16_t>(rest - all.astInfoList);
    give(call, server::experience, experience);
    return all;
}

// Works on a copy, so that end times become seconds left without a change to the stored ones. The
// subtraction can't wrap, because researchOf has just removed whatever ends by now.
SciTechSys told(Call& call) {
    SciTechSys list = researchOf(call);
    for (SciTechInfo& info : std::span(list.astInfoList, static_cast<size_t>(list.nNumber)))
        info.dwEndTime -= call.now;
    return list;
}

void tellSlots(Call& call) {
    Business_SciTech_Response notice{.bCommand = SCI_TECH_NOTIFY};
    notice.stResponseParam.stNotify = told(call);
    call.tell(notice);
}

void fetch(Call& call, const Business_SciTech_Request&, Business_SciTech_Response& response) {
    response.stResponseParam.stFetch = told(call);
}

// Pays for research. With `withGold`, gold replaces missing notes.
uint16_t pay(Call& call, const tagSciTech_Client& technology, bool withGold) {
    Belongings belongings(call);
    std::map<int, int> costs;
    // The position in aiMaterial gives the note: the first number asks for 218001, the second for
    // 218002.
    for (int i = 0; i < static_cast<int>(std::size(technology.aiMaterial)); ++i) {
        const int note = firstNote + i, taken = std::min(technology.aiMaterial[i], belongings.count(note));
        const tagGemPrice_Client* const price = server::tables().notes.getGemPriceCfgByID(note);
        costs[note] = taken;
        // With 10 notes needed, 6 owned and a price of 5, this takes the 6 and adds 4 * 5 = 20
        // gold.
        costs[server::gold] += (technology.aiMaterial[i] - taken) * (price ? price->iPrice : 0);
        if (taken < technology.aiMaterial[i] && !withGold) return refused;
    }
    // Nothing has been taken up to here, so a payment that fails leaves the belongings as they
    // were.
    if (belongings.count(server::gold) < costs[server::gold]) return tooLittleGold;
    for (const auto& [id, count] : costs) belongings.add(id, -count);
    belongings.tellChanges();
    return 0;
}

void begin(Call& call, const Business_SciTech_Request& request, Business_SciTech_Response& response) {
    const SciTechInfo& wish = request.stRequestParam.stResearch;
    const tagSciTech_Client* const row = rowOf(wish.iId);
    // Comes before the check for a taken slot, so that research just finished no longer blocks its
    // slot or its subject.
    SciTechSys& all = researchOf(call);
    const bool isTaken = std::ranges::any_of(
        std::span(all.astInfoList, static_cast<size_t>(all.nNumber)),
        [&wish](const SciTechInfo& info) { return info.bGridIndex == wish.bGridIndex || info.iId == wish.iId; });
    // Stands as the answer if the next line returns; pay replaces it otherwise.
    response.wResult = refused;
    // Slots run from 0 to 2 and none is used twice, which keeps the list at three entries or
    // fewer.
    if (!row || isTaken || wish.bGridIndex >= slots) return;
    // In a request the field for the end time is a switch: 1 lets gold replace missing notes.
    response.wResult = pay(call, *row, wish.dwEndTime == 1);
    if (response.wResult) return;
    const int seconds = row->iHours * secondsAnHour;
    all.astInfoList[all.nNumber++] = {.bGridIndex = wish.bGridIndex,
                                      .iId = wish.iId,
                                      .dwEndTime = call.now + static_cast<uint32_t>(server::shortened(seconds))};
    tellSlots(call);
    // The later notice goes through researchOf too, which pays out what is over by then.
    call.later(seconds, tellSlots);
}

const Answer answers[] = {{SCI_TECH_FETCH, fetch}, {SCI_TECH_RESEARCH, begin}};

}  // namespace server::study

// Settles what is over, then sets a notice for the end of each research still running.
void server::endResearch(Call& call) {
    const SciTechSys& all = study::researchOf(call);
    for (const SciTechInfo& info : std::span(all.astInfoList, static_cast<size_t>(all.nNumber)))
        call.later(static_cast<int>(secondsUntil(info.dwEndTime, call.now)), study::tellSlots);
}
