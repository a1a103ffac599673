#pragma once

#include "engine/core/Object.h"

class ShopDialog : public engine::Object {
public:
    // The menu, its part and the building to open at; 0 for none.
    void showDialog(bool show, int menu, int subMenu, int buildingId);
    void setIsFromGuild(bool isFromGuild) { isFromGuild_ = isFromGuild; }

private:
    bool isFromGuild_ = false;
};
