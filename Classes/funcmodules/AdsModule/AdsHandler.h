#pragma once

struct AdsHandler {
    static void SendTimeSyncReq();
    static void SendFetchAsdInfo();
    static void SendFetchFullScreenPirnReq();
};
