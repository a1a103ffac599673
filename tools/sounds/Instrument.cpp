/*
 * Computes notes sample by sample and adds them into a shared buffer, so that overlapping notes
 * mix. The name of the instrument picks the method: a sum of fading sines for voices, a loop of
 * noise for strings, filtered noise for breath, and a falling sine for drums. Each method first
 * lengthens the buffer to fit its note and shapes the loudness so that the note starts and ends
 * without a click. Nothing is kept between notes except constant tables, so a note does not depend
 * on those before it.
 */
#include "tools/sounds/Instrument.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace {

constexpr double circle = 2 * M_PI;

double smooth(double x) {
    return x <= 0 ? 0 : x >= 1 ? 1 : x * x * (3 - 2 * x);
}

// The sine of a number of turns, from a table: music takes hundreds of millions of them.
double sineOf(double turns) {
    constexpr int steps = 4096;
    static const std::vector<float> table = [] {
        // Longer than one turn, because the interpolation also reads the entry after the last
        // step.
        std::vector<float> values(steps + 2);
        for (int i = 0; i < steps + 2; ++i) values[i] = static_cast<float>(std::sin(circle * i / steps));
        return values;
    }();
    // Keeps the part after the whole turns: 1.25 turns lead to entry 1024, where the sine is 1.
    // The cast cuts towards zero, so `turns` must not be negative.
    const double place = (turns - static_cast<int64_t>(turns)) * steps;
    const int below = static_cast<int>(place);
    return table[below] + (table[below + 1] - table[below]) * (place - below);
}

// Always the same, so that a sound comes out alike on every machine.
class Noise {
public:
    double next() {
        state_ = state_ * 1664525 + 1013904223;
        // The state wraps at 32 bits; read as signed and divided by 2^31, it lies from -1 to just
        // below 1.
        return static_cast<int32_t>(state_) / 2147483648.0;
    }

private:
    uint32_t state_ = 12345;
};

// One tone of a struck or blown voice: its share of the pitch, how loud it is and how fast it fades.
struct Partial {
    // The level falls by e^-fade in a second: a fade of 3.2 leaves about 4 percent, 0 holds the
    // tone.
    double ratio, level, fade;
};

struct Voice {
    std::vector<Partial> partials;
    // In seconds. After the note's end the loudness falls to e^-1.5, about 22 percent, within one
    // `release`.
    double attack = 0.004, release = 0.08;
    // A share of the pitch: 0.004 sways it by 0.4 percent up and down.
    double vibrato = 0;
    double ringsOn = 0;  // seconds that it sounds after it was let go
};

const Voice* voiceNamed(std::string_view name) {
    // After the partials come attack, release, vibrato and ringsOn. Being static, the voices
    // outlive the returned pointer's use.
    static const Voice bell{{{1, 0.6, 3.2}, {2.76, 0.22, 6}, {5.4, 0.08, 11}, {0.5, 0.1, 4}}, 0.002, 0.25, 0, 1.1};
    static const Voice marimba{{{1, 0.8, 7}, {4, 0.16, 18}, {9.2, 0.04, 40}, {2, 0.1, 11}}, 0.002, 0.1, 0, 0.45};
    static const Voice keys{
        {{1, 0.55, 2.1}, {2, 0.24, 3.4}, {3, 0.08, 5}, {4, 0.05, 7}, {7, 0.02, 16}}, 0.005, 0.14, 0.001, 0.35};
    static const Voice flute{{{1, 0.6, 0.12}, {2, 0.12, 0.2}, {3, 0.05, 0.3}}, 0.06, 0.12, 0.004, 0.14};
    static const Voice pad{
        {{1, 0.3, 0}, {1.004, 0.3, 0}, {2, 0.1, 0}, {0.5, 0.14, 0}, {3.01, 0.03, 0}}, 0.35, 0.7, 0.002, 0.8};
    static const Voice bass{{{1, 0.8, 2.2}, {2, 0.26, 4}, {3, 0.1, 7}}, 0.008, 0.09, 0, 0.12};
    static const Voice whistle{{{1, 0.7, 0.4}, {2, 0.05, 0.6}}, 0.025, 0.07, 0.006, 0.1};
    static const Voice pop{{{1, 0.9, 16}, {2, 0.2, 26}}, 0.002, 0.03, 0, 0.16};
    if (name == "bell") return &bell;
    if (name == "marimba") return &marimba;
    if (name == "keys") return &keys;
    if (name == "flute") return &flute;
    if (name == "pad") return &pad;
    if (name == "bass") return &bass;
    if (name == "whistle") return &whistle;
    if (name == "pop") return &pop;
    return nullptr;
}

void playVoice(const Voice& voice, const Note& note, size_t first, std::vector<float>& samples) {
    const size_t count = static_cast<size_t>((note.length + voice.ringsOn) * sampleRate);
    // Grows but never shrinks, and new samples are 0, so notes may come in any order.
    samples.resize(std::max(samples.size(), first + count));
    double turned = 0;
    std::vector<Partial> partials = voice.partials;
    // Tones above half the sample rate would come back as false lower ones; the limit keeps some
    // distance from that.
    std::erase_if(partials, [&](const Partial& partial) { return note.pitch * partial.ratio > sampleRate * 0.4; });
    // From here on `fade` is the factor for each sample.
    for (Partial& partial : partials) partial.fade = std::exp(-partial.fade / sampleRate);
    for (size_t i = 0; i < count; ++i) {
        double t = static_cast<double>(i) / sampleRate;
        double pitch = note.pitch;
        // Glides by equal ratios, as the ear hears pitch: from 200 to 800 it passes 400 halfway,
        // and stays at 800 after the note's length.
        if (note.glideTo > 0) pitch *= std::pow(note.glideTo / note.pitch, std::min(t / note.length, 1.0));
        if (voice.vibrato > 0) pitch *= 1 + voice.vibrato * sineOf(5.2 * t) * smooth(t * 3);
        // Adding up turns keeps the wave unbroken while the pitch changes; pitch times t would
        // make it jump.
        turned += pitch / sampleRate;
        double tone = 0;
        for (Partial& partial : partials) {
            tone += partial.level * sineOf(turned * partial.ratio);
            partial.level *= partial.fade;
        }
        double shape = smooth(t / voice.attack);
        if (t > note.length) shape *= std::exp(-(t - note.length) / voice.release * 1.5);
        shape *= smooth((count - i) / (0.02 * sampleRate));  // no click at the very end
        samples[first + i] += static_cast<float>(tone * shape * note.strength * 0.5);
    }
}

// A plucked string: a dull burst of noise runs round in a loop as long as the string, and grows duller still.
void playString(const Note& note, size_t first, std::vector<float>& samples) {
    const size_t count = static_cast<size_t>((note.length + 1.2) * sampleRate);
    samples.resize(std::max(samples.size(), first + count));
    const double around = sampleRate / note.pitch - 0.5;  // the filter below takes the other half
    const size_t whole = static_cast<size_t>(around);
    const double part = around - whole;
    // For a period of 100.2 samples `around` is 99.7, `whole` 99 and `part` 0.7. The loop needs
    // 101 places to reach back both 99 and 100 samples.
    std::vector<double> loop(whole + 2);
    Noise noise;
    // `most` starts above 0 because the output is divided by it.
    double soft = 0, softer = 0, most = 0.0001;
    for (double& sample : loop) {
        soft += (noise.next() - soft) * 0.3;
        sample = softer += (soft - softer) * 0.4;
        most = std::max(most, std::abs(sample));
    }
    double before = 0, keep = 0.997;
    for (size_t i = 0; i < count; ++i) {
        const size_t size = loop.size(), now = i % size;
        // The first place was written `whole` samples ago, the second one sample earlier; mixing
        // them by `part` tunes the string between whole samples.
        const double heard = loop[(now + size - whole) % size] * (1 - part) + loop[(now + 1) % size] * part;
        // The mean of two neighbours weakens high tones most. `keep` takes its share once per
        // round, so high strings fade sooner.
        loop[now] = (heard + before) * 0.5 * keep;
        before = heard;
        // The string is let go: it now loses 3 percent a round instead of 0.3.
        if (i == static_cast<size_t>(note.length * sampleRate)) keep = 0.97;
        const double shape = smooth(i / 130.0) * smooth((count - i) / 900.0);
        samples[first + i] += static_cast<float>(heard / most * note.strength * 0.55 * shape);
    }
}

// Breath, brushes, water: noise about a pitch. `wide` is how far it spreads.
void playBreath(const Note& note, double wide, double attack, size_t first, std::vector<float>& samples) {
    const size_t count = static_cast<size_t>(note.length * sampleRate);
    samples.resize(std::max(samples.size(), first + count));
    Noise noise;
    double low = 0, band = 0;
    for (size_t i = 0; i < count; ++i) {
        double share = static_cast<double>(i) / count;
        double pitch = note.glideTo > 0 ? note.pitch * std::pow(note.glideTo / note.pitch, share) : note.pitch;
        // The cap on the pitch keeps the filter below from running away at high pitches.
        double step = 2 * std::sin(M_PI * std::min(pitch, sampleRate / 6.5) / sampleRate);
        low += step * band;
        // Uses the `low` just updated; the order belongs to the filter. A smaller `wide` damps
        // less and so rings closer to the pitch.
        band += step * (noise.next() - low - wide * band);
        double shape = smooth(share / attack) * std::pow(1 - share, 1.6);
        // A narrow filter rings louder, and the factor `wide` evens that out.
        samples[first + i] += static_cast<float>(band * shape * note.strength * wide * 0.7);
    }
}

void playDrum(const Note& note, size_t first, std::vector<float>& samples) {
    // A drum lasts 0.3 seconds, whatever the note's length.
    const size_t count = static_cast<size_t>(0.3 * sampleRate);
    samples.resize(std::max(samples.size(), first + count));
    double turned = 0;
    for (size_t i = 0; i < count; ++i) {
        double t = static_cast<double>(i) / sampleRate;
        // Starts at 2.6 times the pitch and drops quickly towards it, which makes the thump.
        turned += note.pitch * (1 + 1.6 * std::exp(-t * 42)) / sampleRate;
        double shape = smooth(t / 0.003) * std::exp(-t * 15) * smooth((count - i) / 400.0);
        samples[first + i] += static_cast<float>(std::sin(circle * turned) * shape * note.strength * 0.8);
    }
}

}  // namespace

bool play(std::string_view instrument, const Note& note, double start, std::vector<float>& samples) {
    // `start` is in seconds and must not be negative, since it becomes an unsigned index.
    const size_t first = static_cast<size_t>(start * sampleRate);
    if (const Voice* voice = voiceNamed(instrument)) {
        playVoice(*voice, note, first, samples);
    } else if (instrument == "string") {
        playString(note, first, samples);
    } else if (instrument == "brush") {
        playBreath(note, 0.9, 0.02, first, samples);
    } else if (instrument == "swish") {
        // Here the attack is a share of the note, not seconds: a swish swells over the first 40
        // percent, a brush over 2.
        playBreath(note, 0.35, 0.4, first, samples);
    } else if (instrument == "drum") {
        playDrum(note, first, samples);
    } else {
        // An unknown name leaves the samples untouched.
        return false;
    }
    return true;
}
