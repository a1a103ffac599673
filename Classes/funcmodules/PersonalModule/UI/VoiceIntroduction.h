#pragma once

#include <string>

#include "engine/draw/Label.h"

// The voice with which a player introduces himself on his profile: how long it is, and what plays and stops it.
class VoiceIntroduction {
public:
    struct Places {
        engine::Node *group, *play, *stop;
        engine::Label* time;
    };
    void show(const Places& places, const std::string& info);
    bool exists() const { return seconds_ > 0; }
    void play();
    void stop();

private:
    void showRest();
    void showSeconds(int seconds);

    engine::Weak<engine::Node> group_, play_, stop_;
    engine::Weak<engine::Label> time_;
    std::string info_;
    int seconds_ = 0;
    bool isPlaying_ = false;
};
