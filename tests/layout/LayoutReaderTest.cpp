/*
 * Writes small layouts as XML text, has them read and checks what comes out. A test either calls
 * show, after which root and owner hold the result, or writes the text with file and passes the
 * name to LayoutReader::load or LayoutReader::inspect. The owner records the nodes bound to it by
 * name and what it hears from selectors and data attributes, and the expectations read these
 * records. With inspect the result is a list of contents and errors instead of nodes.
 */
#include <gmock/gmock.h>

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Menu.h"
#include "tests/layout/LayoutFixture.h"

using namespace engine;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

LayoutRoot* makeRoot() {
    return make<LayoutRoot>();
}

}  // namespace

class Layouts : public LayoutFixture {};

TEST_F(Layouts, BindTheirOwner) {
    show(R"(<layout class="test" data-tLNum="2">
                <node name="group" tag="7" data-interval="300"><text name="tfInfo" text="%d of %d"/></node>
                <item name="btnClose" press="pressClose" size="60 60" left="0" bottom="0"/>
                <button name="btnSell" press="pressSell" events="down up" size="60 60" right="0" bottom="0"/>
            </layout>)");
    ASSERT_TRUE(root);
    std::vector<std::string> names;
    for (auto& member : owner->members) names.push_back(member.first);
    EXPECT_THAT(names, ElementsAre("group", "tfInfo", "btnClose", "btnSell"));
    EXPECT_EQ(owner->member("group")->tag(), 7);
    EXPECT_EQ(dynamic_cast<Label*>(owner->member("tfInfo"))->text(), "%d of %d");

    // The kind of node decides whose selector it is; an item without a menu works all the same.
    step();
    tap("btnClose");
    // The button's events name down and up, so one tap calls its selector twice, first with 1 and
    // then with 32. The item's call comes through the menu and is recorded without a number.
    tap("btnSell");
    press("pressClose");
    EXPECT_THAT(owner->heard, ElementsAre("tLNum=2", "interval=300", "menu pressClose", "control pressSell 1",
                                          "control pressSell 32", "menu pressClose"));
}

TEST_F(Layouts, OpenWithoutWhatTheirOwnerWants) {
    // An owner that can bind members but offers no selectors, although the button asks for
    // pressSell. The button has no name either, so btnSell stays null.
    struct Plain : Object, MemberBinder {
        Weak<Node> btnSell;
        bool onAssignMemberVariable(Object*, std::string_view name, Node* node) override {
            if (name == "btnSell") btnSell = node;
            return false;
        }
    };
    const Ref<Plain> plain = new Plain;
    const auto name = file(R"(<layout class="tourTips"><button press="pressSell" size="60 60"/></layout>)");
    forgetLogs();
    // Asked by another name and without its extension.
    const std::string bare = name.substr(0, name.rfind('.'));
    // The layout gives its class as tourTips but is asked for as planeTipsLayer. That costs one
    // line in the log with both names, not the tree.
    EXPECT_TRUE(LayoutReader::load("planeTipsLayer", bare, plain, makeRoot));
    const std::string lines = logs();
    EXPECT_EQ(std::count(lines.begin(), lines.end(), '\n'), 1) << lines;
    EXPECT_THAT(lines, AllOf(HasSubstr("tourTips"), HasSubstr("planeTipsLayer")));
    EXPECT_FALSE(plain->btnSell);
}

TEST_F(Layouts, AreNullWhenMissingOrBroken) {
    engine::allowMissing("layout: ");
    // Every kind of failure has to look the same: null from load with a single line in the log,
    // and a single error from inspect.
    const auto expectNone = [this](const std::string& name) {
        forgetLogs();
        EXPECT_FALSE(LayoutReader::load("test", name, owner, makeRoot));
        const std::string lines = logs();
        EXPECT_EQ(std::count(lines.begin(), lines.end(), '\n'), 1) << lines;
        EXPECT_THAT(LayoutReader::inspect(name).errors, testing::SizeIs(1));
    };
    expectNone(folder + "none.ccbi");
    for (auto* text : {"<layout class='test'><node></layout>", "", "<!-- nothing else -->"}) {
        SCOPED_TRACE(text);
        expectNone(file(text));
    }
}

// Each node stands in a parent of 200 x 100.
TEST_F(Layouts, PlaceNodes) {
    // Boxes count from the parent's lower left corner. Without a position a box is centred: (200 -
    // 40) / 2 = 80. A distance from the top or the right is taken off along with the scaled size:
    // 100 - 5 - 20 = 75, and 200 - 20 - 2 * 40 = 100. A button's x is its middle, 190 - 20 = 170,
    // while a layer's is its left edge unless it has an anchor. Opposite edges stretch a layer
    // without a size: 200 - 10 - 20 = 170.
    const struct {
        const char* node;
        Rect box;
    } cases[] = {
        {R"(<button size="40 20")", {80, 40, 40, 20}},
        {R"(<button size="40 20" left="10" top="5")", {10, 75, 40, 20}},
        {R"(<button size="40 20" right="10%" bottom="5" scale="2")", {100, 5, 80, 40}},
        {R"(<button size="40 20" x="100%-10" y="0")", {170, -10, 40, 20}},
        {R"(<button size="50%-10 100%")", {55, 0, 90, 100}},
        {R"(<layer left="10" right="20" top="30" bottom="40")", {10, 40, 170, 30}},
        {R"(<layer size="40 20" x="50")", {50, 40, 40, 20}},
        {R"(<layer size="40 20" x="50" anchor="0.5 0.5")", {30, 40, 40, 20}},
        {R"(<node)", {0, 0, 200, 100}},
    };
    for (auto& [node, box] : cases) {
        // Each round binds a node called "it", so the list is emptied first and the lookup can't
        // find the one from the round before.
        owner->members.clear();
        show(R"(<layout class="test" size="200 100">)" + std::string(node) + R"( name="it"/></layout>)");
        const Rect found = owner->member("it")->boundingBox();
        for (auto side : {&Rect::x, &Rect::y, &Rect::width, &Rect::height}) {
            EXPECT_NEAR(found.*side, box.*side, 0.01f) << node;
        }
    }
}

TEST_F(Layouts, ArrangeRowsAndColumns) {
    show(R"(<layout class="test" size="400 300">
                <row name="row" gap="10" bottom="0">
                    <button name="a" size="50 40"/>
                    <column name="column" gap="4" top="0"><layer name="b" size="30 10"/><layer name="c" size="20 16"/></column>
                    <button name="d" size="60 20" bottom="0"/>
                </row>
            </layout>)");
    const auto box = [&](const char* name) { return owner->member(name)->boundingBox(); };
    // The row is as wide as its children and gaps, 50 + 10 + 30 + 10 + 60 = 160, as high as the
    // tallest child, and centred: (400 - 160) / 2 = 120.
    EXPECT_EQ(box("row"), Rect(120, 0, 160, 40));
    EXPECT_EQ(box("a"), Rect(0, 0, 50, 40));
    // It starts after a and one gap, 50 + 10 = 60, and is 10 + 4 + 16 = 30 high. Its top of 0
    // hangs it from the row's upper edge: 40 - 30 = 10.
    EXPECT_EQ(box("column"), Rect(60, 10, 30, 30));
    EXPECT_EQ(box("b"), Rect(0, 20, 30, 10));
    EXPECT_EQ(box("c"), Rect(5, 0, 20, 16));
    EXPECT_EQ(box("d"), Rect(100, 0, 60, 20));
}

TEST_F(Layouts, KeepLabelsToTheirEdge) {
    show(
        R"(<layout class="test" size="400 300"><text name="left" left="20"/><text name="right" right="20" text="a"/>
                <text name="wrapped" width="50%" text="a text that needs more than one line of this width"/>
            </layout>)");
    // The texts change after loading, because a label that grows has to keep the edge it was
    // placed by: the right one still ends at 400 - 20 = 380.
    for (auto* name : {"left", "right"}) dynamic_cast<Label*>(owner->member(name))->setText("a longer text");
    EXPECT_NEAR(owner->member("left")->boundingBox().x, 20, 0.01f);
    EXPECT_NEAR(owner->member("right")->boundingBox().right(), 380, 0.01f);
    EXPECT_EQ(owner->member("wrapped")->contentSize().width, 200);
    EXPECT_GT(owner->member("wrapped")->contentSize().height, 80);
}

TEST_F(Layouts, TakeUpStyles) {
    // A style's attributes are defaults for the placeholders in braces, and content marks where
    // the children of the node that uses it go. As box builds on frame, its node "inside" lands in
    // frame's content. The style loop refers to itself, which matters only once a layout uses it.
    const std::string styles = file(R"(<styles>
        <style name="frame" size="100 80" title="" opacity="100">
            <nine name="edge" size="{size}"><content/><text name="title" if="{title}" text="{title}!" fontSize="30"/></nine>
        </style>
        <style name="box" style="frame" opacity="50"><node name="inside"><content/></node></style>
        <style name="loop" style="loop"><node style="loop"/></style>
    </styles>)",
                                    "styles.xml");
    const std::string head = R"(<layout class="test" styles=")" + styles + R"(">)";
    show(head + R"(<layer name="a" style="box" title="Shop" size="300 200">
                       <node name="own"/><text name="title" colour="#010203"/>
                   </layer>
                   <layer name="b" style="frame" opacity="7"/></layout>)");
    const auto* own = owner->member("own");
    ASSERT_TRUE(own);
    EXPECT_EQ(own->parent()->name(), "inside");
    EXPECT_EQ(own->parent()->parent()->name(), "edge");
    // Both layers bring an edge. This one is a's, which took the layer's size; b's would have the
    // style's 100 by 80.
    EXPECT_EQ(owner->member("edge")->contentSize(), (Size{300, 200}));
    EXPECT_EQ(owner->member("a")->opacity(), 50);
    EXPECT_EQ(owner->member("b")->opacity(), 7);
    // The file completes the style's title; an empty one isn't there at all.
    const auto* title = dynamic_cast<TextLabel*>(owner->member("title"));
    EXPECT_EQ(title->text(), "Shop!");
    EXPECT_EQ(title->fontSize(), 30);
    EXPECT_EQ(title->colour(), (Colour{1, 2, 3}));
    const auto named = [](auto& member) { return member.first == "title"; };
    // The layer's own text called title is merged into the style's instead of standing beside it,
    // and b brings none.
    EXPECT_EQ(std::count_if(owner->members.begin(), owner->members.end(), named), 1);

    EXPECT_THAT(LayoutReader::inspect(file(head + R"(<node style="loop"/></layout>)")).errors,
                Contains(HasSubstr("uses itself")));
}

TEST_F(Layouts, TellWhatTheyHoldAndWhatIsWrong) {
    const auto contents = LayoutReader::inspect(file(R"(<layout class="testLayer" play="glow">
        <sprite name="icon" picture="UI/sheet.plist#coin"/>
        <font name="tfNumber" font="UI/Font/fontRed.fnt" text="x5"/>
        <button name="btnBuy" press="pressBuy" picture="a.png" pictureSelected="b.png"/>
        <item press="pressClose"/>
        <timeline name="glow"><key node="icon" time="1" picture="c.png"/></timeline>
        <timeline name="out"><key node="icon" time="1" opacity="0"/><call name="quitAniEnd"/></timeline>
    </layout>)"));
    EXPECT_THAT(contents.errors, IsEmpty());
    const auto listed = [](const std::vector<LayoutReader::Named>& all) {
        std::string text;
        for (auto& [name, kind] : all) text += kind + ":" + name + " ";
        return text;
    };
    EXPECT_EQ(contents.rootClass, "testLayer");
    EXPECT_EQ(listed(contents.members), "sprite:icon font:tfNumber button:btnBuy ");
    EXPECT_EQ(listed(contents.selectors), "control:pressBuy menu:pressClose ");
    // For a call the kind is the timeline it belongs to, and for letters the name is the text and
    // the kind the font file.
    EXPECT_EQ(listed(contents.calls), "out:quitAniEnd ");
    EXPECT_EQ(listed(contents.letters), "UI/Font/fontRed.fnt:x5 ");
    EXPECT_THAT(contents.timelines, ElementsAre("glow", "out"));
    // A picture from a sheet is listed as the sheet, without the part from the # on. Pictures that
    // timeline keys set count too.
    EXPECT_THAT(contents.pictures, ElementsAre("UI/sheet.plist", "a.png", "b.png", "c.png"));

    // One mistake in each, and each must give exactly one error that names the file and the line.
    // The width is a real attribute, but not one for sprites, and visible takes yes or no.
    const char* const wrong[] = {
        R"(<sprit/>)",
        R"(<sprite pikture="a.png"/>)",
        R"(<sprite width="10"/>)",
        R"(<node x="12px"/>)",
        R"(<node visible="true"/>)",
        R"(<text colour="#12345"/>)",
        R"(<node style="noSuchStyle"/>)",
        R"(<timeline name="in"><key node="nobody" time="1" opacity="0"/></timeline>)",
        R"(<node name="a"/><timeline name="in"><key node="a" time="1" sise="0"/></timeline>)",
    };
    for (auto* part : wrong) {
        const auto errors =
            LayoutReader::inspect(file("<layout class='a'>" + std::string(part) + "</layout>")).errors;
        EXPECT_THAT(errors, ElementsAre(HasSubstr("test.ccbi:1"))) << part;
    }
}
