#pragma once

#include "data/ServerConfig.h"

// Loads the game's tables and the server settings. Main thread only.
class ConfigMgr {
public:
    static ConfigMgr* GetInstance();

    // Texts, error messages and discount tasks: what the start-up needs before the resource check.
    int LoadErrorConfig();
    // Everything. -1 at the first table that fails: it and those after it keep their old rows.
    int LoadConfig();
    // Whether everything was loaded once.
    bool HasInit() const { return hasInit_; }
    // Gives guests their own quests. Called once a guest has signed in.
    void InitGuestModeConfigs();

    void GenerateServerConfig() { serverConfig_ = readServerConfig(); }
    const ServerConfig* GetServerConfig() const { return &serverConfig_; }

private:
    ServerConfig serverConfig_;
    bool hasInit_ = false;
};

// The one object of a table class, as in config<DescriptionConfigData>().getStringByStringID(20). What its lookups
// return holds until the next load; before the first one they find nothing.
template <class Table>
Table& config() {
    static Table table;
    return table;
}
