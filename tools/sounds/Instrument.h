#pragma once

#include <string_view>
#include <vector>

constexpr int sampleRate = 44100;

struct Note {
    double pitch = 440;   // of its start, in cycles a second
    double glideTo = 0;   // the pitch at its end, when it changes
    double length = 0.5;  // seconds until it is let go
    double strength = 1;
};

// A soft voice: adds its note to the samples from `start` on. False when there is no instrument of that name.
bool play(std::string_view instrument, const Note& note, double start, std::vector<float>& samples);
