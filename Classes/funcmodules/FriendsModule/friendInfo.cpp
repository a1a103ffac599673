/*
 * Builds friend rows from server records or from a bare state byte, changes their marks, and sorts
 * and searches lists of them.
 */
#include "Classes/funcmodules/FriendsModule/friendInfo.h"

#include <algorithm>
#include <tuple>

using namespace PelkoProtocol;

friendInfo friendInfo::of(uint64_t uid, uint8_t state) {
    // The shift binds tighter than the `&`. With state 5, binary 101, marks 0 and 2 are set and
    // mark 1 is not.
    const auto has = [state](FRIENDSTATE_TYPE mark) { return (state >> mark & 1) != 0; };
    return {.uid = uid,
            .isPlatformFriend = has(FRIENDSTATE_PLATFORM),
            .isBothWay = has(FRIENDSTATE_BOTH_WAYS),
            .goMark = has(FRIENDSTATE_GO_MARK),
            .helped = has(FRIENDSTATE_HELPED),
            .sailed = has(FRIENDSTATE_SAILED),
            .planeTaken = has(FRIENDSTATE_PLANE_TAKEN),
            .canCollectLove = has(FRIENDSTATE_HAS_LOVE)};
}

friendInfo friendInfo::of(const AppFriendGameInfo& row) {
    // The marks come from the other overload, and the remaining known fields are filled in on top.
    // Fields without a source here, such as `distance` and `editing`, keep their defaults.
    friendInfo info = of(row.ullUid, row.bState);
    info.level = row.wLevel;
    info.prosperity = row.iProsperity;
    info.vipLevel = row.bVipLeveL;
    info.lastLoginTs = row.dwLastLoginTs;
    info.biggestMallId = row.bBiggestMallID;
    // The capacity becomes a plain yes or no: 0 is false, anything else true.
    info.hasDisplay = row.bDisplayCapacity;
    return info;
}

bool friendInfo::setMark(int mark, bool set) {
    bool* flag = nullptr;
    switch (mark) {
        case FRIENDSTATE_GO_MARK:
            flag = &goMark;
            break;
        case FRIENDSTATE_HELPED:
            flag = &helped;
            break;
        case FRIENDSTATE_HAS_LOVE:
            flag = &canCollectLove;
            break;
        case FRIENDSTATE_SAILED:
            flag = &sailed;
            break;
        case FRIENDSTATE_PLANE_TAKEN:
            flag = &planeTaken;
            break;
        default:
            break;
    }
    // A null flag means that the mark can't be set, as with the platform and both-ways marks.
    // Callers can take true as "the row has changed".
    if (!flag || *flag == set) return false;
    *flag = set;
    return true;
}

void sortFriendList(std::vector<friendInfo>& friends, int order) {
    // Larger keys come first; the smaller uid decides between equal ones.
    const auto sortBy = [&friends](auto key) {
        // The keys are swapped but the uids are not, which gives falling keys and rising uids.
        // Levels 40 and 30 compare as 30 < 40, so 40 leads; at equal levels uid 7 stands before
        // uid 9. Different uids never tie, so the order is the same after each sort.
        std::ranges::sort(friends, [key](const friendInfo& a, const friendInfo& b) {
            return std::tuple(key(b), a.uid) < std::tuple(key(a), b.uid);
        });
    };
    // True counts as larger than false, so marked rows lead, and within both groups the higher
    // level does.
    const auto marked = [](bool friendInfo::*mark) {
        return [mark](const friendInfo& row) { return std::tuple(row.*mark, row.level); };
    };
    switch (order) {
        case SORT_PROSPERITY:
            // The VIP level outweighs prosperity: level 2 with 100 stands before level 1 with 900.
            return sortBy([](const friendInfo& row) { return std::tuple(row.vipLevel, row.prosperity); });
        case SORT_LEVEL:
            return sortBy([](const friendInfo& row) { return row.level; });
        case SORT_PLATFORM_FRIENDS:
            return sortBy(marked(&friendInfo::isPlatformFriend));
        case SORT_BOTH_WAYS:
            return sortBy(marked(&friendInfo::isBothWay));
        case SORT_HAS_LOVE:
            return sortBy(marked(&friendInfo::canCollectLove));
        case SORT_HELPED:
            return sortBy(marked(&friendInfo::helped));
        case SORT_LAST_LOGIN:
            return sortBy([](const friendInfo& row) { return row.lastLoginTs; });
        default:
            return;
    }
}

const friendInfo* findFriend(const std::vector<friendInfo>& friends, uint64_t uid) {
    const auto row = std::ranges::find(friends, uid, &friendInfo::uid);
    // Points into the caller's vector, so it must not be kept once the list is sorted, changed or
    // gone.
    return row == friends.end() ? nullptr : &*row;
}
