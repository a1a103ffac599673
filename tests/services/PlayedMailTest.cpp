/*
 * Plays the mail box against the served game: letters are put in on the server's side, deleted
 * from the game's side one by one or together, and counted after each step. The fixture fills the
 * box to 15 letters, the 7 of a new player and 8 more, and both tests reckon from there. An answer
 * takes some frames, so the new count is waited for before the next step.
 */
#include "Classes/funcmodules/IncomeModule/IncomeMgr.h"
#include "Classes/funcmodules/MailModule/MailMgr.h"
#include "server/Attributes.h"
#include "server/Mail.h"
#include "tests/support/ServedGame.h"

using server::MailKind;

// The box of a new player, with letters of all other kinds that bring something.
struct PlayedMails : ServedGame {
    PlayedMails() {
        enterTown();
        until([] { return mails()->GetMailNum() == 7; });
        get({MailKind::thanksForHelp, MailKind::thanksForCar, MailKind::welcome, MailKind::guildTask,
             MailKind::contestPrize, MailKind::leftBehind, MailKind::earnedAway, MailKind::guildLevel});
    }
    void get(std::initializer_list<MailKind> kinds) {
        const int before = mails()->GetMailNum();
        town.change([&kinds](server::Call& call) {
            for (const MailKind kind : kinds) sendMail(call, kind, tom, {{server::gold, 5}});
        });
        until([&] { return mails()->GetMailNum() == before + static_cast<int>(kinds.size()); });
    }
    void openBox() {
        mails()->showMailDialog(true);
        run(2);
    }

    static constexpr uint64_t tom = 2002;
    static constexpr int invitation = 2;  // the only one that brings nothing
};

TEST_F(PlayedMails, AreListedWhenTheyAreOpenedOneByOne) {
    openBox();
    // An index stays with its letter when others go, so it simply counts on. Of 15 letters, 1 and
    // 3 to 15 are deleted, which makes the 14 entries of income below.
    for (int left = mails()->GetMailNum(), index = 1; left > 1; ++index) {
        if (index == invitation) continue;
        mails()->SendDelMailReq({.dwIndex = static_cast<uint32_t>(index)});
        --left;
        until([left] { return mails()->GetMailNum() == left; });
    }
    EXPECT_EQ(IncomeMgr::GetInstance()->getData().size(), 14u);
}

TEST_F(PlayedMails, AreClearedTogetherUnlessTheyBringNothing) {
    // Older players may still have letters of these kinds.
    get({MailKind{1}, MailKind{3}, MailKind{4}, MailKind{21}, MailKind{22}, MailKind{23}});
    openBox();
    mails()->SendDelMutiMailReq();
    // Of 15 + 6 = 21 letters, the invitation alone is left.
    until([] { return mails()->GetMailNum() == 1; });
    run(1);
    EXPECT_TRUE(reads("Every town has a dancing stage. Visit a neighbour, and dance there!"));
}
