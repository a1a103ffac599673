/*
 * Lays out chat text that mixes letters, bitmap letters and emotion pictures, and wraps it at a
 * width. `setString` splits a text into items, `setItemList` skips the work if nothing has
 * changed, and `_formatItem` makes a node for each piece and gathers the nodes in `lines_`. Only
 * then does `arrange` give them their positions, since the height of the lower lines must be known
 * first. The table of emotions is shared by all texts and loaded at first use.
 */
#include "Classes/funcmodules/CommUI/widgets/UIChatText.h"

#include <algorithm>
#include <cstdlib>

#include "engine/core/Format.h"

using engine::FrameCache;
using engine::Node;
using engine::TextLabel;

namespace {

constexpr auto emotionSheet = "icon/emo/emo.plist";

// From a token such as "{12}" to its number. `std::less<>` allows a search by `string_view`
// without building a string.
std::map<std::string, int, std::less<>> emotions;

// The token that begins at a place of the text; empty when there is none.
std::string_view tokenAt(std::string_view text, size_t at) {
    const size_t end = text.find('}', at);
    if (text[at] != '{' || end == text.npos) return {};
    const std::string_view token = text.substr(at, end + 1 - at);
    // Braces around anything else stay plain letters. In "{ {5}" the first brace yields no token,
    // but the scan then finds "{5}" if that emotion exists.
    return UIChatText::mapEmotion().contains(token) ? token : std::string_view();
}

bool beginsLetter(char byte) {
    // In UTF-8 the bytes after a letter's first one have the form 10xxxxxx; a cut before such a
    // byte would split the letter.
    return (byte & 0xc0) != 0x80;
}
size_t nextLetter(std::string_view text, size_t at) {
    do ++at;
    while (at < text.size() && !beginsLetter(text[at]));
    return at;
}

size_t previousLetter(std::string_view text, size_t at) {
    do --at;
    while (at > 0 && !beginsLetter(text[at]));
    return at;
}

// How many bytes of a text fit into a width, in whole words if there are blanks, else in whole letters. The label
// measures and holds that part afterwards.
size_t cutToWidth(TextLabel* label, float width) {
    // A copy, since the measuring below overwrites the label's text.
    const std::string text = label->text();
    // Starting near the end saves most of the measuring.
    const float share = std::clamp(width / label->contentSize().width, 0.0f, 1.0f);
    // A text of 40 bytes that is 400 wide starts at 10 bytes for a width of 100. The loops below
    // then correct this guess letter by letter, first down, then up.
    auto length = static_cast<size_t>(static_cast<float>(text.size()) * share);
    if (length > 0 && length < text.size() && !beginsLetter(text[length])) length = previousLetter(text, length);

    const auto fits = [&](size_t bytes) {
        label->setText(std::string_view(text).substr(0, bytes));
        return label->contentSize().width <= width;
    };
    while (length > 0 && !fits(length)) length = previousLetter(text, length);
    while (length < text.size() && fits(nextLetter(text, length))) length = nextLetter(text, length);
    // If "hello big w" of "hello big world" fits, the blank at 9 moves the cut back to 10, after
    // "big ". The search includes the byte at the cut itself, so a word that just fits stays
    // whole.
    const size_t blank = length < text.size() ? text.rfind(' ', length) : text.npos;
    if (blank != text.npos) length = std::min(blank + 1, length);
    label->setText(std::string_view(text).substr(0, length));
    return length;
}

}  // namespace

void UIChatText::initEmotion() {
    emotions.clear();
    FrameCache::get().addSheet(emotionSheet);
    constexpr std::string_view prefix = "emo_", ending = ".png";
    for (const std::string& name : FrameCache::get().namesOf(emotionSheet)) {
        // Too short to have a number between prefix and ending; "emo_12.png" gives "12".
        if (name.size() <= prefix.size() + ending.size()) continue;
        const std::string number = name.substr(prefix.size(), name.size() - prefix.size() - ending.size());
        emotions["{" + number + "}"] = std::atoi(number.c_str());
    }
}

const std::map<std::string, int, std::less<>>& UIChatText::mapEmotion() {
    if (emotions.empty()) initEmotion();
    return emotions;
}

engine::SpriteFrame* UIChatText::GetEmotionFrame(int number) {
    const std::string name = engine::formatText("emo_%d.png", {number});
    FrameCache& cache = FrameCache::get();
    // The sheet's frames may not be in the cache, or no longer, so it is added again when one is
    // missing.
    if (!cache.frame(name)) cache.addSheet(emotionSheet);
    return cache.frame(name);
}

// "Hi {5}!" becomes the letters "Hi ", the emotion "{5}" and the letters "!", provided that this
// emotion exists.
void UIChatText::setString(std::string_view text) {
    std::vector<stUIChatTextItem> items;
    const auto add = [&](int kind, std::string_view string) {
        stUIChatTextItem item = kind == stUIChatTextItem::letters ? look_ : stUIChatTextItem();
        item.kind = kind;
        item.string = string;
        if (!string.empty()) items.push_back(item);
    };
    size_t start = 0;
    for (size_t at = 0; at < text.size();) {
        const std::string_view token = tokenAt(text, at);
        if (!token.empty()) {
            add(stUIChatTextItem::letters, text.substr(start, at - start));
            add(stUIChatTextItem::emotion, token);
            start = at + token.size();
        }
        // After a token this leaps to its end, else it goes on by one byte. Bytes inside a longer
        // UTF-8 letter can't be mistaken for a brace.
        at = std::max(at + 1, start);
    }
    add(stUIChatTextItem::letters, text.substr(start));
    setItemList(items);
}

void UIChatText::setItemList(const std::vector<stUIChatTextItem>& items) {
    // The width is compared too, because the same items break differently when the limit has
    // changed.
    if (items == items_ && limitWidth_ == formattedWidth_) return;
    items_ = items;
    _formatItem();
}

void UIChatText::_formatItem() {
    formattedWidth_ = limitWidth_;
    removeAllChildren();
    // `join` and the placing methods use the last line, so there has to be one before the first
    // item.
    startLine();
    for (const stUIChatTextItem& item : items_) {
        if (item.kind == stUIChatTextItem::letters) {
            placeText(item);
        } else if (item.kind == stUIChatTextItem::bitmapLetters) {
            placeWhole(engine::FontLabel::create(item.string, item.font));
        } else if (const auto emotion = mapEmotion().find(item.string); emotion != mapEmotion().end()) {
            placeWhole(engine::Sprite::create(GetEmotionFrame(emotion->second)));
        }
    }
    arrange();
    // The nodes are children by now, and the next formatting must begin without old lines.
    lines_.clear();
}

void UIChatText::startLine() {
    lines_.emplace_back();
    // With a limit of 0 this space means nothing: the text stays on one line, as the checks for a
    // full line need a limit above 0.
    space_ = limitWidth_;
}

void UIChatText::join(Node* node) {
    node->setAnchor({0, 0});
    lines_.back().push_back(node);
    space_ -= node->contentSize().width;
}

void UIChatText::placeWhole(Node* node) {
    if (!node) return;
    // A node wider than the limit stays on a line that is still empty; a new line would only leave
    // a gap above it.
    if (limitWidth_ > 0 && node->contentSize().width > space_ && !lines_.back().empty()) startLine();
    join(node);
}

// Breaks the text only where a line is full; line breaks of its own are dropped.
void UIChatText::placeText(const stUIChatTextItem& item) {
    std::string rest = item.string;
    std::erase(rest, '\n');
    while (!rest.empty()) {
        TextLabel* label = TextLabel::create(rest, item.font, item.fontSize);
        label->setColour(item.colour);
        size_t placed = rest.size();
        if (limitWidth_ > 0 && label->contentSize().width > space_) placed = cutToWidth(label, space_);
        // Not even one letter fits on an empty line. One is placed all the same, or the loop would
        // never end. On a line that holds something, the text moves to the next line instead.
        if (!placed && lines_.back().empty()) {
            placed = nextLetter(rest, 0);  // wider than a whole line
            label->setText(std::string_view(rest).substr(0, placed));
        }
        if (placed) join(label);
        rest.erase(0, placed);
        if (rest.empty()) break;
        startLine();
        // The blank at which the text was broken would otherwise indent the new line.
        if (rest.front() == ' ') rest.erase(0, 1);
    }
}

// Places the lines, from the last one upwards.
void UIChatText::arrange() {
    engine::Size size;
    float lineHeight = 0;
    for (auto line = lines_.rbegin(); line != lines_.rend(); ++line) {
        float x = 0;
        for (Node* node : *line) {
            node->setPosition({x, size.height});
            addChild(node);
            x += node->contentSize().width;
            lineHeight = std::max(lineHeight, node->contentSize().height);
        }
        size = {std::max(size.width, x), size.height + lineHeight};
    }
    setContentSize(size);
}
