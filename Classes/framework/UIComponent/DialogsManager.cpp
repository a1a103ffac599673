#include "Classes/framework/UIComponent/DialogsManager.h"

#include <utility>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/UIComponent/AbstractDialog.h"
#include "Classes/framework/UIComponent/DeafSpot.h"
#include "engine/core/Singleton.h"
#include "engine/ui/Button.h"
#include "engine/ui/TableView.h"
#include "engine/ui/TextField.h"

DialogsManager* DialogsManager::GetInstanse() {
    return singleton<DialogsManager>();
}

void DialogsManager::AddDialog(AbstractDialog* dialog) {
    if (!dialogs_.empty()) dialogs_.back()->SetTouchAbled(false);
    if (!dialog) return;
    dialog->SetTouchAbled(true);
    std::erase(dialogs_, dialog);
    dialogs_.push_back(dialog);
    DeafSpot::underFinger();  // a second tap would press what he hasn't seen yet
    // If the player was typing into a line behind the new window, its keyboard closes,
    // so that nothing more gets into it.
    engine::TextField* const field = engine::TextField::openField();
    if (field && !dialog->isAncestorOf(field) && field->closeKeyboard()) interruptedLine_ = field;
}

void DialogsManager::DeleteDialog(AbstractDialog* dialog) {
    std::erase(dialogs_, dialog);
    if (!dialogs_.empty()) dialogs_.back()->SetTouchAbled(true);
    resumeTyping();
}

// Once a message such as "That is too long." is closed, the player goes on typing where he was: in the window
// below, or in the chat, which is none.
void DialogsManager::resumeTyping() {
    if (!interruptedLine_) return;
    const bool isInFront = dialogs_.empty() || dialogs_.back()->isAncestorOf(interruptedLine_);
    if (!isInFront) return;
    const engine::Weak<engine::TextField> line = std::exchange(interruptedLine_, nullptr);
    if (line->onStage() && !engine::TextField::openField()) line->openKeyboard();
}

void DialogsManager::CloseAllDialog() {
    // Something that hears "closeDialog" may open another dialog, which has to be closed too.
    while (!dialogs_.empty()) {
        AbstractDialog* top = dialogs_.back();
        top->show(false);
        std::erase(dialogs_, top);
    }
}

void DialogsManager::closeAllAtOnce() {
    // A dialog that is just closing may be missing in the list of open ones, but it is still on the layer.
    const auto children = layers()->getDialogLayer()->children();
    for (const auto& child : children) {
        if (auto* dialog = dynamic_cast<AbstractDialog*>(child.get())) dialog->closeAtOnce();
    }
    while (!dialogs_.empty()) {
        AbstractDialog* top = dialogs_.back();
        top->closeAtOnce();
        std::erase(dialogs_, top);
    }
}

void DialogsManager::SetBtnEnable(engine::Node* node, bool enable) {
    if (!node) return;
    if (dynamic_cast<engine::Control*>(node) || dynamic_cast<engine::Menu*>(node)) {
        node->setTouchAllowed(enable);
        return;
    }
    if (dynamic_cast<engine::ScrollView*>(node)) node->setTouchAllowed(enable);
    if (auto* table = dynamic_cast<engine::TableView*>(node)) {
        // A list keeps spare cells to show again later. Their buttons have to be switched, too.
        for (auto& cell : table->freeCells()) SetBtnEnable(cell, enable);
    }
    for (auto& child : node->children()) SetBtnEnable(child, enable);
}
