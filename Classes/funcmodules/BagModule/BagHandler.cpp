/*
 * Carries the bag's messages to and from the server. Three tables pair a command with the BagMgr
 * method that takes its payload, and the Send methods of BagMgr, defined here, fill in the
 * requests. Sending leaves the bag's entries as they are; they change when a fetch answer or a
 * notice reaches BagMgr.
 */
#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/BagModule/Bag.records.h"
#include "Classes/funcmodules/BagModule/BagMgr.h"

using namespace PelkoProtocol;

namespace {

using BagHandler = Answers<Kitbag_Response>;

const BagHandler answers{
    .rows = {{KITBAG_FETCH,
              [](auto& answer) {
                  BagMgr::GetInstance()->OnFetchBagDataResponse(answer.stResponseParam.stFetchKitbagRsp);
              }},
             {KITBAG_DELETE}},  // a notice tells what has gone
    .isWaitedFor = false};

const Answers<Kitbag_Notify> notices{.rows = {{0,
                                               [](auto& notice) {
                                                   // Only the value 1 counts as new and leads to a mark
                                                   // on the entry's part of the bag.
                                                   BagMgr::GetInstance()->OnUpdateDataNotify(
                                                       notice.stKitBagData, notice.bIsNeedRedDot == 1);
                                               }}},
                                     .isWaitedFor = false};

const Answers<BuildingCompose_Response> composeAnswers{
    .rows = {{BUILDING_COMPOSE,
              [](auto& answer) {
                  BagMgr::GetInstance()->processBuildingComposeResponse(
                      answer.stResponseParam.stBuildingComposeParam);
              }}},
    .isWaitedFor = false};

}  // namespace

void BagMgr::SendFetchBagDataRequest(engine::Object*) {
    ask<Kitbag_Request>(KITBAG_FETCH);
}

void BagMgr::SendDelBagRequest(int buildingId) {
    askAndWait<Kitbag_Request>(KITBAG_DELETE, [=](Kitbag_Request& request) {
        request.stRequestParam.stDelKitbagReq.dwBuildingID = static_cast<uint32_t>(buildingId);
    });
}

// Source and sequence name the building that grows, materials the ones it uses up.
void BagMgr::SendBuildingComposeRequest(bagInfo::Source source, int sequence,
                                        const std::vector<bagInfo>& materials) {
    askAndWait<BuildingCompose_Request>(BUILDING_COMPOSE, [&](BuildingCompose_Request& request) {
        BuildingComposeRequest& wish = request.stRequestParam.stBuildingComposeParam;
        wish.bBuildingFrom = static_cast<uint8_t>(source);
        wish.iBuildingSeq = sequence;
        for (const bagInfo& material : materials) {
            // bNumber is both the next free slot and the count of filled ones. Stopping at 255
            // keeps a one-byte count from wrapping to 0 and filling the first slots again;
            // materials beyond that are left out.
            if (wish.stCost.bNumber == UINT8_MAX) break;
            wish.stCost.astItemList[wish.stCost.bNumber++] = {
                .dwBuildingID = static_cast<uint32_t>(material.buildingId),
                .wNum = static_cast<uint16_t>(material.count),
                .iThingSeq = material.sequence,
                .bBuildingLevel = static_cast<uint8_t>(material.level),
                .iBuildingExp = material.exp};
        }
    });
}
