#pragma once

#include "engine/core/Object.h"

// Where the player locks his stand for visitors.
class DisplayStandPasswordSettingDlg : public engine::Object {
public:
    void showDlg(int password);  // below 1: none yet
};
