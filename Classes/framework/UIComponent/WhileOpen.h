#pragma once

#include "engine/core/Object.h"

// For answers that change what a window shows: null while it is closed.
//     if (auto* garage = whileOpen(garage_)) garage->showCars();
template <class Dialog>
Dialog* whileOpen(const engine::Ref<Dialog>& dialog) {
    return dialog && dialog->isShowing() ? dialog.get() : nullptr;
}
