/*
 * Asks a question or shows an alert, and reports how it was closed. A press stores its result and
 * closes the box; _afterClose then hands that result to the stored answer. The box first has to be
 * shown, as initMessage works on the layout's nodes and on the button text read in _beforeShow. A
 * layout without btnNo makes it an alert. The variant with a check box wraps the caller's answer
 * to add the state of the check.
 */
#include "Classes/funcmodules/MessageBoxModule/MessageBoxDialog.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/UIComponent/DeafSpot.h"

const LayoutBinding MessageBoxDialog::layout{
    "panelConfirmLayer",
    "UI/Panel/panelConfirm/panelConfirm.ccbi",
    {member<&MessageBoxDialog::info>("info"), member<&MessageBoxDialog::btnYes>("btnYes"),
     optionalMember<&MessageBoxDialog::btnNo>("btnNo"), member<&MessageBoxDialog::lyBg>("lyBg"),
     member<&MessageBoxDialog::spBg>("spBg"), optionalMember<&MessageBoxDialog::spFrame>("spFrame"),
     optionalMember<&MessageBoxDialog::tfYes>("tfYes"), optionalMember<&MessageBoxDialog::tfNo>("tfNo"),
     member<&MessageBoxDialog::mnYesNo>("mnYesNo")},
    {menuItem<&MessageBoxDialog::pressOk>("pressOk")},
    &AbstractDialog::layout};

const LayoutBinding MessageBoxYesDialog::layout{
    "panelAlertLayer", "UI/Panel/panelConfirm/panelAlert.ccbi", {}, {}, &MessageBoxDialog::layout};

const LayoutBinding MessageBoxCheckDialog::layout{
    "panelConfirmCheckLayer",
    "UI/Panel/panelConfirm/panelConfirmCheck.ccbi",
    {member<&MessageBoxCheckDialog::tfCheck>("tfCheck"), member<&MessageBoxCheckDialog::btnCheck0>("btnCheck0"),
     member<&MessageBoxCheckDialog::btnCheck1>("btnCheck1")},
    {button<&MessageBoxCheckDialog::pressCheck>("pressCheck")},
    &MessageBoxDialog::layout};

void MessageBoxDialog::_beforeShow() {
    if (!btnNo) DeafSpot::underNews(this);
    btnYes->setEnabled(true);
    if (btnNo) btnNo->setEnabled(true);
    pressed_ = false;
    // Remains the result if the box closes without a press.
    result_ = presetResult();
    // Read before initMessage can rename the button, so that nameButtons can restore it.
    if (tfYes) usualYes_ = tfYes->text();
}

void MessageBoxDialog::initMessage(std::string_view text, Answer answer, engine::Object* userObject,
                                   int widthStep) {
    answer_ = std::move(answer);
    userObject_ = userObject;
    // Box and text widen together, which keeps 88 points between their widths: a step of 2 gives
    // 608 and 520 instead of 408 and 320.
    const float wider = 100.f * static_cast<float>(widthStep);
    const engine::Size size{408 + wider, height()};
    lyBg->setContentSize(size);
    if (spFrame) {
        // Both sizes are read before spBg changes below. The frame grows by the same difference as
        // the background: from 408 to 608, a frame of 400 becomes 600.
        const engine::Size frame = spFrame->contentSize(), before = spBg->contentSize();
        spFrame->setPreferredSize(
            {frame.width + size.width - before.width, frame.height + size.height - before.height});
    }
    spBg->setPreferredSize(size);
    info->setDimensions({320 + wider, 0});
    info->setText(nameButtons(text));
    mnYesNo->setPosition({size.width / 2, mnYesNo->position().y});
}

// Takes button names from the end of the text. "Leave? [Go|Stay]" has begin 6 and bar 10, so the
// buttons become "Go" and "Stay" and "Leave?" is returned. Without the bar or the closing bracket,
// the text is returned whole. The result points into the caller's text.
std::string_view MessageBoxDialog::nameButtons(std::string_view text) {
    if (tfYes) tfYes->setText(usualYes_);  // the text before may have named it
    const size_t begin = text.rfind(" [");
    const size_t bar = begin == text.npos ? text.npos : text.find('|', begin);
    if (bar == text.npos || !text.ends_with(']')) return text;
    if (tfYes) tfYes->setText(text.substr(begin + 2, bar - begin - 2));
    if (tfNo) tfNo->setText(text.substr(bar + 1, text.size() - bar - 2));
    return text.substr(0, begin);
}

void MessageBoxDialog::finishClosing() {
    // Still in the tree but no longer showing means that it is closing; this ends that at once,
    // and the answer is given now.
    if (parent() && !isShowing()) _afterClose();
}

bool MessageBoxDialog::takePress() {
    // True for the first press only, until _beforeShow clears the mark. Yes and close share it, so
    // a box gets one result.
    return !std::exchange(pressed_, true);
}

void MessageBoxDialog::pressOk() {
    playSelect();
    if (!takePress()) return;
    btnYes->setEnabled(false);
    btnNo ? DeafSpot::after(*btnYes) : DeafSpot::underFinger();  // an alert: there was nothing to agree to
    show(false);
    result_ = MESSAGE_BOX_OK;
}

void MessageBoxDialog::onBtnClose(engine::Node*) {
    if (!takePress()) return;
    if (btnNo) btnNo->setEnabled(false);
    playCloseSound();
    show(false);
    result_ = MESSAGE_BOX_CLOSED;
}

void MessageBoxDialog::_afterClose() {
    AbstractDialog::_afterClose();
    // The answer may open this very box again.
    const auto answer = std::exchange(answer_, {});
    const auto userObject = std::exchange(userObject_, nullptr);
    answer(result_, userObject);
}

void MessageBoxDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/MakeSure.mp3");
}
void MessageBoxYesDialog::playOpenSound() {
    SoundManager::GetInstance()->PlayEffect("sound/Error.mp3");
}

void MessageBoxCheckDialog::initMessage(std::string_view text, std::string_view checkText, bool checked,
                                        CheckAnswer answer, engine::Object* userObject, int widthStep) {
    const auto withCheck = [this, answer](int result, engine::Object* object) {
        // checked_ is read when the answer is given, after _afterClose has stored it.
        answer(result, checked_, object);
    };
    // An empty answer stays empty; wrapped, it would look like a real one.
    MessageBoxDialog::initMessage(text, answer ? Answer(withCheck) : Answer(), userObject, widthStep);
    tfCheck->setText(checkText);
    // Two buttons make up one check box, and exactly one of them shows. pressCheck relies on this
    // when it flips both.
    btnCheck0->setVisible(!checked);
    btnCheck1->setVisible(checked);
}

void MessageBoxCheckDialog::pressCheck() {
    btnCheck0->setVisible(!btnCheck0->visible());
    btnCheck1->setVisible(!btnCheck1->visible());
}

void MessageBoxCheckDialog::_afterClose() {
    checked_ = btnCheck1 && btnCheck1->visible();  // read now, since the layout's nodes are freed next
    MessageBoxDialog::_afterClose();
}
