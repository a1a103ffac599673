#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// One piece of music and any number of effects. A missing file is silence, and one line in the log.
class Sound {
public:
    static Sound& get();

    void preloadMusic(std::string_view file);
    void playMusic(std::string_view file, bool loop = true);
    void pauseMusic();
    void resumeMusic();
    void stopMusic();
    bool musicPlaying() const;
    float musicVolume() const;  // exactly as set
    void setMusicVolume(float volume);

    void preloadEffect(std::string_view file);
    void playEffect(std::string_view file, bool loop = false);

    // Headless: what was asked for, as "music NAME" and "effect NAME".
    std::vector<std::string> takeRecord();

private:
    struct State;
    Sound();
    State& state_;
};

}  // namespace engine
