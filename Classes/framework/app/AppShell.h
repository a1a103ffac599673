#pragma once

#include "engine/device/Application.h"

// What the device tells the game: that it starts, goes to the background and comes back.
class AppShell : public engine::Application {
public:
    bool applicationDidFinishLaunching() override;
    void applicationDidEnterBackground() override;
    void applicationWillEnterForeground() override;

private:
    void _addNotifies();
    void checkResources();
};
