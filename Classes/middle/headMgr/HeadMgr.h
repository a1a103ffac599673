#pragma once

#include "Classes/middle/headMgr/VipBox.h"
#include "Classes/middle/headMgr/WaitingWidgets.h"
#include "data/player/Players.records.h"

namespace engine {
class FontLabel;
class Sprite;
class TextLabel;
}  // namespace engine

class CharmLevelIcon;
class CommunityRankIcon;
class FileDownloadInfo;
class HeadIcon;

// Shows who a player is: picture, name, level, VIP frame, badges. What is not known yet is asked for once and
// shown when the answer comes; a widget that is gone by then is forgotten, and one that was asked to show somebody
// else shows him. With `skipFetch` nothing is asked for. A uid of 0, an empty open id or no widget does nothing.
class HeadMgr : public engine::Object {
public:
    static HeadMgr* getInstance();

    // Null when unknown.
    PelkoProtocol::PlayerSnapInfo* getPlayerInfo(uint64_t uid);
    void deleteSnapInfoByUid(uint64_t uid);  // so that it is fetched anew when somebody asks next
    void UpdateSnapInfoOpenIDByUID(uint64_t uid, std::string_view openId);
    std::string getUrlByGid(std::string_view openId);  // where a platform friend's picture is

    // The picture that the icon shows stays until the player's is there.
    void setHeadIcon(uint64_t uid, HeadIcon* icon, bool skipFetch = false);
    void setHeadIcon(std::string_view openId, HeadIcon* icon, bool skipFetch = false);
    // Shows any other picture. It is fetched once, and kept under its file's name.
    void fetchPicture(HeadIcon* icon, std::string_view fileName, std::string_view address);
    void unRegistHeadIcon(HeadIcon* icon);  // the icon waits for no player's picture any more
    void unRegistVipBox(HeadIcon* icon);
    void stopWaiting(engine::Node* widget);  // for anybody's name, level or badge

    // With `shorten`, a name that is wider than `width` is cut. A width of 0 means 14.
    void setPlayerName(uint64_t uid, engine::Label* label, bool skipFetch = false, bool shorten = false,
                       int width = 0);
    // Shows the player's name on the login platform.
    void setPlayerName(std::string_view openId, engine::Label* label, bool skipFetch = false,
                       bool shorten = false);
    void setPlayerLevel(uint64_t uid, engine::Label* label, bool skipFetch = false);
    void setPlayerVipLevel(uint64_t uid, HeadIcon* icon, engine::Node* holder, VIP_BOX_STYLE style,
                           bool skipFetch = false);

    // These do nothing for a widget without a parent. With an avatar id of 0 the
    // picture shows what the player wears.
    void setPlayerAvatar(uint64_t uid, engine::Sprite* sprite, int avatarId);
    void setAvatarName(uint64_t uid, engine::Label* label, int avatarId);
    void setPlayerCharmLevel(uint64_t uid, CharmLevelIcon* badge);
    void setCommunityRank(uint64_t uid, CommunityRankIcon* badge);

    // The friends module receives these answers and hands them on.
    void onPlayerSnapInfoResponse(int count, const PelkoProtocol::PlayerSnapInfo* players);
    void onPlayerPlatformResponse(int count, const PelkoProtocol::AppFriendPlatformInfo* friends);

    void clearAllInfo();  // at logout

private:
    using Snapshots = WaitingWidgets<uint64_t, PelkoProtocol::PlayerSnapInfo>;

    // True when the widget has to wait.
    bool showPlayer(Snapshots& waiting, uint64_t uid, engine::Node* widget, bool skipFetch, Snapshots::Show show,
                    bool stays = false);
    void showHead(const PelkoProtocol::PlayerSnapInfo& player, HeadIcon* icon);
    void waitForPicture(HeadIcon* icon, std::string_view fileName);
    void downCallback(FileDownloadInfo* info);

    Snapshots players_, vipBoxes_;
    WaitingWidgets<std::string, PelkoProtocol::AppFriendPlatformInfo> friends_;  // by open id
    WaitingWidgets<std::string, std::string> pictures_;                          // paths by file name
};
