/*
 * Lays out the visible entries of a menu in rows of seven, sizes the tray behind them and puts an
 * invisible button over the tray's whole area to catch taps that miss the entries. placeEntries
 * sets the size first and then calls keepTouches, which copies it.
 */
#include "Classes/funcmodules/MainUIModule/MenuTray.h"

#include <algorithm>

#include "engine/ui/Button.h"

// The lid is found again by its tag, so later calls just fit it to the new size. Its handler is
// added when it is made: a different `tapped` in a later call has no effect.
void hud::keepTouches(engine::NineSlice& tray, const engine::Callback<>& tapped) {
    constexpr int tag = 1000;
    auto* lid = static_cast<engine::Button*>(tray.childByTag(tag));
    if (!lid) {
        lid = engine::Button::create();
        lid->setGrowsWhenPressed(false);
        lid->addHandler([tapped](engine::Node*, unsigned) { tapped(); });
        tray.addChild(lid, 0, tag);
    }
    lid->setContentSize(tray.contentSize());
    lid->setPosition(engine::Rect({}, tray.contentSize()).middle());
}

void hud::placeEntries(engine::NineSlice* tray, std::vector<engine::Node*> entries,
                       const engine::Callback<>& tapped) {
    if (!tray) return;
    // Hidden entries go first, so that the others close up without gaps.
    std::erase_if(entries, [](const engine::Node* entry) { return !entry || !entry->visible(); });
    const int count = static_cast<int>(entries.size());
    // Up to 7 entries give 7 / 8 + 1 = 1 row, 8 to 14 give 2. The width stops growing at 7
    // entries, where 7 * 100 + 30 is the same 730.
    const int rows = count / 8 + 1;
    const float width = count > 7 ? 730 : static_cast<float>(count * 100 + 30);
    tray->setPreferredSize({width, tray->pictureSize().height + static_cast<float>(rows - 1) * 90});
    keepTouches(*tray, tapped);
    // With 9 entries and the tray at x = 0, `left` is -365 - 30 = -395, so the columns run from
    // -295 to 305. The upper row lies at 2 * 90 - 70 = 110 and the lower one, with two entries, at
    // 20.
    const float left = tray->position().x - width / 2 - 30;
    for (int i = 0; i < std::min(count, mostEntries); ++i) {
        const int row = i / 7, column = i % 7;
        entries[static_cast<size_t>(i)]->setPosition(
            {left + 100.f * static_cast<float>(column + 1), static_cast<float>(rows - row) * 90 - 70});
    }
}
