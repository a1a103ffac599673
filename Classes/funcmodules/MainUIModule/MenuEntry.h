#pragma once

#include <string_view>
#include <vector>

namespace hud {

// A feature's entry in the other menu of the town's HUD. It is enough to declare it in one of the feature's files:
//
//     const hud::MenuEntry entry{.picture = "diary", .caption = 1500, .open = openDiary};
//
// These entries come after those of the HUD's layout, and a full menu takes no more of them. The mall's HUD has a
// menu of its own, for what belongs to the mall: these entries don't show there.
struct MenuEntry {
    struct Registration {
        explicit Registration(const MenuEntry* entry) { all().push_back(entry); }
        Registration(const Registration&) = delete;
    };

    std::string_view picture;  // UI/MainUI/diary.png; journeys and tests say `tap diary`
    int caption;               // the number of its text
    void (*open)();
    bool (*hasNews)() = nullptr;  // whether it has the red dot; call `showNews` when that changes
    void (*fetch)() = nullptr;    // called after each login: asks for what the feature knows of the player
    void (*forget)() = nullptr;   // called at a logout: drops that, since another player may come
    int level = 0;                // the player's level from which on the entry is there

    Registration registration{this};

    static std::vector<const MenuEntry*>& all();
};

void showNews();

}  // namespace hud
