#include "Classes/framework/Escape.h"

#include <algorithm>

#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "engine/device/Find.h"
#include "engine/device/Input.h"

namespace {

struct Leavable {
    engine::Weak<engine::Node> node;
    std::function<bool()> leave;
};

std::vector<Leavable>& leavables() {
    static auto& known = *new std::vector<Leavable>;
    return known;
}

bool isInFront(const engine::Node* node) {
    return node && node->onStage() && node->visibleWithAncestors() &&
           !engine::TouchDispatcher::get().isCovered(*node);
}

bool press(std::initializer_list<std::string_view> selectors, engine::Node* inside = nullptr) {
    for (const std::string_view selector : selectors) {
        engine::Node* const button = engine::findSelector(selector, inside);
        if (button) engine::tap(button);
        if (button) return true;
    }
    return false;
}

bool leaveWindow() {
    const auto& windows = DialogsManager::GetInstanse()->getDialogs();
    AbstractDialog* const window = windows.empty() ? nullptr : windows.back();
    if (!isInFront(window)) return false;
    // A note that closes with any touch has no button to press.
    if (!press({"pressClose", "btnClose", "pressCancel", "pressReturn", "pressOk"}, window)) window->show(false);
    return true;
}

// While the player changes his town, this presses what closes the bar at the
// lower edge or puts back what he holds.
bool stopEditing() {
    constexpr int idle[] = {OPERATION_NORMAL, OPERATION_GUILD, OPERATION_DISPLAY_STAND, OPERATION_MALL};
    if (std::ranges::count(idle, operationStatus())) return press({"pressClose"});
    // In a mall "Cancel" would undo all that he has moved.
    if (operationStatus() == OPERATION_MALL_MOVE) return press({"pressClose", "pressSave"});
    return press({"pressClose", "pressCancel", "pressBack", "pressBackDisplay", "pressOk"});
}

}  // namespace

void leaveWithEscape(engine::Node* node, std::function<bool()> leave) {
    std::erase_if(leavables(), [](const Leavable& known) { return !known.node; });
    leavables().push_back({node, std::move(leave)});
}

bool leaveWhatIsInFront() {
    if (SceneMgr::GetInstance()->isChanging())
        return true;  // a window that opened now would lie behind those that the next scene brings
    const std::vector<Leavable> known = leavables();
    const auto leaves = [](const Leavable& each) { return isInFront(each.node) && each.leave(); };
    return std::ranges::any_of(known, leaves) || leaveWindow() || stopEditing();
}

void confirmWhatIsInFront() {
    MessageBoxDialog* const message = MessageBoxMgr::GetInstance()->getMessageBoxYesDialog();
    if (message->isShowing() && isInFront(message)) press({"pressOk"}, message);
}
