#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxDialog.h"

// The game's three shared boxes.
class MessageBoxMgr : public IModuleMgr {
public:
    static MessageBoxMgr* GetInstance();
    bool Finalize() override;
    int GetModuleType() override { return MessageBoxModule; }
    bool ResetModuleData() override { return true; }

    // A showing confirm box starts anew; its earlier answer never comes.
    void ShowMessageBoxDialog(std::string_view text, MessageBoxDialog::Answer answer = {},
                              engine::Object* userObject = nullptr, int widthStep = 0);
    void ShowMessageBoxYesDialog(std::string_view text, MessageBoxDialog::Answer answer = {},
                                 engine::Object* userObject = nullptr, int widthStep = 0);
    void ShowMessageBoxCheckDialog(std::string_view text, std::string_view checkText, bool checked,
                                   MessageBoxCheckDialog::CheckAnswer answer = {},
                                   engine::Object* userObject = nullptr, int widthStep = 0);
    // Tells the player why the server has refused something. A result without a text is only logged.
    void ShowMessageErrorMessageBox(int messageId, int result);
    void CloseAllMesBoxDialogs();

    MessageBoxDialog* getMessageBoxDialog();
    MessageBoxYesDialog* getMessageBoxYesDialog();
    MessageBoxCheckDialog* getMessageBoxCheckDialog();

private:
    engine::Ref<MessageBoxDialog> confirm_;
    engine::Ref<MessageBoxYesDialog> alert_;
    engine::Ref<MessageBoxCheckDialog> check_;
};
