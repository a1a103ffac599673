#pragma once

struct tagCharmLevel_Client;

class CharmLevelMgr {
public:
    static CharmLevelMgr* GetInstance();

    const tagCharmLevel_Client* getCharmLevelByLevel(int level);  // null for a level without a row
    const tagCharmLevel_Client* getMyCurLevel();
    void showCharmLevelDialog(bool show, int level);  // the list of all, at that level
    void showCharmLevelEffectDialog();
};
