/*
 * Types, pastes, deletes, marks and points in text fields, and reads the text back. Keys and
 * insertions go through static functions to whichever field has the keyboard open, so a test opens
 * one first. The fixture is the field's delegate: it notes what it is asked and may refuse a
 * change. Tests that need longer texts take the delegate away.
 */
#include "engine/ui/TextField.h"

#include "tests/ui/Stage.h"

using namespace engine;
using Key = TextField::Key;

namespace {

struct TextFields : Stage, TextFieldDelegate {
    TextFields() {
        field->setDelegate(this);
        scene->addChild(field);
    }
    // At most six characters.
    bool onTextFieldInsertText(TextField* sender, const char* text, int length) override {
        asked.push_back(std::string(text, static_cast<size_t>(length)) + " into " + sender->text());
        // True refuses the insertion. With "abc" in place, "defg" would make 3 + 4 = 7 and is
        // turned down.
        return sender->characterCount() + length > 6;
    }
    bool onTextFieldDeleteBackward(TextField*, const char* text, int) override {
        asked.push_back(std::string("delete ") + text);
        // True keeps the character that was about to be deleted.
        return keeps;
    }

    std::vector<std::string> asked;
    bool keeps = false;
    Ref<TextField> field = TextField::create("", "Helvetica", 24, {200, 40});
};

}  // namespace

TEST_F(TextFields, AskBeforeTheTextChanges) {
    // No field is open, so this goes nowhere; the delegate's notes below begin with "abc".
    TextField::insertIntoOpenField("nobody listens");
    EXPECT_TRUE(field->openKeyboard());
    TextField::insertIntoOpenField("abc");
    TextField::insertIntoOpenField("defg");  // a paste, refused as a whole
    EXPECT_EQ(field->text(), "abc");
    EXPECT_EQ(asked, (std::vector<std::string>{"abc into ", "defg into abc"}));
    field->setText("a城镇");
    // Characters are counted, not bytes: in UTF-8 the text takes seven. Backspace likewise takes
    // all three bytes of the last one.
    EXPECT_EQ(field->characterCount(), 3);
    TextField::pressInOpenField(Key::backspace);
    EXPECT_EQ(field->text(), "a城");
    EXPECT_EQ(asked.back(), "delete 镇");
    keeps = true;
    TextField::pressInOpenField(Key::backspace);
    EXPECT_EQ(field->text(), "a城");
    field->appendText("{12}");
    EXPECT_EQ(field->text(), "a城{12}");
    // Only a field with room for several lines takes them.
    for (float height : {40.f, 100.f}) {
        field->setContentSize({200, height});
        field->setText("");
        TextField::insertIntoOpenField("a\nb");
        EXPECT_EQ(field->text(), height == 40 ? "a b" : "a\nb");
    }
}

// Each case presses some keys and then types "_", which shows where the cursor was.
TEST_F(TextFields, AreWrittenInLikeAnyOther) {
    constexpr HeldKeys shift{.shift = true}, ctrl{.ctrl = true}, both{true, true};
    // The cursor starts at the end of the text: in the first case it goes from 3 to 1 and back to
    // 2. Ctrl with left stops before a word, ctrl with right behind one. What is marked with shift
    // gives way to the "_". Joined emoji, a flag's two halves and a letter with its accent are
    // passed or deleted as one character.
    const struct {
        const char* text;
        std::vector<std::pair<Key, HeldKeys>> keys;
        const char* written;
    } cases[] = {
        {"abc", {{Key::left, {}}, {Key::left, {}}, {Key::right, {}}}, "ab_c"},
        {"abc", {{Key::home, {}}, {Key::left, {}}, {Key::remove, {}}}, "_bc"},
        {"abc", {{Key::home, {}}, {Key::end, {}}, {Key::remove, {}}, {Key::right, {}}}, "abc_"},
        {"one two", {{Key::left, ctrl}}, "one _two"},
        {"one two", {{Key::home, {}}, {Key::right, ctrl}}, "one_ two"},
        {"one two", {{Key::backspace, ctrl}}, "one _"},
        {"abc", {{Key::left, shift}, {Key::left, shift}}, "a_"},
        {"abc", {{Key::left, {}}, {Key::home, shift}, {Key::remove, {}}}, "_c"},
        {"one two", {{Key::left, both}, {Key::left, {}}}, "one _two"},  // to where the mark began
        {"one two", {{Key::home, shift}, {Key::right, {}}}, "one two_"},
        {"a\U0001f468\u200d\U0001f469\u200d\U0001f467b", {{Key::left, {}}, {Key::backspace, {}}}, "a_b"},
        {"a\r\nb", {{Key::left, {}}, {Key::backspace, {}}}, "a\r_b"},  // pasted from another system
        {"\U0001f1eb\U0001f1f7\U0001f1e9\U0001f1ea", {{Key::backspace, {}}}, "\U0001f1eb\U0001f1f7_"},
        {"ce\u0301\U0001f44d\U0001f3fd", {{Key::left, {}}, {Key::left, {}}}, "c_e\u0301\U0001f44d\U0001f3fd"},
        {"אבג", {{Key::right, {}}}, "אב_ג"},  // from right to left
        {"first\nand last", {{Key::home, {}}, {Key::up, {}}}, "_first\nand last"},
        {"first\nand last", {{Key::up, {}}, {Key::home, {}}, {Key::down, {}}}, "first\n_and last"},
        {"first\nand last", {{Key::up, {}}, {Key::end, {}}}, "first_\nand last"},
        {"first\nand last", {{Key::home, ctrl}, {Key::end, ctrl}}, "first\nand last_"},
    };
    // The limit of six characters would refuse most of these texts.
    field->setDelegate(nullptr);
    field->setContentSize({300, 100});
    field->openKeyboard();
    for (const auto& test : cases) {
        field->setText(test.text);
        for (const auto& [key, held] : test.keys) TextField::pressInOpenField(key, held);
        TextField::insertIntoOpenField("_");
        EXPECT_EQ(field->text(), test.written);
    }
}

TEST_F(TextFields, KeepWhatIsMarkedWhereItsSuccessorIsRefused) {
    field->openKeyboard();
    field->setText("abcdef");
    TextField::pressInOpenField(Key::left, {.shift = true});
    TextField::insertIntoOpenField("too long");
    EXPECT_EQ(field->text(), "abcdef");
    EXPECT_EQ(TextField::markedInOpenField(), "f");
    // Passes because the delegate sees the text without the marked "f": 5 + 1 is 6, while the full
    // text would give 6 + 1 = 7. After a refusal the marked character is back, as seen above.
    TextField::insertIntoOpenField("g");  // as long as before
    EXPECT_EQ(field->text(), "abcdeg");
}

TEST_F(TextFields, TakeTheCursorFromAFinger) {
    field->setDelegate(nullptr);
    field->setAnchor({0, 0});
    field->setText("iiiiiiiiii");
    tap({1, 20});  // not open yet
    field->openKeyboard();
    // Lands at the end, so the tap before the field was open did not move the cursor.
    TextField::insertIntoOpenField("b");
    tap({1, 20});
    TextField::insertIntoOpenField("a");
    EXPECT_EQ(field->text(), "aiiiiiiiiiib");
    down({190, 20});
    // Drags from behind the text to its beginning, which marks all of it.
    moveBy({-189, 0});
    up();
    EXPECT_EQ(TextField::markedInOpenField(), field->text());
    // Of a text that is longer than the field, the finger reaches what is seen.
    field->setText(std::string(50, 'm') + "z");
    // The end of the text is what shows, so a tap near the right edge puts the cursor behind the
    // "z".
    tap({198, 20});
    TextField::pressInOpenField(Key::backspace);
    EXPECT_EQ(field->text(), std::string(50, 'm'));
    field->setPosition({300, 100});
    // The cursor stands at the field's right edge, 300 + 200, and its place follows the field when
    // that moves.
    EXPECT_FLOAT_EQ(TextField::cursorInOpenField().right(), 500);
}

TEST_F(TextFields, ShareOneKeyboardAndOutliveTheirLayout) {
    TextField* other = TextField::create("Name", "Helvetica", 24, {200, 40});
    scene->addChild(other);
    field->openKeyboard();
    other->openKeyboard();
    EXPECT_FALSE(field->keyboardOpen());
    EXPECT_EQ(TextField::openField(), other);
    field->openKeyboard();
    TextField::insertIntoOpenField("kept");
    field->removeFromParent();
    frames(1);
    // Leaving the scene closes the keyboard, while the text stays with the field, which the
    // fixture's Ref keeps alive.
    EXPECT_EQ(TextField::openField(), nullptr);
    scene->addChild(field);
    EXPECT_EQ(field->text(), "kept");
}
