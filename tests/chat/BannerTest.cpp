// What runs over the screen, and what the player speaks with.
#include "Classes/framework/UIComponent/DialogsManager.h"
#include "Classes/funcmodules/ChatModule/banner/ChatSystemNotice.h"
#include "Classes/funcmodules/ChatModule/banner/ChatWorldNotice.h"
#include "Classes/funcmodules/GuildModule/GuildMessages.records.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "engine/device/Settings.h"
#include "tests/chat/ChatFixture.h"

using namespace PelkoProtocol;

struct Banners : ChatFixture {
    static constexpr int horn = 679002;

    Banners() { change("337,1000\n338,2\n339,100\n342,2\n"); }
    // The chat is one object for all tests, so a banner left running would reach into the next
    // one.
    ~Banners() override { chat->ResetModuleData(); }

    // Answers as the server does when asked who a player is. It may come before his line or while
    // the line already runs.
    static void known(uint64_t uid, std::string_view name, int vip = 0) {
        PlayerSnapInfo player{.ullUid = uid, .bVIPLevel = static_cast<uint8_t>(vip)};
        put(player.szRoleName, name);
        HeadMgr::getInstance()->onPlayerSnapInfoResponse(1, &player);
    }
    static void say(uint64_t from, int speaker, std::string_view text) {
        chat->GetChatWorldNotice()->pushNotice({.from = from, .bubbleId = speaker, .text = std::string(text)});
    }
    // A label may exist and still be hidden by a node above it, so being found isn't enough.
    static bool runs(std::string_view text) {
        const engine::Node* label = engine::findText(text);
        return label && label->visibleWithAncestors();
    }
};

TEST_F(Banners, CarryLinesOfTheWorldOneAfterTheOther) {
    known(ana, "Ana", 3);
    say(ana, horn, "first");
    say(ben, horn, "second");
    run(0.5f);
    EXPECT_TRUE(runs("first") && runs("Ana") && engine::findNode("ndVipRoot"));
    EXPECT_FALSE(runs("second"));
    until([] { return runs("second"); });
    // Nothing is known of Ben yet, so the badge of the speaker before him has to go rather than
    // stay on his line.
    EXPECT_FALSE(runs("first") || engine::findNode("ndVipRoot"));
    known(ben, "Ben");
    EXPECT_TRUE(runs("Ben")) << "his name came later";
    say(ana, 12345, "third");
    until([] { return !runs("second"); });
    EXPECT_FALSE(chat->GetChatWorldNotice()->parent()) << "an unknown speaker carries nothing";
}

// One of its two digits mustn't hide the other.
TEST_F(Banners, ShowTheWholeBadgeOfWhoSpeaks) {
    known(ana, "Ana", 15);
    say(ana, horn, "first");
    run(0.5f);
    const auto* const badge = dynamic_cast<engine::FontLabel*>(engine::findNode("tfVip"));
    ASSERT_TRUE(badge);
    // Measures digits in the badge's own font, so the test needs no width in numbers.
    const auto widthOf = [badge](std::string_view digits) {
        return engine::FontLabel::create(digits, badge->fontFile())->contentSize().width;
    };
    EXPECT_EQ(badge->text(), "15");
    // Half of the second digit is leeway. A badge with one digit hidden by the other would be
    // about as wide as a single one and fail.
    EXPECT_GE(badge->contentSize().width, widthOf("1") + widthOf("5") / 2);
}

TEST_F(Banners, LeaveTheTitlesOfWindowsAlone) {
    // The strip is kept as a pointer and measured three times, so the line is long enough to be
    // still running at the last one.
    say(ana, horn, std::string(200, 'a'));
    const engine::Node* const strip = engine::findNode("lyHolder")->parent();
    const auto bottom = [strip] { return strip->toWorld(engine::Point{}).y; };
    run(0.1f);
    const float usual = bottom();
    MessageBoxMgr::GetInstance()->ShowMessageBoxYesDialog("The bridge is open.");
    run(0.1f);
    // An open window sends the strip down to the lower edge of the screen.
    EXPECT_LT(bottom(), 10);
    DialogsManager::GetInstanse()->closeAllAtOnce();
    run(0.1f);
    // Once all windows are closed, it returns to exactly the height it had.
    EXPECT_EQ(bottom(), usual);
}

TEST_F(Banners, CanBeSwitchedOffForOthers) {
    say(ana, horn, "hers");
    chat->SetCloseNotice(true);
    // No frame passes in between: the switch also takes away the line that is running.
    EXPECT_FALSE(runs("hers"));
    say(ana, horn, "hers");
    say(ownUid, horn, "mine");
    EXPECT_TRUE(runs("mine") && !runs("hers"));
    // The chat outlives this test, so the switch is put back by hand.
    chat->SetCloseNotice(false);
}

TEST_F(Banners, BringAnEffectWhileTheySpeak) {
    // The effect is there before anybody speaks. A line puts it on the stage, and its end takes it
    // off again.
    const engine::Node* const effect = chat->GetChatWorldEffect();
    say(ana, horn, "hurrah");
    EXPECT_TRUE(effect->onStage());
    run(4.2f);
    EXPECT_FALSE(effect->parent());

    say(ana, horn, "again");
    until([effect] { return effect->onStage(); });
    chat->resumeWorldEffect();
    EXPECT_FALSE(effect->parent()) << "another scene goes without";
}

// Each notice runs as often as the table says. When the scene changes, it goes on from where it was.
TEST_F(Banners, TellWhatTheServerAnnounces) {
    // A notice is a row of pieces. A winner adds a second piece that holds just his number, and
    // the name is looked up for it.
    const auto notice = [](std::string text, uint64_t winner = 0) {
        ChatSystemNotice::Notice pieces{{.kind = ChatSystemDataItem::plain, .text = std::move(text)}};
        if (winner) pieces.push_back({.kind = ChatSystemDataItem::player, .uid = winner});
        chat->GetChatSystemNotice()->pushNotice(pieces);
    };
    notice("Hooray", 2099);
    notice("Later");
    // The name arrives after the notice was pushed, and still has to find its way into it.
    known(2099, "Ida");
    run(0.3f);
    EXPECT_TRUE(runs("Hooray") && runs(" Ida"));
    const auto place = [] { return engine::findText("Hooray")->toWorld(engine::Point{}).x; };
    const float before = place();
    // Leaves the stage and comes back within one frame, as in a change of scenes, so the place
    // must be the same and not merely near.
    chat->GetChatSystemNotice()->removeFromParent();
    chat->resumeSystemNotice();
    EXPECT_FLOAT_EQ(place(), before);

    // The first pass is already on the screen, so the count starts at 1 and isSeen at true. After
    // that each change from unseen to seen adds one, until the next notice takes over.
    int passes = 1;
    bool isSeen = true;
    until([&] {
        if (runs("Hooray") && !isSeen) passes++;
        isSeen = runs("Hooray");
        return runs("Later");
    });
    EXPECT_EQ(passes, 2);
}

// --- Speakers and bubbles.

TEST_F(Banners, SpeakThroughTheChosenHorn) {
    const std::string agreed = data->openId + "chat_buy_speaker";
    // He has agreed to buy speakers without being asked. The name of the setting begins with his
    // openId, so it holds for this player alone.
    engine::Settings::get().setInteger(agreed, 1);
    chat->showChatSettingDialog();
    ProgressManager::GetInstance()->HideProgress();
    run(0.5f);
    tap(engine::findText("Golden horn")->toWorld(engine::Point{}));
    run(0.3f);
    press("pressOk");
    run(0.5f);
    const auto requests = allSent<Business_Market_Request>();
    // The dialog first asks for the list, then sends the choice. A wrong count ends the test here,
    // before the places are read.
    ASSERT_EQ(requests.size(), 2u);
    EXPECT_EQ(requests[0].bCommand, CHAT_SPEAKERS);
    const auto& change = requests[1];
    EXPECT_EQ(change.bCommand, CHAT_USE_SPEAKER);
    EXPECT_EQ(change.stRequestParam.arm<SpeakerChangeReq>().iSpeakerID, horn);
    EXPECT_EQ(engine::Settings::get().getInteger(agreed), 0) << "that was agreed for another one";
    speakers({.iUseID = horn, .dwNum = 1}, 2);
    EXPECT_TRUE(runs("In use: Golden horn"));
}

// The time of a bubble begins with its first use.
TEST_F(Banners, CountDownTheBubblesInUse) {
    BubbleList list{.iUseID = firstBubble, .dwNum = 3, .dwNewTime = 1000};
    list.astBubbleInfo[0] = {.iBubbleID = firstBubble};
    // What is left is use time + effective time - now: 900 + 3700 - 1000 = 3600 seconds, one hour.
    list.astBubbleInfo[1] = {.iBubbleID = 680002, .dwUseTime = 900, .dwEffectiveTime = 3700};
    // Without a use time the whole 360000 seconds are left, and they stand still while the other
    // bubble counts down.
    list.astBubbleInfo[2] = {.iBubbleID = 680003, .dwEffectiveTime = 360000};
    chat->bubblesCame(list);
    chat->showChatSettingPrivateDialog();
    ProgressManager::GetInstance()->HideProgress();
    EXPECT_TRUE(runs("01:00:00") && runs("100:00:00"));
    run(2.5f);
    // After 2.5 seconds two whole ones are gone: 3600 - 2 = 3598, which is 00:59:58.
    EXPECT_TRUE(runs("00:59:58") && runs("100:00:00"));
}
