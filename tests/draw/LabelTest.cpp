/*
 * Checks how texts are measured, wrapped and ordered, for system fonts and for a small bitmap font
 * whose widths are known. Sizes are read straight after a change, without drawing a frame. The
 * order tests collect characters from left to right and compare them with the line a reader should
 * see, first on ReadingOrder alone and then on a text laid out by PlacedText.
 */
#include "engine/draw/Label.h"

#include <map>

#include "engine/core/Format.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/PlacedText.h"
#include "engine/draw/ReadingOrder.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/TextLayout.h"
#include "tests/draw/ResourceFolder.h"

using namespace engine;

namespace {

struct Labels : ResourceFolder {
    static float widthOf(std::string_view text) {
        return TextLabel::create(text, "Helvetica", 22)->contentSize().width;
    }
    // A line of size 24 is 30 high, so the height divided by 30 is the number of lines. A width of
    // 0 sets no limit.
    static float linesOf(std::string_view text, float width) {
        return TextLabel::create(text, "Helvetica", 24, {width, 0})->contentSize().height / 30;
    }
};

// Holds the digits 1 and 2, a blank and 时, with advances of 10, 12, 6 and 20; the tests add these
// up.
constexpr char font[] = R"(info face="Quicksand" size=20 bold=0
common lineHeight=24 base=19 scaleW=64 scaleH=32 pages=1 packed=0
page id=0 file="numbers.png"
chars count=4
char id=49   x=2  y=2 width=8  height=18 xoffset=1 yoffset=3 xadvance=10 page=0 chnl=15
char id=50   x=12 y=2 width=10 height=18 xoffset=0 yoffset=3 xadvance=12 page=0 chnl=15
char id=32   x=0  y=0 width=0  height=0  xoffset=0 yoffset=0 xadvance=6  page=0 chnl=15
char id=26102 x=24 y=2 width=18 height=18 xoffset=0 yoffset=3 xadvance=20 page=0 chnl=15
)";

}  // namespace

TEST_F(Labels, KnowTheirSizeAtOnce) {
    auto* label = TextLabel::create("", "Marker Felt", 24);
    EXPECT_EQ(label->contentSize(), Size{});
    label->setText("Town");
    const Size word = label->contentSize();
    EXPECT_GT(word.width, 40);
    EXPECT_EQ(word.height, 30);
    // The break at the end opens a third, empty line: three times 30 is 90, and at size 12 three
    // times 15 is 45.
    label->setText("Town\nHall\n");
    EXPECT_EQ(label->contentSize().height, 90);
    label->setFont("Helvetica", 12);
    EXPECT_EQ(label->contentSize().height, 45);
    label->setDimensions({200, 50});
    EXPECT_EQ(label->contentSize(), (Size{200, 50}));
    // Chats measure a line by its parts.
    EXPECT_NEAR(widthOf("Hello 你好") + widthOf("，world"), widthOf("Hello 你好，world"), 0.01f);
    EXPECT_NEAR(widthOf("字"), 22, 0.01f);
}

TEST_F(Labels, GetSmallerLettersWhereTheirRoomEnds) {
    writePicture("UI/Font/numbers.png", 64, 32);
    write("UI/Font/fontRed.fnt", font);
    auto* number = FontLabel::create("12", "UI/Font/fontRed.fnt");
    auto* name = TextLabel::create("Ana", "Helvetica", 20);
    for (Label* label : std::initializer_list<Label*>{number, name}) {
        const Size asItIs = label->contentSize();
        label->setRoom(asItIs.width + 1);
        EXPECT_EQ(label->contentSize(), asItIs);
        // Half the room halves the height as well as the width: the letters shrink and do not
        // wrap.
        label->setRoom(asItIs.width / 2);
        EXPECT_NEAR(label->contentSize().width, asItIs.width / 2, 0.01f);
        EXPECT_NEAR(label->contentSize().height, asItIs.height / 2, 0.01f);
    }
}

TEST_F(Labels, WrapAtBlanksAndBetweenChineseCharacters) {
    EXPECT_EQ(linesOf("汉字汉字汉", 24 * 5), 1);
    EXPECT_EQ(linesOf("汉字汉字汉字", 24 * 5), 2);
    // Five characters of 24 fill 120, so eleven take lines of 5, 5 and 1.
    EXPECT_EQ(linesOf("汉字汉字汉字汉字汉字汉", 24 * 5), 3);
    EXPECT_EQ(linesOf("two words", 80), 2);
    EXPECT_EQ(linesOf("two words", 0), 1);
    EXPECT_EQ(linesOf("two   words", 80), 2);
    EXPECT_EQ(linesOf("汉字汉字，", 24 * 4), 2);
    EXPECT_GT(linesOf("Antidisestablishmentarianism", 100), 3);  // wider than a line: anywhere
    EXPECT_EQ(linesOf("汉字", 5), 2);                            // never less than one character a line
    const char text[] = "a text that fits exactly";
    const float width = TextLabel::create(text, "Helvetica", 24)->contentSize().width;
    // The width measured is given back as the limit, so rounding must not push the last word to a
    // new line.
    EXPECT_EQ(linesOf(text, width), 1);
}

TEST_F(Labels, BearTextsCutAnywhere) {
    const std::string text = "镇 é 🏠 x";
    // Cuts at each byte, so also inside characters of 2, 3 and 4 bytes; text must give back the
    // same broken bytes.
    for (size_t length = 0; length <= text.size(); ++length) {
        auto* label = TextLabel::create(text.substr(0, length), "Helvetica", 22, {100, 0});
        EXPECT_EQ(label->text(), text.substr(0, length));
        EXPECT_LT(label->contentSize().height, 60);
    }
    EXPECT_EQ(widthOf("ab\xe9\x95"), widthOf("ab"));
    EXPECT_EQ(widthOf("a\xff\xc0\x80z"), widthOf("az"));
}

TEST_F(Labels, ShowALetterOfEachScript) {
    for (const char* name : {"Ana", "镇", "😀", "שלום", "مرحبا", "สวัสดี", "नमस्ते", "☕ x"}) {
        EXPECT_TRUE(isReadable(name)) << name;
        EXPECT_GT(widthOf(name), 10) << name;
    }
    // A code point for private use, which has no agreed sign: it gets a width but does not count
    // as readable.
    const char* const unknown = "\U000f0000";
    EXPECT_GT(widthOf(unknown), 5) << "a box";
    for (const char* name : {"", " ", "\u3000", "\u200b\u200d", unknown}) EXPECT_FALSE(isReadable(name)) << name;
    EXPECT_EQ(widthOf("a\u200b\ufe0f"), widthOf("a"));
    EXPECT_FALSE(imageOf({.glyph = 0, .face = 99, .size = 80}).page) << "a computer without any font";
}

TEST(ReadingOrders, AreThoseOfTheirScripts) {
    const auto fromLeft = [](std::u32string text) {
        // Building the order also rewrites text, with brackets mirrored and Arabic letters in
        // joined forms, so text is read afterwards.
        const ReadingOrder order(text);
        std::u32string seen;
        for (size_t place : order.fromLeft(0, text.size())) seen += text[place];
        return seen;
    };
    EXPECT_EQ(fromLeft(U"two words"), U"two words");
    EXPECT_EQ(fromLeft(U"אבג"), U"גבא");
    // The digits keep their order but stand left of the Hebrew word they follow.
    EXPECT_EQ(fromLeft(U"Ana: אב 12!"), U"Ana: 12 בא!");
    EXPECT_EQ(fromLeft(U"(אב) 12"), U"12 (בא)");
    EXPECT_EQ(fromLeft(U"بب"), U"\ufe90\ufe91") << "joined: the first one's form is the right one";
    std::u32string text = U"אב גד";
    EXPECT_EQ(ReadingOrder(text).fromLeft(3, 5), (std::vector<size_t>{4, 3})) << "the second line";
}

// A name may be from right to left, or hold signs that turn round what follows them.
TEST_F(Labels, KeepTheWordsInTheirOrderAfterAnyName) {
    const auto fromLeft = [](std::string_view name) {
        const std::string text = formatText("%s doesn't feel like dancing now.", {name});
        const std::u32string characters = charactersOf(text);
        const PlacedText placed(text, 20, {}, {});
        // Sorted by left edge; a multimap, as characters with the same edge must not be lost.
        std::multimap<float, char32_t> seen;
        for (size_t i = 0; i < characters.size(); ++i) {
            if (!isSilent(characters[i])) seen.emplace(placed.characters[i].left(), characters[i]);
        }
        std::u32string line;
        for (const auto& [place, character] : seen) line += character;
        return line;
    };
    EXPECT_EQ(fromLeft("שלום"), U"םולש doesn't feel like dancing now.");
    EXPECT_EQ(fromLeft("★ שלום"), U"★ םולש doesn't feel like dancing now.");
    // U+202E and U+2067 would turn round what follows them if nothing ended their effect after the
    // name.
    EXPECT_EQ(fromLeft("\u202eAna"), U"Ana doesn't feel like dancing now.");
    EXPECT_EQ(fromLeft("\u2067Ana"), U"Ana doesn't feel like dancing now.");
}

TEST_F(Labels, BitmapFontsSkipWhatTheyLack) {
    engine::allowMissing("bitmap font: UI/Font/none.fnt");
    writePicture("UI/Font/numbers.png", 64, 32);
    write("UI/Font/fontRed.fnt", font);
    auto* label = FontLabel::create("12", "UI/Font/fontRed.fnt");
    EXPECT_EQ(label->contentSize(), (Size{22, 24}));
    label->setText("1 时 missing 2");
    // The seven letters of the word missing have no entry and take no room, while the three blanks
    // still count 6 each.
    EXPECT_EQ(label->contentSize().width, 10 + 6 + 20 + 6 + 6 + 12);
    EXPECT_EQ(label->text(), "1 时 missing 2");
    label->setText("112");
    label->setKerning(-5);
    // 112 is 10 + 10 + 12 wide, and the kerning counts in its two gaps.
    EXPECT_EQ(label->contentSize().width, 32 - 10);
    label->setWidth(20);
    EXPECT_EQ(label->contentSize(), (Size{20, 48}));
    label->setText("");
    label->setWidth(0);
    EXPECT_EQ(label->contentSize().width, 0);

    label->setText("2");
    EXPECT_FALSE(label->setFontFile("UI/Font/none.fnt"));
    expectOneLine("none.fnt");
    write("UI/Font/half.fnt", std::string_view(font).substr(0, 60));
    EXPECT_FALSE(label->setFontFile("UI/Font/half.fnt"));
    expectOneLine("half.fnt");
    // Both failed loads left the earlier font in place, where 2 is 12 wide.
    EXPECT_EQ(label->contentSize().width, 12);
    EXPECT_TRUE(FontLabel::create("7", "UI/Font/none.fnt"));  // a label all the same
}
