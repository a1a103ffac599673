#include <SDL.h>

#include "engine/core/Log.h"
#include "engine/device/Clock.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Native.h"
#include "platform/host/Host.h"

// Voice messages, as WAV files. One at a time is recorded, and one played.
namespace {

using engine::JavaValue;

constexpr SDL_AudioSpec voice{.freq = 16000, .format = AUDIO_S16LSB, .channels = 1, .samples = 1024};

struct Device {
    SDL_AudioDeviceID id = 0;
    int64_t start = 0;

    bool open(bool capture, const SDL_AudioSpec& sound) {
        close();
        if (engine::headless() || SDL_InitSubSystem(SDL_INIT_AUDIO)) return false;
        id = SDL_OpenAudioDevice(nullptr, capture, &sound, nullptr, 0);
        if (!id) engine::log("No voice: %s", SDL_GetError());
        start = engine::Clock::steady();
        return id != 0;
    }
    void close() {
        if (id) SDL_CloseAudioDevice(std::exchange(id, 0));
    }
    int milliseconds() const { return id ? static_cast<int>(engine::Clock::steady() - start) : -1; }
};

Device microphone, speaker;
std::string recordingPath;
int recorded = -1;  // how long the last recording is

void append(std::string& bytes, uint32_t value, int size) {
    for (int i = 0; i < size; ++i) bytes += static_cast<char>(value >> (8 * i));
}

std::string asWav(const std::string& samples) {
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

void startRecording(const std::string& path) {
    recordingPath = path;
    recorded = -1;
    if (microphone.open(true, voice)) SDL_PauseAudioDevice(microphone.id, 0);
}

void finishRecording() {
    if (!microphone.id) return;
    recorded = microphone.milliseconds();
    std::string samples(SDL_GetQueuedAudioSize(microphone.id), '\0');
    samples.resize(SDL_DequeueAudio(microphone.id, samples.data(), static_cast<Uint32>(samples.size())));
    microphone.close();
    engine::Files::get().write(recordingPath, asWav(samples));
}

int play(const std::string& path) {
    SDL_AudioSpec sound;
    Uint8* samples = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV(path.c_str(), &sound, &samples, &size)) return 0;
    if (speaker.open(false, sound)) {
        SDL_QueueAudio(speaker.id, samples, size);
        SDL_PauseAudioDevice(speaker.id, 0);
    }
    SDL_FreeWAV(samples);
    return static_cast<int>(speaker.id);
}

// Ends what has played to its end.
bool isPlaying() {
    if (speaker.id && !SDL_GetQueuedAudioSize(speaker.id)) speaker.close();
    return speaker.id != 0;
}

bool hasMicrophone() {
    return !engine::headless() && SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(true) > 0;
}

void answersNumber(const char* method, int (*function)()) {
    engine::setJavaMethod(method, "()I", [function](const auto&) { return function(); });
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
    answersNumber("isRecording", [] { return microphone.id ? 1 : 0; });
    answersNumber("isPlayingVoice", [] { return isPlaying() ? 1 : 0; });
    answersNumber("getRecordingTime", [] { return microphone.id ? microphone.milliseconds() : recorded; });
    answersNumber("getPlayingTime", [] { return isPlaying() ? speaker.milliseconds() : -1; });
    answersNumber("isAudioPermissionGranted", [] { return hasMicrophone() ? 1 : 0; });
}
