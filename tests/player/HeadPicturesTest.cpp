/*
 * Tests how pictures, names, levels and VIP frames of players reach the widgets that ask for them.
 * Widgets ask the HeadMgr or a HeadIcon by uid or open id, often before anything is known; learn()
 * then plays the server's answer, and the pictures come from a local web server. Since both kinds
 * of answer arrive late, many tests change or remove the widgets in between. What an icon shows is
 * read from the path of its texture, so file names stand for pictures.
 */
#include <gmock/gmock.h>

#include "Classes/middle/headMgr/HeadIcon.h"
#include "Classes/middle/headMgr/HeadMgr.h"
#include "data/ConfigMgr.h"
#include "data/tables/SysParaConfigData.h"
#include "engine/device/Files.h"
#include "engine/device/Native.h"
#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "tests/player/PlayerFixture.h"
#include "tests/player/WebFiles.h"
#include "tests/support/TestTables.h"

using engine::Files;
using PelkoProtocol::AppFriendPlatformInfo;
using PelkoProtocol::PlayerSnapInfo;

namespace {

constexpr uint64_t stranger = 5, other = 6;

// The answers of the friends module, and web pictures.
struct HeadPictures : PlayerFixture {
    HeadPictures() {
        engine::Image::blank(80, 80).save(folder + "served.png");
        const std::string picture = Files::get().read(folder + "served.png").value_or("");
        // One picture is served under all names, as the tests tell pictures apart by file name and
        // never by content.
        for (const char* name : {"aaaaaa.jpg", "aaaaab.jpg", "up.png", "friend"}) web.serve(name, picture);
        setTownServer(false);
        // The manager is shared by the tests of a process, so players learned earlier would be
        // known at once and nothing would wait.
        heads->clearAllInfo();
    }

    // Whether pictures that others have uploaded may be loaded.
    void setTownServer(bool platformPicturesOnly) {
        Files::get().makeFolder(folder + "Table");
        // The %s in the address is the place for the name of an uploaded picture, and the flag is
        // written as 0 or 1. The new file counts only once the configuration is generated again.
        Files::get().write(folder + "Table/serverConfig.xml",
                           "<a><b><headDownUrl>" + web.address("%s") + "</headDownUrl><usePlatformHeadIcon>" +
                               std::to_string(platformPicturesOnly) + "</usePlatformHeadIcon></b></a>");
        ConfigMgr::GetInstance()->GenerateServerConfig();
    }

    void learn(uint64_t uid, std::string_view name, std::string_view picture, bool isUploaded = false) {
        PlayerSnapInfo player;
        player.ullUid = uid;
        // The level follows from the uid, so stranger, 5, has level 50. VIP level 3 gives the
        // silver frame.
        player.wLevel = static_cast<uint16_t>(uid * 10);
        player.bVIPLevel = 3;
        player.bIconIndex = isUploaded;
        // copy() adds no zero at the end and stops one short of the array, which leaves room for
        // it.
        name.copy(player.szRoleName, sizeof player.szRoleName - 1);
        picture.copy(player.szHeadURL, sizeof player.szHeadURL - 1);
        heads->onPlayerSnapInfoResponse(1, &player);
    }

    HeadIcon* addIcon() {
        // The frame tests pass icon->parent() on, so the icon needs a real holder in the scene.
        engine::Node* holder = engine::Node::create();
        holder->setContentSize({80, 80});
        scene->addChild(holder);
        HeadIcon* icon = HeadIcon::create();
        icon->setHolder(holder);
        return icon;
    }
    template <class Label>
    Label* add(Label* label) {
        scene->addChild(label);
        return label;
    }
    engine::TextLabel* addText() { return add(engine::TextLabel::create("?", "Helvetica", 20)); }

    // The file that the icon shows, without its folders.
    static std::string shown(HeadIcon* icon) {
        // The cast holds only while the picture is the icon's first child and a sprite.
        const auto* picture = static_cast<engine::Sprite*>(icon->firstChild());
        const std::string path = picture->texture() ? picture->texture()->path() : "";
        // Without a slash, rfind() gives npos, and npos + 1 is 0, so the whole path is returned.
        return path.substr(path.rfind('/') + 1);
    }

    const WritableFirst paths{folder};
    HeadMgr* heads = HeadMgr::getInstance();
    WebFiles web;
};

constexpr const char* nobody = "none_avatar.png";

}  // namespace

// Layouts may lack the node that a picture belongs into.
TEST_F(HeadPictures, NeedNoHolder) {
    // No parent will own this icon, so the Ref has to keep it alive.
    const engine::Ref icon = HeadIcon::create();
    icon->setHolder(nullptr);
    icon->setIcon(stranger);
    EXPECT_FALSE(icon->parent());
}

TEST_F(HeadPictures, AnswersFillEverythingThatWaits) {
    hear({"hasfetchsnapinfo"});
    HeadIcon *first = addIcon(), *second = addIcon();
    first->setIcon(stranger);
    second->setIcon(stranger);
    auto *name = addText(), *shortName = addText();
    heads->setPlayerName(stranger, name);
    heads->setPlayerName(stranger, shortName, false, true);
    auto* level = add(engine::FontLabel::create("?", "UI/Font/fontBase.fnt"));
    heads->setPlayerLevel(stranger, level);
    heads->setPlayerVipLevel(stranger, first, first->parent(), VIP_BOX_MIDDLE);
    EXPECT_EQ(shown(first), nobody);
    // The "?" of both labels must be gone before the answer comes: who waits shows nothing rather
    // than an old text.
    EXPECT_EQ(name->text() + level->text(), "");

    learn(stranger, "A name beyond fourteen", web.address("aaaaaa.jpg"));
    until([&] { return shown(second) != nobody; });
    // Both icons wait for the same player and are filled by a single download. The file name
    // begins with the uid.
    EXPECT_EQ(shown(first), "5_582_plat.jpg");
    EXPECT_EQ(shown(second), "5_582_plat.jpg");
    EXPECT_EQ(web.timesAsked("aaaaaa.jpg"), 1);
    EXPECT_EQ(name->text(), "A name beyond fourteen");
    // The short form keeps ten characters and adds three dots.
    EXPECT_EQ(shortName->text(), "A name bey...");
    EXPECT_EQ(level->text(), "50");
    EXPECT_TRUE(engine::findNode("vipShell_silver"));
    EXPECT_THAT(events, testing::ElementsAre("hasfetchsnapinfo"));

    HeadIcon* later = addIcon();
    later->setIcon(stranger);
    // No wait is needed any more: the player and the file are known, so the picture is there when
    // setIcon() returns.
    EXPECT_EQ(shown(later), "5_582_plat.jpg");
    EXPECT_EQ(web.timesAsked("aaaaaa.jpg"), 1);
}

// The other player is known from the start, while stranger's answer comes last. It must not
// replace what the icon and the label were asked for later, nor fill the icon that was reset in
// the meantime.
TEST_F(HeadPictures, AWidgetShowsWhomItWasAskedForLast) {
    learn(other, "Other", web.address("aaaaab.jpg"));
    HeadIcon *icon = addIcon(), *reset = addIcon();
    auto* name = addText();
    for (uint64_t uid : {stranger, other}) {
        icon->setIcon(uid);
        heads->setPlayerName(uid, name);
    }
    reset->setIcon(stranger);
    heads->setPlayerVipLevel(stranger, reset, reset->parent(), VIP_BOX_MIDDLE);
    reset->setDefaultIcon();
    reset->removeVipBox();
    learn(stranger, "Stranger", web.address("aaaaaa.jpg"));
    until([&] { return shown(icon) != nobody; });
    // Gives stranger's picture time to arrive and to do harm if a wait was left over.
    run(0.2f);
    EXPECT_EQ(shown(icon), "6_583_plat.jpg");
    EXPECT_EQ(name->text(), "Other");
    EXPECT_EQ(shown(reset), nobody);
    EXPECT_FALSE(engine::findNode("vipShell_silver"));
}

// The test passes if nothing crashes. One set of widgets waits for a player's answer and one icon
// for a picture, and all of them leave the scene before either comes.
TEST_F(HeadPictures, LateAnswersTouchNothingThatIsGone) {
    HeadIcon *icon = addIcon(), *loading = addIcon();
    heads->setPlayerName(stranger, addText());
    heads->setPlayerVipLevel(stranger, icon, icon->parent(), VIP_BOX_MIDDLE);
    icon->setIcon(stranger);
    learn(other, "Other", web.address("aaaaab.jpg"));
    web.hold(true);
    loading->setIcon(other);
    scene->removeAllChildren();
    step();
    learn(stranger, "Stranger", web.address("aaaaaa.jpg"));
    web.hold(false);
    // The file shows that the download went on to its end although its icon was gone.
    until([&] { return Files::get().exists("usericon/6_583_plat.jpg"); });
}

TEST_F(HeadPictures, TheFrameGoesWithItsPicture) {
    // The frame gets a holder apart from the icon's own, so it can't vanish just because its
    // parent does.
    engine::Node* holder = engine::Node::create();
    scene->addChild(holder);
    HeadIcon* icon = addIcon();
    icon->setVipBox(holder, VIP_BOX_MIDDLE, 1);
    EXPECT_TRUE(engine::findNode("vipShell_silver"));
    icon->removeFromParent();
    step();
    EXPECT_EQ(holder->childCount(), 0);
}

TEST_F(HeadPictures, UploadedPicturesOfOthersComeFromTheDeviceAlone) {
    setTownServer(true);
    HeadIcon *own = addIcon(), *others = addIcon();
    learn(stranger, "Stranger", "up.png", true);
    others->setIcon(stranger);
    learn(ownUid, "Me", "up.png", true);
    // Knowing a player loads nothing; the request starts with setIcon().
    EXPECT_EQ(web.timesAsked("up.png"), 0);
    own->setIcon(ownUid);
    until([&] { return shown(own) == "up.png"; });
    // The other icon was refused rather than put off, so the arriving file doesn't fill it. Asking
    // again finds the same file name on the device.
    EXPECT_EQ(shown(others), nobody);
    others->setIcon(stranger);
    EXPECT_EQ(shown(others), "up.png");
}

TEST_F(HeadPictures, NamesOfFilesAreNoPaths) {
    // Each name reaches the icon in two ways, through the player's data and directly with an
    // address. Both must refuse it before a request is made.
    for (const char* name : {"../up.png", "/up.png", "a/up.png", "a\\up.png", "..", "."}) {
        HeadIcon* icon = addIcon();
        learn(stranger, "Stranger", name, true);
        icon->setIcon(stranger);
        icon->setIcon(name, web.address("up.png"));
        run(0.1f);
        EXPECT_EQ(shown(icon), nobody) << name;
    }
    EXPECT_THAT(web.asked(), testing::IsEmpty());
}

TEST_F(HeadPictures, APictureThatDoesNotComeLeavesTheDefault) {
    HeadIcon* icon = addIcon();
    learn(stranger, "Stranger", web.address("missing"));
    icon->setIcon(stranger);
    until([&] { return !web.asked().empty(); });
    // The request has gone out; this leaves time for the failure to come back.
    run(0.2f);
    EXPECT_EQ(shown(icon), nobody);
}

TEST_F(HeadPictures, FriendsOnThePlatformAreKnownByTheirOpenId) {
    data->platform = PelkoProtocol::PLATFORM_LUMO;
    std::string converted;
    // Stands in for the Java method and only notes the path it is given. The handler writes to a
    // local variable, so it is removed at the end of the test.
    engine::setJavaMethod("SaveAsJpeg", "(Ljava/lang/String;II)V", [&](const auto& arguments) {
        converted = std::get<std::string>(arguments[0]);
        return engine::JavaValue();
    });
    HeadIcon* icon = addIcon();
    auto* name = addText();
    icon->setIcon("friend.1", false);
    heads->setPlayerName("friend.1", name);
    AppFriendPlatformInfo profile;
    std::strcpy(profile.szOpenID, "friend.1");
    std::strcpy(profile.szNickName, "Nick");
    web.address("friend").copy(profile.szHeadURL, sizeof profile.szHeadURL - 1);
    heads->onPlayerPlatformResponse(1, &profile);
    EXPECT_EQ(name->text(), "Nick");
    until([&] { return shown(icon) == "friend.1.jpg"; });
    EXPECT_EQ(converted, folder + "usericon/friend.1.jpg");
    engine::removeJavaMethod("SaveAsJpeg", "(Ljava/lang/String;II)V");
}

TEST_F(HeadPictures, TheFrameTellsTheVipLevel) {
    // The parameter highLook matters at level 13: with 0 the frame stays gold, with 1 it is the
    // blue diamond. Level 7 has one glint, 12 and 13 the other. An empty name expects none of the
    // nodes, as for level 0, which has no frame.
    const struct {
        int level, highLook;
        const char* shell;
        const char* glint;
    } cases[] = {
        {1, 1, "silver", ""},
        {3, 0, "silver", ""},
        {4, 1, "gold", ""},
        {7, 1, "gold", "AniflashStoke_100"},
        {12, 0, "gold", "newAniflashStoke_100"},
        {13, 0, "gold", "newAniflashStoke_100"},
        {13, 1, "blueDiamond", "newAniflashStoke_100"},
        {0, 1, "", ""},
    };
    HeadIcon* icon = addIcon();
    for (const auto& [level, highLook, shell, glint] : cases) {
        const TestTables tables{{"Parameter", "iID,iValue\n284," + std::to_string(highLook) + "\n"}};
        ASSERT_EQ(config<SysParaConfigData>().Load(), 0);
        // The same icon serves all cases, so the last frame has to go first or its nodes would be
        // found again.
        icon->removeVipBox();
        icon->setVipBox(icon->parent(), VIP_BOX_MIDDLE, level);
        step();
        for (const char* each : {"silver", "gold", "blueDiamond"}) {
            // Comparing both sides also proves that the other shells are absent.
            EXPECT_EQ(engine::findNode(std::string("vipShell_") + each) != nullptr, std::string(each) == shell)
                << level << each;
        }
        for (const char* each : {"AniflashStoke_100", "newAniflashStoke_100"}) {
            EXPECT_EQ(engine::findNode(each) != nullptr, std::string(each) == glint) << level << each;
        }
        const bool isBlue = std::string(shell) == "blueDiamond";
        // The blue frame has a number label with a name of its own.
        const auto* number =
            static_cast<engine::FontLabel*>(engine::findNode(isBlue ? "tfVipLevelBlue" : "tfVipLevel"));
        ASSERT_EQ(number != nullptr, level > 0);
        if (number) {
            EXPECT_EQ(number->text(), std::to_string(level));
        }
    }
}
