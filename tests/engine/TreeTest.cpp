/*
 * Drives the engine through the director one frame at a time and compares object lifetimes, the
 * node tree, actions, schedules and notices with what they should be after a known number of
 * frames. Each test begins with a fresh scene that is already on stage, and then alternates
 * between changing something and letting frames pass. Much of what is tested is put off until a
 * later point in a frame, so the place of each frames() call matters as much as its count. Hooks
 * and callbacks change the tree or the subscriptions while these are being walked through, which
 * is where mistakes would show.
 */
#include <gtest/gtest.h>

#include <thread>

#include "engine/core/Action.h"
#include "engine/core/Director.h"
#include "engine/core/Layer.h"
#include "engine/core/Notifications.h"
#include "engine/core/Scheduler.h"

using namespace engine;

namespace {

// The expected numbers rest on this step: 15 frames are half a second, 30 are one second.
constexpr float frameTime = 1.f / 30;

void frames(int count, float dt = frameTime) {
    for (int i = 0; i < count; ++i) Director::get().frame(dt);
}

// A fresh scene on stage.
class Stage : public testing::Test {
protected:
    Stage() {
        // The scene is made before this body runs, although it is declared below. The director
        // only takes note of it here; the frame that follows brings it on stage.
        Director::get().replaceScene(scene);
        frames(1);
    }
    Ref<Scene> scene = Scene::create();
};

// Counts before anything else happens, so a hook that takes the node off finds its entry or exit
// already counted. The hooks lie on both sides of the Node call, so a test can change the tree
// before or after the base class has done its part.
struct Counting : Node {
    int entered = 0, left = 0;
    std::function<void()> beforeEnter, afterEnter, beforeExit, afterExit;
    void onEnter() override {
        ++entered;
        if (beforeEnter) beforeEnter();
        Node::onEnter();
        if (afterEnter) afterEnter();
    }
    void onExit() override {
        ++left;
        if (beforeExit) beforeExit();
        Node::onExit();
        if (afterExit) afterExit();
    }
};

}  // namespace

using Objects = Stage;

TEST_F(Objects, LiveUntilTheFrameEndsAndLongerWhenHeldAgain) {
    // Static, because a local struct can't reach the ordinary variables of the function around it.
    static int alive = 0;
    struct Counted : Object {
        Counted() { ++alive; }
        ~Counted() override { --alive; }
        bool init() { return true; }
    };
    // Nothing but a weak reference points to this one, yet it counts as alive until the frame
    // ends.
    Weak<Counted> watched = make<Counted>();
    Ref<Counted> kept = make<Counted>();
    Counted* plain = kept;
    kept = nullptr;
    EXPECT_EQ(alive, 2);
    // The plain pointer is still good, because dropping the last Ref frees nothing before the end
    // of the frame. Held again in time, the object outlives that frame, while the watched one
    // goes: 2 alive become 1.
    kept = plain;
    frames(1);
    EXPECT_EQ(alive, 1);
    EXPECT_FALSE(watched);
    kept = nullptr;
    frames(1);
    EXPECT_EQ(alive, 0);
}

TEST_F(Objects, AreGoneForAllOthersBeforeTheirDestructorActs) {
    static int heard = 0;
    struct Leaving : Object {
        Weak<Leaving> self;
        void hear(Object*) { ++heard; }
        bool init() {
            self = this;
            Notifications::get().add(this, {this, &Leaving::hear}, "left");
            return true;
        }
        // By now weak references to the object must be empty and its own subscription silent.
        // Otherwise the post below would call hear() on an object that is half destroyed.
        ~Leaving() override {
            EXPECT_FALSE(self);
            Notifications::get().post("left", this);
        }
    };
    make<Leaving>();
    frames(1);
    EXPECT_EQ(heard, 0);
}

TEST_F(Objects, CallbacksSkipTheDead) {
    struct Target : Object {
        int calls = 0;
        bool init() { return true; }
        void hear(int by) { calls += by; }
    };
    Ref<Target> target = make<Target>();
    Callback<int> callback(target.get(), &Target::hear);
    callback(3);
    EXPECT_EQ(target->calls, 3);
    target = nullptr;
    frames(1);
    EXPECT_FALSE(callback);
    // Has no expectation of its own: the call must simply do nothing, as there is no target left
    // to count it.
    callback(3);
}

using Tree = Stage;

TEST_F(Tree, EntersAndLeavesOnceHoweverChildrenComeAndGo) {
    auto* parent = new Counting;
    const Ref<Counting> holdParent = parent;
    Ref<Counting> early = new Counting, late = new Counting, during = new Counting;
    // One child comes before Node::onEnter has run and one after it. Whichever of the two brings a
    // child on stage, the parent's entering or addChild itself, the other must not do so again.
    parent->beforeEnter = [&] { parent->addChild(early); };
    parent->afterEnter = [&] { parent->addChild(late); };
    parent->beforeExit = [&] { parent->addChild(during); };
    scene->addChild(parent);
    EXPECT_EQ(early->entered, 1);
    EXPECT_EQ(late->entered, 1);
    // The child leaves through removeChild while its parent is leaving too, and still may count
    // only one exit.
    parent->beforeExit = [&] { parent->removeChild(early); };
    parent->removeFromParent();
    for (auto* node : {parent, early.get(), late.get()}) {
        EXPECT_EQ(node->entered, 1);
        EXPECT_EQ(node->left, 1);
    }
}

TEST_F(Tree, ANodeMayTakeItselfOffWhileItEntersOrLeaves) {
    const Ref<Counting> shy = new Counting, restless = new Counting, other = new Counting, child = new Counting;
    shy->addChild(child);
    shy->beforeEnter = [&] { shy->removeFromParent(); };
    scene->addChild(shy);
    EXPECT_FALSE(shy->onStage());
    EXPECT_EQ(shy->left, 1);
    // Whether the child came on stage at all is left open. It must only not have entered without
    // leaving.
    EXPECT_EQ(child->entered, child->left);

    Node* holder = Node::create();
    scene->addChild(holder);
    holder->addChild(other);
    holder->addChild(restless);
    // Changes the holder's children while the holder is telling them to leave, so that walk must
    // bear a child that vanishes and another that moves elsewhere.
    other->beforeExit = [&] { other->removeFromParent(); };
    // Moves on to a place that stays on stage, while its old one leaves.
    other->afterExit = [&] {
        restless->removeFromParent();
        scene->addChild(restless);
    };
    holder->removeFromParent();
    EXPECT_EQ(other->left, 1);
    EXPECT_EQ(other->parent(), nullptr);
    EXPECT_TRUE(restless->onStage());
    // Once with the holder and once with the scene. Its one exit belongs to the holder, whose
    // leaving must not reach it again in its new place.
    EXPECT_EQ(restless->entered, 2);
    EXPECT_EQ(restless->left, 1);
}

TEST_F(Tree, DrawsInOrderOfZThenOfAdding) {
    Ref<Node> nodes[4];
    for (auto& node : nodes) scene->addChild((node = Node::create()), 1);
    nodes[0]->setZ(5);
    nodes[2]->setZ(-1);
    EXPECT_EQ(scene->firstChild(), nodes[2]);
    nodes[0]->setZ(1);  // back among its equals, where it was before
    // The node with z -1 comes first. The other three all have 1 and so stand in the order they
    // were added: 0, 1, 3.
    const std::vector<Ref<Node>> expected{nodes[2], nodes[0], nodes[1], nodes[3]};
    EXPECT_EQ(scene->children(), expected);
    scene->removeChildByTag(noTag);  // none has it
    // If children without a tag were taken to bear noTag, one would be missing here.
    EXPECT_EQ(scene->childCount(), 4);
}

TEST_F(Tree, AKeptChildOfAFreedTreeHasNoParent) {
    Ref<Counting> kept = new Counting;
    Node* root = Node::create();
    scene->addChild(root);
    root->addChild(kept);
    root->removeFromParent();
    frames(1);
    // The frame has freed the root, so a parent pointer left in the child would point at nothing.
    EXPECT_EQ(kept->parent(), nullptr);
    // It left together with the root; the freeing of the root is no second exit.
    EXPECT_EQ(kept->left, 1);
}

TEST_F(Tree, ReplacesTheSceneLateInTheFrame) {
    struct Town : Scene {
        int value = 0, seen = -1;
        void onEnter() override {
            seen = value;
            Scene::onEnter();
        }
    };
    Ref<Town> town = new Town, skipped = new Town;
    Director::get().replaceScene(skipped);
    Director::get().replaceScene(town);
    // Set after the call and still seen by onEnter, because the scene enters only during the next
    // frame. Of two scenes asked for in one frame, the last one wins and the other never enters.
    town->value = 7;
    EXPECT_EQ(town->seen, -1);
    frames(1);
    EXPECT_EQ(town->seen, 7);
    EXPECT_EQ(skipped->seen, -1);
}

TEST_F(Tree, SkewAndRotationLieOnTheTilesDiamond) {
    Node* flat = Node::create();
    flat->setSkew(-37, 0);
    flat->setRotation(-26.5f);
    Node* square = Node::create();
    square->setScale(1, 0.7986f);
    flat->addChild(square);
    const Transform map = square->toWorld();
    // The x axis must rise by one for every two across, and the y axis the other way round. With
    // 26.5 degrees the ratio is 1 / tan(26.5°), about 2.006, hence the tolerance. Equal lengths of
    // both axes make the square a diamond.
    EXPECT_NEAR(map.a / map.b, 2, 0.02);
    EXPECT_NEAR(map.c / map.d, -2, 0.02);
    EXPECT_NEAR(std::hypot(map.a, map.b), std::hypot(map.c, map.d), 0.002);
}

TEST_F(Tree, LayersStandOnTheirCornerUntilTheyHonourTheAnchor) {
    Layer* layer = Layer::create();
    layer->setAnchor({0.5f, 0.5f});
    layer->setPosition({10, 20});
    // The anchor is set but has no effect yet: the position is that of the corner. Once honoured,
    // it moves the box by half its size, to -558 and -300.
    EXPECT_EQ(layer->boundingBox(), Rect(10, 20, 1136, 640));
    layer->setHonoursAnchor(true);
    // Once honoured, the anchor moves the corner by half the size, to -558 and -300.
    EXPECT_EQ(layer->boundingBox(), Rect(10 - 568, 20 - 320, 1136, 640));
}

using Actions = Stage;

TEST_F(Actions, StartInTheNextPassAndPauseOffStage) {
    const Ref<Node> node = Node::create();
    node->runAction(moveBy(1, {30, 0}));
    frames(5);
    EXPECT_EQ(node->position().x, 0);
    scene->addChild(node);
    frames(1, 0.5f);  // the long frame that brought it on stage is not swallowed
    // Had the half second been counted, x would be 15 here.
    EXPECT_EQ(node->position().x, 0);
    frames(15);
    EXPECT_NEAR(node->position().x, 15, 0.01);
    // With false the action is kept and rests: the five frames off stage take nothing from it, and
    // 15 more on stage complete the 30.
    node->removeFromParent(false);
    frames(5);
    scene->addChild(node);
    frames(15);
    EXPECT_NEAR(node->position().x, 30, 0.01);
    node->runAction(moveBy(1, {30, 0}));
    frames(15);
    // With true the actions end, so coming back on stage moves nothing.
    node->removeFromParent(true);
    scene->addChild(node);
    const float stopped = node->position().x;
    frames(30);
    EXPECT_EQ(node->position().x, stopped);
}

TEST_F(Actions, ScalingToNearlyNothingAndBackIsExact) {
    Node* node = Node::create();
    scene->addChild(node);
    const Ref<Action> shrink = scaleBy(6, 0.001f, 0.001f);
    node->runAction(sequence({shrink, delay(3), shrink->reversed()}));
    node->runAction(spawn({moveBy(2, {100, 400}), fadeOut(1)}));
    // The sequence takes 6 + 3 + 6 = 15 seconds; 31 * 15 frames are 15.5, which leaves some to
    // spare.
    frames(31 * 15);
    // Compared exactly: rounding errors from multiplying by 0.001 and back must not remain in the
    // scale.
    EXPECT_EQ(node->scaleX(), 1);
    EXPECT_EQ(node->position(), (Point{100, 400}));
    EXPECT_EQ(node->opacity(), 0);
}

TEST_F(Actions, RepeatedCurvesGoOnWhereTheyEnded) {
    Node* node = Node::create();
    scene->addChild(node);
    int rounds = 0;
    node->runAction(
        repeat(sequence({bezierBy(0.2f, {0, 50}, {10, 50}, {10, 0}), call([&rounds] { ++rounds; })}), 3));
    frames(30);
    EXPECT_EQ(rounds, 3);
    // Each round starts where the one before ended, so x goes 10, 20, 30. Three rounds of 0.2
    // seconds need 18 of the 30 frames.
    EXPECT_NEAR(node->position().x, 30, 0.001);
    EXPECT_NEAR(node->position().y, 0, 0.001);
}

TEST_F(Actions, StepsThatAreMissingAreLeftOut) {
    Node* node = Node::create();
    scene->addChild(node);
    // What a picture or animation that isn't there gives.
    int ended = 0;
    // A spawn made only of missing steps counts as missing too, and the call after it still runs
    // in both rounds.
    node->runAction(repeat(sequence({nullptr, spawn({nullptr, nullptr}), call([&] { ++ended; })}), 2));
    node->runAction(repeatForever(nullptr));
    node->runAction(easeOutExponential(nullptr));
    frames(3);
    EXPECT_EQ(ended, 2);
}

TEST_F(Actions, ACallMayStopOrRemoveItsOwnNode) {
    Node* stops = Node::create();
    Node* goes = Node::create();
    scene->addChild(stops);
    scene->addChild(goes);
    int later = 0;
    const auto count = [&later] { ++later; };
    // The step after the stop must not run, although the sequence is in the midst of its work when
    // it is stopped.
    stops->runAction(sequence({call([=] { stops->stopAllActions(); }), call(count)}));
    goes->runAction(sequence({call([=] { goes->removeFromParent(); }), call(count)}));
    // Added after the action that takes the node off, so it must not get a turn even in that same
    // frame.
    goes->runAction(repeatForever(call(count)));
    frames(3);
    EXPECT_EQ(later, 0);
    EXPECT_EQ(scene->childCount(), 1);
}

using Schedules = Stage;

TEST_F(Schedules, RunOncePerKeyAndFrame) {
    Node* node = Node::create();
    scene->addChild(node);
    int twice = 0, replaced = 0, tenths = 0;
    // Interval 0 means each frame, and the 1 is a repeat after the first run, which makes two
    // runs.
    node->schedule(
        "twice", [&](float) { ++twice; }, 0, 1);
    node->schedule("key", [&](float) { replaced += 100; });
    // Takes the place of the function under the same key, so no hundreds show up in the sum.
    node->schedule("key", [&](float) { ++replaced; });
    node->schedule(
        "tenths", [&](float) { ++tenths; }, 0.1f);
    frames(3);
    EXPECT_EQ(twice, 2);
    EXPECT_EQ(replaced, 3);
    frames(28);
    // 3 + 28 frames are a little more than a second, enough for ten intervals.
    EXPECT_EQ(tenths, 10);
    frames(1, 5);  // whole missed intervals are dropped
    EXPECT_EQ(tenths, 11);
    node->unscheduleAll();
    frames(3);
    // 3 + 28 + 1 frames; the three after unscheduleAll add nothing.
    EXPECT_EQ(replaced, 32);
}

TEST_F(Schedules, OfNodesWaitForTheStageOthersDoNot) {
    struct Service : Object {
        bool init() { return true; }
    };
    const Ref<Node> node = Node::create();
    const Ref<Service> service = make<Service>();
    int onNode = 0, onService = 0;
    node->schedule("tick", [&](float) { ++onNode; });
    Scheduler::get().schedule(
        service, "tick", [&](float) { ++onService; }, 0, forEver, 0);
    frames(3);
    EXPECT_EQ(onNode, 0);
    EXPECT_EQ(onService, 3);
    // The function refers to a local variable, so it must not stay scheduled beyond this test.
    Scheduler::get().unscheduleAll(service);
}

TEST_F(Schedules, PostedWorkRunsOnceOnTheMainThread) {
    const auto mainThread = std::this_thread::get_id();
    std::vector<int> order;
    std::thread([&] {
        post([&] { order.push_back(std::this_thread::get_id() == mainThread ? 2 : -1); }, 0.03f);
        // Posted second but without a delay, so it runs first. The five frames last about 0.17
        // seconds, well beyond the other's 0.03.
        post([&] { order.push_back(1); });
    }).join();
    frames(5);
    EXPECT_EQ(order, (std::vector{1, 2}));
}

using Notices = Stage;

TEST_F(Notices, ReachThoseWhoHadSubscribedInTheirOrder) {
    struct Hearer : Object {
        std::function<void()> hear;
        bool init() { return true; }
        void notice(Object*) { hear(); }
    };
    std::string heard;
    Ref<Hearer> first = make<Hearer>(), second = make<Hearer>(), third = make<Hearer>();
    auto& notices = Notifications::get();
    const auto subscribe = [&](Hearer* hearer) { notices.add(hearer, {hearer, &Hearer::notice}, "name "); };
    first->hear = [&] {
        heard += '1';
        notices.remove(second, "name ");
        second = nullptr;
        subscribe(third);
    };
    second->hear = [&] { heard += '2'; };
    third->hear = [&] { heard += '3'; };
    subscribe(first);
    // Subscribing twice to the same name changes nothing: each post adds a single '1'.
    subscribe(first);
    subscribe(second);
    notices.post("name ");
    // A post goes to those who were subscribed when it began. The second hearer is still called
    // although it was just removed, and the third has to wait for the next post.
    EXPECT_EQ(heard, "12");
    notices.post("name ");
    // Names must match to the last space, so this one reaches nobody.
    notices.post("name");
    EXPECT_EQ(heard, "1213");
}
