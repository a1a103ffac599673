#pragma once

// Bottles are asked for here, and here they arrive.
struct BottleHandler {
    static void SendRequestBottle(int type);  // 0 one player, 1 many, for gold
};
