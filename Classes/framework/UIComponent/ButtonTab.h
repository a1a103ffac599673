#pragma once

#include "engine/ui/Button.h"

// A tab that is a button, not a menu's item (for these see Tabs.h): the current one stands out and can't be
// pressed again.
inline void showTab(engine::Button* tab, bool isCurrent) {
    tab->setSelected(isCurrent);
    tab->setEnabled(!isCurrent);
}
