/*
 * Lets the player write a mood of up to 48 letters and sends it. The text field lives in mood_,
 * which _initUI() fills before _beforeShow() puts the unsent text back. Closing stores the text
 * again, and textLeft() drops it once it has been sent. Typing, tapping the field and sending each
 * fire an event that names this dialog.
 */
#include "Classes/funcmodules/PersonalModule/UI/MoodChangeDialog.h"

#include "Classes/framework/EventTypes.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/TextNumbers.h"
#include "engine/core/Events.h"

const LayoutBinding MoodChangeDialog::layout{
    "panelPlayerInfoSendLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfoSend.ccbi",
    {member<&MoodChangeDialog::listRect>("listRect"), member<&MoodChangeDialog::number>("number"),
     member<&MoodChangeDialog::btnVoice>("btnVoice"), unusedNode("inputBar"), unusedNode("voiceGroup")},
    {button<&MoodChangeDialog::_pressSend>("pressSend"),
     button<&MoodChangeDialog::_pressTextfield>("pressTextfield")},
    &AbstractDialog::layout};

void MoodChangeDialog::_initUI() {
    AbstractDialog::_initUI();
    // The layout is shared with the window for messages, and only those can be spoken.
    btnVoice->setVisible(false);
    mood_.putInto(listRect, number, {this, &MoodChangeDialog::_pressSend});
    mood_.whenTyped([] { fire("EVENT_MODE_INPUT_END", DialogType::MoodChangeDialog); });
}

void MoodChangeDialog::_beforeShow() {
    mood_.setText(unsent_);
    mood_.openKeyboard();
}

void MoodChangeDialog::_beforeClose() {
    mood_.closeKeyboard();
    unsent_ = mood_.text();
}

void MoodChangeDialog::_pressTextfield() {
    mood_.openKeyboard();
    fire("EVENT_MODE_INPUT_END", DialogType::MoodChangeDialog);
}

void MoodChangeDialog::_pressSend() {
    // canBeSent() won't do here, because it refuses a blank text. 48 letters pass, 49 are too
    // many.
    if (mood_.isTooLong()) return tell(texts::tooLong);
    profiles()->SendChangeMood(mood_.text());  // an empty text removes the mood
    // _beforeClose() stores the text in unsent_, so textLeft() has to come after it, or the sent
    // mood would return as a draft.
    show(false);
    fire("EVENT_CHANGE_MODE_CONFIRM", DialogType::MoodChangeDialog);
}

engine::Point MoodChangeDialog::getInputAreaPos() {
    return isShowing() ? listRect->toWorld(engine::Point{}) : engine::Point{};
}
int MoodChangeDialog::getInputAreaLength() {
    return listRect ? static_cast<int>(listRect->contentSize().width) : 0;
}
