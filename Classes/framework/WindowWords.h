#pragma once

#include <initializer_list>
#include <string>
#include <utility>

// Journeys open any window, also one whose way in isn't built yet: `do open NAME [ARGUMENT]`. A feature names its
// own:
//
//     const WindowWords words{{"garage", [](auto&) { parking()->showGarageDialog(true); }}};
struct WindowWords {
    using Open = void (*)(const std::string& argument);
    WindowWords(std::initializer_list<std::pair<std::string, Open>> windows);
};
