/*
 * Runs the timelines of small layouts frame by frame and checks the nodes, the calls the owner
 * hears and the completion callbacks. The fixture shows a layout with two timelines, and the tests
 * start one by name with run, let frames pass with step and look at the box in between. Some tests
 * show or load a layout of their own, for timelines that repeat or start by themselves.
 */
#include <gmock/gmock.h>

#include "engine/draw/Sprite.h"
#include "tests/layout/LayoutFixture.h"

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

class LayoutTimelines : public LayoutFixture {
protected:
    // A box that comes in by 100 points to the left, goes out by fading, and calls at the end of both.
    LayoutTimelines() {
        // A key's move is an offset from the place the layout gives the node: with x at 50, -100
        // puts the box at -50 and 0 puts it back at 50.
        show(R"(<layout class="test" size="400 300">
                    <layer name="box" size="100 100" x="50"/>
                    <timeline name="in">
                        <key node="box" time="0" move="-100 0"/><key node="box" time="0.2" move="0"/>
                        <call name="inEnd"/>
                    </timeline>
                    <timeline name="out">
                        <key node="box" time="0" opacity="200"/><key node="box" time="0.2" opacity="0" visible="no"/>
                        <call time="0.1" name="half"/><call name="quitAniEnd"/>
                    </timeline>
                </layout>)");
        box = owner->member("box");
        timelines = root->timelines();
    }

    // Weak, so that a test can see the box go when its tree is freed.
    Weak<Node> box;
    Ref<Timelines> timelines;
};

TEST_F(LayoutTimelines, Run) {
    box->setScale(3);
    timelines->run("in");
    EXPECT_EQ(box->position().x, -50);  // at once
    EXPECT_EQ(timelines->running(), "in");
    // Three frames of 1/30 s after the first make 0.1 s, half the way from -50 to 50. Three more
    // reach the end at 0.2 s.
    step(4);  // the first frame counts as time 0
    EXPECT_NEAR(box->position().x, 0, 0.01f);
    EXPECT_THAT(owner->heard, IsEmpty());
    step(3);
    EXPECT_EQ(box->position().x, 50);
    EXPECT_THAT(owner->heard, ElementsAre("inEnd"));
    EXPECT_EQ(timelines->running(), "");
    // Afterwards the nodes are free; what a timeline doesn't name stays as the code set it.
    box->setPosition({7, 7});
    int ended = 0;
    // An unknown name still completes, but in the next frame and not inside run, so a caller can
    // count on the callback coming later.
    timelines->run("no such timeline", [&] { ++ended; });
    EXPECT_EQ(ended, 0);
    step();
    EXPECT_EQ(ended, 1);
    step(10);
    EXPECT_EQ(box->position(), (Point{7, 7}));
    EXPECT_EQ(box->scaleX(), 3);
}

TEST_F(LayoutTimelines, ReplaceEachOther) {
    int completed = 0;
    timelines->run("out", [&] { ++completed; });
    step(5);
    EXPECT_THAT(owner->heard, ElementsAre("half"));
    // The new run drops the old one with its remaining call and its callback: completed ends at
    // 10, not 11, and quitAniEnd isn't heard.
    timelines->run("in", [&] { completed += 10; });
    step(30);
    EXPECT_THAT(owner->heard, ElementsAre("half", "inEnd"));
    EXPECT_EQ(completed, 10);
}

TEST_F(LayoutTimelines, MayFreeTheirTreeInACall) {
    owner->onCall = [&](const std::string& call) {
        if (call == "half") root->removeFromParent();
    };
    int completed = 0;
    timelines->run("out", [&] { ++completed; });
    // Gives up the fixture's own reference, so that it can't keep the timelines alive when the
    // call removes the root in the middle of a frame.
    timelines = nullptr;
    step(30);
    EXPECT_FALSE(root);
    EXPECT_FALSE(box);
    EXPECT_THAT(owner->heard, ElementsAre("half"));
    EXPECT_EQ(completed, 0);
}

TEST_F(LayoutTimelines, AreActionsOfTheRoot) {
    timelines->run("out");
    step(4);
    const auto opacity = box->opacity();
    EXPECT_EQ(opacity, 100);
    // Off stage it waits, unless the root is cleaned up.
    const Ref<Node> held = root.get();
    root->removeFromParent(false);
    step(10);
    EXPECT_EQ(box->opacity(), opacity);
    scene->addChild(root);
    step(2);
    EXPECT_LT(box->opacity(), opacity);
    root->stopAllActions();
    step(30);
    // The last key, which would have hidden the box at opacity 0, is not reached any more.
    EXPECT_GT(box->opacity(), 0);
    EXPECT_TRUE(box->visible());
    EXPECT_EQ(timelines->running(), "");
}

TEST_F(LayoutTimelines, PlayByThemselvesOnceOnStage) {
    const auto name = file(R"(<layout class="test" play="ani"><node name="a"/>
        <timeline name="ani"><key node="a" time="0" rotation="90"/><key node="a" time="1" rotation="0"/></timeline>
    </layout>)");
    const Ref<LayoutRoot> balloon = LayoutReader::load("test", name, owner, [] { return make<LayoutRoot>(); });
    step(60);
    // Off stage the clock stands still, but the first key's value already shows.
    EXPECT_EQ(owner->member("a")->rotation(), 90);
    int completed = 0;
    balloon->timelines()->setCompleted([&] {
        ++completed;
        balloon->removeFromParent(false);
    });
    scene->addChild(balloon);
    step(60);
    EXPECT_EQ(owner->member("a")->rotation(), 0);
    EXPECT_EQ(completed, 1);
}

TEST_F(LayoutTimelines, RepeatAndJump) {
    // The length of 0.4 carries the round on past the last key at 0.3. With ease="hold" the scale
    // jumps at 0.2 instead of gliding there, and a key without a time stands at 0.
    show(R"(<layout class="test"><node name="a"/><node name="b"/>
        <timeline name="spin" repeat="yes" length="0.4">
            <key node="a" time="0" scale="1 2"/><key node="a" time="0.2" scale="3" ease="hold"/>
            <key node="b" visible="no"/><key node="b" time="0.3" visible="yes"/>
            <call name="turn"/>
        </timeline></layout>)");
    owner->heard.clear();
    // Taken from the new root, since the fixture's timelines member still belongs to the layout
    // from its constructor.
    root->timelines()->run("spin");
    const Node *a = owner->member("a"), *b = owner->member("b");
    EXPECT_FALSE(b->visible());
    step(6);
    EXPECT_EQ(a->scaleY(), 2);
    step(5);
    EXPECT_EQ(a->scaleY(), 3);
    EXPECT_TRUE(b->visible());
    step(5);
    EXPECT_EQ(a->scaleX(), 1);
    EXPECT_FALSE(b->visible());
    run(2);
    // 15 frames and 2 s make about 2.5 s, which is six full rounds of 0.4 s with one call at the
    // end of each.
    EXPECT_EQ(owner->heard.size(), 6u);
}

// A frame may fall just short of a round's end, near enough to count as the end.
TEST_F(LayoutTimelines, RepeatFromTheStartWhenAFrameAllButReachesTheEnd) {
    show(R"(<layout class="test"><node name="a"/>
        <timeline name="spin" repeat="yes">
            <key node="a" time="0" rotation="0"/><key node="a" time="0.5" rotation="90"/><call name="turn"/>
        </timeline></layout>)");
    owner->heard.clear();
    root->timelines()->run("spin");
    step();
    // The first frame stops 0.00005 s short of the end at 0.5 and counts as one round. The second
    // brings the sum to 1.4999, just short of the third end, and adds two more. The rotation must
    // then be the start's 0, not nearly 90.
    for (float dt : {0.49995f, 0.99995f}) Director::get().frame(dt);
    EXPECT_THAT(owner->heard, ElementsAre("turn", "turn", "turn"));
    EXPECT_EQ(owner->member("a")->rotation(), 0);
    EXPECT_EQ(root->timelines()->running(), "spin");
}
