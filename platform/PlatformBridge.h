#pragma once

#include <string>
#include <vector>

#include "platform/Kondel.h"

namespace engine {
struct Image;
}

// Everything that involves a platform account: logging in and out, sharing, pages, notices, the app's update.
// Main thread only. Platforms: 0 none, 1 Sorel, 2 Lumo.

// Tells the SDK who hears its results. May be called again.
void registerPlatformObservers();

// Log in with the stored record when it is still good, else ask the platform, whose answer then logs in.
void Ovo_SorelLogin();
void Ovo_LumoLogin();
void Ovo_GuestLogin();   // a guest has no platform side
void Ovo_LoginAgain();   // through the platform that the player chose last
bool Ovo_AutoLogin();    // through the stored platform; false without one
int Ovo_GetLoginPlat();  // of the stored record
// Whether the stored tokens can't be used any more. If so, the player has been logged out.
bool Ovo_tokenExpired();
void Ovo_SorelRefreshToken();
// Logs out of the game and of the platform.
void Ovo_Logout(bool relogin);

// Shares a picture. Lumo takes the one that the share module has saved; scene, title and text have no effect.
void Ovo_Share(int scene, const std::string& title, const std::string& text, const engine::Image& image);
void Ovo_ShareToFriend(int scene, const std::string& picturePath, const std::string& text,
                       const std::string& link);
void quickAddGameFriendToLumo(const std::string& openId, const std::string& description,
                              const std::string& message);

void Ovo_OpenUrl(const std::string& url, bool useSdk);
void Ovo_OpenFullScreenWebViewWithJson(const std::string& json);
void Ovo_ReportVessa(const std::string& text);  // tells the platform that the player has seen a notice
std::vector<NoticeInfo> GetNoticeData(int type, const std::string& scene);
void Ovo_LaunchVarnInfo(const std::string&, const std::string&, const std::string&, const std::string&);

// The app's update. The answers come to the login module.
void ovoCheckNeedUpdate();
void ovoSaveUpdate(bool full);
bool IsGormInstall();  // whether the app store is installed
