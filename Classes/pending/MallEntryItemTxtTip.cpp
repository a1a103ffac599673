/*
 * Writes a mall's text to the log.
 */
#include "Classes/funcmodules/MapItemModule/MallEntryItemTxtTip.h"

#include "Classes/framework/Singleton.h"
#include "engine/core/Log.h"

MallEntryItemTxtTip* MallEntryItemTxtTip::getInstance() {
    return singleton<MallEntryItemTxtTip>();
}
void MallEntryItemTxtTip::show(int mallId, std::string_view text) {
    // A string_view need not end in a zero, which %s requires, hence the temporary string; it
    // lives until the call ends.
    engine::log("Mall %d: %s", mallId, std::string(text).c_str());
}
void MallEntryItemTxtTip::setPositionByReferNode(engine::Node*) {}
