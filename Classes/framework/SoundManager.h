#pragma once

#include <string_view>

// All music and effects of the game, under the player's two switches.
class SoundManager {
public:
    static SoundManager* GetInstance();
    SoundManager();
    virtual ~SoundManager() = default;

    void PlayBackground(std::string_view file);
    void SetBackgroudMusic(bool on);
    // Silences the music while somebody speaks. Only the first of several calls remembers the volume.
    void PauseBackground();
    void ResumeBackground();
    void PlayEffect(std::string_view file, bool loop = false);

private:
    float volume_ = 1;
};

inline void playSelect() {
    SoundManager::GetInstance()->PlayEffect("sound/SelectItem.mp3");
}
