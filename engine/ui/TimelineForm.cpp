/*
 * Turns a timeline element into tracks of keys, one track for each pair of node part and property,
 * and appends the result to the form. Keys are read and sorted before the calls, because the last
 * key can lengthen the timeline and a call without a time takes the final length. Parts and call
 * names get their numbers on first use, and all timelines of a form share them. Input that cannot
 * be read is reported to the form.
 */
#include "engine/ui/TimelineForm.h"

#include "engine/ui/LayoutStyles.h"
#include "engine/ui/LayoutValues.h"

namespace engine {
namespace {

using namespace layout;

class TimelineReader {
public:
    explicit TimelineReader(LayoutForm& form) : form_(form) {}

    void add(const LayoutElement& element) {
        TimelineForm timeline;
        timeline.name = element.word("name");
        if (timeline.name.empty() || form_.hasTimeline(timeline.name)) {
            form_.fail(element, "a timeline needs a name of its own");
        }
        for (auto& [name, value] : element.words) {
            // An unknown word and a known one with an unreadable value both end up false here.
            const bool good = name == "name" || (name == "length" && read(value, timeline.length)) ||
                              (name == "repeat" && read(value, timeline.repeats));
            if (!good) form_.failWord(element, name, value);
        }
        for (auto& child : element.children) {
            if (child.tag == "key") {
                addKey(child, timeline);
            } else if (child.tag != "call") {
                form_.fail(child, "unknown word <" + child.tag + "> in a timeline");
            }
        }
        for (auto& track : timeline.tracks) {
            // Stable, so that keys of the same time keep the order in which they were written.
            std::stable_sort(track.keys.begin(), track.keys.end(),
                             [](auto& a, auto& b) { return a.time < b.time; });
            // `back` needs a key in the track; `addKey` adds one right after `trackOf` has made
            // it. A length of 2 with a last key at 3.5 becomes 3.5, while a greater length stays.
            timeline.length = std::max(timeline.length, track.keys.back().time);
        }
        addCalls(element, timeline);
        form_.timelines.push_back(std::move(timeline));
    }

private:
    // Adds a timeline's calls. One without a time comes at the end.
    void addCalls(const LayoutElement& element, TimelineForm& timeline) {
        for (auto& child : element.children) {
            if (child.tag != "call") continue;
            const auto* time = child.findWord("time");
            TimelineCall call{-1, callNumber(child.word("name"))};
            if (time && !read(*time, call.time)) form_.failWord(child, "time", *time);
            timeline.length = std::max(timeline.length, call.time);
            timeline.calls.push_back(call);
        }
        // A second pass, since a later call may still lengthen the timeline. With a length of 2, a
        // call without a time and then one at 5, the first also gets 5, and the stable sort leaves
        // it ahead.
        for (auto& call : timeline.calls) {
            if (call.time < 0) call.time = timeline.length;
        }
        std::stable_sort(timeline.calls.begin(), timeline.calls.end(),
                         [](auto& a, auto& b) { return a.time < b.time; });
    }

    int callNumber(std::string_view name) {
        const auto known = std::find(form_.calls.begin(), form_.calls.end(), name);
        // For a new name this is the present size, which becomes its index. It is taken before
        // `emplace_back`, which may invalidate `known`.
        const auto number = static_cast<int>(known - form_.calls.begin());
        if (known == form_.calls.end()) form_.calls.emplace_back(name);
        return number;
    }

    void addKey(const LayoutElement& element, TimelineForm& timeline) {
        NodeForm* node = findNode(form_.root, element.word("node"));
        if (!node) return form_.fail(element, "a key needs the name of a node");
        // Below 0 the node has no part yet. Later keys for it, in this timeline or another, find
        // the number set here.
        if (node->part < 0) node->part = form_.partCount++;

        TimelineKey key;
        for (auto& [name, value] : element.words) {
            // Time and ease are read in a pass of their own, because each property below copies
            // the key, wherever these words stand in the element.
            if (name == "time" && !read(value, key.time)) form_.failWord(element, name, value);
            if (name == "ease" && !read(value, key.ease)) form_.failWord(element, name, value);
        }
        for (auto& [name, value] : element.words) {
            if (name == "node" || name == "time" || name == "ease") continue;
            // Otherwise the values of the property before would be copied into this one's track.
            key.values = {};
            key.picture.clear();
            Animated property{};
            if (readAnimated(name, value, property, key)) {
                trackOf(timeline, node->part, property).keys.push_back(key);
            } else {
                form_.failWord(element, name, value);
            }
        }
    }

    static bool readAnimated(std::string_view name, std::string_view value, Animated& property, TimelineKey& key) {
        auto& values = key.values;
        if (!readWord(name, property,
                      {{"move", Animated::place},
                       {"scale", Animated::scale},
                       {"rotation", Animated::rotation},
                       {"opacity", Animated::opacity},
                       {"colour", Animated::colour},
                       {"visible", Animated::visible},
                       {"picture", Animated::picture}})) {
            return false;
        }
        Length x, y;
        Colour colour;
        bool visible = true, good = false;
        switch (property) {
            case Animated::place:
                good = readPair(value, x, y);
                // A place takes four values, a share and points for each axis. They are set even
                // if reading failed, but the caller then drops the key.
                values = {x.share, x.points, y.share, y.points};
                break;
            case Animated::scale:
                good = readPair(value, values[0], values[1]);
                break;
            case Animated::rotation:
            case Animated::opacity:
                good = read(value, values[0]);
                break;
            case Animated::colour:
                good = read(value, colour);
                values = {static_cast<float>(colour.r), static_cast<float>(colour.g),
                          static_cast<float>(colour.b)};
                break;
            case Animated::visible:
                good = read(value, visible);
                values[0] = visible;
                break;
            case Animated::picture:
                good = read(value, key.picture);
                break;
        }
        return good;
    }

    // The reference holds only until another track is added, as the vector may then move its
    // elements.
    static TimelineTrack& trackOf(TimelineForm& timeline, int part, Animated property) {
        for (auto& track : timeline.tracks) {
            if (track.part == part && track.property == property) return track;
        }
        return timeline.tracks.emplace_back(TimelineTrack{part, property, {}});
    }

    static NodeForm* findNode(NodeForm& in, std::string_view name) {
        // Without this, an empty name would match the first node that has none.
        if (name.empty()) return nullptr;
        for (auto& child : in.children) {
            if (child.name == name) return &child;
            // Goes into each child before the next one, so of several nodes with the same name the
            // first in the tree's order is found. The root itself is not compared.
            if (NodeForm* inner = findNode(child, name)) return inner;
        }
        return nullptr;
    }

    LayoutForm& form_;
};

}  // namespace

// The nodes must be in the form's tree before this call, because keys look them up by name.
void addTimeline(const LayoutElement& element, LayoutForm& form) {
    TimelineReader(form).add(element);
}

}  // namespace engine
