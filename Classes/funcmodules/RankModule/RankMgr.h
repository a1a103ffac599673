#pragma once

#include <vector>

#include "Classes/framework/IModuleMgr.h"
#include "Classes/funcmodules/RankModule/Rank.records.h"

class RankDialog;

// The lists as the window numbers them; requests number them otherwise (RANK_CMD).
enum RANKTYPE {
    RANKTYPE_FRIENDS = 1,
    RANKTYPE_NEARBY = 2,
    RANKTYPE_CITY = 3,
    RANKTYPE_WORLD = 4,
};

struct RankedPlayer {
    uint64_t uid = 0;
    uint32_t level = 0, prosperity = 0;
    uint32_t distance = 0;  // of nearby players, in kilometres
};

// Who has the most prosperous towns. The window keeps what it has fetched for as long as it is open.
class RankMgr : public IModuleMgr {
public:
    static RankMgr* GetInstance();
    RankMgr();
    ~RankMgr() override;
    int GetModuleType() override { return RankModule; }

    void ShowDialogToggle(bool show);

    void SendRankRequest(PelkoProtocol::RANK_CMD list);  // friends, or the world
    void SendFetchRankLBSRequest(int latitude, int longitude, const char* city);
    void SendFetchRankLBSSameCityRequest(int latitude, int longitude, const char* city);
    // Asks for the towns of the player's own city, wherever he is: the server knows it.
    void SendFetchRankSameCityRequest();

    // --- Answers.
    void UpdateFriendsRankInfo(const PelkoProtocol::FriendRankInfoList& list);
    void UpdateNearRankInfo(const PelkoProtocol::NeighborRankInfoList& list);
    void UpdateCityRankInfo(const PelkoProtocol::CityRankInfoList& list);
    void UpdateGlobalRankInfo(const PelkoProtocol::GlobalRankInfoList& list);
    void cityListRefused();  // asks once more, until a list has come

private:
    void show(RANKTYPE kind, std::vector<RankedPlayer> players);

    engine::Ref<RankDialog> dialog_;
    bool hasAskedAgain_ = false;
};

inline RankMgr* ranking() {
    return RankMgr::GetInstance();
}
