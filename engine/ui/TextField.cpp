/*
 * Edits a UTF-8 text with a cursor and a mark, and hands keyboard input to the one field that is
 * open. Positions are bytes in `text_`; the part between `cursor_` and `anchor_` is marked. A
 * change of the text ends in `show`, which refills the label, and `showCursor` then measures the
 * cursor and the marks and shifts the label until the cursor is in view. `draw` paints the
 * rectangles stored there, so a cursor or text changed without these calls would be drawn at its
 * old place.
 */
#include "engine/ui/TextField.h"

#include "engine/draw/PlacedText.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Control.h"

namespace engine {
namespace {

constexpr Colour placeholderColour{130, 123, 118};
constexpr uint8_t markOpacity = 80;
constexpr float cursorWidth = 2;

// The field that has the keyboard. The pointer is allocated and never freed, so that it still
// exists while other static objects are destroyed at exit.
Weak<TextField>& open() {
    static auto& field = *new Weak<TextField>;
    return field;
}

// Whether this byte belongs to a UTF-8 character that has begun before it.
bool continues(char byte) {
    // The euro sign is E2 82 AC: its first byte gives C0 here and the other two give 80, so it
    // counts as one character.
    return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

// Where a text begins that is longer than its field. It moves no farther than needed to show its part between
// `from` and `to`.
float follow(float present, float from, float to, float room, float length) {
    // With a room of 100, a length of 250 and the cursor at 180 to 182, a text at 0 moves to -82.
    // If the cursor then goes back to 150, the text stays at -82.
    const float seen = std::max(std::min(present, room - to), -from);
    return std::min(std::max(seen, room - length), 0.f);
}

// Where the next letter or word begins or ends, in that direction.
size_t step(const std::string& text, size_t from, bool isForward, bool isWord) {
    const std::vector<size_t> edges = letterEdges(text);
    auto at = std::ranges::lower_bound(edges, from);
    const auto isAtEnd = [&] { return at == (isForward ? edges.end() - 1 : edges.begin()); };
    const auto isAtBlank = [&] {
        const char next = text[isForward ? *at : at[-1]];
        return next == ' ' || next == '\n';
    };
    const auto go = [&] { isForward ? ++at : --at; };
    // A word step takes the blanks first and then the word: in "ab cd" it leads from 2 to 5, and
    // backward from 3 to 0.
    if (!isWord && !isAtEnd()) go();
    while (isWord && !isAtEnd() && isAtBlank()) go();
    while (isWord && !isAtEnd() && !isAtBlank()) go();
    return *at;
}

}  // namespace

TextField* TextField::create(std::string_view placeholder, std::string_view font, float fontSize, Size size) {
    auto* field = make<TextField>();
    field->placeholder_ = placeholder;
    field->label_ = TextLabel::create("", font, fontSize);
    // With the anchor in the lower left corner, a point in the text plus the label's position is a
    // point in the field.
    field->label_->setAnchor({0, 0});
    field->addChild(field->label_);
    field->setContentSize(size);
    return field;
}

TextField::~TextField() {
    TouchDispatcher::get().remove(this);
}

void TextField::setText(std::string_view text) {
    text_ = text;
    cursor_ = anchor_ = text_.size();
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
    // Where two lines fit, the field is a box: it keeps line breaks and shifts its text up and
    // down instead of sideways.
    return contentSize().height < 2 * lineHeight * label_->fontSize();
}

void TextField::show() {
    const bool isOpen = keyboardOpen(), isWaiting = text_.empty() && !isOpen;
    label_->setDimensions({hasOneLine() ? 0 : contentSize().width, 0});
    label_->setColour(isWaiting ? placeholderColour : colour_);
    // An empty label would have no line in which the cursor can stand.
    label_->setText(isWaiting ? placeholder_ : text_.empty() ? " " : text_);
    showCursor();
}

void TextField::showCursor() {
    const float height = lineHeight * label_->fontSize(), depth = height - baseline * label_->fontSize();
    const auto [from, to] = marked();
    const std::vector<Place> places = this->places();
    marks_.clear();
    for (const Place& place : places) {
        const float bottom = place.baseline - depth;
        if (place.byte <= cursor_) cursorLine_ = {place.begin, bottom, cursorWidth, height};
        // The letter at `to` is outside: marking 1 to 3 in "abcd" covers the letters at 1 and 2.
        if (place.byte < from || place.byte >= to) continue;
        marks_.emplace_back(std::min(place.begin, place.end), bottom, std::abs(place.end - place.begin), height);
    }
    const Size size = contentSize(), text = label_->contentSize();
    const float space = size.height - text.height;
    // One line is centred in the height; a box begins at the upper edge. `space` is below 0 when
    // the text is too high.
    Point corner{0, hasOneLine() ? space / 2 : space};
    const Point present = label_->position();
    if (hasOneLine()) {
        corner.x = follow(present.x, cursorLine_.x, cursorLine_.right(), size.width, text.width + cursorWidth);
    } else if (space < 0) {
        corner.y = follow(present.y, cursorLine_.y, cursorLine_.top(), size.height, text.height);
    }
    label_->setPosition(corner);
}

// --- The cursor.

std::vector<TextField::Place> TextField::places() const {
    const PlacedText placed(label_->text(), label_->fontSize(), label_->dimensions(), label_->align());
    std::vector<Place> places;
    size_t last = 0, next = 0;  // an edge, and how many characters stand before it
    for (size_t byte : letterEdges(text_)) {
        // Bytes and characters are counted apart: for "e", a combining accent of two bytes and
        // "x", the edges 0, 3 and 4 stand at the characters 0, 2 and 3.
        next += charactersOf(std::string_view(text_).substr(last, byte - last)).size();
        last = byte;
        // At the end of the text `next` is the number of characters, so there must be one more
        // entry than characters.
        const PlacedText::Character& character = placed.characters[next];
        // A letter may consist of several characters.
        if (next > 0) places.back().end = placed.characters[next - 1].end;
        places.push_back({byte, character.begin, character.end, character.baseline});
    }
    return places;
}

size_t TextField::byteAt(Point point) const {
    const Point inText = point - label_->position();
    // The line first, then the place in it.
    const auto distance = [&](const Place& place) {
        const float middleOfLine = place.baseline + label_->fontSize() / 3;
        // Pairs compare their first part first. Places of one line share a baseline, so among them
        // the horizontal distance decides. A point below all lines gets the last line.
        return std::pair(std::abs(middleOfLine - inText.y), std::abs(place.begin - inText.x));
    };
    return std::ranges::min(places(), {}, distance).byte;
}

size_t TextField::keyLeadsTo(Key key, bool isFar) const {
    const std::vector<Place> places = this->places();
    const auto at = std::ranges::lower_bound(places, cursor_, {}, &Place::byte);
    const auto isInLine = [&](const Place& place) { return isFar || place.baseline == at->baseline; };
    // Behind the last letter none follows, so the one before the cursor tells the direction of
    // writing.
    const auto& letter = at->byte == text_.size() && at != places.begin() ? at[-1] : *at;
    const bool isFromRight = letter.end < letter.begin;
    const Point cursor = label_->position() + cursorLine_.middle();
    switch (key) {
        case Key::left:
        case Key::right:
            // In writing from right to left, the right key leads back in the text and the left key
            // forward.
            return step(text_, cursor_, (key == Key::right) != isFromRight, isFar);
        case Key::up:
            return byteAt(cursor + Point{0, cursorLine_.height});
        case Key::down:
            return byteAt(cursor - Point{0, cursorLine_.height});
        case Key::home:
            return std::ranges::find_if(places, isInLine)->byte;
        case Key::end:
            return std::find_if(places.rbegin(), places.rend(), isInLine)->byte;
        default:
            return step(text_, cursor_, key == Key::remove, isFar);
    }
}

void TextField::moveCursor(size_t byte, bool marks) {
    cursor_ = byte;
    if (!marks) anchor_ = byte;
    showCursor();
}

bool TextField::touchBegan(Touch* touch) {
    const bool isInside = coversPoint(*this, touch->location());
    // Drops the old mark; `touchMoved` then leaves the anchor where the finger went down.
    if (isInside) moveCursor(byteAt(touch->locationIn(*this)), false);
    return isInside;
}

void TextField::touchMoved(Touch* touch) {
    moveCursor(byteAt(touch->locationIn(*this)), true);
}

// --- The keyboard.

TextField* TextField::openField() {
    return open();
}

bool TextField::openKeyboard() {
    constexpr int beforeAll = -1000;  // it is asked before all others, but keeps no finger from them
    if (keyboardOpen()) return true;
    // The other field may refuse and keep the keyboard. It is closed before this field's own
    // delegate is asked, so a refusal there leaves no field open.
    if (TextField* other = openField(); other && !other->closeKeyboard()) return false;
    if (delegate_ && delegate_->onTextFieldAttachWithIME(this)) return false;
    // Must come before `show`, which picks the placeholder or the text by `keyboardOpen`.
    open() = this;
    cursor_ = anchor_ = text_.size();
    TouchDispatcher::get().add(this, this, beforeAll, false);
    show();
    return true;
}

bool TextField::closeKeyboard() {
    if (!keyboardOpen()) return true;
    if (delegate_ && delegate_->onTextFieldDetachWithIME(this)) return false;
    leaveKeyboard();
    return true;
}

void TextField::leaveKeyboard() {
    open() = nullptr;
    cursor_ = anchor_ = text_.size();
    TouchDispatcher::get().remove(this);
    show();
}

void TextField::insertIntoOpenField(std::string_view text) {
    // The reference keeps the field alive if a delegate lets go of it during the call.
    const Ref<TextField> field = openField();
    if (field && !text.empty()) field->insert(std::string(text));
}

void TextField::pressInOpenField(Key key, HeldKeys held) {
    const Ref<TextField> field = openField();
    if (field) field->press(key, held);
}

void TextField::markAllInOpenField() {
    TextField* const field = openField();
    if (!field) return;
    field->anchor_ = 0;
    field->moveCursor(field->text_.size(), true);
}

std::string TextField::markedInOpenField() {
    const TextField* const field = openField();
    if (!field) return {};
    const auto [from, to] = field->marked();
    return field->text_.substr(from, to - from);
}

Rect TextField::cursorInOpenField() {
    const TextField* const field = openField();
    return field ? field->label_->toWorld().apply(field->cursorLine_) : Rect();
}

void TextField::press(Key key, HeldKeys held) {
    const auto [from, to] = marked();
    const bool isMarked = from != to;
    if (key == Key::enter) {
        enter_ ? enter_() : static_cast<void>(closeKeyboard());
    } else if (key == Key::backspace || key == Key::remove) {
        const size_t other = isMarked ? anchor_ : keyLeadsTo(key, held.ctrl);
        // With no mark at an end of the text, both positions can be equal, and `erase` then
        // changes nothing.
        erase(std::min(cursor_, other), std::max(cursor_, other));
    } else if (isMarked && !held.shift && (key == Key::left || key == Key::right)) {
        moveCursor(key == Key::left ? from : to, false);
    } else {
        moveCursor(keyLeadsTo(key, held.ctrl), held.shift);
    }
}

// New text takes the place of the marked one, which is gone when the delegate is asked whether the new one fits.
void TextField::insert(std::string added) {
    // A pasted text may hold line breaks.
    if (hasOneLine()) std::replace(added.begin(), added.end(), '\n', ' ');
    // Kept for a refused insertion, since `erase` has by then changed the text and the cursor.
    const std::string before = text_;
    const auto [from, to] = marked();
    const size_t cursor = cursor_, anchor = anchor_;
    if (!erase(from, to)) return;
    if (delegate_ && delegate_->onTextFieldInsertText(this, added.c_str(), static_cast<int>(added.size()))) {
        text_ = before;
        cursor_ = cursor;
        anchor_ = anchor;
    } else {
        text_.insert(cursor_, added);
        cursor_ = anchor_ = cursor_ + added.size();
    }
    // Needed after a refusal too, because `erase` has shown the text without its marked part.
    show();
}

bool TextField::erase(size_t from, size_t to) {
    // Counts as success without asking the delegate, so that `insert` goes on when nothing is
    // marked.
    if (from == to) return true;
    const std::string gone = text_.substr(from, to - from);
    if (delegate_ && delegate_->onTextFieldDeleteBackward(this, gone.c_str(), static_cast<int>(gone.size())))
        return false;
    text_.erase(from, to - from);
    cursor_ = anchor_ = from;
    show();
    return true;
}

// --- On stage.

void TextField::onExit() {
    Node::onExit();
    if (!keyboardOpen()) return;
    // Nobody can keep the keyboard open for a field that has left the screen.
    if (!closeKeyboard()) leaveKeyboard();
}

void TextField::draw() {
    if (!keyboardOpen()) return;
    Renderer& renderer = Renderer::get();
    // The stored rectangles are in the label's coordinates, so they move along when it is shifted.
    renderer.setMatrix(modelView() * label_->toParent());
    for (const Rect& mark : marks_) renderer.fillRect(mark, colour_, markOpacity);
    renderer.fillRect(cursorLine_, colour_, shownOpacity());
}

void TextField::visit(const Transform& parentModelView) {
    if (!visible() || (delegate_ && delegate_->onDraw(this))) return;
    // Cuts off text that reaches beyond the field. The clip must be popped after the children are
    // drawn, or it would apply to later nodes.
    Renderer::get().pushClip((parentModelView * toParent()).apply(Rect{{}, contentSize()}));
    Node::visit(parentModelView);
    Renderer::get().popClip();
}

}  // namespace engine
