/*
 * Hands out the share manager, whose calls share nothing: two of them pass their names to
 * notBuiltYet and the rest return at once.
 */
#include "Classes/funcmodules/ShareModule/ShareMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/pending/NotBuiltYet.h"

ShareMgr* ShareMgr::GetInstance() {
    return singleton<ShareMgr>();
}
bool ShareMgr::ResetModuleData() {
    return true;
}
// Returns null instead of a picture. The share methods here take no notice of their texture, so
// the null may be passed on to them.
engine::RenderTexture* ShareMgr::DrawScreen() {
    return nullptr;
}
void ShareMgr::ShareToOneFriend(int, uint64_t, engine::RenderTexture*, std::string_view) {}
void ShareMgr::ShareToFriendCircle(int, engine::RenderTexture*, std::string_view) {
    notBuiltYet("ShareMgr::ShareToFriendCircle");
}
void ShareMgr::setShareSuccess(bool) {}
void ShareMgr::ShareToOneFriendDiamond(uint64_t) {}
void ShareMgr::SendShareToOneFriend(int, uint64_t, int, std::string_view) {
    notBuiltYet("ShareMgr::SendShareToOneFriend");
}
