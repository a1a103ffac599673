#pragma once

#include <string>
#include <string_view>

#include "Classes/framework/IModuleMgr.h"

class ShareToFriendCircleDialog;
class ShareToFriendDialog;
class ShareToFriendDiamondDialog;

namespace engine {
class RenderTexture;
}

// Shows a moment of the game to others on the platform through which the player came: a picture of the screen to
// all friends, or a message to one. The feed table has the words for each occasion.
class ShareMgr : public IModuleMgr {
public:
    static ShareMgr* GetInstance();
    ShareMgr();
    ~ShareMgr() override;
    bool Init() override;
    int GetModuleType() override { return ShareModule; }

    // --- Windows that ask before anything goes out.

    engine::RenderTexture* DrawScreen();  // what is on the screen now, without the HUD; null when there is nothing
    void ShareToFriendCircle(int feedType, engine::RenderTexture* picture, std::string_view text);
    // With the uid 0 the player picks the friend on the platform. `text` replaces the "%s" in the feed's text.
    void ShareToOneFriend(int feedType, uint64_t uid, engine::RenderTexture* picture, std::string_view text);
    void ShareToOneFriendDiamond(uint64_t uid);

    // --- Without a window.

    void SendShareToOneFriend(int feedType, uint64_t uid, int textIndex, std::string_view text);
    void SendShareFriendCircle(int feedType, engine::RenderTexture* picture);
    static std::string getShareUrl(int feedType);  // the page that whoever follows the message sees

    // What became of the last share on the platform.
    bool getShareSuccess() const { return isShared_; }
    void setShareSuccess(bool success) { isShared_ = success; }

private:
    // What the platform was handed last. A quest hears of it at the next login, if it went out.
    enum class Handed { nothing, toOneFriend, toAllFriends };

    void hand(Handed kind);
    void _onLoginSuccess(engine::Object*);

    engine::Ref<ShareToFriendDialog> friendDialog_;
    engine::Ref<ShareToFriendCircleDialog> circleDialog_;
    engine::Ref<ShareToFriendDiamondDialog> diamondDialog_;
    Handed handed_ = Handed::nothing;
    uint64_t sharer_ = 0;  // whose quest it is
    bool isShared_ = false;
    bool hasRoom_ = true;  // on the phone, for the last picture of the screen
};
