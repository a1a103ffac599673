#pragma once

#include "engine/draw/Sprite.h"

struct tagNPC_Client;

// The portrait of a person, who blinks and talks. Both end with another person and off the stage.
class UINpc : public engine::Sprite {
public:
    static UINpc* create() { return engine::make<UINpc>(); }
    ~UINpc() override;

    void setNpcId(int id);  // 0 for nobody
    void startBlink();
    void stopBlink();
    void startTalk();
    void stopTalk();
    void setGray(bool gray);
    // Shows another person, who talks and blinks: as large as fits into the room, in its lower left corner.
    void speakIn(engine::Size room, int id);

    void onExit() override;

private:
    // A part of the face that moves again and again, with pauses of chance length.
    struct Feature {
        engine::Weak<engine::Sprite> sprite;
        float elapsed = 0, pause = 0;
    };
    void start(Feature& feature, engine::Point place, float pause);
    void stop(Feature& feature);
    bool isDue(Feature& feature, float time);
    void play(Feature& feature, const std::string& movement);
    void blink(float time);
    void talk(float time);

    int npcId_ = 0;
    Feature eyes_, mouth_;
    engine::Weak<engine::Sprite> shadow_;
};
