#pragma once

// Makes the game's application, which the device then runs.
void startGame();
