/*
 * Fetches a player's medals, sorts them into three lists and claims their rewards. An answer to a
 * fetch is judged against the medal table, stored in medals_ and handed on to the profile. A medal
 * picked there opens the info dialog, whose button sends the reward request. The answer to that
 * moves the medal between the lists, closes the dialog, shows the reward and, with the profile
 * open, starts a new fetch.
 */
#include "Classes/funcmodules/MedalModule/MedalMgr.h"

#include <algorithm>
#include <span>

#include "Classes/framework/Answers.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/MedalModule/UI/MedalInfoDialog.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "data/ConfigMgr.h"
#include "data/player/UserData.h"
#include "data/tables/MedalConfigData.h"
#include "engine/core/Singleton.h"

using namespace PelkoProtocol;

namespace {

constexpr uint32_t firstMedal = 910001;

const tagMedal_Client* rowOf(uint32_t medalId) {
    return config<MedalConfigData>().getMedalCfgByID(medalId);
}

// One bit for each medal, lowest bit first, counted from firstMedal. For 910011 the bit is 10, so
// byte 1 is shifted by 2. An id below firstMedal wraps round to a huge unsigned number and fails
// the size test, as does one past the end of the bitmap.
bool isIn(const CompletedMedals& claimed, uint32_t medalId) {
    const uint32_t bit = medalId - firstMedal;
    return bit / 8 < std::size(claimed.szMedalCompleteBitmap) &&
           (claimed.szMedalCompleteBitmap[bit / 8] >> bit % 8 & 1);
}

// Each value must reach the target of the condition at the same index. The number compared is held
// to the length of the row's conditions. With no values there is nothing to fail, and the medal
// counts as complete.
bool isComplete(const Medal& medal, const tagMedal_Client& row) {
    const size_t judged = std::min<size_t>(medal.dwProgressNumber, std::size(row.astCondition));
    return std::equal(
        medal.progressValues, medal.progressValues + judged, row.astCondition,
        [](uint32_t value, const tagMedalCondition& condition) { return value >= condition.dwTarget; });
}

// Stable, so medals with the same order keep the sequence in which they were added.
void sort(std::vector<Medal_Info>& medals) {
    std::ranges::stable_sort(medals, {}, &Medal_Info::order);
}

const Answers<Medal_Response> answers{{
    {MEDAL_FETCH,
     [](auto& answer) {
         const MedalFetchResponse& medals = answer.stParam.stFetch;
         MedalMgr::GetInstance()->processFetchMedalResponse(medals.stMedals, medals.ullUid);
     }},
    {MEDAL_REWARD,
     [](auto& answer) { MedalMgr::GetInstance()->processRewardResponse(answer.stParam.stReward.dwMedalID); }},
}};

}  // namespace

MedalMgr* MedalMgr::GetInstance() {
    return singleton<MedalMgr>();
}

MedalMgr::MedalMgr() = default;
MedalMgr::~MedalMgr() = default;

bool MedalMgr::ResetModuleData() {
    clearData();
    return true;
}

void MedalMgr::clearData() {
    medals_ = {};
}

void MedalMgr::sendFetchMedalRequest(uint64_t uid) {
    askAndWait<Medal_Request>(MEDAL_FETCH, [=](auto& request) { request.stParam.stFetch.ullUid = uid; });
}
void MedalMgr::sendRewardRequest(uint32_t medalId) {
    askAndWait<Medal_Request>(MEDAL_REWARD, [=](auto& request) { request.stParam.stReward.dwMedalID = medalId; });
}

void MedalMgr::refreshMedalValue() {
    profiles()->refreshMedalValue();
}

void MedalMgr::showMedal(const Medal_Info& medal) {
    // The dialog is shown before it is filled, because setData uses the bar and the reward list
    // that its _initUI makes.
    madeOnce(dialog_)->show(true);
    dialog_->setData(medal);
}

// Of another player only what is complete shows, whether its reward was taken or not.
void MedalMgr::processFetchMedalResponse(const Medals& medals, uint64_t uid) {
    const bool isOwn = uid == UserData::g_UserId;
    clearData();
    for (const Medal& medal : std::span(medals.astMedals, medals.dwNumber)) {
        const tagMedal_Client* const row = rowOf(medal.dwID);
        // A medal the table doesn't know has neither targets nor an order, so it is left out.
        if (!row) continue;
        Medal_Info info{.id = medal.dwID,
                        .progress = {medal.progressValues, medal.progressValues + medal.dwProgressNumber},
                        .state = Medal_Info::inProgress,
                        .order = row->dwSort};
        if (!isComplete(medal, *row)) {
            if (isOwn) medals_.inProgress.push_back(std::move(info));
            continue;
        }
        // Another player's complete medals go straight to the rewarded list, with a state for
        // which the dialog offers no button.
        info.state = isOwn ? Medal_Info::completed : Medal_Info::completedByOther;
        (isOwn ? medals_.completed : medals_.rewarded).push_back(std::move(info));
    }
    std::vector<uint32_t> all;
    config<MedalConfigData>().getAllMedalID(all);
    // Claimed medals come as bits and not as records, so the table's ids are tried one by one.
    // Their progress stays empty, and the dialog then shows the full target.
    for (const uint32_t id : all) {
        if (!isIn(medals.stCompletedMedals, id)) continue;
        const int state = isOwn ? Medal_Info::rewarded : Medal_Info::completedByOther;
        medals_.rewarded.push_back({.id = id, .state = state, .order = rowOf(id)->dwSort});
    }
    for (auto* list : {&medals_.inProgress, &medals_.completed, &medals_.rewarded}) sort(*list);
    profiles()->setMedalData(uid, medals_);
}

void MedalMgr::processRewardResponse(uint32_t medalId) {
    // The profile may have been closed meanwhile.
    const auto medal = std::ranges::find(medals_.completed, medalId, &Medal_Info::id);
    if (medal != medals_.completed.end()) {
        // The order is read from the old entry before erase makes the iterator invalid.
        medals_.rewarded.push_back({.id = medalId, .state = Medal_Info::rewarded, .order = medal->order});
        medals_.completed.erase(medal);
        sort(medals_.rewarded);
    }
    if (auto* dialog = whileOpen(dialog_)) dialog->show(false);
    const tagMedal_Client* const row = rowOf(medalId);
    if (!row) return;
    popups()->ShowRewards(std::span(row->astAward, row->bAwardNum));
    if (profiles()->isPersonalInfoDialogShowing()) {
        // Called ahead of the fetch, since its answer gives the profile new lists.
        profiles()->keepMedalsPlace();
        sendFetchMedalRequest(UserData::g_UserId);
    }
}
