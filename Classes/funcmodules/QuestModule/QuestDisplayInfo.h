#pragma once

// A quest in the column beside the HUD.
struct tagQuestDisplayInfo {
    enum Status { running, unknown, ready, progressed };  // unknown: no table has it; ready: to collect

    int questId = 0;  // -1 for the seven days' goals
    int status = running;
    bool clicked = false;  // else it is marked as new
    int leftTime = 0;      // seconds; 0 for no limit
};
