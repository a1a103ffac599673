#pragma once

#include "Classes/funcmodules/MainUIModule/MoneyUI.h"

// The HUD of the player's own town.
class MainUI : public engine::Object {
public:
    void GoHome();
    MoneyUI* getMoneyUI();
};
