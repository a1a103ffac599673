/*
 * Checks whether the player's level opens a function, and formats durations as text.
 */
#include "Classes/framework/util/PelkoUtil.h"

#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/DescriptionConfigData.h"
#include "engine/core/Format.h"

// Not a silent query: below the required level it also shows a message box naming that level.
// Reaching the level exactly is enough.
bool PelkoUtil::FunctionByOpenLevel(int level) {
    if (DataManager::getInstance()->getUserData()->getCurLevel() >= level) return true;
    const char* text = config<DescriptionConfigData>().getStringByStringID(62);
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog(engine::formatText(text, {level}));
    return false;
}
std::string PelkoUtil::toDayHHMMSSInChinese(int64_t seconds, int) {
    return toHHMMSS(seconds);
}
std::string PelkoUtil::toHHMMSS(int64_t seconds) {
    if (seconds < 0) return "";
    // Hours are not cut at a day: 3725 gives 01:02:05 and 90000 gives 25:00:00. Negative input
    // returned an empty string above.
    return engine::formatText("%02d:%02d:%02d", {seconds / 3600, seconds / 60 % 60, seconds % 60});
}
