/*
 * Plays the weekly contest through the server's own messages: a player joins, bids and looks, the
 * clock is moved, and prizes, votes and places are checked. The tests share the player and the
 * time now of their fixture. A server::Call has a time of its own, so it is made after the clock
 * was moved, or its time is set again. Ending a contest is a separate step that a test takes after
 * competing.
 */
#include "server/Contest.h"

#include "Classes/funcmodules/CommunityModule/Community.records.h"
#include "Classes/funcmodules/FriendsModule/Friends.records.h"
#include "server/Mail.h"
#include "server/Mail.records.h"
#include "server/Profile.h"
#include "tests/shop/Deals.h"
#include "tests/support/AskedServer.h"

using namespace PelkoProtocol;

struct Contest : AskedServer {
    Community_Response& community(int command) {
        return ask<Community_Request, Community_Response>(
            command, [](auto& body) { body.stParam.stBiddingParam.dwID = 1; });
    }
    // Copies the used part of the mailbox's fixed array, so that what a test holds doesn't change
    // with the box.
    std::vector<Mail> letters() {
        const Mailbox& box = player.state<Mailbox>();
        return {box.astMail, box.astMail + box.wNumber};
    }
    void told(const CSMSG& notice) override {
        // Once such a notice has come the flag stays set, whatever follows.
        hasNewTitle |= notice.stHead.wMsgID == UpdateSnapInfo_Notify::messageId;
    }
    bool hasNewTitle = false;
    // The contest, with that many bids, to its end on Sunday.
    void compete(int bids, uint32_t begin = 1'800'000'000) {
        now = begin;
        // Two billion still fits into 32 bits with a sign, and pays for the thousand bids of the
        // first test.
        attribute(player, server::gold) = 2'000'000'000;
        // A failed ASSERT leaves this function alone; the test that called it goes on.
        ASSERT_EQ(community(COMMUNITY_JOIN).dwResult, 0u);
        for (int i = 0; i < bids; ++i) ASSERT_EQ(community(COMMUNITY_BID).dwResult, 0u);
        // Only the clock moves here. The caller has to call endContest for the prizes to be sent.
        now += 7 * 86400;
    }
};

TEST_F(Contest, PaysItsBestByLetterAndLosesNothing) {
    community(COMMUNITY_FETCH);
    server::Call call = calling();
    server::endContest(call);
    compete(1000);
    // The call was made before compete moved the clock, so without this it would still hold the
    // earlier time.
    call.now = now;
    server::endContest(call);
    const auto box = letters();
    ASSERT_FALSE(box.empty());
    EXPECT_EQ(box[0].bNumber, 2) << "diamonds and gold; the title is no thing";
    EXPECT_EQ(server::contestPlaceOf(call), 1);
    EXPECT_TRUE(hasNewTitle) << "the game shows it at once";
    EXPECT_GT(attribute(player, server::superMayorUntil), static_cast<int64_t>(now)) << "for a week";
    // Packs the player and unpacks him again, to see that the letters outlast being stored.
    const auto saved = server::Player::unpacked(player.packed());
    ASSERT_TRUE(saved);
    EXPECT_EQ(saved->state<Mailbox>().wNumber, box.size());
}

// Who can play only on Saturdays has as many votes as everybody, a week later.
TEST_F(Contest, OfTheNextWeekIsForWhoeverJoinsAtTheEnd) {
    constexpr uint32_t sundayEvening = 1'800'216'000, aWeek = 7 * 86400;
    const auto votesAtTheEnd = [this](uint32_t joined) {
        // A new player for each try, so that the votes of the first can't add to those of the
        // second.
        player = server::Player{"tester", 1};
        now = joined;
        attribute(player, server::gold) = 10'000;
        EXPECT_EQ(community(COMMUNITY_JOIN).dwResult, 0u);
        // One second before the end, as the next contest begins with the end itself.
        now = sundayEvening + aWeek - 1;
        return community(COMMUNITY_FETCH).stParam.stFetchParam.stCommunity.dwVotes;
    };
    const uint32_t votes = votesAtTheEnd(sundayEvening);
    EXPECT_GT(votes, 1000u);
    // Joining a day earlier falls into the last day of the contest before. At the end of the next
    // one both have the same votes, give or take one.
    EXPECT_NEAR(votesAtTheEnd(sundayEvening - 86400), votes, 1);
}

// Whoever looks on Sunday evening sees the new contest, not the last one's votes. Another one leads it, and the
// last one's winner has her title.
TEST_F(Contest, BeginsWithFewVotesForOthers) {
    // Returns a copy of the leading entry among the women, so the winner can still be compared
    // after the next request.
    const auto first = [this] {
        const auto& answer = ask<Community_Request, Community_Response>(
            COMMUNITY_FETCH_RANK, [](auto& body) { body.stParam.stFetchRankParam.bLike = COMMUNITY_RANK_FEMALE; });
        return answer.stParam.stFetchRankParam.stRank.astRankInfo[0];
    };
    constexpr uint32_t sundayEvening = 1'800'216'000;  // when a contest ends
    // The two looks lie one second apart, on either side of the moment when one contest gives way
    // to the next.
    now = sundayEvening - 1;
    const CommunityRankInfo winner = first();
    now = sundayEvening;
    EXPECT_LT(first().dwVotes, winner.dwVotes);
    EXPECT_NE(first().ullUid, winner.ullUid);
    server::Call call = calling();
    EXPECT_EQ(server::contestPlaceOf(call, *server::personWithUid(winner.ullUid)), 1);
}

// Gold buys a better place, and with it diamonds: not so many that he could sell their worth again with a profit.
TEST_F(Contest, PaysNobodyForBidding) {
    constexpr uint32_t contestBegins = 1'800'216'000;
    constexpr int bidOfGold = 500, mostBids = 60;
    const double goldForADiamond = Deals().goldForADiamond;
    for (const int gender : {PERSON_GENDER_FEMALE, PERSON_GENDER_MALE}) {
        double withoutBids = 0;
        for (int bids = 0; bids <= mostBids; ++bids) {
            // Starts each count of bids with an empty mailbox, so the letter found below is the
            // one for these bids.
            player = server::Player{"tester", 1};
            server::profileOf(player).bGender = static_cast<uint8_t>(gender);
            compete(bids, contestBegins);
            server::Call call = calling();
            server::endContest(call);
            const auto box = letters();
            const auto prize =
                std::ranges::find(box, static_cast<uint16_t>(server::MailKind::contestPrize), &Mail::wType);
            ASSERT_NE(prize, box.end());
            // The balance begins with what the bids cost: 3 bids make -1500. Diamonds are then
            // added at their price in gold, and other things count as one gold apiece.
            double won = -bids * bidOfGold;
            for (const Item& item : std::span(prize->astItem, prize->bNumber))
                won += item.iItemNumber * (item.iItemID == server::diamonds ? goldForADiamond : 1);
            // The round without bids comes first and sets the mark that the 60 others mustn't
            // pass. It is reset for each gender.
            if (!bids) withoutBids = won;
            EXPECT_LE(won, withoutBids) << bids << " bids, gender " << gender;
        }
    }
}
