/*
 * Sends fingers to the dispatcher and compares the order in which receivers hear of them. Each Ear
 * adds its letter to heard, with m, e or c behind it for moved, ended and cancelled, while Map
 * writes S for the sets of touches. down() and up() return what one finger caused, so a string
 * such as "tbd" is the whole path of a touch. The dispatcher outlives each test, so fingers are
 * cancelled and covers and clips removed before the next one.
 */
#include <gtest/gtest.h>

#include "engine/core/Director.h"
#include "engine/core/Layer.h"

using namespace engine;

namespace {

std::string heard;

// Writes down what it hears, and claims or not.
struct Ear : Node, TouchReceiver {
    char letter;
    bool claims;
    std::function<void(Touch*)> onBegan, onMoved;

    Ear(char letter, bool claims = true) : letter(letter), claims(claims) {}
    void place(Node* parent, int z, int priority, bool swallows) {
        parent->addChild(this, z);
        TouchDispatcher::get().add(this, this, priority, swallows);
    }
    // Signs off with the dispatcher, which would otherwise go on calling a receiver that is gone.
    ~Ear() override { TouchDispatcher::get().remove(this); }

    bool touchBegan(Touch* touch) override {
        heard += letter;
        if (onBegan) onBegan(touch);
        return claims;
    }
    void touchMoved(Touch* touch) override {
        heard += {letter, 'm'};
        if (onMoved) onMoved(touch);
    }
    void touchEnded(Touch*) override { heard += {letter, 'e'}; }
    void touchCancelled(Touch*) override { heard += {letter, 'c'}; }
};

struct Map : Layer {
    std::vector<size_t> movedSets;
    Point restingDelta;
    Map() { setTouchEnabled(true); }
    void touchesBegan(const Touches&) override { heard += 'S'; }
    void touchesMoved(const Touches& touches) override {
        movedSets.push_back(touches.size());
        restingDelta = touches[0]->delta();
    }
    void touchesEnded(const Touches&) override { heard += "Se"; }
    void touchesCancelled(const Touches&) override { heard += "Sc"; }
};

class TouchDispatch : public testing::Test {
protected:
    TouchDispatch() {
        heard.clear();
        scene->addChild(map);
        Director::get().replaceScene(scene);
        // One frame makes the new scene the running one before any finger comes down.
        Director::get().frame(0);
    }
    ~TouchDispatch() override { touches.cancelAll(); }
    Ear* ear(char letter, Node* parent, int z, int priority, bool swallows, bool claims = true) {
        Ear* made = new Ear(letter, claims);
        made->place(parent, z, priority, swallows);
        return made;
    }
    std::string down(Point at = {100, 100}) {
        // Lifts what an earlier call left down. heard is cleared afterwards, so the letters of
        // that cancelling don't show.
        touches.cancelAll();
        heard.clear();
        touches.fingerDown(0, at);
        return heard;
    }
    std::string up() {
        heard.clear();
        touches.fingerUp(0, {100, 100});
        return heard;
    }

    Ref<Scene> scene = Scene::create();
    Ref<Map> map = new Map;
    TouchDispatcher& touches = TouchDispatcher::get();
};

bool always(Node*, Point) {
    return true;
}

}  // namespace

TEST_F(TouchDispatch, AsksByPriorityThenFrontToBackAndChildrenFirst) {
    Ear* dialog = ear('d', scene, 3, 1, true);
    ear('b', dialog, -1, 1, true, false);
    ear('h', scene, 2, 1, false);
    ear('t', scene, 0, -10, false, false);
    // Priority -10 comes first. The child b is asked before its parent d even with z -1, and d
    // takes the finger before h and the sets.
    EXPECT_EQ(down(),
              "tbd");  // a swallower that says no lets the finger on, one that claims ends it for the sets too
    EXPECT_EQ(up(), "de");
    dialog->claims = false;
    EXPECT_EQ(down(), "tbdhS");
    EXPECT_EQ(up(), "heSe");
    // Brought back under the dialog, the lower one stays lower.
    dialog->claims = true;
    Node* low = scene->children()[2];
    // Keeps the node alive while it is out of the tree.
    const Ref<Node> held = low;
    low->removeFromParent(false);
    scene->addChild(low, 2);
    EXPECT_EQ(down(), "tbd");
}

TEST_F(TouchDispatch, CoversKeepFingersFromControlsBehindThem) {
    Ear* list = ear('l', scene, 1, -1, false);
    touches.setEligible(list, always);
    Ear* dialog = ear('d', scene, 2, 1, true);
    Ear* button = ear('b', dialog, -1, 1, true);
    touches.setEligible(button, always);
    EXPECT_EQ(down(), "lb");
    // The list has the earlier priority but lies behind the dialog, so the cover keeps the finger
    // from it. The button inside the dialog isn't affected.
    touches.addCover(dialog);
    EXPECT_EQ(down(), "b");
    // A hidden cover covers nothing. The button still hears, as its own function answers for it.
    dialog->setVisible(false);
    EXPECT_EQ(down(), "lb");
    touches.removeCover(dialog);
}

TEST_F(TouchDispatch, TheWheelsFingersAreForTheSetsUnlessALayerTakesAll) {
    const auto wheel = [this] {
        heard.clear();
        // This call itself asks the clouds, which is why their letter is heard even when no finger
        // follows.
        if (touches.isKeptFromSets({100, 100})) return heard;
        touches.fingerDown(1000, {100, 100}, true);
        touches.fingerUp(1000, {100, 100});
        return heard;
    };
    ear('l', scene, 1, -10, false);
    touches.setEligible(ear('b', scene, 1, 1, true), always);
    EXPECT_EQ(wheel(), "SSe");
    Ear* clouds = ear('c', scene, 2, -11, true);
    EXPECT_EQ(wheel(), "c");
    clouds->claims = false;
    EXPECT_EQ(wheel(), "cSSe");
    touches.addCover(clouds);
    EXPECT_EQ(wheel(), "") << "a cover isn't asked";
    touches.removeCover(clouds);
}

TEST_F(TouchDispatch, EligibilityIsReadBeforeTheFirstHandler) {
    static bool open;
    open = true;
    Ear* button = ear('b', scene, 1, 1, true);
    // A lambda without captures can read open because it is static.
    touches.setEligible(button, [](Node*, Point) { return open; });
    ear('l', scene, 1, 0, false)->onBegan = [](Touch*) { open = false; };
    // The list closes the button while the first finger is handed round, but the answer was taken
    // before that. Only the second finger finds it closed and reaches the sets.
    EXPECT_EQ(down(), "lb");
    EXPECT_EQ(down(), "lS");
}

TEST_F(TouchDispatch, ReceiversComeAndGoInHandlers) {
    Ear* later = ear('x', scene, 1, 2, false);
    Ear* first = ear('a', scene, 1, 1, false);
    first->onBegan = [&](Touch*) {
        later->removeFromParent();
        ear('n', scene, 5, 3, false);
        first->onBegan = nullptr;
    };
    // The removed x isn't called any more, and the new n has to wait for the next finger.
    EXPECT_EQ(down(), "aS");
    EXPECT_EQ(up(), "aeSe");
    EXPECT_EQ(down(), "anS");
    first->removeFromParent();
    EXPECT_EQ(up(), "neSe");
}

TEST_F(TouchDispatch, SetsHearNothingOfFingersThatWereDownBefore) {
    down();
    const Ref<Map> next = new Map;
    scene->addChild(next);
    scene->removeChild(map);
    touches.fingerDown(1, {10, 10});
    touches.fingerMoved(0, {120, 100});
    touches.fingerMoved(1, {20, 10});
    touches.flushMoves();
    // Finger 0 was down before this layer came, so its set holds finger 1 alone, and lifting
    // finger 0 tells it nothing.
    EXPECT_EQ(next->movedSets, std::vector<size_t>{1});
    EXPECT_EQ(up(), "");
}

TEST_F(TouchDispatch, AClaimHoldsAlsoWhenTheReceiverLeavesWithIt) {
    ear('b', scene, 1, 1, true);
    Ear* page = ear('p', scene, 2, -3, true);
    page->onBegan = [page](Touch*) {
        TouchDispatcher::get().remove(page);
        page->removeFromParent();
    };
    // The page has left, but the finger stays claimed: b behind it hears neither its beginning nor
    // its end.
    EXPECT_EQ(down(), "p");
    EXPECT_EQ(up(), "");
    EXPECT_EQ(down(), "b");
}

TEST_F(TouchDispatch, ACapturedFingerIsCancelledBehindAndInside) {
    Ear* list = ear('l', scene, 1, 0, false);
    // Nobody swallows here, so this alone keeps S out of what is heard.
    touches.keepFromSets(list);
    ear('b', list, 1, 1, false);
    ear('i', list, 1, -2, false);
    ear('f', scene, 1, -10, false);
    EXPECT_EQ(down(), "filb");
    list->onMoved = [&](Touch* touch) { touches.capture(touch, list); };
    heard.clear();
    touches.fingerMoved(0, {100, 120});
    touches.flushMoves();
    // f, i and l hear the move in their order, then l captures the finger. i inside the list and b
    // behind it are cancelled, b without hearing the move, while f outside the list keeps the
    // finger.
    EXPECT_EQ(heard, "fmimlmicbc");
    EXPECT_EQ(up(), "fele");
}

TEST_F(TouchDispatch, ClipsHideWhatLiesOutsideTheirView) {
    Node* view = Node::create();
    view->setContentSize({200, 50});
    scene->addChild(view);
    ear('c', view, 1, 1, false);
    touches.addClip(view);
    // The view is 50 high, so y = 100 misses it and y = 40 hits.
    EXPECT_EQ(down({100, 100}), "S");
    EXPECT_EQ(down({100, 40}), "cS");
    touches.removeClip(view);
}

TEST_F(TouchDispatch, AMovedSetHoldsEveryFingerThatIsDown) {
    touches.fingerDown(1, {10, 10});
    touches.fingerDown(2, {500, 10});
    touches.fingerMoved(2, {510, 10});
    touches.fingerMoved(2, {520, 10});
    touches.flushMoves();
    touches.flushMoves();
    // Two moves of one finger are gathered into one set, and the second flush has nothing to send.
    // The resting finger 1 is in the set too, with a delta of zero.
    EXPECT_EQ(map->movedSets, std::vector<size_t>{2});
    EXPECT_EQ(map->restingDelta, Point{});
    heard.clear();
    touches.cancelAll();
    EXPECT_EQ(heard, "ScSc");
}
