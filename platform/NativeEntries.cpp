/*
 * Passes the phone's calls on to the game's managers. Most functions copy their arguments into a
 * lambda and post it, so the work runs on the main thread, perhaps after the call has returned.
 * What the caller waits for can't be posted: getLevel and the link test in checkSpecialUrl run at
 * once, on the caller's thread.
 */
#include "platform/NativeEntries.h"

#include "Classes/framework/SoundManager.h"
#include "Classes/framework/app/StartGame.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/ActivityModule/ActivityMgr.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/LoginModule/LoginMgr.h"
#include "Classes/funcmodules/PersonalModule/PersonalMgr.h"
#include "Classes/funcmodules/RankModule/RankMgr.h"
#include "Classes/funcmodules/WebViewModule/WebViewMgr.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "engine/core/Director.h"
#include "engine/core/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Sound.h"
#include "net/MessageManager.h"
#include "platform/PlatformBridge.h"
#include "platform/PlatformMessageBoxHelper.h"

using engine::post;

namespace {

constexpr int vipMonth = 2;

void reportPosition(int latitude, int longitude, const std::string& city) {
    using Use = DataManager::PositionUse;
    // The answer doesn't say who asked for the position. The use kept in DataManager decides, and
    // it is read when the posted task runs, not when the phone answers.
    switch (DataManager::getInstance()->positionUse) {
        case Use::neighbours:
            return FriendsMgr::GetInstance()->SendLBSReportRequest(latitude, longitude, city);
        case Use::worldRank:
            return RankMgr::GetInstance()->SendFetchRankLBSRequest(latitude, longitude, city.c_str());
        case Use::cityRank:
            return RankMgr::GetInstance()->SendFetchRankLBSSameCityRequest(latitude, longitude, city.c_str());
    }
}

// Kind 2 sends the VIP request and nothing else. Another kind, say 1, plays the sound and asks for
// the diamonds.
void purchased(int kind) {
    if (kind == vipMonth) return ActivityMgr::GetInstance()->SendOperatingLumoVipRequest();
    SoundManager::GetInstance()->PlayEffect("sound/BuyMCard.mp3");
    LoginMgr::GetInstance()->SendDiamondRequest();
}

}  // namespace

void NativeEntries::kondelInit() {
    registerPlatformObservers();
}

void NativeEntries::surfaceCreated(engine::Size pixels) {
    engine::logDevice(engine::LogPriority::debug, "main", "surfaceCreated");
    // startGame is handed over here, not called; launch comes after the surface is reported.
    engine::surfaceCreated(pixels, startGame);
    engine::Application::get()->launch();
}

void NativeEntries::onExit() {
    post([] {
        GamePlay::MessageManager::GetInstance()->DisConnect(false);
        engine::Sound::get().pauseMusic();
    });
}

void NativeEntries::onGetPosInfo(int latitude, int longitude, const std::string& city) {
    // Copies city as well: the caller's string may be gone when the task runs.
    post([=] { reportPosition(latitude, longitude, city); });
}

void NativeEntries::onGetPhoto(std::vector<uint8_t> photo) {
    // The closure takes over the bytes, so the pointer from data() holds throughout the upload
    // call.
    post([photo = std::move(photo)] {
        profiles()->UploadIconFromAndroid(photo.data(), static_cast<int>(photo.size()));
    });
}

void NativeEntries::onPayGameServiceCallback(int kind) {
    post([kind] { purchased(kind); });
}

int NativeEntries::getLevel() {
    return PlayerAttributes::levelForOtherThreads();  // Java has threads of its own
}

void NativeEntries::onShowDiffRoleTips(int textId) {
    post([textId] { PlatformMessageBoxHelper::getInstance()->showDialog(gameText(textId)); });
}

void NativeEntries::setFrellJumpUid(const std::string& uid) {
    post([uid] { DataManager::getInstance()->SetFrellJumpUid(uid.c_str()); });
}

int NativeEntries::checkSpecialUrl(const std::string& url) {
    if (!PelkoUtil::IsSpecialUrl(url)) return 0;
    // The 1 doesn't wait for the handling of the link, which needs the main thread.
    post([url] { WebViewMgr::GetInstance()->delayHandleUrl(url); });
    return 1;
}

void NativeEntries::pageFinish() {
    post([] { WebViewMgr::GetInstance()->PageFinishLoadCallBack(); });
}
