/*
 * Checks how UIChatText splits a string into text runs and emotions and lays them out in lines.
 * lines() rebuilds the visible text from the positions of the child nodes, so the tests compare
 * what a reader would see.
 */
#include <gmock/gmock.h>

#include "Classes/funcmodules/CommUI/widgets/UIChatText.h"
#include "tests/support/HeadlessGame.h"

using engine::Node;
using engine::TextLabel;
using testing::ElementsAre;

struct ChatText : HeadlessGame {
    // The lines from the top, each with its runs from the left; an emotion is a star.
    std::vector<std::string> lines() const {
        // Sorted by falling y, then by rising x, which is reading order.
        std::map<float, std::map<float, std::string>, std::greater<>> runs;
        for (const auto& node : text->children()) {
            const auto* label = dynamic_cast<engine::Label*>(node.get());
            runs[node->position().y][node->position().x] = label ? label->text() : "*";
        }
        std::vector<std::string> lines;
        for (const auto& [y, line] : runs) {
            lines.emplace_back();
            for (const auto& [x, run] : line) lines.back() += run;
        }
        return lines;
    }
    // Font and size must match those of setString(), or the expected widths would be off.
    static float widthOf(const char* letters) {
        return TextLabel::create(letters, "Helvetica", 24)->contentSize().width;
    }

    engine::Ref<UIChatText> text = UIChatText::create();
};

TEST_F(ChatText, PutsEmotionsBetweenTheWords) {
    text->setString("one{3}two{999}{4}\nthree{");
    // An unknown emotion stays as text, and the newline starts no new line.
    EXPECT_THAT(lines(), ElementsAre("one*two{999}*three{"));
    EXPECT_EQ(text->childCount(), 5);
    const auto first = text->children();
    text->setString("one{3}two{999}{4}\nthree{");
    // Setting the same string again must keep the very same nodes.
    EXPECT_EQ(text->children(), first);
}

TEST_F(ChatText, BreaksFullLinesBetweenLetters) {
    // Three letters fit, a fourth does not, so eight letters break into 3, 3 and 2.
    text->setLimitWidth(widthOf("城市城") + 3);
    text->setString("城市城市城市城市");
    EXPECT_THAT(lines(), ElementsAre("城市城", "市城市", "城市"));
    EXPECT_EQ(text->contentSize().width, widthOf("城市城"));

    // What isn't text goes on whole, and a line never stays empty.
    text->setLimitWidth(widthOf("i"));
    text->setString("WW{1}");
    EXPECT_THAT(lines(), ElementsAre("W", "W", "*"));
    // These bytes are not valid UTF-8, and stay together despite the narrow limit.
    text->setString("\x80\x80\x80");
    EXPECT_EQ(text->childCount(), 1);
}

TEST_F(ChatText, StandsOnItsLastLine) {
    text->setLimitWidth(200);
    text->setItemList({{.string = "small", .fontSize = 12}, {.kind = stUIChatTextItem::emotion, .string = "{1}"}});
    // The taller emotion sets the line's height.
    EXPECT_EQ(text->contentSize().height, UIChatText::GetEmotionFrame(1)->size().height);
    EXPECT_EQ(text->firstChild()->position(), engine::Point());
    text->setItemList({});
    EXPECT_EQ(text->childCount(), 0);
}
