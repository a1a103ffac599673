#pragma once

#include "engine/core/Layer.h"

// What lies over the map in every scene of the game: HUD, windows, tips, waiting. On a test's scene they can be
// seen and pressed; at its end the windows close without an answer, and tips, clouds, flying icons and the wait
// are gone.
//
//     struct Garage : PlayerFixture {
//         SharedLayers layers{scene};
struct SharedLayers {
    explicit SharedLayers(engine::Scene* scene);
    ~SharedLayers();

    static bool isWaiting();
    // Ends the wait for an answer, in tests where its content doesn't matter.
    static void endWaiting();
};
