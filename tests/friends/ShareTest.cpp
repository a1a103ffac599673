/*
 * Checks where a shared message goes, when it counts for a quest, and what a photo of the town
 * contains. A share needs a friend known to two places, the friends manager and the platform data,
 * and the fixture fills both. The flag for a successful share is then followed from the manager to
 * the login event, where quests use it up. The photo test runs on a whole served game instead.
 */
#include "Classes/funcmodules/ShareModule/ShareMgr.h"

#include <gmock/gmock.h>

#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/Requests.h"
#include "Classes/funcmodules/CommDialogModule/CommDialogMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/ShareModule/Share.records.h"
#include "data/ConfigMgr.h"
#include "engine/core/Events.h"
#include "engine/draw/Clip.h"
#include "platform/host/Host.h"
#include "tests/player/PlayerFixture.h"
#include "tests/support/ServedGame.h"
#include "tests/support/SharedLayers.h"

using namespace PelkoProtocol;
using testing::Contains;
using testing::HasSubstr;

struct Shares : PlayerFixture {
    static constexpr uint64_t ana = 21;

    Shares() {
        EXPECT_EQ(ConfigMgr::GetInstance()->LoadConfig(), 0);
        forgetRequests();
        AppFriendGameInfo row{.ullUid = ana};
        FriendsMgr::GetInstance()->UpdataFriendGameInfo(1, &row);
        PlayerSnapInfo snapshot{.ullUid = ana};
        put(snapshot.szOpenID, "ana");
        // The platform data gets the friend's open ID from this snapshot; the row above has only
        // the uid.
        data->getPlayerPlatformData()->UpdateFriendGameInfo(1, &snapshot);
        // What the setup has sent or recorded is dropped, so that the tests see only their own
        // shares.
        allSent<Share_Request>();
        host::takeRecord();
    }
    ~Shares() override { FriendsMgr::GetInstance()->ResetModuleData(); }

    // The quests that hear of a share forget it then.
    bool countsAtLogin() {
        // The flag must be read before the event, because whoever counts the share clears it. True
        // means that it was set and has been used up; a flag that stays set hasn't counted.
        const bool wasShared = shares->getShareSuccess();
        fire("loginSuccess");
        return wasShared && !shares->getShareSuccess();
    }
    void shareWithOne(uint64_t uid) {
        shares->ShareToOneFriend(2, uid, nullptr, "");
        run(0.5f);
    }

    SharedLayers layers{scene};
    ShareMgr* shares = ShareMgr::GetInstance();
};

TEST_F(Shares, ReachAFriendThroughTheServer) {
    // Longer than the field in the request: 255 of the 300 letters are expected to arrive.
    data->accessToken = std::string(300, 'x');
    shares->ShareToOneFriend(2, 99, nullptr, "");
    run(0.5f);
    EXPECT_FALSE(engine::findNode("imgHolder")) << "he is no friend";
    shareWithOne(ana);
    EXPECT_TRUE(engine::findText("Come and build a town with me!"));
    press("pressChange");
    EXPECT_TRUE(engine::findText("My town needs a neighbour like you."));
    press("pressSend");
    const Share_Request& request = sent<Share_Request>();
    EXPECT_EQ(request.ullFriendUID, ana);
    // The summaries are counted from 0, and one press on the button for another text has moved to
    // the second.
    EXPECT_EQ(request.iSummaryIndex, 1);
    EXPECT_EQ(std::string(request.szAccessToken).size(), 255u);
    shares->setShareSuccess(true);
    // A message to one friend through the server is no share for the quest, even if success is
    // reported afterwards.
    EXPECT_FALSE(countsAtLogin());
}

TEST_F(Shares, OfAHeartGoToWhoGaveIt) {
    data->setCurrentUid(ana);
    // The giver has to be remembered now, while his town is the current one. By the time the
    // button is pressed, the current uid is the player's own.
    CommDialogMgr::GetInstance()->AddDialogQueue(CommDialogType::heart, 0, 0, "", nullptr, 1, true);
    run(0.5f);
    data->setCurrentUid(ownUid);  // the game has come home after a lost connection
    press("pressShare");
    run(0.5f);
    press("pressSend");
    EXPECT_EQ(sent<Share_Request>().ullFriendUID, ana);
}

TEST_F(Shares, CountForAQuestOnceThePlatformHasThem) {
    // Uid 0 stands for no particular friend, so this share goes out through the platform.
    shareWithOne(0);
    press("pressSend");
    EXPECT_FALSE(countsAtLogin()) << "nothing has gone out";
    shares->setShareSuccess(true);
    // The success belongs to the user who shared. For another one it doesn't count, but it isn't
    // lost either: it counts once the first user is back.
    UserData::g_UserId = ownUid + 1;
    EXPECT_FALSE(countsAtLogin()) << "somebody else plays now";
    UserData::g_UserId = ownUid;
    EXPECT_TRUE(countsAtLogin());
    EXPECT_FALSE(countsAtLogin());
}

TEST_F(Shares, LeadToAPageOfTheirOwn) {
    data->platform = PLATFORM_LUMO;
    EXPECT_THAT(ShareMgr::getShareUrl(20), HasSubstr("&ADTAG=gameobj.msg_heart&originuin=77"));
    // The & at the end makes the check exact, since one tag can be the beginning of another, as
    // msg_heart is of msg_heart_msg.
    EXPECT_THAT(ShareMgr::getShareUrl(4), HasSubstr("&ADTAG=gameobj.msg_heart_msg&"));
    EXPECT_THAT(ShareMgr::getShareUrl(12), HasSubstr("&ADTAG=gameobj.msg_show&"));
    data->platform = PLATFORM_GUEST;
    EXPECT_EQ(ShareMgr::getShareUrl(20), "");
}

// --- Photos.

struct Photos : ServedGame {
    // Tells whether it was reached by the drawing, which visible() can't show once the photo is
    // taken.
    struct Part : engine::Node {
        void draw() override { isDrawn = true; }
        bool isDrawn = false;
    };
    // A part of the town's picture, on the layer of the HUD.
    static Part* add(int z) {
        auto* const part = engine::make<Part>();
        LayerManager::getInstance()->getMainUILayer()->addChild(part, z);
        return part;
    }
};

TEST_F(Photos, ShowTheRainButNeitherHudNorChat) {
    // These are the z-orders on the layer of the HUD. What lies below 0 belongs to the picture of
    // the town, the rest must be left out.
    constexpr int hud = 0, chat = 100, rain = -1;
    enterTown();
    const std::map<int, Part*> parts{{hud, add(hud)}, {chat, add(chat)}, {rain, add(rain)}};
    // The reference keeps the photo alive until the test ends.
    const engine::Ref<engine::Object> photo = ShareMgr::GetInstance()->DrawScreen();
    for (const auto& [z, part] : parts) {
        EXPECT_EQ(part->isDrawn, z == rain) << z;
        // Whatever was hidden for the photo must be shown again afterwards.
        EXPECT_TRUE(part->visible());
        part->removeFromParent();
    }
}
