/*
 * Keeps what the player knows of the community and passes news on to the windows. An answer is
 * first stored in the members, then the window concerned is told to redraw if it is showing, and
 * it reads the new values back through the getters. Answers that carry the contest's state go
 * through takeState, which also restarts the countdown. The vote's pages are not stored: they are
 * worked out from starPage_ and the flat list of candidates.
 */
#include "Classes/funcmodules/CommunityModule/CommunityMgr.h"

#include <algorithm>

#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/CommunityModule/ui/CommunityBiddingDialog.h"
#include "Classes/funcmodules/CommunityModule/ui/CommunityDialog.h"
#include "Classes/funcmodules/CommunityModule/ui/CommunityMyInfoDialog.h"
#include "Classes/funcmodules/CommunityModule/ui/CommunityRankDialog.h"
#include "Classes/funcmodules/CommunityModule/ui/CommunityStarsDialog.h"
#include "Classes/funcmodules/CommunityModule/ui/CommunityWeekRewardDialog.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"community", [](auto&) { community()->ShowCommunityDialog(true); }}};

// A window that was not opened yet has an empty reference, so answers must ask this before they
// call into one.
template <class Dialog>
bool shows(const engine::Ref<Dialog>& dialog) {
    return dialog && dialog->isShowing();
}

}  // namespace

CommunityMgr* CommunityMgr::GetInstance() {
    return singleton<CommunityMgr>();
}

CommunityMgr::CommunityMgr() = default;
CommunityMgr::~CommunityMgr() = default;

bool CommunityMgr::ResetModuleData() {
    // A tick that came after the reset would write the old time left back into the cleared state.
    stopTimer();
    community_ = {};
    candidates_.clear();
    questions_.clear();
    starPage_ = 0;
    return true;
}

// --- Windows.

void CommunityMgr::ShowCommunityDialog(bool show) {
    madeOnce(dialog_)->show(show);
}
void CommunityMgr::ShowCommunityStarsDialog(bool show) {
    madeOnce(vote_)->show(show);
}
void CommunityMgr::ShowCommunityMyInfoDialog(bool show) {
    madeOnce(ownContest_)->show(show);
}
void CommunityMgr::ShowCommunityBiddingDialog(bool show) {
    madeOnce(bidding_)->show(show);
}
void CommunityMgr::ShowCommunityRankDialog(bool show) {
    madeOnce(ranking_)->show(show);
}
void CommunityMgr::ShowCommunityWeekRewardDialog(bool show) {
    madeOnce(rewards_)->show(show);
}

// --- What is known.

std::span<const CommunityRankInfo> CommunityMgr::GetCommunityRankDataByType(int kind) const {
    // The span points into the member vector, so it must not be kept beyond the next ranking
    // answer, which refills that vector. Other kinds give an empty span.
    if (kind == COMMUNITY_RANK_MALE) return maleRanking_;
    if (kind == COMMUNITY_RANK_FEMALE) return femaleRanking_;
    return {};
}

std::span<const CommunityStar> CommunityMgr::GetCommunityStarDataByCurPage() const {
    // Candidates 2n and 2n + 1 stand on page n: page 1 shows candidates 2 and 3. With five
    // candidates pairs() is 2, so the fifth is on no page. The check also covers an empty list,
    // where page 0 does not exist.
    if (starPage_ >= pairs()) return {};
    return std::span(candidates_).subspan(static_cast<size_t>(starPage_) * 2, 2);
}

int CommunityMgr::GetCommunityStarQuestDataByPage() const {
    // Questions are counted by page, not by candidate, and there may be fewer of them than pages.
    const auto page = static_cast<size_t>(starPage_);
    return page < questions_.size() ? static_cast<int>(questions_[page]) : 0;
}

void CommunityMgr::turnPage(int by) {
    const int page = starPage_ + by;
    // A step past either end is ignored, so the page neither wraps round nor leaves the list.
    if (page < 0 || page >= pairs()) return;
    starPage_ = page;
    if (shows(vote_)) vote_->UpdateDialog();
}

// --- Answers.

void CommunityMgr::takeState(const Community& state) {
    // The state must be stored before the countdown starts, because _processCountDown reads
    // dwJoinTime from it.
    community_ = state;
    _processCountDown();
    if (shows(ownContest_)) ownContest_->UpdateDialog();
}

// Besides the contest's state, the answer tells whom the player wants to meet: women, men or both.
void CommunityMgr::FetchCommunityRsp(const CommunityFetchResponse& answer) {
    const Community& state = answer.stCommunity;
    takeState(state);
    candidates_.assign(state.astStars, state.astStars + state.bStarNumber);
    questions_.assign(state.questions, state.questions + state.bQuestionNumber);
    // The new list may be shorter than the old one: a player on page 4 lands on page 2 if three
    // pairs are left. The inner max keeps the upper bound at 0 when there are no pairs.
    starPage_ = std::clamp(starPage_, 0, std::max(pairs() - 1, 0));
    if (shows(vote_)) vote_->UpdateDialog();
    // The players to meet come in a second answer, asked for with the preference that this one
    // brought.
    SendRecmmendCommunity(state.bLike);
}

void CommunityMgr::RecmendCommunityRsp(const CommunityFetchRecommendResponse& answer) {
    // Stored even when the window is closed, since its label reads the preference from here at the
    // next opening.
    community_.bLike = answer.bLike;
    if (!shows(dialog_)) return;
    std::vector<friendInfo> players;
    for (const uint64_t uid : std::span(answer.recommendList, answer.bNumber))
        players.push_back({.uid = uid, .level = 1});
    dialog_->SetRecommendData(std::move(players));
}

void CommunityMgr::JoinCommunityRsp(const CommunityJoinResponse& answer) {
    constexpr int textJoined = 353;
    tell(textJoined);
    takeState(answer.stCommunity);
}

void CommunityMgr::BiddingCommunityRsp(const CommunityBiddingResponse& answer) {
    constexpr int textBidTaken = 352;
    tell(textBidTaken);
    takeState(answer.stCommunity);
}

void CommunityMgr::VoteCommunityRsp(const CommunityVoteResponse& answer) {
    // The candidate may be absent if the list was replaced since the vote was sent; then no mark
    // is set.
    const auto candidate = std::ranges::find(candidates_, answer.ullUid, &CommunityStar::ullUid);
    if (candidate != candidates_.end()) candidate->bStatus = 1;
    if (shows(vote_)) vote_->UpdateDialog();
}

void CommunityMgr::RankCommunityRsp(const CommunityFetchRankResponse& answer) {
    const std::span rows(answer.stRank.astRankInfo, answer.stRank.wNumber);
    // Here bLike tells which ranking the rows belong to. The other ranking keeps its rows.
    if (answer.bLike == COMMUNITY_RANK_MALE) maleRanking_.assign(rows.begin(), rows.end());
    if (answer.bLike == COMMUNITY_RANK_FEMALE) femaleRanking_.assign(rows.begin(), rows.end());
    if (shows(ranking_)) ranking_->rankDataCame(answer.bLike);
}

// --- The time left in the contest.

void CommunityMgr::stopTimer() {
    countdownTimer_.stop();
}

void CommunityMgr::_processCountDown() {
    constexpr int tickTime = 200;  // milliseconds: short, so that no new second is shown late
    // Ends a countdown that an earlier state began. If the new state has no time left, none is
    // started.
    stopTimer();
    if (!community_.dwJoinTime) return;
    joinTime_.start(static_cast<int>(community_.dwJoinTime));
    countdownTimer_.every(tickTime, {this, &CommunityMgr::_perTimer});
}

void CommunityMgr::_perTimer() {
    // The time left is written back into the state, so windows that read GetCommunityData see it
    // run down.
    community_.dwJoinTime = static_cast<uint32_t>(joinTime_.left());
    // The window is still updated after the last tick, which lets it switch from bidding to
    // joining at 0.
    if (!community_.dwJoinTime) stopTimer();
    if (shows(ownContest_)) ownContest_->UpdateTimer();
}
