/*
 * Checks what a window does when its layout file breaks off, lacks a node that the window binds,
 * or has a node of another kind there. A test writes its own gaps.ccbi through the fixture, then
 * shows a window whose static LayoutBinding names that file. Showing the window reads the layout
 * and fills the bound members, so the text has to be written first. The results are judged by
 * which members are set, which nodes can be seen and which handlers a tap reaches.
 */
#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "engine/device/Files.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/TableView.h"
#include "tests/support/HeadlessGame.h"

namespace {

// Uses its parts without asking whether they are there.
struct Panel : AbstractPanel {
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void _initUI() override {
        AbstractPanel::_initUI();
        tfPrice->setText("12");
        imgItem->setPicture("icon/none.png");
        btnBuy->setEnabled(false);
    }
    engine::Weak<engine::Label> tfPrice;
    engine::Weak<engine::Sprite> imgItem, imgMark;
    engine::Weak<engine::Button> btnBuy;
};

// The optional imgMark may stay null, and _initUI() leaves it alone. The other three must be set
// even where the file has no fitting node, or _initUI() would go through a null pointer.
const LayoutBinding Panel::layout{"panel",
                                  "gaps.ccbi",
                                  {member<&Panel::tfPrice>("tfPrice"), member<&Panel::imgItem>("imgItem"),
                                   optionalMember<&Panel::imgMark>("imgMark"), member<&Panel::btnBuy>("btnBuy")},
                                  {}};

// What a widget of the window wants lies in the window's own file.
struct Search : engine::Object {
    static const LayoutBinding layout;
    void pressSearch() { ++searches; }
    engine::Weak<engine::Label> tfFound;
    int searches = 0;
};
const LayoutBinding Search::layout{
    "", "", {member<&Search::tfFound>("tfFound")}, {button<&Search::pressSearch>("pressSearch")}};

struct List : AbstractPanel {
    static const LayoutBinding layout;
    const LayoutBinding& layoutBinding() const override { return layout; }
    void pressTab(engine::Node* sender) { pressed += sender->name(); }
    // Appends the event's number after the name, so a single string shows the order of the presses
    // and what came with them.
    void pressSort(engine::Node* sender, unsigned event) {
        pressed += std::string(sender->name()) + std::to_string(event);
    }
    engine::Ref<Search> search = new Search;
    std::string pressed;
};
// The tab is bound as a menu's item and the sort as a button, while the test's file has them the
// other way round. The widget entry passes pressSearch and tfFound on to the search object.
const LayoutBinding List::layout{"panel",
                                 "gaps.ccbi",
                                 {unusedNode("sample")},
                                 {menuItem<&List::pressTab>("pressTab"), button<&List::pressSort>("pressSort")},
                                 nullptr,
                                 {widget<&List::search>()}};

}  // namespace

struct LayoutGaps : HeadlessGame {
    LayoutGaps() { engine::Files::get().setSearchPaths({folder}); }
    ~LayoutGaps() override { engine::Files::get().setSearchPaths(searchPaths); }
    void write(std::string_view text) {
        // A failed assertion here leaves write() but not the test that called it. All texts go to
        // the same file name, so the reader has to forget the earlier one.
        ASSERT_TRUE(engine::Files::get().write(folder + "gaps.ccbi", text));
        engine::LayoutReader::forgetFiles();
    }
    // Members are set before the constructor's body runs, so this holds the paths from before they
    // were replaced, and the destructor can put them back.
    const std::vector<std::string> searchPaths = engine::Files::get().searchPaths();
    engine::Ref<Panel> panel = new Panel;
};

TEST_F(LayoutGaps, HaveStandInsThatAreNotSeen) {
    engine::allowMissing();
    panel->setHolder(scene);
    // The text ends in the middle of a tag. The window must stay closed, yet its button is already
    // set.
    write("<layout class='panel'><text name='tfPrice'");
    panel->show(true);
    EXPECT_FALSE(panel->isShowing());
    EXPECT_TRUE(panel->btnBuy);

    // The label is there, the picture is of another kind, the button is missing.
    write("<layout class='panel'><text name='tfPrice' text='0'/><text name='imgItem' text='?'/></layout>");
    panel->show(true);
    EXPECT_TRUE(panel->isShowing());
    EXPECT_TRUE(panel->tfPrice->visibleWithAncestors());
    EXPECT_EQ(panel->tfPrice->text(), "12");
    panel->btnBuy->setVisible(true);
    EXPECT_FALSE(panel->btnBuy->visibleWithAncestors());
    EXPECT_FALSE(panel->imgItem->visibleWithAncestors());
    EXPECT_FALSE(panel->imgMark);
}

// Another file may have a button where ours has a menu's item, and the other way round.
TEST_F(LayoutGaps, AreNoMatterOfKinds) {
    engine::allowMissing("layout: UI/styles/");
    const engine::Ref<List> list = new List;
    list->setHolder(scene);
    write(R"(<layout class="panel">
        <button name="tab" size="60" x="100" press="pressTab" text="1"/>
        <item name="sort" size="60" x="200" press="pressSort" text="2"/>
        <button name="search" size="60" x="300" press="pressSearch" text="3"/>
        <text name="sample" text="0"/>
    </layout>)");
    list->show(true);
    step();
    for (const char* name : {"tab", "sort", "search"}) tap(name);
    // The tab adds "tab", and the sort adds "sort" and its event 32.
    EXPECT_EQ(list->pressed, "tabsort32");
    EXPECT_EQ(list->search->searches, 1);
    EXPECT_TRUE(list->search->tfFound) << "the file lacks it";
    EXPECT_FALSE(engine::findNode("sample"));
}
