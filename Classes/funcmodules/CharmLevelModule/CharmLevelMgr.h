#pragma once

struct tagCharmLevel_Client;

class CharmLevelMgr {
public:
    static CharmLevelMgr* GetInstance();

    const tagCharmLevel_Client* getCharmLevelByLevel(int level);  // null for a level without a row
    void showCharmLevelEffectDialog();
};
