/*
 * Stands in for the server and the file store behind voice messages. It starts a web server on a
 * folder, points the game's configuration to it and hands out the key. After that a test reads
 * with `asked` which voice the game wants to store and permits it with `take`, using the same
 * number.
 */
#pragma once

#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/VoiceModule/Media.records.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "server/Partner.h"
#include "server/WebServer.h"
#include "tests/player/WebFiles.h"
#include "tests/support/Wire.h"

// A file store for voices, which the game has the key to.
struct VoiceStore {
    // The configuration needs the address of the running store, and the voice manager is reset
    // before it gets its new key.
    explicit VoiceStore(const std::string& folder) : paths(folder), store(folder + "store") {
        server::writeServerConfig(folder, 1, store.fileAddress());
        VoiceMgr::getInstance()->ResetModuleData();
        open();
    }
    static void open() {
        PelkoProtocol::Media_Response key;
        key.bCommand = PelkoProtocol::MEDIA_AUTH_KEY;
        put(key.stResponseParam.stMediaAuthKeyRsp.szMediaAuthKey, "key");
        key.stResponseParam.stMediaAuthKeyRsp.bFrontIPNumber = 1;
        answer(key);
    }
    // The number of the voice that the game wants to store now.
    static int asked() { return sent<PelkoProtocol::Media_Request>().stRequestParam.stMediaFileKeyGetReq.iSeq; }
    static void take(int number) {
        PelkoProtocol::Media_Response key;
        key.bCommand = PelkoProtocol::MEDIA_FILE_KEY;
        key.stResponseParam.stMediaFileKeyGetRsp.iSeq = number;
        put(key.stResponseParam.stMediaFileKeyGetRsp.szMediaFileKey, "file" + std::to_string(number));
        answer(key);
    }

    // Declared before `store`, so it is set up first and outlives the server.
    const WritableFirst paths;
    server::WebServer store;
};
