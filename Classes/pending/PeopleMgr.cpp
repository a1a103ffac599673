/*
 * Hands out the shared manager for people in the town. Creating or removing them and handling
 * hearts have no effect through it.
 */
#include "Classes/funcmodules/MapItemModule/PeopleMgr.h"

#include "Classes/framework/Singleton.h"

PeopleMgr* PeopleMgr::getInstance() {
    return singleton<PeopleMgr>();
}
void PeopleMgr::setPlayerActive(bool) {}
void PeopleMgr::createNPC(const PelkoProtocol::NPCInfo&, bool, engine::Point, bool) {}
void PeopleMgr::removeNPC(int) {}
void PeopleMgr::removePeople() {}
void PeopleMgr::updateHeartCollection() {}
void PeopleMgr::prossHeartOperation(uint64_t, int, const PelkoProtocol::ItemList&) {}
