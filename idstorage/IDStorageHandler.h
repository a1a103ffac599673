#pragma once

// Asks how many of each thing there are; the answer, and each change, go to `IDStorageMgr`.
struct IDStorageHandler {
    static void SendFetchIDStorageRequest();
};
