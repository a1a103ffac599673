/*
 * Sets up the guild module, resets it and answers questions about leaders and titles. `Init`
 * subscribes to collected materials and to the new day; `ResetModuleData` returns the module to a
 * state without an account. The questions are answered from `data_`, which the handlers of the
 * server's answers fill, so they are as recent as the last answer.
 */
#include "Classes/funcmodules/GuildModule/GuildMgr.h"

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/GuildModule/GuildHandler.h"
#include "Classes/funcmodules/MainUIModule/GuildMainUI.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/GuildConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"

GuildMgr* GuildMgr::GetInstance() {
    return singleton<GuildMgr>();
}
GuildMgr::GuildMgr() = default;
GuildMgr::~GuildMgr() = default;

bool GuildMgr::Init() {
    // The guild has counts of the day, too. How many flowers he may give comes only with the scene.
    const auto dayBegan = [this](engine::Object*) {
        const Asked::Quietly quietly;
        // Without a guild there is nothing to fetch.
        if (data_.myGuildId()) fetchMyGuild();
        // Entering again fetches the scene's counts. A member sends 0, a guest the password he
        // came in with: with `code_` 1234, a guest sends 1234.
        if (isInGuildScene()) SendEnterGuildCSReq(data_.shownGuildId(), IsGuildMember() ? 0 : code_);
    };
    EventDispacher::getInstance()->addEvent(this, &GuildMgr::gotMaterial, "dropMaterial");
    EventDispacher::getInstance()->addEvent(this, dayBegan, "newDay");
    return IModuleMgr::Init();
}

// Forgets all that belongs to the account, and the guild on screen as well.
bool GuildMgr::ResetModuleData() {
    forgetLeadingWindows();
    forgetMyGuild();
    data_ = {};
    packets_ = {};
    selectedMember_ = 0;
    goesHome_ = true;
    tellsOfTask_ = false;
    showMainUI(false);
    return true;
}

void GuildMgr::ClearTmpGuildData() {
    data_.LeaveGuild();
    tellsOfTask_ = false;
}

bool GuildMgr::IsGuildCreater(uint64_t uid) const {
    return data_.GetCurrentDetailInfo().stGuildInfo.ullCreateUid == uid;
}
bool GuildMgr::IsGuildCreater() const {
    return IsGuildCreater(UserData::g_UserId);
}
bool GuildMgr::IsGuildViceMaster() const {
    return IsGuildViceMaster(UserData::g_UserId);
}

std::string GuildMgr::getSelfTitleName(int index) const {
    const PelkoProtocol::GuildTitleInfo& titles = data_.getGuildTitleInfo();
    // An index outside the set gives "": with 5 titles, 0 to 4 are valid.
    return index >= 0 && index < titles.bTitleCount ? titles.astGuildTitleOneInfo[index].szTitleName : "";
}

std::string GuildMgr::titleInBrackets(int index) const {
    std::string title;
    // An id other than 0 means a ready-made set from the tables, 0 the guild's own names. A
    // missing row or an index out of range leaves the title empty.
    if (const int set = data_.GetGuildTitleID()) {
        const auto* const titles = config<GuildConfigData>().getGuildTitleByID(set);
        if (titles && index >= 0 && index < titles->bTitleNum) title = titles->aszTitle[index];
    } else {
        title = getSelfTitleName(index);
    }
    // An empty title stays empty, so that no bare "[]" appears; "Elder" becomes "[Elder]".
    return title.empty() ? title : "[" + title + "]";
}
