#pragma once

#include <string_view>
#include <vector>

namespace hud {

// A feature's entry in the other menu of the town's HUD. It is there by being declared, beside the feature:
//
//     const hud::MenuEntry entry{.picture = "diary", .caption = 1100, .open = openDiary};
//
// These entries follow the given ones, and a full menu takes no more of them. The mall's HUD has a menu of
// its own, for what belongs to the mall: these entries don't show there.
struct MenuEntry {
    struct Registration {
        explicit Registration(const MenuEntry* entry) { all().push_back(entry); }
        Registration(const Registration&) = delete;
    };

    std::string_view picture;  // UI/MainUI/diary.png; journeys and tests say `tap diary`
    int caption;               // the number of its text
    void (*open)();
    bool (*hasNews)() = nullptr;  // whether it has the red dot; call `showNews` when that changes
    int level = 0;                // of the player, from which on he has it

    Registration registration{this};

    static std::vector<const MenuEntry*>& all();
};

void showNews();

}  // namespace hud
