/*
 * Presses two tabs in turn and reads off which pages are visible. No page shows after build;
 * select then shows the pages of the given item, hides the rest and returns the item's index.
 */
#include "Classes/framework/UIComponent/Tabs.h"

#include "engine/ui/Menu.h"
#include "tests/ui/Stage.h"

using namespace engine;

struct TabsOfAWindow : Stage {
    TabsOfAWindow() {
        for (Node* node : std::initializer_list<Node*>{people, shops, shared, one, two}) scene->addChild(node);
        // The shared node belongs to both pages, so hiding the old page must not hide it in the
        // new one.
        tabs.build({{one.get(), {people, shared}}, {two.get(), {shops, shared}}});
    }
    std::string shown() const {
        return std::string(people->visible() ? "people " : "") + (shops->visible() ? "shops " : "") +
               (shared->visible() ? "shared" : "");
    }
    Ref<Node> people = Node::create(), shops = Node::create(), shared = Node::create();
    Ref<MenuItem> one = MenuItem::create(Node::create()), two = MenuItem::create(Node::create());
    Tabs tabs;
};

TEST_F(TabsOfAWindow, ShowThePageOfThePressedOne) {
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(tabs.select(one), 0);
    EXPECT_EQ(shown(), "people shared");
    EXPECT_EQ(tabs.select(two), 1);
    EXPECT_EQ(shown(), "shops shared");
    EXPECT_TRUE(one->enabled() && !one->selected());
    EXPECT_TRUE(!two->enabled() && two->selected());
    EXPECT_GT(two->z(), one->z());
    // An unknown item changes nothing and gets the current index.
    EXPECT_EQ(tabs.select(scene), 1) << "none of them";
    EXPECT_EQ(shown(), "shops shared");
}
