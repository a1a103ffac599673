#pragma once

#include <string_view>

#include "Classes/framework/IModuleMgr.h"

namespace engine {
class RenderTexture;
}

class ShareMgr : public IModuleMgr {
public:
    static ShareMgr* GetInstance();
    int GetModuleType() override { return ShareModule; }
    bool ResetModuleData() override;

    void ShareToOneFriendDiamond(uint64_t uid);

    engine::RenderTexture* DrawScreen();  // what is on the screen now
    void ShareToFriendCircle(int feedType, engine::RenderTexture* picture, std::string_view text);
    void ShareToOneFriend(int feedType, uint64_t uid, engine::RenderTexture* picture, std::string_view text);

    // Without a window: to that friend, or with the uid 0 to whom the player picks on the platform.
    void SendShareToOneFriend(int feedType, uint64_t uid, int textIndex, std::string_view text);

    // What became of the last share.
    void setShareSuccess(bool success);
};
