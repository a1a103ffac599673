/*
 * Plays the server's part for the wishlist windows: the tests hand in prepared answers and check
 * what is shown and which requests go out. about() makes the bare answer, slots() fills one with a
 * player's wishes, and answer() delivers it. A bare allSent() drops the requests gathered so far,
 * so that the next check sees only newer ones. The wishlist is a single object shared by the
 * tests, so the fixture resets it first.
 */
#include <gmock/gmock.h>

#include "Classes/framework/Requests.h"
#include "Classes/framework/TimerManager.h"
#include "Classes/framework/UIComponent/AbstractPanel.h"
#include "Classes/funcmodules/WishlistModule/WishlistMgr.h"
#include "data/ConfigMgr.h"
#include "tests/friends/Names.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/SharedLayers.h"
#include "tests/support/TestTables.h"

using namespace PelkoProtocol;
using testing::ElementsAre;

namespace {

// Granting the ice cream costs 330 gold, which the test of granting counts on.
constexpr int iceCream = 213010, sunflowers = 211008, peaches = 212004;

// Delivered as it is, the answer means success, or a list without entries. A test sets iResult to
// 1 for a refusal.
Wish_Response about(WISH_CMD command) {
    Wish_Response response;
    response.bCommand = static_cast<uint8_t>(command);
    return response;
}

}  // namespace

struct Wishes : PlayerFixture {
    Wishes() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        TimerManager::getInstance()->init(scene, true);
        pool->ResetModuleData();
        forgetRequests();
        user->updateOneAttr(BASEINFO_TYPE_RECHARGE, 60);  // the first VIP level
        user->updateOneAttr(BASEINFO_TYPE_GOLD, 1000);
    }
    // Answers a fetch of the wishes of uid, which replaces whatever ullUid the given wishes carry.
    // wNumber is the index of the next entry and ends up as their count, so construct() has to
    // come before the loop. left is how many wishes the player may still grant.
    void slots(uint64_t uid, std::initializer_list<CSWishInfo> wishes, int left = 2) {
        Wish_Response response = about(WISH_FETCH);
        WishInfo_Response& list = response.stResponseParam.stWishInfo_Response;
        list.construct();
        list.iLeastWishCount = left;
        for (CSWishInfo wish : wishes) {
            wish.ullUid = uid;
            list.astWishInfoList[list.wNumber++] = wish;
        }
        answer(response);
        run(0.3f);
    }

    SharedLayers layers{scene};
    WishlistMgr* pool = WishlistMgr::GetInstance();
};

TEST_F(Wishes, FillTheirSlotsAndAreCollected) {
    pool->showWishlistDialog(true);
    EXPECT_EQ(sent<Wish_Request>().stRequestParam.stWishInfo_Request.ullUid, ownUid);
    // Ana has granted the ice cream, so it can be collected. Index 9 lies outside the six slots
    // and must be dropped: there are still 6 slots, and 1/6 counts the ice cream alone.
    slots(ownUid,
          {{.bIndex = 1, .iCommodityID = iceCream, .ullSendUid = ana}, {.bIndex = 9, .iCommodityID = peaches}});
    EXPECT_EQ(pool->getWishInfos().size(), 6u);
    EXPECT_TRUE(engine::findText("1/6"));
    allSent<Wish_Request>();
    press("pressAccept");
    const auto& request = sent<Wish_Request>();
    EXPECT_EQ(request.bCommand, WISH_AWARD);
    EXPECT_EQ(request.stRequestParam.stAwardWish_Request.bIndex, 1);
    // A successful award doesn't empty the slot by itself. The game fetches the list again, and
    // only that answer brings 0/6.
    answer(about(WISH_AWARD));
    EXPECT_EQ(allSent<Wish_Request>().at(0).bCommand, WISH_FETCH);
    slots(ownUid, {});
    EXPECT_TRUE(engine::findText("0/6"));

    allSent<Wish_Request>();
    fire("loginSuccess");
    AbstractPanel::fetchAllAnew();
    EXPECT_EQ(sent<Wish_Request>().bCommand, WISH_FETCH) << "a lost connection may have swallowed an answer";

    // What was fetched at home is nothing to show in another town, though the window was never closed by hand.
    data->setCurrentUid(ana);
    pool->showWishlistFriendMineDialog(true);
    EXPECT_EQ(allSent<Wish_Request>().back().stRequestParam.stWishInfo_Request.ullUid, ana);
}

TEST_F(Wishes, AreChosenForFreeSlots) {
    const auto locked = [this] {
        return std::ranges::count_if(pool->getLibrary().entries(), [](const auto& entry) { return entry.isLock; });
    };
    const auto chosen = [this] {
        std::vector<int> slots;
        for (const CSWishInfo& wish : pool->getLibrary().chosen()) slots.push_back(wish.bIndex);
        return slots;
    };
    pool->showWishlistDialog(true);
    // Slots 1 and 4 stay free. All the taken ones hold ice cream, so only the first entry of the
    // library is wished for already.
    slots(ownUid, {{.bIndex = 0, .iCommodityID = iceCream},
                   {.bIndex = 2, .iCommodityID = iceCream},
                   {.bIndex = 3, .iCommodityID = iceCream},
                   {.bIndex = 5, .iCommodityID = iceCream}});
    pool->showWishLibDialog();
    run(0.5f);
    WishLibrary& library = pool->getLibrary();
    ASSERT_GT(library.entries().size(), 4u);
    EXPECT_TRUE(library.entries()[0].isWishing);
    library.toggle(0);  // is in a slot already
    EXPECT_EQ(locked(), 0);
    // The two entries take the free slots in order, 1 and then 4. With none left, all entries but
    // three are locked.
    library.toggle(1);
    library.toggle(2);
    EXPECT_THAT(chosen(), ElementsAre(1, 4));
    EXPECT_EQ(locked(), std::ssize(library.entries()) - 3);
    // Entry 3 is locked, so the first call changes nothing. The second gives slot 1 back, while
    // entry 2 keeps slot 4 instead of moving up, and the locks open again.
    library.toggle(3);
    library.toggle(1);
    EXPECT_THAT(chosen(), ElementsAre(4));
    EXPECT_EQ(locked(), 0);
    press("pressAdd");
    const auto requests = allSent<Wish_Request>();
    ASSERT_FALSE(requests.empty());
    EXPECT_EQ(requests.back().bCommand, WISH_ADD);
    EXPECT_EQ(requests.back().stRequestParam.stAddWish_Request.astWishInfoList[0].bIndex, 4);

    Wish_Response refused = about(WISH_ADD);
    // After a refusal the window can't rely on what it shows, so the slots are fetched anew.
    refused.iResult = 1;
    answer(refused);
    EXPECT_EQ(sent<Wish_Request>().bCommand, WISH_FETCH);
}

// A player who can't grant a wish reads why: each reason has its own text.
TEST_F(Wishes, OfFriendsAreGrantedByWhoCan) {
    // Looks for the text before pressing OK, since the box is gone afterwards. The press also
    // agrees to whatever the box asks, and the last wait clears the screen for the next case.
    const auto tells = [this](const char* text) {
        run(0.5f);
        const bool isTold = engine::findText(text) != nullptr;
        press("pressOk");
        run(0.5f);
        return isTold;
    };
    const CSWishInfo wish{.ullUid = ana, .bIndex = 0, .iCommodityID = iceCream};
    // The button says so before.
    const auto offers = [&](int paid, int left) {
        user->updateOneAttr(BASEINFO_TYPE_RECHARGE, paid);
        pool->UpdateLeastWishCount(left);
        const auto* const button = dynamic_cast<engine::Button*>(engine::findNode("btnGift"));
        return button->enabled() ? button->titleLabel()->text() : "nothing";
    };
    data->setCurrentUid(ana);
    pool->showWishlistFriendMineDialog(true);
    slots(ana, {wish});
    // Without VIP the button names the level that is needed. With it the button offers the grant
    // even when none is left today, and the box gives that reason.
    EXPECT_EQ(offers(0, 0), "VIP 1");
    EXPECT_EQ(offers(60, 0), "Grant");
    pool->showWishlistFriendMineDialog(false);
    run(0.5f);
    pool->UpdateLeastWishCount(0);
    allSent<Wish_Request>();

    // The cases lift one obstacle after another, so their order matters. Here both the VIP level
    // and the daily count are lacking, and the VIP level is what he reads about.
    user->updateOneAttr(BASEINFO_TYPE_RECHARGE, 0);
    pool->ShowGiftWishBox(wish);
    EXPECT_TRUE(tells("Mayors can grant wishes from VIP level 1."));
    user->updateOneAttr(BASEINFO_TYPE_RECHARGE, 60);
    pool->ShowGiftWishBox(wish);
    EXPECT_TRUE(tells("You have granted all the wishes you can today."));
    pool->UpdateLeastWishCount(1);
    pool->ShowGiftWishBox({.ullUid = ana, .iCommodityID = 5});
    EXPECT_TRUE(tells("This wish can't be granted."));
    // One gold short of the price of 330. The last case has exactly enough.
    user->updateOneAttr(BASEINFO_TYPE_GOLD, 329);
    pool->ShowGiftWishBox(wish);
    EXPECT_TRUE(tells("You don't have enough gold for that."));
    // OK was pressed in all four boxes so far, yet none of them may have sent anything.
    EXPECT_TRUE(allSent<Wish_Request>().empty());
    user->updateOneAttr(BASEINFO_TYPE_GOLD, 330);
    pool->ShowGiftWishBox(wish);
    EXPECT_TRUE(tells("Grant this wish for 330 gold?"));
    const auto& request = sent<Wish_Request>();
    EXPECT_EQ(request.bCommand, WISH_ACHIEVE);
    // The giver is entered as the sender, while the wish itself belongs to Ana.
    EXPECT_EQ(request.stRequestParam.stAchieveWish_Request.stWishInfo.ullSendUid, ownUid);
}

// An answer for one list of friends stays out of the other, whichever is shown by then.
TEST_F(Wishes, OfFriendsStandInTheirOwnList) {
    // Three wishes of one friend, of which Ben has already granted the sunflowers. That one is
    // left out, so two remain.
    const auto friends = [](uint64_t uid) {
        Wish_Response response = about(WISH_FETCH_FRIENDS);
        WishFriend_Response& list = response.stResponseParam.stWishFriend_Response;
        list.construct();
        list.wNumber = 3;
        list.astWishInfoList[0] = {.ullUid = uid, .iCommodityID = iceCream};
        list.astWishInfoList[1] = {.ullUid = uid, .bIndex = 1, .iCommodityID = sunflowers, .ullSendUid = ben};
        list.astWishInfoList[2] = {.ullUid = uid, .bIndex = 2, .iCommodityID = peaches};
        answer(response);
    };
    pool->getFriendWishInfo(1);
    pool->getFriendWishInfo(2);
    // The answers belong to the requests in the order they were sent: Ana's to list 1, Ben's to
    // list 2. List 2 was asked for last, so Ana's wishes must not appear in it.
    friends(ana);
    EXPECT_TRUE(pool->getFriendsCache().empty());
    friends(ben);
    EXPECT_EQ(pool->getFriendsCache().size(), 2u);
    EXPECT_EQ(pool->getFriendsCache()[0].ullUid, ben);
    // Granting one wish takes out all that this friend has in the list, the peaches at index 2 as
    // well.
    pool->achieveWishSuccess({.ullUid = ben});
    EXPECT_TRUE(pool->getFriendsCache().empty());
}

// Each of the lists says that it is empty once the server has said so, and no sooner.
TEST_F(Wishes, AreNotMissedBeforeTheAnswer) {
    // True only if the note was absent before the answer and present after it. A window showing it
    // too early fails just like one that never shows it.
    const auto becomesEmptyBy = [this](WISH_CMD command) {
        run(0.5f);
        const bool wasEmpty = shows("noWishes");
        answer(about(command));
        run(0.3f);
        return !wasEmpty && shows("noWishes");
    };
    pool->showWishlistMyFriendDialog(true);
    EXPECT_TRUE(becomesEmptyBy(WISH_FETCH_FRIENDS));
    press("pressSubMenuItem");
    EXPECT_TRUE(becomesEmptyBy(WISH_FETCH_FRIENDS)) << "the other friends";
    // Closed before the next one opens, so that its note isn't taken for that of the next window.
    pool->showWishlistMyFriendDialog(false);
    pool->showWishPoolRecordOfMineDialog(true);
    EXPECT_TRUE(becomesEmptyBy(WISH_FETCH_LOG));
    pool->showWishPoolRecordOfMineDialog(false);
    data->setCurrentUid(ana);
    pool->showWishPoolRecordOfFriendDialog(true);
    EXPECT_TRUE(becomesEmptyBy(WISH_FETCH_LOG)) << "Ana's";
}
