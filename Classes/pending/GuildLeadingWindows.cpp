// The part of `GuildMgr` that keeps the windows for finding, founding and leading guilds.

#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/GuildDialog.h"
#include "Classes/pending/NotBuiltYet.h"

using PelkoProtocol::GuildDetailInfo;

// Both flags are ignored, so closing reaches notBuiltYet just as opening does.
void GuildMgr::showGuildDialog(bool, bool) {
    notBuiltYet("GuildMgr::showGuildDialog");
}
// The window is null, so callers must test it before asking for getEnterBtnPos.
GuildDialog* GuildMgr::getGuildDialogForGuide() {
    return nullptr;
}
engine::Point GuildDialog::getEnterBtnPos() {
    return {};
}
// Unlike showGuildDialog, this and the next few methods return without a call to notBuiltYet.
void GuildMgr::showGuildSearchDialog(bool, bool) {}
void GuildMgr::showGuildRankDialog(bool) {}
void GuildMgr::showGuildCreateDialog(bool) {}
void GuildMgr::UpdateCreateCity() {}
void GuildMgr::showGuildMessageDialog(bool, int, int, std::string_view) {}
// The guild's details are passed by pointer but are neither read nor kept.
void GuildMgr::showGuildPasswordDialog(GuildPswType, int, const GuildDetailInfo*, uint64_t) {
    notBuiltYet("GuildMgr::showGuildPasswordDialog");
}
void GuildMgr::showGuildApplyDialog(bool) {
    notBuiltYet("GuildMgr::showGuildApplyDialog");
}
void GuildMgr::showGuildInfoDialog(bool, bool) {
    notBuiltYet("GuildMgr::showGuildInfoDialog");
}
// The texts are views that are not stored, so they need to live only as long as the call.
void GuildMgr::showGuildEditInfoDialog(bool, std::string_view, int, std::string_view) {}
void GuildMgr::showGuildMemberDialog(bool, GuildMemberType) {}
void GuildMgr::showGuildMemberTipLayer(bool, engine::Point) {}
void GuildMgr::showGuildNormalMemTipLayer(bool, engine::Point) {}
void GuildMgr::showGuildVisitorTipLayer(bool, engine::Point) {}
void GuildMgr::ShowGuildTitleDialog(bool) {}
void GuildMgr::ShowGuildTtileEditDialog(bool) {}

// Closing may be called at any time and in any order, as the close methods depend on no state.
void GuildMgr::closeCreateDialog() {}
void GuildMgr::closeEditDialog() {}
void GuildMgr::closeTitleEditDialog() {}
void GuildMgr::closeTitleDialog() {}
// The Anew methods take no data and return none; calling them with no window open changes nothing.
void GuildMgr::showGuildsAnew() {}
void GuildMgr::showMembersAnew() {}
void GuildMgr::showApplicantsAnew() {}
void GuildMgr::showTitlesAnew() {}
void GuildMgr::showSearchAnew() {}
void GuildMgr::showRankAnew(PelkoProtocol::GUILD_RANK_TYPE) {}
void GuildMgr::ClearSearchData() {}
// A constant, so code that asks takes the path for a player who is not choosing a guild.
bool GuildMgr::isChoosingGuild() const {
    return false;
}
