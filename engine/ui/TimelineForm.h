#pragma once

#include <array>
#include <string>
#include <vector>

namespace engine {

// How a value comes to a key: evenly, slow at one end or both, beyond it and back, or at once when the key's time
// has come.
enum class Ease { linear, in, out, inOut, back, hold };

enum class Animated { place, scale, rotation, opacity, colour, visible, picture };

struct TimelineKey {
    float time = 0;
    Ease ease = Ease::linear;
    // place: share of the parent's width, points, share of its height, points; the others use as many as they
    // need.
    std::array<float, 4> values{};
    std::string picture;
};

// One property of one node over time.
struct TimelineTrack {
    int part = 0;  // the number of the node among those that the layout's timelines move
    Animated property = Animated::place;
    std::vector<TimelineKey> keys;  // by time
};

struct TimelineCall {
    float time = 0;
    int call = 0;  // the number of the name among the layout's calls
};

// A timeline as its layout file describes it.
struct TimelineForm {
    std::string name;
    float length = 0;
    bool repeats = false;
    std::vector<TimelineTrack> tracks;
    std::vector<TimelineCall> calls;  // by time
};

struct LayoutElement;
struct LayoutForm;
// Reads a <timeline>; the layout's nodes are there already.
void addTimeline(const LayoutElement& element, LayoutForm& form);

}  // namespace engine
