/*
 * Sends the three requests about saved layouts and leads each answer to the `TownCopyMgr` method
 * that handles it. The command in an answer picks the entry in `answers`, and the entry picks the
 * part of `stParam` to pass on.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/TownCopyModule/TownCopyMgr.h"
#include "protocol/town/TownCopy.records.h"

using namespace PelkoProtocol;

namespace {

const Answers<TownCopy_Response> answers{{
    {TOWN_COPY_FETCH, [](auto& answer) { copies()->onFetchCopyListRsp(answer.stParam.stFetch); }},
    {TOWN_COPY_PLACE, [](auto& answer) { copies()->onTownCopyPlaceRsp(answer.stParam.stPlace); }},
    {TOWN_COPY_SAVE, [](auto& answer) { copies()->onSaveRsp(answer.stParam.stSave.stTownCopy); }},
}};

}  // namespace

void TownCopyMgr::SendFetchCopyList() {
    askAndWait<TownCopy_Request>(TOWN_COPY_FETCH);
}

// `SaveMap` passes the tiles along y as `width` and those along x as `length`.
void TownCopyMgr::SendCopySaveRequest(uint8_t slot, uint16_t x, uint16_t y, uint8_t width, uint8_t length) {
    askAndWait<TownCopy_Request>(TOWN_COPY_SAVE, [=](TownCopy_Request& request) {
        request.stParam.stSave.bMapIndex = slot;
        request.stParam.stSave.stPosInfo.wXPos = x;
        request.stParam.stSave.stPosInfo.wYPos = y;
        request.stParam.stSave.bWidth = width;
        request.stParam.stSave.bLength = length;
    });
}

// The slot is sent along even for a layout from the shop; a `shopIndex` of 0 stands for a layout
// from a slot.
void TownCopyMgr::SendPlaceRequest(uint16_t x, uint16_t y, uint8_t slot, uint32_t shopIndex) {
    askAndWait<TownCopy_Request>(TOWN_COPY_PLACE, [=](TownCopy_Request& request) {
        request.stParam.stPlace.stPosInfo.wXPos = x;
        request.stParam.stPlace.stPosInfo.wYPos = y;
        request.stParam.stPlace.bMapIndex = slot;
        request.stParam.stPlace.dwMapIDFromShop = shopIndex;
    });
}
