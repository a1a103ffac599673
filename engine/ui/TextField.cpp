#include "engine/ui/TextField.h"

#include <algorithm>

#include "engine/draw/Label.h"
#include "engine/draw/Renderer.h"

namespace engine {
namespace {

constexpr Colour placeholderColour{130, 123, 118};
constexpr float lineHeight = 1.2f;  // of the font's size, about

Weak<TextField>& open() {
    static auto& field = *new Weak<TextField>;
    return field;
}

// In UTF-8 every byte of a character but its first one looks so.
bool continues(char byte) {
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

}  // namespace

TextField* TextField::create(std::string_view placeholder, std::string_view font, float fontSize, Size size) {
    auto* field = make<TextField>();
    field->placeholder_ = placeholder;
    field->label_ = TextLabel::create("", font, fontSize);
    field->label_->setAnchor({0, 0});
    field->addChild(field->label_);
    field->setContentSize(size);
    return field;
}

void TextField::setText(std::string_view text) {
    text_ = text;
    show();
}

int TextField::characterCount() const {
    return static_cast<int>(std::count_if(text_.begin(), text_.end(), [](char byte) { return !continues(byte); }));
}

void TextField::setTextColour(Colour colour) {
    colour_ = colour;
    show();
}

void TextField::setContentSize(Size size) {
    Node::setContentSize(size);
    if (label_) show();
}

bool TextField::hasOneLine() const {
    return contentSize().height < 2 * lineHeight * label_->fontSize();
}

void TextField::show() {
    const bool waiting = text_.empty() && !keyboardOpen();
    const Size size = contentSize();
    const bool oneLine = hasOneLine();
    label_->setDimensions({oneLine ? 0 : size.width, 0});
    label_->setColour(waiting ? placeholderColour : colour_);
    label_->setText(waiting ? placeholder_ : keyboardOpen() ? text_ + '|' : text_);
    const Size text = label_->contentSize();
    const float space = size.height - text.height;
    label_->setPosition(
        {oneLine ? std::min(0.f, size.width - text.width) : 0, oneLine ? space / 2 : std::max(0.f, space)});
}

// --- The keyboard.

TextField* TextField::openField() {
    return open();
}

bool TextField::openKeyboard() {
    if (keyboardOpen()) return true;
    if (TextField* other = openField(); other && !other->closeKeyboard()) return false;
    if (delegate_ && delegate_->onTextFieldAttachWithIME(this)) return false;
    open() = this;
    show();
    return true;
}

bool TextField::closeKeyboard() {
    if (!keyboardOpen()) return true;
    if (delegate_ && delegate_->onTextFieldDetachWithIME(this)) return false;
    open() = nullptr;
    show();
    return true;
}

void TextField::insertIntoOpenField(std::string_view text) {
    const Ref<TextField> field = openField();
    if (!field || text.empty()) return;
    std::string added(text);
    // A pasted text may hold line breaks.
    if (field->hasOneLine()) std::replace(added.begin(), added.end(), '\n', ' ');
    auto* delegate = field->delegate_.get();
    if (delegate && delegate->onTextFieldInsertText(field, added.c_str(), static_cast<int>(added.size()))) return;
    field->appendText(added);
}

void TextField::deleteBackwardInOpenField() {
    const Ref<TextField> field = openField();
    if (!field || field->text_.empty()) return;
    size_t from = field->text_.size() - 1;
    while (from > 0 && continues(field->text_[from])) --from;
    const std::string last = field->text_.substr(from);
    auto* delegate = field->delegate_.get();
    if (delegate && delegate->onTextFieldDeleteBackward(field, last.c_str(), static_cast<int>(last.size())))
        return;
    field->setText(field->text_.substr(0, field->text_.size() - last.size()));
}

// --- On stage.

void TextField::onExit() {
    Node::onExit();
    if (!keyboardOpen()) return;
    closeKeyboard();
    open() = nullptr;  // nobody can keep it open on a field that has gone
}

void TextField::visit(const Transform& parentModelView) {
    if (!visible() || (delegate_ && delegate_->onDraw(this))) return;
    Renderer::get().pushClip((parentModelView * toParent()).apply(Rect{{}, contentSize()}));
    Node::visit(parentModelView);
    Renderer::get().popClip();
}

}  // namespace engine
