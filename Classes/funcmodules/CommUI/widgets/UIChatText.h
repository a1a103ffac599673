#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

// A run of a chat text: letters in one look, or one emotion.
struct stUIChatTextItem {
    enum Kind { letters = 0, bitmapLetters = 1, emotion = 2 };

    int kind = letters;
    std::string string;              // of an emotion its token, as in "{7}"
    std::string font = "Helvetica";  // of bitmap text the font's file
    float fontSize = 24;
    engine::Colour colour{80, 40, 16};

    bool operator==(const stUIChatTextItem&) const = default;
};

// Text with emotions among its letters, in lines of a limited width.
//     UIChatText* text = UIChatText::create();
//     text->setLimitWidth(300);
//     text->setString("Good morning{3}");
class UIChatText : public engine::Node {
public:
    static UIChatText* create() { return engine::make<UIChatText>(); }

    void setString(std::string_view text);
    void setItemList(const std::vector<stUIChatTextItem>& items);

    // These hold for all texts that are set afterwards.
    void setStringFontColor(engine::Colour colour) { look_.colour = colour; }
    void setStringFontSize(float size) { look_.fontSize = size; }
    void setStringFontName(std::string_view name) { look_.font = name; }
    void setLimitWidth(float width) { limitWidth_ = width; }  // 0 = one line

    // All emotions by their tokens.
    static void initEmotion();
    static const std::map<std::string, int, std::less<>>& mapEmotion();
    static engine::SpriteFrame* GetEmotionFrame(int number);  // null when there is none

private:
    void _formatItem();
    void startLine();
    void placeText(const stUIChatTextItem& item);
    void placeWhole(engine::Node* node);  // does nothing with null
    void join(engine::Node* node);
    void arrange();

    std::vector<stUIChatTextItem> items_;
    float formattedWidth_ = 0;  // the limit that they were laid out for
    stUIChatTextItem look_;
    float limitWidth_ = 0, space_ = 0;               // of each line, and what is left of the one being filled
    std::vector<std::vector<engine::Node*>> lines_;  // only while they are laid out
};
