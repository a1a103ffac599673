/*
 * Checks how the store of item counts follows the server, with the test giving the server's
 * answers. A fetched list replaces all counts, a notice changes those it names, and a reset
 * forgets everything. The store is shared by all tests, so the fixture resets it and fetches a
 * known list first.
 */
#include "engine/core/Events.h"
#include "engine/device/Native.h"
#include "idstorage/IDStorageMgr.h"
#include "tests/player/PlayerFixture.h"

using namespace PelkoProtocol;

namespace {

struct ItemCounts : PlayerFixture {
    ItemCounts() {
        store->ResetModuleData();
        fetch({{1, 10}, {2, 20}, {3, 0}, {4, 40}});
    }

    using Items = std::initializer_list<std::pair<int, int>>;
    // Fills either kind of message, as both have the same array and count. The count is also the
    // next free place: the first item goes to 0 and leaves it at 1.
    template <class List>
    static List listOf(Items items) {
        List list;
        for (auto& [id, number] : items) {
            Item& item = list.astIDStorageItem[list.wNumber++];
            item.iItemID = id;
            item.iItemNumber = number;
        }
        return list;
    }
    static void fetch(Items items, uint16_t result = 0) {
        IDStorage_Response response;
        response.wResult = result;
        response.bCommand = 1;
        response.stResponseParam.stFetchIDStorageRsp = listOf<FetchIDStorageRsp>(items);
        answer(response);
    }
    static void change(Items items) { answer(listOf<IDStorage_Notify>(items)); }

    IDStorageMgr* store = IDStorageMgr::GetInstance();
    // Asks for ids 1 to 5; one the store doesn't know counts as 0.
    std::vector<int> counts() const {
        std::vector<int> result;
        for (int id = 1; id <= 5; ++id) result.push_back(store->getItemNumByID(id));
        return result;
    }
};

TEST_F(ItemCounts, AreFetchedAfterEachLoginAndForgottenAtLogout) {
    fire("loginSuccess");
    EXPECT_EQ(sent<IDStorage_Request>().bCommand, 1);
    EXPECT_EQ(counts(), (std::vector{10, 20, 0, 40, 0}));
    fetch({{5, 1}}, 99);
    EXPECT_EQ(counts(), (std::vector{10, 20, 0, 40, 0})) << "a refusal changes nothing";
    fetch({{5, 1}});
    EXPECT_EQ(counts(), (std::vector{0, 0, 0, 0, 1}));
    store->ResetModuleData();
    EXPECT_EQ(counts(), (std::vector{0, 0, 0, 0, 0}));
}

TEST_F(ItemCounts, FollowTheServersNotices) {
    // A count below zero is kept for item 4, which the store knows, but item 5 is unknown and
    // stays at 0.
    change({{2, 0}, {4, -3}, {5, -1}, {1, 11}});
    EXPECT_EQ(counts(), (std::vector{11, 0, 0, -3, 0}));
    change({{2, 7}, {5, 5}});
    EXPECT_EQ(counts(), (std::vector{11, 7, 0, -3, 5}));
}

}  // namespace
