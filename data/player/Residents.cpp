/*
 * Keeps two lists of residents, the player's own and those of the town on screen, and holds back
 * those activated before the first list arrives. initNPCInfo replaces the shown list and, if it is
 * the player's, the own one too. Later changes to own residents go through changeOwn, which keeps
 * both copies alike.
 */
#include "data/player/Residents.h"

#include <algorithm>
#include <numeric>

#include "data/ConfigMgr.h"
#include "data/FromGame.h"
#include "data/tables/NPCConfigData.h"

using PelkoProtocol::NPCInfo;

namespace {

constexpr uint16_t mostHearts = 3;

auto find(auto& npcs, int id) {
    return std::ranges::find(npcs, id, &NPCInfo::iNPCID);
}

void add(std::vector<NPCInfo>& npcs, const NPCInfo& npc) {
    if (find(npcs, npc.iNPCID) == npcs.end()) npcs.push_back(npc);
}

}  // namespace

void Residents::initNPCInfo(const PelkoProtocol::NPCList& list, bool areOwn) {
    shown_.assign(list.astNPCInfo, list.astNPCInfo + list.bNumber);
    // The server's entry wins: one held back is added only if its id isn't in the list yet. This
    // comes before the sort, so that those added are ordered as well.
    for (const NPCInfo& npc : early_) add(shown_, npc);
    early_.clear();
    std::ranges::stable_sort(shown_, {}, &NPCInfo::wCltLoveTimes);
    // The first list counts as the player's own, whatever areOwn says.
    showsOwn_ = areOwn || !hasList_;
    if (showsOwn_) own_ = shown_;
    hasList_ = true;
}

template <class Change>
void Residents::changeOwn(Change&& change) {
    change(own_);
    if (showsOwn_) change(shown_);
}

void Residents::activeNpcByID(int id) {
    if (!config<NPCConfigData>().getNpcConfigById(id)) return;
    NPCInfo npc;
    npc.iNPCID = id;
    npc.bShowFlag = 1;
    // Before the first list, own_ would be overwritten by initNPCInfo, so the resident waits in
    // early_.
    if (!hasList_) return add(early_, npc);
    changeOwn([&npc](auto& npcs) { add(npcs, npc); });
}

void Residents::resetNPCHeartInfo(int id, bool raise) {
    // Changes the shown copy alone; own_ keeps its hearts. Raising turns 2 into 3 and leaves 3 as
    // it is.
    const auto npc = find(shown_, id);
    if (npc == shown_.end()) return;
    uint16_t& hearts = npc->wCltLoveTimes;
    if (!raise) {
        hearts = 0;
    } else if (hearts < mostHearts) {
        ++hearts;
    }
}

void Residents::setNPCVisibleById(int id, bool visible) {
    changeOwn([=](auto& npcs) {
        if (const auto npc = find(npcs, id); npc != npcs.end()) npc->bShowFlag = visible;
    });
}

bool Residents::haveThisNPC(int id) const {
    // Residents still waiting in early_ don't count.
    return find(own_, id) != own_.end();
}

int Residents::getMyHeartInfoCount() const {
    return std::accumulate(shown_.begin(), shown_.end(), 0,
                           [](int sum, const NPCInfo& npc) { return sum + npc.wCltLoveTimes; });
}

bool Residents::CheckNpcInPort(int id) const {
    return fromGame.isCrewOfPort(id);
}

bool Residents::CheckNpcInMoor(int id) const {
    return fromGame.isCrewOfMooredShip(id);
}

bool Residents::CheckNpcInTour(int id) const {
    return fromGame.isCrewOfTour(id);
}
