#pragma once

// Asks for more floor.
struct MallMapHandler {
    static void sendMallExpandReq(int mallId);
};
