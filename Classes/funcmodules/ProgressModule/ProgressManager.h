#pragma once

#include "Classes/framework/Timer.h"
#include "engine/core/Object.h"

class LockScreenLayer;
class ProgressLayer;

// The waiting overlay: whoever sends a request shows it, whoever handles the answer hides it. Calls don't nest.
class ProgressManager : public engine::Object {
public:
    static ProgressManager* GetInstance();

    // Each call gives the server 15 seconds; after that the player is asked whether to connect again, or to wait
    // on.
    void ShowProgress();
    void HideProgress();
    // Shows it until this answer has come: other answers may come before, and a second press mustn't pay twice.
    void waitFor(int answerId, int command);
    void answered(int answerId, int command, bool endsAnyWait);
    // Each frame: makes the same offer, without the overlay, when the line is open but nothing comes any more.
    void watchLine();
    // Locks the screen without showing anything, for as long as a purchase takes.
    void LockScreen();
    void UnLockScreen();

private:
    struct Awaited {
        int id = 0, command = 0;
        bool operator==(const Awaited&) const = default;
    };

    enum class Offer { none, forAnswer, forLine };  // to connect again, since that doesn't come

    void wait(Awaited answer);
    void tick();
    void offerToConnect(Offer offer);
    void takeBackOffer();
    void decided(int answer);

    engine::Ref<ProgressLayer> overlay_;
    engine::Ref<LockScreenLayer> lock_;
    Awaited awaited_;  // id 0: any answer will do
    Timer timer_;
    int seconds_ = 0;
    Offer offer_ = Offer::none;  // that is open
    int64_t nextOffer_ = 0;      // ms of silence
    bool isLineTried_ = false;
};
