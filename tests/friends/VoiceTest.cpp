/*
 * Records voice messages, uploads them to a store, fetches them back and plays them, and checks
 * the info text that stands for a stored voice. The helpers build on one another: record() leaves
 * a temporary recording, publish() asks for its upload, VoiceStore::take() lets that upload go
 * through, and untilStored() waits until the callback has put the info text into stored.
 * secondsOf() reads such a text and leaves the file's name in name, from which the tests build the
 * path of the file under voice/.
 */
#include <gmock/gmock.h>

#include "Classes/framework/TimerManager.h"
#include "Classes/funcmodules/VoiceModule/VoiceMgr.h"
#include "data/ConfigMgr.h"
#include "engine/device/Files.h"
#include "platform/JavaBridge.h"
#include "tests/player/PlayerFixture.h"
#include "tests/player/VoiceStore.h"
#include "tests/support/SharedLayers.h"

using testing::ElementsAre;
using testing::IsEmpty;

// A file store, and the key to it.
struct Voices : PlayerFixture {
    Voices() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        TimerManager::getInstance()->init(scene, true);
        hear({"uploadFileComplete"});
    }

    void record(float seconds) {
        voices->startRecording();
        run(seconds);
        voices->finishRecording();
    }
    // Returns before the upload is done, so stored gets its entry later, from the callback. The
    // returned value names this upload to VoiceStore::take().
    int publish() {
        voices->saveRecording(VOICE_FILE_MESSAGE, [this](const std::string& info) { stored.push_back(info); });
        return VoiceStore::asked();
    }
    // The store works while the game's clock runs ahead.
    void untilStored() {
        until([this] { return !stored.empty(); }, 600);
        ASSERT_FALSE(stored.empty()) << logs();
    }
    // It also sets name, so some tests call it without looking at the seconds.
    int secondsOf(const std::string& info) {
        int seconds = 0;
        unsigned long size = 0;
        std::string fileId;
        EXPECT_TRUE(voices->getVoiceFileData(info.c_str(), seconds, name, size, fileId)) << info;
        return seconds;
    }

    // Members are built in this order before the constructor's body runs, so the layers and the
    // store exist by the time the config is loaded.
    SharedLayers layers{scene};
    VoiceStore store{folder};
    VoiceMgr* voices = VoiceMgr::getInstance();
    std::vector<std::string> stored;
    std::string name;  // of the last voice's file
};

TEST_F(Voices, AreStoredFetchedAndPlayed) {
    record(3.1f);
    VoiceStore::take(publish());
    untilStored();
    EXPECT_EQ(secondsOf(stored[0]), 3);
    EXPECT_THAT(events, ElementsAre("uploadFileComplete"));

    engine::Files::get().remove(folder + "voice/" + name);  // as on another phone
    // The file has to be fetched first, yet the voice counts as playing from the moment it is
    // asked for.
    voices->playRecording(stored[0], VOICE_FILE_MESSAGE);
    EXPECT_TRUE(voices->isPlaying(stored[0])) << "it is on its way";
    // Reaching 2 of its 3 seconds shows that the fetched file really plays. Afterwards the key has
    // to be empty again.
    until([this] { return voices->getPlayingTime() == 2; }, 600);
    until([this] { return !voices->isDoingRecording(); });
    run(0.5f);
    EXPECT_EQ(voices->getCurPlayingVoiceKey(), "");
}

// What a player has sent stays as it was, even if he records or plays something else while it is uploaded.
TEST_F(Voices, ArriveAlthoughOthersAreRecordedAndPlayedMeanwhile) {
    // The lengths tell the recordings apart: 2 seconds for the first upload, 5 for the second, 1
    // for the one that stays temporary.
    record(2.1f);
    const int first = publish();
    record(5.1f);
    const int second = publish();
    voices->playTempRecording();
    record(1.1f);
    VoiceStore::take(first);  // a newer one has taken its place
    VoiceStore::take(second);
    voices->stopRecording();
    untilStored();
    // Gives a second callback time to turn up, so that the size of 1 means something.
    run(0.5f);
    ASSERT_EQ(stored.size(), 1u);
    EXPECT_EQ(secondsOf(stored[0]), 5);
}

TEST_F(Voices, AreSilentWhileThePlayerSpeaks) {
    record(3.1f);
    VoiceStore::take(publish());
    untilStored();
    secondsOf(stored[0]);
    const auto expectSilence = [this] {
        EXPECT_FALSE(voices->isPlaying(stored[0]));
        EXPECT_FALSE(Ovo_isPlayingVoice());
        EXPECT_TRUE(Ovo_isRecording());
    };

    // First case: the file arrives only after he has begun to speak, and its arrival must not
    // start the playing.
    engine::Files::get().remove(folder + "voice/" + name);
    voices->playRecording(stored[0], VOICE_FILE_MESSAGE);
    voices->startRecording();
    until([this] { return voices->isStored(stored[0]); }, 600);
    run(0.5f);
    expectSilence();

    // Second case: the file is there by now, so it plays at once, and a new recording has to stop
    // it.
    voices->playRecording(stored[0], VOICE_FILE_MESSAGE);
    EXPECT_TRUE(Ovo_isPlayingVoice());
    voices->startRecording();
    expectSilence();
}

TEST_F(Voices, OfSomebodyWhoHasLeftGoNowhere) {
    record(2.1f);
    VoiceStore::take(publish());
    // The upload is already under way here. Its result may reach neither the callback nor the
    // listeners.
    voices->ResetModuleData();
    run(1);
    EXPECT_THAT(stored, IsEmpty());
    EXPECT_THAT(events, IsEmpty());

    // The text is well formed (name 1_2, 3 seconds, 400 bytes, file id nowhere), so it is the
    // fetching that fails, not the reading.
    voices->playRecording("1_2_3_400_nowhere", VOICE_FILE_MESSAGE);
    until([] { return engine::findText("This voice message can't be heard at the moment."); }, 600);
    EXPECT_FALSE(voices->isDoingRecording());
}

TEST_F(Voices, AreSentOnceTheLineIsBack) {
    record(3.1f);
    publish();  // the answer is lost
    fire("loginSuccess");
    // The login makes the game ask again, so the new request has to be looked up. The one that
    // publish() returned was never taken.
    VoiceStore::take(VoiceStore::asked());
    untilStored();
    EXPECT_EQ(secondsOf(stored[0]), 3);
}

// The window that he spoke into is closed by then.
TEST_F(Voices, ThatDontGetThroughCanBeSentAgain) {
    record(3.1f);
    // The upload goes to an address where the store doesn't listen. The right one is put back
    // before he presses OK, which sends the same recording again.
    server::writeServerConfig(folder, 1, "http://127.0.0.1:1");
    VoiceStore::open();
    VoiceStore::take(publish());
    until([] { return reads("Your voice message didn't get through."); }, 600);
    server::writeServerConfig(folder, 1, store.store.fileAddress());
    VoiceStore::open();
    press("pressOk");
    run(0.5f);
    VoiceStore::take(VoiceStore::asked());
    untilStored();
    EXPECT_EQ(secondsOf(stored[0]), 3);

    engine::Files::get().remove(folder + "voice/tmpVoiceName");  // there was no room for it
    voices->saveRecording(VOICE_FILE_MESSAGE);
    EXPECT_TRUE(reads("This phone has no room for a voice message."));
}

// On a full disk. Else the player would send what he has said to somebody else.
TEST_F(Voices, AreNeverSentInPlaceOfOneThatFoundNoRoom) {
    record(2.1f);
    // The folder occupies the name, so the 9 seconds can't be written. The 2 seconds from before
    // must not go out in their stead.
    engine::Files::get().makeFolder(folder + "voice/tmpVoiceName.part");  // no file can be written by that name
    record(9.1f);
    voices->saveRecording(VOICE_FILE_MESSAGE);
    EXPECT_TRUE(reads("This phone has no room for a voice message."));
    EXPECT_THAT(allSent<PelkoProtocol::Media_Request>(), IsEmpty());
}

// The power failed before its bytes were on the disk.
TEST_F(Voices, ThatAreEmptyAreFetchedAnew) {
    record(3.1f);
    VoiceStore::take(publish());
    untilStored();
    secondsOf(stored[0]);
    // The file still exists but holds nothing, so its presence alone may not count as stored.
    engine::Files::get().write(folder + "voice/" + name, "");
    EXPECT_FALSE(voices->isStored(stored[0]));
    voices->playRecording(stored[0], VOICE_FILE_MESSAGE);
    until([this] { return voices->getPlayingTime() == 2; }, 600);
}

TEST_F(Voices, HaveInfoTextsThatAreReadCarefully) {
    EXPECT_EQ(voices->createFileInfo(5, "123_456", 9000, "abc"), "123_456_5_9000_abc");
    // The name takes the first two parts, then come 5 seconds and 9000 bytes. All the rest is the
    // file id, which may hold underscores and spaces itself.
    EXPECT_EQ(secondsOf("123_456_5_9000_a_c d"), 5);
    EXPECT_EQ(name, "123_456");
    int seconds = 0;
    unsigned long size = 0;
    std::string key, fileId;
    // In turn: no file id, an empty one, a name that leads out of the folder, seconds too large
    // for an int, and a file id that is too long.
    for (const std::string& bad :
         {std::string("123_456_5_9000"), std::string("123_456_5_9000_"), std::string("../a_1_2_3_b"),
          std::string("1_2_99999999999_4_a"), "1_2_3_4_" + std::string(1024, 'a')})
        EXPECT_FALSE(voices->getVoiceFileData(bad.c_str(), seconds, key, size, fileId)) << bad;
}
