/*
 * Tests the tools that the other tests tap with: finding a button by its row, scrolling to it,
 * matching texts, and noticing a tap that reaches nothing. Each row's button adds its index to
 * sold, so both the rows hit and their order can be checked.
 */
#include "engine/draw/Label.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "tests/support/HeadlessGame.h"

using namespace engine;

namespace {

// Thirty rows, of which two fit into the view. Each has a button.
struct Fingers : HeadlessGame {
    Fingers() {
        list->container()->setContentSize({400, 3000});
        list->setPosition({100, 100});
        scene->addChild(list);
        for (int i = 0; i < 30; ++i) {
            Node* const row = Node::create();
            row->setPosition({0, 100.f * static_cast<float>(i)});
            Label* const name = TextLabel::create("M" + std::to_string(i), "Helvetica", 20);
            name->setPosition({50, 50});
            Button* const button = Button::create();
            button->setContentSize({100, 50});
            button->setPosition({300, 50});
            button->setSelector("pressSell");
            button->addHandler([this, i](Node*, unsigned) { sold.push_back(i); });
            row->addChild(name);
            row->addChild(button);
            list->container()->addChild(row);
        }
        step();
    }
    const Ref<ScrollView> list = ScrollView::create({400, 200});
    std::vector<int> sold;
};

}  // namespace

TEST_F(Fingers, PressInTheRowThatIsMeantAndScrollToIt) {
    // Rows are 100 high and the view 200, so these have to be scrolled to in both directions
    // before a finger can hit their button.
    for (const char* row : {"M1", "M27", "M10", "M2"}) press("pressSell", inRow(row));
    EXPECT_EQ(sold, (std::vector{1, 27, 10, 2}));
    tapText("M29");
    EXPECT_FALSE(findText("M2")) << "whole words";
    EXPECT_TRUE(reads("M29 [Sell|Keep]"));
}

TEST_F(Fingers, AreNotHeardBehindACoverOrByWhatIsDisabled) {
    dynamic_cast<Button*>(findSelector("pressSell"))->setEnabled(false);
    tapInVain("pressSell");
    // The cover has no handler and lies in front of the whole list, so it swallows the tap and
    // sold stays empty.
    Button* const cover = Button::create();
    cover->setContentSize({2000, 2000});
    scene->addChild(cover, 1);
    tapInVain("pressSell@2");
    EXPECT_TRUE(sold.empty());
}
