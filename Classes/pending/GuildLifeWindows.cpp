// The part of `GuildMgr` that keeps the windows about life in the guild's scene.

#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/pending/NotBuiltYet.h"

// The flag and the id are ignored, so hiding the window is reported to notBuiltYet too.
void GuildMgr::showGuildFlowerDialog(bool, uint64_t) {
    notBuiltYet("GuildMgr::showGuildFlowerDialog");
}
void GuildMgr::ShowGuildFlowerAnimationDialog(bool) {}
void GuildMgr::showGuildNoticeDialog(bool) {
    notBuiltYet("GuildMgr::showGuildNoticeDialog");
}
// From here on the windows are silent: neither showing nor hiding them calls notBuiltYet.
void GuildMgr::showGuildSpeActionDialog(bool, std::string_view) {}
void GuildMgr::ShowGuildChatLayer(bool) {}
void GuildMgr::ShowGuildTreeDialog(bool) {}
void GuildMgr::ShowGuildTreeWaterDialog(bool) {}
void GuildMgr::ShowGuildNotesDialog(bool) {}
void GuildMgr::ShowGuildHongbaoDialog(bool) {}
void GuildMgr::ShowGuildGoldAnimationEffect(bool) {}
void GuildMgr::ShowGuildGetHongbaoWinDialog(int, int) {}
void GuildMgr::ShowGuildGetHongbaoLostDialog() {}

void GuildMgr::showFlowersAnew() {}
void GuildMgr::showGifts(const PelkoProtocol::NoticeMsgGuild&) {}
// An empty list, so a loop over the rewards runs zero times; callers must not read a first entry
// without testing.
std::vector<std::pair<int, int>> GuildMgr::getGiftRewards() const {
    return {};
}
void GuildMgr::showTreeAnew() {}
