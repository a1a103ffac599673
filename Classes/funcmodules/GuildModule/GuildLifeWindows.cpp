// The part of `GuildMgr` that keeps the windows about life in the guild's scene.

#include "Classes/funcmodules/ChatModule/ChatMgr.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/GuildModule/UI/GuildChatLayer.h"
#include "Classes/funcmodules/GuildModule/UI/inside/GuildScreenEffect.h"
#include "Classes/funcmodules/GuildModule/UI/inside/interactive/GuildFlowerDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/interactive/GuildSpeActionNoticeDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/notice/GuildNoticeDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/tree/GuildTreeDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/tree/GuildTreeLists.h"
#include "Classes/funcmodules/GuildModule/UI/inside/tree/GuildTreeWaterDialog.h"
#include "Classes/funcmodules/GuildModule/UI/inside/tree/RedPackageDialogs.h"
#include "engine/core/Singleton.h"

namespace {

// Each is made when it is first needed, and kept.
template <class Window>
Window* window() {
    // Each type of window gets a static of its own, so two types never share a reference. The
    // reference is allocated and not deleted, so no destructor runs for it when the program ends.
    // Nothing here empties it either: unlike the windows for leading a guild, these stay through a
    // change of account.
    static engine::Ref<Window>& kept = *new engine::Ref<Window>;
    return madeOnce(kept);
}

}  // namespace

void GuildMgr::showGuildFlowerDialog(bool show, uint64_t uid) {
    // The receiver is set before the window shows, and hiding leaves the last one in place. The
    // next opening replaces it, also with 0.
    if (show) window<GuildFlowerDialog>()->SetIsSendSignal(uid);
    window<GuildFlowerDialog>()->show(show);
}
void GuildMgr::ShowGuildFlowerAnimationDialog(bool show) {
    window<GuildFlowerAnimationDialog>()->Show(show);
}
void GuildMgr::showGuildNoticeDialog(bool show) {
    window<GuildNoticeDialog>()->show(show);
}
void GuildMgr::showGuildSpeActionDialog(bool show, std::string_view text) {
    window<GuildSpeActionNoticeDialog>()->showDialog(show, text);
}
void GuildMgr::ShowGuildChatLayer(bool show) {
    window<GuildChatLayer>()->show(show);
}
void GuildMgr::ShowGuildTreeDialog(bool show) {
    window<GuildTreeDialog>()->show(show);
}
void GuildMgr::ShowGuildTreeWaterDialog(bool show) {
    window<GuildTreeWaterDialog>()->show(show);
}
void GuildMgr::ShowGuildNotesDialog(bool show) {
    window<GuildTreeNotesDialog>()->show(show);
}
void GuildMgr::ShowGuildHongbaoDialog(bool show) {
    window<GuildHongBaoDialog>()->show(show);
}
void GuildMgr::ShowGuildGoldAnimationEffect(bool show) {
    window<GuildGoldAnimationEffect>()->Show(show);
}
// This window and the one for losing have no `show` argument: from here they can be opened but not
// closed.
void GuildMgr::ShowGuildGetHongbaoWinDialog(int itemType, int value) {
    window<RedPackageWinDialog>()->showDialog(itemType, value);
}
void GuildMgr::ShowGuildGetHongbaoLostDialog() {
    window<RedPackageLostDialog>()->show(true);
}

// The chat module is told in any case, the guild's own chat layer only while it is showing.
// `olderCame` goes to both unchanged.
void GuildMgr::showBoardAnew(bool olderCame) {
    chat()->GuildUpdateChatList(olderCame);
    if (auto* board = window<GuildChatLayer>(); board->isShowing()) board->UpdateChatList(olderCame);
}

// --- Updating windows that are open.

void GuildMgr::showFlowersAnew() {
    // Asking whether the window is showing needs the window, so this makes it if it doesn't exist
    // yet. The same holds for the functions below.
    if (auto* flowers = window<GuildFlowerDialog>(); flowers->isShowing()) flowers->RefreshDialog();
}
void GuildMgr::showGifts(const PelkoProtocol::NoticeMsgGuild& gifts) {
    // Gifts that come while the window is hidden are not handed to it, and nothing here keeps them
    // for later.
    if (auto* notice = window<GuildNoticeDialog>(); notice->isShowing()) notice->SetNoticeData(gifts);
}
// Reads from the window whether it is open or not, and makes it if need be. Pairs keep the
// window's order, id first, then count; without rewards the result is empty.
std::vector<std::pair<int, int>> GuildMgr::getGiftRewards() const {
    std::vector<std::pair<int, int>> rewards;
    for (const auto& reward : window<GuildNoticeDialog>()->GetGuildNoticeRewardData())
        rewards.emplace_back(reward.iGiftId, reward.iGiftCount);
    return rewards;
}
void GuildMgr::showTreeAnew() {
    // The window gets the address of the tree kept in `packets_`, so the new state has to be
    // stored there before this is called.
    if (auto* tree = window<GuildTreeDialog>(); tree->isShowing())
        tree->UpdateGuildTreeDialog(&packets_.getTree());
    // Tested apart from the tree, since the notes can be open with or without it.
    if (auto* notes = window<GuildTreeNotesDialog>(); notes->isShowing()) notes->showNotes();
}
