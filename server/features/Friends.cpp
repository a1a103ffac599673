#include "Classes/funcmodules/FriendsModule/Friends.records.h"

#include <algorithm>

#include "server/Answer.h"
#include "server/Hearts.h"
#include "server/People.h"

using namespace PelkoProtocol;

namespace {

using server::Person;
using server::Tie;

constexpr int bit(FRIENDSTATE_TYPE state) {
    return 1 << state;
}

AppFriendGameInfo rowOf(const Person& person, server::Call& call) {
    int state = server::heartsLeftWith(call, person.uid) ? bit(FRIENDSTATE_HAS_LOVE) : 0;
    if (person.tie == Tie::platformFriend) state |= bit(FRIENDSTATE_PLATFORM);
    if (person.tie == Tie::gameFriend) state |= bit(FRIENDSTATE_BOTH_WAYS);
    return {.ullUid = person.uid,
            .wLevel = static_cast<uint16_t>(person.level),
            .bState = static_cast<uint8_t>(state),
            .bVipLeveL = static_cast<uint8_t>(person.vip),
            .iProsperity = person.prosperity,
            .dwLastLoginTs = call.now - (person.isOnline ? 60 : 86400)};
}

// Each list and its number of entries, as long as there is room.
template <class Entry, size_t room, class Number>
void add(Entry (&list)[room], Number& number, const Entry& entry) {
    if (number < room) list[number++] = entry;
}

void platformFriends(server::Call& call, const AppFriendInfo_Request&, AppFriendInfo_Response& response) {
    auto& list = response.stAppFriendInfoRspParam.stFriendGameInfoRspParam;
    for (const Person& person : server::people()) {
        if (person.tie == Tie::platformFriend)
            add(list.astAppFriendGameInfo, list.wNumber, rowOf(person, call));
    }
}

void gameFriends(server::Call& call, const AppFriendInfo_Request&, AppFriendInfo_Response& response) {
    auto& list = response.stAppFriendInfoRspParam.stFriendGameFriendInfoRspParam;
    for (const Person& person : server::people()) {
        const bool isListed = person.tie == Tie::gameFriend || person.tie == Tie::followed;
        if (isListed) add(list.astAppFriendGameInfo, list.wNumber, rowOf(person, call));
    }
}

void profiles(server::Call&, const AppFriendInfo_Request& request, AppFriendInfo_Response& response) {
    const auto& wanted = request.stAppFriendInfoReqParam.stFriendPlatformInfoReqParam;
    auto& list = response.stAppFriendInfoRspParam.stFriendPlatformInfoRspParam;
    for (const OpenID& openId : std::span(wanted.aszOpenID, wanted.bNumber)) {
        const Person* person = server::personWithOpenId(openId.szOpenID);
        if (!person) continue;
        const PlayerSnapInfo snapshot = server::snapshotOf(*person);
        AppFriendPlatformInfo profile;
        std::ranges::copy(snapshot.szOpenID, profile.szOpenID);
        std::ranges::copy(snapshot.szRoleName, profile.szNickName);
        std::ranges::copy(snapshot.szHeadURL, profile.szHeadURL);
        add(list.astAppFriendPlatformInfo, list.wNumber, profile);
    }
}

void snapshots(server::Call& call, const AppFriendInfo_Request& request, AppFriendInfo_Response& response) {
    const auto& wanted = request.stAppFriendInfoReqParam.stFriendSnapInfoReqParam;
    auto& list = response.stAppFriendInfoRspParam.stFriendSnapInfoRspParam;
    for (const uint64_t uid : std::span(wanted.uid, wanted.bNumber)) {
        const Person* person = server::personWithUid(uid);
        if (person) add(list.astPlayerSnapInfo, list.wNumber, server::snapshotOf(*person));
        if (uid == call.player.uid()) add(list.astPlayerSnapInfo, list.wNumber, server::snapshotOf(call.player));
    }
}

void openIds(server::Call&, const AppFriendInfo_Request& request, AppFriendInfo_Response& response) {
    const auto& wanted = request.stAppFriendInfoReqParam.stFriendOpenIDInfoReqParam;
    auto& list = response.stAppFriendInfoRspParam.stFriendOpenIDInfoRspParam;
    for (const uint64_t uid : std::span(wanted.uid, wanted.bNumber)) {
        const Person* person = server::personWithUid(uid);
        if (!person) continue;
        OpenIDInfo info{.ullUid = uid};
        std::ranges::copy(server::snapshotOf(*person).szOpenID, info.szOpenID);
        add(list.astOpenIDInfo, list.wNumber, info);
    }
}

void whoIsOnline(server::Call&, const AppFriendInfo_Request& request, AppFriendInfo_Response& response) {
    const auto& wanted = request.stAppFriendInfoReqParam.stFriendOnlineInfoReqParam;
    auto& list = response.stAppFriendInfoRspParam.stFriendOnlineInfoRspParam;
    for (const uint64_t uid : std::span(wanted.uid, wanted.bNumber)) {
        const Person* person = server::personWithUid(uid);
        add(list.astPlayerOnlineInfo, list.wNumber, {.ullUid = uid, .bIsOnline = person && person->isOnline});
    }
}

const server::Answer answers[] = {{APPFRIEND_PLATFORM_FRIENDS, platformFriends},
                                  {APPFRIEND_PLATFORM_PROFILES, profiles},
                                  {APPFRIEND_SNAPSHOTS, snapshots},
                                  {APPFRIEND_GAME_FRIENDS, gameFriends},
                                  {APPFRIEND_OPEN_IDS, openIds},
                                  {APPFRIEND_ONLINE, whoIsOnline}};

}  // namespace
