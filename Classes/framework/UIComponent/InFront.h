#pragma once

#include <functional>

class AbstractDialog;

bool isInFront(const AbstractDialog& window);

// For what other players change and nobody tells this one of: while the window is in front, `ask` is called after
// each pause, in seconds. Call it in `_beforeShow`; it ends with the window.
void whileInFront(AbstractDialog& window, float pause, std::function<void()> ask);
