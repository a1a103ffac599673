/*
 * Sends the requests for the four rank lists and hands the answers to RankMgr. Friends and world
 * are asked for with the player's access token, nearby and city with coordinates and a city name.
 * The answers are told apart by their command, each leading to one update method of the manager.
 */
#include "Classes/funcmodules/RankModule/RankHandler.h"

#include "Classes/framework/Answers.h"
#include "Classes/funcmodules/RankModule/RankMgr.h"
#include "data/player/DataManager.h"

using namespace PelkoProtocol;

namespace {

// The server lacks what it needs for that list: no reason to bother the player.
Refusal refused(const Rank_Response& answer, const Asked&) {
    constexpr int isUnknown = 10000;
    if (answer.wResult != isUnknown) return Refusal::tell;
    // The manager asks again only once until a city list has come, so repeated refusals cannot go
    // round in circles.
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

// A template, since the nearby and the city request have separate place records with the same
// three fields.
void putPlace(auto& place, int latitude, int longitude, std::string_view city) {
    place.iLat = latitude;
    place.iLot = longitude;
    put(place.szCity, city);
}

}  // namespace

void RankHandler::SendFetchRankRequest(RANK_CMD list) {
    ask<Rank_Request>(list, [list](Rank_Request& request) {
        auto& wish = request.stRequestParam;
        // Each of the two lists has its own member for the token. Whatever is not RANK_FRIENDS
        // fills the world's, so only these two lists belong here.
        put(list == RANK_FRIENDS ? wish.stFriendRank.szAccessToken : wish.stGlobalRank.szAccessToken,
            DataManager::getInstance()->accessToken);
    });
}

void RankHandler::SendFetchRankLBSRequest(int latitude, int longitude, std::string_view city) {
    ask<Rank_Request>(RANK_NEARBY, [&](Rank_Request& request) {
        putPlace(request.stRequestParam.stNeighborRank, latitude, longitude, city);
    });
}

void RankHandler::SendFetchRankLBSSameCityRequest(int latitude, int longitude, std::string_view city) {
    ask<Rank_Request>(RANK_CITY, [&](Rank_Request& request) {
        putPlace(request.stRequestParam.stCityRank, latitude, longitude, city);
    });
}
