/*
 * Starts music and effects and applies the player's switches, which are read from the settings at
 * each start. Music that is switched off still plays, at volume 0, so it can be heard again
 * without a restart; an effect that is switched off isn't started. `volume_` carries the loudness
 * from a pause to the resume.
 */
#include "Classes/framework/SoundManager.h"

#include "engine/core/Singleton.h"
#include "engine/device/Settings.h"
#include "engine/device/Sound.h"

using engine::Sound;

namespace {

// 1 is on, 2 is off; never set counts as on.
bool isOn(std::string_view key) {
    return engine::Settings::get().getInteger(key) != 2;
}

}  // namespace

SoundManager* SoundManager::GetInstance() {
    return singleton<SoundManager>();
}

SoundManager::SoundManager() {
    Sound::get().preloadMusic("sound/Login.mp3");
    Sound::get().preloadMusic("sound/Pelko.mp3");
    Sound::get().preloadEffect("sound/SelectItem.mp3");
}

void SoundManager::PlayBackground(std::string_view file) {
    Sound::get().playMusic(file, true);
    SetBackgroudMusic(isOn("playBackgoundMusic"));
}

void SoundManager::SetBackgroudMusic(bool on) {
    Sound::get().setMusicVolume(on ? 1.f : 0.f);
    // With music off this stores 0, so a later `ResumeBackground` stays silent.
    volume_ = Sound::get().musicVolume();
}

void SoundManager::PauseBackground() {
    const float present = Sound::get().musicVolume();
    if (present <= 0.0001f) return;
    volume_ = present;
    Sound::get().setMusicVolume(0);
}

void SoundManager::ResumeBackground() {
    Sound::get().setMusicVolume(volume_);
}

void SoundManager::PlayEffect(std::string_view file, bool loop) {
    if (isOn("playSoundEffect")) Sound::get().playEffect(file, loop);
}
