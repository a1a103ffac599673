#include "Classes/funcmodules/RankModule/RankMgr.h"

#include <algorithm>
#include <span>
#include <tuple>

#include "Classes/framework/UIComponent/WhileOpen.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/funcmodules/ProgressModule/ProgressManager.h"
#include "Classes/funcmodules/RankModule/RankHandler.h"
#include "Classes/funcmodules/RankModule/UI/RankDialog.h"
#include "data/Texts.h"
#include "engine/core/Log.h"
#include "engine/core/Singleton.h"
#include "engine/device/Native.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{{"rank", [](auto&) { ranking()->ShowDialogToggle(true); }}};

// The request for the ranking of the player's city must name a place, but the server ignores it and uses the city
// that it knows.
constexpr int someLatitude = 54'320'000, someLongitude = 10'130'000;
constexpr const char* someCity = "Sunny Bay";

template <class Entry>
std::vector<RankedPlayer> playersOf(const Entry* entries, int number) {
    std::vector<RankedPlayer> players;
    for (const Entry& entry : std::span(entries, static_cast<size_t>(number))) {
        players.push_back({.uid = entry.ullUid, .level = entry.wLevel, .prosperity = entry.dwProsperity});
        if constexpr (requires { entry.wDistance; }) players.back().distance = entry.wDistance;
    }
    return players;
}

}  // namespace

RankMgr* RankMgr::GetInstance() {
    return singleton<RankMgr>();
}

RankMgr::RankMgr() = default;
RankMgr::~RankMgr() = default;

void RankMgr::ShowDialogToggle(bool show) {
    madeOnce(dialog_)->show(show);
}

// --- Requests.

void RankMgr::SendRankRequest(RANK_CMD list) {
    ProgressManager::GetInstance()->ShowProgress();
    RankHandler::SendFetchRankRequest(list);
}

void RankMgr::SendFetchRankLBSRequest(int latitude, int longitude, const char* city) {
    ProgressManager::GetInstance()->ShowProgress();
    RankHandler::SendFetchRankLBSRequest(latitude, longitude, city ? city : "");
}

void RankMgr::SendFetchRankLBSSameCityRequest(int latitude, int longitude, const char* city) {
    constexpr int cityUnknown = 100;
    if (!city || !*city) {
        engine::log("szCity empty");
        return engine::showMessageBox(gameText(cityUnknown));
    }
    ProgressManager::GetInstance()->ShowProgress();
    RankHandler::SendFetchRankLBSSameCityRequest(latitude, longitude, city);
}

void RankMgr::SendFetchRankSameCityRequest() {
    SendFetchRankLBSSameCityRequest(someLatitude, someLongitude, someCity);
}

void RankMgr::cityListRefused() {
    if (std::exchange(hasAskedAgain_, true)) return;
    RankHandler::SendFetchRankLBSSameCityRequest(someLatitude, someLongitude, someCity);
}

// --- Answers. The server has put all lists but the friends' in order.

void RankMgr::show(RANKTYPE kind, std::vector<RankedPlayer> players) {
    if (auto* dialog = whileOpen(dialog_)) dialog->setData(std::move(players), kind);
}

void RankMgr::UpdateFriendsRankInfo(const FriendRankInfoList& list) {
    auto players = playersOf(list.astFriendRankInfo, list.wNumber);
    std::ranges::stable_sort(players, std::greater(), [](const RankedPlayer& player) {
        return std::tuple(player.prosperity, player.level);
    });
    show(RANKTYPE_FRIENDS, std::move(players));
}

void RankMgr::UpdateNearRankInfo(const NeighborRankInfoList& list) {
    show(RANKTYPE_NEARBY, playersOf(list.astNeighborRankInfo, list.wNumber));
}

void RankMgr::UpdateCityRankInfo(const CityRankInfoList& list) {
    hasAskedAgain_ = false;
    show(RANKTYPE_CITY, playersOf(list.astCityRankInfo, list.wNumber));
}

void RankMgr::UpdateGlobalRankInfo(const GlobalRankInfoList& list) {
    show(RANKTYPE_WORLD, playersOf(list.astGlobalRankInfo, list.wNumber));
}
