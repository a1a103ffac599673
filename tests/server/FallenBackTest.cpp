// A town that comes from a computer whose clock was ahead: what has begun there lies in the future.
#include "Classes/funcmodules/CommunityModule/Community.records.h"
#include "Classes/funcmodules/PlaneModule/Planes.records.h"
#include "protocol/town/Dancing.records.h"
#include "server/Airport.h"
#include "server/Beside.h"
#include "server/Mall.h"
#include "server/People.h"
#include "server/Stage.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

// Lets a plane land, a dance begin, customers come or a contest be joined, then turns the clock
// back an hour, so that the beginning lies ahead of now. What is to begin must therefore be
// created before now is lowered. landed() asks for the aprons and hands over a copy of the first;
// sendOff() takes its number to send that plane away and measures what that pays.
struct ATownFallenBack : AskedServer {
    // The pay is the difference in gold around the request, so nothing else may earn or spend in
    // between.
    int sendOff(const Apron& apron) {
        const int before = own(server::gold);
        const auto fill = [&](auto& body) { body.stRequestParam.stPlaneExpelReq.wPosID = apron.wPosID; };
        EXPECT_EQ((tries<Air_Request, Air_Response>(AIR_PLANE_EXPEL, fill)), 0);
        return own(server::gold) - before;
    }
    // The guest's plane on the first apron.
    Apron landed() {
        return ask<Air_Request, Air_Response>(
                   AIR_PLANE_FETCH_PARK_POS,
                   [this](auto& body) { body.stRequestParam.stPlaneFetchParkPosReq.ullUid = player.uid(); })
            .stResponseParam.stPlaneFetchParkPosRsp.stParkPosInfo.astApron[0];
    }

    static constexpr uint32_t hour = 3600;
};

TEST_F(ATownFallenBack, PaysForAPlaneNoMoreThanItsWholeStay) {
    server::Call call = calling();
    // With a single apron the guest can only be on the one at index 0, which landed() reads.
    server::besideTown(call).stAprons.wNumber = 1;
    server::besideTown(call).dwFirstGuests = now;
    const uint32_t stay = landed().dwLeftTime;
    ASSERT_GT(stay, 0u);
    now -= hour;
    // Asked again, because the time parked depends on now. Counted in 32 unsigned bits, a landing
    // 3600 seconds ahead would come out as 4294963696 seconds parked.
    const Apron apron = landed();
    EXPECT_LE(apron.dwParkTime, stay) << "the game shows what that would bring";
    const int gold = sendOff(apron);
    EXPECT_GT(gold, 0);
    EXPECT_LT(gold, 100'000);
}

TEST_F(ATownFallenBack, PaysNothingForADanceThatHasNotBegun) {
    server::Call call = calling();
    ASSERT_TRUE(server::friendDances(call, *server::personWithOpenId("ben")));
    now -= hour;
    const int before = own(server::gold);
    const auto fill = [](auto& body) {
        body.stDancingRequest.stDancingRequestKickout.ullUid = server::personWithOpenId("ben")->uid;
    };
    // Sending the dancer away still has to succeed. Only the pay for it is nothing.
    EXPECT_EQ((tries<Dancing_Request, Dancing_Response>(DANCING_KICKOUT, fill)), 0);
    EXPECT_EQ(own(server::gold), before);
}

TEST_F(ATownFallenBack, HasNoMoreCustomersThanCame) {
    const auto waiting = [this] {
        server::Call call = calling();
        return server::customersWaiting(call, 1);
    };
    const int before = waiting();
    now -= hour;
    EXPECT_EQ(waiting(), before);
}

TEST_F(ATownFallenBack, HasNoVotesBeforeItsContest) {
    attribute(player, server::gold) = 1'000'000;
    const auto votesAfter = [this](int command) {
        return ask<Community_Request, Community_Response>(command, [](auto&) {})
            .stParam.stFetchParam.stCommunity.dwVotes;
    };
    EXPECT_EQ(votesAfter(COMMUNITY_JOIN), 0u);
    now -= hour;
    EXPECT_EQ(votesAfter(COMMUNITY_FETCH), 0u);
}
