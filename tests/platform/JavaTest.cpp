/*
 * Checks the bridge between the game and Java in both directions. One fixture is for a real
 * virtual machine, where the calls are compared with the record written on the Java side and the
 * native entries are called from there. The other uses the methods that the host registers, which
 * a test can remove or replace to see how the game copes. Whoever does so has to call
 * host::addJavaMethods() before a later check needs the usual ones. What an entry sets off in the
 * game is looked for only after a step.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "Classes/funcmodules/WebViewModule/WebViewNode.h"
#include "data/player/DataManager.h"
#include "engine/device/Application.h"
#include "engine/device/Files.h"
#include "engine/device/Native.h"
#include "engine/device/Sound.h"
#include "engine/device/View.h"
#include "net/MessageManager.h"
#include "platform/JavaBridge.h"
#include "platform/NativeEntries.h"
#include "platform/PlatformBridge.h"
#include "platform/host/Host.h"
#include "tests/platform/RealJava.h"
#include "tests/support/HeadlessGame.h"

using namespace PelkoProtocol;
using testing::ElementsAre;

// Empties the record first, so that the tests can compare it as a whole with their own calls.
struct JavaOnADesktop : HeadlessGame {
    JavaOnADesktop() { host::takeRecord(); }
};
struct JavaVirtualMachine : HeadlessGame {};

// Every method by its name and signature, and every entry by its exported name.
TEST_F(JavaVirtualMachine, CallsAndIsCalled) {
    RealJava java;
    ASSERT_TRUE(java.started());

    // The dash takes three bytes in UTF-8 and the house four. Java holds the house as a pair of
    // surrogates, and JNI's own form of UTF-8 writes those as six bytes, so a plain copy of its
    // bytes would not compare equal.
    EXPECT_EQ(GetBundleVersion(), "1.25 – 🏡");
    EXPECT_EQ(Ovo_GetPF(), "pf");
    EXPECT_EQ(GetStoragePath(), "");  // null
    EXPECT_TRUE(HasNetWork() && IsConnectToWIFI());
    EXPECT_TRUE(Ovo_isLocationPermissionGranted() && Ovo_isAudioPermissionGranted());
    EXPECT_TRUE(Ovo_isRecording() && Ovo_isPlayingVoice());
    EXPECT_EQ(Ovo_getPlayingTime(), 1200);
    EXPECT_EQ(Ovo_getRecordingTime(), 3400);
    int handle = 0;
    Ovo_playRecording("voice", handle);
    // The handle is the number that Java returns, written through the reference.
    EXPECT_EQ(handle, 7);

    openPage("https://example.org/?q=ü🏡");
    openPage("market://details?id=pelko");
    // None of these may show up in the record below, although market: does: openPage passes on
    // links to the web and to the store, and Ovo_OpenUrl drops these three as well.
    for (const char* other : {"intent://x#Intent;end", "file:///sdcard/x", "tel:110"}) {
        openPage(other);
        Ovo_OpenUrl(other, true);
    }
    confirmExit();
    AddNotification("Crops!", 60);
    clearLocalNotifies();
    getCurrPosition(1);
    saveAsJpg("head", -1, -1);
    saveDrawScreenPic("screen");
    PayForMoney(60);
    Ovo_LaunchVarnSaveCurrencyView("a", "b");
    Ovo_LaunchLumoVipMonthView(1, 2);
    TIPS_ShowVersionError();
    ShowSysProgress(true);
    ShowSysProgress(false);
    clearFiles("old");
    SetFrellTag("t");
    DeleteFrellTag("t");
    SetFrellAccount("who");
    InstallApk("store");
    Ovo_startRecording("voice");
    Ovo_finishRecording();
    Ovo_stopRecording(7);
    ShareToSorelPhoto("photo");
    ShareToSorelFriend("photo", "text", "link");
    showDiffRoleTips(106);
    engine::make<WebViewNode>()->preURL("https://example.org/");
    // The record is compared whole, so a call that is missing, added or out of order fails.
    // Methods that are only asked for a value, such as the storage path, leave no line. clearFiles
    // hands over the full path and not the name it was given, and a page that is in no scene yet
    // passes zeros for its place and size.
    EXPECT_EQ(java.takeRecord(),
              "playRecording[voice]\nopenPage[https://example.org/?q=ü🏡]\n"
              "openPage[market://details?id=pelko]\nconfirmExit[]\naddNotify[Crops!, 60]\n"
              "clearLocalNotifies[]\ngetCNBylocation[]\nSaveAsJpeg[head, -1, -1]\nsaveDrawScreenPic[screen]\n"
              "PayForMoney[60]\nLaunchVarnSaveCurrencyView[a, b]\nLaunchLumoVipMonthView[1, 2]\nShowLowVersion[]\n"
              "ShowProgress[]\nDismissProgress[]\ndelAllFile[" +
                  folder +
                  "old]\nSetFrellTag[t]\nDeleteFrellTag[t]\nSetFrellAccount[who]\nInstallApk[store]\n"
                  "startRecording[voice]\nfinishRecording[]\nstopRecording[7]\nShareToSorelPhoto[photo]\n"
                  "ShareToSorelFriend[photo, text, link]\nshowDiffRoleTips[106]\n"
                  "OpenUrl[https://example.org/, 0, 0, 0, 0, false]");

    // What throws, and what isn't there, ends in the log.
    openGorm();
    EXPECT_TRUE(logged("Java: openGorm has failed"));
    // The method exists, but it returns a string. Java looks for name and signature together, so
    // asking for an int finds nothing.
    engine::callJava(javaActivity, "getVersionName", "()I");
    EXPECT_TRUE(logged("no such function getVersionName"));

    DataManager* data = DataManager::getInstance();
    data->updateOneUserData(BASEINFO_TYPE_LEVEL, 12);
    EXPECT_EQ(java.enter("getLevel"), 12);
    EXPECT_EQ(java.enter("special"), 1);
    EXPECT_EQ(java.enter("ordinary"), 0);
    for (const char* entry : {"kondelInit", "onGetPosInfo", "onGetPhoto", "onPayGameServiceCallback",
                              "setFrellJumpUid", "pageFinish", "onExit", "onShowDiffRoleTips", "surfaceCreated"}) {
        EXPECT_EQ(java.enter(entry), 0) << entry;
    }
    EXPECT_TRUE(engine::Application::get());
    step();
    // This number is above 4294967295, so it arrives whole only if it keeps 64 bits on its way
    // from Java.
    EXPECT_EQ(data->pushJumpUid, 12345678901u);
    EXPECT_THAT(engine::Sound::get().takeRecord(), testing::Contains("effect sound/BuyMCard.mp3"));
}

TEST_F(JavaOnADesktop, MayLackEveryMethod) {
    using namespace engine;
    // Takes away a single method and puts all of them back after the check, so that each check
    // lacks just its own. The answers without a method are an empty text, no network, no
    // permission, and -1 for a time.
    const auto without = [](const char* method, const char* signature, auto&& check) {
        removeJavaMethod(method, signature);
        check();
        host::addJavaMethods();
    };
    without("getVersionName", "()Ljava/lang/String;", [] { EXPECT_EQ(GetBundleVersion(), ""); });
    without("CheckNetworkType", "()I", [] { EXPECT_FALSE(HasNetWork() || IsConnectToWIFI()); });
    without("getPlayingTime", "()I", [] { EXPECT_EQ(Ovo_getPlayingTime(), -1); });
    without("getRecordingTime", "()I", [] { EXPECT_EQ(Ovo_getRecordingTime(), -1); });
    without("isAudioPermissionGranted", "()I", [] { EXPECT_FALSE(Ovo_isAudioPermissionGranted()); });
    without("playRecording", "(Ljava/lang/String;)I", [] {
        int handle = 5;
        Ovo_playRecording("voice", handle);
        // With no answer from Java the caller's own value stays; it is not set to 0.
        EXPECT_EQ(handle, 5);
    });
    EXPECT_TRUE(logged("no such function getPlayingTime"));
    EXPECT_EQ(GetBundleVersion(), host::versionName);
    EXPECT_TRUE(HasNetWork());
    EXPECT_FALSE(IsConnectToWIFI());
}

TEST_F(JavaOnADesktop, OpensWebPagesAlone) {
    openPage("https://example.org/");
    // None of these five leaves a trace, not even the empty one, so the record holds the first
    // page alone.
    for (const char* url : {"file:///etc/passwd", "javascript:alert(1)", "-h", "", "ui:mail"}) openPage(url);
    EXPECT_THAT(host::takeRecord(), ElementsAre("openPage https://example.org/"));
}

TEST_F(JavaOnADesktop, DeletesFilesOfTheGameAlone) {
    auto& files = engine::Files::get();
    // Cuts the slash off and adds to the name: a folder "game/" gets a neighbour "game-other/".
    // The two paths begin alike, so comparing their beginnings without the slash would take the
    // neighbour for a part of the game's folder.
    const std::string beside = folder.substr(0, folder.size() - 1) + "-other/";
    for (const std::string& path : {folder + "package/", folder + "package/inner/", beside}) {
        files.makeFolder(path);
        files.write(path + "file", "x");
    }
    files.write(folder + "settings", "x");
    clearFiles("package");
    // The file lies one folder deeper, so the deleting has to go down into folders.
    EXPECT_EQ(files.size(folder + "package/inner/file"), -1);
    // The path ends with a slash, so parent_path() only takes that off, and filename() then gives
    // the name of the folder itself.
    clearFiles("../" + std::filesystem::path(beside).parent_path().filename().string());
    // An empty name would mean the game's folder as a whole, and the settings in it must outlast
    // this.
    clearFiles("");
    clearFiles("..");
    EXPECT_EQ(files.size(beside + "file"), 1);
    EXPECT_EQ(files.size(folder + "settings"), 1);
}

TEST_F(JavaOnADesktop, KeepsReminders) {
    AddNotification("Crops!", 60);
    AddNotification("Ships!", 3600);
    ASSERT_EQ(host::reminders().size(), 2u);
    EXPECT_EQ(host::reminders()[1].text, "Ships!");
    EXPECT_EQ(host::reminders()[1].seconds, 3600);
    clearLocalNotifies();
    EXPECT_TRUE(host::reminders().empty());
}

// After a purchase the game asks how many diamonds the player has now, but not after one that brings none, such as
// a month of the platform's VIP.
TEST_F(JavaOnADesktop, AsksForTheDiamondsOfAPurchase) {
    const auto requests = [this](int kind) {
        NativeEntries::onPayGameServiceCallback(kind);
        step();
        int count = 0;
        static CSMSG message;
        // Empties the queue, so that the second call doesn't count the request of the first.
        while (GamePlay::MessageManager::GetInstance()->TakeWaiting(message)) {
            const bool login = message.stHead.wMsgID == Loginout_Request::messageId;
            count += login && message.body<Loginout_Request>().bCommand == LOGINOUT_DIAMOND;
        }
        return count;
    };
    EXPECT_EQ(requests(0), 1);
    EXPECT_EQ(requests(2), 0);
}

TEST_F(JavaOnADesktop, ShowsAPlaceholderForAPage) {
    engine::Ref<WebViewNode> page = WebViewNode::create();
    // The page is in no scene yet, so opening it only leaves a line in the log.
    page->open(true, "https://example.org/a?token=secret");
    EXPECT_TRUE(logged("setUrl must call after addChild."));

    // The window's own pixels, from above.
    std::vector<engine::JavaValue> opened;
    engine::setJavaMethod("getWinWidth", "()I", [](const auto&) { return 1920; });
    engine::setJavaMethod("getWinHeight", "()I", [](const auto&) { return 1080; });
    engine::setJavaMethod("OpenUrl", "(Ljava/lang/String;IIIIZ)V", [&](const auto& arguments) {
        opened = arguments;
        return engine::JavaValue();
    });
    scene->addChild(page);
    page->setPosition({100, 540});
    page->setContentSize({568, 320});
    page->open(true, "https://example.org/a?token=secret");
    // The scene is 1136 by 640 units. Across, 100 units are 100 * 1920 / 1136 = 169 pixels. Java
    // counts from above, so the height 540 becomes 640 - 540 = 100 units, which are 168.75 pixels,
    // cut to 168. The size is half the window each way, 960 by 540.
    EXPECT_EQ(opened, (std::vector<engine::JavaValue>{page->getUrl(), 169, 168, 960, 540, true}));
    // The link carries a token, so it may go to Java but not into the log.
    EXPECT_FALSE(logged("secret"));

    // Brings back the host's own OpenUrl, which shows a text in place of the page.
    host::addJavaMethods();
    page->open(true, "https://example.org/");
    step();
    EXPECT_TRUE(engine::findText("You can read this page on your phone."));
    page->removeFromParent();
    // The reference held here would keep the page alive after it has left the scene, so both have
    // to go before the text does.
    page = nullptr;
    step(2);
    EXPECT_FALSE(engine::findText("You can read this page on your phone."));
}
