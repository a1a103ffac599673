#pragma once

#include "engine/core/Object.h"

// The window, or null while it is closed. For answers that change what it shows:
//     if (auto* garage = whileOpen(garage_)) garage->showCars();
template <class Dialog>
Dialog* whileOpen(const engine::Ref<Dialog>& dialog) {
    return dialog && dialog->isShowing() ? dialog.get() : nullptr;
}
