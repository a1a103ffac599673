#pragma once

// The guild's window of its important guests, as soon as it is there.
#if __has_include("Classes/funcmodules/GuildModule/UI/inside/guildBoss/GuildBossDialog.h")
#include "Classes/funcmodules/GuildModule/UI/inside/guildBoss/GuildBossDialog.h"
#else
#include "Classes/pending/NotBuiltYet.h"

class GuildBossDialog : public engine::Object {
public:
    bool isShowing() const { return false; }
    void setChallengeInfo(bool, int) {}
    void setData(const std::map<int, PelkoProtocol::GuildBoss>*) {}
    void changeMallID(int) {}
    void show(bool) { notBuiltYet("GuildBossDialog"); }
};
#endif
