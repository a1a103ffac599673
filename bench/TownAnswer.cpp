// The largest answer of a day, a town with 500 buildings, compared with a hand-written loop that copies and swaps
// the same fields. The records may take up to eight times as long as the loop, and allocate nothing.
#include "bench/Allocations.h"
#include "protocol/Message.h"
#include "protocol/login/Login.records.h"

using namespace PelkoProtocol;
using records::BrexReadBuf;
using records::BrexWriteBuf;

namespace {

// The message and its bytes are shared by all four benchmarks, and the measured lambdas reach them
// without a capture. Each benchmark calls packFullTown first, so it doesn't depend on what ran
// before.
CSMSG message;
char wire[81920];

// Sets the command together with the branch of the answer that it returns, so the two can't
// disagree. The loops written by hand call this once a round.
BuildingInfo& buildings() {
    auto& answer = message.body<Loginout_Response>();
    answer.bCommand = LOGINOUT_TOWN;
    return answer.stLoginoutResponseParam.stGetBldInfoResponse.stLoveAndBuildingAllInfo.stBuildingAllInfo
        .stBuildingInfo;
}

// Fills the message and packs it into wire, and returns the number of bytes. The message is zeroed
// first, as that would wipe the ID and the buildings too. The IDs run from 510001 to 510500.
uint32_t packFullTown() {
    ZeroMessage(message);
    message.stHead.wMsgID = Loginout_Response::messageId;
    BuildingInfo& town = buildings();
    town.wNumber = 500;
    for (uint32_t i = 0; i < 500; ++i) town.astOneBuildingInfo[i] = {.dwSeq = i, .dwID = 510001 + i};
    uint32_t size = 0;
    message.pack(wire, sizeof wire, &size);
    return size;
}

// One building takes 4 + 4 + 1 + 4 + 4 + 2 + 2 + 1 + 2 = 24 bytes, so 500 of them take 12,000. A
// field that is added here belongs at the same place in unpackByHand.
void packByHand(const OneBuildingInfo& building, BrexWriteBuf& buf) {
    buf.writeUInt32(building.dwSeq);
    buf.writeUInt32(building.dwID);
    buf.writeUInt8(building.bState);
    buf.writeUInt32(building.dwLeftTime);
    buf.writeUInt32(building.dwAttachID);
    buf.writeUInt16(building.stPos.wXPos);
    buf.writeUInt16(building.stPos.wYPos);
    buf.writeUInt8(building.stPos.bDirect);
    buf.writeUInt16(building.wLevel);
}

void unpackByHand(OneBuildingInfo& building, BrexReadBuf& buf) {
    buf.readUInt32(building.dwSeq);
    buf.readUInt32(building.dwID);
    buf.readUInt8(building.bState);
    buf.readUInt32(building.dwLeftTime);
    buf.readUInt32(building.dwAttachID);
    buf.readUInt16(building.stPos.wXPos);
    buf.readUInt16(building.stPos.wYPos);
    buf.readUInt8(building.stPos.bDirect);
    buf.readUInt16(building.wLevel);
}

void TownAnswerPack(benchmark::State& state) {
    packFullTown();
    measure(state, [] { message.pack(wire, sizeof wire); });
}

void TownAnswerPackByHand(benchmark::State& state) {
    packFullTown();
    measure(state, [] {
        // A new buffer each round, so that writing starts at the front of wire again.
        BrexWriteBuf buf(wire, sizeof wire);
        for (const OneBuildingInfo& building : buildings().astOneBuildingInfo) packByHand(building, buf);
    });
}

void TownAnswerUnpack(benchmark::State& state) {
    const uint32_t size = packFullTown();
    // Unpacks just the bytes that pack has written, not the whole of wire. The result goes into
    // the message that they came from, so each round does the same work.
    measure(state, [=] { message.unpack(wire, size); });
}

void TownAnswerUnpackByHand(benchmark::State& state) {
    packFullTown();
    measure(state, [] {
        BrexReadBuf buf{wire, 0, sizeof wire};
        for (OneBuildingInfo& building : buildings().astOneBuildingInfo) unpackByHand(building, buf);
    });
}

}  // namespace

BENCHMARK(TownAnswerPack);
BENCHMARK(TownAnswerPackByHand);
BENCHMARK(TownAnswerUnpack);
BENCHMARK(TownAnswerUnpackByHand);
