#include "Classes/funcmodules/MapItemModule/tip/LockTips.h"

#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Singleton.h"

namespace {

enum {  // numbers of texts
    discoverFirst = 264,
    portIsMissing = 495,
    oneBeforeIsMissing = 920,
    freeForFriends = 1266,
    notOpenHere = 1267,
};

}  // namespace

bool isLevelTooLow(int level) {
    return DataManager::getInstance()->getUserData()->getCurLevel() < level;
}

std::string whyLocked(int level) {
    if (!isAtHome()) return gameText(notOpenHere);
    return isLevelTooLow(level) ? gameText(texts::placeOpensAtLevel, {level}) : gameText(oneBeforeIsMissing);
}

std::string isFreeForFriends() {
    return gameText(freeForFriends);
}

PortItemTxtTip* PortItemTxtTip::getInstance() {
    return singleton<PortItemTxtTip>(&PortItemTxtTip::init);
}

void PortItemTxtTip::show(uint32_t portId) {
    if (!isAtHome()) return show(gameText(texts::portName), gameText(notOpenHere));
    const auto& ships = config<SailConfigData>();
    std::string info;
    if (const auto* row = ships.getPortConfigByID(portId)) {
        if (isLevelTooLow(row->wNeedLevel)) info = gameText(texts::placeOpensAtLevel, {row->wNeedLevel});
        const int place = row->iMapPointID;
        const auto* toDiscover =
            place > 0 ? ships.getExplorePointConfigByID(static_cast<uint32_t>(place)) : nullptr;
        if (toDiscover && !sail()->isMapPointOpen(place)) {
            if (!info.empty()) info += "\n";
            info += gameText(discoverFirst, {toDiscover->szName});
        }
        if (info.empty()) info = gameText(oneBeforeIsMissing);
    }
    show(gameText(texts::portName), info);
}

MoorItemTxtTip* MoorItemTxtTip::getInstance() {
    return singleton<MoorItemTxtTip>(&MoorItemTxtTip::init);
}

void MoorItemTxtTip::show(uint32_t berth) {
    std::string info;
    if (!isAtHome()) {
        info = gameText(notOpenHere);
    } else if (const auto* row = config<SailConfigData>().getSailSeaPortConfigByID(static_cast<int>(berth))) {
        if (isLevelTooLow(row->wNeedLevel)) {
            info = gameText(texts::placeOpensAtLevel, {row->wNeedLevel});
        } else if (static_cast<float>(row->iNeedBlock) > MapBlockMgr::GetInstance()->getBlockSize().width) {
            info = gameText(texts::neededTownWidth, {row->iNeedBlock});
        } else {
            const bool hasPort = sail()->getSailData()->getAllPortsData().size() >= berth;
            info = gameText(hasPort ? oneBeforeIsMissing : portIsMissing);
        }
    }
    show(gameText(texts::berthName), info);
}
