#pragma once

#include "engine/core/Object.h"

class CharmLevelDialog;
class CharmLevelEffectDialog;
struct tagCharmLevel_Client;

class CharmLevelMgr {
public:
    static CharmLevelMgr* GetInstance();
    CharmLevelMgr();
    ~CharmLevelMgr();

    const tagCharmLevel_Client* getCharmLevelByLevel(int level);  // null for a level without a row
    const tagCharmLevel_Client* getMyCurLevel();

    CharmLevelDialog* getCharmLevelDialog();
    void showCharmLevelDialog(bool show, int level);  // the list of all, at that level
    void showCharmLevelEffectDialog();

private:
    engine::Ref<CharmLevelDialog> list_;
    engine::Ref<CharmLevelEffectDialog> effect_;
};
