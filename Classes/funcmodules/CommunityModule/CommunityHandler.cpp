#include <algorithm>

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"

using namespace PelkoProtocol;

namespace {

const Answers<Community_Response> answers{{
    {COMMUNITY_FETCH, [](auto& answer) { community()->FetchCommunityRsp(answer.stParam.stFetchParam); }},
    {COMMUNITY_FETCH_RECOMMENDED,
     [](auto& answer) { community()->RecmendCommunityRsp(answer.stParam.stFetchRecommendParam); }},
    {COMMUNITY_JOIN, [](auto& answer) { community()->JoinCommunityRsp(answer.stParam.stJoinParam); }},
    {COMMUNITY_BID, [](auto& answer) { community()->BiddingCommunityRsp(answer.stParam.stBiddingParam); }},
    {COMMUNITY_VOTE, [](auto& answer) { community()->VoteCommunityRsp(answer.stParam.stVoteParam); }},
    {COMMUNITY_FETCH_RANK, [](auto& answer) { community()->RankCommunityRsp(answer.stParam.stFetchRankParam); }},
}};

}  // namespace

void CommunityMgr::SendFetchCommunity() {
    askAndWait<Community_Request>(COMMUNITY_FETCH);
}
void CommunityMgr::SendRecmmendCommunity(uint8_t gender) {
    askAndWait<Community_Request>(COMMUNITY_FETCH_RECOMMENDED, [gender](Community_Request& request) {
        request.stParam.stFetchRecommendParam.bGender = gender;
    });
}
void CommunityMgr::SendJoinCommunity() {
    askAndWait<Community_Request>(COMMUNITY_JOIN);
}
void CommunityMgr::SendBiddingCommunity(uint32_t priceId) {
    askAndWait<Community_Request>(
        COMMUNITY_BID, [priceId](Community_Request& request) { request.stParam.stBiddingParam.dwID = priceId; });
}
// He may look on at once, but votes for one after the other.
void CommunityMgr::SendVoteCommunity(uint64_t uid) {
    const auto isVote = [](const Asked& asked) {
        return asked.isFor(Community_Request::messageId, COMMUNITY_VOTE);
    };
    if (std::ranges::any_of(unanswered(), isVote)) return;
    ask<Community_Request>(COMMUNITY_VOTE,
                           [uid](Community_Request& request) { request.stParam.stVoteParam.ullUid = uid; });
}
void CommunityMgr::SendRankCommunity(uint8_t kind) {
    ask<Community_Request>(COMMUNITY_FETCH_RANK,
                           [kind](Community_Request& request) { request.stParam.stFetchRankParam.bLike = kind; });
}
