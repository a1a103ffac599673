#include "engine/device/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <chrono>
#include <map>
#include <utility>

#include "engine/core/Director.h"
#include "engine/core/Log.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Workers.h"

namespace engine {
namespace {

constexpr int effectsAtOnce = 32;
constexpr long long longEffect = 1 << 16;  // bytes, some four seconds

// Who collects from twelve workshops at once hears one sound, and not a louder one.
constexpr std::chrono::milliseconds heardAsOne{90};

int mixerVolume(float volume) {
    return static_cast<int>(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME + 0.5f);
}

}  // namespace

struct Sound::State {
    std::map<std::string, Mix_Chunk*> effects;  // by path
    // Effects that are being loaded, by path. Each has an entry for every time that it is to be played then:
    // whether it loops.
    std::map<std::string, std::vector<bool>> coming;
    std::map<Mix_Chunk*, std::chrono::steady_clock::time_point> began;  // when each effect last did
    std::map<std::string, Mix_Music*> music;
    Mix_Music* tune = nullptr;  // the music that played last
    float musicVolume = 1;
    bool playing = false, paused = false;
    std::vector<std::string> record;

    // Without a sound device the game goes on in silence.
    static bool ready() {
        static const bool opened = !headless() && open();
        return opened;
    }
    static bool open() {
        const bool opened =
            SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) == 0;
        if (!opened) log("No sound: %s", SDL_GetError());
        Mix_AllocateChannels(opened ? effectsAtOnce : 0);
        return opened;
    }

    template <class Loaded>
    Loaded* load(std::map<std::string, Loaded*>& cache, std::string_view file, Loaded* (*read)(const char*)) {
        const std::string path = Files::get().fullPath(file);
        if (path.empty()) logMissing("sound", file);
        if (path.empty() || !ready()) return nullptr;
        const auto [entry, isNew] = cache.try_emplace(path);
        if (isNew && !(entry->second = read(path.c_str())))
            log("Broken sound %s: %s", path.c_str(), SDL_GetError());
        return entry->second;
    }
    Mix_Music* loadMusic(std::string_view file) { return load<Mix_Music>(music, file, Mix_LoadMUS); }
    Mix_Chunk* loadEffect(std::string_view file) {
        return load<Mix_Chunk>(effects, file, [](const char* path) { return Mix_LoadWAV(path); });
    }

    // Whether an effect is loaded on another thread and sounds a moment later. Long ones are, because decoding
    // them would hold up the frame. The very first effect never is: it opens the decoder, which two threads must
    // not do at once.
    bool comesLater(std::string_view file) const {
        return !effects.empty() && Files::get().size(file) > longEffect &&
               !effects.contains(Files::get().fullPath(file));
    }
    std::vector<bool>& bring(const std::string& path) {
        const auto [asked, isNew] = coming.try_emplace(path);
        if (!isNew) return asked->second;
        workAside([this, path] {
            Mix_Chunk* const effect = Mix_LoadWAV(path.c_str());
            post([this, path, effect] {
                if (!effect) log("Broken sound %s", path.c_str());
                effects[path] = effect;
                for (const bool loop : std::exchange(coming[path], {})) play(effect, loop);
                coming.erase(path);
            });
        });
        return asked->second;
    }
    void play(Mix_Chunk* effect, bool loop) {
        if (!effect) return;
        if (loop) {
            Mix_PlayChannel(-1, effect, -1);
            return;
        }
        const auto now = std::chrono::steady_clock::now();
        const auto last = began.find(effect);
        if (last != began.end() && now - last->second < heardAsOne) return;
        if (Mix_PlayChannel(-1, effect, 0) >= 0) began[effect] = now;
    }
};

Sound::Sound() : state_(*new State) {}

Sound& Sound::get() {
    static auto& sound = *new Sound;
    return sound;
}

void Sound::preloadMusic(std::string_view file) {
    state_.loadMusic(file);
}

// What plays already goes on: nobody wants to hear the first bars again and again.
void Sound::playMusic(std::string_view file, bool loop) {
    if (headless()) state_.record.push_back("music " + std::string(file));
    Mix_Music* const next = state_.loadMusic(file);
    const bool goesOn = next && next == state_.tune && Mix_PlayingMusic();
    if (!goesOn) stopMusic();
    state_.tune = next;
    state_.playing = true;
    if (goesOn) return resumeMusic();
    state_.paused = false;
    if (next) Mix_PlayMusic(next, loop ? -1 : 1);
}

void Sound::pauseMusic() {
    state_.paused = true;
    if (State::ready()) Mix_PauseMusic();
}

void Sound::resumeMusic() {
    state_.paused = false;
    if (State::ready()) Mix_ResumeMusic();
}

void Sound::stopMusic() {
    state_.playing = false;
    if (State::ready()) Mix_HaltMusic();
}

bool Sound::musicPlaying() const {
    return state_.playing && !state_.paused && (!State::ready() || Mix_PlayingMusic());
}

float Sound::musicVolume() const {
    return state_.musicVolume;
}

void Sound::setMusicVolume(float volume) {
    state_.musicVolume = volume;
    if (State::ready()) Mix_VolumeMusic(mixerVolume(volume));
}

void Sound::preloadEffect(std::string_view file) {
    if (state_.comesLater(file)) {
        state_.bring(Files::get().fullPath(file));
    } else {
        state_.loadEffect(file);
    }
}

void Sound::playEffect(std::string_view file, bool loop) {
    if (headless()) state_.record.push_back("effect " + std::string(file));
    if (state_.comesLater(file)) return state_.bring(Files::get().fullPath(file)).push_back(loop);
    state_.play(state_.loadEffect(file), loop);
}

std::vector<std::string> Sound::takeRecord() {
    return std::exchange(state_.record, {});
}

}  // namespace engine
