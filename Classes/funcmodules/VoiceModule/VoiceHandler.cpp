/*
 * Sends the voice module's two requests to the server and passes the answers on to VoiceMgr. One
 * answer opens the file store, the other names a file so that its upload can begin.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/VoiceModule/Media.records.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"

using namespace PelkoProtocol;

namespace {

const Answers<Media_Response> answers{
    .rows = {{MEDIA_AUTH_KEY,
              [](auto& answer) {
                  VoiceMgr::getInstance()->storeOpened(answer.stResponseParam.stMediaAuthKeyRsp);
              }},
             {MEDIA_FILE_KEY,
              [](auto& answer) {
                  const MediaFileKeyGetRsp& key = answer.stResponseParam.stMediaFileKeyGetRsp;
                  VoiceMgr::getInstance()->upload(key.iSeq, key.szMediaFileKey);
              }}},
    .refused =
        [](auto& answer, auto&) {
            // A refused file key goes to uploadFailed(), which puts its own question to the
            // player, so the usual message is kept back.
            if (answer.bCommand != MEDIA_FILE_KEY) return Refusal::tell;
            VoiceMgr::getInstance()->uploadFailed();
            return Refusal::keepQuiet;
        },
    .isWaitedFor = false};

}  // namespace

void VoiceMgr::sendMediaAuthKeyReq() {
    // Stays set until storeOpened() clears it, so a login in between repeats the request.
    isOpening_ = true;
    ask<Media_Request>(MEDIA_AUTH_KEY);
}

void VoiceMgr::askForFileKey() {
    // Each request takes a fresh number, by which upload() tells its answer from a late one to an
    // earlier request.
    upload_.sequence = sequence_++;
    ask<Media_Request>(MEDIA_FILE_KEY, [this](Media_Request& request) {
        request.stRequestParam.stMediaFileKeyGetReq.iSeq = upload_.sequence;
    });
}
