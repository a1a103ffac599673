#pragma once

#include <string_view>

#include "engine/core/Object.h"

// The login platform's words to the player.
class PlatformMessageBoxHelper : public engine::Object {
public:
    static PlatformMessageBoxHelper* getInstance();

    void showDialogYes(std::string_view text);
    void showDialog(std::string_view text);  // whoever agrees is logged out

private:
    void _onExit(int answer, engine::Object*);
};
