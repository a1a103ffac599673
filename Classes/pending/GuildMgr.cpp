/*
 * Answers who the player is in relation to a guild, from the data kept in data_. Two guilds matter
 * there: the player's own and the current one, which may differ during a visit. Requests and
 * windows go to notBuiltYet or do nothing. Positions on the guild's main screen are asked of
 * getMainUI, with a default point when there is none.
 */
#include "Classes/funcmodules/GuildModule/GuildMgr.h"

#include "Classes/framework/Singleton.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/GuildModule/UI/GuildDialog.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "Classes/pending/NotBuiltYet.h"

GuildMgr* GuildMgr::GetInstance() {
    return singleton<GuildMgr>();
}
bool GuildMgr::ResetModuleData() {
    // Replaces all guild data at once, so references taken from data_ earlier show the fresh
    // contents afterwards.
    data_ = {};
    return true;
}
void GuildMgr::SendSubmitGuildOfferTask(int, int, int) {}
void GuildMgr::submitTaskMaterail(int) {}
void GuildMgr::SendHongbaoRecv() {}
void GuildMgr::ShowGuildTreeDialog(bool) {}
// A guild uid of 0 stands for having no guild.
bool GuildMgr::IsInGuild() const {
    return data_.GetMyGuildDetailInfo().stGuildInfo.ullGuildUid != 0;
}
// True when the player's own guild is the current one: own 7 and current 7 match, own 7 and
// current 9 do not. Two zeros are equal as well, so ask IsInGuild whether there is a guild at all.
bool GuildMgr::IsGuildMember() const {
    return data_.GetMyGuildDetailInfo().stGuildInfo.ullGuildUid ==
           data_.GetCurrentDetailInfo().stGuildInfo.ullGuildUid;
}
// Asks about the current guild, not the player's own, so during a visit it tells who created the
// visited one.
bool GuildMgr::IsGuildCreater(uint64_t uid) const {
    return data_.GetCurrentDetailInfo().stGuildInfo.ullCreateUid == uid;
}
bool GuildMgr::IsGuildViceMaster(uint64_t uid) const {
    return data_.GetCurViceMasterUid() == uid;
}
void GuildMgr::showGuildDialog(bool, bool) {
    notBuiltYet("GuildMgr::showGuildDialog");
}
void GuildMgr::showGuildNoticeDialog(bool) {
    notBuiltYet("GuildMgr::showGuildNoticeDialog");
}
void GuildMgr::showGuildFlowerDialog(bool, uint64_t) {
    notBuiltYet("GuildMgr::showGuildFlowerDialog");
}
void GuildMgr::showGuildApplyDialog(bool) {
    notBuiltYet("GuildMgr::showGuildApplyDialog");
}
void GuildMgr::showGuildInfoDialog(bool, bool) {
    notBuiltYet("GuildMgr::showGuildInfoDialog");
}
void GuildMgr::SendLeaveGuildCSReq(uint64_t, bool) {
    notBuiltYet("GuildMgr::SendLeaveGuildCSReq");
}
void GuildMgr::SendApplyJoinGuildCSReq(uint64_t) {
    notBuiltYet("GuildMgr::SendApplyJoinGuildCSReq");
}
void GuildMgr::SendChatGuildCSReq(uint64_t, std::string_view) {
    notBuiltYet("GuildMgr::SendChatGuildCSReq");
}
void GuildMgr::SendFetchTaskData() {
    notBuiltYet("GuildMgr::SendFetchTaskData");
}
void GuildMgr::SendHBHistoryReq() {
    notBuiltYet("GuildMgr::SendHBHistoryReq");
}
void GuildMgr::SendFetchGuildOfferTaskInfo() {
    notBuiltYet("GuildMgr::SendFetchGuildOfferTaskInfo");
}
void GuildMgr::ClearTmpGuildData() {}
GuildMainUI* GuildMgr::getMainUI() {
    return nullptr;
}
// Depends on the scene alone; it says nothing about membership, which IsGuildMember answers.
bool GuildMgr::isInGuildScene() const {
    return SceneMgr::GetInstance()->getCurrentType() == SCENE_GUILD;
}
engine::Point GuildMgr::GetBackHomeBtnPos() {
    // getMainUI may be null, as it is here, so it is tested before use and a default point takes
    // its place.
    return getMainUI() ? getMainUI()->GetBackHomeBtnPos() : engine::Point{};
}
engine::Point GuildMgr::GetMoneyUIBtnPosByType(int attribute) {
    return getMainUI() ? getMainUI()->GetBaseAttrBtnPosByType(attribute) : engine::Point{};
}
std::string GuildMgr::getSelfTitleName(int index) {
    const PelkoProtocol::GuildTitleInfo& titles = data_.getGuildTitleInfo();
    // Valid indexes run from 0 to bTitleCount - 1. With 3 titles, index 2 gives a name, while 3
    // and -1 give an empty text. The range is tested before the array is read, and the result is a
    // copy that stays valid when data_ changes.
    return index >= 0 && index < titles.bTitleCount ? titles.astGuildTitleOneInfo[index].szTitleName : "";
}
GuildDialog* GuildMgr::getGuildDialogForGuide() {
    return nullptr;
}
engine::Point GuildDialog::getEnterBtnPos() {
    return {};
}
void GuildMgr::UpdateCreateCity() {}
void GuildMgr::showGuildPasswordDialog(GuildPswType, int, const PelkoProtocol::GuildDetailInfo*, uint64_t) {
    notBuiltYet("GuildMgr::showGuildPasswordDialog");
}
void GuildMgr::SendEnterGuildCSReq(uint64_t, int) {
    notBuiltYet("GuildMgr::SendEnterGuildCSReq");
}
void GuildMgr::setVoiceTmpData(bool) {}
