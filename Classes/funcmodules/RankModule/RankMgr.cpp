/*
 * Requests the rank lists and brings the answers to the window. A request shows the progress
 * display and goes out; its answer comes back through the table of commands to one of the update
 * methods, which turns the server's entries into RankedPlayer and passes them to show(). The
 * friends' list is also sorted on the way. A city list that is refused with the unknown result is
 * quietly asked for once more, and a flag keeps that from repeating until a city list has come.
 */
#include "Classes/funcmodules/RankModule/RankMgr.h"

#include <algorithm>
#include <span>
#include <tuple>

#include "Classes/framework/Answers.h"
#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/RankModule/UI/RankDialog.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "engine/device/Native.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"rank", [](auto&) { ranking()->ShowDialogToggle(true); }}};

// The request for the ranking of the player's city must name a place, but the server ignores it and uses the city
// that it knows.
constexpr int someLatitude = 54'320'000, someLongitude = 10'130'000;
// Must not be empty: SendFetchRankLBSSameCityRequest() turns an empty city away with a message.
constexpr const char* someCity = "Sunny Bay";

// Serves all four entry types, which share the names of these fields. Only the first number
// entries are read, and 0 gives an empty list.
template <class Entry>
std::vector<RankedPlayer> playersOf(const Entry* entries, int number) {
    std::vector<RankedPlayer> players;
    for (const Entry& entry : std::span(entries, static_cast<size_t>(number))) {
        players.push_back({.uid = entry.ullUid, .level = entry.wLevel, .prosperity = entry.dwProsperity});
        // Entry types without wDistance leave the distance at its default of 0.
        if constexpr (requires { entry.wDistance; }) players.back().distance = entry.wDistance;
    }
    return players;
}

void putPlace(auto& place, int latitude, int longitude, std::string_view city) {
    place.iLat = latitude;
    place.iLot = longitude;
    put(place.szCity, city);
}

// Leaves out the progress display, so that the second try after a refusal goes unnoticed.
void askForCity(int latitude, int longitude, std::string_view city) {
    ask<Rank_Request>(RANK_CITY, [&](Rank_Request& request) {
        putPlace(request.stRequestParam.stCityRank, latitude, longitude, city);
    });
}

// The server lacks what it needs for that list: no reason to bother the player.
Refusal refused(const Rank_Response& answer, const Asked&) {
    constexpr int isUnknown = 10000;
    if (answer.wResult != isUnknown) return Refusal::tell;
    // Only the city list gets a second try; for the other three the refusal simply ends here.
    if (answer.bCommand == RANK_CITY) ranking()->cityListRefused();
    return Refusal::keepQuiet;
}

const Answers<Rank_Response> answers{
    .rows = {{RANK_FRIENDS,
              [](auto& answer) { ranking()->UpdateFriendsRankInfo(answer.stResponseParam.stFriendRankInfoList); }},
             {RANK_WORLD,
              [](auto& answer) { ranking()->UpdateGlobalRankInfo(answer.stResponseParam.stGlobalRankInfoList); }},
             {RANK_NEARBY,
              [](auto& answer) { ranking()->UpdateNearRankInfo(answer.stResponseParam.stNeighborRankInfoList); }},
             {RANK_CITY,
              [](auto& answer) { ranking()->UpdateCityRankInfo(answer.stResponseParam.stCityRankInfoList); }}},
    .refused = refused};

}  // namespace

RankMgr* RankMgr::GetInstance() {
    return singleton<RankMgr>();
}

// Defined here and not in the header, which only declares RankDialog, while dialog_ refers to it.
RankMgr::RankMgr() = default;
RankMgr::~RankMgr() = default;

void RankMgr::ShowDialogToggle(bool show) {
    // The window is made on the first call and kept in dialog_, where the answers look for it
    // later.
    madeOnce(dialog_)->show(show);
}

// --- Requests.

void RankMgr::SendRankRequest(RANK_CMD list) {
    ProgressManager::GetInstance()->ShowProgress();
    ask<Rank_Request>(list, [list](Rank_Request& request) {
        auto& wish = request.stRequestParam;
        put(list == RANK_FRIENDS ? wish.stFriendRank.szAccessToken : wish.stGlobalRank.szAccessToken,
            DataManager::getInstance()->accessToken);
    });
}

void RankMgr::SendFetchRankLBSRequest(int latitude, int longitude, const char* city) {
    ProgressManager::GetInstance()->ShowProgress();
    ask<Rank_Request>(RANK_NEARBY, [&](Rank_Request& request) {
        // A null city becomes an empty text, because a string_view must not be built from a null
        // pointer.
        putPlace(request.stRequestParam.stNeighborRank, latitude, longitude, city ? city : "");
    });
}

void RankMgr::SendFetchRankLBSSameCityRequest(int latitude, int longitude, const char* city) {
    constexpr int cityUnknown = 100;
    // Checked before the progress display appears, since without a request no answer would follow.
    // The player gets a message instead.
    if (!city || !*city) {
        engine::log("szCity empty");
        return engine::showMessageBox(gameText(cityUnknown));
    }
    ProgressManager::GetInstance()->ShowProgress();
    askForCity(latitude, longitude, city);
}

void RankMgr::SendFetchRankSameCityRequest() {
    // The made-up city passes the check for an empty one, so the request does go out.
    SendFetchRankLBSSameCityRequest(someLatitude, someLongitude, someCity);
}

void RankMgr::cityListRefused() {
    // The exchange sets the flag and returns its old value: the first refusal finds false and asks
    // again, the second finds true and stops.
    if (std::exchange(hasAskedAgain_, true)) return;
    askForCity(someLatitude, someLongitude, someCity);
}

// --- Answers. The server has put all lists but the friends' in order.

void RankMgr::show(RANKTYPE kind, std::vector<RankedPlayer> players) {
    // A list that arrives after the window was closed is dropped.
    if (auto* dialog = whileOpen(dialog_)) dialog->setData(std::move(players), kind);
}

void RankMgr::UpdateFriendsRankInfo(const FriendRankInfoList& list) {
    auto players = playersOf(list.astFriendRankInfo, list.wNumber);
    // Highest prosperity first, then highest level: (500, 3), (700, 1), (500, 9) become (700, 1),
    // (500, 9), (500, 3). Players equal in both keep the order in which they came.
    std::ranges::stable_sort(players, std::greater(), [](const RankedPlayer& player) {
        return std::tuple(player.prosperity, player.level);
    });
    show(RANKTYPE_FRIENDS, std::move(players));
}

void RankMgr::UpdateNearRankInfo(const NeighborRankInfoList& list) {
    show(RANKTYPE_NEARBY, playersOf(list.astNeighborRankInfo, list.wNumber));
}

void RankMgr::UpdateCityRankInfo(const CityRankInfoList& list) {
    // A list has come, so a later refusal may be followed by a second try again.
    hasAskedAgain_ = false;
    show(RANKTYPE_CITY, playersOf(list.astCityRankInfo, list.wNumber));
}

void RankMgr::UpdateGlobalRankInfo(const GlobalRankInfoList& list) {
    show(RANKTYPE_WORLD, playersOf(list.astGlobalRankInfo, list.wNumber));
}
