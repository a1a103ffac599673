#pragma once

#include <span>
#include <string>
#include <vector>

#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "Classes/funcmodules/FriendsModule/GameFriends.records.h"

// Sends the requests about friends and receives their answers. A list of players holds at most 14.
struct FriendsHandler {
    // Platform friends or game friends. Guests have none.
    static void SendFetchGameInfoRequest(int command);
    static void SendFetchPlatformInfoRequest(const std::vector<std::string>& openIds);
    static void SendSnapRequest(const std::vector<uint64_t>& uids);
    static void SendGetOpenIDRequest(uint64_t uid);
    static void SendFetchOnlineInfoRequest(const std::vector<uint64_t>& uids);

    static void SendVisitorRequest(uint64_t uid);

    static void SendDelGameFriendRequest(uint64_t uid);
    static void SendAddGameFriendRequest(uint64_t uid, PelkoProtocol::ADD_FRIEND_FROM from);
    static void SendGameFriendLimitRequest(int paidTimes);
    static void SendAddBlackRequest(uint64_t uid);
    static void SendDelBlackRequest(uint64_t uid);
    static void SendBlackListRequest(uint64_t uid);

    static void SendLBSReportRequest(int latitude, int longitude, const std::string& city);
    static void SendLBSClearRequest();
};
