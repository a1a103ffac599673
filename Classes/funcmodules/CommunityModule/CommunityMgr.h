#pragma once

#include <span>
#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/framework/Timer.h"
#include "Classes/framework/util/Countdown.h"
#include "Classes/funcmodules/CommunityModule/Community.records.h"

class CommunityBiddingDialog;
class CommunityDialog;
class CommunityMyInfoDialog;
class CommunityRankDialog;
class CommunityStarsDialog;
class CommunityWeekRewardDialog;

// Where strangers meet, and choose their mayor: players join the contest for gold, bid to be seen, and vote for
// one of two.
class CommunityMgr : public IModuleMgr {
public:
    static CommunityMgr* GetInstance();
    CommunityMgr();
    ~CommunityMgr() override;
    int GetModuleType() override { return CommunityModule; }
    bool ResetModuleData() override;

    void ShowCommunityDialog(bool show);        // players to meet
    void ShowCommunityStarsDialog(bool show);   // the vote
    void ShowCommunityMyInfoDialog(bool show);  // the player's own place in the contest
    void ShowCommunityBiddingDialog(bool show);
    void ShowCommunityRankDialog(bool show);
    void ShowCommunityWeekRewardDialog(bool show);

    // --- What is known. The time left in the contest runs while the community's list is open.
    const PelkoProtocol::Community& GetCommunityData() const { return community_; }
    std::span<const PelkoProtocol::CommunityRankInfo> GetCommunityRankDataByType(int kind) const;
    void stopTimer();

    // --- The vote goes page by page, with two candidates and a question each.
    bool IsCommunityInfoData() const { return pairs() > 0; }
    std::span<const PelkoProtocol::CommunityStar> GetCommunityStarDataByCurPage() const;  // two, or none
    int GetCommunityStarQuestDataByPage() const;                                          // 0 for none
    bool IsFirstPage() const { return starPage_ == 0; }
    bool IsLastPage() const { return starPage_ >= pairs() - 1; }
    void OnPrePageStar() { turnPage(-1); }
    void OnNexPageStar() { turnPage(1); }

    // --- The price that is chosen for a bid; 0 for none.
    void SetBiddingID(int id) { biddingId_ = id; }
    int GetBiddingID() const { return biddingId_; }

    // --- Requests.
    void SendFetchCommunity();
    void SendRecmmendCommunity(uint8_t gender);  // 0 female, 1 male, 2 both
    void SendJoinCommunity();
    void SendBiddingCommunity(uint32_t priceId);
    void SendVoteCommunity(uint64_t uid);
    void SendRankCommunity(uint8_t kind);  // COMMUNITY_RANK_TYPE

    // --- Answers.
    void FetchCommunityRsp(const PelkoProtocol::CommunityFetchResponse& answer);
    void RecmendCommunityRsp(const PelkoProtocol::CommunityFetchRecommendResponse& answer);
    void JoinCommunityRsp(const PelkoProtocol::CommunityJoinResponse& answer);
    void BiddingCommunityRsp(const PelkoProtocol::CommunityBiddingResponse& answer);
    void VoteCommunityRsp(const PelkoProtocol::CommunityVoteResponse& answer);
    void RankCommunityRsp(const PelkoProtocol::CommunityFetchRankResponse& answer);

private:
    int pairs() const { return static_cast<int>(candidates_.size() / 2); }
    void turnPage(int by);
    void takeState(const PelkoProtocol::Community& state);
    void _processCountDown();
    void _perTimer();

    PelkoProtocol::Community community_;
    Countdown joinTime_;
    Timer countdownTimer_;
    std::vector<PelkoProtocol::CommunityStar> candidates_;
    std::vector<uint32_t> questions_;
    std::vector<PelkoProtocol::CommunityRankInfo> maleRanking_, femaleRanking_;
    int starPage_ = 0, biddingId_ = 0;

    engine::Ref<CommunityDialog> dialog_;
    engine::Ref<CommunityStarsDialog> vote_;
    engine::Ref<CommunityMyInfoDialog> ownContest_;
    engine::Ref<CommunityBiddingDialog> bidding_;
    engine::Ref<CommunityRankDialog> ranking_;
    engine::Ref<CommunityWeekRewardDialog> rewards_;
};

inline CommunityMgr* community() {
    return CommunityMgr::GetInstance();
}
