/*
 * Works out in words what keeps a player from building malls, the showroom, ports and berths. The
 * two mall functions share `linesForMall`, which lists either the needs in full or just the unmet
 * ones. The two tips look up a place's row, turn what is unmet into text and show it under the
 * place's name; without a row that text is empty.
 */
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
    berthsNeedPorts = 495,
    neededLand = 672,
    oneBeforeIsMissing = 920,
};

bool isLevelTooLow(int level) {
    return DataManager::getInstance()->getUserData()->getCurLevel() < level;
}

// A town exactly as wide as needed is wide enough: 40 passes for 40, and 39 doesn't.
bool isLandTooNarrow(int width) {
    return MapBlockMgr::GetInstance()->getBlockSize().width < static_cast<float>(width);
}

// The break goes before a line and not after it, so the text never ends with an empty line.
void addLine(std::string& text, const std::string& line) {
    if (!text.empty()) text += "\n";
    text += line;
}

// For a player of level 8 in a wide enough town, a mall that needs level 10 and no mall level
// gives two lines in full, level and width, but only the level line with `onlyMissing`.
std::string linesForMall(const tagMall_Client& mall, bool onlyMissing) {
    const bool lacksLevel = malls()->getMallData()->getMyMallLevel() < mall.bNeedMallLevel;
    std::string lines;
    if (!onlyMissing || isLevelTooLow(mall.bNeedLevel))
        addLine(lines, gameText(texts::mallOpensAtLevel, {mall.bNeedLevel}));
    if (mall.bNeedMallLevel && (!onlyMissing || lacksLevel))
        addLine(lines, gameText(texts::neededMallLevel, {mall.bNeedMallLevel}));
    if (!onlyMissing || isLandTooNarrow(mall.dwNeedMapSize))
        addLine(lines, gameText(texts::neededTownWidth, {mall.dwNeedMapSize}));
    return lines;
}

}  // namespace

std::string neededForMall(const tagMall_Client& mall) {
    return linesForMall(mall, false);
}

std::string missingForMall(const tagMall_Client& mall) {
    return linesForMall(mall, true);
}

std::string neededForShowroom() {
    const int level = gameParameter(parameters::showroomLevel), side = gameParameter(parameters::showroomTownSize);
    return gameText(texts::neededLevel, {level}) + "\n" + gameText(neededLand, {side, side});
}

PortItemTxtTip* PortItemTxtTip::getInstance() {
    return singleton<PortItemTxtTip>(&PortItemTxtTip::init);
}

void PortItemTxtTip::show(uint32_t portId) {
    const auto& ships = config<SailConfigData>();
    std::string info;
    if (const auto* row = ships.getPortConfigByID(portId)) {
        if (isLevelTooLow(row->wNeedLevel)) info = gameText(texts::neededLevel, {row->wNeedLevel});
        const int place = row->iMapPointID;
        // A place of 0 or less means that the port has nothing to discover first.
        const auto* toDiscover =
            place > 0 ? ships.getExplorePointConfigByID(static_cast<uint32_t>(place)) : nullptr;
        if (toDiscover && !sail()->isMapPointOpen(place))
            addLine(info, gameText(discoverFirst, {toDiscover->szName}));
        // With no unmet need found above, the text falls back on the one reason left, the missing
        // predecessor.
        if (info.empty()) info = gameText(oneBeforeIsMissing);
    }
    show(gameText(texts::portName), info);
    // Comes after `show`, so that the timer doesn't close the tip just brought up.
    stopTimer();
}

MoorItemTxtTip* MoorItemTxtTip::getInstance() {
    return singleton<MoorItemTxtTip>(&MoorItemTxtTip::init);
}

void MoorItemTxtTip::show(uint32_t berth) {
    std::string info;
    if (const auto* row = config<SailConfigData>().getSailSeaPortConfigByID(static_cast<int>(berth))) {
        // Only the first unmet need is told, level before land, unlike ports, whose needs are
        // listed together.
        if (isLevelTooLow(row->wNeedLevel)) {
            info = gameText(texts::neededLevel, {row->wNeedLevel});
        } else if (isLandTooNarrow(row->iNeedBlock)) {
            info = gameText(texts::neededTownWidth, {row->iNeedBlock});
        } else {
            info = gameText(berthsNeedPorts);
        }
    }
    show(gameText(texts::berthName), info);
    stopTimer();
}
