#include "engine/ui/TextField.h"

#include "tests/ui/Stage.h"

using namespace engine;

namespace {

struct TextFields : Stage, TextFieldDelegate {
    TextFields() {
        field->setDelegate(this);
        scene->addChild(field);
    }
    // At most six characters.
    bool onTextFieldInsertText(TextField* sender, const char* text, int length) override {
        asked.push_back(std::string(text, static_cast<size_t>(length)) + " into " + sender->text());
        return sender->characterCount() + length > 6;
    }
    bool onTextFieldDeleteBackward(TextField*, const char* text, int) override {
        asked.push_back(std::string("delete ") + text);
        return keeps;
    }

    std::vector<std::string> asked;
    bool keeps = false;
    Ref<TextField> field = TextField::create("", "Helvetica", 24, {200, 40});
};

}  // namespace

TEST_F(TextFields, AskBeforeTheTextChanges) {
    TextField::insertIntoOpenField("nobody listens");
    EXPECT_TRUE(field->openKeyboard());
    TextField::insertIntoOpenField("abc");
    TextField::insertIntoOpenField("defg");  // a paste, refused as a whole
    EXPECT_EQ(field->text(), "abc");
    EXPECT_EQ(asked, (std::vector<std::string>{"abc into ", "defg into abc"}));
    field->setText("a城镇");
    EXPECT_EQ(field->characterCount(), 3);
    TextField::deleteBackwardInOpenField();
    EXPECT_EQ(field->text(), "a城");
    EXPECT_EQ(asked.back(), "delete 镇");
    keeps = true;
    TextField::deleteBackwardInOpenField();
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
    EXPECT_EQ(TextField::openField(), nullptr);
    scene->addChild(field);
    EXPECT_EQ(field->text(), "kept");
}
