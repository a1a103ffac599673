// The part of `GuildMgr` that keeps the windows for the guild's tasks.

#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/pending/NotBuiltYet.h"

// The first flag is ignored, so a call that hides the window reaches notBuiltYet too.
void GuildMgr::ShowGuildTaskDialog(bool, int) {
    notBuiltYet("GuildMgr::ShowGuildTaskDialog");
}
// The answer is -1 whatever task was shown last, so a comparison with a task id of 0 or more never
// matches.
int GuildMgr::getCurrentTaskID() const {
    return -1;
}
// Also -1, a value below a limit of 0; callers must not use it as a count.
int GuildMgr::getPersonAwardLimit() const {
    return -1;
}
void GuildMgr::SetGuildTaskDialogData(const PelkoProtocol::GuildTaskOneInfo&) {}
void GuildMgr::submitTaskMaterail(int) {}
void GuildMgr::ShowGuildMemberTaskInfoDialog(bool) {}
void GuildMgr::SetGuildMemberInfoTaskID(int) {}
void GuildMgr::ShowGuildTaskAllAwardDialog(bool, int) {}
void GuildMgr::ShowGuildMaterialNumSelectDialog(const PelkoProtocol::AcceInfo&, int) {}
void GuildMgr::ShowGuildRewardTaskNumSelectDialog(const PelkoProtocol::AcceInfo&, int) {}
// The task is passed by reference and not kept, so the caller may drop it after the call.
void GuildMgr::showGuildRewardTaskDialog(const PelkoProtocol::GuildOfferTaskOneInfo&) {
    notBuiltYet("GuildMgr::showGuildRewardTaskDialog");
}
void GuildMgr::showRewardTaskPublishDialog(int) {
    notBuiltYet("GuildMgr::showRewardTaskPublishDialog");
}
void GuildMgr::showRewardTaskInfoDialog(const std::vector<notesInfo>&) {}

// These methods take news of changed tasks and packets but store none of it.
void GuildMgr::showTaskAnew(int) {}
void GuildMgr::showTaskMembersAnew() {}
void GuildMgr::showRewardTaskProgress(const PelkoProtocol::OfferTaskSubmitGuildCSRsp&) {}
void GuildMgr::showRewardTaskPosted() {}
void GuildMgr::showPacketsAnew() {}
