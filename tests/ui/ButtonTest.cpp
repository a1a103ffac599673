/*
 * Checks which button, menu item or dialog a finger reaches and what a press tells its handlers.
 * The buttons write to one shared string: their name with v when pressed, with ^ when the finger
 * is lifted on them and with x when the press ends in another way. takeHeard returns that string
 * and clears it, so each expectation covers what has happened since the one before.
 */
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/ui/Menu.h"
#include "tests/ui/Stage.h"

using namespace engine;

namespace {

struct Buttons : Stage {};
struct Menus : Stage {};

// Takes every touch that reaches it and covers what lies behind.
struct Dialog : Layer {
    Dialog() { setTouchEnabled(true); }
    void registerWithTouchDispatcher() override { TouchDispatcher::get().add(this, this, 1, true); }
    void onEnter() override {
        // The cover is set after the base has entered and removed before it leaves, so the two
        // stay paired however often the dialog goes on and off the stage.
        Layer::onEnter();
        TouchDispatcher::get().addCover(this);
    }
    void onExit() override {
        TouchDispatcher::get().removeCover(this);
        Layer::onExit();
    }
    bool touchBegan(Touch*) override { return true; }
};

// Nothing is drawn here; the node only needs a size to be hit and measured.
Node* picture(Size size = {40, 40}) {
    Node* node = Node::create();
    node->setContentSize(size);
    return node;
}

}  // namespace

TEST_F(Buttons, TellTheStagesOfAPress) {
    Button* b = button(scene, "b", {100, 100, 80, 40});
    const auto scaleWhen = [&](Point way) {
        moveBy(way);
        return b->scaleX();
    };
    // The button reaches from 100 to 180. Moved by -100 the finger is at 10 and the scale falls
    // back to 1; moved back to 110, it is 1.1 again. Leaving the button doesn't end the press:
    // where the finger is lifted decides between ^ and x.
    down({110, 110});
    EXPECT_EQ(takeHeard(), "bv");
    EXPECT_TRUE(b->highlighted());
    EXPECT_FLOAT_EQ(b->scaleX(), 1.1f);
    EXPECT_FLOAT_EQ(scaleWhen({-100, 0}), 1);
    EXPECT_FLOAT_EQ(scaleWhen({100, 0}), 1.1f);
    up();
    EXPECT_EQ(takeHeard(), "b^");
    EXPECT_EQ(b->scaleX(), 1);
    down({110, 110});
    moveBy({100, 0});
    up();
    EXPECT_EQ(takeHeard(), "bvbx");
    // One point outside the corner is already a miss for a button of this size.
    tap({99, 99});
    EXPECT_EQ(takeHeard(), "");
}

TEST_F(Buttons, SmallOnesAnswerThickFingers) {
    button(scene, "small", {100, 100, 30, 30});
    button(scene, "long", {200, 100, 200, 36});
    // The places fit a least size of 40 around the button's middle: 30 points widen to 95 to 135,
    // and a height of 36 to 98 to 138. The width of 200 stays as it is, so 197 misses the long
    // one, and 90 misses the small one.
    for (const Point place : {Point{96, 115}, Point{115, 135}}) {
        tap(place);
        EXPECT_EQ(takeHeard(), "smallvsmall^");
    }
    tap({300, 98});
    EXPECT_EQ(takeHeard(), "longvlong^");
    tap({90, 115});
    tap({197, 118});
    EXPECT_EQ(takeHeard(), "");
}

TEST_F(Buttons, EveryPressEndsWhateverHappensToTheButton) {
    struct {
        const char* what;
        std::function<void(Button*)> happens;
    } cases[] = {
        {"hidden", [](Button* b) { b->setVisible(false); }},
        {"its group is hidden", [](Button* b) { b->parent()->setVisible(false); }},
        {"disabled", [](Button* b) { b->setEnabled(false); }},
        {"its dialog is covered", [](Button* b) { b->setTouchAllowed(false); }},
        {"off the stage", [](Button* b) { b->removeFromParent(); }},
        {"the app goes to the background", [](Button*) { TouchDispatcher::get().cancelAll(); }},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.what);
        Node* group = Node::create();
        scene->addChild(group);
        // The Ref keeps the button alive when it is taken off the stage, as its scale is still
        // read afterwards.
        const Ref<Button> b = button(group, "b", {100, 100, 80, 40});
        down({110, 110});
        one.happens(b);
        frames(1);
        // The press has ended before the finger is lifted, so this adds neither a ^ nor a second
        // x.
        up();
        EXPECT_EQ(takeHeard(), "bvbx");
        EXPECT_EQ(b->scaleX(), 1);
        group->removeFromParent();
    }
}

TEST_F(Buttons, ThoseThatTakeNoFingerLetItThrough) {
    struct {
        const char* what;
        std::function<void(Button*)> prepare;
        const char* heard;
    } cases[] = {
        {"ready", [](Button*) {}, "fvf^"},
        {"disabled", [](Button* b) { b->setEnabled(false); }, "bvb^"},
        {"selected and disabled",
         [](Button* b) {
             b->setSelected(true);
             b->setEnabled(false);
         },
         "bvb^"},
        {"not allowed", [](Button* b) { b->setTouchAllowed(false); }, "bvb^"},
        {"in a hidden group", [](Button* b) { b->parent()->setVisible(false); }, "bvb^"},
        {"scaled to nothing", [](Button* b) { b->parent()->setScale(0); }, "bvb^"},
    };
    // This one lies behind the f of each case and is heard whenever f lets the finger through, so
    // every tap has exactly one taker.
    button(scene, "b", {0, 0, 200, 200});
    for (auto& one : cases) {
        SCOPED_TRACE(one.what);
        Node* group = Node::create();
        scene->addChild(group);
        one.prepare(button(group, "f", {0, 0, 100, 100}));
        tap({50, 50});
        EXPECT_EQ(takeHeard(), one.heard);
        group->removeFromParent();
    }
}

TEST_F(Buttons, ADialogKeepsFingersFromWhatLiesBehind) {
    const Ref<Node> hud = Node::create();
    scene->addChild(hud, 2);
    // This priority puts h ahead of the menu item, as the last tap shows, but it must not help
    // against the cover of the dialog.
    button(hud, "h", {0, 0, 200, 200})->setTouchPriority(-11);
    Menu* menu = Menu::create();
    MenuItem* item = MenuItem::create(picture({200, 200}));
    item->setHandler([this](Node*) { heard += "item"; });
    item->setAnchor({0, 0});
    menu->addChild(item);
    hud->addChild(menu);
    const Ref<Dialog> dialog = make<Dialog>();
    scene->addChild(dialog, 3);
    button(dialog, "d", {0, 0, 50, 50}, -1);
    for (int round = 0; round < 2; ++round) {
        tap({100, 100});
        EXPECT_EQ(takeHeard(), "");
        tap({20, 20});
        EXPECT_EQ(takeHeard(), "dvd^");
        // The group comes back on the stage later than the dialog. That must not bring its buttons
        // in front of it, so the second round expects the same as the first. The Ref keeps the
        // group alive in between.
        hud->removeFromParent(false);
        scene->addChild(hud, 2);
    }
    dialog->removeFromParent();
    tap({100, 100});
    EXPECT_EQ(takeHeard(), "hvh^");
}

TEST_F(Buttons, ShowTheStrongestStateThatHasSomethingToShow) {
    using State = Button::State;
    Button* b = Button::create();
    scene->addChild(b);
    Node* faces[] = {picture(), picture(), picture(), picture()};
    TextLabel* title = TextLabel::create("Go", "Helvetica", 20);
    b->setTitleLabel(title);
    b->setFace(State::normal, faces[0]);
    b->setFace(State::disabled, faces[2]);
    b->setTitle(State::selected, "Here");
    // Gives the index of the first face on show, or -1. A face that was never handed to the button
    // is visible too but has no parent, so both are asked.
    const auto shown = [&] {
        for (int i = 0; i < 4; ++i) {
            if (faces[i]->visible() && faces[i]->parent()) return i;
        }
        return -1;
    };
    EXPECT_EQ(b->contentSize(), (Size{40, 40}));
    EXPECT_EQ(shown(), 0);
    b->setSelected(true);
    b->setEnabled(false);
    // Selected is stronger than disabled but has only a title so far. Face and title are chosen
    // separately: the disabled face appears together with the title Here.
    EXPECT_EQ(shown(), 2);  // no selected face yet
    EXPECT_EQ(title->text(), "Here");
    b->setFace(State::selected, faces[3]);
    EXPECT_EQ(shown(), 3);
    b->setEnabled(true);
    b->setSelected(false);
    EXPECT_EQ(shown(), 0);
    EXPECT_EQ(title->text(), "Go");
    // Windows write into the label itself; that text comes back as well.
    title->setText("Go 5");
    // Selecting shows Here in the same label. Leaving that state has to bring back Go 5 and not
    // the Go that was set at first.
    b->setSelected(true);
    b->setSelected(false);
    EXPECT_EQ(title->text(), "Go 5");
}

TEST_F(Menus, PressAnItemOnlyWhenTheFingerIsLiftedOnIt) {
    Menu* menu = Menu::create();
    scene->addChild(menu);
    const auto item = [&](int tag, Point at) {
        MenuItem* made = MenuItem::create(picture(), picture(), picture());
        made->setPosition(at);
        made->setHandler([this, tag](Node* sender) {
            EXPECT_EQ(sender->tag(), tag);
            heard += std::to_string(tag);
        });
        menu->addChild(made, 0, tag);
        return made;
    };
    item(1, {100, 100});
    MenuItem* tab = item(2, {150, 100});
    // It lies under both items and was added later, yet the menu is offered the finger first.
    button(scene, "b", {0, 0, 300, 300});
    tap({100, 100});
    EXPECT_EQ(takeHeard(), "1");
    down({100, 100});
    // The finger goes from the first item to the second. Neither is pressed, and b hears nothing
    // either, as the menu has taken the finger from the start.
    moveBy({50, 0});
    up();
    EXPECT_EQ(takeHeard(), "");
    // The current tab: selected and disabled, the finger goes on.
    static_cast<MenuItem*>(menu->childByTag(2))->setSelected(true);
    tab->setEnabled(false);
    tap({150, 100});
    EXPECT_EQ(takeHeard(), "bvb^");
    EXPECT_TRUE(tab->selected());
    menu->setTouchAllowed(false);
    tap({100, 100});
    EXPECT_EQ(takeHeard(), "bvb^");
}
