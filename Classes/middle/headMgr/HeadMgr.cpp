/*
 * Fills widgets with what is known about players: pictures, names, levels, frames and badges. If
 * the data is there, the widget is filled at once; otherwise it goes on a waiting list and a
 * request is sent. The answer is stored first and then told to the waiting widgets, by uid for
 * game data and by openId for platform profiles. Pictures take one more step: they wait under
 * their file's name until downCallback reports the file. A widget used for something new must
 * leave its old lists first, or a late answer would overwrite it.
 */
#include "Classes/middle/headMgr/HeadMgr.h"

#include <numeric>
#include <span>

#include "Classes/framework/ResourceManager/ResourceManager.h"
#include "Classes/framework/util/PelkoUtil.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelIcon.h"
#include "Classes/funcmodules/CharmLevelModule/CharmLevelMgr.h"
#include "Classes/funcmodules/CommunityModule/CommunityRankIcon.h"
#include "Classes/funcmodules/FriendsModule/FriendsMgr.h"
#include "Classes/middle/headMgr/HeadIcon.h"
#include "data/ConfigMgr.h"
#include "data/player/DataManager.h"
#include "data/tables/AvatarConfigData.h"
#include "engine/core/Events.h"
#include "engine/core/Format.h"
#include "engine/core/Singleton.h"
#include "engine/device/Files.h"
#include "engine/draw/Label.h"
#include "platform/JavaBridge.h"

using engine::formatText;
using PelkoProtocol::AppFriendPlatformInfo;
using PelkoProtocol::PlayerSnapInfo;

namespace {

constexpr size_t longestAddress = 511;
constexpr int usualNameWidth = 14;

PlayerPlatformData& players() {
    return *DataManager::getInstance()->getPlayerPlatformData();
}

std::string nameToShow(const char* name, bool shorten, int width) {
    // A width of 0 means the usual one, so a shortened name is then cut with 14 and 10.
    if (!width) width = usualNameWidth;
    return shorten ? PelkoUtil::restrictStr(name, width, width - 4) : name;
}

// Where an uploaded picture lies: the address from the server's settings, with the file's name put into it.
std::string addressOfUpload(std::string_view fileName) {
    std::string address = ConfigMgr::GetInstance()->GetServerConfig()->headDownUrl;
    const size_t place = address.find("%s");
    // An address without "%s" is used as it stands.
    if (place != address.npos) address.replace(place, 2, fileName);
    return address.substr(0, longestAddress);
}

// A part of the address is in the name, so that a changed picture becomes another file.
std::string fileOfPlatformPicture(uint64_t uid, std::string_view address) {
    int check = 0;
    // Adds up six characters, leaving out the last four, which are often the file's ending. For
    // player 7 and an address ending in "abcdef.jpg" these are "abcdef", the sum is 597 and the
    // file is "7_597_plat.jpg". Shorter addresses give 0.
    if (address.size() >= 10) {
        const std::string_view part = address.substr(address.size() - 10, 6);
        check = std::accumulate(part.begin(), part.end(), 0,
                                [](int sum, char letter) { return sum + static_cast<unsigned char>(letter); });
    }
    return formatText("%llu_%d_plat.jpg", {uid, check});
}

std::string fileOfFriend(std::string_view openId) {
    return std::string(openId) + ".jpg";
}

}  // namespace

HeadMgr* HeadMgr::getInstance() {
    return singleton<HeadMgr>();
}

PlayerSnapInfo* HeadMgr::getPlayerInfo(uint64_t uid) {
    return players().getClientPlayerInfo(uid);
}

void HeadMgr::deleteSnapInfoByUid(uint64_t uid) {
    players().ClearPlayerSnapInfo(uid);
}

void HeadMgr::UpdateSnapInfoOpenIDByUID(uint64_t uid, std::string_view openId) {
    players().UpdateSnapInfoOpenIDByUID(uid, openId);
}

std::string HeadMgr::getUrlByGid(std::string_view openId) {
    // The lookup gives null for a friend without an address, and a std::string must not be made
    // from null.
    const char* address = players().getHeadUrlByOpenID(openId);
    return address ? address : "";
}

// The common path of all widgets that show game data. Calls `show` at once if the player is known.
// Returns true only if the widget now waits for an answer, which tells the caller to blank it
// meanwhile; with `skipFetch` an unknown player leaves the widget as it is.
bool HeadMgr::showPlayer(Snapshots& waiting, uint64_t uid, engine::Node* widget, bool skipFetch,
                         Snapshots::Show show, bool stays) {
    // A widget in a list may still wait for another player. It is taken out even if the new one is
    // known, or the old answer would replace him.
    waiting.remove(widget);
    if (const PlayerSnapInfo* player = getPlayerInfo(uid)) {
        show(*player);
        return false;
    }
    if (skipFetch) return false;
    // Added before the request goes out, so that no answer can miss it.
    waiting.add(widget, uid, std::move(show), stays);
    friends()->SendSnapRequest(uid);
    return true;
}

// --- Pictures.

void HeadMgr::setHeadIcon(uint64_t uid, HeadIcon* icon, bool skipFetch) {
    if (!uid || !icon) return;
    // The icon may wait for a player or already for a file, so both lists are cleared.
    unRegistHeadIcon(icon);
    showPlayer(
        players_, uid, icon, skipFetch, [this, icon](const PlayerSnapInfo& player) { showHead(player, icon); },
        true);
}

void HeadMgr::showHead(const PlayerSnapInfo& player, HeadIcon* icon) {
    const std::string address = player.szHeadURL;
    // Without a picture of his own the player keeps what the icon shows, which is the default
    // picture when the call came from HeadIcon.
    if (address.empty()) return;
    // With bIconIndex 0 the picture is the platform's and szHeadURL is a full address.
    if (!player.bIconIndex) {
        return fetchPicture(icon, fileOfPlatformPicture(player.ullUid, address), address);
    }
    // The player has uploaded this picture, so `address` is only its file's name. Some servers let nobody else
    // load it; then it shows only if the game has the file.
    const bool isOwn = player.ullUid == UserData::g_UserId;
    const bool mayLoad = isOwn || !ConfigMgr::GetInstance()->GetServerConfig()->usePlatformHeadIcon;
    if (!mayLoad && engine::Files::get().size("usericon/" + address) <= 0) return;
    fetchPicture(icon, address, addressOfUpload(address));
}

void HeadMgr::setHeadIcon(std::string_view openId, HeadIcon* icon, bool skipFetch) {
    if (openId.empty() || !icon) return;
    unRegistHeadIcon(icon);
    // With `skipFetch` the picture is tried with the address known so far, which may be empty, and
    // no profile is asked for.
    if (skipFetch || players().hasPlayerPlatformInfo(openId)) {
        fetchPicture(icon, fileOfFriend(openId), getUrlByGid(openId));
    } else {
        // The name must be the one that onPlayerPlatformResponse builds from the openId, as the
        // finished file is matched to the icon by it.
        waitForPicture(icon, fileOfFriend(openId));  // it is fetched when the answer tells its address
        friends()->SendFetchPlatformInfoRequest({std::string(openId)});
    }
}

void HeadMgr::waitForPicture(HeadIcon* icon, std::string_view fileName) {
    pictures_.add(icon, std::string(fileName), [icon](const std::string& path) { icon->showPicture(path); });
}

void HeadMgr::fetchPicture(HeadIcon* icon, std::string_view fileName, std::string_view address) {
    // Nothing is registered for a refused name, so the icon keeps its present picture.
    if (!HeadIcon::isPictureName(fileName)) return;
    // The icon is registered before the file is asked for, so that it is found even if the file is
    // reported at once.
    waitForPicture(icon, fileName);
    ResourceManager::getInstance()->getFile(this, "usericon/", fileName, address, &HeadMgr::downCallback);
}

void HeadMgr::downCallback(FileDownloadInfo* info) {
    if (info->state == FileDownloadInfo::failed) {
        // Every icon waiting for this file gets the default picture, so none is left with an empty
        // place.
        return pictures_.tell(info->fileName, HeadIcon::defaultPicture);
    }
    const std::string path = engine::Files::get().fullPath(info->path());
    // The conversion has to be done before the icons are told, since they load the file right
    // then. A file that was there already isn't converted again.
    const bool isLumo = DataManager::getInstance()->platform == PelkoProtocol::PLATFORM_LUMO;
    // Pictures from Lumo may have formats that the engine can't read. They are saved as JPEG.
    if (isLumo && info->state == FileDownloadInfo::downloaded) saveAsJpg(path, -1, -1);
    pictures_.tell(info->fileName, path);
}

void HeadMgr::unRegistHeadIcon(HeadIcon* icon) {
    players_.remove(icon);
    pictures_.remove(icon);
}

void HeadMgr::unRegistVipBox(HeadIcon* icon) {
    vipBoxes_.remove(icon);
}

// Covers the lists for texts, sprites and badges. Icons leave theirs through unRegistHeadIcon and
// unRegistVipBox.
void HeadMgr::stopWaiting(engine::Node* widget) {
    players_.remove(widget);
    friends_.remove(widget);
}

// --- Texts, frames and badges.

void HeadMgr::setPlayerName(uint64_t uid, engine::Label* label, bool skipFetch, bool shorten, int width) {
    if (!uid || !label) return;
    // The label may have been waiting for a friend's name by openId, which is another list than
    // the one showPlayer clears.
    friends_.remove(label);
    const auto show = [label, shorten, width](const PlayerSnapInfo& player) {
        label->setText(nameToShow(player.szRoleName, shorten, width));
    };
    // The old text belongs to someone else, so it is blanked while the label waits. If the name is
    // known, it has been set already and must stay.
    if (showPlayer(players_, uid, label, skipFetch, show)) label->setText("");
}

void HeadMgr::setPlayerName(std::string_view openId, engine::Label* label, bool skipFetch, bool shorten) {
    if (openId.empty() || !label) return;
    players_.remove(label);
    friends_.remove(label);
    if (skipFetch) return;
    const auto show = [label, shorten](const AppFriendPlatformInfo& profile) {
        label->setText(nameToShow(profile.szNickName, shorten, usualNameWidth));
    };
    // A known profile is shown without a request. Otherwise the label waits under the openId until
    // onPlayerPlatformResponse tells it.
    if (const auto* profile = players().getFriendPlatformInfoByOpenID(openId)) return show(*profile);
    label->setText("");
    friends_.add(label, std::string(openId), show);
    friends()->SendFetchPlatformInfoRequest({std::string(openId)});
}

void HeadMgr::setPlayerLevel(uint64_t uid, engine::Label* label, bool skipFetch) {
    if (!uid || !label) return;
    const auto show = [label](const PlayerSnapInfo& player) { label->setText(std::to_string(player.wLevel)); };
    if (showPlayer(players_, uid, label, skipFetch, show)) label->setText("");
}

void HeadMgr::setPlayerVipLevel(uint64_t uid, HeadIcon* icon, engine::Node* holder, VIP_BOX_STYLE style,
                                bool skipFetch) {
    if (!uid || !icon) return;
    // The answer may come when the holder is gone, so it is held weakly. An icon that is in no
    // tree by then gets no frame.
    const auto show = [icon, holder = engine::Weak(holder), style](const PlayerSnapInfo& player) {
        if (icon->parent()) icon->setVipBox(holder, style, player.bVIPLevel);
    };
    if (!getPlayerInfo(uid)) icon->removeVipBox();  // the frame of the player whom the icon showed before
    // Frames have their own list because showPlayer first removes the widget from the list it is
    // given. In players_ the frame would push out the same icon's wait for its picture.
    showPlayer(vipBoxes_, uid, icon, skipFetch, show);
}

void HeadMgr::setPlayerAvatar(uint64_t uid, engine::Sprite* sprite, int avatarId) {
    if (!uid || !sprite || !sprite->parent()) return;
    const auto show = [sprite, avatarId](const PlayerSnapInfo& player) {
        // An avatarId of 0 means the avatar that the player wears. Id 12 and gender 1 give
        // "Npc/12_1_ui.png".
        const int id = avatarId ? avatarId : player.iAvartarID;
        sprite->setPicture(formatText("Npc/%d_%d_ui.png", {id, player.bGender}));
        // Pictures differ in size, so the fit is worked out again after each change.
        if (sprite->parent()) PelkoUtil::fitInto(sprite, sprite->parent()->contentSize());
    };
    showPlayer(players_, uid, sprite, false, show, true);
}

void HeadMgr::setAvatarName(uint64_t uid, engine::Label* label, int avatarId) {
    if (!uid || !label || !label->parent() || avatarId <= 0) return;
    const auto show = [label, avatarId](const PlayerSnapInfo& player) {
        // The name depends on the player's gender as well as on the avatar, which is why the
        // player must be known first. An avatar missing from the table leaves the label unchanged.
        const tagAvatarAttr_Client* avatar = config<AvatarConfigData>().GetAvatarConfigRefByID(avatarId);
        if (avatar) label->setText(player.bGender == 1 ? avatar->szMaleName : avatar->szFemaleName);
    };
    showPlayer(players_, uid, label, false, show);
}

void HeadMgr::setPlayerCharmLevel(uint64_t uid, CharmLevelIcon* badge) {
    if (!uid || !badge || !badge->parent()) return;
    const auto show = [badge](const PlayerSnapInfo& player) {
        badge->setCharmValue(
            CharmLevelMgr::GetInstance()->getCharmLevelByLevel(static_cast<int>(player.dwGlamourLevel)));
    };
    // A badge that waits is emptied, so that it doesn't show the level of the player before.
    if (showPlayer(players_, uid, badge, false, show)) badge->setCharmValue(nullptr);
}

void HeadMgr::setCommunityRank(uint64_t uid, CommunityRankIcon* badge) {
    if (!uid || !badge || !badge->parent()) return;
    const auto show = [badge](const PlayerSnapInfo& player) {
        badge->setCommunityValue(player.bGender, player.bCommunityRank);
    };
    if (showPlayer(players_, uid, badge, false, show)) badge->setCommunityValue(0, 0);
}

// --- Answers.

void HeadMgr::onPlayerSnapInfoResponse(int count, const PlayerSnapInfo* answer) {
    if (count <= 0) return;
    // Stored before anyone is told, so that code run by `show` or by the event finds the new data
    // through getPlayerInfo.
    players().UpdateFriendGameInfo(count, answer);
    for (const PlayerSnapInfo& player : std::span(answer, count)) {
        players_.tell(player.ullUid, player);
        // The same answer serves both lists, as an icon can wait for its picture in one and its
        // frame in the other.
        vipBoxes_.tell(player.ullUid, player);
    }
    fire("hasfetchsnapinfo");
}

void HeadMgr::onPlayerPlatformResponse(int count, const AppFriendPlatformInfo* answer) {
    // Stored first, so that later calls find the profile and its address without asking again.
    players().UpdateFriendPlatformInfo(count, answer);
    for (const AppFriendPlatformInfo& profile : std::span(answer, count)) {
        const std::string file = fileOfFriend(profile.szOpenID);
        // The openId becomes part of a file name here, so it is checked like any other name from
        // outside. The friend's name is told even if the picture is skipped.
        if (HeadIcon::isPictureName(file)) {
            ResourceManager::getInstance()->getFile(this, "usericon/", file, profile.szHeadURL,
                                                    &HeadMgr::downCallback);
        }
        friends_.tell(profile.szOpenID, profile);
    }
}

// Forgets who is waiting; the stored player data stays. Answers that come afterwards are still
// stored but fill no widget that asked before.
void HeadMgr::clearAllInfo() {
    players_.clear();
    vipBoxes_.clear();
    friends_.clear();
    pictures_.clear();
}
