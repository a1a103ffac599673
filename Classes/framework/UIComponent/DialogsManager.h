#pragma once

#include <vector>

#include "engine/core/Node.h"

class AbstractDialog;
namespace engine {
class TextField;
}

// The open dialogs. Only the topmost one's buttons, menus and lists take touches.
class DialogsManager : public engine::Object {
public:
    static DialogsManager* GetInstanse();

    void AddDialog(AbstractDialog* dialog);
    void DeleteDialog(AbstractDialog* dialog);
    void CloseAllDialog();
    void closeAllAtOnce();  // also those that are on their way out; see AbstractDialog::closeAtOnce
    const std::vector<AbstractDialog*>& getDialogs() const { return dialogs_; }  // the last one is on top

    void SetBtnEnable(engine::Node* node, bool enable);

private:
    void resumeTyping();

    std::vector<AbstractDialog*> dialogs_;
    engine::Weak<engine::TextField> interruptedLine_;  // was being typed in when a window opened above it
};
