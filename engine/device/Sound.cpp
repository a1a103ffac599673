#include "engine/device/Sound.h"

#include <SDL.h>
#include <SDL_mixer.h>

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

int mixerVolume(float volume) {
    return static_cast<int>(std::clamp(volume, 0.f, 1.f) * MIX_MAX_VOLUME + 0.5f);
}

}  // namespace

struct Sound::State {
    std::map<std::string, Mix_Chunk*> effects;  // by path
    // Effects that are being loaded, by path. Each has an entry for every time that it is to be played then:
    // whether it loops.
    std::map<std::string, std::vector<bool>> coming;
    std::map<std::string, Mix_Music*> music;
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
    static void play(Mix_Chunk* effect, bool loop) {
        if (effect) Mix_PlayChannel(-1, effect, loop ? -1 : 0);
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

void Sound::playMusic(std::string_view file, bool loop) {
    stopMusic();
    state_.playing = true;
    state_.paused = false;
    if (headless()) state_.record.push_back("music " + std::string(file));
    if (Mix_Music* music = state_.loadMusic(file)) Mix_PlayMusic(music, loop ? -1 : 1);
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
    State::play(state_.loadEffect(file), loop);
}

std::vector<std::string> Sound::takeRecord() {
    return std::exchange(state_.record, {});
}

}  // namespace engine
