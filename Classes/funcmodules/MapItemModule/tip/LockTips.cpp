#include "Classes/funcmodules/MapItemModule/tip/LockTips.h"

#include "Classes/funcmodules/MapBlockModule/MapBlockMgr.h"
#include "Classes/funcmodules/SailModule/SailMgr.h"
#include "Classes/innergame/mall/DataModule/MallDataMgr.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/MallConfigData.h"
#include "data/tables/SailConfigData.h"
#include "engine/core/Singleton.h"

namespace {

enum {  // numbers of texts
    discoverFirst = 264,
    portIsMissing = 495,
    neededLand = 672,
    oneBeforeIsMissing = 920,
    notOpenHere = 1267,
};

bool isLandTooNarrow(int width) {
    return MapBlockMgr::GetInstance()->getBlockSize().width < static_cast<float>(width);
}

void addLine(std::string& text, const std::string& line) {
    if (!text.empty()) text += "\n";
    text += line;
}

}  // namespace

bool isLevelTooLow(int level) {
    return DataManager::getInstance()->getUserData()->getCurLevel() < level;
}

std::string whyLocked(int level) {
    if (!isAtHome()) return gameText(notOpenHere);
    return isLevelTooLow(level) ? gameText(texts::placeOpensAtLevel, {level}) : gameText(oneBeforeIsMissing);
}

std::string missingForMall(const tagMall_Client& mall) {
    std::string lines;
    if (isLevelTooLow(mall.bNeedLevel)) addLine(lines, gameText(texts::mallOpensAtLevel, {mall.bNeedLevel}));
    if (malls()->getMallData()->getMyMallLevel() < mall.bNeedMallLevel)
        addLine(lines, gameText(texts::neededMallLevel, {mall.bNeedMallLevel}));
    if (isLandTooNarrow(mall.dwNeedMapSize))
        addLine(lines, gameText(texts::neededTownWidth, {mall.dwNeedMapSize}));
    return lines;
}

std::string missingForShowroom() {
    const int level = gameParameter(parameters::showroomLevel), side = gameParameter(parameters::showroomTownSize);
    std::string lines;
    if (isLevelTooLow(level)) addLine(lines, gameText(texts::placeOpensAtLevel, {level}));
    if (isLandTooNarrow(side)) addLine(lines, gameText(neededLand, {side, side}));
    return lines;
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
        if (toDiscover && !sail()->isMapPointOpen(place))
            addLine(info, gameText(discoverFirst, {toDiscover->szName}));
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
        } else if (isLandTooNarrow(row->iNeedBlock)) {
            info = gameText(texts::neededTownWidth, {row->iNeedBlock});
        } else {
            const bool hasPort = sail()->getSailData()->getAllPortsData().size() >= berth;
            info = gameText(hasPort ? oneBeforeIsMissing : portIsMissing);
        }
    }
    show(gameText(texts::berthName), info);
}
