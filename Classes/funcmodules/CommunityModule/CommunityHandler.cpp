/*
 * Routes incoming community answers to the manager and builds its outgoing requests. A table picks
 * the Rsp method by the answer's command and hands it the matching part of stParam; the Send
 * methods fill that same part on the way out. No state is kept here, so what an answer changes is
 * decided in the manager's Rsp methods.
 */
#include <algorithm>

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"

using namespace PelkoProtocol;

namespace {

// A command added to the protocol needs a row here, with the stParam member that belongs to it.
const Answers<Community_Response> answers{{
    {COMMUNITY_FETCH, [](auto& answer) { community()->FetchCommunityRsp(answer.stParam.stFetchParam); }},
    {COMMUNITY_FETCH_RECOMMENDED,
     [](auto& answer) { community()->RecmendCommunityRsp(answer.stParam.stFetchRecommendParam); }},
    {COMMUNITY_JOIN, [](auto& answer) { community()->JoinCommunityRsp(answer.stParam.stJoinParam); }},
    {COMMUNITY_BID, [](auto& answer) { community()->BiddingCommunityRsp(answer.stParam.stBiddingParam); }},
    {COMMUNITY_VOTE, [](auto& answer) { community()->VoteCommunityRsp(answer.stParam.stVoteParam); }},
    {COMMUNITY_FETCH_RANK, [](auto& answer) { community()->RankCommunityRsp(answer.stParam.stFetchRankParam); }},
}};

// The player may look on at once, but joins, bids and votes for one after the other.
template <class Fill>
void askInTurn(int command, Fill&& fill) {
    // Compares the command but not its parameters, so a second bid at another price also counts as
    // the same request.
    const auto isSame = [command](const Asked& asked) {
        return asked.isFor(Community_Request::messageId, command);
    };
    // A repeated request is dropped, not queued: two quick presses on the join button send one
    // join while the first is unanswered.
    if (std::ranges::none_of(unanswered(), isSame)) ask<Community_Request>(command, fill);
}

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
    askInTurn(COMMUNITY_JOIN, [](Community_Request&) {});
}
void CommunityMgr::SendBiddingCommunity(uint32_t priceId) {
    askInTurn(COMMUNITY_BID,
              [priceId](Community_Request& request) { request.stParam.stBiddingParam.dwID = priceId; });
}
void CommunityMgr::SendVoteCommunity(uint64_t uid) {
    askInTurn(COMMUNITY_VOTE, [uid](Community_Request& request) { request.stParam.stVoteParam.ullUid = uid; });
}
void CommunityMgr::SendRankCommunity(uint8_t kind) {
    // Skips the askInTurn check, so a request for one ranking does not hold back a request for the
    // other.
    ask<Community_Request>(COMMUNITY_FETCH_RANK,
                           [kind](Community_Request& request) { request.stParam.stFetchRankParam.bLike = kind; });
}
