#pragma once

#include "Classes/framework/UIComponent/DialogsManager.h"

// A strip whose text runs over everything. While a window is open it lies at the lower edge, where no title and no
// button is; otherwise where its layout puts it.
inline void keepOffWindows(engine::Node* banner, const engine::Node* strip) {
    constexpr float margin = 4;
    const float bottom = strip->position().y - strip->anchor().y * strip->contentSize().height;
    const bool isFree = DialogsManager::GetInstanse()->getDialogs().empty();
    banner->setPosition({0, isFree ? 0 : margin - bottom});
}
