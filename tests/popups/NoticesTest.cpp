/*
 * Puts notices into the host phone's list, lets the notice manager fetch them and follows the
 * running strip by the names of its nodes. The fixture loads its own parameters before a test and
 * empties the phone's list after it, as that list would otherwise reach the next test.
 */
#include "Classes/funcmodules/NoticeModule/NoticeMgr.h"
#include "data/Texts.h"
#include "engine/core/Events.h"
#include "platform/host/Host.h"
#include "tests/popups/PopupFixture.h"

struct ScrollingNotices : PopupFixture {
    ScrollingNotices() {
        tables.change({{"Parameter", "iID,iValue,iGuestValue\n76,1,1\n77,2,2\n78,1,1\n"}});
        ConfigMgr::GetInstance()->LoadConfig();
    }
    ~ScrollingNotices() override { host::phone().notices = {}; }

    static void publish(const std::string& id, const std::string& content) {
        KondelNoticeInfo notice;
        notice.id = KondelString(id);
        notice.content = KondelString(content);
        host::phone().notices.push_back(notice);
    }
    static bool strip() { return engine::findNode("maskHolder"); }
    static engine::Colour colour() { return engine::findNode("tfInfo")->colour(); }
    void untilGone() {
        until([] { return !strip(); }, 60);
    }

    TestTables tables;
    NoticeMgr* notices = NoticeMgr::GetInstance();
};

TEST_F(ScrollingNotices, RunOneAfterTheOtherEachOnce) {
    publish("1", "The bridge is open again!");
    publish("2", "");
    // What follows the bar isn't shown with the words; this notice runs in another colour than the
    // first.
    publish("3", std::string("Tonight there are fireworks.|") + gameText(136));
    fire("firstLoginSuccess");
    notices->FetchNotice();
    run(1);
    EXPECT_EQ(text("tfInfo"), "The bridge is open again!");
    EXPECT_EQ(colour(), (engine::Colour{81, 40, 16}));
    until([] { return text("tfInfo") == "Tonight there are fireworks."; }, 60);
    EXPECT_EQ(colour(), (engine::Colour{219, 21, 0}));
    untilGone();
    // All three are still in the phone's list, but they have had their run, so fetching again
    // brings no strip.
    notices->FetchNotice();
    run(1);
    EXPECT_FALSE(strip());
}

TEST_F(ScrollingNotices, RunSoOftenAsTheParameterSays) {
    publish("4", "Be good!");
    notices->FetchNotice();
    run(1.5f);
    const engine::Node* words = engine::findNode("tfInfo")->parent();
    float last = words->position().x;
    int turns = 0;
    while (strip() && turns < 5) {
        step();
        const float place = words->position().x;
        // The words move to the left, so a greater x means that they have started again from the
        // right. Two runs make one such jump; the limit of 5 ends the loop if the strip never
        // goes.
        if (place > last) ++turns;
        last = place;
    }
    EXPECT_EQ(turns, 1);  // it came back once
}

TEST_F(ScrollingNotices, ComeAgainWhenALogoutHasInterruptedThem) {
    publish("5", "Where were we?");
    notices->FetchNotice();
    run(1);
    EXPECT_TRUE(strip());
    // The reset takes the strip away in the middle of its run. An unfinished notice doesn't count
    // as shown, so the next fetch brings it back.
    notices->ResetModuleData();
    EXPECT_FALSE(strip());
    notices->FetchNotice();
    run(1);
    EXPECT_TRUE(strip());
    untilGone();
}
