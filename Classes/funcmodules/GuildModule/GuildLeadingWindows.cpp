// The part of `GuildMgr` that keeps the windows for finding, founding and leading guilds.

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/GuildDialog.h"
#include "Classes/funcmodules/GuildModule/UI/GuildMessageDialog.h"
#include "Classes/funcmodules/GuildModule/UI/GuildPasswordDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/floatTip/GuildMemberMenus.h"
#include "Classes/funcmodules/GuildModule/UI/inside/information/GuildApplyDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/information/GuildEditDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/information/GuildInfoDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/information/GuildMemberDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/title/GuildTitleDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/title/GuildTitleEditDialog.h"
#include "Classes/funcmodules/GuildModule/UI/out/GuildCreateDialog.h"
#include "Classes/funcmodules/GuildModule/UI/out/GuildRankDialog.h"
#include "Classes/funcmodules/GuildModule/UI/out/GuildSearchDialog.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "engine/core/Singleton.h"

namespace {

// One strong reference for each window, all empty until its window is first shown. They sit in one
// struct so that assigning a fresh one lets go of them together; a window added here is forgotten
// at a change of account without further code.
struct Windows {
    engine::Ref<GuildDialog> home;
    engine::Ref<GuildSearchDialog> search;
    engine::Ref<GuildRankDialog> rank;
    engine::Ref<GuildCreateDialog> create;
    engine::Ref<GuildMessageDialog> message;
    engine::Ref<GuildPasswordDialog> password;
    engine::Ref<GuildApplyDialog> applicants;
    engine::Ref<GuildInfoDialog> info;
    engine::Ref<GuildEditDialog> edit;
    engine::Ref<GuildMemberDialog> members;
    engine::Ref<GuildTitleDialog> titles;
    engine::Ref<GuildTitleEditDialog> titleEdit;
    // Weak, so this entry doesn't keep a menu alive once its layer has let go of it. It therefore
    // has to be tested before use.
    engine::Weak<GuildTipLayer> menu;  // one at a time
};
// All functions below work on this one shared set, so a window made by one of them is found again
// by the others.
Windows& leadingWindows() {
    return *singleton<Windows>();
}

// Hides a window that is open and leaves one that is hidden or was never made alone. Closing
// through here therefore doesn't build a window just to hide it, as `madeOnce(...)->show(false)`
// would. The reference stays, and with it what the window holds.
template <class Dialog>
void close(const engine::Ref<Dialog>& dialog) {
    if (auto* const open = whileOpen(dialog)) open->show(false);
}

// Works for the three kinds of menu alike. The old menu goes first, whatever its kind, which keeps
// the rule of one at a time; with `show` false that is all that happens, so hiding one kind also
// closes either of the others.
template <class Menu>
void showMenu(bool show, engine::Point place, BaseLayer* layer) {
    guilds()->closeMemberMenu();
    if (!show) return;
    leadingWindows().menu = engine::make<Menu>(place);
    layer->addChild(leadingWindows().menu);
    DeafSpot::allUnderFinger();
}

}  // namespace

// Windows keep what was typed and searched for, which another account must not see.
void GuildMgr::forgetLeadingWindows() {
    // Has to come before the references are dropped: `menu` is the handle by which a menu is taken
    // off its layer, and once it is cleared the menu would stay there.
    closeMemberMenu();
    // The next call that needs one of these windows builds it anew through `madeOnce`.
    leadingWindows() = {};
}

// --- Finding and founding.

void GuildMgr::showGuildDialog(bool show, bool fetch) {
    // The window is made even when `show` is false, unlike in `showGuildSearchDialog`, which hides
    // through `close`.
    madeOnce(leadingWindows().home)->showDialog(show, fetch);
}
GuildDialog* GuildMgr::getGuildDialogForGuide() {
    return whileOpen(leadingWindows().home);
}
// The second argument isn't used. Whether the window has to search again is a mark on the window
// itself, set by `ClearSearchData`.
void GuildMgr::showGuildSearchDialog(bool show, bool) {
    if (show) madeOnce(leadingWindows().search)->show(true);
    if (!show) close(leadingWindows().search);
}
void GuildMgr::showGuildRankDialog(bool show) {
    madeOnce(leadingWindows().rank)->show(show);
}
void GuildMgr::showGuildCreateDialog(bool show) {
    madeOnce(leadingWindows().create)->show(show);
}
void GuildMgr::UpdateCreateCity() {
    // A hidden window isn't told, so a city picked while it is closed doesn't reach it from here.
    if (auto* const create = whileOpen(leadingWindows().create))
        create->UpdateCityInfo(profiles()->GetCurAreaID());
}

void GuildMgr::showGuildMessageDialog(bool show, int type, int mostLetters, std::string_view text) {
    // One window serves all kinds of message. Limit, text and type are therefore set at each call,
    // before it shows, or it would appear with what the previous caller left in it.
    GuildMessageDialog* const dialog = madeOnce(leadingWindows().message);
    dialog->setInputCount(mostLetters);
    dialog->setCurrentContent(text);
    dialog->setMessageType(type);
    dialog->show(show);
}
void GuildMgr::showGuildPasswordDialog(GuildPswType type, int password,
                                       const PelkoProtocol::GuildDetailInfo* guild, uint64_t guildId) {
    // The record may be null and counts for `PASSWORD_OF_LISTED_GUILD` alone. With that type and a
    // record of guild 12, 12 is passed on; with `PASSWORD_TO_SET`, or without a record, it is
    // `guildId`. The null test has to stay in front of the access below.
    const bool isListed = type == PASSWORD_OF_LISTED_GUILD && guild;
    madeOnce(leadingWindows().password)
        ->showDialog(type, password, isListed ? guild->stGuildInfo.ullGuildUid : guildId);
}

// --- The guild on screen.

void GuildMgr::showGuildApplyDialog(bool) {
    madeOnce(leadingWindows().applicants)->show(true);
}
void GuildMgr::showGuildInfoDialog(bool show, bool fetch) {
    madeOnce(leadingWindows().info)->show(show, fetch);
}
void GuildMgr::showGuildEditInfoDialog(bool show, std::string_view name, int city, std::string_view notice) {
    // Name, city and notice are handed over at each opening; with `show` false they are ignored.
    if (show) madeOnce(leadingWindows().edit)->showDialog(name, city, notice);
    if (!show) closeEditDialog();
}
void GuildMgr::showGuildMemberDialog(bool show, GuildMemberType type) {
    // The type is set first, so that the window opens with the right list. The same call makes
    // sure that the window exists, which is why the next line can use the reference untested.
    madeOnce(leadingWindows().members)->setCurrentType(type);
    leadingWindows().members->show(show);
}

// This menu goes on the dialog layer, while the two below go on the tip layer.
void GuildMgr::showGuildMemberTipLayer(bool show, engine::Point place) {
    showMenu<GuildMemberTipLayer>(show, place, layers()->getDialogLayer());
}
void GuildMgr::showGuildNormalMemTipLayer(bool show, engine::Point place) {
    showMenu<GuildNormalMemTipLayer>(show, place, layers()->getTipLayer());
}
void GuildMgr::showGuildVisitorTipLayer(bool show, engine::Point place) {
    showMenu<GuildVisitorLayer>(show, place, layers()->getTipLayer());
}
// May be called at any time: without a menu the test fails, and clearing the handle makes a second
// call do nothing.
void GuildMgr::closeMemberMenu() {
    if (leadingWindows().menu) leadingWindows().menu->removeFromParent();
    leadingWindows().menu = nullptr;
}

void GuildMgr::ShowGuildTitleDialog(bool show) {
    madeOnce(leadingWindows().titles)->show(show);
}
void GuildMgr::ShowGuildTtileEditDialog(bool show) {
    madeOnce(leadingWindows().titleEdit)->show(show);
}

// --- Updating and closing windows that are open.

void GuildMgr::closeCreateDialog() {
    close(leadingWindows().create);
}
void GuildMgr::closeEditDialog() {
    close(leadingWindows().edit);
}
void GuildMgr::closeTitleEditDialog() {
    close(leadingWindows().titleEdit);
}
void GuildMgr::closeTitleDialog() {
    close(leadingWindows().titles);
}
// To be called after the data has changed. The windows are handed no guild here, so what they
// should show must already be stored. Each is tested for itself, as several can be open together.
void GuildMgr::showGuildsAnew() {
    if (auto* const home = whileOpen(leadingWindows().home)) home->updateWithGuildData();
    auto* const info = whileOpen(leadingWindows().info);
    if (info && data_.shownGuildId()) info->updateWithGuildData();  // a login may have brought the player home
    // The lists offer no guild to apply to once the player is in one.
    showSearchAnew();
    for (const auto type : {PelkoProtocol::GUILD_RANK_ALL, PelkoProtocol::GUILD_RANK_CITY}) showRankAnew(type);
}
void GuildMgr::showMembersAnew() {
    if (auto* const members = whileOpen(leadingWindows().members)) members->update();
}
void GuildMgr::showApplicantsAnew() {
    // This window gets its list from here instead of being told just to update, so `data_` must
    // hold the new applicants first.
    if (auto* const applicants = whileOpen(leadingWindows().applicants))
        applicants->updateApply(data_.GetJoinGuildList());
}
void GuildMgr::showTitlesAnew() {
    if (auto* const titles = whileOpen(leadingWindows().titles)) titles->setData();
}
void GuildMgr::showSearchAnew() {
    if (auto* const search = whileOpen(leadingWindows().search)) search->updateSearchResult();
}
void GuildMgr::showRankAnew(PelkoProtocol::GUILD_RANK_TYPE type) {
    if (auto* const rank = whileOpen(leadingWindows().rank)) rank->UpdateRankData(type);
}
void GuildMgr::ClearSearchData() {
    data_.ClearSearchGuildList();
    // Tests whether the window exists, not whether it is open: a hidden one must get the mark too,
    // or it would open later expecting the results that have just been cleared.
    if (leadingWindows().search) leadingWindows().search->setNeedFecthData();
}
// `applied` asks this to decide whether the player should be told that his application was sent.
bool GuildMgr::isChoosingGuild() const {
    return whileOpen(leadingWindows().search) || whileOpen(leadingWindows().rank) ||
           whileOpen(leadingWindows().info);
}
