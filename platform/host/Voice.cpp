/*
 * Answers the game's calls for recording and playing with two SDL devices, one for each direction,
 * and WAV files. startRecording opens the microphone, and finishRecording takes the queued
 * samples, closes it and writes the file; stopRecording closes both devices and writes nothing.
 * Sound goes through SDL's queues instead of callbacks, so the end of playing is noticed only when
 * the game asks. Headless, the lengths come from the steady clock.
 */
#include <SDL.h>

#include "engine/core/Log.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Native.h"
#include "platform/host/Host.h"

// Voice messages, as WAV files. One at a time is recorded, and one played. A headless game has a microphone that
// hears a hum, and a speaker that takes its time.
namespace {

using engine::JavaValue;

constexpr SDL_AudioSpec voice{.freq = 16000, .format = AUDIO_S16LSB, .channels = 1, .samples = 1024};

// Id 0 means closed, and `milliseconds` is then -1. Headless, id 1 marks an open device that SDL
// knows nothing of.
struct Device {
    SDL_AudioDeviceID id = 0;
    int64_t start = 0;

    bool open(bool capture, const SDL_AudioSpec& sound) {
        close();
        start = engine::Clock::steady();
        if (engine::headless()) {
            id = 1;
            return true;
        }
        if (SDL_InitSubSystem(SDL_INIT_AUDIO)) return false;
        // No changes to the format are allowed, so SDL converts, and recorded samples fit the head
        // that asWav writes. The device starts paused, and the caller has to set it going.
        id = SDL_OpenAudioDevice(nullptr, capture, &sound, nullptr, 0);
        if (!id) engine::log("No voice: %s", SDL_GetError());
        return id != 0;
    }
    void close() {
        const SDL_AudioDeviceID open = std::exchange(id, 0);
        if (open && !engine::headless()) SDL_CloseAudioDevice(open);
    }
    int milliseconds() const { return id ? static_cast<int>(engine::Clock::steady() - start) : -1; }
};

Device microphone, speaker;
std::string recordingPath;
int recorded = -1;    // how long the last recording is
int lengthOfHum = 0;  // of what a headless speaker plays

// Lowest byte first, as WAV wants: 16000 is 0x3E80 and becomes 80 3E.
void append(std::string& bytes, uint32_t value, int size) {
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> (8 * i));
}

std::string asWav(const std::string& samples) {
    // headSize is what follows the first length field, without the samples: 4 + 8 + 16 + 8 = 36.
    // One second has 32000 bytes, so that field says 32036.
    constexpr int headSize = 36, formatSize = 16, pcm = 1, bytesPerSample = 2;
    const auto size = static_cast<uint32_t>(samples.size());
    std::string file = "RIFF";
    append(file, headSize + size, 4);
    file += "WAVEfmt ";
    append(file, formatSize, 4);
    append(file, pcm, 2);
    append(file, voice.channels, 2);
    append(file, voice.freq, 4);
    append(file, voice.freq * bytesPerSample, 4);
    append(file, bytesPerSample, 2);
    append(file, 8 * bytesPerSample, 2);
    file += "data";
    append(file, size, 4);
    return file + samples;
}

std::string hum(int milliseconds) {
    constexpr int wave = 100, loudness = 2000, bytesPerSample = 2;
    std::string samples;
    // 1000 milliseconds give 16 * 1000 = 16000 samples, or 32000 bytes. With 100 samples to a
    // wave, that is a hum of 160 Hz.
    const int count = voice.freq / 1000 * milliseconds;
    samples.reserve(static_cast<size_t>(count * bytesPerSample));
    for (int i = 0; i < count; ++i)
        append(samples, static_cast<uint32_t>(i % wave < wave / 2 ? loudness : -loudness), bytesPerSample);
    return samples;
}

std::string heard() {
    if (engine::headless()) return hum(recorded);
    std::string samples(SDL_GetQueuedAudioSize(microphone.id), '\0');
    // SDL may hand over fewer bytes than asked for, so the string shrinks to what came.
    samples.resize(SDL_DequeueAudio(microphone.id, samples.data(), static_cast<Uint32>(samples.size())));
    return samples;
}

void startRecording(const std::string& path) {
    recordingPath = path;
    recorded = -1;
    if (microphone.open(true, voice) && !engine::headless()) SDL_PauseAudioDevice(microphone.id, 0);
}

void finishRecording() {
    if (!microphone.id) return;
    // Time and samples must be taken before the closing: `milliseconds` would be -1 afterwards,
    // and the queue would be gone. A headless `heard` also needs `recorded` for its length.
    recorded = microphone.milliseconds();
    const std::string samples = heard();
    microphone.close();
    engine::Files::get().write(recordingPath, asWav(samples));
}

int play(const std::string& path) {
    SDL_AudioSpec sound;
    Uint8* samples = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV(path.c_str(), &sound, &samples, &size)) return 0;
    const bool isOpen = speaker.open(false, sound);
    if (engine::headless()) {
        // 16-bit mono at 16000 Hz has 16 * 1 * 16 / 8 = 32 bytes for each millisecond, so 32000
        // bytes last 1000.
        lengthOfHum =
            static_cast<int>(size) / (sound.freq / 1000 * sound.channels * SDL_AUDIO_BITSIZE(sound.format) / 8);
    } else if (isOpen) {
        // SDL copies the samples into its queue, so they can be freed below.
        SDL_QueueAudio(speaker.id, samples, size);
        SDL_PauseAudioDevice(speaker.id, 0);
    }
    SDL_FreeWAV(samples);
    return static_cast<int>(speaker.id);
}

// Closes the speaker when it has played everything. Returns whether it still plays.
bool isPlaying() {
    const bool goesOn =
        engine::headless() ? speaker.milliseconds() < lengthOfHum : SDL_GetQueuedAudioSize(speaker.id) != 0;
    if (speaker.id && !goesOn) speaker.close();
    return speaker.id != 0;
}

bool hasMicrophone() {
    return engine::headless() || (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(true) > 0);
}

// The game asks when the player presses a microphone, and does nothing without one.
int allowRecording() {
    if (hasMicrophone()) return 1;
    engine::showMessageBox("This computer has no microphone.");
    return 0;
}

}  // namespace

void host::addVoiceMethods() {
    engine::setJavaMethod("startRecording", "(Ljava/lang/String;)V", [](const auto& arguments) {
        startRecording(std::get<std::string>(arguments[0]));
        return JavaValue();
    });
    engine::setJavaMethod("finishRecording", "()V", [](const auto&) {
        finishRecording();
        return JavaValue();
    });
    engine::setJavaMethod("stopRecording", "(I)V", [](const auto&) {
        microphone.close();
        speaker.close();
        return JavaValue();
    });
    engine::setJavaMethod("playRecording", "(Ljava/lang/String;)I",
                          [](const auto& arguments) { return play(std::get<std::string>(arguments[0])); });
    host::answersNumber("isRecording", [] { return microphone.id ? 1 : 0; });
    host::answersNumber("isPlayingVoice", [] { return isPlaying() ? 1 : 0; });
    // The time so far while recording, then the length of the last recording, or -1 if there is
    // none.
    host::answersNumber("getRecordingTime", [] { return microphone.id ? microphone.milliseconds() : recorded; });
    host::answersNumber("getPlayingTime", [] { return isPlaying() ? speaker.milliseconds() : -1; });
    host::answersNumber("isAudioPermissionGranted", allowRecording);
}
