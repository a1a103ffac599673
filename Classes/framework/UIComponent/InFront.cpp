/*
 * Tells whether a window is the last of the open dialogs, and runs a timer on the window that asks
 * only then.
 */
#include "Classes/framework/UIComponent/InFront.h"

#include "Classes/framework/Requests.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"

bool isInFront(const AbstractDialog& window) {
    const auto& windows = DialogsManager::GetInstanse()->getDialogs();
    return !windows.empty() && windows.back() == &window;
}

void whileInFront(AbstractDialog& window, float pause, std::function<void()> ask) {
    window.schedule(
        "whileInFront",
        [&window, ask = std::move(ask)](float) {
            const Asked::Quietly quietly;
            // The timer goes on behind other windows and skips its calls there.
            if (isInFront(window)) ask();
        },
        pause);
}
