/*
 * Lets the player type a text or record a voice in one window, and hands the result to the guild's
 * chat or to a message board. Each opening starts in text mode; the buttons switch modes through
 * showVoice, and pressSend follows isVoice_. Kind, receiver and reply mark come from the setters,
 * so they have to be right before the player sends. The count on screen follows the text field
 * with a short delay.
 */
#include "Classes/funcmodules/MessageBoardModule/UI/MessageAddDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/GuildModule/GuildBoard.records.h"
#include "Classes/funcmodules/GuildModule/GuildMgr.h"
#include "Classes/funcmodules/MessageBoardModule/MessageBoardMgr.h"
#include "Classes/funcmodules/PersonalModule/UI/CountedText.h"
#include "data/ParameterNumbers.h"
#include "data/Texts.h"

const LayoutBinding MessageAddDialog::layout{
    "panelPlayerInfoSendLayer",
    "UI/Panel/panelPlayerInfo/panelPlayerInfoSend.ccbi",
    {member<&MessageAddDialog::listRect>("listRect"), member<&MessageAddDialog::number>("number"),
     member<&MessageAddDialog::inputGroup>("inputGroup"), member<&MessageAddDialog::voiceGroup>("voiceGroup"),
     member<&MessageAddDialog::btnVoice>("btnVoice"), member<&MessageAddDialog::btnSend>("btnSend"),
     unusedNode("inputBar")},
    {button<&MessageAddDialog::pressSend>("pressSend"),
     button<&MessageAddDialog::pressTextfield>("pressTextfield"),
     button<&MessageAddDialog::pressVoice>("pressVoice"), button<&MessageAddDialog::pressInput>("pressInput")},
    &AbstractDialog::layout,
    {widget<&MessageAddDialog::recorder_>(VoiceRecorder::boardLayout)}};

namespace {

// More letters can be typed than are sent, so that the player can shorten his text afterwards.
constexpr int mostSent = 32, mostTyped = 48;

// The typing limit, the counter and the sending limit all measure with this one function, so they
// can't disagree about a text.
int widthOf(std::string_view text) {
    return PelkoUtil::getStrlen(text, 1);
}

}  // namespace

void MessageAddDialog::_initUI() {
    // Made before the base sets up the layout, because the layout's widget entry refers to
    // recorder_.
    recorder_ = engine::make<VoiceRecorder>();
    AbstractDialog::_initUI();
    field_ = engine::TextField::create("", "Helvetica", 24, listRect->contentSize());
    field_->setAnchor({0, 0});
    field_->setTextColour({107, 49, 15});
    field_->setDelegate(this);
    field_->setEnter({this, &MessageAddDialog::pressSend});
    listRect->addChild(field_);
    // Needs the layout's root, so it comes after the base's _initUI.
    recorder_->begin(getLayoutRoot(), {this, &MessageAddDialog::recorderChanged});
    btnVoice->setVisible(gameParameter(parameters::voices) > 0);
}

void MessageAddDialog::_beforeShow() {
    showVoice(false);
    showCount();
    field_->openKeyboard();
}

void MessageAddDialog::_beforeClose() {
    field_->closeKeyboard();
    recorder_->stop();
}

// --- Text.

int MessageAddDialog::count() const {
    return widthOf(field_->text());
}

bool MessageAddDialog::onTextFieldInsertText(engine::TextField*, const char* text, int length) {
    // True turns the letters down. A piece is taken whole or not at all: at a width of 46, a piece
    // of 2 gives 48 and fits, one of 3 gives 49 and is refused.
    if (count() + widthOf({text, static_cast<size_t>(length)}) > mostTyped) return true;
    countSoon();
    return false;
}

bool MessageAddDialog::onTextFieldDeleteBackward(engine::TextField*, const char*, int) {
    countSoon();
    return false;
}

// The text field changes only after it has asked its delegate, so the letters are counted a moment later.
void MessageAddDialog::countSoon() {
    constexpr float soon = 0.1f;
    schedule(
        "count", [this](float) { showCount(); }, soon, 0);
}

void MessageAddDialog::showCount() {
    // The delayed call may come when the field is already gone.
    if (!field_) return;
    // A width of 35 gives -3, shown in red; exactly 32 gives 0 and keeps the normal colour.
    const int left = mostSent - count();
    number->setText(std::to_string(left));
    number->setColour(left < 0 ? engine::Colour{255, 0, 0} : engine::Colour{183, 163, 129});
}

void MessageAddDialog::pressTextfield() {
    field_->openKeyboard();
}

void MessageAddDialog::sendText() {
    constexpr int replyPrefix = 149;
    std::string text = PelkoUtil::Trim(field_->text());
    if (text.empty()) return;
    SoundManager::GetInstance()->PlayEffect("sound/SendMessage.mp3", false);
    // The length is that of the field as typed, spaces at the ends included, so it agrees with the
    // counter. On a refusal the window stays open and the text can be changed.
    if (!canBeSent(text, count() > mostSent)) return;
    // Added after the check, so the prefix takes nothing from the player's 32.
    if (isReply_) text = gameText(replyPrefix) + text;
    if (isToGuild_) {
        guilds()->SendSceneChatGuildCSReq(PelkoProtocol::GUILD_LINE_TEXT, text);
    } else {
        board()->SendAddMsbRequest(kind_, text.c_str(), toWhom_, false);
    }
    show(false);
}

// --- Voice.

void MessageAddDialog::showVoice(bool isVoice) {
    // Set before the recorder is reset, since recorderChanged reads it.
    isVoice_ = isVoice;
    inputGroup->setVisible(!isVoice);
    voiceGroup->setVisible(isVoice);
    recorder_->reset();
}

void MessageAddDialog::recorderChanged() {
    // Text can be sent at any time, a voice only once the recorder holds a finished one.
    btnSend->setVisible(!isVoice_ || recorder_->view() == VoiceRecorder::recorded);
}

void MessageAddDialog::pressVoice() {
    if (!VoiceRecorder::isAllowed()) return;
    field_->closeKeyboard();
    showVoice(true);
}

// The recording is stored first, which takes a while. The message keeps its receiver, as the window may be open
// for somebody else by then.
void MessageAddDialog::sendVoice() {
    if (isToGuild_) {
        recorder_->send(VOICE_FILE_MESSAGE, [](const std::string& info) {
            guilds()->SendSceneChatGuildCSReq(PelkoProtocol::GUILD_LINE_VOICE, info);
        });
    } else {
        recorder_->send(VOICE_FILE_MESSAGE, [kind = kind_, uid = toWhom_](const std::string& info) {
            board()->SendAddMsbRequest(kind, info.c_str(), uid, true);
        });
    }
    show(false);
}

void MessageAddDialog::pressSend() {
    isVoice_ ? sendVoice() : sendText();
}
