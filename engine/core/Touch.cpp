/*
 * Leads each finger from landing to release past two audiences: receivers that are asked one by
 * one and may claim it, and sets that hear of the fingers not hidden from them. `begin` asks the
 * candidates in order and stores the numbers of those that claim; `fingerMoved` notes moves,
 * `flushMoves` hands them on, and `end` tells the claimers and then the sets. Handlers may change
 * these lists while they run, so entries are looked up again after a call, and nodes are held
 * during it. Comparing `touchOrder_` needs `numberNodes` to have run on the present tree.
 */
#include "engine/core/Touch.h"

#include "engine/core/Director.h"
#include "engine/core/Layer.h"

namespace engine {
namespace {

// A registration. Its number stays valid when others come and go; a receiver that registers anew gets a new one.
struct Receiver {
    int number = 0;
    Weak<Node> node;
    TouchReceiver* receiver = nullptr;
    int priority = 0;
    bool swallows = false;
    bool hidesFromSets = false;
    TouchDispatcher::Eligible eligible = nullptr;

    bool present() const { return node && node->onStage(); }
};

struct SetReceiver {
    int number = 0;
    Weak<Node> node;
    TouchSetReceiver* receiver = nullptr;
};

struct Finger {
    Ref<Touch> touch;
    Point latest;
    std::vector<int> claims;  // numbers of receivers, in the order in which they were asked
    bool hiddenFromSets = false;
};

}  // namespace

struct TouchDispatcher::State {
    std::vector<Receiver> receivers;
    std::vector<SetReceiver> sets;
    std::vector<Finger> fingers;
    std::vector<Weak<Node>> covers, clips;
    // One counter for receivers, sets and touches, so comparing two numbers tells which came
    // first. Numbers aren't used twice, so one that stays in a finger's claims after `remove`
    // finds nothing.
    int numbers = 0;

    Receiver* find(int number);
    Receiver* find(const TouchReceiver* receiver);
    Finger* find(const Touch* touch);
    Finger* findFinger(int finger);

    void numberNodes();
    bool covered(const Node& node) const;
    bool clippedAway(const Node& node, Point location) const;
    bool eligible(const Receiver& entry, Point location) const;
    std::vector<int> candidates(Point location);
    std::vector<SetReceiver> presentSets();
    Finger takeIneligible(Finger& finger);

    void begin(Finger finger);
    bool keepsFromSets(const Receiver& entry, Touch* touch) const;
    void end(int finger, Point location, bool cancelled);
    void toClaimers(const Finger& finger, void (TouchReceiver::*event)(Touch*));
    void toSets(const Touches& touches, void (TouchSetReceiver::*event)(const Touches&));
};

Receiver* TouchDispatcher::State::find(int number) {
    for (auto& entry : receivers) {
        if (entry.number == number) return &entry;
    }
    return nullptr;
}

Receiver* TouchDispatcher::State::find(const TouchReceiver* receiver) {
    for (auto& entry : receivers) {
        if (entry.receiver == receiver) return &entry;
    }
    return nullptr;
}

Finger* TouchDispatcher::State::find(const Touch* touch) {
    for (auto& finger : fingers) {
        if (finger.touch == touch) return &finger;
    }
    return nullptr;
}

Finger* TouchDispatcher::State::findFinger(int number) {
    for (auto& finger : fingers) {
        if (finger.touch->finger() == number) return &finger;
    }
    return nullptr;
}

// Numbers the nodes from front to back. Each child comes before its parent, even if it is drawn behind it.
void TouchDispatcher::State::numberNodes() {
    int next = 0;
    const auto number = [&next](auto& self, Node& node) -> void {
        auto& children = node.children();
        // For a scene with two childless children, the one later in the list gets 1, the other 2
        // and the scene itself 3.
        for (auto child = children.rbegin(); child != children.rend(); ++child) self(self, **child);
        node.touchOrder_ = ++next;
    };
    if (Scene* scene = Director::get().runningScene()) number(number, *scene);
}

bool TouchDispatcher::State::covered(const Node& node) const {
    return std::any_of(covers.begin(), covers.end(), [&node](const Weak<Node>& cover) {
        // A greater number means further back. The cover's own children have smaller numbers than
        // it, so they stay free, while its ancestors count as covered.
        return cover && cover->onStage() && cover->visibleWithAncestors() && node.touchOrder_ > cover->touchOrder_;
    });
}

bool TouchDispatcher::State::clippedAway(const Node& node, Point location) const {
    // Starts at the parent, so a clip's rectangle doesn't bind the clip itself. With nested clips,
    // being outside one of them is enough.
    for (const Node* outer = node.parent(); outer; outer = outer->parent()) {
        const bool isClip = std::find(clips.begin(), clips.end(), outer) != clips.end();
        if (isClip && !Rect{{}, outer->contentSize()}.contains(outer->fromWorld(location))) return true;
    }
    return false;
}

// Whether this receiver may take a finger now. Only controls, menus and scroll views have a condition for that.
bool TouchDispatcher::State::eligible(const Receiver& entry, Point location) const {
    // Reads the node without a test, so callers check `present()` first, and `covered` needs the
    // touch order to be up to date.
    return !entry.eligible || (!covered(*entry.node) && entry.eligible(entry.node, location));
}

// Who is to be asked, in order. Everything that decides it is read here, before the first handler runs.
std::vector<int> TouchDispatcher::State::candidates(Point location) {
    numberNodes();
    std::vector<const Receiver*> asked;
    for (auto& entry : receivers) {
        if (!entry.present() || clippedAway(*entry.node, location) || !eligible(entry, location)) continue;
        asked.push_back(&entry);
    }
    std::stable_sort(asked.begin(), asked.end(), [](const Receiver* a, const Receiver* b) {
        return a->priority != b->priority ? a->priority < b->priority
                                          : a->node->touchOrder_ < b->node->touchOrder_;
    });
    std::vector<int> numbers;
    for (auto* entry : asked) numbers.push_back(entry->number);
    return numbers;
}

std::vector<SetReceiver> TouchDispatcher::State::presentSets() {
    auto present = sets;
    std::erase_if(present, [](const SetReceiver& entry) { return !entry.node || !entry.node->onStage(); });
    std::stable_sort(present.begin(), present.end(), [](const SetReceiver& a, const SetReceiver& b) {
        return a.node->touchOrder_ < b.node->touchOrder_;
    });
    return present;
}

void TouchDispatcher::State::begin(Finger began) {
    const Ref<Touch> touch = began.touch;
    const auto candidates = this->candidates(touch->location());
    fingers.push_back(std::move(began));
    Ref<Node> swallower;
    for (int number : candidates) {
        const Receiver* entry = find(number);
        // Once a receiver has swallowed the finger, only those whose node is an ancestor of its
        // node are still asked, and through `touchBeganInside`. So a list that comes later in the
        // order than a swallowing button inside it can still add its claim after the button's.
        if (!entry || !entry->present() || (swallower && !entry->node->isAncestorOf(swallower))) continue;
        // A copy of the registration: the receiver may unregister in its own handler, and its claim to the finger
        // counts all the same.
        Receiver asked = *entry;
        const Ref<Node> held = asked.node.get();
        const bool claimed =
            swallower ? asked.receiver->touchBeganInside(touch) : asked.receiver->touchBegan(touch);
        Finger* finger = find(touch);
        if (!finger) return;  // a handler cancelled all touches
        if (!claimed) continue;
        // The handler may have changed its own registration, so the fresh one decides. If it
        // unregistered, no number is stored, but the copy still settles swallowing and hiding.
        if (const Receiver* present = find(number)) {
            asked = *present;
            finger->claims.push_back(number);
        }
        if (asked.swallows || asked.hidesFromSets) finger->hiddenFromSets = true;
        if (asked.swallows && !swallower) swallower = held;
    }
    if (!find(touch)->hiddenFromSets) toSets({touch}, &TouchSetReceiver::touchesBegan);
}

// A cover always keeps fingers from the maps; it isn't asked, since some act as soon as they are.
bool TouchDispatcher::State::keepsFromSets(const Receiver& entry, Touch* touch) const {
    if (!entry.swallows || entry.eligible) return false;
    const Ref<Node> held = entry.node.get();
    return std::find(covers.begin(), covers.end(), entry.node) != covers.end() ||
           entry.receiver->touchBegan(touch);
}

void TouchDispatcher::State::toClaimers(const Finger& finger, void (TouchReceiver::*event)(Touch*)) {
    const Ref<Touch> touch = finger.touch;
    const auto claims = finger.claims;  // a handler may capture the finger
    for (int number : claims) {
        // While the finger is listed, a claim that a handler took away by `capture` during this
        // loop is passed over. A finger that `end` has taken off the list isn't found, and then
        // the copied claims count as they are.
        const Finger* present = find(touch);
        if (present &&
            std::find(present->claims.begin(), present->claims.end(), number) == present->claims.end()) {
            continue;
        }
        Receiver* entry = find(number);
        if (!entry || !entry->present()) continue;
        const Ref<Node> held = entry->node.get();
        (entry->receiver->*event)(touch);
    }
}

void TouchDispatcher::State::toSets(const Touches& touches, void (TouchSetReceiver::*event)(const Touches&)) {
    for (auto& entry : presentSets()) {
        // The number is compared, not the pointer: a receiver that registered anew during this
        // loop has a new number, and its old entry isn't called.
        const bool registered = std::any_of(
            sets.begin(), sets.end(), [&entry](const SetReceiver& other) { return other.number == entry.number; });
        if (!registered || !entry.node || !entry.node->onStage()) continue;
        Touches heard = touches;
        // A finger with number 7 isn't told to a set receiver with number 8, which registered
        // after it landed.
        std::erase_if(heard, [&entry](const Ref<Touch>& touch) { return touch->number_ < entry.number; });
        if (heard.empty()) continue;
        const Ref<Node> held = entry.node.get();
        (entry.receiver->*event)(heard);
    }
}

// A control that was hidden, disabled or covered since it claimed the finger doesn't act at its release.
Finger TouchDispatcher::State::takeIneligible(Finger& finger) {
    numberNodes();
    Finger taken{.touch = finger.touch};
    std::erase_if(finger.claims, [&](int number) {
        const Receiver* entry = find(number);
        // Claims of receivers that are gone or off stage stay in the finger; `toClaimers` passes
        // over them, and `eligible` must not get an entry without a node.
        const bool acts = !entry || !entry->present() || eligible(*entry, finger.touch->location());
        if (!acts) taken.claims.push_back(number);
        return !acts;
    });
    return taken;
}

void TouchDispatcher::State::end(int number, Point location, bool cancelled) {
    Finger* found = findFinger(number);
    if (!found) return;
    // The finger leaves the list first, so that its end is told only once, whatever the handlers do.
    Finger finger = *found;
    fingers.erase(fingers.begin() + (found - fingers.data()));
    finger.touch->previous_ = finger.touch->location_;
    finger.touch->location_ = location;
    // Takes the ineligible claims out of `finger`, so the next line reaches only the rest and no
    // claim hears both events. A cancelled finger needs no such split, as its claimers all hear
    // the same.
    if (!cancelled) toClaimers(takeIneligible(finger), &TouchReceiver::touchCancelled);
    toClaimers(finger, cancelled ? &TouchReceiver::touchCancelled : &TouchReceiver::touchEnded);
    if (finger.hiddenFromSets) return;
    toSets({finger.touch}, cancelled ? &TouchSetReceiver::touchesCancelled : &TouchSetReceiver::touchesEnded);
}

TouchDispatcher::TouchDispatcher() : state_(*new State) {}

TouchDispatcher& TouchDispatcher::get() {
    static auto& dispatcher = *new TouchDispatcher;
    return dispatcher;
}

void TouchDispatcher::add(Node* node, TouchReceiver* receiver, int priority, bool swallows) {
    // A known receiver keeps its number, so its claims on fingers that are down stay valid;
    // `hidesFromSets` and `eligible` are kept as well.
    Receiver* entry = state_.find(receiver);
    if (!entry) {
        entry = &state_.receivers.emplace_back();
        entry->number = ++state_.numbers;
        entry->receiver = receiver;
    }
    entry->node = node;
    entry->priority = priority;
    entry->swallows = swallows;
}

void TouchDispatcher::remove(TouchReceiver* receiver) {
    std::erase_if(state_.receivers, [receiver](const Receiver& entry) { return entry.receiver == receiver; });
}

void TouchDispatcher::addSets(Node* node, TouchSetReceiver* receiver) {
    // Unlike `add`, this gives a new number each time, so a receiver that registers again no
    // longer hears of fingers that are already down.
    removeSets(receiver);
    state_.sets.push_back({++state_.numbers, node, receiver});
}

void TouchDispatcher::removeSets(TouchSetReceiver* receiver) {
    std::erase_if(state_.sets, [receiver](const SetReceiver& entry) { return entry.receiver == receiver; });
}

void TouchDispatcher::setPriority(TouchReceiver* receiver, int priority) {
    if (Receiver* entry = state_.find(receiver)) entry->priority = priority;
}

void TouchDispatcher::keepFromSets(TouchReceiver* receiver) {
    if (Receiver* entry = state_.find(receiver)) entry->hidesFromSets = true;
}

void TouchDispatcher::setEligible(TouchReceiver* receiver, Eligible eligible) {
    if (Receiver* entry = state_.find(receiver)) entry->eligible = eligible;
}

void TouchDispatcher::addCover(Node* node) {
    // Keeps a node from being listed twice. An entry whose node was destroyed reads null, and
    // `covered` skips it.
    removeCover(node);
    state_.covers.push_back(node);
}
bool TouchDispatcher::isCovered(const Node& node) const {
    state_.numberNodes();
    return state_.covered(node);
}
void TouchDispatcher::removeCover(Node* node) {
    std::erase(state_.covers, Weak<Node>(node));
}

void TouchDispatcher::addClip(Node* view) {
    removeClip(view);
    state_.clips.push_back(view);
}
void TouchDispatcher::removeClip(Node* view) {
    std::erase(state_.clips, Weak<Node>(view));
}

// Splits the claims around the receiver. With claims 3, 5, 8, where 5 captures and 3 lies inside
// its node, 3 is lost for being inside and 8 for coming later, so 5 alone is left. The receiver
// isn't added to the claims, so it must have claimed the finger before to hear the rest of it.
void TouchDispatcher::capture(Touch* touch, TouchReceiver* receiver) {
    Finger* finger = state_.find(touch);
    const Receiver* owner = state_.find(receiver);
    if (!finger || !owner) return;
    std::vector<int> kept, lost;
    bool behind = false;
    for (int number : finger->claims) {
        const Receiver* entry = state_.find(number);
        const bool inside = entry && entry != owner && owner->node->isAncestorOf(entry->node);
        (entry != owner && (behind || inside) ? lost : kept).push_back(number);
        behind = behind || entry == owner;
    }
    // Changed before the handlers run, so that a `toClaimers` loop under way skips the lost
    // claims. `finger` isn't used after that, since a handler may move the list.
    finger->claims = kept;
    Finger leaving{.touch = touch, .claims = lost};
    const bool hadSets = !std::exchange(finger->hiddenFromSets, true);
    // `toClaimers` would call nobody here: the finger is still listed, and these numbers are no
    // longer among its claims.
    for (int number : leaving.claims) {
        Receiver* entry = state_.find(number);
        if (!entry || !entry->present()) continue;
        const Ref<Node> held = entry->node.get();
        entry->receiver->touchCancelled(touch);
    }
    if (hadSets) state_.toSets({touch}, &TouchSetReceiver::touchesCancelled);
}

bool TouchDispatcher::hasClaimed(const TouchReceiver* receiver, const Touch* touch) const {
    const Finger* finger = state_.find(touch);
    const Receiver* entry = state_.find(receiver);
    return finger && entry &&
           std::find(finger->claims.begin(), finger->claims.end(), entry->number) != finger->claims.end();
}

bool TouchDispatcher::isEligible(const TouchReceiver& receiver, Point location) const {
    const Receiver* entry = state_.find(&receiver);
    if (!entry || !entry->present()) return false;
    state_.numberNodes();
    return state_.eligible(*entry, location);
}

bool TouchDispatcher::isKeptFromSets(Point location) {
    // A trial touch that never enters `fingers`. `keepsFromSets` may pass it to a receiver's real
    // `touchBegan`, and one that returns true hears no move or end of it.
    const Ref<Touch> touch = make<Touch>();
    touch->location_ = touch->previous_ = touch->start_ = location;
    const auto candidates = state_.candidates(location);
    return std::any_of(candidates.begin(), candidates.end(), [&](int number) {
        const Receiver* entry = state_.find(number);
        return entry && entry->present() && state_.keepsFromSets(*entry, touch);
    });
}

void TouchDispatcher::fingerDown(int number, Point location, bool isWheels) {
    flushMoves();
    state_.end(number, location, true);  // in case the device never told that this finger was lifted
    Finger finger{.touch = make<Touch>(), .latest = location};
    finger.touch->finger_ = number;
    finger.touch->number_ = ++state_.numbers;
    finger.touch->location_ = finger.touch->previous_ = finger.touch->start_ = location;
    // A wheel's finger skips `begin`, so it starts with no claims and not hidden, and goes to the
    // sets alone.
    if (!isWheels) return state_.begin(std::move(finger));
    const Ref<Touch> touch = finger.touch;
    state_.fingers.push_back(std::move(finger));
    state_.toSets({touch}, &TouchSetReceiver::touchesBegan);
}

void TouchDispatcher::fingerMoved(int number, Point location) {
    if (Finger* finger = state_.findFinger(number)) finger->latest = location;
}

void TouchDispatcher::fingerUp(int number, Point location) {
    flushMoves();
    state_.end(number, location, false);
}

void TouchDispatcher::cancelAll() {
    // `end` removes the finger before it calls handlers, so each round starts from the list as
    // they left it.
    while (!state_.fingers.empty()) {
        const Touch& touch = *state_.fingers.front().touch;
        state_.end(touch.finger(), touch.location(), true);
    }
}

void TouchDispatcher::flushMoves() {
    Touches moved;
    // The touches are updated before a handler runs, so one that compares two fingers sees both in
    // their new places. With a coordinate of 10 and reports of 12 and 15, the delta is 5. A finger
    // that didn't move gets `previous_` equal to `location_`, so its delta is zero.
    for (auto& finger : state_.fingers) {
        Touch& touch = *finger.touch;
        if (finger.latest != touch.location_) moved.push_back(&touch);
        touch.previous_ = touch.location_;
        touch.location_ = finger.latest;
    }
    if (moved.empty()) return;
    for (auto& touch : moved) {
        if (const Finger* finger = state_.find(touch)) {
            const Finger present = *finger;
            state_.toClaimers(present, &TouchReceiver::touchMoved);
        }
    }
    // Gathered after the claimers have run, so a finger that one of them captured is left out. If
    // only hidden fingers moved, the sets hear nothing.
    Touches down;
    bool anyMoved = false;
    for (auto& finger : state_.fingers) {
        if (finger.hiddenFromSets) continue;
        down.push_back(finger.touch);
        anyMoved = anyMoved || std::find(moved.begin(), moved.end(), finger.touch) != moved.end();
    }
    if (anyMoved) state_.toSets(down, &TouchSetReceiver::touchesMoved);
}

}  // namespace engine
