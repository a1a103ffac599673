/*
 * Carries a picture or a message to other players, through the server when the friend's uid is
 * known and through the platform otherwise. The ShareTo methods check whether the share is allowed
 * and open a window; the Send methods do the sending. DrawScreen belongs before
 * SendShareFriendCircle, since it makes the picture and sets hasRoom_, which that method checks.
 * What goes to the platform is remembered by hand(), its outcome is kept through setShareSuccess,
 * and the next login of the same user turns a success into finished quest work.
 */
#include "Classes/funcmodules/ShareModule/ShareMgr.h"

#include "Classes/framework/Answers.h"
#include "Classes/framework/BaseLayer.h"
#include "Classes/framework/LayerManager.h"
#include "Classes/framework/WindowWords.h"
#include "Classes/framework/scene/SceneMgr.h"
#include "Classes/funcmodules/ChatModule/UI/ChatDialog.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/funcmodules/MapItemModule/MapItemMgr.h"
#include "Classes/funcmodules/MessageBoxModule/MessageBoxMgr.h"
#include "Classes/funcmodules/NoticeModule/NoticeMgr.h"
#include "Classes/funcmodules/QuestModule/QuestMgr.h"
#include "Classes/funcmodules/ShareModule/Share.records.h"
#include "Classes/funcmodules/ShareModule/UI/FeedsBackGround.h"
#include "Classes/funcmodules/ShareModule/UI/ShareToFriendCircleDialog.h"
#include "Classes/funcmodules/ShareModule/UI/ShareToFriendDialog.h"
#include "data/ParameterNumbers.h"
#include "data/TextNumbers.h"
#include "data/Texts.h"
#include "data/player/DataManager.h"
#include "data/tables/FeedConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Singleton.h"
#include "engine/device/Files.h"
#include "engine/draw/Clip.h"
#include "platform/JavaBridge.h"
#include "platform/PlatformBridge.h"
#include "protocol/Notices.records.h"

using namespace PelkoProtocol;

namespace {

const WindowWords words{
    {"share",
     [](const std::string& feed) {
         ShareMgr::GetInstance()->ShareToOneFriend(std::atoi(feed.c_str()), 0, nullptr, "");
     }},
    {"diamondShare", [](const std::string& uid) {
         ShareMgr::GetInstance()->ShareToOneFriendDiamond(static_cast<uint64_t>(std::atoll(uid.c_str())));
     }}};

constexpr int toAllFriends = 1, toOneFriend = 2;  // as the server's statistics number them

bool canShare(int feedType) {
    // Both are needed: the game parameter must not be 0, and the table must know the feed type.
    return gameParameter(parameters::sharing) && config<FeedConfigData>().getCfgByType(feedType);
}

// As long as this object lives, the HUD is hidden, and so are the chat and all else on its layer but the rain,
// which lies lowest. The guild's scene keeps all that.
class WithoutHud {
public:
    WithoutHud() {
        const bool isInGuild = SceneMgr::GetInstance()->getCurrentType() == SCENE_GUILD;
        const engine::Node* const layer = isInGuild ? nullptr : ChatDialog::hudOfScene();
        if (!layer) return;
        // Parts already invisible are left out, or the destructor would show something that was
        // hidden before. Those with a negative z, the rain among them, stay in the picture.
        std::ranges::copy_if(layer->children(), std::back_inserter(hidden_),
                             [](const auto& part) { return part->visible() && part->z() >= 0; });
        show(false);
    }
    ~WithoutHud() { show(true); }
    // A copy would show the parts again as soon as it died, while the first object still needs
    // them hidden.
    WithoutHud(const WithoutHud&) = delete;

private:
    void show(bool visible) {
        for (const auto& part : hidden_) part->setVisible(visible);
    }

    std::vector<engine::Ref<engine::Node>> hidden_;
};

// Saves the picture among the player's photos, where the platform Lumo finds it.
bool keepForLumo(const engine::RenderTexture& picture) {
    // The name is fixed, so each picture replaces the one before.
    const std::string path = engine::Files::get().writablePath() + "test.jpg";
    if (!picture.save(path)) return false;
    saveDrawScreenPic(path);
    return true;
}

const Answers<Share_Response> answers{.rows = {{0, [](auto&) { tell(texts::hasBeenSent); }}},
                                      .isWaitedFor = false};

void report(int kind) {
    GamePlay::MessageManager::GetInstance()->Ask<StatReport_Notify>(
        [kind](StatReport_Notify& report) { report.bCommand = static_cast<uint8_t>(kind); });
}

}  // namespace

ShareMgr* ShareMgr::GetInstance() {
    return singleton<ShareMgr>();
}

ShareMgr::ShareMgr() = default;
ShareMgr::~ShareMgr() = default;

bool ShareMgr::Init() {
    EventDispacher::getInstance()->addEvent(this, &ShareMgr::_onLoginSuccess, "loginSuccess");
    return IModuleMgr::Init();
}

// --- Windows.

engine::RenderTexture* ShareMgr::DrawScreen() {
    const engine::Ref<FeedsBackGround> bar = engine::make<FeedsBackGround>();
    bar->setHolder(layers()->getShareLogoLayer());
    bar->show(true);
    NoticeMgr::GetInstance()->SetNoticeVisilbe(false);
    auto* const items = townItems();
    // items is asked about its tips only in the town, and the answer is kept so that the tips come
    // back only if they were there.
    const bool hasTips = SceneMgr::GetInstance()->getCurrentType() == SCENE_TOWN && items->areTopTipsShown();
    if (hasTips) items->showMapItemsTop(false, false);
    engine::RenderTexture* picture = nullptr;
    {
        // The inner block ends the life of this object right after the picture, which brings the
        // HUD back before anything else is restored.
        const WithoutHud withoutHud;
        picture = engine::pictureOfScreen();
    }
    if (hasTips) items->showMapItemsTop(true, false);
    NoticeMgr::GetInstance()->SetNoticeVisilbe(true);
    bar->removeFromParent();
    // Read from left to right, the test writes a file only for a real picture on PLATFORM_LUMO.
    // hasRoom_ turns false only when that save fails, and SendShareFriendCircle then refuses.
    hasRoom_ = !picture || dataManager()->platform != PLATFORM_LUMO || keepForLumo(*picture);
    return picture;
}

void ShareMgr::ShareToFriendCircle(int feedType, engine::RenderTexture* picture, std::string_view text) {
    // Forgets the last share even if this one goes no further, so a result still to come can't
    // count for a quest.
    hand(Handed::nothing);
    if (!canShare(feedType)) return;
    madeOnce(circleDialog_)->show(false);
    circleDialog_->SetData(feedType, picture, text);
    circleDialog_->show(true);
}

void ShareMgr::ShareToOneFriend(int feedType, uint64_t uid, engine::RenderTexture* picture,
                                std::string_view text) {
    hand(Handed::nothing);
    if (!canShare(feedType) || (uid && !friends()->IsAppFriend(uid))) return;
    madeOnce(friendDialog_)->show(false);
    friendDialog_->SetData(feedType, uid, picture, text);
    friendDialog_->show(true);
}

void ShareMgr::ShareToOneFriendDiamond(uint64_t uid) {
    constexpr int diamondShare = 138, feed = 17;
    if (!gameParameter(diamondShare)) return;
    madeOnce(diamondDialog_)->SetData(feed, uid, nullptr, {});
    diamondDialog_->show(true);
}

// --- Sending.

void ShareMgr::hand(Handed kind) {
    handed_ = kind;
    // The old sharer_ and isShared_ may stay, because _onLoginSuccess does nothing while handed_
    // is nothing.
    if (kind == Handed::nothing) return;
    sharer_ = UserData::g_UserId;
    // An earlier success must not count for the share that starts now.
    isShared_ = false;
}

void ShareMgr::SendShareToOneFriend(int feedType, uint64_t uid, int textIndex, std::string_view text) {
    report(toOneFriend);
    // A known friend is reached through the game's server, which gets the number of the text and
    // not `text`. hand() isn't called here, so this way finishes no quest work.
    if (uid) {
        return GamePlay::MessageManager::GetInstance()->Ask<Share_Request>([=](Share_Request& request) {
            put(request.szAccessToken, DataManager::getInstance()->accessToken);
            request.iType = feedType;
            request.iSummaryIndex = textIndex;
            request.ullFriendUID = uid;
        });
    }
    const tagFeeds_Client* feed = config<FeedConfigData>().getCfgByType(feedType);
    if (!feed) return;
    // Must come before the platform is called, as it clears isShared_ and would wipe out a success
    // reported meanwhile.
    hand(Handed::toOneFriend);
    const bool isLumo = dataManager()->platform == PLATFORM_LUMO;
    Ovo_ShareToFriend(feedType, isLumo ? feed->szPicUrl : feedPicture(feedType), std::string(text),
                      getShareUrl(feedType));
}

void ShareMgr::SendShareFriendCircle(int feedType, engine::RenderTexture* picture) {
    const tagFeeds_Client* feed = config<FeedConfigData>().getCfgByType(feedType);
    if (!picture || !feed) return;
    if (!hasRoom_) return tell(texts::noRoomForPicture);
    report(toAllFriends);
    hand(Handed::toAllFriends);
    Ovo_Share(feedType, feed->iTextNum > 0 ? feed->aszText[0] : "", getShareUrl(feedType), picture->image());
}

std::string ShareMgr::getShareUrl(int feedType) {
    const ServerConfig* servers = ConfigMgr::GetInstance()->GetServerConfig();
    const PLATFORM_ID platform = DataManager::getInstance()->platform;
    if (platform == PLATFORM_SOREL) return servers->sorelShareUrl;
    if (platform != PLATFORM_LUMO) return "";
    const auto tag = [feedType] {
        switch (feedType) {
            case 1:
            case 2:
            case 3:
            case 5:
            case 6:
            case 13:
            case 16:
            case 17:
                return "invite";
            case 4:
                return "heart_msg";
            case 7:
                return "exceed";
            case 8:
            case 9:
            case 10:
            case 11:
            case 12:
                return "show";
            // Reached by 14, 15 and any type outside 1 to 17.
            default:
                return "heart";
        }
    };
    // The tail starts with &, so lumoShareUrl has to carry a query already. Feed type 7 for user
    // 42 adds "&from=androidlumo&ADTAG=gameobj.msg_exceed&originuin=42".
    return servers->lumoShareUrl + "&from=androidlumo&ADTAG=gameobj.msg_" + tag() +
           "&originuin=" + std::to_string(UserData::g_UserId);
}

void ShareMgr::_onLoginSuccess(engine::Object*) {
    constexpr int invitesFriend = 38, showsTown = 39;
    // Another user's login leaves the record as it is, so the one who shared can still get the
    // credit by logging in later, unless a new share has replaced it.
    if (!isShared_ || handed_ == Handed::nothing || sharer_ != UserData::g_UserId) return;
    const int work = handed_ == Handed::toOneFriend ? invitesFriend : showsTown;
    quests()->SendFinishCondRequest(work);
    quests()->SetQuestNodeComplete(work);
    isShared_ = false;
    handed_ = Handed::nothing;
}
