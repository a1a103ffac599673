// Plays the scores of a folder into mp3 files: sounds SCORES OUTPUT. resources/sounds/README.md tells how they are
// written.
#include <lame/lame.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <optional>

#include "tools/script/Making.h"
#include "tools/sounds/Instrument.h"

namespace {

// "C#5" in cycles a second; a plain number stands for itself.
std::optional<double> pitchOf(std::string_view text) {
    // Indexed by letter from A, in semitones: A is 9, B is 11 and C begins again at 0, because an
    // octave's number changes at C.
    static constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};  // of A to G above C
    if (text.empty()) return std::nullopt;
    if (std::isdigit(static_cast<unsigned char>(text[0]))) return std::atof(std::string(text).c_str());
    if (text[0] < 'A' || text[0] > 'G' || text.size() < 2) return std::nullopt;
    // A sharp adds one semitone and a flat takes one off, so "Bb3" has step 10.
    int step = steps[text[0] - 'A'] + (text[1] == '#') - (text[1] == 'b');
    char octave = text.back();
    if (!std::isdigit(static_cast<unsigned char>(octave))) return std::nullopt;
    // A4 has step 9 and octave 4, so its exponent is 0 and it gives 440. C5 gives (0 - 9) / 12 + 1
    // = 0.25, about 523.3.
    return 440 * std::pow(2, (step - 9) / 12.0 + (octave - '4'));
}

// The notes of a line, with the phrases that it names put in: "tune", or "tune*3" for three times.
void addNotes(const Book& book, const Line& line, size_t first, const Values& values,
              std::vector<std::string>& notes) {
    for (size_t i = first; i < line.words.size(); ++i) {
        const std::string word = fill(line.words[i], values);
        // Without a star, find gives npos; the minimum turns that into the word's length, so the
        // whole word is looked up as a phrase.
        const size_t star = std::min(word.find('*'), word.size());
        const Line* phrase = book.definition(std::string_view(word).substr(0, star));
        if (!phrase) {
            // A word that names no phrase is taken for a note and checked later in playPart. The
            // bar sign only helps the eye and is dropped.
            if (word != "|") notes.push_back(word);
            continue;
        }
        // "tune*3" has its star at 4, and atoi reads the 3 behind it. A count of 0 leaves the
        // phrase out.
        int times = star < word.size() ? std::atoi(word.c_str() + star + 1) : 1;
        while (times-- > 0) {
            // The phrase's own line gives notes from its third word on, the lines inside it from
            // their first. The call to itself lets phrases be built of other phrases.
            addNotes(book, *phrase, 2, values, notes);
            for (const Line& more : phrase->inside) addNotes(book, more, 0, values, notes);
        }
    }
}

// One instrument's part: C5 lasts a step, C5:2 two beats, - is a rest, C4+E4 a chord, C5>G5 glides.
std::vector<float> playPart(const Book& book, const Line& line, const Values& values, double beat) {
    std::vector<float> samples;
    const Values options = optionsOf(line, 1, values);
    const double step = numberIn(options, "step", 1), loud = numberIn(options, "loud", 1);
    // held is the share of a note's time before it is let go; strum is the delay in seconds
    // between one voice of a chord and the next.
    const double held = numberIn(options, "held", 0.95), strum = numberIn(options, "strum", 0);
    std::vector<std::string> notes;
    // The notes begin behind the instrument's name and its options: with two options, at word 3.
    addNotes(book, line, 1 + options.size(), values, notes);
    // Time is counted in beats here and turned into seconds only for play, so the accent below can
    // be told from the beat.
    double at = numberIn(options, "at", 0);
    for (const std::string& text : notes) {
        const size_t colon = std::min(text.find(':'), text.size());
        const double beats = colon < text.size() ? std::atof(text.c_str() + colon + 1) : step;
        int voice = 0;
        // Each turn takes one tone of a chord. "C4+E4:2" has its colon at 5, so the tones are 0 to
        // 2 and 3 to 5. A rest skips the loop but still moves the time on.
        for (size_t start = 0; text[0] != '-' && start < colon; ++voice) {
            const size_t end = std::min({text.find('+', start), colon});
            const std::string_view tone = std::string_view(text).substr(start, end - start);
            const size_t glide = std::min(tone.find('>'), tone.size());
            const auto pitch = pitchOf(tone.substr(0, glide));
            // Without a glide the target holds 0, which still counts as present in the check
            // below; only a target that cannot be read is empty.
            const auto target = glide < tone.size() ? pitchOf(tone.substr(glide + 1)) : 0;
            if (!pitch || !target) {
                complain(line.place, "\"" + text + "\" is no note");
                break;
            }
            // The first beat of a bar of four is a little stronger.
            const double accent = std::fmod(at, 4) < 0.01 ? 1.08 : 0.96;
            // At tempo 120 a beat is 0.5 seconds, so "C5:2" with held at 0.95 is let go after 2 *
            // 0.5 * 0.95 = 0.95 seconds.
            if (!play(line.words[0], {*pitch, *target, beats * beat * held, loud * accent},
                      at * beat + voice * strum, samples)) {
                complain(line.place, "there is no instrument " + line.words[0]);
                // The name is the same for all notes of the line, so going on would only repeat
                // the complaint.
                return samples;
            }
            start = end + 1;
        }
        at += beats;
    }
    return samples;
}

// Both channels must have the same length: writeMp3 takes the count of the left one for both.
struct Stereo {
    std::vector<float> left, right;
};

// Adds the echoes of a small room, which lose their brightness as they repeat.
void addRoom(std::vector<float>& samples, double amount, int shift) {
    if (amount <= 0) return;
    // Each delay line is fed from this copy, so the four run side by side and do not echo one
    // another.
    const std::vector<float> dry = samples;
    for (int delay : {1557, 1873, 2213, 2647}) {
        // A ring of samples: the value at i % size was stored size samples ago, and is zero on the
        // first round. The shift gives the two channels different delays, which sets their echoes
        // apart.
        std::vector<float> line(delay + shift);
        float dull = 0;
        for (size_t i = 0; i < samples.size(); ++i) {
            float& echo = line[i % line.size()];
            // Follows the echo slowly and so takes off its high tones. This goes back into the
            // ring, which makes each repeat duller, and the factor of 0.78 makes it quieter.
            dull += (echo - dull) * 0.42f;
            samples[i] += static_cast<float>(echo * amount * 0.24);
            echo = dry[i] + dull * 0.78f;
        }
    }
}

Stereo mix(const Book& book, const Task& task) {
    const Values options = optionsOf(*task.line, 1, task.values);
    const double beat = 60 / numberIn(options, "tempo", 120), room = numberIn(options, "room", 0.4);
    Stereo sound;
    for (const Line& line : task.line->inside) {
        const std::vector<float> part = playPart(book, line, task.values, beat);
        const double side = numberIn(optionsOf(line, 1, task.values), "side", 0);  // -1 left, 1 right
        // Parts may differ in length. Growing to the longest adds zeros at the end and keeps what
        // was mixed before.
        const size_t size = std::max(sound.left.size(), part.size());
        sound.left.resize(size);
        sound.right.resize(size);
        for (size_t i = 0; i < part.size(); ++i) {
            // A part in the middle keeps its full strength on both sides. With side at 0.5 the
            // left gets 0.5 and the right stays at 1.
            sound.left[i] += static_cast<float>(part[i] * std::min(1.0, 1 - side));
            sound.right[i] += static_cast<float>(part[i] * std::min(1.0, 1 + side));
        }
    }
    // addRoom does not lengthen the samples, so the space for the echoes must be there before it
    // runs. A room of 0.4 adds 15876 samples, 0.36 seconds.
    const size_t tail = static_cast<size_t>(room * 0.9 * sampleRate);
    for (auto* channel : {&sound.left, &sound.right}) channel->resize(channel->size() + tail);
    addRoom(sound.left, room, 0);
    addRoom(sound.right, room, 37);

    // The same peak whatever was played, and silence at both ends, so that a piece can follow itself without a
    // click.
    float peak = 0.0001f;
    // One peak for both channels keeps the balance between them. Its small starting value keeps
    // the division below from meeting zero when all is silent.
    for (const auto* channel : {&sound.left, &sound.right}) {
        for (float sample : *channel) peak = std::max(peak, std::abs(sample));
    }
    const double gain = numberIn(options, "volume", 0.6) / peak;
    const size_t size = sound.left.size(), fade = std::min<size_t>(size / 4, tail + 400);
    for (size_t i = 0; i < size; ++i) {
        // The sound rises over the first 40 samples, less than a millisecond, and falls over the
        // last fade samples to zero at the very last one.
        const double shape = gain * std::min({1.0, i / 40.0, static_cast<double>(size - 1 - i) / fade});
        sound.left[i] *= static_cast<float>(shape);
        sound.right[i] *= static_cast<float>(shape);
    }
    return sound;
}

bool writeMp3(const Stereo& sound, const std::string& path) {
    std::unique_ptr<lame_global_flags, decltype(&lame_close)> lame(lame_init(), lame_close);
    lame_set_in_samplerate(lame.get(), sampleRate);
    lame_set_num_channels(lame.get(), 2);
    lame_set_brate(lame.get(), 112);
    lame_set_quality(lame.get(), 5);
    if (lame_init_params(lame.get()) < 0) return false;
    const int count = static_cast<int>(sound.left.size());
    // The encoder and its flush both write into this buffer, one behind the other. One second of
    // sound gives 55125 + 16384 = 71509 bytes.
    std::vector<unsigned char> bytes(count * 5 / 4 + 16384);
    const int room = static_cast<int>(bytes.size());
    int size = lame_encode_buffer_ieee_float(lame.get(), sound.left.data(), sound.right.data(), count,
                                             bytes.data(), room);
    if (size < 0) return false;
    // The encoder holds back samples until it has a whole frame; without the flush the end of the
    // piece would be lost.
    size += lame_encode_flush(lame.get(), bytes.data() + size, room - size);
    lame_get_lametag_frame(lame.get(), bytes.data(), bytes.size());  // takes the place of the empty first frame
    std::FILE* file = std::fopen(path.c_str(), "wb");
    if (!file) return false;
    const bool written = std::fwrite(bytes.data(), 1, size, file) == static_cast<size_t>(size);
    // Closing comes first so that it happens even after a short write, and its result counts
    // because the last buffered bytes may only be written then.
    return std::fclose(file) == 0 && written;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "sounds SCORES OUTPUT\n");
        return 2;
    }
    Book book;
    if (!book.read(arguments[1], ".score")) complain(arguments[1], "no .score files here");
    std::vector<Task> tasks;
    for (const Line& line : book.lines()) addTasks(tasks, book, line, 0);
    // The function gives back the path when the file was written whole, and an empty list when it
    // was not.
    return makeChanged(tasks, arguments[2], "sounds.list", [&book](const Task& task, const std::string& path) {
        return writeMp3(mix(book, task), path) ? std::vector{path} : std::vector<std::string>{};
    });
}
