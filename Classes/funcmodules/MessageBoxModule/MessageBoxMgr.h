#pragma once

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxDialog.h"

// The game's three shared boxes.
class MessageBoxMgr : public IModuleMgr {
public:
    static MessageBoxMgr* GetInstance();
    bool Init() override;
    bool Finalize() override;
    int GetModuleType() override { return MessageBoxModule; }
    bool ResetModuleData() override;

    // A question that is still open is forgotten, and gets no answer.
    void ShowMessageBoxDialog(std::string_view text, MessageBoxDialog::Answer answer = {},
                              engine::Object* userObject = nullptr, int widthStep = 0);
    void ShowMessageBoxYesDialog(std::string_view text, MessageBoxDialog::Answer answer = {},
                                 engine::Object* userObject = nullptr, int widthStep = 0);
    void ShowMessageBoxCheckDialog(std::string_view text, std::string_view checkText, bool checked,
                                   MessageBoxCheckDialog::CheckAnswer answer = {},
                                   engine::Object* userObject = nullptr, int widthStep = 0);
    // Tells the player why the server has refused something. A result without a text is only logged.
    void ShowMessageErrorMessageBox(int messageId, int result);
    // These two go along into another scene: what they ask matters wherever the player is. If they have an
    // `answer`, they also come back once a later question is answered.
    void AskInAnyScene(std::string_view text, MessageBoxDialog::Answer answer);
    void TellInAnyScene(std::string_view text, MessageBoxDialog::Answer answer);
    void TakeBackQuestion(std::string_view text);  // when its answer no longer matters
    bool isAsking(std::string_view text);
    void CloseAllMesBoxDialogs();  // but for what is asked in any scene

    MessageBoxDialog* getMessageBoxDialog();
    MessageBoxYesDialog* getMessageBoxYesDialog();
    MessageBoxCheckDialog* getMessageBoxCheckDialog();

private:
    struct Question {
        std::string text;
        MessageBoxDialog::Answer answer;
        engine::Ref<engine::Object> userObject;
        int widthStep = 0;
        bool inAnyScene = false;
    };
    // A box with the question that it shows, and those that wait until it is answered.
    struct Desk {
        MessageBoxDialog* (MessageBoxMgr::*box)();
        Question asked;
        std::vector<Question> waiting;
    };
    void ask(Desk& desk, Question question);
    void show(Desk& desk);
    void showNext(Desk& desk);
    void sceneChanges(engine::Object*);

    Desk confirmDesk_{.box = &MessageBoxMgr::confirmBox}, alertDesk_{.box = &MessageBoxMgr::alertBox};
    MessageBoxDialog* confirmBox() { return getMessageBoxDialog(); }
    MessageBoxDialog* alertBox() { return getMessageBoxYesDialog(); }

    engine::Ref<MessageBoxDialog> confirm_;
    engine::Ref<MessageBoxYesDialog> alert_;
    engine::Ref<MessageBoxCheckDialog> check_;
};

// Asks the player a question, and calls `agreed` if he agrees.
void askThen(std::string_view question, std::function<void()> agreed);
// Shows a text, or the text of that number, with a button to close it.
void tell(std::string_view text);
void tell(int text);
