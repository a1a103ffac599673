#pragma once

#include <string_view>

#include "engine/core/Object.h"

// Shows what a platform has to say.
class PlatformMessageBoxHelper : public engine::Object {
public:
    static PlatformMessageBoxHelper* getInstance();

    void showDialogYes(std::string_view text);
    void showDialog(std::string_view text);  // whoever says yes is logged out

private:
    void _onExit(int result, engine::Object*);
};
