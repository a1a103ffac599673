#pragma once

// Asks the server for bottles, and receives its answers.
struct BottleHandler {
    static void SendRequestBottle(int type);  // 0 one player, 1 many, for gold
};
