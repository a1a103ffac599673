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

    engine::RenderTexture* DrawScreen();  // a picture of what is on screen
    void ShareToFriendCircle(int feedType, engine::RenderTexture* picture, std::string_view text);

    // What became of the last share.
    void setShareSuccess(bool success);
};
